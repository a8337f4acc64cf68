"""Panels, rails, trays and cards."""

from materials import box, hollow, pin, raised, rim, shadow
from pieces import BONE, EBONY, face_down, face_up, placed

RAIL_LINE = '<rect y="{0}" width="2048" height="14" fill="#24130B"/><rect y="{1}" width="2048" height="6" fill="url(#brass-line)"/>'


def rail(height):
    face = f'width="2048" height="{height}"'
    return f'<rect {face} fill="url(#walnut-rail)"/><rect {face} filter="url(#grain)" opacity=".55"/>'


def card(width, height, corner, lip, active):
    """A walnut tray with a hollow for the avatar and score. It is brass for the active player."""
    frame = 16 if active else 12
    body = raised(width, height, corner, lip, 'url(#brass-line)' if active else 'url(#walnut)',
                  '#5E3C12' if active else '#20110A', 'rim-button' if active else 'rim-dark', 5)
    return (shadow(width, height, corner, lip * 1.5, 7) + body
            + hollow(frame, frame, width - 2 * frame, height - 2 * frame, corner - frame))


def glow(width, height, corner):
    return box(-14, -14, width + 28, height + 28, corner + 14, fill='#FFD36B', opacity=.6, filter='url(#blur-14)')


def draw(add):
    add('panel', 480, 480, shadow(480, 480, 96, 39, 30, '#02090B')
        + raised(480, 480, 96, 26, 'url(#ivory)', 'url(#walnut-lip)', 'rim', 8))
    add('panel_small', 400, 320, shadow(400, 320, 64, 26, 14, '#02090B')
        + raised(400, 320, 64, 18, 'url(#ivory)', 'url(#walnut-lip)', 'rim', 6))
    add('felt_window', 560, 400, box(0, 0, 560, 400, 56, fill='url(#felt)') + rim(0, 0, 560, 400, 56, 10, 'hollow-rim'))

    # Cover the corners of a square picture on paper or on a tray, so that they look rounded.
    for name, ground in (('picture_window', '#FAF2DF'), ('tray_window', 'url(#walnut-window)')):
        add(name, 320, 320, '<path d="M0 0H320V320H0ZM56 0A56 56 0 0 0 0 56V264A56 56 0 0 0 56 320H264A56 56 0 0 0 320 264'
            f'V56A56 56 0 0 0 264 0Z" fill="{ground}" fill-rule="evenodd"/>' + rim(0, 0, 320, 320, 56, 10, 'hollow-rim'))

    # In the play menu the games are the halves of a large tile. A pressed half is a white shape, which is tinted.
    add('choice_tile', 320, 320, box(36, 40, 320, 320, 114, fill='#04171A', opacity=.55, filter='url(#blur-14)')
        + raised(320, 320, 114, 24, '#FBF2DF', '#3F2415', 'rim', 12))
    add('choice_upper', 240, 240, '<path d="M114 0H126A114 114 0 0 1 240 114V240H0V114A114 114 0 0 1 114 0Z" fill="#fff"/>')
    add('choice_lower', 240, 240, '<path d="M114 240H126A114 114 0 0 0 240 126V0H0V126A114 114 0 0 0 114 240Z" fill="#fff"/>')
    add('choice_single', 240, 240, box(0, 0, 240, 240, 114, fill='#fff'))
    add('choice_back', 580, 1160, placed(face_down(), 290, 580, 2.9))

    for name, tiles in (('bone', BONE), ('ebony', EBONY)):
        add(f'tiles_{name}', 640, 604, placed(face_up(5, 4, tiles), 150, 296, 1.46) + placed(face_up(6, 1, tiles), 476, 296, 1.46))

    add('header', 2048, 300, '<rect y="300" width="2048" height="48" fill="url(#fall)"/>' + rail(300)
        + RAIL_LINE.format(286, 290))
    add('toolbar', 2048, 392, rail(392) + RAIL_LINE.format(0, 4))
    add('banner_strip', 64, 64, '<rect width="64" height="64" fill="#1E1009"/>'
        '<rect y="60" width="64" height="4" fill="#FFD9A8" opacity=".14"/>')

    for name, width, height, corner, lip in (('score_card', 560, 208, 56, 10), ('result_card', 320, 320, 72, 14)):
        add(name, width, height, card(width, height, corner, lip, False))
        add(f'{name}_active', width, height, card(width, height, corner, lip, True))
        add(f'{name}_glow', width, height, glow(width, height, corner))
    add('boneyard_counter', 300, 208, hollow(3, 3, 294, 202, 53))

    add('tray', 480, 480, shadow(480, 480, 96, 30, 30)
        + raised(480, 480, 96, 20, 'url(#walnut)', '#1A0D06', 'rim-dark'))
    add('tray_hollow', 320, 320, hollow(3, 3, 314, 314, 65))
    add('tile_hollow', 236, 468, box(7, 6, 222, 456, 35, fill='#000', fill_opacity=.35, stroke='url(#hollow-rim)',
                                     stroke_width=5))
    add('shelf', 320, 288, shadow(320, 288, 64, 18, 14)
        + raised(320, 288, 64, 12, 'url(#walnut)', '#20110A', 'rim-dark'))

    add('hint_strip', 160, 104, box(0, 0, 160, 104, 52, fill='#0C2A30', opacity=.82))
    line = '<path d="M{0} {1}H{2}" stroke="{3}" stroke-width="{4}" stroke-linecap="round"/>'
    add('groove', 128, 20, line.format(6, 15, 122, '#fff', 6) + line.format(6, 10, 122, '#BFA071', 8)
        + line.format(6, 7.5, 122, '#826441', 3))
    add('pin', 40, 40, pin(20, 20, 20))
