"""Buttons and the controls of forms and lists."""

from materials import BUTTONS, box, hollow, pin, raised, rim, shadow, tick

INK_SHADOW = '#3A2114'


def button(width, height, corner, lip, colour):
    edge = BUTTONS[colour][2]
    return (shadow(width, height, corner, lip * 1.5, 7, INK_SHADOW)
            + raised(width, height, corner, lip, f'url(#b-{colour})', edge, 'rim-button'))


def pressed(width, height, corner, lip, colour):
    """A pressed button: its face covers most of the lip and is in shadow."""
    _, dark, edge = BUTTONS[colour]
    way = round(lip * .72)
    return (box(lip, lip, width, height, corner, fill=edge) + box(way, way, width, height, corner, fill=dark)
            + rim(way, way, width, height, corner, 8, 'hollow-rim'))


def disabled(width, height, corner, lip):
    return (box(lip, lip, width, height, corner, fill='#E6D8BC')
            + box(lip + 3, lip + 3, width - 6, height - 6, corner - 3, fill='none', stroke='#CDB994', stroke_width=6))


def knob(side):
    r = side / 2
    return (f'<circle cx="{r + 6:g}" cy="{r + 6:g}" r="{r:g}" fill="#2A170D" opacity=".6"/>'
            f'<circle cx="{r:g}" cy="{r:g}" r="{r:g}" fill="url(#ivory)"/>' + rim(0, 0, side, side, r, 6, 'rim')
            + pin(r, r, side * .115))


def draw(add):
    for kind, (width, height, corner, lip) in {
        'button': (200, 244, 60, 14),
        'button_small': (144, 172, 42, 10),
        'button_round': (160, 160, 80, 10),
    }.items():
        for colour in BUTTONS:
            add(f'{kind}_{colour}', width, height, button(width, height, corner, lip, colour))
            add(f'{kind}_{colour}_pressed', width, height, pressed(width, height, corner, lip, colour))
        add(f'{kind}_disabled', width, height, disabled(width, height, corner, lip))
    add('button_waiting', 200, 244, hollow(3, 3, 194, 238, 57))

    cross = '<path d="M150 53l25 25m0-25l-25 25" stroke="#FFFAEC" stroke-width="11" stroke-linecap="round"/>'
    for name, colour, sign in (('on', '#286E43', tick(30, 28, 76, '#FFFAEC')), ('off', '#83776A', cross)):
        add(f'toggle_{name}', 228, 132, box(0, 0, 228, 132, 66, fill=colour) + rim(0, 0, 228, 132, 66, 8, 'hollow-rim') + sign)
    add('toggle_knob', 104, 104, knob(104))

    add('segments', 256, 156, hollow(3, 3, 250, 150, 55, '#DFCDAB'))
    add('segment_chosen', 192, 128, box(8, 8, 192, 128, 45, fill='#0F3038') + box(0, 0, 192, 128, 45, fill='#1D525B')
        + rim(0, 0, 192, 128, 45, 5, 'rim-button'))

    check_box = hollow(4, 4, 116, 116, 29, '#FFFDF6', 8)
    add('check_box', 124, 124, check_box)
    add('check_box_ticked', 124, 124, check_box + tick(10, 10, 104, '#286E43'))
    add('text_field', 256, 164, hollow(4, 4, 248, 156, 46, '#FFFDF6', 8))

    add('slider_track', 128, 48, hollow(3, 3, 122, 42, 21, '#D3BE97'))
    add('slider_fill', 128, 48, box(0, 0, 128, 48, 24, fill='#286E43') + rim(0, 0, 128, 48, 24, 6, 'hollow-rim'))
    add('slider_knob', 104, 104, knob(104))

    add('progress_track', 160, 64, hollow(3, 3, 154, 58, 29))
    add('progress_fill', 128, 44, box(0, 0, 128, 44, 22, fill='url(#b-gold)')
        + box(14, 8, 100, 9, 4.5, fill='#fff', opacity=.45) + rim(0, 0, 128, 44, 22, 4, 'rim-button'))
    add('scroll_bar', 16, 64, box(0, 0, 16, 64, 8, fill='#fff'))

    add('list_row_chosen', 160, 176, box(7, 7, 160, 176, 40, fill='#0F3038') + box(0, 0, 160, 176, 40, fill='#1D525B')
        + rim(0, 0, 160, 176, 40, 5, 'rim-button'))
    add('hairline', 16, 4, '<rect width="16" height="4" fill="#D9C7A3"/>')

    add('badge', 84, 84, '<circle cx="47" cy="47" r="40" fill="#4A130A"/>'
        '<circle cx="42" cy="42" r="39" fill="#C1402B" stroke="#FFFAEC" stroke-width="6"/>')
