"""The config tables: joins the protobuf text of content/tables/TABLE/*.txt with the rows made from content/world, checks and
encodes them.
"""
import os
import re
from xml.sax.saxutils import escape

import bargains
import dearer
import economy
import maps
import media
import prototext
import references
import scenes
from codes import read_with_constants
from entries import World
from package import InputError, digest, files, read
from prototext import Row

import moves, items, creatures, places, shops, honours, company, errands  # imported for their makers, which run in this order

SCHEMA = files('schema/config', '.proto') + ['tools/pack/other.proto']


# Fields that name opponents (see World.opponents), since the ids of enemy rows depend on all teams.
NAMED_OPPONENTS = ['scene.m_treasureCntx.m_eventInfoList.m_enemyId', 'homeland.m_homelandBossInfoList.m_bossCardIdList',
                   'ElfCenter.m_guildPveDataList.m_bossListId']


class Table:
    """A config file: its path in the package and the message of its root, both from a comment in the schema."""

    def __init__(self, path, message, schema):
        self.path, self.message, self.schema = path, message, schema
        self.name, self.ending = os.path.splitext(os.path.basename(path))
        self.root = Row((schema, 1))


def roots():
    """(path, message, schema file) of all config files that the schema defines. A path with {0} stands for many files."""
    return [(path, message, schema) for schema in SCHEMA for path, message in re.findall(
        r'^// root of (\S+)\n(?://.*\n)*message (\w+)', read(schema).decode(), re.M)]


def xml(root):
    """Rows and their fields as XML elements. The game converts \\n to a line break."""
    rows = (f'<{name}>'
            f'{"".join(f"<{field}>{escape(str(references.listed(value)[0]).lower())}</{field}>" for field, value in row.items())}'
            f'</{name}>' for name, rows in root.items() for row in rows)
    return f'<root>\n{chr(10).join(rows)}\n</root>\n'.encode()


def number_opponents(world, package):
    """Replaces the names of opponents in the tables by their ids."""
    is_complete = not package.refused  # otherwise the opponents of an entry that failed would be reported, too
    for path in NAMED_OPPONENTS:
        rows, _, field = path.rpartition('.')
        for row, _ in references.values(world.tables, rows):
            for index, name in enumerate(row.get(field, [])):
                row[field][index] = world.opponents.get(name, 0)
                if is_complete and name not in world.opponents:
                    package.refuse(row.place_of(field), f'there is no opponent {name}. Write the name of an entry with a team, the '
                                                        'creature and its level')


def load(package):
    """Joins and checks all tables. Returns the tables, the tile maps, and the root rows by table name."""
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
            for field, values in prototext.load(path, read_with_constants(path)).items():
                root.setdefault(field, []).extend(values)
        except InputError as refused:
            package.refuse(refused.place, refused.what)
    rows = {name: table.root for name, table in by_name.items()}
    world = World(rows, package.refuse)
    number_opponents(world, package)
    tile_maps = [] if package.refused else maps.load(world)
    if not package.refused:  # otherwise every reference to a row that failed would be reported, too
        references.check(rows, package.refuse)
        rows['maps'] = {'all': [map.root for map in tile_maps]}
        economy.check(rows, package.refuse)
        bargains.check(rows, package.refuse)
        dearer.check(rows, package.refuse)
    return found, tile_maps, rows


def pack(package, build, scramble_table, scramble_text):
    found, tile_maps, rows = load(package)
    if not package.refused:
        media.check(build + '/pictures', rows, package.refuse)

    def encode(table, text, places):
        data = prototext.encode(text, places, table.message, table.schema, package.refuse)
        return scramble_text(xml(table.root)) if table.ending == '.rc2' else scramble_table(data)

    for table in found:
        text, places = prototext.write(table.root)
        package.put(table.path, [digest(text.encode())], lambda: encode(table, text, places))
    for folder, root in ('spaces', 'VnLocalMap'), ('layouts', 'XwLocalMapSceneInfo'):
        pack_records(package, folder, root, scramble_table)
    pack_maps(package, tile_maps, scenes.Pictures(build), scramble_table)


def pack_records(package, folder, root, scramble):
    """Packs one file for each file of content/FOLDER."""
    for path in files(f'content/{folder}', '.txt'):
        pack_record(package, os.path.basename(path).removesuffix('.txt'), prototext.load(path, read(path).decode()), root, scramble)


def pack_record(package, name, row, root, scramble):
    target, message, schema = next(found for found in roots() if found[1] == root)
    text, places = prototext.write(row)
    package.put(target.format(name, name), [digest(text.encode())],
                lambda: scramble(prototext.encode(text, places, message, schema, package.refuse)))


def pack_maps(package, tile_maps, pictures, scramble):
    """For each map, the tiles with their walkability, and the template with its pictures."""
    path, message, schema = next(root for root in roots() if root[1] == 'PixelMapContext')
    drawn = ' '.join(pictures.tiles)
    for map in tile_maps:
        def encode():
            text, places = prototext.write(map.whole())
            return scramble(prototext.encode(text, places, message, schema, package.refuse))

        for ending in ['', '_1'] if map.area.no in maps.MAPS_WITH_REVIEW_COPY else ['']:
            package.put(path.format(f'{map.area.no}{ending}'), [map.path, prototext.write(map.root)[0]], encode)
        if map.patrols:
            pack_record(package, str(map.area.no), Row((map.path, 1), m_patrolList=map.patrols), 'VnLocalMap', scramble)
        if pictures.tiles:
            package.put(f'/Templates/Maps/{map.area.no}.xml', [map.path, drawn, *pictures.things.values()],
                        lambda: scenes.Scene(map, pictures).write())
    for name in maps.LIGHTS:
        if picture := name != 'lamp' and pictures.things.get(f'{name}_lit'):
            package.put(f'/Templates/Effects/Common/{name}_light.xml', [picture], lambda: scenes.light(pictures, name))
