"""Plain white shapes that the program tints, stretches and scatters."""

from materials import box


def draw(add):
    add('white', 16, 16, '<rect width="16" height="16" fill="#fff"/>')
    add('rounded', 160, 160, box(0, 0, 160, 160, 56, fill='#fff'))
    add('circle', 256, 256, '<circle cx="128" cy="128" r="126" fill="#fff"/>')
    add('shadow_soft', 256, 256, box(0, 0, 256, 256, 64, fill='#000', filter='url(#blur-30)'))
    add('glow_soft', 256, 256, box(0, 0, 256, 256, 64, fill='#fff', filter='url(#blur-30)'))
