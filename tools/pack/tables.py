"""The config tables: protobuf text of content/tables/TABLE/*.txt and the rows made of content/world, joined, checked and encoded."""
import hashlib
import os
import re

import prototext
import references
from entries import World
from package import Refused, files, read
from prototext import Row

import moves, items, creatures, places  # they register what they make, in this order

SCHEMA = files('schema/config', '.proto') + ['tools/pack/lists.proto']


class Table:
    """A config file: where it goes, and which message its root is. The schema says so in a comment."""

    def __init__(self, path, message, schema):
        self.path, self.message, self.schema = path, message, schema
        self.name = os.path.basename(path).removesuffix('.pb')
        self.root = Row((schema, 1))


def roots():
    """(path, message, schema) of all files that the schema knows; a path may hold {0}."""
    return [(path, message, schema) for schema in SCHEMA for path, message in re.findall(
        r'^// root of (\S+)\n(?://.*\n)*message (\w+)', read(schema).decode(), re.M)]


def pack(package, scramble):
    found = [Table(*root) for root in roots() if '{' not in root[0]]
    profile = next(root for root in roots() if root[1] == 'XwCharacterProfile')
    found.append(Table(profile[0].format('VN_Monster_Common'), *profile[1:]))
    by_name = {table.name: table for table in found}
    for path in files('content/tables', '.txt'):
        name = path.split('/')[2]
        if name not in by_name:
            package.refuse((path, 1), f'there is no table {name}')
            continue
        try:
            root = by_name[name].root
            for field, values in prototext.load(path, read(path).decode()).items():
                root.setdefault(field, []).extend(values)
        except Refused as refused:
            package.refuse(refused.place, refused.what)
    rows = {name: table.root for name, table in by_name.items()}
    World(rows, package.refuse)
    if not package.refused:  # else missing rows would be told a second time, by all who name them
        references.check(rows, package.refuse)
    for table in found:
        text, places = prototext.write(table.root)
        digest = hashlib.sha256(text.encode()).hexdigest()
        package.put(table.path, [digest], lambda: scramble(prototext.encode(text, places, table.message, table.schema, package.refuse)))
