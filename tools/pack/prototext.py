"""Rows of config tables: read from protobuf text or made by code, and encoded by protoc.

Every row and field stores the file and line that it comes from, for error messages.
"""
import re
import subprocess

from package import InputError

TOKEN = re.compile(r'''(?P<blank>[ \t\r,;]+|\#[^\n]*)|(?P<line>\n)|(?P<open>[{<])|(?P<close>[}>])|(?P<list>\[)|(?P<end>\])
    |(?P<colon>:)|(?P<text>"(?:[^"\\\n]|\\.)*"|'(?:[^'\\\n]|\\.)*')|(?P<word>[\w.+-]+)''', re.X)
WORDS = {'true': True, 'false': False}
ESCAPES = {'n': '\n', 't': '\t', '"': '"', "'": "'", '\\': '\\'}


class Row(dict):
    """Fields by name: numbers, texts, bools, rows, or lists of them. Default values (0, empty, None, False) are left out."""
    __slots__ = ('place', 'places')

    def __init__(self, place, places=None, **fields):
        super().__init__((name, value) for name, value in fields.items() if value not in (0, '', None, False))
        self.place, self.places = place, places or {}

    def place_of(self, field):
        return self.places.get(field, self.place)


def load(path, text):
    """Reads a file of protobuf text into a row. `@each 1 100` repeats the text up to the next blank line for n from 1 to 100,
    and computes expressions such as $(n*n+10)."""
    root, block, start, numbers = Row((path, 1)), [], 1, None

    def flush():
        for n in numbers or [None]:
            rows = '\n'.join(block)
            while n is not None and '$(' in rows:
                before, _, rest = rows.partition('$(')
                end = next(end for end in range(len(rest)) if rest.count(')', 0, end + 1) > rest.count('(', 0, end + 1))
                rows = before + worked_out(rest[:end], n, (path, start)) + rest[end + 1:]
            for name, values in parse(path, rows, start).items():
                root.setdefault(name, []).extend(values)

    for line, words in enumerate(text.split('\n'), 1):
        if words.startswith('@each') or numbers and not words.strip():
            flush()
            block, start = [], line + 1
            numbers = None
            if words.strip():
                low, high = words.split()[1:]
                numbers = range(int(low), int(high) + 1)
        else:
            block.append(words)
    flush()
    return root


def worked_out(sum, n, place):
    if not re.fullmatch(r'(?:[\dn+*/%().,<>= -]|min|max|round)+', sum):
        raise InputError(place, f'invalid expression: {sum}')
    return str(eval(sum, {'__builtins__': {}, 'n': n, 'min': min, 'max': max, 'round': round}))


def parse(path, text, line=1):
    """Every field becomes a list, since this parser doesn't know the schema."""
    root = row = Row((path, line))
    above, name, at, items = [], None, 0, False

    def refuse(what):
        raise InputError((path, line), what)

    def put(value):
        nonlocal name
        if not name:
            refuse(f'a field name is missing before {value!r}')
        if items or isinstance(value, Row) or value:  # a single 0 is the default
            row.setdefault(name, []).append(value)
            row.places.setdefault(name, (path, line))
        if not items:
            name = None

    while at < len(text):
        match = TOKEN.match(text, at)
        if not match:
            refuse(f'unexpected {text[at]!r}')
        at, kind, token = match.end(), match.lastgroup, match.group()
        if kind == 'line':
            line += 1
        elif kind == 'open':
            child = Row((path, line))
            put(child)
            above.append((row, name, items))
            row, name, items = child, None, False
        elif kind == 'close':
            if not above or name:
                refuse(f'unexpected {token}')
            row, name, items = above.pop()
        elif kind == 'list':
            items = True
        elif kind == 'end':
            items, name = False, None
        elif kind == 'text':
            put(re.sub(r'\\(.)', lambda escape: ESCAPES.get(escape[1], escape[0]), token[1:-1]))
        elif kind == 'word' and not name:
            name = token
        elif kind == 'word':
            try:
                put(WORDS[token] if token in WORDS else float(token) if re.search(r'[.en]', token) else int(token))
            except ValueError:
                refuse(f'invalid value: {token}')
    if above or name:
        refuse('unexpected end of the text inside a row')
    return root


def write(root):
    """The row as protobuf text, and the source file and line of each line of it."""
    lines, places = [], []

    def put(line, place):
        lines.append(line)
        places.append(place)

    def walk(row):
        for name, values in row.items():
            place = row.place_of(name)
            for value in values if isinstance(values, list) else [values] if values else []:
                if isinstance(value, Row):
                    put(name + ' {', value.place)
                    walk(value)
                    put('}', value.place)
                elif isinstance(value, str):
                    escaped = value.replace('\\', r'\\').replace('"', r'\"').replace('\n', r'\n')
                    put(f'{name}: "{escaped}"', place)
                else:
                    put(f'{name}: {str(value).lower()}', place)

    walk(root)
    return '\n'.join(lines), places


def encode(text, places, message, schema, refuse):
    """The encoded message. protoc checks names and types against the schema; its errors are passed to refuse()."""
    done = subprocess.run(['protoc', '-Ischema', '-Itools/pack', f'--encode=LocalDataProto.{message}', schema],
                          input=text.encode(), capture_output=True)
    if done.returncode:
        told = done.stderr.decode()
        errors = re.findall(r'^input:(\d+):\d+: (.*)', told, re.M)
        for number, what in errors:
            refuse(places[int(number) - 1], what)
        if not errors:
            refuse((schema, 1), told.strip())
    return done.stdout
