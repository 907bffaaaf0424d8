"""saved.py: lists the members of everything that the server saves. Saved games contain only their order, no names.

saved.txt has the list. lint.py reports members whose position has changed since, and new ones that the list lacks. This adds them:

    python3 tools/lint/saved.py >tools/lint/saved.txt
"""
import os
import re
import sys

sys.path.insert(0, os.path.join(os.path.dirname(__file__), '../pack'))
from package import files, read

KEPT = 'tools/lint/saved.txt'


def members():
    """{name of a part, or of a struct inside one: (place, members with their types)}"""
    found = {}
    for path in files('server', ('.cpp', '.h')):
        text = re.sub('//.*', '', read(path).decode())
        for each in re.finditer(r'^( *)void Each\(V& v\) \{\s*(?:if .*?\) )?v\(([^;]*)\);', text, re.M):
            inner, outer = each[1], each[1][4:]
            *_, struct = re.finditer(rf'^{outer}(?:struct|class) (\w+).*\{{', text[:each.start()], re.M)
            body = text[struct.end():text.index(f'\n{outer}}}', each.end())]
            name = re.search(r' NAME = "(.*)"', body)
            listed = []
            for member in re.split(r',\s*', each[2]):
                declared = re.search(rf'^{inner}([\w:]+(?:<.*>)? )(?:.*, )?{member.split("[")[0]}\b', body, re.M)
                listed.append((declared[1] if declared else '') + member)
            found[name[1] if name else f'{struct[1]} in {os.path.basename(path)}'] = (path, text.count('\n', 0, each.start(2)) + 1), listed
    return found


def changed():
    """{member that the list lacks, or that is no longer at its position in saved games: (place, what to do)}"""
    present, found = members(), {}
    for number, line in enumerate(read(KEPT).decode().splitlines(), 1):
        name, kept = line.split(': ', 1)
        kept = kept.split('; ')
        place, listed = present.pop(name, ((KEPT, number), []))
        if len(listed) > len(kept):
            present[name] = place, listed[len(kept):]
        for i, member in enumerate(kept):
            if listed[i:i + 1] != [member] and (listed[i:i + 1] != ['gone'] or member in listed):
                found[f'{member} of {name}'] = place, f'in saved games this is member number {i + 1}. Add new members at the end, and replace removed ones by `gone`'
                present.pop(name, None)
                break  # the members after it have only been shifted
    for name, (place, added) in present.items():
        found[f'{"; ".join(added)} of {name}'] = place, f'new in saved games. Protect it with `python3 tools/lint/saved.py >{KEPT}`'
    return found


if __name__ == '__main__':
    for name, (_, listed) in sorted(members().items()):
        print(f'{name}: {"; ".join(listed)}')
