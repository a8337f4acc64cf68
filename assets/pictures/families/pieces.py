"""Tiles and other solid things, drawn with light and shadow, for use in other pictures."""

PLACES = {0: [], 1: [(0, 0)], 2: [(-1, -1), (1, 1)], 3: [(-1, -1), (0, 0), (1, 1)],
          4: [(-1, -1), (1, -1), (-1, 1), (1, 1)], 5: [(-1, -1), (1, -1), (0, 0), (-1, 1), (1, 1)],
          6: [(-1, -1), (1, -1), (-1, 0), (1, 0), (-1, 1), (1, 1)]}


def _slab(edges, face, width=194, height=394):
    """A body whose edge has five shades from dark to light."""
    steps = ''.join(f'<rect x="{at}" y="{at}" width="{width}" height="{height}" rx="30" fill="{colour}"/>'
                    for at, colour in zip((3, 1, -1.5, -4, -7), edges))
    return (f'<clipPath id="slab-{width}"><rect x="3" y="3" width="{width}" height="{height}" rx="30"/></clipPath>'
            f'<g clip-path="url(#slab-{width})">{steps}'
            f'<rect x="6" y="6" width="{width - 13}" height="{height - 13}" rx="27" fill="{face}"/></g>')


def _lip(width=194, height=394, colour='#3F2415'):
    return (f'<rect x="5" y="5" width="{width + 12}" height="{height + 12}" rx="36" fill="#04171A" opacity=".16"/>'
            f'<rect x="8" y="8" width="{width + 6}" height="{height + 6}" rx="33" fill="#04171A" opacity=".34"/>'
            f'<rect x="11" y="11" width="{width}" height="{height}" rx="30" fill="{colour}"/>')


# A tile set: lip, edge from dark to light, face, groove with its light and its shadow, pips and their rim
BONE = ('#3F2415', ('#7E6248', '#B49F87', '#D8CAB4', '#EEE3CF', '#FFFFFA'), 'url(#bone)', ('#FFFDF6', '#C8AD85', '#826441'),
        'url(#pip)', '#fff')
EBONY = ('#C9AE80', ('#130B07', '#1F1510', '#2B1D16', '#33231B', '#63544B'), 'url(#ebony)', ('#5A463B', '#A87C36', '#6B4A1C'),
         'url(#pip-ebony)', '#0E0704')


def _pips(count, x, y, lying, paint, edge):
    spots = ((50 * px, 46.5 * py) for px, py in PLACES[count])
    return ''.join(f'<circle cx="{x + px + 1.5}" cy="{y + py + 1.5}" r="20.5" fill="{edge}" opacity=".8"/>'
                   f'<circle cx="{x + px}" cy="{y + py}" r="19.5" fill="{paint}"/>'
                   for px, py in (((-py, px) for px, py in spots) if lying else spots))


def _groove(lying, colours):
    line = '<path d="M{0} {1}{2}{3}" stroke="{4}" stroke-width="{5}" stroke-linecap="round"/>'
    marks = zip((32, 31, 31), (202.5, 200, 198.5), (170, 169, 169), colours, (4, 5, 2))
    lines = ''.join(line.format(*((at, start, 'V', end) if lying else (start, at, 'H', end)), colour, width)
                    for start, at, end, colour, width in marks)
    x, y = (200, 100) if lying else (100, 200)
    return (lines + f'<circle cx="{x + 1.5}" cy="{y + 1.5}" r="10.5" fill="#4A2C14" opacity=".55"/>'
            f'<circle cx="{x}" cy="{y}" r="10" fill="url(#brass)"/>')


def face_up(upper, lower, tiles=BONE):
    lip, edges, face, groove, *pips = tiles
    return (_lip(colour=lip) + _slab(edges, face) + _groove(False, groove)
            + _pips(upper, 100, 103.5, False, *pips) + _pips(lower, 100, 296.5, False, *pips))


def lying(left, right):
    """A horizontal tile, 400 by 200. It is not a rotated vertical one, because the light would be rotated, too."""
    _, edges, face, groove, *pips = BONE
    return (_lip(394, 194) + _slab(edges, face, 394, 194) + _groove(True, groove)
            + _pips(left, 103.5, 100, True, *pips) + _pips(right, 296.5, 100, True, *pips))


def four_squares(x, y, size=1):
    squares = ''.join(f'<path d="M0-17L17 0L0 17L-17 0Z" transform="translate({dx} {dy})"/>'
                      for dx, dy in ((0, -25), (25, 0), (0, 25), (-25, 0)))
    return (f'<g transform="translate({x} {y}) scale({size})" stroke-width="5" stroke-linejoin="round">'
            f'<g transform="translate(1.5 2)" fill="#1E110A" stroke="#1E110A" opacity=".7">{squares}</g>'
            f'<g fill="url(#brass-line)" stroke="url(#brass-line)">{squares}</g></g>')


def face_down():
    return (_lip() + _slab(('#1E110A', '#2F1B11', '#3F2517', '#4A2C1B', '#8D6A52'), 'url(#tile-back)')
            + '<rect x="21.5" y="21.5" width="154" height="354" rx="16" fill="none" stroke="#1E110A" stroke-width="4" opacity=".5"/>'
            '<rect x="23" y="23" width="154" height="354" rx="16" fill="none" stroke="url(#brass-line)" stroke-width="4.5"/>'
            + four_squares(100, 200))


def moved(drawing, x, y, size=1, turn=0):
    return f'<g transform="translate({x:g} {y:g}) rotate({turn:g}) scale({size:g})">{drawing}</g>'


def placed(piece, x, y, size=1, turn=0):
    """A tile with its middle at a point."""
    return f'<g transform="translate({x:g} {y:g}) rotate({turn:g}) scale({size:g}) translate(-100 -200)">{piece}</g>'


def solid(path, face, lip, depth=12, rim_paint='rim-button', line=5, rule='nonzero', shade=True):
    """Any shape as a face on its lip, with a shadow."""
    path = f'<path d="{path}" fill-rule="{rule}"'
    return ((f'{path} transform="translate({depth * 1.6:g} {depth * 1.6:g})" fill="#04171A" opacity=".45" filter="url(#blur-7)"/>'
             if shade else '')
            + f'{path} transform="translate({depth} {depth})" fill="{lip}" stroke="{lip}" stroke-width="{line}" stroke-linejoin="round"/>'
            + f'{path} fill="{face}" stroke="{face}" stroke-width="{line}" stroke-linejoin="round"/>'
            + f'{path} fill="none" stroke="url(#{rim_paint})" stroke-width="{line}" stroke-linejoin="round"/>')
