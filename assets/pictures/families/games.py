"""Invented other games of the house, each with an icon and a wide picture for its promotion."""

import cmath
from math import radians

from adverts import boat, glow, letters, waves
from features import line, shape
from materials import box, rim, shadow
from pieces import moved, solid
from scenes import emblem, paper, sparkle

WIDTH, HEIGHT = 960, 600

# Colours, lip and sign of each.
GAMES = {
    'cards': ('#C1503A', '#8A2C1B', 'M0-46C14-22 44-10 44 14C44 34 20 42 6 28L16 48H-16L-6 28C-20 42-44 34-44 14C-44-10-14-22 0-46Z'),
    'squares': ('#3F7BB4', '#1F4468', 'M-42-42H-18V-18H-42ZM-12-42H12V-18H-12ZM18-42H42V-18H18ZM-42-12H-18V12H-42ZM18-12H42V12H18Z'
                'M-42 18H-18V42H-42ZM-12 18H12V42H-12ZM18 18H42V42H18Z'),
    'words': ('#E2AC3F', '#8E5F1B', 'M-10-44H10L44 44H22L15 24H-15L-22 44H-44ZM0-18L-9 8H9Z'),
    'hexagons': ('#3A8858', '#1C5434', 'M0-46L20-35V-12L0-1L-20-12V-35ZM-24-6L-4 5V28L-24 39L-44 28V5ZM24-6L44 5V28L24 39L4 28V5Z'),
    'marbles': ('#8A4C86', '#522450', 'M-18-43A25 25 0 1 1-18 7A25 25 0 1 1-18-43ZM26-25A17 17 0 1 1 26 9A17 17 0 1 1 26-25ZM4 8A20 20 0 1 1 4 48'
                'A20 20 0 1 1 4 8Z'),
    'lanterns': ('#D9743A', '#8A3F16', 'M-14-48H14V-38H24C48-20 48 14 24 30H14V36H-14V30H-24C-48 14-48-20-24-38H-14ZM-6-28C-16-16-16 8-6 20H-16'
                 'C-32 8-32-16-16-28ZM6-28H16C32-16 32 8 16 20H6C16 8 16-16 6-28ZM-3 36H3V52H-3Z'),
    'fish': ('#2F8C96', '#155059', 'M-46-26L-22-6C-6-34 26-32 46 0C26 32-6 34-22 6L-46 26C-40 8-40-8-46-26ZM24-10A5.5 5.5 0 1 0 24 1A5.5 5.5 0 1 0 24-10Z'),
    'boats': ('#4C5D8C', '#283354', 'M-3-48V14H-40ZM6-38L40 14H6ZM-46 22H46L32 44H-32Z'),
}

SPADE = GAMES['cards'][2]
HEART = 'M0 44C-44 12-46-8-46-20A23 23 0 0 1 0-26A23 23 0 0 1 46-20C46-8 44 12 0 44Z'
CLUB = 'M0-46A21 21 0 0 1 18-14A21 21 0 1 1 8 20L16 46H-16L-8 20A21 21 0 1 1-18-14A21 21 0 0 1 0-46Z'


def card(sign, colour):
    return (solid(paper(-100, -150, 200, 300), 'url(#ivory)', '#8A6A42', 10, 'rim')
            + ''.join(f'<path d="{sign}" transform="{place}" fill="{colour}"/>' for place in
                      ('scale(1.3)', 'translate(-68 -114) scale(.42)', 'translate(68 114) rotate(180) scale(.42)')))


def cards():
    return ''.join(moved(card(sign, colour), x, y, 1.25, turn) for sign, colour, x, y, turn in
                   ((CLUB, '#2A1C13', -250, 40, -17), (HEART, '#BE4D38', 0, 0, 0), (SPADE, '#2A1C13', 250, 40, 17)))


MOTIFS = ('M0-34L34 0L0 34L-34 0Z', 'M-30 0A30 30 0 1 1 30 0A30 30 0 1 1-30 0Z', 'M-9-34H9V-9H34V9H9V34H-9V9H-34V-9H-9Z')


def patch(colour, dark, motif):
    """A square of a quilt, sewn along its edge."""
    return (solid(paper(-70, -70, 140, 140), colour, dark, 8) + f'<path d="{motif}" fill="#FFFAEC" opacity=".85"/>'
            '<rect x="-56" y="-56" width="112" height="112" rx="18" fill="none" stroke="#fff" stroke-opacity=".6" stroke-width="5" stroke-dasharray="12 9"/>')


def squares():
    cloth = (('#C94F37', '#7D2A20'), ('#E2AC3F', '#8E5F1B'), ('#3A8858', '#1C5434'), ('#B9657C', '#6C2F44'))
    places = [(-300 + 150 * x, -150 + 150 * y, 2 * y + x) for y in range(3) for x in range(4) if (x, y) != (3, 1)]
    return (box(-386, -236, 622, 472, 44, fill='#17344F', opacity=.6)
            + ''.join(moved(patch(*cloth[i % 4], MOTIFS[i % 3]), x, y, .98) for x, y, i in places)
            + moved(patch(*cloth[1], MOTIFS[2]), 326, -20, 1.12, 14))


def words():
    tile = solid(paper(-80, -80, 160, 160), 'url(#ivory)', '#8A6A42', 12, 'rim')
    word = ''.join(moved(tile + letters(letter, 0, 42, 116, '#2A1C13', anchor='middle'), x, y, 1, turn)
                   for letter, x, y, turn in (('P', -330, 10, -5), ('L', -165, -26, 3), ('A', 0, 12, -2), ('Y', 165, -18, 5), ('!', 330, 14, -6)))
    shelf = 'M-420 0H420A16 16 0 0 1 436 16V40A16 16 0 0 1 420 56H-420A16 16 0 0 1-436 40V16A16 16 0 0 1-420 0Z'
    return word + moved(solid(shelf, 'url(#walnut)', '#20110A', 12, 'rim-dark'), 0, 130)


def hexagons():
    cell = 'M0-92L80-46V46L0 92L-80 46V-46Z'
    comb = ''.join(moved(solid(cell, face, lip, 10), x, y, .96) for x, y, face, lip in (
        (-258, -70, '#E2AC3F', '#8E5F1B'), (-86, -70, '#F0C75E', '#8E5F1B'), (-172, 78, '#F0C75E', '#8E5F1B'), (0, 78, '#E2AC3F', '#8E5F1B'),
        (-344, 78, '#1C5434', '#123A24'), (86, -70, '#1C5434', '#123A24')))
    bee = ('<ellipse cx="-18" cy="-58" rx="30" ry="50" transform="rotate(-24 -18 -58)" fill="#E4F3F2" opacity=".9"/>'
           '<ellipse cx="40" cy="-58" rx="30" ry="50" transform="rotate(18 40 -58)" fill="#E4F3F2" opacity=".9"/>'
           + solid('M-90 0C-90-66 90-66 90 0S-90 66-90 0Z', '#F5CF5F', '#8E5F1B', 9) + line('M-30-42Q-18 0-30 42M16-46Q28 0 16 46', '#3A2519', 20)
           + glow(58, -8, 8, '#2A1C13') + line('M70-38Q84-70 104-66M52-46Q56-78 76-84', '#3A2519', 6))
    flight = '<path d="M130 130Q230 190 300 110T290 30" fill="none" stroke="#FFFAEC" stroke-width="8" stroke-dasharray="4 24" stroke-linecap="round"/>'
    return comb + moved(bee, 270, -60, 1.15, -10) + flight


def marble(x, y, r, light, dark):
    glint = f'{x - r * .36:.0f} {y - r * .44:.0f}'
    return (f'<radialGradient id="m{x}{y}" cx=".34" cy=".32" r=".8"><stop offset="0" stop-color="{light}"/>'
            f'<stop offset="1" stop-color="{dark}"/></radialGradient>'
            f'<circle cx="{x + 8}" cy="{y + 10}" r="{r}" fill="#000" opacity=".45"/><circle cx="{x}" cy="{y}" r="{r}" fill="url(#m{x}{y})"/>'
            f'<ellipse rx="{r * .28:.0f}" ry="{r * .16:.0f}" transform="translate({glint}) rotate(-36)" fill="#fff" opacity=".85"/>')


def marbles():
    board = solid('M-400-130H400A110 110 0 0 1 400 130H-400A110 110 0 0 1-400-130Z', 'url(#walnut)', '#20110A', 14, 'rim-dark')
    pits = ''.join(f'<circle cx="{x}" r="88" fill="#1E1008" stroke="url(#hollow-rim)" stroke-width="6"/>' for x in (-330, -110, 110, 330))
    return board + pits + ''.join(marble(*m) for m in (
        (-356, -18, 38, '#8FD0E8', '#1E5E86'), (-300, 22, 38, '#F5CF5F', '#A86C14'), (-350, 42, 34, '#E98A6E', '#8A2C1B'),
        (-110, 0, 40, '#A8DDB0', '#1C6A3C'), (86, -26, 38, '#E3A3D8', '#6C2F66'), (134, 20, 40, '#8FD0E8', '#1E5E86'),
        (330, -210, 44, '#F5CF5F', '#A86C14'), (240, -170, 30, '#E98A6E', '#8A2C1B')))


def lantern(colour, dark):
    return (glow(0, 10, 150, '#FFE08C').replace('/>', ' opacity=".16"/>') + line('M0-400V-96', '#3A2519', 5)
            + solid('M-30-96H30V-80C120-60 120 80 30 100V112H-30V100C-120 80-120-60-30-80Z', colour, dark, 9)
            + line('M-26-80C-70-40-70 60-26 100M26-80C70-40 70 60 26 100M0-80V100', '#fff', 5).replace('fill="none"', 'fill="none" opacity=".35"')
            + '<rect x="-36" y="-104" width="72" height="18" rx="8" fill="#3A2519"/><rect x="-36" y="100" width="72" height="16" rx="8" fill="#3A2519"/>'
            + line('M0 116V164', '#E9B244', 7))


def lanterns():
    stars = ''.join(sparkle(x, y, size) for x, y, size in ((-410, 160, .8), (-120, 210, .6), (120, 220, .9), (420, 190, .7), (20, -230, .6), (-300, -220, .6)))
    return stars + ''.join(moved(lantern(*paint), x, y, size) for paint, x, y, size in (
        (('#C94F37', '#7D2A20'), -300, -10, 1), (('#E2AC3F', '#8E5F1B'), -80, 60, 1.15), (('#C94F37', '#7D2A20'), 150, -40, .9),
        (('#3C8C86', '#1D4A52'), 340, 40, 1.05)))


def koi(colour, spots, x, y, size, turn):
    back = cmath.rect(14, radians(56 - turn))  # the shadow is always at the lower right
    body = 'M-130 0C-90-66 60-70 130-10Q140 0 130 10C60 70-90 66-130 0Z'
    fish = (shape('M-110 0L-210-64C-186-20-186 20-210 64Z', colour) + shape('M10-44L-30-100L60-52ZM10 44L-30 100L60 52Z', colour, opacity=.8)
            + f'<g transform="translate({back.real:.1f} {back.imag:.1f})" opacity=".3">{shape(body, "#04171A")}</g>' + shape(body, colour)
            + shape('M-60-44C-30-10-40 20-70 34C-110 10-100-30-60-44ZM30-50C60-40 70-10 40 0C10-6 6-36 30-50Z', spots)
            + glow(102, -20, 7, '#2A1C13') + glow(102, 20, 7, '#2A1C13'))
    return moved(fish, x, y, size, turn)


def pad(x, y, notch):
    """A lily's leaf, open towards an angle."""
    start, end = (cmath.rect(104, radians(notch + side)) for side in (-23, 23))
    leaf = f'M0 0L{start.real:.1f} {start.imag:.1f}A104 104 0 1 0 {end.real:.1f} {end.imag:.1f}Z'
    return moved(solid(leaf, '#4F9A5E', '#235A36', 8, 'rim-button'), x, y, 1.1)


def fish():
    ripples = ''.join(f'<ellipse cx="{x}" cy="{y}" rx="{r}" ry="{r * .8:g}" fill="none" stroke="#fff" stroke-opacity=".2" stroke-width="6"/>'
                      for x, y, r in ((-20, -10, 120), (-20, -10, 190), (-20, -10, 270)))
    lily = ''.join(f'<ellipse cy="-34" rx="15" ry="34" transform="rotate({45 * i})" fill="{("#FFE9EC", "#F7C6D0")[i % 2]}"/>'
                   for i in range(8)) + glow(0, 0, 15, '#E9B244')
    return (ripples + koi('#FFFAEC', '#D9613A', -170, -70, 1.15, 24) + koi('#E98A3A', '#FFFAEC', 130, 110, 1.05, -152)
            + pad(330, -150, 40) + pad(-370, 190, -120) + moved(lily, 318, -160, 1.25) + koi('#F5CF5F', '#D9613A', 130, -180, .6, 100))


def boats():
    return (glow(250, -130, 80, '#FFE08C') + waves(40, '#7F92C4') + moved(boat('#E9B244', '#CB9230', '#8E5F1B'), 250, 60, .75, 5) + waves(100, '#5F74AC', 60)
            + moved(boat('#FFFAEC', '#E6D8BC', '#8A6A42'), -120, 96, 1.3, -5) + waves(210, '#3C4C7C', 20))


def icon(light, dark, sign):
    """A rounded square with a sign, drawn around the origin."""
    return (f'<linearGradient id="app" x2="1" y2="1"><stop offset="0" stop-color="{light}"/><stop offset="1" stop-color="{dark}"/>'
            '</linearGradient>' + shadow(204, 204, 48, 13.5, 7) + box(9, 9, 204, 204, 48, fill='#170A04')
            + box(0, 0, 204, 204, 48, fill='url(#app)') + rim(0, 0, 204, 204, 48, 6, 'rim-button')
            + moved(sign, 102, 102))


# The content of the wide pictures, and the colours of their backgrounds.
WIDE = {
    'cards': (cards, '#3A8858', '#1C5434'),
    'squares': (squares, '#4A88C0', '#23507A'),
    'words': (words, '#EBBB55', '#B9812A'),
    'hexagons': (hexagons, '#4E9F6E', '#1F5C3A'),
    'marbles': (marbles, '#9A5C96', '#522450'),
    'lanterns': (lanterns, '#3A4272', '#1E2246'),
    'fish': (fish, '#37949E', '#175660'),
    'boats': (boats, '#C9D3EE', '#A9B7DE'),
}


def draw(add):
    add('app_icon', 204, 204, icon('#2A6A72', '#133A42', moved(emblem(), -1, 0, .36)))
    for name, (light, dark, sign) in GAMES.items():
        add(f'app_{name}', 204, 204, icon(light, dark, f'<path d="{sign}" transform="scale(1.25)" fill="#FFFAEC" fill-rule="evenodd"/>'))
        picture, light, dark = WIDE[name]
        add(f'app_{name}_wide', WIDTH, HEIGHT, f'<clipPath id="wide"><rect width="{WIDTH}" height="{HEIGHT}" rx="48"/></clipPath>'
            f'<radialGradient id="ground" cx=".42" cy=".36" r=".8"><stop offset="0" stop-color="{light}"/>'
            f'<stop offset="1" stop-color="{dark}"/></radialGradient>'
            f'<g clip-path="url(#wide)"><rect width="{WIDTH}" height="{HEIGHT}" fill="url(#ground)"/>'
            f'{moved(picture(), WIDTH / 2, HEIGHT / 2)}</g>' + rim(0, 0, WIDTH, HEIGHT, 48, 8, 'rim-button'))
