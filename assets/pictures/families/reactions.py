"""The opponents' reactions: faces on a honey disc, and the speech bubble around them."""

from materials import rim
from features import line, shape

INK = '#3A2114'
TEAR = '#7FC4E8'


def ink(path, width=11):
    return line(path, INK, width)


def dots(left, right, radius=12):
    return ''.join(f'<circle cx="{x}" cy="{y}" r="{radius}" fill="{INK}"/>' for x, y in (left, right))


def blush():
    return '<g fill="#E0763A" opacity=".4"><circle cx="-56" cy="14" r="15"/><circle cx="56" cy="14" r="15"/></g>'


def drop(x, y, size):
    return (f'<path d="M0-20C10-6 15 2 15 10A15 15 0 0 1-15 10C-15 2-10-6 0-20Z" transform="translate({x} {y}) '
            f'scale({size})" fill="{TEAR}" stroke="#fff" stroke-opacity=".7" stroke-width="4"/>')


FACES = {
    'happy': blush() + dots((-30, -16), (30, -16)) + ink('M-36 18Q0 56 36 18'),
    'extreme_happy': ink('M-46-14Q-32-32-18-14M18-14Q32-32 46-14') + shape('M-40 18H40C38 46 20 58 0 58S-38 46-40 18Z', INK)
    + shape('M-32 20H32Q31 29 24 30H-24Q-31 29-32 20Z', '#FFFAEC'),
    'sad': ink('M-50-34L-22-46M50-34L22-46', 9) + dots((-30, -12), (30, -12)) + ink('M-30 44Q0 18 30 44'),
    'extreme_sad': ink('M-52-38L-24-48M52-38L24-48', 9)
    + shape('M-43-8C-45 16-47 36-50 54C-52 74-28 80-27 60C-26 38-25 16-24-8ZM43-8C45 16 47 36 50 54C52 74 28 80 27 60C26 38 25 16 24-8Z', TEAR)
    + ink('M-48-14Q-34-2-20-14M20-14Q34-2 48-14') + shape('M-24 52C-24 16 24 16 24 52C14 60-14 60-24 52Z', INK)
    + shape('M-14 53C-8 42 8 42 14 53C6 57-6 57-14 53Z', '#C4553C'),
    'frustrated': ink('M-48-30L-20-16L-48-2M48-30L20-16L48-2')
    + shape('M-36 26H36A10 10 0 0 1 46 36V44A10 10 0 0 1 36 54H-36A10 10 0 0 1-46 44V36A10 10 0 0 1-36 26Z', '#FFFAEC')
    + ink('M-36 26H36A10 10 0 0 1 46 36V44A10 10 0 0 1 36 54H-36A10 10 0 0 1-46 44V36A10 10 0 0 1-36 26ZM-22 28V52M0 28V52M22 28V52M-42 40H42', 7),
    'mad': '<circle r="92" fill="url(#anger)"/>' + ink('M-50-42L-18-24M50-42L18-24', 12) + dots((-30, -8), (30, -8))
    + ink('M-30 46Q0 20 30 46'),
    'worried': ink('M-50-32L-22-44M50-32L22-44') + dots((-32, -14), (32, -14)) + ink('M-28 40Q-14 24 0 36T28 34'),
    'relief': blush() + ink('M-48-16Q-34-2-20-16M20-16Q34-2 48-16') + ink('M-24 28Q0 46 24 28') + drop(62, -44, 1.15),
    'sly': ink('M-50-40L-20-28M20-44Q36-52 48-40M-46-12H-20M20-14H46M-26 34Q8 48 34 18'),
    'sorry': blush() + ink('M-50-34Q-38-46-22-46M50-34Q38-46 22-46', 9)
    + '<g fill="#fff"><circle cx="-30" cy="-10" r="17"/><circle cx="30" cy="-10" r="17"/></g>'
    + f'<g fill="{INK}"><circle cx="-27" cy="-5" r="12"/><circle cx="33" cy="-5" r="12"/></g>'
    + ink('M-22 40Q0 28 22 40'),
    'pass': ink('M-50-38H-18M18-38H50', 9)
    + f'<g fill="{INK}"><path d="M-48-18H-18A15 15 0 0 1-48-18Z"/><path d="M18-18H48A15 15 0 0 1 18-18Z"/></g>'
    + ink('M-50-18H-16M16-18H50', 9) + ink('M-26 38L28 30'),
}

BUBBLE = ('M-72-118H72A64 64 0 0 1 136-54V54A64 64 0 0 1 72 118H-72A64 64 0 0 1-136 54V-54A64 64 0 0 1-72-118Z'
          'M52-114L124-158C134-164 143-156 140-146L120-76Z')


def draw(add):
    for name, features in FACES.items():
        add(f'reaction_{name}', 184, 184,
            '<radialGradient id="anger" cy=".1"><stop offset="0" stop-color="#D9482B" stop-opacity=".85"/>'
            '<stop offset="1" stop-color="#D9482B" stop-opacity="0"/></radialGradient>'
            '<circle cx="100" cy="100" r="92" fill="#9A6216"/><circle cx="92" cy="92" r="92" fill="url(#honey)"/>'
            + f'<g transform="translate(92 92)">{features}</g>' + rim(0, 0, 184, 184, 92, 6, 'rim'))
    body = f'<path d="{BUBBLE}" transform="translate({{0}} {{1}})" fill="{{2}}"{{3}}/>'
    add('bubble', 272, 236, body.format(154, 138, '#04171A', ' opacity=".45" filter="url(#blur-7)"')
        + body.format(147, 129, '#3F2415', '') + body.format(136, 118, 'url(#ivory)', ''))
