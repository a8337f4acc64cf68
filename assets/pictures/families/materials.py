"""The materials of everything on the table, and functions that build things from them.

Each picture is drawn in canvas units from the upper left corner of its face. The light comes from the
upper left for all of them, so lips and shadows are at the lower right.
"""

import re


def _slope(name, *stops, to='x2="1" y2="1"'):
    inner = ''.join(
        f'<stop offset="{at}" stop-color="{colour}"' + (f' stop-opacity="{more[0]}"' if more else '') + '/>'
        for at, colour, *more in stops)
    return f'<linearGradient id="{name}" {to}>{inner}</linearGradient>'


def _blur(size):
    return (f'<filter id="blur-{size}" x="-50%" y="-50%" width="200%" height="200%">'
            f'<feGaussianBlur stdDeviation="{size}"/></filter>')


# name: face (upper left, lower right), lip
BUTTONS = {
    'blue': ('#3A74AC', '#295C8F', '#163857'),
    'green': ('#338050', '#286E43', '#15422A'),
    'red': ('#BE4D38', '#A23B27', '#642014'),
    'grey': ('#7C7265', '#62594F', '#3A332C'),
    'gold': ('#F8CF70', '#DFA93C', '#8E5F1B'),
}

DOWN = 'x2="0" y2="1"'

MATERIALS = [
    _slope('ivory', (0, '#FFFAEC'), (1, '#F4E8CF')),
    _slope('walnut', (0, '#6E4429'), (1, '#4C2D1A')),
    _slope('walnut-rail', (0, '#6E4429'), (1, '#4C2D1A'), to=DOWN),
    # the part of a tray around the window below the calendar
    _slope('walnut-window', (0, '#643D24'), (1, '#4F2F1B'), to='x2="1.15" y2=".46"'),
    _slope('walnut-lip', (0, '#4A2B19'), (1, '#2B170D')),
    _slope('disc-face', (0, '#5A3521'), (1, '#2C180E')),
    _slope('brass-line', (0, '#F6D17C'), (1, '#B07C2C')),
    _slope('hollow', (0, '#100703'), (.5, '#1E1008'), (1, '#2C1A0F')),
    _slope('honey', (0, '#FFE08C'), (1, '#EDAE40')),
    _slope('engraved', (0, '#7A4F16', .8), (1, '#FFE9B0', .7)),
    _slope('bone', (0, '#FCF4E4'), (1, '#F6EDD9')),
    _slope('tile-back', (0, '#65402A'), (1, '#533220')),
    _slope('pip', (.1, '#0B1F20'), (.5, '#143C45'), (.95, '#5B7B82')),
    _slope('ebony', (0, '#42312A'), (1, '#392920')),
    _slope('pip-ebony', (.1, '#B9A585'), (.5, '#F1E5CC'), (.95, '#FFFBF0')),
    _slope('silver', (0, '#F6F8F7'), (1, '#A9B4B7')),
    _slope('steel', (0, '#E6ECED'), (1, '#8A989E')),
    _slope('plaster', (0, '#FFFFFF'), (1, '#B8B8B8')),
    _slope('fall', (0, '#04171A', .55), (1, '#04171A', 0), to=DOWN),
    # rims are bright at the upper left and dark at the lower right; those of hollows are the reverse
    _slope('rim', (0, '#fff', .95), (.4, '#fff', 0), (.6, '#9A7446', 0), (1, '#9A7446', .55)),
    _slope('rim-button', (0, '#fff', .6), (.4, '#fff', 0), (.6, '#000', 0), (1, '#000', .22)),
    _slope('rim-dark', (0, '#FFD9A8', .6), (.4, '#FFD9A8', 0), (.6, '#000', 0), (1, '#000', .35)),
    _slope('hollow-rim', (0, '#000', .55), (.45, '#000', 0), (.6, '#FFD9A8', 0), (1, '#FFD9A8', .38)),
    '<radialGradient id="brass" cx=".34" cy=".34" r=".75"><stop offset="0" stop-color="#FFE6A3"/>'
    '<stop offset=".5" stop-color="#DDA945"/><stop offset="1" stop-color="#8E5F1B"/></radialGradient>',
    '<radialGradient id="felt" cx=".44" cy=".36" r=".74"><stop offset="0" stop-color="#2A6A72"/>'
    '<stop offset=".55" stop-color="#1D525B"/><stop offset="1" stop-color="#133A42"/></radialGradient>',
    '<filter id="grain" x="0" y="0" width="100%" height="100%">'
    '<feTurbulence type="fractalNoise" baseFrequency="0.0011 0.034" numOctaves="3" seed="11"/>'
    '<feColorMatrix values="0 0 0 0 0.10  0 0 0 0 0.04  0 0 0 0 0.01  1.9 0 0 0 -0.72"/>'
    '<feComposite in2="SourceGraphic" operator="in"/></filter>',
    *(_slope(f'b-{name}', (0, light), (1, dark)) for name, (light, dark, _) in BUTTONS.items()),
    *(_blur(size) for size in (7, 14, 30)),
]


def defs(body):
    """The materials that a drawing uses."""
    used = set(re.findall(r'url\(#([\w-]+)\)', body))
    return ''.join(material for material in MATERIALS if re.search(r'id="([\w-]+)"', material)[1] in used)


def box(x, y, width, height, corner, **paint):
    return (f'<rect x="{x:g}" y="{y:g}" width="{width:g}" height="{height:g}" rx="{corner:g}"'
            + ''.join(f' {key.replace("_", "-")}="{value}"' for key, value in paint.items()) + '/>')


def rim(x, y, width, height, corner, line, paint):
    """A line of this width along the inside of a box."""
    return box(x + line / 2, y + line / 2, width - line, height - line, corner - line / 2,
               fill='none', stroke=f'url(#{paint})', stroke_width=line)


def shadow(width, height, corner, away, blur, colour='#04171A', opacity=.5):
    return box(away, away, width, height, corner, fill=colour, opacity=opacity, filter=f'url(#blur-{blur})')


def raised(width, height, corner, lip, face, lip_paint, rim_paint, line=6):
    """A face on its lip. Everything that can be touched looks like this."""
    return (box(lip, lip, width, height, corner, fill=lip_paint) + box(0, 0, width, height, corner, fill=face)
            + rim(0, 0, width, height, corner, line, rim_paint))


def hollow(x, y, width, height, corner, fill='url(#hollow)', line=6):
    return box(x, y, width, height, corner, fill=fill, stroke='url(#hollow-rim)', stroke_width=line)


def pin(x, y, radius):
    return (f'<circle cx="{x + radius / 5:g}" cy="{y + radius / 5:g}" r="{radius * 1.05:g}" fill="#4A2C14" opacity=".55"/>'
            f'<circle cx="{x:g}" cy="{y:g}" r="{radius:g}" fill="url(#brass)"/>')


TICK = 'M20 50L40 70L76 28'


def tick(x, y, side, colour):
    return (f'<path d="{TICK}" transform="translate({x:g} {y:g}) scale({side / 96:g})" fill="none" stroke="{colour}" '
            'stroke-width="14" stroke-linecap="round" stroke-linejoin="round"/>')
