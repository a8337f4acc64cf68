"""League badges: each league has its shape and material, and each step its number of pips.

A badge consists of up to three layers: laurel, base and prize. All of them have the same size.
"""

from math import cos, pi, sin

from materials import box, pin, rim, shadow

SCALE = 2  # canvas units per unit of this file


def polygon(corners, radius, turn):
    return [(radius * sin(turn + 2 * pi * i / corners), -radius * cos(turn + 2 * pi * i / corners)) for i in range(corners)]


def star_of_eight():
    return [((84.8 if i % 2 == 0 else 70.3) * sin(pi * i / 8), -(84.8 if i % 2 == 0 else 70.3) * cos(pi * i / 8))
            for i in range(16)]


# league: corners of the shape, light and dark of its material, lip, pips, line along the edge, middle of the pips
LEAGUES = {
    'novice': (polygon(48, 80, 0), '#E2B07C', '#B27A42', '#6A3C17', '#4A2A10', '#E2B07C', 0),
    'bronze': (polygon(4, 96, pi / 4), '#EFA67C', '#B65C33', '#6B2D12', '#3F1608', '#EFA67C', 0),
    'silver': (polygon(6, 81.6, 0), '#F6F8F7', '#A9B4B7', '#59666B', '#26323D', '#F6F8F7', 0),
    'gold': (polygon(8, 81.6, pi / 8), '#FFEBAB', '#DFA93C', '#86581A', '#4A2C08', '#FFEBAB', 0),
    'platinum': ([(-68.8, -68.8), (68.8, -68.8), (68.8, 22.4), (0, 83.2), (-68.8, 22.4)],
                 '#E9FBF6', '#8FC4BC', '#346A66', '#0F3B3B', '#E9FBF6', -10),
    'diamond': ([(-40, -72), (40, -72), (81.6, -17.6), (0, 84), (-81.6, -17.6)],
                '#EAF6FF', '#83B7E0', '#2E5F91', '#12345A', '#EAF6FF', -10),
    'master': (star_of_eight(), '#5B504B', '#221C1A', '#080606', None, '#DDA945', 0),
    'grandmaster': (star_of_eight(), '#5B504B', '#221C1A', '#080606', None, '#DDA945', 0),
}

PIPS = {1: [(0, 0)], 2: [(-20, -20), (20, 20)], 3: [(-30, -30), (0, 0), (30, 30)]}


def closed(points, factor=1):
    return 'M' + 'L'.join(f'{x * factor:.1f} {y * factor:.1f}' for x, y in points) + 'Z'


def four(paint, shade):
    """The four squares of a tile's back."""
    squares = ''.join(f'<path d="M0-19L19 0L0 19L-19 0Z" transform="translate({x} {y})"/>'
                      for x, y in ((0, -28), (28, 0), (0, 28), (-28, 0)))
    return (f'<g stroke-width="6" stroke-linejoin="round"><g transform="translate(1.7 2)" fill="{shade}" stroke="{shade}" '
            f'opacity=".7">{squares}</g><g fill="{paint}" stroke="{paint}">{squares}</g></g>')


def facets(points, light):
    """The facets of a gem. Every other one is bright."""
    inner = [(x * .62, y * .62 - 4) for x, y in points]
    cut = ''
    for i, (x, y) in enumerate(points):
        following = points[(i + 1) % len(points)]
        if i % 2 == 0:
            cut += closed([(x * .98, y * .98), (following[0] * .98, following[1] * .98), inner[(i + 1) % len(points)], inner[i]])
    return f'<path d="{cut}" fill="{light}" opacity=".45"/>'


def base(league, step):
    points, light, dark, lip, ink, edge, middle = LEAGUES[league]
    outline = closed(points)
    joined = 'stroke-width="14" stroke-linejoin="round"'
    brassy = ink is None
    body = (f'<linearGradient id="metal-{league}" x2="1" y2="1"><stop offset="0" stop-color="{light}"/><stop offset="1" '
            f'stop-color="{dark}"/></linearGradient>'
            f'<path d="{outline}" transform="translate(8 8)" fill="{lip}" stroke="{lip}" {joined}/>'
            f'<path d="{outline}" fill="url(#metal-{league})" stroke="url(#metal-{league})" {joined}/>'
            + (facets(points, '#fff') if league == 'diamond' else '')
            + f'<path d="{outline}" fill="none" stroke="{edge}" stroke-width="5" stroke-linejoin="round"/>'
            f'<path d="{closed(points, .8)}" fill="none" stroke="{edge if brassy else lip}" '
            f'stroke-opacity="{.8 if brassy else .4}" stroke-width="4.5" stroke-linejoin="round"/>')
    if league in ('novice', 'grandmaster'):
        return body + (four('url(#brass-line)', '#0B0705') if brassy else four('#6A3C17', '#F3CFA4'))
    for x, y in PIPS[step]:
        body += (pin(x, y + middle, 15) if brassy else
                 f'<circle cx="{x + 1.5}" cy="{y + middle + 1.5}" r="15.5" fill="#fff" opacity=".7"/>'
                 f'<circle cx="{x}" cy="{y + middle}" r="15" fill="{ink}"/>')
    return body


def prize():
    points = [((30 if i % 2 == 0 else 13) * sin(pi * i / 5), -(30 if i % 2 == 0 else 13) * cos(pi * i / 5)) for i in range(10)]
    path = f'<path d="{closed(points)}" transform="translate({{0}} {{1}})" fill="{{2}}" stroke="{{2}}"/>'
    return ('<g stroke-width="7" stroke-linejoin="round">' + path.format(5, -75, '#5E3C12')
            + path.format(0, -80, 'url(#brass-line)') + '</g>')


def laurel():
    leaf = '<path d="M0 0Q10-13 32 0Q10 13 0 0Z" transform="translate({:.1f} {:.1f}) rotate({:.0f})"/>'
    twig = ''
    for i in range(6):
        angle = .28 + i * .325
        x, y = 106 * sin(angle), 106 * cos(angle)
        along = -18 - angle * 180 / pi
        for lean in ((-32, 32) if i < 5 else (0,)):
            twig += leaf.format(x, y, along + lean)
    twig += ('<path d="M11.1 105.4A106 106 0 0 0 99-38" fill="none" stroke-width="5" stroke-linecap="round"/>')
    both = f'<g>{twig}</g><g transform="scale(-1 1)">{twig}</g>'
    return (f'<g transform="translate(4 5)" fill="#5E3C12" stroke="#5E3C12" stroke-width="0">{both}</g>'
            f'<g fill="url(#brass-line)" stroke="#B07C2C" stroke-width="0">{both}</g>')


def points_badge(league):
    """A tag of the league's metal for points won or lost."""
    _, light, dark, lip, _, edge, _ = LEAGUES[league]
    return (f'<linearGradient id="metal" x2="1" y2="1"><stop offset="0" stop-color="{light}"/><stop offset="1" '
            f'stop-color="{dark}"/></linearGradient>'
            + shadow(240, 128, 64, 14, 7) + box(9, 9, 240, 128, 64, fill=lip) + box(0, 0, 240, 128, 64, fill='url(#metal)')
            + rim(0, 0, 240, 128, 64, 5, 'rim-button')
            + box(13, 13, 214, 102, 51, fill='none', stroke=edge if edge == '#DDA945' else lip, stroke_opacity=.45, stroke_width=4))


def draw(add):
    def badge(name, drawing):
        add(name, 200 * SCALE, 200 * SCALE, f'<g transform="translate({100 * SCALE} {100 * SCALE}) scale({SCALE})">{drawing}</g>')

    for league in LEAGUES:
        add(f'league_points_{league}', 240, 128, points_badge(league))
        if league in ('novice', 'grandmaster'):
            badge(f'league_{league}', base(league, 0))
        else:
            for step in (1, 2, 3):
                badge(f'league_{league}_{step}', base(league, step))
    badge('league_prize', prize())
    # The way up through the leagues, for the dialog that explains them.
    way = ((base('bronze', 3), 156, 470, 1.7), (base('silver', 2) + prize(), 576, 360, 2.05),
           (laurel() + base('gold', 1) + prize(), 1108, 300, 2.5))
    add('league_help', 1440, 640, ''.join(f'<g transform="translate({x} {y}) scale({size})">{drawing}</g>'
                                          for drawing, x, y, size in way))
    badge('league_laurel', laurel())
