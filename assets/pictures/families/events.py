"""Weekly events: their pictures, the badges that are won, and the parts of the map.

Each event has an invented view of a place in flat shapes, 320 wide around the origin. In a badge it is round, on the
map it is a card.
"""

from discs import icon
from leagues import LEAGUES
from materials import box, hollow, rim
from pieces import four_squares, moved
from shapes import spikes

FIR = 'M0-62L26-18H14L36 20H-36L-14-18H-26Z'


def flat(*shapes):
    """Layers of shapes, each with a colour and a path. The first one fills the sky."""
    return f'<rect x="-200" y="-160" width="400" height="320" fill="{shapes[0]}"/>' + ''.join(
        f'<path d="{path}" fill="{colour}"/>' for colour, path in shapes[1:])


def disc(x, y, r, colour):
    return f'<circle cx="{x}" cy="{y}" r="{r}" fill="{colour}"/>'


def firs(colour, *places):
    return ''.join(f'<path d="{FIR}" transform="translate({x} {y}) scale({size})" fill="{colour}"/>' for x, y, size in places)


VIEWS = {
    'mountain': flat('#A9D3D6') + disc(72, -66, 34, '#FFE08C')
    + flat('none', ('#5E7F96', 'M-118 130L-34-62Q-10-108 8-74L26-36L52-14L128 130Z'),
           ('#FFFAEC', 'M-34-62Q-10-108 8-74L26-36L52-14L24-10L6-34L-12-2L-30-20L-58-8Z'),
           ('#3F8060', 'M-200 92Q-60 40 30 84T200 70V160H-200Z'))
    + firs('#1F5A45', (-84, 84, .9), (-44, 96, .7), (92, 90, .8)),
    'wall': flat('#DCE6C6', ('#8DAE74', 'M-200 20Q-90-70-10-10T200-36V160H-200Z'), ('#4F8052', 'M-200 90Q-60 0 40 60T200 34V160H-200Z'),
                 ('#C99A66', 'M-200 92Q-60-4 30 50L60 12H120V70Q150 72 200 56V96Q100 118 40 92T-200 136Z'),
                 ('#A8743F', 'M52-14H66V-2H82V-14H98V-2H114V-14H128V22H52Z'), ('#5E3C22', 'M78 70V48A12 12 0 0 1 102 48V76Z')),
    'forest': flat('#F1D9A8', ('#8FB07A', 'M-200 66Q0 20 200 66V160H-200Z'))
    + firs('#4F8A5E', (-96, 30, 1.7), (92, 26, 1.8), (-168, 50, 1.2), (166, 48, 1.2)) + firs('#2C6B4B', (0, 20, 2.6))
    + flat('none', ('#8A4B32', 'M-12 70H12V116H-12ZM-102 62H-90V96H-102ZM86 62H98V96H86Z')),
    'palm': flat('#F8C98E') + disc(0, 6, 70, '#E8694A') + flat('none', ('#2F8C96', 'M-200 30H200V160H-200Z'))
    + '<path d="M-90 62H-20M20 58H110M-40 92H60M-120 116H-60M40 120H100" stroke="#BFE6E2" stroke-width="10" stroke-linecap="round"/>'
    '<path d="M-110 160Q-70 20-96-60" fill="none" stroke="#6E4429" stroke-width="16"/>'
    + flat('none', ('#1F6A4B', 'M-96-62Q-40-110-10-50Q-50-70-96-62Q-40-60-40 0Q-60-46-96-62Q-130-40-128 4Q-150-40-96-62Q-150-80-164-40'
                    'Q-150-110-96-62Z')),
    'lights': flat('#1E2F55') + '<path d="M-200-30Q-80-130 10-70T200-120V-60Q90-20 10-20T-200 30Z" fill="#5FD0A0" opacity=".8"/>'
    '<path d="M-200 24Q-60-50 40-10T200-34V-4Q80 40 0 26T-200 62Z" fill="#9A7BD0" opacity=".7"/>'
    + flat('none', ('#E4EEF2', 'M-200 94Q0 50 200 94V160H-200Z')) + firs('#0F2F3A', (-70, 70, 1.1), (-20, 84, .8), (86, 72, 1)),
    'pyramids': flat('#BFE0E2') + disc(-70, -70, 32, '#FFE08C')
    + flat('none', ('#D9A04E', 'M-150 90L-50-40L50 90Z'), ('#B4782F', 'M-50-40L50 90H-10Z'), ('#E2B063', 'M10 90L78 4L146 90Z'),
           ('#B4782F', 'M78 4L146 90H104Z'), ('#F0CF92', 'M-200 86Q0 66 200 86V160H-200Z')),
    'cone': flat('#F6D3C4') + disc(-66, -60, 40, '#D9573F')
    + flat('none', ('#6A6F9C', 'M-190 130L-30-50Q0-74 30-50L190 130Z'),
           ('#FFFAEC', 'M-30-50Q0-74 30-50L64-12L38-22L18 4L-4-20L-28 2L-44-18L-66-10Z'), ('#4C8A78', 'M-200 96Q0 64 200 96V160H-200Z')),
    'sail': flat('#CBE6EA', ('#FFFAEC', 'M-6-104V60H-86Z'), ('#BE4D38', 'M10-84L78 60H10Z'), ('#6E4429', 'M-100 70H98L66 108H-68Z'),
                 ('#2F7F9A', 'M-200 92Q-160 114-120 96T-40 96T40 96T120 96T200 92V160H-200Z')),
    'arch': flat('#BFE0E2', ('#C9683F', 'M-124 160V-10Q-110-84-20-84H40Q116-80 122 0V160H62V30Q50-26 0-26T-62 30V160Z'),
                 ('#9C4A2B', 'M62 160V30Q50-26 0-26Q40-50 74 20L92 160Z'), ('#E8B878', 'M-200 114Q0 84 200 114V160H-200Z')),
    'peaks': flat('#C9CFE8', ('#7C88AE', 'M-200 90L-130 10L-60 90L60 60L150-10L200 50V160H-200Z'), ('#56648C', 'M-170 160L-70-40L-30-4L26-96L150 160Z'),
                  ('#FFFAEC', 'M-4-46L26-96L66-14L40-28L22-6ZM-93 6L-70-40L-52-24L-62-2L-76-12Z')),
    'dunes': flat('#F6C98A') + disc(50, -60, 42, '#FFF0C2')
    + flat('none', ('#D98F4A', 'M-200 30Q-40-50 60 30T200 16V160H-200Z'), ('#B96F34', 'M-200 110Q-90 50 20 100T200 90V160H-200Z')),
    'volcano': flat('#F3B9A0', ('#5A4A5E', 'M-170 150L-40-50H36L170 150Z'), ('#E8694A', 'M-40-50H36L20-8L4-26L-14 6Z'),
                    ('#2F7F6A', 'M-200 104Q-60 70 40 104T200 96V160H-200Z')),
}

HOLE = 158


def ring(r, x=0, y=0, hole=HOLE):
    """A disc around a point with a hole around the origin."""
    return (f'M{x} {y - r}A{r} {r} 0 1 1 {x} {y + r}A{r} {r} 0 1 1 {x} {y - r}Z'
            f'M0 {-hole}A{hole} {hole} 0 1 0 0 {hole}A{hole} {hole} 0 1 0 0 {-hole}Z')


def frame(rank, metal):
    """A metal ring around a picture, with a star for each rank at the top and a plate for year or level below."""
    _, light, dark, lip, ink, _, _ = LEAGUES[metal]
    star = f'<path d="{spikes(5, 15, 6.6)}" transform="rotate({{}}) translate(0 -177)"/>'
    stars = ''.join(star.format(turn) for turn in {1: (0,), 2: (-7, 7), 3: (-13, 0, 13)}[rank])
    return (f'<linearGradient id="metal" x2="1" y2="1"><stop offset="0" stop-color="{light}"/><stop offset="1" stop-color="{dark}"/></linearGradient>'
            f'<path d="{ring(196, 18, 18, 176)}" fill="#04171A" fill-rule="evenodd" opacity=".4" filter="url(#blur-7)"/>'
            f'<path d="{ring(196, 11, 11, 176)}" fill="{lip}" fill-rule="evenodd"/>'
            f'<path d="{ring(196)}" fill="url(#metal)" fill-rule="evenodd"/>' + rim(-196, -196, 392, 392, 196, 6, 'rim-button')
            + f'<circle r="{HOLE + 1}" fill="none" stroke="{lip}" stroke-width="3"/>'
            f'<g fill="{ink}" stroke="{ink}" stroke-width="4" stroke-linejoin="round">{stars}</g>'
            + box(-98, 124, 212, 88, 30, fill=lip) + box(-106, 116, 212, 88, 30, fill='url(#metal)')
            + rim(-106, 116, 212, 88, 30, 5, 'rim-button'))


def tile(half, corner, turn):
    """A square tile of the map, on its side or on its corner. It has several layers; all except the face are tinted."""
    def square(less, away=0, **paint):
        side = half - less
        return (f'<g transform="translate({away} {away}) rotate({turn})">'
                + box(-side, -side, 2 * side, 2 * side, corner - less, **paint) + '</g>')
    return {
        'shadow': square(0, 18, fill='#04171A', opacity=.4) + square(0, 11, fill='#fff'),
        'back': square(0, fill='#fff'),
        'line': square(4, fill='none', stroke='#fff', stroke_width=8) + square(24, fill='none', stroke='#fff', stroke_width=4.5),
        # not rotated with the square, so that the light keeps its direction
        'face': square(10, fill='#FBF2DF') + square(13, fill='none', stroke='#FFFFFA', stroke_width=6, opacity=.9),
    }


def around(half, corner, turn):
    """The ring with a glow under the level that can be played. To be tinted."""
    square = box(-half, -half, 2 * half, 2 * half, corner, fill='{}')
    place = f'<g transform="translate({{0}} {{0}}) rotate({turn})">'
    glow = box(-half - 24, -half - 24, 2 * half + 48, 2 * half + 48, corner + 24, fill='#fff', opacity=.5)
    # blurred after the rotation, because a rotated blur is cut off
    return ('<g filter="url(#blur-14)">' + place.format(0) + glow + '</g></g>' + place.format(9) + square.format('#8E7340') + '</g>'
            + place.format(0) + square.format('#fff') + '</g>')


def lock():
    """The brass disc under a lock."""
    return ('<circle cx="4" cy="4" r="57" fill="#1E110A" opacity=".6"/><circle r="55" fill="url(#brass-line)"/>'
            + rim(-55, -55, 110, 110, 55, 4, 'rim-button'))


def card(face, lip, line):
    return (box(14, 14, 420, 320, 44, fill='#04171A', opacity=.35) + box(11, 11, 420, 320, 44, fill=lip)
            + box(0, 0, 420, 320, 44, fill=face) + rim(0, 0, 420, 320, 44, 6, line))


PIN = 'M0 0C-14-44-88-84-88-152A88 88 0 0 1 88-152C88-84 14-44 0 0Z'


def marker():
    return ('<ellipse cx="16" cy="10" rx="46" ry="16" fill="#04171A" opacity=".4"/>'
            f'<path d="{PIN}" transform="translate(10 8)" fill="#642014"/><path d="{PIN}" fill="url(#b-red)"/>'
            f'<path d="{PIN}" fill="none" stroke="url(#rim-button)" stroke-width="6"/>'
            '<circle cx="3" cy="-149" r="60" fill="#642014"/><circle cy="-152" r="58" fill="url(#ivory)"/>' + four_squares(0, -152, .95))


def post(x):
    return (f'<g transform="translate({x} 0)"><ellipse cx="10" cy="142" rx="66" ry="24" fill="#04171A" opacity=".4"/>'
            '<ellipse cx="4" cy="136" rx="58" ry="20" fill="#5E3C12"/><ellipse cy="128" rx="58" ry="20" fill="url(#brass-line)"/>'
            '<rect x="-13" y="-96" width="34" height="224" fill="#5E3C12"/><rect x="-17" y="-96" width="34" height="224" fill="url(#brass-line)"/>'
            '<circle cx="5" cy="-115" r="36" fill="#5E3C12"/><circle cy="-120" r="36" fill="url(#brass)"/></g>')


def rope():
    path = '<path d="M-214-64Q0 304 214-64" fill="none" stroke-linecap="round" '
    return (path + 'transform="translate(10 16)" stroke="#04171A" stroke-opacity=".4" stroke-width="44"/>'
            + path + 'transform="translate(5 7)" stroke="#642014" stroke-width="44"/>' + path + 'stroke="#BE4D38" stroke-width="40"/>'
            + path + 'transform="translate(-2 -9)" stroke="#E08A72" stroke-width="7" stroke-dasharray="26 20"/>')


def path_strip():
    """The cross-section of a path, which the program stretches along a curve and tints."""
    return ('<rect x="10" width="44" height="16" fill="#A98F66"/><rect x="14" width="36" height="16" fill="#F2F2F2"/>'
            '<rect x="20" width="8" height="16" fill="#fff"/>')


def felt():
    """Cloth that can be repeated in all directions. To be tinted."""
    def nap(name, frequency, seed, tone):
        return (f'<filter id="{name}" x="0" y="0" width="100%" height="100%" color-interpolation-filters="sRGB">'
                f'<feTurbulence type="fractalNoise" baseFrequency="{frequency}" numOctaves="3" seed="{seed}" stitchTiles="stitch"/>'
                f'<feColorMatrix values="0 0 0 0 {tone} 0 0 0 0 {tone} 0 0 0 0 {tone} 1.7 0 0 0 -.62"/></filter>')
    cloth = '<rect width="512" height="512" '
    return (nap('nap', '.09 .24', 7, 1) + nap('shade', '.2 .07', 21, 0) + cloth + 'fill="#F6F6F6"/>'
            + cloth + 'filter="url(#nap)" opacity=".3"/>' + cloth + 'filter="url(#shade)" opacity=".07"/>')


# name: size, middle, shape, how much smaller the seam is, snow
CUT = {
    'peak': (552, 340, 264, 174, 'M-250 150L-70-120Q-40-160-10-122L60-30L104-66Q120-80 136-62L270 150Z', .88,
             'M-120-46L-70-120Q-40-160-10-122L36-62L6-40L-22-72L-52-26L-82-60Z'),
    'hill': (632, 216, 312, 92, 'M-300 110Q-180-90-20-30Q120-130 300 110Z', .88, ''),
    'cloud': (424, 236, 216, 156, 'M-150 60A56 56 0 0 1-142-50A84 84 0 0 1 12-78A66 66 0 0 1 120-30A46 46 0 0 1 140 60Z', .88, ''),
    'fir': (256, 332, 124, 162, 'M0-150L64-56H40L92 20H58L112 110H18V150H-18V110H-112L-58 20H-92L-40-56H-64Z', .8, ''),
}


def cut(path, seam, snow, shade='#DADADA'):
    """Scenery cut from cloth and sewn on. To be tinted."""
    return (f'<path d="{path}" transform="translate(9 9)" fill="#04171A" opacity=".3"/>'
            f'<path d="{path}" fill="{shade}" stroke="{shade}" stroke-width="14" stroke-linejoin="round"/>'
            + (f'<path d="{snow}" fill="#fff"/>' if snow else '')
            + f'<path d="{path}" transform="scale({seam})" fill="none" stroke="#fff" stroke-opacity=".8" stroke-width="5" stroke-dasharray="18 14"/>')


def draw(add):
    for name, view in VIEWS.items():
        add(f'event_{name}', 320, 320, f'<clipPath id="round"><circle r="160"/></clipPath><g transform="translate(160 160)">'
            f'<g clip-path="url(#round)">{view}</g></g>')
        add(f'event_{name}_card', 368, 268, '<clipPath id="card"><rect width="368" height="268" rx="24"/></clipPath>'
            f'<g clip-path="url(#card)">{moved(view, 184, 118, 1.1)}</g>' + rim(0, 0, 368, 268, 24, 6, 'hollow-rim'))
    add('event_locked', 320, 320, hollow(2, 2, 316, 316, 158, line=8))
    for rank, metal in enumerate(('bronze', 'silver', 'gold'), 1):
        add(f'event_frame_{rank}', 400, 400, moved(frame(rank, metal), 200, 200))
    _, _, _, _, peak, seam, snow = CUT['peak']
    add('event_rail', 64, 168, '<linearGradient id="rail" x2="0" y2="1"><stop offset="0" stop-color="#1D525B"/>'
        '<stop offset="1" stop-color="#123A43"/></linearGradient><rect y="168" width="64" height="40" fill="url(#fall)"/>'
        '<rect width="64" height="168" fill="url(#rail)"/><rect y="154" width="64" height="14" fill="#24130B"/>'
        '<rect y="158" width="64" height="6" fill="url(#brass-line)"/>')
    add('event_edge', 248, 168, '<clipPath id="edge"><rect width="248" height="168"/></clipPath><g clip-path="url(#edge)">'
        + moved(cut(peak, seam, snow), 78, 106, .52) + moved(cut(CUT['fir'][4], .8, '', '#B4B4B4'), 196, 106, .42) + '</g>')

    for name, size, layers in (('tile', 232, tile(116, 46, 0)), ('diamond', 280, tile(98, 40, 45))):
        for layer, shape in layers.items():
            add(f'map_{name}_{layer}', size, size, moved(shape, size / 2, size / 2))
    add('map_ring_tile', 260, 260, moved(around(130, 60, 0), 130, 130))
    add('map_ring_diamond', 320, 320, moved(around(112, 54, 45), 160, 160))
    add('map_ring_badge', 332, 332, moved(around(166, 166, 0), 166, 166))
    add('map_lock', 112, 112, moved(lock(), 56, 56))
    add('map_card', 420, 320, card('url(#bone)', '#3F2415', 'rim'))
    add('map_card_back', 420, 320, card('url(#tile-back)', '#1E110A', 'rim-dark')
        + rim(24, 24, 372, 272, 26, 5, 'brass-line') + four_squares(210, 160, 1.5))
    add('map_marker', 184, 244, moved(marker(), 92, 244))
    add('map_blocker', 560, 332, moved(post(-214) + post(214), 280, 166))
    add('map_blocker_rope', 560, 332, moved(rope(), 280, 166))
    add('img_messagebox_blocker', 960, 640, moved(post(-214) + post(214) + rope(), 480, 320, 1.5))
    add('map_path', 64, 16, path_strip())
    add('map_felt', 512, 512, felt())
    for name, (width, height, x, y, path, seam, snow) in CUT.items():
        add(f'map_{name}', width, height, moved(cut(path, seam, snow, '#BDBDBD'), x, y))
