"""Generates the template Maps/AREA from a tile map: layers of ground tiles, and the pictures that stand on them."""
import functools
import math
import os
import struct
from xml.sax.saxutils import quoteattr

from maps import VISIBLE_MARGIN
from package import InputError, files, read

PIXELS = 16
LOOKS = {  # tile for each ground character; a map's `look` lines override them
    'ground': 'grass', '.': '', ',': 'path', ':': 'sand', '~': 'water', '#': 'cliff', '&': 'tree', '%': 'bush', '=': 'fence',
    '_': 'bridge_across', '"': 'tall_grass', '*': 'flowers', '-': '', '^': 'ledge_up', 'v': 'ledge_down',
    '<': 'ledge_left', '>': 'ledge_right', ' ': 'dark', '|': 'bridge_down', '@': 'stepping_stones', '/': 'stairs', '+': 'plaza',
    ';': 'soil', '$': 'fall'}
ROCK = '#$'  # ground characters with a vertical face: rock, waterfall
JOINS = {',': '/_|+', ':': '_', '~': '$'}  # neighbours to which a tile's ground continues without a border
# Neighbours by the bits of a bordered tile's number: clockwise from above.
AROUND = (-1, 0), (-1, 1), (0, 1), (1, 1), (1, 0), (1, -1), (0, -1), (-1, -1)
SIDES, ALL = 0b01010101, 255
ABOVE, LEFT, _ = VISIBLE_MARGIN
SCREEN = 20, 32  # rows and columns that the tallest and the widest screen show; smaller rooms are surrounded by darkness
GROUND, FLAT, STANDING = -2500, -2400, -2001  # draw orders; that of a figure is 10 × row - 2000
SHADOW = 3 / PIXELS  # tiles; height of the shadow in a picture, below the thing's base
NO_SHADOW = 'fence', 'fence_down', 'boat', 'pier'
LOW = 'spring',  # block the way, but are drawn below the figures beside them
TREE_VARIANTS = {  # for each kind of tree: tall ones, low ones, and other plants at the edge of a wood
    'tree': (['tree', 'tree', 'tree_light'], ['tree_small', 'tree_small_light'], ['bush', 'bush']),
    'fir': (['fir', 'fir', 'fir_dark'], ['fir_small', 'fir_small_dark'], ['bush', 'bush']),
    'tree_autumn': (['tree_autumn'], ['tree_small_autumn'], ['bush_gold']),
    'cloud_heap': (['cloud_heap'], ['cloud_heap_small'], [])}
BUSHES = 'bush', 'bush', 'bush', 'bush_berries'
SMOKE = ('<Particles sprites="Effects/puff" at="{} {}" rate="1.1" life="2 3.4" speed="0.35 0.6" direction="66" spread="24" size="0.4" '
         'growth="0.8 2.6" from="FFFFFFC0" to="FFFFFF00" loop="1" order="{{}}"/>')
FLUFF = ('<Particles sprites="Effects/puff" at="0 1.2" rate="0.5" life="3 5" speed="1.2 2.2" direction="-2" spread="14" size="0.18" '
         'box="4 1.2 0" from="FFFFFFFF" to="FFFFFF00" loop="1" order="{}"/>')
RUSTLE = ('<Particles name="Rustle" sprites="Effects/{}" burst="3" rate="0" duration="0.1" life="0.25 0.4" speed="0.6 1.4" '
          'spread="120" gravity="0 -4 0" size="0.6" box="0.8 0.3 0" to="ffffff00" upright="1" hidden="1"/>')
# Particles for each kind of tall grass; `rustle`, green leaves, for all others.
FLIES_UP = {'barley': 'rustle_straw', 'plumes': 'rustle_straw', 'moss': 'rustle_moss', 'puffs': 'puff'}
SHINE = '<Quad texture="Effects/lamplight" at="0 {}" size="{} {}" color="{}" additive="1" order="-2"/>'
ADDED_EFFECTS = {  # effects added to pictures, such as smoke over chimneys and petals in the wind
    **{f'house_{tone}': SMOKE.format(1.2, 4.9) for tone in ('red', 'blue', 'purple', 'green', 'gold', 'brown', 'teal')},
    'listeners_shop': SMOKE.format(2, 5.3),
    'great_oven': SMOKE.format(1.6, 7.2) + SHINE.format(0.6, 9, 5, 'FF842848') + SHINE.format(1.4, 4.5, 3.4, 'FF9C4070'),
    'camp_fire': SHINE.format(0.3, 5, 3, 'FF903048'),
    'mushroom': SHINE.format(0.6, 3, 2, '58B0FF60'),
    'crystals_blue': SHINE.format(0.6, 4, 2.6, '48B8FF60'),
    'crystals_pink': SHINE.format(0.6, 4, 2.6, 'FF78C860'),
    'crystals_great': SHINE.format(1.2, 10, 6, '60B8FF60'),
    **{f'quilts_{tone}': FLUFF for tone in ('red', 'blue', 'green')},
    'tree_blossom': '<Particles sprites="Effects/petal" at="0 2.4" rate="0.8" life="3 4.5" speed="0.2 0.5" direction="-40" spread="50" '
                    'spin="-90 90" size="0.16" box="2 0.8 0" gravity="0.1 -0.12 0" loop="1" order="{}"/>',
    'windmill': '<Quad texture="World/windmill_sails" at="-0.44 4.3" size="5 5" order="{}"><UvAnimator fps="3" tileX="3"/></Quad>',
    'windmill_top': '<Quad texture="World/windmill_sails" at="-0.44 5" size="5 5" order="{}"><UvAnimator fps="3" tileX="3"/></Quad>',
    'scarecrow_0': '<XwDayPicture m_picture="World/scarecrow" m_count="5"/>'}
# The ground below some plants.
GROUND_BELOW = {'tall_grass': 'meadow', 'fern': 'meadow', 'barley': 'soil', 'tea': 'soil', 'cabbage': 'soil'}


class Pictures:
    """The tiles and things that the picture maker has drawn; empty before its first run."""

    def __init__(self, build):
        index = f'{build}/pictures/Tiles/world.txt'
        lines = read(index).decode().split('\n') if os.path.exists(index) else []
        self.tiles = {line.split()[0]: number for number, line in enumerate(lines) if line}
        self.things = {os.path.basename(path)[:-4]: path for path in files(f'{build}/pictures/World', '.png')}

    def size(self, name):
        """(width, height) in tiles."""
        with open(self.things[name], 'rb') as file:
            return [side / PIXELS for side in struct.unpack('>II', file.read(24)[16:])]


def chance(row, column):
    """A random number, 0 to 65535, that is always the same for a tile, so that maps don't change with every build."""
    number = (row * 374761393 + column * 668265263) & 0xFFFFFFFF
    return ((number ^ number >> 13) * 1274126177 & 0xFFFFFFFF) >> 16


def light(pictures, name):
    """The template for the parts of a house that shine at night: drawn over the darkened picture, and slightly brighter."""
    width, height = pictures.size(name + '_lit')
    lit = f'<Quad texture="World/{name}_lit" at="0 {-0.5 - SHADOW:g}" size="{width:g} {height:g}" pivot="0.5 0" '
    return f'<Node>{lit}order="-1"/>{lit}color="FFFFFF90" additive="1"/></Node>\n'.encode()


class Scene:
    def __init__(self, map, pictures):
        self.map, self.pictures = map, pictures
        self.looks = {**LOOKS, **map.looks}
        self.ground = map.ground
        self.lines = [f'<Node name="{map.area.no}">']

    def at(self, row, column):
        """The ground character of a tile. Outside the map, that of the nearest tile."""
        row = min(max(row, 0), len(self.ground) - 1)
        return self.ground[row][min(max(column, 0), len(self.ground[0]) - 1)]

    def tile(self, name, row, column):
        """The number of a tile on the sheet; if it has variants, a random one."""
        tiles = self.pictures.tiles
        if name in tiles:
            return tiles[name]
        variants = next((count for count in range(4) if f'{name}_{count}' not in tiles), 4)
        if not variants:
            raise InputError((self.map.path, 1), f'there is no tile {name}')
        return tiles[f'{name}_{chance(row, column) % variants}']

    def bordered(self, name, row, column, joins):
        """The shape of a bordered tile that fits its neighbours; joins(character) tells which ones it connects to."""
        return self.shaped(name, [joins(self.at(row + down, column + right)) for down, right in AROUND])

    def shaped(self, name, around):
        """The shape for eight neighbours (AROUND). A corner counts only if both adjacent sides are present."""
        mask = sum(1 << bit for bit, is_there in enumerate(around) if is_there)
        for corner in 1, 3, 5, 7:
            if not (mask >> corner - 1 & 1 and mask >> (corner + 1) % 8 & 1):
                mask &= ~(1 << corner)
        return self.pictures.tiles[f'{name}_{mask}']

    def lea(self, row, column):
        """Lighter patches in meadows, a few tiles wide; -1 outside them."""
        def is_light(down, right):
            y, x = row + down, column + right
            return math.sin(y * 0.7 + x * 0.2) + math.sin(x * 0.5 - y * 0.3) + math.sin(x * 0.23 + y * 0.31 + 2) > 0.7
        return self.shaped('lea', [is_light(*step) for step in AROUND]) if is_light(0, 0) else -1

    def is_wet(self, letter):
        """Whether there is water below: stepping stones and bridges."""
        return letter in '|@' or letter == '_' and 'bridge' in self.looks['_']

    def continues(self, letter, other):
        """Whether ground continues to a neighbour without a border."""
        return self.looks[other] == self.looks[letter] or other in JOINS.get(letter, '') or letter == '~' and self.is_wet(other)

    def is_on_bank(self, row, column):
        """Whether much of a tile isn't its ground: half of a corner is grass, and above water there is earth."""
        sides = [self.continues(self.at(row, column), self.at(row + down, column + right)) for down, right in AROUND[::2]]
        return sum(sides) < 3 or self.at(row, column) == '~' and not sides[0]

    def has_border(self, name):
        return f'{name}_{ALL}' in self.pictures.tiles

    @functools.cached_property
    def moving(self):
        """Attributes for animated tiles: the first one, and the distance to its second frame."""
        tiles = self.pictures.tiles
        return ' '.join(f'{how}="{tiles[first]},{tiles[first[:-1] + "1"] - tiles[first]}"'
                        for how, first in (('swaying', 'ripple_0'), ('flowing', 'fall_0')))

    def height(self, row, column):
        """Height of a rock tile above the ground in front of it, up to 3. 1 and 2 are the vertical face."""
        return next((up for up in range(3) if self.at(row + up, column) not in ROCK), 3)

    def rock(self, name, row, column):
        """A tile of rock. Its vertical face is two tiles high where there is room, otherwise one."""
        height = self.height(row, column)
        if f'{name}_high_0' in self.pictures.tiles and (height == 2 or height == 1 and self.at(row - 1, column) in ROCK):
            ends = sum(bit for bit, side in ((1, -1), (2, 1)) if self.at(row, column + side) not in ROCK) + column % 2 * 4
            return self.pictures.tiles[f'{name}_{"high" if height == 2 else "foot"}_{ends}']
        return self.bordered(name, row, column, lambda other: other in ROCK)

    def below(self, row, column):
        name = self.looks['ground']
        return self.pictures.tiles[f'{name}_{ALL}'] if self.has_border(name) else self.tile(name, row, column)

    def over(self, row, column):
        """The second layer, ground with a border: paths, water, rock; water below bridges, darker grass below woods. -1 for none."""
        letter = self.at(row, column)
        if self.is_wet(letter):
            letter = '~'
        elif letter == '+':
            letter = ','  # paths continue to the paving's edge, also where its corners are cut off
        elif letter in ROCK and self.has_border(self.looks['#']):
            return self.rock(self.looks['#'], row, column)
        name = self.looks[letter]
        if name in GROUND_BELOW:
            return self.bordered(GROUND_BELOW[name], row, column, lambda other: other == letter)
        if letter in '&%' and self.looks['ground'] == 'grass':
            return self.bordered('meadow', row, column, lambda other: other in '&%')
        if letter in '.*' and self.looks['ground'] == 'grass':
            return self.lea(row, column)
        if name == self.looks['ground'] or not self.has_border(name):
            return self.tile(name, row, column) if letter in ',:' and name != self.looks['ground'] else -1
        return self.bordered(name, row, column, lambda other: self.continues(letter, other))

    def on_top(self, row, column):
        """The third layer: paving, plants, ledges, bridges and details. -1 for none."""
        letter = self.at(row, column)
        name = self.looks[letter]
        if letter == '+':
            return self.bordered(name, row, column, lambda other: self.continues(letter, other))
        if letter == '.' and self.looks['ground'] == 'grass' and chance(row // 3, column // 4) % 6 == 0 and chance(row, column) % 5 < 2:
            return self.tile('flowers', row, column)  # scattered patches
        if letter == '~' and self.at(row - 1, column) == '$':
            return self.tile('foam', row, column)
        if letter == '~' and self.at(row - 1, column) == '_' and self.looks['_'] == 'stone_bridge_across':
            return self.tile('arch_right' if column % 2 else 'arch_left', row, column)
        if letter == ';':
            return self.pictures.tiles[f'seedlings_{row // 2 % 3}']
        if letter in '.,:~#&%=' or not name or self.has_border(name):
            some = {'water': 'ripple', 'shallows': 'ripple', 'path': 'specks'}.get(name)
            return self.tile(some, row, column) if some and chance(row, column) % 9 == 0 and not self.is_on_bank(row, column) else -1
        # The ends of a ledge are along its line, those of a bridge at its sides.
        if letter in '^v<>_|/' and f'{name}_start' in self.pictures.tiles:
            down, right = (1, 0) if letter in '<>' or name.endswith('bridge_across') else (0, 1)
            ends = self.at(row - down, column - right) != letter, self.at(row + down, column + right) != letter
            name += '_start' if ends[0] else '_end' if ends[1] else ''
        return self.tile(name, row, column)

    def layer(self, order, choose):
        size = len(self.ground), len(self.ground[0])
        above, left = (max(more, (seen - whole + 1) // 2) for more, seen, whole in zip(VISIBLE_MARGIN, SCREEN, size))
        rows, columns = range(-above, size[0] + above), range(-left, size[1] + left)
        cells = [choose(row, column) for row in rows for column in columns]
        self.lines.append(f'  <Tiles texture="Tiles/world" at="{-left} {above}" order="{order}" columns="{len(columns)}" {self.moving} '
                          f'cells="{",".join(map(str, cells))}"/>')

    def hide_feet(self, row, letters):
        """Draws the front of tall plants over figures that stand in them, or walk to the next row: in two layers, half a tile each. The
        lowest row of plants extends below its tile, as the feet of figures do, and covers them until they have left it."""
        growing = {letter for letter in set(letters) if f'{self.looks[letter]}_front_0' in self.pictures.tiles}
        for half, order, down in (('rear', -2, 0), ('front', 3, 0), ('edge', 5, 1)) if growing else ():
            cells = [self.tile(f'{self.looks[letter]}_{half}', row, column)
                     if letter in growing and not (down and self.at(row + 1, column) == letter) else -1
                     for column, letter in enumerate(letters)]
            if max(cells) >= 0:
                self.lines.append(f'  <Tiles texture="Tiles/world" at="0 {-row - down}" order="{STANDING + 10 * row + order}" '
                                  f'columns="{len(letters)}" {self.moving} cells="{",".join(map(str, cells))}"/>')

    def stand(self, name, row, column, order=None, place=None):
        """Adds a picture from World/, centred on `column`, with its base at the lower edge of `row`."""
        if name not in self.pictures.things:
            raise InputError(place or (self.map.path, 1), f'there is no picture World/{name}')
        width, height = self.pictures.size(name)
        foot = -row - 1 - (SHADOW if order is None and name not in NO_SHADOW else 0)
        order = STANDING + 10 * row if order is None else order
        lively = ADDED_EFFECTS.get(name, '').format(order + 1)
        if f'{name}_sway' in self.pictures.things:
            name += '_sway'
            lively += f'<UvAnimator fps="{1 + chance(row, int(column)) % 5 / 5:g}" tileX="4"/>'  # speeds vary
        self.lines.append(f'  <Quad texture={quoteattr("World/" + name)} at="{column + 0.5:g} {foot:g}" size="{width:g} {height:g}" '
                          f'pivot="0.5 0" order="{order}">{lively}</Quad>')

    def write(self):
        self.layer(GROUND, self.below)
        self.layer(GROUND + 1, self.over)
        self.layer(GROUND + 2, self.on_top)
        for row, letters in enumerate(self.ground):
            self.hide_feet(row, letters)
        grass = self.looks['"']
        if f'{grass}_front_0' in self.pictures.tiles:  # leaves that fly up at each step
            self.lines.append('  ' + RUSTLE.format(FLIES_UP.get(grass, 'rustle')))
        for row in range(-ABOVE, len(self.ground)):
            for column in range(-LEFT, len(self.ground[0]) + LEFT):
                letter = self.at(row, column)
                nearest = self.map.tiles[max(row, 0)][min(max(column, 0), len(self.ground[0]) - 1)]
                if letter in '&%' and nearest[1] == 0 and not self.covered(row, column):
                    self.grow(letter, row, column)
                elif letter == '=' and not self.covered(row, column):
                    across = '=' in (self.at(row, column - 1), self.at(row, column + 1))
                    self.stand(self.looks[letter] + ('' if across else '_down'), row, column)
                elif letter == '-':
                    self.moor(row, column)
                elif letter == '*' and self.looks[letter] == 'flowers' and chance(column, row) % 9 == 0:
                    self.flutter(row, column)
        for place, name, tiles, stands in self.map.things:
            bottom, columns = max(row for row, _ in tiles), [column for _, column in tiles]
            self.stand(name, bottom, (min(columns) + max(columns)) / 2, None if stands and name not in LOW else FLAT, place)
        return '\n'.join(self.lines + ['</Node>\n']).encode()

    def grow(self, letter, row, column):
        """Adds a tree or bush with a random look and offset. Only low plants are used where a figure may walk behind them and would be
        hidden."""
        name, dice = self.looks[letter], chance(row, column)
        high, low, edge = TREE_VARIANTS.get(name, ([name], [name], []))
        wood = [sum(self.at(row - up, column + side) in '&%' for side in (-1, 0, 1)) for up in (1, 2)]
        beside = '&' in (self.at(row, column - 1), self.at(row, column + 1))
        if letter == '%':
            name = BUSHES[dice % 4] if name == 'bush' else name
        elif not beside and not wood[0]:
            name = high[dice % len(high)]  # a single tree in the open
        elif wood[0] < 3:
            if dice % 5 == 0:
                return
            name = (low + edge)[dice % len(low + edge)]
        elif (row + column) % 2 and beside:
            return  # tree tops are three tiles wide
        else:
            some = low if wood[1] < 3 or dice % 7 == 0 else high
            name = some[dice // 7 % len(some)]
        self.stand(name, row, column + (dice // 49 % 5 - 2) / 8)

    def moor(self, row, column):
        """Adds a jetty, half on the shore and half on the water beside it."""
        for down, right in (0, 1), (0, -1), (1, 0), (-1, 0):
            if self.at(row + down, column + right) == '~':
                return self.stand('jetty' if right else 'jetty_down', row + down / 2, column + right / 2, FLAT)

    def flutter(self, row, column):
        """Adds a butterfly that flies back and forth over the flowers."""
        dice = chance(row, column)
        far, up = dice % 5 - 2 or 2, 0.6 + dice // 5 % 3 * 0.4
        self.lines.append(f'  <Node at="{column + 0.5:g} {-row:g}"><Quad texture="World/butterfly_{dice % 3}" size="0.44 0.38" '
                          f'order="{STANDING + 10 * row + 6}"><UvAnimator fps="{6 + dice % 3}" tileX="2"/>'
                          f'<KitTweenPosition from="0 0.3" to="{far:g} {up:g}" time="{3 + dice % 4}" style="2" ease="inout"/>'
                          '</Quad></Node>')

    def covered(self, row, column):
        return any((row, column) in tiles for _, _, tiles, _ in self.map.things)
