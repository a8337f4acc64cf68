"""Tiles and other solid things, already lit, for pictures that show them."""

PLACES = {0: [], 1: [(0, 0)], 2: [(-1, -1), (1, 1)], 3: [(-1, -1), (0, 0), (1, 1)],
          4: [(-1, -1), (1, -1), (-1, 1), (1, 1)], 5: [(-1, -1), (1, -1), (0, 0), (-1, 1), (1, 1)],
          6: [(-1, -1), (1, -1), (-1, 0), (1, 0), (-1, 1), (1, 1)]}


def _slab(edges, face):
    """A body of 200 by 400 with its edge in five steps from the shade to the light."""
    steps = ''.join(f'<rect x="{at}" y="{at}" width="194" height="394" rx="30" fill="{colour}"/>'
                    for at, colour in zip((3, 1, -1.5, -4, -7), edges))
    return ('<clipPath id="slab"><rect x="3" y="3" width="194" height="394" rx="30"/></clipPath>'
            f'<g clip-path="url(#slab)">{steps}<rect x="6" y="6" width="181" height="381" rx="27" fill="{face}"/></g>')


LIP = ('<rect x="5" y="5" width="206" height="406" rx="36" fill="#04171A" opacity=".16"/>'
       '<rect x="8" y="8" width="200" height="400" rx="33" fill="#04171A" opacity=".34"/>'
       '<rect x="11" y="11" width="194" height="394" rx="30" fill="#3F2415"/>')


def face_up(upper, lower):
    pips = ''.join(
        f'<circle cx="{101.5 + 50 * x}" cy="{middle + 1.5 + 46.5 * y}" r="20.5" fill="#fff" opacity=".8"/>'
        f'<circle cx="{100 + 50 * x}" cy="{middle + 46.5 * y}" r="19.5" fill="url(#pip)"/>'
        for middle, count in ((103.5, upper), (296.5, lower)) for x, y in PLACES[count])
    return (LIP + _slab(('#7E6248', '#B49F87', '#D8CAB4', '#EEE3CF', '#FFFFFA'), 'url(#bone)')
            + '<path d="M32 202.5H170" stroke="#FFFDF6" stroke-width="4" stroke-linecap="round"/>'
            '<path d="M31 200H169" stroke="#C8AD85" stroke-width="5" stroke-linecap="round"/>'
            '<path d="M31 198.5H169" stroke="#826441" stroke-width="2" stroke-linecap="round"/>'
            '<circle cx="101.5" cy="201.5" r="10.5" fill="#4A2C14" opacity=".55"/><circle cx="100" cy="200" r="10" fill="url(#brass)"/>'
            + pips)


def four_squares(x, y, size=1):
    squares = ''.join(f'<path d="M0-17L17 0L0 17L-17 0Z" transform="translate({dx} {dy})"/>'
                      for dx, dy in ((0, -25), (25, 0), (0, 25), (-25, 0)))
    return (f'<g transform="translate({x} {y}) scale({size})" stroke-width="5" stroke-linejoin="round">'
            f'<g transform="translate(1.5 2)" fill="#1E110A" stroke="#1E110A" opacity=".7">{squares}</g>'
            f'<g fill="url(#brass-line)" stroke="url(#brass-line)">{squares}</g></g>')


def face_down():
    return (LIP + _slab(('#1E110A', '#2F1B11', '#3F2517', '#4A2C1B', '#8D6A52'), 'url(#tile-back)')
            + '<rect x="21.5" y="21.5" width="154" height="354" rx="16" fill="none" stroke="#1E110A" stroke-width="4" opacity=".5"/>'
            '<rect x="23" y="23" width="154" height="354" rx="16" fill="none" stroke="url(#brass-line)" stroke-width="4.5"/>'
            + four_squares(100, 200))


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
