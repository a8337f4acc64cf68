"""Shapes that the program tints, stretches or uses as particles.

They are white, except those of brass or cloth and the dark vignette.
"""

from math import cos, pi, sin

from materials import box, pin, rim, shadow


def spikes(points, outer, inner):
    corners = [((inner if i % 2 else outer) * sin(pi * i / points), -(inner if i % 2 else outer) * cos(pi * i / points))
               for i in range(2 * points)]
    return 'M' + 'L'.join(f'{x:.1f} {y:.1f}' for x, y in corners) + 'Z'


def rays(count, radius):
    """Beams from the middle that fade out."""
    half = pi / count / 2
    beams = ''.join(f'M0 0L{radius * sin(a - half):.1f} {-radius * cos(a - half):.1f}L{radius * sin(a + half):.1f} '
                    f'{-radius * cos(a + half):.1f}Z' for a in (2 * pi * i / count for i in range(count)))
    return ('<radialGradient id="beam" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="320"><stop offset="0" stop-color="#fff" '
            'stop-opacity=".9"/><stop offset=".45" stop-color="#fff" stop-opacity=".4"/><stop offset="1" stop-color="#fff" '
            f'stop-opacity="0"/></radialGradient><path d="{beams}" fill="url(#beam)"/>')


def ribbon(width):
    """A band of red cloth whose ends are folded back; only its middle stretches."""
    end = 'M0 28H96V152H0L28 90Z'
    fold = 'M56 128H96V152Z'
    side = f'<path d="{end}" fill="#8C3120"/><path d="M10 38H90M10 142H90" stroke="#D9A23E" stroke-width="4" opacity=".8"/><path d="{fold}" fill="#4E170D"/>'
    face = f'M56 0H{width - 56}V128H56Z'
    return (f'<path d="{face}" transform="translate(8 12)" fill="#04171A" opacity=".4" filter="url(#blur-7)"/>'
            f'{side}<g transform="translate({width} 0) scale(-1 1)">{side}</g>'
            f'<path d="{face}" fill="url(#b-red)"/><path d="M56 11H{width - 56}M56 117H{width - 56}" stroke="url(#brass-line)" stroke-width="5"/>'
            .replace('url(#brass-line)', '#E2B050')
            + f'<path d="M56 2H{width - 56}" stroke="#fff" stroke-width="4" opacity=".3"/>')


def draw(add):
    add('white', 16, 16, '<rect width="16" height="16" fill="#fff"/>')
    add('fade', 16, 128, '<linearGradient id="out" x2="0" y2="1"><stop offset="0" stop-color="#fff"/><stop offset="1" '
        'stop-color="#fff" stop-opacity="0"/></linearGradient><rect width="16" height="128" fill="url(#out)"/>')
    add('rounded', 160, 160, box(0, 0, 160, 160, 56, fill='#fff'))
    add('circle', 256, 256, '<circle cx="128" cy="128" r="126" fill="#fff"/>')
    add('dot_soft', 128, 128, '<radialGradient id="soft"><stop offset="0" stop-color="#fff"/><stop offset=".35" stop-color="#fff" '
        'stop-opacity=".7"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>'
        '<circle cx="64" cy="64" r="64" fill="url(#soft)"/>')
    add('vignette', 256, 256, '<radialGradient id="dark" cx=".5" cy=".45" r=".72"><stop offset="0" stop-color="#02090B" stop-opacity=".74"/>'
        '<stop offset=".45" stop-color="#02090B" stop-opacity=".72"/><stop offset="1" stop-color="#02090B" stop-opacity=".9"/>'
        '</radialGradient><rect width="256" height="256" fill="url(#dark)"/>')
    add('glow_soft', 256, 256, box(0, 0, 256, 256, 64, fill='#fff', filter='url(#blur-30)'))
    add('rays', 640, 640, f'<g transform="translate(320 320)">{rays(16, 330)}</g>')

    add('particle_confetti', 32, 48, box(2, 2, 28, 44, 6, fill='#fff'))
    add('particle_curl', 48, 64, '<path d="M12 6C44 18 4 42 36 58" fill="none" stroke="#fff" stroke-width="11" stroke-linecap="round"/>')
    add('particle_star', 64, 64, f'<path d="{spikes(5, 25, 11)}" transform="translate(32 34)" fill="#fff" stroke="#fff" '
        'stroke-width="7" stroke-linejoin="round"/>')
    add('particle_spark', 64, 64, '<path d="M32 0Q35 29 64 32Q35 35 32 64Q29 35 0 32Q29 29 32 0Z" fill="#fff"/>')
    add('particle_ring', 128, 128, '<circle cx="64" cy="64" r="56" fill="none" stroke="#fff" stroke-width="10"/>')

    pips = ''.join(f'<circle cx="{80 + 62 * sin(pi * i / 5):.1f}" cy="{80 - 62 * cos(pi * i / 5):.1f}" r="{8 + i * .55:g}" '
                   f'fill="#fff" opacity="{.12 + i * .098:.2f}"/>' for i in range(10))
    add('spinner', 160, 160, pips)

    add('frame', 240, 240, shadow(240, 240, 60, 8, 7) .replace('fill="#04171A"', 'fill="none" stroke="#04171A" stroke-width="14"')
        + rim(0, 0, 240, 240, 60, 14, 'brass-line'))
    add('plate', 320, 128, shadow(320, 128, 36, 12, 7) + box(8, 8, 320, 128, 36, fill='#5E3C12')
        + box(0, 0, 320, 128, 36, fill='url(#brass-line)') + rim(0, 0, 320, 128, 36, 5, 'rim-button')
        + rim(12, 12, 296, 104, 24, 4, 'engraved') + pin(42, 64, 10) + pin(278, 64, 10))
    add('ribbon', 400, 152, ribbon(400))
