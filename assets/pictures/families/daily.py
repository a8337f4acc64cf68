"""Daily goals and the daily challenge: ticks, crowns, and trophies that are tiles on a stand.

Trophies are white with grey lips. The program tints them bronze, silver or gold.
"""

from leagues import laurel
from materials import raised, shadow
from pieces import face_up, moved, placed, solid
from prizes import CROWN, crown, done

CROWN_PLACE = (114, 112)
LIP = '#646464'


def plain_crown(face, lip, opacity):
    return (solid(CROWN, face, lip, 9, shade=False)
            + f'<path d="M-66 26H66" stroke="{lip}" stroke-width="8" stroke-linecap="round" opacity="{opacity}"/>')


TILE = 'M28 0H160A28 28 0 0 1 188 28V324A28 28 0 0 1 160 352H28A28 28 0 0 1 0 324V28A28 28 0 0 1 28 0Z'
STAND = 'M50 0H218V38H254A14 14 0 0 1 268 52V102A14 14 0 0 1 254 116H14A14 14 0 0 1 0 102V52A14 14 0 0 1 14 38H50Z'


def trophy_tile():
    return (solid(TILE, 'url(#plaster)', LIP, 12, shade=False)
            + '<path d="M0 204L188 50V122L0 276ZM0 296L188 142V164L0 318Z" fill="#fff" opacity=".35"/>'
            f'<path d="M30 176H158" stroke="{LIP}" stroke-width="6" stroke-linecap="round" opacity=".6"/>')


def draw(add):
    add('goal_tick', 208, 208, moved(done(208), 104, 104))
    for name, pips in (('six', 6), ('five', 5), ('blank', 0)):
        add(f'goal_double_{name}', 180, 348, placed(face_up(pips, pips), 84, 169, .84))

    add('crown', 240, 200, moved(crown(), *CROWN_PLACE))
    add('crown_plain', 240, 200, moved(plain_crown('url(#steel)', '#47555B', .7), *CROWN_PLACE))
    add('day_chosen', 208, 208, shadow(208, 208, 48, 14, 7) + raised(208, 208, 48, 10, 'url(#ivory)', '#8A6A42', 'rim', 5))

    add('trophy_tile', 188, 352, trophy_tile())
    add('trophy_stand', 268, 116, solid(STAND, 'url(#plaster)', LIP, 12, shade=False)
        + f'<path d="M30 77H238" stroke="{LIP}" stroke-width="6" stroke-linecap="round" opacity=".4"/>')
    add('trophy_crown', 240, 200, moved(plain_crown('url(#plaster)', LIP, .6), *CROWN_PLACE))
    twig = laurel().replace('url(#brass-line)', 'url(#plaster)').replace('#B07C2C', '#C8C8C8').replace('#5E3C12', LIP)
    add('trophy_wreath', 292, 456, '<clipPath id="half"><rect width="292" height="456"/></clipPath>'
        f'<g clip-path="url(#half)">{moved(twig, 292, 146, 2.3)}</g>')
    add('trophy_pip', 40, 40, '<circle cx="21" cy="21" r="18.5" fill="#fff" opacity=".6"/><circle cx="19" cy="19" r="18" fill="#2B1A12"/>')
