"""group.py OUT SOURCES...: writes sources into OUT that include several of the given ones, and prints what to compile.

The headers of neighbours are read once then, which halves the work of a whole build. What a source declares for itself
alone (`static`, in a nameless namespace, by `using`) gets a number, so that it never meets the same name of another.
Where it can't, because the source also means a member by that name, the sources come into different groups.
"""
import pathlib
import re
import sys

LINES = 1500  # of a group: all cores shall have something to do until the end
NAME = r'\b(?![A-Z_]+\()((?:[A-Z]|s_)\w*)'  # and no macro


def statements(text):
    """Pairs: what stands outside of braces, with = in place of these, and what inside."""
    depth, outside, inside = 0, '', ''
    pieces = re.split('([{};])', text)
    for piece, following in zip(pieces, pieces[1:] + ['']):
        depth -= piece == '}'
        if depth:
            inside += piece
        else:
            outside += '=' if piece == '}' else piece.strip('{')
        depth += piece == '{'
        if depth == 0 and (piece == ';' or piece == '}' and re.match(r'\s*\w', following)):
            yield ' '.join(outside.split()), inside
            outside = inside = ''
    yield ' '.join(outside.split()), inside


def names(text, nameless=False):
    """(name, whether others can't see it) of what a source declares; without comments and texts."""
    for outside, inside in statements(text):
        outside = re.sub(r'^([A-Z_]+\([^()]*\) )+', '', outside)  # macros end without a sign
        if outside.startswith('namespace'):
            yield from names(inside, nameless or outside == 'namespace =')
        elif not re.match('using (enum|namespace)', outside):
            own = nameless or bool(re.match('(static|constexpr|using) |const [^()]*=', outside))
            if re.match('enum (?!class)', outside):
                yield from ((name, own) for name in re.findall(NAME + r'(?=\s*(?:[,=]|$))', inside))
            # What stands in brackets goes, and what a name is set to; then it is followed by one of a few signs.
            bare = re.sub('^((?:class|struct|enum) .*?) : .*', r'\1 =', outside)
            while bare != (bare := re.sub(r'\([^()]+\)|<[^<>]*>|\[[^][]*\]', lambda inner: '()' if inner[0][0] == '(' else '', bare)):
                pass
            yield from ((name, own) for name in re.findall('(?<!::)' + NAME + r'(?= ?[=;,(])', re.sub('=[^,;]*', '=', bare)))


class Source:
    def __init__(self, path):
        self.path = path
        text = pathlib.Path(path).read_text()
        self.lines = text.count('\n')
        self.headers = re.findall('^#include .*', text, re.M)
        text = re.sub(r'//.*|"(\\.|[^"\\\n])*"|^#.*', '', text, flags=re.M)
        declared = set(names(text))
        own = {name for name, own in declared if own}
        seen = {name for name, own in declared if not own} | set(re.findall(r'(?:\.|->|::)(\w+)', text))
        self.renamed = sorted(own - seen)
        self.kept = {name: path for name in own & seen}
        self.kept['macros'] = re.findall(r'<.*\.h>', '\n'.join(self.headers))  # no number helps against those of C
        if enums := re.findall('^using enum .*', text, re.M):  # two of them may have the same values
            self.kept['using enum'] = enums


class Group:
    def __init__(self):
        self.sources, self.kept, self.lines = [], {}, 0

    def takes(self, source):
        return self.lines + source.lines <= LINES and all(self.kept.get(name, own) == own for name, own in source.kept.items())

    def add(self, source):
        self.sources.append(source)
        self.kept.update(source.kept)
        self.lines += source.lines

    def text(self):
        yield from dict.fromkeys(header for source in self.sources for header in source.headers)
        for number, source in enumerate(self.sources):
            yield from (f'#define {name} {name}_{number}' for name in source.renamed)
            yield f'#include "{source.path}"'
            yield from (f'#undef {name}' for name in source.renamed)


def main():
    out, groups = pathlib.Path(sys.argv[1]), []
    out.mkdir(parents=True, exist_ok=True)
    for source in map(Source, sys.argv[2:]):
        group = next((group for group in groups if group.takes(source)), None)
        if not group:
            groups.append(group := Group())
        group.add(source)
    made = []
    for group in groups:
        path = out / '_'.join(pathlib.Path(group.sources[0].path).parts[-2:])  # folders have sources of the same name
        text = '\n'.join(group.text()) + '\n'
        if not path.exists() or path.read_text() != text:
            path.write_text(text)
        made.append(str(path))
    print(';'.join(made), end='')


main()
