"""Draws the table's felts as SVG: draw.py FOLDER

Each is a square. A phone in portrait shows the middle half of its width.
"""

import pathlib
import sys

# centre, half way, corners
FELTS = {
    'petrol': ('#2A6A72', '#1D525B', '#133A42'),
    'green': ('#37704C', '#25573A', '#173A28'),
    'plum': ('#7A4560', '#5E3149', '#3E1F31'),
}

FELT = '''<svg xmlns="http://www.w3.org/2000/svg" width="2048" height="2048" viewBox="0 0 2048 2048">
<defs>
<radialGradient id="lamp" cx=".465" cy=".38" r=".68">
{stops}
</radialGradient>
<filter id="nap" x="0" y="0" width="100%" height="100%" color-interpolation-filters="sRGB">
<feTurbulence type="fractalNoise" baseFrequency=".09 .24" numOctaves="3" seed="7"/>
<feColorMatrix values="0 0 0 0 1  0 0 0 0 1  0 0 0 0 1  1.7 0 0 0 -.62"/>
</filter>
<filter id="shade" x="0" y="0" width="100%" height="100%" color-interpolation-filters="sRGB">
<feTurbulence type="fractalNoise" baseFrequency=".2 .07" numOctaves="3" seed="21"/>
<feColorMatrix values="0 0 0 0 0  0 0 0 0 0  0 0 0 0 0  1.7 0 0 0 -.62"/>
</filter>
</defs>
<rect width="2048" height="2048" fill="url(#lamp)"/>
<rect width="2048" height="2048" filter="url(#nap)" opacity=".028"/>
<rect width="2048" height="2048" filter="url(#shade)" opacity=".05"/>
</svg>
'''


def mixed(one, other, part):
    pairs = ((int(one[i:i + 2], 16), int(other[i:i + 2], 16)) for i in (1, 3, 5))
    return '#' + ''.join(f'{round(a + (b - a) * part):02X}' for a, b in pairs)


def stops(centre, half_way, corners):
    """The gradient is eased, because a linear one would have a bright point in the middle."""
    eased = ((part * .5, part * part * (3 - 2 * part)) for part in (0, .2, .4, .6, .8))
    colours = [(at, mixed(centre, half_way, part)) for at, part in eased] + [(.52, half_way), (1, corners)]
    return ''.join(f'<stop offset="{at:g}" stop-color="{colour}"/>' for at, colour in colours)


def main(folder):
    folder = pathlib.Path(folder)
    folder.mkdir(parents=True, exist_ok=True)
    for name, colours in FELTS.items():
        path = folder / f'felt_{name}.svg'
        svg = FELT.format(stops=stops(*colours))
        if not path.exists() or path.read_text() != svg:
            path.write_text(svg)


if __name__ == '__main__':
    main(*sys.argv[1:])
