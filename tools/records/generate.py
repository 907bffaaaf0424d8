"""generate.py DESCRIPTOR_SET OUT: generates the record types and the tables that the codec in wire/rec.h needs.

Writes a header with structs for each schema file, and TABLES sources with the tables of all records. Unchanged files aren't
written, so that nothing that depends on them is built again.
"""
import pathlib
import re
import sys
import zlib

from descriptors import BOOL, ENUM, FLOAT, INT32, INT64, RECORD, REPEATED, REQUIRED, STRING, UINT64, read_files

MODULES = 'wire', 'client', 'server', 'showcase', 'tests'  # that use records
TABLES = 8  # number of sources, so that they compile in parallel
HIGHEST_NUMBER = 2047  # the codec writes a field's header in two bytes
KEYWORDS = set('''alignas alignof and and_eq asm auto bitand bitor bool break case catch char class compl concept const consteval
    constexpr constinit continue co_await co_return co_yield decltype default delete do double dynamic_cast else enum explicit export
    extern false float for friend goto if inline int long mutable namespace new noexcept not not_eq nullptr operator or or_eq private
    protected public register reinterpret_cast requires return short signed sizeof static static_assert static_cast struct switch
    template this thread_local throw true try typedef typeid typename union unsigned using virtual void volatile wchar_t while xor
    xor_eq'''.split())
NUMBERS = {INT32: ('int32_t', 'Int32', '0'), INT64: ('int64_t', 'Int64', '0'), UINT64: ('uint64_t', 'UInt64', '0'),
           BOOL: ('bool', 'Bool', 'false'), FLOAT: ('float', 'Float', '0')}
IDS = {'species': (INT32, 'SpeciesId'), 'creature': (INT64, 'CreatureId'), 'player': (INT32, 'PlayerId')}  # see wire/Ids.h
WIRE_TYPES = {FLOAT: 5, STRING: 2, RECORD: 2}  # all others are 0


def member(name):
    return name + '_' if name in KEYWORDS else name


def cpp(full):
    return full[1:].replace('.', '::')


def id_type(f):
    """The types in the schema and in C++ of an id (wire/Ids.h), else None. The comment behind an id is its kind, as in "// species".
    More text may follow after a semicolon."""
    kind = re.match(r' (\w+)(;|$)', f.comment)
    return IDS.get(kind[1]) if kind else None


def header(file):
    return pathlib.PurePath(file).stem + '.h'


class Schema:
    def __init__(self, files):
        self.files = files
        self.records = [record for file in files for record in self.with_nested(file.records)]
        self.enums = {enum.full: enum for file in files for enum in file.enums}
        inside = [(f.type_name, f.label == REPEATED) for record in self.records for f in record.fields if f.type == RECORD]
        self.listed = {name for name, repeated in inside if repeated}
        self.single = {name for name, repeated in inside if not repeated}
        self.check()

    def with_nested(self, records):
        for record in records:
            yield from self.with_nested(record.nested)
            yield record

    def check(self):
        """Reports what the generated headers and the codec don't support."""
        def once(what, names):
            names = sorted(names)
            for name, following in zip(names, names[1:]):
                if name == following:
                    raise SystemExit(f'schema: there are two {what} with the name {name}')
        once('files', [header(file.path) for file in self.files])
        once('records or enumerations',
             [r.name for r in self.records if not r.inner] + [e.full.split('.')[-1] for e in self.enums.values()])
        for enum in self.enums.values():
            if [number for _, number in enum.values] != list(range(len(enum.values))):
                raise SystemExit(f'schema: the values of {enum.full} must be 0, 1, 2 and so on')
        for record in self.records:
            for f in record.fields:
                if f.type not in NUMBERS and f.type not in (STRING, RECORD, ENUM) or f.default or f.number > HIGHEST_NUMBER \
                        or f.label == REPEATED and f.type in (UINT64, BOOL, ENUM):
                    raise SystemExit(f'schema: the codec does not support the type, default or number of {record.full}.{f.name}')
                number, name = id_type(f) or (f.type, None)
                if f.type != number:
                    raise SystemExit(f'schema: the comment behind {record.full}.{f.name} makes it a {name}, '
                                     f'so its type must be {NUMBERS[number][1].lower()}')

    def type_of(self, record, f):
        """The C++ type of a field, as written inside the record's struct, and its default value."""
        default = None
        if f.type == STRING:
            name = 'rec::Text' if f.label == REQUIRED else 'std::string'
        elif f.type in NUMBERS:
            name, _, default = NUMBERS[f.type]
            if id_type(f):
                name, default = id_type(f)[1], None
        else:
            scope = record.full
            while not f.type_name.startswith(scope + '.'):
                scope = scope.rpartition('.')[0]
            name = cpp(f.type_name[len(scope):])
            if any(other.name == name for other in record.fields):  # a field with the type's name hides the type
                name = cpp(f.type_name)
            if f.type == ENUM:
                default = f'{name}::{self.enums[f.type_name].values[0][0]}'
        if f.label == REPEATED:
            return f'rec::List<{"std::string" if f.type == STRING else name}>', None
        return f'rec::Maybe<{name}>' if f.type == RECORD else name, default

    def structs(self, records, indent=''):
        """The structs for the records of a file or of another record, in their order, with forward declarations where necessary."""
        defined = set()
        for record in records:
            defined.add(record.full)
            used = {f.type_name for inner in self.with_nested([record]) for f in inner.fields}
            for ahead in (r for r in records if r.full in used - defined):
                yield f'{indent}struct {ahead.name};'
                defined.add(ahead.full)
            yield f'{indent}struct {record.name} {{'
            yield from self.structs(record.nested, indent + '    ')
            for f in record.fields:
                name, default = self.type_of(record, f)
                yield f'{indent}    {name} {member(f.name)}{f" = {default}" if default else ""};'
            yield f'{indent}    rec::Maybe<std::string> unknownFields;'
            if record.message:
                yield f'{indent}    static constexpr int MESSAGE = {record.message};'
            yield f'{indent}    static const rec::Type TYPE;'
            yield from [f'{indent}}};'] if indent else ['};', '']

    def header(self, file):
        yield f'// Generated from schema/{file.path}.'
        yield '#pragma once'
        if any(id_type(f) for record in self.with_nested(file.records) for f in record.fields):
            yield '#include "Ids.h"'
        yield '#include "rec.h"'
        yield from (f'#include "{header(path)}"' for path in file.imports)
        yield from ['', f'namespace {file.package} {{', '', 'using rec::operator==;', '']
        for enum in file.enums:
            names = ', '.join(f'{name} = {number}' for name, number in enum.values)
            yield from [f'enum class {enum.full.rpartition(".")[2]} : int32_t {{ {names} }};', '']
        yield from self.structs(file.records)
        yield f'}}  // namespace {file.package}'
        yield f'using namespace {file.package};'

    def names(self):
        yield '// Forward declarations of all records, for the precompiled header.'
        yield '#pragma once'
        for package in sorted({file.package for file in self.files}):
            records = sorted(record.name for file in self.files if file.package == package for record in file.records)
            yield from [f'namespace {package} {{', *(f'struct {name};' for name in records), '}', f'using namespace {package};']

    def is_declared_by(self, names):
        """Whether an older record_names.h is still sufficient. All sources include it, so a new one makes the build compile
        everything. Therefore it gets new names only once a header uses one of them without including its definition."""
        known = set(names.splitlines())
        new = {record.name: f'#include "{header(file.path)}"' for file in self.files for record in file.records
               if f'struct {record.name};' not in known}
        if not known <= set(self.names()):
            return False
        for module in MODULES if new else ():
            for path in pathlib.Path('..', module).rglob('*.h'):
                text = path.read_text()
                if any(new.get(word, '') not in text for word in re.findall(r'\w+', text)):
                    return False
        return True

    def row(self, record, f):
        kind = {STRING: 'String', RECORD: 'Record', ENUM: 'Enum'}.get(f.type) or NUMBERS[f.type][1]
        if f.label == REPEATED:
            kind += 'List'
        elif f.type == STRING and f.label == REQUIRED:
            kind = 'Text'
        parts = [f'.name = "{f.name}"']
        if f.type == RECORD:
            parts.append(f'.record = &{cpp(f.type_name)}::TYPE')
        parts += [f'.offset = offsetof({cpp(record.full)}, {member(f.name)})', f'.tag = {f.number * 8 + WIRE_TYPES.get(f.type, 0)}',
                  f'.kind = Kind::{kind}']
        if f.type == ENUM:
            parts.append(f'.values = {len(self.enums[f.type_name].values)}')
        if f.label == REQUIRED and f.type not in (STRING, RECORD):
            parts.append('.always = true')
        if kind == 'Int32' and record.full.startswith('.protocol.') and re.search('(level|grade|lv)$', f.name, re.IGNORECASE):
            parts.append('.isLevel = true')
        return f'    {{{", ".join(parts)}}},'

    def table(self, record):
        name, rows = cpp(record.full), {f.number: self.row(record, f) for f in record.fields}
        array = 'fields_' + record.full[1:].replace('.', '_')
        use = ' | '.join(['LISTED'] * (record.full in self.listed) + ['SINGLE'] * (record.full in self.single)) or 'ALONE'
        yield f'static constexpr Field {array}[] = {{'
        yield from (rows.get(number, '    {},') for number in range(max(rows, default=0) + 1))
        yield '};'
        yield f'constinit const Type {name}::TYPE = Describe<{name}, {use}, {array}>("{record.full[1:]}");'
        if record.full in self.listed:
            yield f'template class rec::List<{name}>;'
        if record.full in self.single:
            yield f'template class rec::Maybe<{name}>;'

    def tables(self, number):
        files = [file for file in self.files if zlib.crc32(file.path.encode()) % TABLES == number]
        yield '#include "rec_table.h"'
        yield from (f'#include "{header(file.path)}"' for file in files)
        yield from ['', 'using namespace rec;', '']
        for file in files:
            for record in self.with_nested(file.records):
                yield from self.table(record)

    def registry(self):
        yield '#include "rec_walk.h"'
        yield from (f'#include "{header(file.path)}"' for file in self.files)
        yield from ['', 'static constexpr const rec::Type* types[] = {']
        yield from (f'    &{cpp(record.full)}::TYPE,' for record in sorted(self.records, key=lambda r: r.full))
        yield from ['};', '', 'std::span<const rec::Type* const> rec::All() { return types; }']


def main():
    schema, out = Schema(read_files(sys.argv[1])), pathlib.Path(sys.argv[2])
    made = {header(file.path): schema.header(file) for file in schema.files}
    made |= {f'tables_{number}.cpp': schema.tables(number) for number in range(TABLES)}
    made |= {'record_names.h': schema.names(), 'registry.cpp': schema.registry()}
    out.mkdir(parents=True, exist_ok=True)
    for name, lines in made.items():
        path, text = out / name, '\n'.join(lines) + '\n'
        if name == 'record_names.h' and path.exists() and schema.is_declared_by(path.read_text()):
            continue
        if not path.exists() or path.read_text() != text:
            path.write_text(text)
    for path in out.iterdir():
        if path.name not in made:  # its schema file was deleted
            path.unlink()


main()
