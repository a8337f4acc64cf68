"""Still lifes for message boxes, prizes and the loading screen: things from this game on its table."""

from materials import BUTTONS, pin, rim
from features import line, shape
from pieces import face_down, face_up, moved, placed, solid
from prizes import crown
from reactions import FACES

WIDTH, HEIGHT = 960, 640


def head(name, x, y, size):
    """The face of a reaction on a thick honey disc."""
    return moved('<circle cx="18" cy="18" r="92" fill="#04171A" opacity=".4" filter="url(#blur-7)"/>'
                 '<circle cx="9" cy="9" r="92" fill="#9A6216"/><circle r="92" fill="url(#honey)"/>'
                 + rim(-92, -92, 184, 184, 92, 5, 'rim') + FACES[name], x, y, size)


def ink_line(path, colour='#6A5642', width=14):
    return line(path, colour, width)


def app(x, y, colour, sign):
    """The icon of a game of the house."""
    light, dark, edge = BUTTONS[colour]
    return moved(solid('M-72-100H72A28 28 0 0 1 100-72V72A28 28 0 0 1 72 100H-72A28 28 0 0 1-100 72V-72A28 28 0 0 1-72-100Z',
                       f'url(#b-{colour})', edge) + f'<g fill="#FFFAEC">{sign}</g>', x, y)


def sparkle(x, y, size):
    return (f'<path d="M0-30Q4-4 30 0Q4 4 0 30Q-4 4-30 0Q-4-4 0-30Z" transform="translate({x} {y}) scale({size})" '
            'fill="#FFE6A3"/>')


def paper(x, y, width, height):
    r = 28
    return (f'M{x + r} {y}H{x + width - r}A{r} {r} 0 0 1 {x + width} {y + r}V{y + height - r}A{r} {r} 0 0 1 {x + width - r} '
            f'{y + height}H{x + r}A{r} {r} 0 0 1 {x} {y + height - r}V{y + r}A{r} {r} 0 0 1 {x + r} {y}Z')


def emblem():
    """Two tiles, one showing its fives, the other its back."""
    return placed(face_down(), -74, 6, 1, -13) + placed(face_up(5, 5), 70, -4, 1, 9)


def wifi():
    """No connection: radio waves interrupted by a cross."""
    waves = 'M-190-40C-90-140 90-140 190-40M-118 34C-58-26 58-26 118 34'
    arcs = (line(waves, '#04171A', 52).replace('fill="none"', 'fill="none" opacity=".4" transform="translate(18 18)" filter="url(#blur-7)"')
            + line(waves, '#7A5A20', 46).replace('fill="none"', 'fill="none" transform="translate(11 11)"')
            + line(waves, 'url(#brass-line)', 46))
    dot = moved(solid('M0-34A34 34 0 1 1 0 34A34 34 0 1 1 0-34Z', 'url(#b-gold)', '#7A5A20', 11), 0, 112)
    cross = moved(solid('M0-74A74 74 0 1 1 0 74A74 74 0 1 1 0-74Z', 'url(#b-red)', '#642014', 10)
                  + line('M-26-26L26 26M26-26L-26 26', '#FFFAEC', 20), 150, 106)
    return arcs + dot + cross


def warning():
    return (solid('M-36-196A42 42 0 0 1 36-196L214 132A42 42 0 0 1 178 194H-178A42 42 0 0 1-214 132Z', 'url(#b-gold)', '#8E5F1B', 16)
            + '<path d="M-31-80A31 31 0 0 1 31-80L20 54A20 20 0 0 1-20 54Z" fill="#2A1C13"/><circle cy="122" r="29" fill="#2A1C13"/>')


def thumbs_up():
    hand = ('M-70-6L-18-58C-4-78 0-106 2-138C4-176 58-180 68-138C74-110 68-78 58-54H134A34 34 0 0 1 150 10A34 34 0 0 1 140 70'
            'A32 32 0 0 1 120 126A30 30 0 0 1 92 176H-10C-40 176-54 160-70 156Z')
    fold = '<path d="M92 10H146M88 70H138M82 126H118" stroke="#B5761F" stroke-width="9" stroke-linecap="round"/>'
    cuff = paper(-186, -30, 112, 214)
    return (solid(hand, 'url(#honey)', '#9A6216', 14) + fold + solid(cuff, 'url(#b-blue)', '#163857', 14) + pin(-130, 140, 13)
            + sparkle(-96, -130, 1.2) + sparkle(154, -138, .8))


def survey():
    rows = ''
    for i, y in enumerate((-92, -8, 76)):
        rows += (f'<circle cx="-92" cy="{y}" r="27" fill="{"#286E43" if i < 2 else "#E6D8BC"}"/>'
                 + (line(f'M-104 {y}L-95 {y + 10}L-79 {y - 10}', '#FFFAEC', 8) if i < 2 else '')
                 + ink_line(f'M-44 {y}H{(96, 62, 84)[i]}', '#CDB994', 15))
    pencil = moved(solid('M-20-150H20V90L0 136L-20 90Z', 'url(#b-red)', '#642014', 10) + shape('M-20 90H20L0 136Z', '#F3DDB5')
                   + shape('M-7 120H7L0 136Z', '#2A1C13') + shape('M-20-150H20V-118H-20Z', '#F3C6B6'), 176, 40, 1, 24)
    return (solid(paper(-176, -206, 352, 420), 'url(#walnut)', '#20110A', 14, 'rim-dark')
            + f'<path d="{paper(-148, -170, 296, 356)}" fill="url(#ivory)"/>' + rows
            + solid(paper(-66, -232, 132, 60), 'url(#b-gold)', '#8E5F1B', 8) + pencil)


def calendar():
    days = ''.join(f'<rect x="{-136 + 72 * i}" y="{-40 + 68 * j}" width="54" height="50" rx="13" '
                   f'fill="{"#286E43" if 4 * j + i < 6 else "#E6D8BC"}"/>' for j in range(3) for i in range(4))
    return (solid(paper(-176, -170, 352, 360), 'url(#ivory)', '#3F2415', 14, 'rim')
            + '<path d="M-148-170H148A28 28 0 0 1 176-142V-76H-176V-142A28 28 0 0 1-148-170Z" fill="url(#b-red)"/>' + days
            + moved(crown(), 96, -150, .95))


def skip():
    arrow = 'M-60-92A14 14 0 0 1-38-104L78-12A15 15 0 0 1 78 12L-38 104A14 14 0 0 1-60 92Z'
    return (placed(face_up(2, 3), -190, 0, .92, -10)
            + moved(solid(arrow, 'url(#b-green)', '#15422A', 13), 10, 0, 1.1) + moved(solid(arrow, 'url(#b-green)', '#15422A', 13), 154, 0, 1.1))


def more_games():
    pips = '<circle cx="-38" cy="-38" r="21"/><circle cx="38" cy="38" r="21"/><circle cx="0" cy="0" r="21"/>'
    heart = '<path d="M0 62C-44 32-70 6-70-22A34 34 0 0 1 0-38A34 34 0 0 1 70-22C70 6 44 32 0 62Z"/>'
    grid = '<path d="M-58-58H-8V-8H-58ZM8-58H58V-8H8ZM-58 8H-8V58H-58ZM33 8A25 25 0 1 1 33 58A25 25 0 1 1 33 8Z"/>'
    return (moved(app(0, 0, 'red', heart), -226, 30, .9, -9) + moved(app(0, 0, 'green', grid), 226, 30, .9, 9)
            + moved(app(0, 0, 'blue', pips), 0, -12, 1.25) + sparkle(-128, -150, 1.2) + sparkle(150, -160, .9))


def hidden():
    return placed(face_down(), -300, 32, 1.24, -10) + placed(face_down(), 0, 0, 1.24) + placed(face_down(), 300, 32, 1.24, 10)


SCENES = {
    'img_tessaron_icon_messagebox': moved(emblem(), 0, 0, 1.28),
    'img_messagebox_wifi': moved(wifi(), 0, 6, 1.25),
    'img_messagebox_warning': moved(warning(), 0, 10, 1.1),
    'img_messagebox_thumbs_up': moved(thumbs_up(), 10, -4, 1.3),
    'img_messagebox_icon_survey': moved(survey(), -14, 8, 1.16),
    'img_messagebox_happy_king': head('extreme_happy', 0, 76, 2.1) + moved(crown(), 0, -150, 1.4),
    'img_messagebox_cry': head('extreme_sad', 0, 0, 2.5),
    'img_messagebox_privacy': hidden(),
    'img_messagebox_new_features': moved(more_games(), 0, 10, 1.2),
    'img_messagebox_skip': moved(skip(), 20, 0, 1.1),
    'img_messagebox_daily_challenges': moved(calendar(), -10, 10, 1.2),
}


def trophy(metal, lip, place):
    cup = 'M-104-190H104V-104C104-26 58 18 22 30V74H58A18 18 0 0 1 76 92V120H-76V92A18 18 0 0 1-58 74H-22V30C-58 18-104-26-104-104Z'
    handles = 'M-104-160H-164C-166-96-136-50-84-36M104-160H164C166-96 136-50 84-36'
    pips = {1: [(0, 0)], 2: [(-26, -26), (26, 26)]}[place]
    plinth = 'M-108 120H108A14 14 0 0 1 122 134V182A14 14 0 0 1 108 196H-108A14 14 0 0 1-122 182V134A14 14 0 0 1-108 120Z'
    return (line(handles, lip, 26).replace('fill="none"', 'fill="none" transform="translate(12 12)"') + line(handles, metal, 26)
            + solid(cup, metal, lip, 12) + '<path d="M-78-164V-100C-78-56-62-26-44-10" fill="none" stroke="#fff" stroke-width="16" '
            'stroke-linecap="round" opacity=".45"/>'
            + ''.join(f'<circle cx="{x + 2}" cy="{y - 94}" r="21" fill="#fff" opacity=".6"/><circle cx="{x}" cy="{y - 96}" r="20" '
                      'fill="#3A2614"/>' for x, y in pips)
            + solid(plinth, 'url(#walnut)', '#20110A', 12, 'rim-dark') + pin(0, 158, 14))


def draw(add):
    for name, drawing in SCENES.items():
        add(name, WIDTH, HEIGHT, moved(drawing, WIDTH / 2, HEIGHT / 2))
    add('trophy_first', 480, 560, moved(trophy('url(#b-gold)', '#8E5F1B', 1), 234, 284, 1.26))
    add('trophy_second', 480, 560, moved(trophy('url(#silver)', '#59666B', 2), 234, 284, 1.26))
    add('logo', 560, 560, moved(emblem(), 276, 276, 1.16))
    add('boneyard_tiles', 96, 140, ''.join(placed(face_down(), 34 + 12 * i, 64 + 4 * i, .31) for i in (2, 1, 0)))
