"""Reads the output of `protoc --descriptor_set_out`, without the protobuf package for Python."""
import re
from collections import defaultdict
from dataclasses import dataclass, field

REQUIRED, REPEATED = 2, 3  # labels; 1 is optional
INT64, UINT64, INT32, FLOAT, BOOL, STRING, RECORD, ENUM = 3, 4, 5, 2, 8, 9, 11, 14  # types


@dataclass
class Field:
    name: str
    number: int
    label: int
    type: int
    type_name: str  # of records and enumerations, such as .protocol.Card
    default: str
    comment: str  # behind the field


@dataclass
class Enum:
    full: str
    values: list  # (name, number)


@dataclass
class Record:
    full: str  # such as .protocol.Card
    fields: list
    nested: list
    inner: bool  # defined inside another record
    message: int = 0  # message id; 0 if the record has none or several

    @property
    def name(self):
        return self.full.rpartition('.')[2]


@dataclass
class File:
    path: str
    package: str
    imports: list
    records: list
    enums: list = field(default_factory=list)


def values(data):
    """Decodes one record: {field number: list of values}."""
    found, at = defaultdict(list), 0

    def varint():
        nonlocal at
        value = shift = 0
        while True:
            byte = data[at]
            at += 1
            value |= (byte & 127) << shift
            shift += 7
            if byte < 128:
                return value

    while at < len(data):
        number, wire = divmod(varint(), 8)
        if wire == 0:
            found[number].append(varint())
        else:
            size = varint() if wire == 2 else {1: 8, 5: 4}[wire]
            found[number].append(data[at:at + size])
            at += size
    return found


def varints(data):
    """Decodes a packed list of numbers."""
    value = shift = 0
    for byte in data:
        value |= (byte & 127) << shift
        shift += 7
        if byte < 128:
            yield value
            value = shift = 0


def text(found):
    return found[0].decode() if found else ''


def read_enum(data, scope):
    found = values(data)
    entries = [values(entry) for entry in found[2]]
    return Enum(f'{scope}.{text(found[1])}', [(text(entry[1]), entry[2][0] if entry[2] else 0) for entry in entries])


def read_record(data, scope, comments, path):
    found = values(data)
    full = f'{scope}.{text(found[1])}'
    if found[4] or found[8]:
        raise SystemExit(f'{full}: enumerations and oneofs inside records are not supported')
    fields = [Field(text(f[1]), f[3][0], f[4][0], f[5][0], text(f[6]), text(f[7]), comments.get((*path, 2, index), ('', ''))[1])
              for index, f in enumerate(map(values, found[2]))]
    nested = [read_record(r, full, comments, (*path, 3, index)) for index, r in enumerate(found[3])]
    inner = len(path) > 2
    return Record(full, fields, nested, inner, 0 if inner else read_message(comments.get(path, ('', ''))[0]))


def read_message(comment):
    """The message id from the comment above a record, such as "// 5101, reply"."""
    found = re.findall(r'^ ([\d, ]+)(?:, (?:request|reply|push))+$', comment, re.MULTILINE)
    numbers = {number for line in found for number in line.split(', ')}
    return int(*numbers) if len(numbers) == 1 else 0


def read_comments(source_info):
    """{path of a record or field: (comment above, comment behind)}."""
    locations = [values(location) for location in values(source_info)[1]]
    return {tuple(varints(location[1][0])): (text(location[3]), text(location[4])) for location in locations if location[1]}


def read_files(path):
    files = []
    for data in values(open(path, 'rb').read())[1]:
        found = values(data)
        scope = '.' + text(found[2])
        comments = read_comments(found[9][0])
        records = [read_record(r, scope, comments, (4, index)) for index, r in enumerate(found[4])]
        files.append(File(text(found[1]), text(found[2]), [name.decode() for name in found[3]], records,
                          [read_enum(e, scope) for e in found[5]]))
    return files
