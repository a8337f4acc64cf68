"""The walnut discs of header and toolbar, each with its icon, one picture per button."""

import pathlib
import re

from materials import rim

ICONS = pathlib.Path(__file__).parent.parent / 'icons'
BUTTONS = ('settings', 'games', 'info', 'play', 'play_draw', 'hint', 'leagues', 'back', 'next', 'close', 'help', 'statistics', 'goals', 'badges')
# The play button shows the icon of the current type of game.
ICON_OF = {'play': 'all_fives', 'play_draw': 'draw'}


def disc(pressed):
    way = 5 if pressed else 0
    shade = ('' if pressed else
             '<circle cx="117" cy="117" r="104" fill="#0E0603" opacity=".5" filter="url(#blur-7)"/>')
    return (shade + '<circle cx="111" cy="111" r="102" fill="#170A04"/>'
            f'<g transform="translate({way} {way})"><circle cx="104" cy="104" r="102" fill="url(#disc-face)"/>'
            + rim(2, 2, 204, 204, 102, 5, 'hollow-rim' if pressed else 'rim-dark') + '</g>')


def icon(name, x, y, side, colour='#FFFAEC'):
    drawing = re.search(r'<svg[^>]*>(.*)</svg>', (ICONS / f'icon_{name}.svg').read_text(), re.S)[1]
    return (f'<g transform="translate({x} {y}) scale({side / 96:g})" fill="{colour}">'
            + drawing.strip().replace('#fff', colour) + '</g>')


def draw(add):
    for suffix in ('', '_pressed'):
        face = disc(bool(suffix))
        way = 5 if suffix else 0
        add('disc' + suffix, 208, 208, face)
        for name in BUTTONS:
            add(f'disc_{name}{suffix}', 208, 208, face + icon(ICON_OF.get(name, name), 46 + way, 46 + way, 116))
