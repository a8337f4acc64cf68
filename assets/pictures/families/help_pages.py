"""The pictures of the pages that explain the game, each as large as the felt window it lies in."""

from materials import box, hollow, raised, shadow
from pieces import PLACES, face_down, face_up, lying, moved, placed

WIDTH, HEIGHT = 1640, 960
HAND = (500, 860, 820, 780, 1140, 860)


def ghost(left, right):
    """Where a tile may go."""
    pips = ''.join(f'<circle cx="{x - 46.5 * py}" cy="{100 + 50 * px}" r="19.5" fill="url(#pip)"/>'
                   for x, count in ((103.5, left), (296.5, right)) for px, py in PLACES[count])
    return (box(3, 3, 394, 194, 30, fill='#FCF4E4', opacity=.42)
            + '<path d="M200 32V168" stroke="#826441" stroke-width="5" stroke-linecap="round" opacity=".42"/>' + pips
            + box(0, 0, 400, 200, 34, fill='none', stroke='#FFD36B', stroke_width=9))


def hand(*tiles):
    """Three tiles that reach beyond the window's lower edge, the middle one chosen."""
    return ''.join(placed(face_up(*tile), x, y, 1.5) for tile, x, y in zip(tiles, HAND[::2], HAND[1::2]))


def matching():
    line = ((lying(2, 6), 130), (lying(6, 3), 590), (ghost(3, 5), 1050))
    return ''.join(moved(piece, x, 150, 1.15) for piece, x in line) + hand((0, 1), (3, 5), (4, 4))


def drawing():
    tray = moved(shadow(1180, 400, 84, 26, 14) + raised(1180, 400, 84, 18, 'url(#walnut)', '#1A0D06', 'rim-dark'), 230, 32)
    tiles = ''.join(placed(face_down(), 370 + 225 * i, 232, .85) if i != 2 else hollow(732, 60, 176, 344, 28) for i in range(5))
    return tray + tiles + hand((0, 1), (6, 3), (4, 4))


def draw(add):
    for name, picture in (('help_match', matching()), ('help_draw', drawing())):
        add(name, WIDTH, HEIGHT, '<clipPath id="window"><rect x="10" y="10" width="1620" height="940" rx="46"/></clipPath>'
            f'<g clip-path="url(#window)">{picture}</g>')
