"""Packs the pictures and sounds that other tools have made in the build folder under the paths that the game uses.

A bundle is a folder with its assets, so that only a small file changes with each picture. A bundle with a single sound is the
sound file itself.
"""
import os

from package import files, read
from references import listed

ATLASES = {'Items': 'ItemAtlas_01', 'Portraits': 'CharacterPortrait_01_Atlas'}  # atlas names that differ from the name of their set
FIGURES = ('Creatures', 'People')  # folders in which each model has its own bundle


def bundle_of(figure):
    """The name of the bundle that contains the picture of a figure."""
    name = figure.lower()
    if name.startswith('vn_mount'):  # one bundle for all riders
        return name.rpartition('_')[0]
    return name[:16] if name.startswith('vnp_monster') else name


def pictures(package, made):
    for path in files(made):
        folder, name = os.path.split(os.path.relpath(path, made))
        stem, ending = os.path.splitext(name)
        if not folder:  # such as Common.txt, with the borders of stretchable pictures
            place = f'Atlases/{ATLASES.get(stem, stem)}.assetbundle/borders{ending}'
        elif folder in FIGURES:
            place = f'AllBundles/{bundle_of(stem)}/{name.lower()}'
        elif folder == 'Textures':
            place = f'Textures/{stem}'
        else:
            place = f'Atlases/{ATLASES.get(folder, folder)}.assetbundle/{name}'
        package.put('/AssetBundles/' + place, [path], lambda: read(path))


def check(made, tables, refuse):
    """Checks that there are pictures for all creatures, NPCs and items. Does nothing before the picture maker's first run."""
    drawn = {os.path.relpath(path, made).removesuffix('.png') for path in files(made, '.png')}

    def need(row, field, *places):
        for look in listed(row.get(field, [])):
            pictures = [place.format(look) for place in places]
            if drawn and not drawn & set(pictures):
                refuse(row.place, f'the picture {pictures[0]} is missing: see tools/pictures/README.md')

    for row in tables['pets']['m_characterList']:
        need(row, 'm_modelName', 'Creatures/{}_front')
    for row in tables['scene']['m_NpcList']:
        need(row, 'm_NpcResName', 'People/{}', 'Creatures/{}')
    for row in tables['items']['m_itemList']:  # those with an m_iconName use the picture of another item or a creature
        if 'm_iconName' not in row:
            need(row, 'm_id', 'Items/{}')


def sounds(package, made):
    """Each sound is a bundle of its own. Those of `base` and `shout` are also packed into the bundle of that name."""
    for path in files(made, '.wav'):
        stem = os.path.relpath(path, made).removesuffix('.wav')
        package.put(f'/AssetBundles/Sounds/{stem}.assetbundle', [path], lambda: read(path))
        bundle, name = stem.split('/')[-2:]
        if bundle in ('base', 'shout'):
            package.put(f'/AssetBundles/AllBundles/{bundle}/{name.lower()}.wav', [path], lambda: read(path))
