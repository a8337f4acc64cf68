"""Draws the flat pictures of each tile set as SVG: draw.py FOLDER

A tile is 2 by 4 units, drawn with 96 pixels per unit. The pictures have no shading: it comes from the normal maps only,
so that it is right for every rotation of a tile. All file names differ, even between the sets.
"""

import pathlib
import sys

SETS = {
    'bone': {'face': '#FBF2DF', 'edge': '#FFFCF2', 'groove': '#BFA071', 'pin': '#E9B84F', 'pip': '#15404A',
             'lip': '#3F2415', 'back': '#5C3923', 'back_edge': '#5C3923', 'mark': '#D2A04A',
             'honey': 16},  # its ring must be visible on a light face
    'ebony': {'face': '#3B2A21', 'edge': '#3B2A21', 'groove': '#A87C36', 'pin': '#E9B84F', 'pip': '#F7ECD4',
              'lip': '#C9AE80', 'back': '#F3E6CB', 'back_edge': '#FFFDF5', 'mark': '#B07C2C', 'honey': 19},
}


def body(face, edge):
    """The edge is painted as bright as on its lit side. The other sides are in shadow anyway."""
    return (f'<rect x="3" y="3" width="186" height="378" rx="29" fill="{edge}"/>'
            + ''.join(f'<rect x="{3 + inset}" y="{3 + inset}" width="{186 - 2 * inset}" height="{378 - 2 * inset}" '
                      f'rx="{29 - inset}" fill="{face}" fill-opacity="{part}"/>'
                      for inset, part in ((5, .3), (7, .4), (9, .6), (11, 1))))


def back(paint):
    squares = ''.join(f'<path d="M{96 + x} {192 + y - 16.5}l16.5 16.500l-16.5 16.500l-16.5-16.500Z"/>'
                      for x, y in ((0, -24), (24, 0), (0, 24), (-24, 0)))
    return (body(paint['back'], paint['back_edge'])
            + f'<rect x="22" y="22" width="148" height="340" rx="15" fill="none" stroke="{paint["mark"]}" stroke-width="4.3"/>'
            + f'<g fill="{paint["mark"]}" stroke="{paint["mark"]}" stroke-width="4.5" stroke-linejoin="round">{squares}</g>')


def around(grown, corner, width, height, **paint):
    """The tile's shape, enlarged by `grown`, in the middle of a larger picture."""
    w, h = 186 + 2 * grown, 378 + 2 * grown
    return (f'<rect x="{(width - w) / 2}" y="{(height - h) / 2}" width="{w}" height="{h}" rx="{corner + grown}"'
            + ''.join(f' {key.replace("_", "-")}="{value}"' for key, value in paint.items()) + '/>')


def shadow(paint):
    """The shape of the lip, with a dark edge that fades out over 7 pixels."""
    rim = ''.join(around(grown, 29, 202, 399, fill='#04171A', fill_opacity=.14) for grown in range(7, 0, -1))
    return rim + around(0, 29, 202, 399, fill=paint['lip'])


def outline(line, middle, glows):
    """White, to be tinted. The line runs along the tile's edge, and a glow reaches inwards from it."""
    ring = around(middle, 29, 204, 407, fill='none', stroke='#fff', stroke_width=line)
    if not glows:
        return ring
    return (f'<defs><clipPath id="tile">{around(0, 29, 204, 407)}</clipPath>'
            '<filter id="soft" x="-30%" y="-30%" width="160%" height="160%"><feGaussianBlur stdDeviation="13"/></filter></defs>'
            f'<g clip-path="url(#tile)">{around(7, 29, 204, 407, fill="none", stroke="#fff", stroke_width=54, opacity=.75, filter="url(#soft)")}</g>'
            + ring)


def pictures(paint):
    """Returns the pictures by name, each with its width, height and drawing."""
    return {
        'body': (192, 384, body(paint['face'], paint['edge'])
                 + f'<rect x="29" y="189.5" width="134" height="5" rx="2.5" fill="{paint["groove"]}"/>'
                 + f'<circle cx="96" cy="192" r="9.5" fill="{paint["pin"]}"/>'),
        'back': (192, 384, back(paint)),
        'pip': (48, 48, f'<circle cx="24" cy="24" r="20.5" fill="{paint["edge"]}" fill-opacity=".8"/>'
                f'<circle cx="24" cy="24" r="18.5" fill="{paint["pip"]}"/>'),
        'pip_counted': (48, 48, f'<circle cx="24" cy="24" r="22" fill="#7A4A12"/><circle cx="24" cy="24" r="{paint["honey"]}" '
                        'fill="#FFD36B"/><circle cx="24" cy="24" r="10.5" fill="#FFF3CF"/>'),
        'shadow': (202, 399, shadow(paint)),
        'outline_ghost': (204, 407, outline(9, 3, False)),
        'outline_landing': (204, 407, outline(16, 0, True)),
        'outline_hint': (204, 407, outline(9, 3, True)),
    }


def main(folder):
    for tile_set, paint in SETS.items():
        place = pathlib.Path(folder, tile_set)
        place.mkdir(parents=True, exist_ok=True)
        for name, (width, height, drawing) in pictures(paint).items():
            svg = (f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" '
                   f'viewBox="0 0 {width} {height}">{drawing}</svg>\n')
            path = place / f'{tile_set}_{name}.svg'
            if not path.exists() or path.read_text() != svg:
                path.write_text(svg)


if __name__ == '__main__':
    main(*sys.argv[1:])
