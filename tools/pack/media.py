"""Pictures that the picture maker has left in the build folder: each into the place where the game looks for it.

A bundle is a folder with its assets, so that a changed picture is one small file; a bundle of one asset is that asset's file.
"""
import os

from package import files, read

ATLASES = {'Items': 'ItemAtlas_01', 'Portraits': 'CharacterPortrait_01_Atlas', 'PortraitsBak': 'CharacterPortrait_bak_01_Atlas'}
BUNDLED = ('Creatures', 'People', 'Mounts')  # figures: each model has a bundle


def bundle_of(figure):
    """The bundle that the game opens for the picture of a figure."""
    name = figure.lower()
    return name[:16] if name.startswith('vnp_monster') else name[:-2] if name.startswith('vn_mount') else name


def place(folder, name, ending):
    if ending == '.txt':  # how far the borders of each picture of a folder reach
        return f'/Atlases/{ATLASES.get(name, name)}.assetbundle/borders.txt'
    if folder == 'Textures':
        return f'/Textures/{name}'
    if folder in BUNDLED:
        return f'/AllBundles/{bundle_of(name)}/{name.lower()}{ending}'
    return f'/Atlases/{ATLASES.get(folder, folder)}.assetbundle/{name}{ending}'


def pack(package, made):
    for path in files(made, ('.png', '.jpg', '.txt')):
        folder, name = os.path.split(os.path.relpath(path, made))
        package.put('/AssetBundles' + place(folder, *os.path.splitext(name)), [path], lambda: read(path))
