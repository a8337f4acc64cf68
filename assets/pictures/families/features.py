"""The parts of faces, drawn around the middle of a disc of 192 units."""


def eyes(colour='#2A1C13', y=-4, apart=16):
    return (f'<circle cx="{-apart}" cy="{y}" r="4.6" fill="{colour}"/><circle cx="{apart}" cy="{y}" r="4.6" fill="{colour}"/>')


def brows(colour, width=5, path='M-25-18Q-17-23-9-19M9-19Q17-23 25-18'):
    return f'<path d="{path}" fill="none" stroke="{colour}" stroke-width="{width}" stroke-linecap="round"/>'


def line(path, colour, width=4):
    return (f'<path d="{path}" fill="none" stroke="{colour}" stroke-width="{width}" stroke-linecap="round" '
            'stroke-linejoin="round"/>')


def shape(path, colour, **more):
    return f'<path d="{path}" fill="{colour}"' + ''.join(f' {k.replace("_", "-")}="{v}"' for k, v in more.items()) + '/>'


def smile(colour='#A34A3C', path='M-12 21Q0 31 12 21'):
    return line(path, colour, 5)


def grin(path='M-13 19Q0 33 13 19Z'):
    return shape(path, '#FFF6E6')


def nose(colour):
    return line('M-3 7Q0 10 3 7', colour)


def glasses(colour, r=13.5, y=-3):
    lens = f'<circle cx="{{}}" cy="{y}" r="{r}" fill="#fff" fill-opacity=".3" stroke="{colour}" stroke-width="4"/>'
    return lens.format(-17) + lens.format(17) + line(f'M-4 {y - 2}Q0 {y - 5} 4 {y - 2}', colour)


def ears(colour):
    return f'<circle cx="-40" cy="-3" r="9" fill="{colour}"/><circle cx="40" cy="-3" r="9" fill="{colour}"/>'


def cheeks(colour, opacity=.35):
    return (f'<g fill="{colour}" opacity="{opacity}"><circle cx="-25" cy="12" r="8"/><circle cx="25" cy="12" r="8"/></g>')


FACE = 'M-38-20C-38-50-21-60 0-60S38-50 38-20V2C38 29 19 43 0 43S-38 29-38 2Z'
SHOULDERS = 'M-86 110C-84 64-46 48 0 48S84 64 86 110Z'


def bust(skin, shade, clothes):
    """Shoulders, neck and the bare face."""
    return shape(SHOULDERS, clothes) + shape('M-16 14H16V48C11 60-11 60-16 48Z', shade) + shape(FACE, skin)


def collar(colour):
    return shape('M-26 47C-22 68 22 68 26 47L18 40C14 58-14 58-18 40Z', colour)
