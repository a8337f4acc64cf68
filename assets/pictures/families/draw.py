"""Draws all families of pictures as SVG: draw.py SETTINGS.json FOLDER

The settings contain the margin of each picture. Unchanged files keep their date. Files of removed pictures are deleted.
"""

import json
import pathlib
import sys
from fnmatch import fnmatchcase

import adverts
import controls
import daily
import discs
import events
import furniture
import games
import leagues
import people
import prizes
import reactions
import scenes
import shapes
from materials import defs


def main(settings_path, folder):
    settings = json.loads(pathlib.Path(settings_path).read_text())
    folder = pathlib.Path(folder)
    folder.mkdir(parents=True, exist_ok=True)
    drawn = set()

    def add(name, width, height, body):
        left = bottom = right = top = 0
        for pattern, entry in settings.items():
            if 'margin' in entry and fnmatchcase(name, pattern):
                left, bottom, right, top = entry['margin']
        width, height = width + left + right, height + top + bottom
        if width % 4 or height % 4:
            raise ValueError(f'{name} is {width} by {height} units, but both must be multiples of four, to become whole pixels')
        svg = (f'<svg xmlns="http://www.w3.org/2000/svg" width="{width:g}" height="{height:g}" '
               f'viewBox="{-left:g} {-top:g} {width:g} {height:g}"><defs>{defs(body)}</defs>{body}</svg>\n')
        path = folder / f'{name}.svg'
        if not path.exists() or path.read_text() != svg:
            path.write_text(svg)
        drawn.add(path)

    for family in (adverts, controls, daily, discs, events, furniture, games, leagues, people, prizes, reactions, scenes, shapes):
        family.draw(add)
    for path in set(folder.glob('*.svg')) - drawn:
        path.unlink()


main(*sys.argv[1:])
