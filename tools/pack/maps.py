"""The tile maps: content/maps/AREA.txt, a legend and then the ground, one character per tile.

    look & fir                 how a ground character looks on this map; `ground` is the layer below everything
    J person 老纪 down on ,    the meaning of a letter. The ground below it is that of the tile to its left, or the one after `on`
    T person 果子树 down as tree_apple     with `as` it looks like a thing
    z patrol on .              marks two corners of an area in which creatures wander

    &&&&,,N,,&&&
"""
import functools
import os

from package import InputError, files, read
from places import KINDS_WITHOUT_MAP, portal_name, ways
from prototext import Row

GROUND, WATER, GRASS, SHORE = 1, 2, 3, 4
BLOCKED, LAND, SWIM, UP, DOWN, LEFT, RIGHT = range(7)
TERRAIN = {  # ground character: kind of tile, who can go there
    '.': (GROUND, LAND),     # lawn
    ',': (GROUND, LAND),     # path
    ':': (GROUND, LAND),     # sand, stone, the floor of a cave
    '_': (GROUND, LAND),     # planks: floors, and horizontal bridges
    '|': (GROUND, LAND),     # a vertical bridge
    '@': (GROUND, LAND),     # stepping stones in the water
    '/': (GROUND, LAND),     # steps
    '+': (GROUND, LAND),     # paving
    ';': (GROUND, LAND),     # garden beds
    '*': (GROUND, LAND),     # flowers
    '"': (GRASS, LAND),      # tall grass
    '-': (SHORE, LAND),      # shore, the only place to enter the water
    '~': (WATER, SWIM),
    '^': (GROUND, UP), 'v': (GROUND, DOWN), '<': (GROUND, LEFT), '>': (GROUND, RIGHT),  # ledges: can only be jumped down, in that direction
    '&': (GROUND, BLOCKED),  # tree
    '%': (GROUND, BLOCKED),  # bush
    '=': (GROUND, BLOCKED),  # fence
    '#': (GROUND, BLOCKED),  # rock, wall
    '$': (GROUND, BLOCKED),  # waterfall over rock
    ' ': (GROUND, BLOCKED),  # empty
}
FACING = {'down': 0, 'left': 1, 'up': 2, 'right': 3}
VIEW = 5, 9  # full rows and columns between the centre of the screen and its edges
VISIBLE_MARGIN = 4, 5, 4  # rows above a map and columns left and right of it that are only visible; must match PixelSceneDataMgr
ROOM = '13'  # type of area
STEPS = {UP: (-1, 0), DOWN: (1, 0), LEFT: (0, -1), RIGHT: (0, 1)}
BELL = '2'     # kind of item
DIG_EVERY = 7  # one digging point per so many tiles
MAPS_WITH_REVIEW_COPY = (110600001, 110600002, 110610003, 110610004, 110610041)  # maps that are packed a second time, for app store reviews
LIGHTS = ('lamp', 'shop', 'listeners_shop', 'boat_house', 'watch_hut', 'guild_house', 'tea_house', 'nap_pavilion', 'windmill',
          'windmill_top', 'ticket_booth', 'tent', *(f'house_{size}{tone}' for size in ('', 'big_')
                                                    for tone in ('red', 'blue', 'purple', 'green', 'gold', 'teal', 'brown')))
HOMELAND = {  # objects of the player's home land: list of rows, field for the object's number
    'house': ('m_homeLandHouseList', 'm_value'), 'board': ('m_homeLandBillBoardList', 'm_value'), 'farm': ('m_homeLandFram', 'm_id'),
    'furniture': ('m_homeLandFurniture', 'm_id'), 'well': ('m_homeLandWishingWell', 'm_id'), 'workshop': ('m_homeLandWorkShop', 'm_id'),
    'training': ('m_homeLandTrainingRoom', 'm_id'), 'boss': ('m_homelandBossList', 'm_id')}


def spot(tiles, place, **fields):
    """A row for something on these tiles, with its central tile and bounding box."""
    top, bottom = min(row for row, _ in tiles), max(row for row, _ in tiles)
    left, right = min(column for _, column in tiles), max(column for _, column in tiles)
    middle = min(tiles, key=lambda tile: abs(2 * tile[0] - top - bottom) + abs(2 * tile[1] - left - right))
    return Row(place, m_row=middle[0], m_col=middle[1], m_x=(left + right + 1) / 2, m_y=-(top + bottom + 1) / 2,
               m_width=right - left + 1, m_height=bottom - top + 1, **fields)


def spread(start, ways):
    """All tiles that can be reached from `start`. `ways`: {tile: next tiles}."""
    reached, todo = {start}, [start]
    while todo:
        new = set(ways.get(todo.pop(), ())) - reached
        reached |= new
        todo += new
    return reached


def groups(tiles, reach=1):
    """Splits tiles into groups, in which each tile is at most `reach` steps from the next."""
    left, parts = set(tiles), []
    while left:
        todo, part = [left.pop()], []
        while todo:
            row, column = todo.pop()
            part.append((row, column))
            near = {tile for tile in left if abs(tile[0] - row) + abs(tile[1] - column) <= reach}
            left -= near
            todo += near
        parts.append(sorted(part))
    return sorted(parts)


def touch(one, other):
    """Whether the bounding boxes of two groups of tiles touch."""
    return all(min(ours) <= max(theirs) + 1 and min(theirs) <= max(ours) + 1 for ours, theirs in zip(zip(*one), zip(*other)))


def patches(tiles):
    """Splits tiles into groups whose bounding boxes don't touch, the largest first."""
    parts = []
    for part in groups(tiles, 3):
        while near := [other for other in parts if touch(part, other)]:
            parts = [other for other in parts if other not in near]
            part = sum(near, part)
        parts.append(part)
    return sorted(parts, key=len, reverse=True)


class Mark:
    """The meaning of a letter, and its tiles on the map."""

    def __init__(self, place, words):
        self.place, self.words, self.tiles, self.more = place, words, [], {}
        while words[-2:-1] and words[-2] in ('on', 'as'):
            value, name = words.pop(), words.pop()
            self.more[name] = value


class Map:
    def __init__(self, world, path):
        self.world, self.path = world, path
        self.area = world.find('area', os.path.basename(path).removesuffix('.txt'), (path, 1))
        self.marks, self.looks = {}, {}
        self.patrols = []
        self.things = []  # (place, picture, tiles, whether it blocks the way)
        self.placed = {}  # {kind: {name: tiles}} of everything that must be reachable
        legend, _, picture = read(path).decode().partition('\n\n')
        self.read_legend(legend.split('\n'))
        self.ground = self.read_picture(picture.rstrip('\n').split('\n'), legend.count('\n') + 3)
        self.tiles = [[TERRAIN[letter] for letter in row] for row in self.ground]
        self.root = Row((path, 1), m_id=self.area.no, m_maxRow=len(self.tiles), m_maxCol=len(self.tiles[0]))
        self.frame_camera()
        for mark in self.marks.values():
            self.put(mark)
        self.check()

    def read_legend(self, lines):
        for number, line in enumerate(lines, 1):
            first, *words = line.split()
            if first == 'look' and len(words) == 2:
                self.looks[words[0]] = words[1]
            elif first != '//':
                self.marks[first] = Mark((self.path, number), words)

    def read_picture(self, lines, first):
        """Returns the ground characters, also those below letters, and stores the tiles of each letter."""
        ground = []
        for row, line in enumerate(lines):
            place, below = (self.path, first + row), []
            if len(line) != len(lines[0]):
                raise InputError(place, f'this row has {len(line)} tiles, but the first one {len(lines[0])}')
            for column, letter in enumerate(line):
                if mark := self.marks.get(letter):
                    mark.tiles.append((row, column))
                    letter = mark.more.get('on') or (below[-1] if below else next((tile for tile in line if tile in TERRAIN), ''))
                if letter not in TERRAIN:
                    raise InputError(place, f'unknown character {letter!r}')
                below.append(letter)
            ground.append(below)
        return ground

    def frame_camera(self):
        """Sets the limits of the camera, so that the area outside the map isn't visible. Outdoors, the map continues a little beyond
        its edges."""
        size = len(self.tiles), len(self.tiles[0])
        near = [min(edge, whole // 2) for edge, whole in zip(VIEW, size)]
        far = [max(whole - edge, whole // 2) for edge, whole in zip(VIEW, size)]
        if self.area.words('type') != [ROOM]:
            above, left, right = VISIBLE_MARGIN
            near = [max(0, near[0] - above), max(0, near[1] - left)]
            far[1] += right
        for field, (row, column) in ('m_cameraBorderTopLeft', near), ('m_cameraBorderBottomRight', far):
            self.root[field] = Row(self.root.place, m_row=row, m_col=column)

    def put(self, mark):
        if not mark.tiles:
            raise InputError(mark.place, 'this letter is not on the map')
        if look := mark.more.get('as'):
            self.put_thing(mark.place, mark.tiles, look)
        kind, *words = mark.words
        maker = getattr(self, 'put_' + kind, None) or functools.partial(self.put_homeland, kind)
        try:
            maker(mark.place, mark.tiles, *words)
        except (IndexError, KeyError, TypeError, ValueError) as error:
            raise InputError(mark.place, f'invalid arguments: {kind} {" ".join(words)}: {error}') from None

    def add(self, field, row):
        self.root.setdefault(field, []).append(row)

    def put_born(self, place, tiles, facing):
        row, column = tiles[0]
        self.born = row, column
        self.root['m_bornPoint'] = Row(place, m_row=row, m_col=column, m_id=FACING[facing], m_x=column + 0.5, m_y=-row - 0.5)
        self.transfer = Row(place, x=column, y=row, z=FACING[facing])

    def put_thing(self, place, tiles, look):
        """A picture that blocks the way and has no other function. Each group of adjacent letters is one thing."""
        for part in groups(tiles):
            self.things.append((place, look, part, True))
            for row, column in part:
                self.tiles[row][column] = GROUND, BLOCKED
            if (name := look.removesuffix('_lit')) in LIGHTS:
                foot = [tile for tile in part if tile[0] == max(row for row, _ in part)]
                self.add('m_nightObjList', spot(foot, place, m_name=f'{name}_light'))

    def put_flat(self, place, tiles, look):
        """A picture that can be walked over."""
        self.things += [(place, look, part, False) for part in groups(tiles)]

    def put_night(self, place, tiles, effect):
        """An effect that is visible only at night."""
        for tile in tiles:
            self.add('m_nightObjList', spot([tile], place, m_name=effect))

    def put_person(self, place, tiles, name, facing):
        person = self.world.find('person', name, place)
        self.note('person', name, tiles)
        self.add('m_npcInfoList', Row(place, m_npcInfo=spot(tiles, place, m_id=person.no, m_value=FACING[facing])))

    def put_bars(self, place, tiles, name):
        """An NPC stops players who step on these tiles. Their `person` line must come before this one."""
        no = self.world.find('person', name, place).no
        row = next((row for row in self.root.get('m_npcInfoList', []) if row['m_npcInfo']['m_id'] == no), None)
        if not row:
            raise InputError(place, f'the `person` line of {name} must come before this one')
        row['m_blockColliderInfo'] = spot(tiles, place, m_id=no)
        self.note('bars', name, tiles)

    def put_portal(self, place, tiles, name, number='1'):
        there = self.world.find('area', name, place).no
        self.note('portal', f'{name} {number}', tiles)
        row, column = tiles[0]
        # Direction in which an arriving player leaves the portal: away from the map's edge; down from a door; along the road from a
        # gate across it.
        away = FACING['up' if row == len(self.tiles) - 1 else 'down' if row == 0 else 'right' if column == 0 else
                      'left' if column == len(self.tiles[0]) - 1 else 'down' if (row + 1, column) not in tiles else
                      'left' if self.tiles[row][column - 1][1] == LAND else 'right']
        self.add('m_portalInfoList', spot(tiles, place, m_id=self.area.no, m_value=there, m_number=int(number),
                                          m_name=portal_name(self.area.no, there, int(number)), m_extValue=away))

    def put_wild(self, place, tiles, no):
        """Tall grass with wild creatures, one area per patch. Navigation leads to the first one, which is the largest."""
        self.note('grass', no, tiles)
        for part in patches(tiles):
            grass = [Row(place, m_row=row, m_col=column, m_value=int(self.tiles[row][column][0] != GRASS)) for row, column in part]
            self.add('m_grassAreaInfoList', Row(place, m_grassAreaInfo=spot(part, place, m_id=int(no)), m_grassInfoList=grass))

    def put_barrier(self, place, tiles, name):
        self.note('barrier', name, tiles)
        for tile in tiles:
            self.add('m_barrierInfoList', spot([tile], place, m_id=self.world.find('barrier', name, place).no))

    def put_gather(self, place, tiles, name):
        self.note('gather', name, tiles)
        for tile in tiles:
            self.add('m_gatherItemInfoList', spot([tile], place, m_id=self.world.find('item', name, place).no))

    def put_found(self, place, tiles, name, count='1'):
        """An item that each player can take once. Bells lie on the ground, other items are in a chest."""
        item = self.world.find('item', name, place)
        is_bell = item.head[2] == BELL
        for tile in tiles:
            no = self.area.no % 1000000 * 100 + len(self.root.get('m_PickUpItemInfoList', [])) + 1
            self.add('m_PickUpItemInfoList', spot([tile], place, m_id=no, m_value=item.no, m_extValue=int(count)))
            self.world.add('scene.m_XwLocalPickItemInfo', Row(
                place, m_itemListId=no, m_areaId=self.area.no, m_boxWalk=int(is_bell), m_boxExhibition=f'bell_{item.no}' if is_bell else
                'VN_Eff_sence_chest', m_boxOpenEff='VN_Eff_sence_boxOpen'))
        self.note('found', name, tiles)

    def put_dig(self, place, tiles, no):
        """A field for treasure hunts, with a digging point on every DIG_EVERY-th tile."""
        points = [spot([tile], place, m_id=int(no) * 100 + number) for number, tile in enumerate(tiles[::DIG_EVERY], 1)]
        self.add('m_treasureInfoList', Row(place, m_areaInfo=spot(tiles, place, m_id=int(no)), m_itemList=points))
        for point in points:
            self.world.add('scene.m_treasureCntx.m_areaInfoList', Row(
                place, m_areaId=int(no), m_mapId=self.area.no, m_pointId=point['m_id']))
        self.note('dig', no, tiles)

    def put_dialogue(self, place, tiles, no):
        """Stepping here plays a scripted dialogue, a row of allQuest.m_DialogueList."""
        self.add('m_DialogueList', spot(tiles, place, m_id=int(no)))

    def put_patrol(self, place, tiles):
        area = spot(tiles, place)
        self.patrols.append(Row(place, m_localPosition=Row(place, x=area['m_x'], y=area['m_y']),
                                m_colliderSize=Row(place, x=area['m_width'], y=area['m_height'])))
        self.note('patrol', str(len(self.patrols)), tiles)

    def put_homeland(self, kind, place, tiles, no, number=0):
        field, which = HOMELAND[kind]
        self.add(field, spot(tiles, place, **{which: int(no), **({'m_value': int(number)} if number else {})}))

    def note(self, kind, name, tiles):
        self.placed.setdefault(kind, {})[name] = tiles

    def check(self):
        """Checks that the map has exactly the portals, grasses, NPCs and barriers of its area."""
        place = self.path, 1
        if not hasattr(self, 'born'):
            raise InputError(place, 'a `born` line is missing')
        wanted = {'portal': [f'{name} {number}' for name, number in ways(self.area)], 'grass': self.area.get('grass', '').split(),
                  'person': [one.name for one in self.world.all('person')
                             if one.head[2] == self.area.name and one.head[3] not in KINDS_WITHOUT_MAP],
                  'barrier': [one.name for one in self.world.all('barrier') if one.head[2] == self.area.name]}
        for kind, names in wanted.items():
            there = self.placed.get(kind, {})
            for name in set(names) ^ there.keys():
                raise InputError(place, f'{kind} {name} {"belongs to another area" if name in there else "is not on the map"}')

    def steps(self):
        """(tile, next tile) for all possible steps. The water can be entered only from a shore, and left anywhere."""
        for row, tiles in enumerate(self.tiles):
            for column, (kind, _) in enumerate(tiles):
                for way, (down, right) in STEPS.items():
                    to = row + down, column + right
                    if 0 <= to[0] < len(self.tiles) and 0 <= to[1] < len(tiles):
                        value = self.tiles[to[0]][to[1]][1]
                        if value in (LAND, way) or value == SWIM and kind in (SHORE, WATER):
                            yield (row, column), to

    def check_ways(self):
        """Checks that everything can be reached, that players can return from everywhere, and that they can't walk around an NPC who
        bars the way."""
        ways, back = {}, {}
        for at, to in self.steps():
            ways.setdefault(at, []).append(to)
            back.setdefault(to, []).append(at)
        reached, leads_home = spread(self.born, ways), spread(self.born, back)
        for kind, things in self.placed.items():
            for name, tiles in things.items():
                if kind == 'person':  # players stop next to them
                    tiles = [(row + down, column + right) for row, column in tiles for down, right in STEPS.values()]
                if not reached.intersection(tiles):
                    raise InputError((self.path, 1), f'players can\'t reach {kind} {name}')
        for portal in self.root.get('m_portalInfoList', []):
            down, right = ((1, 0), (0, -1), (-1, 0), (0, 1))[portal.get('m_extValue', 0)]
            row, column = portal.get('m_row', 0) + down, portal.get('m_col', 0) + right
            if self.tiles[row][column][1] != LAND or any((row, column) in tiles for tiles in self.placed['portal'].values()):
                raise InputError(portal.place, 'players who arrive through this portal would stand in a portal, in water or in a wall')
        for name, tiles in self.placed.get('bars', {}).items():
            if not reached - spread(self.born, {at: set(to) - set(tiles) for at, to in ways.items()}) - set(tiles):
                raise InputError((self.path, 1), f'players can walk around {name}, who should bar the way')
        if trap := reached - leads_home:
            raise InputError((self.path, 1), 'players are trapped at row %d, column %d' % min(trap))

    def whole(self):
        """The complete map row, with all its tiles. These are thousands of rows, so they are only added here."""
        self.check_ways()
        rows = [Row(self.root.place, m_row=row, m_col=column, m_type=kind, m_value=value)
                for row, tiles in enumerate(self.tiles) for column, (kind, value) in enumerate(tiles)]
        whole = Row(self.root.place, **self.root)
        whole['m_walkableInfoList'] = rows
        return whole


def load(world):
    """Loads the maps of all areas, and sets the arrival point in each area's row."""
    maps, rows = [], {row['m_id']: row for row in world.tables['scene'].get('m_VNAreaInfoList', [])}
    paths = files('content/maps', '.txt')
    for path in paths:
        try:
            maps.append(Map(world, path))
            rows[maps[-1].area.no]['m_checkPointTransferPos'] = maps[-1].transfer
        except InputError as refused:
            world.refuse(refused.place, refused.what)
    for area in world.all('area'):
        if (path := f'content/maps/{area.no}.txt') not in paths:
            world.refuse(area.place, f'{area.name} has no map {path}')
    return maps
