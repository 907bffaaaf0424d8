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


def text(found):
    return found[0].decode() if found else ''


def read_enum(data, scope):
    found = values(data)
    entries = [values(entry) for entry in found[2]]
    return Enum(f'{scope}.{text(found[1])}', [(text(entry[1]), entry[2][0] if entry[2] else 0) for entry in entries])


def read_record(data, scope, inner=False):
    found = values(data)
    full = f'{scope}.{text(found[1])}'
    if found[4] or found[8]:
        raise SystemExit(f'{full}: enumerations and oneofs inside records are not supported')
    fields = [Field(text(f[1]), f[3][0], f[4][0], f[5][0], text(f[6]), text(f[7])) for f in map(values, found[2])]
    return Record(full, fields, [read_record(r, full, True) for r in found[3]], inner)


def read_messages(source_info):
    """(index of the record in the file, message id) from the comments above the records, such as "// 5101, reply"."""
    for location in map(values, values(source_info)[1]):
        path = location[1][0] if location[1] else b''
        found = re.findall(r'^ ([\d, ]+)(?:, (?:request|reply|push))+$', text(location[3]), re.MULTILINE)
        numbers = {number for line in found for number in line.split(', ')}
        if len(path) == 2 and path[0] == 4 and len(numbers) == 1:
            yield path[1], int(*numbers)


def read_files(path):
    files = []
    for data in values(open(path, 'rb').read())[1]:
        found = values(data)
        scope = '.' + text(found[2])
        records = [read_record(r, scope) for r in found[4]]
        for place, message in read_messages(found[9][0]):
            records[place].message = message
        files.append(File(text(found[1]), text(found[2]), [name.decode() for name in found[3]], records,
                          [read_enum(e, scope) for e in found[5]]))
    return files
