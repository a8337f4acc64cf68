"""Prizes: coins, stars, crowns and ticks."""

from leagues import laurel
from materials import box, rim, tick
from pieces import moved, solid
from shapes import spikes


def coin():
    """A brass disc of 176 around the origin, with a star engraved."""
    return ('<circle cx="9" cy="9" r="88" fill="#7A4A12"/><circle r="88" fill="url(#b-gold)"/>'
            + rim(-88, -88, 176, 176, 88, 5, 'rim-button')
            + '<circle r="68" fill="none" stroke="#8E5F1B" stroke-width="5" opacity=".45"/>'
            f'<path d="{spikes(5, 46, 22)}" fill="#8E5F1B" stroke="#8E5F1B" stroke-width="12" stroke-linejoin="round"/>')


def star():
    """A star on its lip, 146 wide together."""
    path = f'<path d="{spikes(5, 60, 28)}" stroke-width="22" stroke-linejoin="round" '
    return (path + 'transform="translate(10 11)" fill="#5E3C12" stroke="#5E3C12"/>'
            + path + 'fill="url(#b-gold)" stroke="url(#b-gold)"/>')


CROWN = 'M-92-60L-52-14L0-84L52-14L92-60L74 46H-74Z'


def crown():
    """A brass crown around the origin, 184 wide without the rubies on its tips."""
    tips = ''.join(f'<circle cx="{x}" cy="{y}" r="17" fill="#BE4D38" stroke="#FFE6A3" stroke-width="6"/>'
                   for x, y in ((-92, -64), (0, -88), (92, -64)))
    band = ''.join(f'<circle cx="{x}" cy="30" r="8" fill="#FFF0C2"/>' for x in (-42, 0, 42))
    return (solid(CROWN, 'url(#b-gold)', '#8E5F1B', 9, shade=False) + tips + '<path d="M-80 12H80L74 48H-74Z" fill="#B5761F" opacity=".55"/>'
            + band + '<path d="M0-54L18-29L0-4L-18-29Z" fill="#BE4D38" stroke="#FFE6A3" stroke-width="5" stroke-linejoin="round"/>')


def done(side):
    """A green disc with a tick in a ring of brass, around the origin."""
    r = side / 2
    return (f'<circle cx="{r * .1:g}" cy="{r * .1:g}" r="{r:g}" fill="#15422A"/>'
            f'<circle r="{r * .95:g}" fill="url(#b-green)" stroke="url(#brass-line)" stroke-width="{r * .1 if side > 150 else 10:g}"/>'
            + tick(-side * .36, -side * .36, side * .72, '#FFFAEC'))


def draw(add):
    add('coin', 156, 156, moved(coin(), 78, 78, 156 / 176))
    add('coin_laurel', 840, 640, moved(laurel(), 420, 258, 3.1) + moved(coin(), 420, 248, 2.56))
    add('star', 160, 160, moved(star(), 74, 80))
    add('frame_chosen', 320, 320, box(21, 21, 302, 302, 70, fill='none', stroke='#3A2114', stroke_width=18, opacity=.5,
                                      filter='url(#blur-7)')
        + box(9, 9, 302, 302, 71, fill='none', stroke='url(#brass-line)', stroke_width=18) + moved(done(108), 276, 276))
