"""The players' faces: twelve adults, drawn around the middle of a disc of 192 units and shown larger."""

from discs import icon
from materials import hollow, rim

SIDE = 320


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


# name: ground, what lies behind the head, and the person
PEOPLE = {
    'marta': ('#B9D2CC',
              shape('M-53-6C-60-58-30-80 2-80C38-80 60-54 53-4C52 16 54 28 46 42H-46C-54 28-52 14-53-6Z', '#B9B2A8'),
              bust('#F3C8A8', '#DDA988', '#8A3F52')
              + shape('M-41 2C-46-40-26-64 8-62C32-60 46-36 41 2C36-14 32-26 22-36C6-22-22-16-36-18C-38-12-40-6-41 2Z', '#D3CDC3')
              + glasses('#4A2C1C') + eyes() + smile()),
    'tomas': ('#E7C98C', '',
              ears('#A86C45') + bust('#B97C52', '#8F5A38', '#2C6F78') + collar('#225860')
              + shape('M-39-2C-34 6-30 10-20 9C-8 7 8 7 20 9C30 10 34 6 39-2V6C39 36 20 50 0 50S-39 36-39 6Z', '#2E2019')
              + shape('M-42-8C-51-52-30-76 2-76C36-76 50-50 42-8C37-20 37-28 31-36C14-30-16-30-31-38C-37-28-37-20-42-8Z', '#2E2019')
              + brows('#2E2019') + eyes('#22160F') + nose('#8F5A38') + grin('M-12 21Q0 32 12 21Z')),
    'amara': ('#F0CDB4',
              '<g fill="#2A1A14"><circle cx="0" cy="-34" r="52"/><circle cx="-38" cy="-14" r="28"/><circle cx="38" cy="-14" r="28"/>'
              '<circle cx="-30" cy="-52" r="26"/><circle cx="30" cy="-52" r="26"/></g>',
              bust('#8A5636', '#6B3F25', '#DDA035') + collar('#B97F22')
              + shape('M-38-14C-36-40-20-52 0-52S36-40 38-14C42-52 24-66 0-66S-42-52-38-14Z', '#2A1A14')
              + '<g fill="none" stroke="#F3C76A" stroke-width="4"><circle cx="-41" cy="20" r="8"/><circle cx="41" cy="20" r="8"/></g>'
              + brows('#2A1A14', 4.5) + eyes('#1C100B') + nose('#6B3F25') + grin()),
    'kenji': ('#BFD3E2', '',
              ears('#DDB083') + bust('#EBC49A', '#CF9F72', '#2F4A6E')
              + shape('M-22 46L0 74L22 46L14 42L0 58L-14 42Z', '#F2EADB')
              + shape('M-41-6C-50-46-32-72 2-72C36-72 50-46 41-6C38-16 38-24 34-32C18-42-6-44-24-34C-34-28-38-18-41-6Z', '#8E8C8B')
              + shape('M-41-6C-45-28-42-44-34-54C-36-40-36-22-36-14ZM41-6C45-28 42-44 34-54C36-40 36-22 36-14Z', '#BDBAB6')
              + brows('#77736F', 4.5) + glasses('#33302E', 12.5) + eyes() + nose('#CF9F72')
              + shape('M-15 19Q0 10 15 19Q8 20 0 17Q-8 20-15 19Z', '#A5A19D') + smile(path='M-9 25Q0 31 9 25')),
    'leila': ('#F3E1BE',
              shape('M-54 30C-66-40-40-84 2-84S64-40 54 30C54 44 48 56 40 62H-40C-48 56-54 44-54 30Z', '#A8465A'),
              shape(SHOULDERS, '#5E6D58') + shape('M-46 30C-40 62-20 76 4 76S44 62 48 28L36 8H-36Z', '#BC5A6C')
              + shape('M-34-16C-34-42-18-52 0-52S34-42 34-16V2C34 27 17 40 0 40S-34 27-34 2Z', '#E8B68E')
              + shape('M-35-8C-36-40-20-56 0-56S36-40 35-8C42-44 28-68 0-68S-42-44-35-8Z', '#BC5A6C')
              + line('M-40 40C-20 62 20 64 46 34', '#943B4E', 4)
              + brows('#3A2418', 4.5) + eyes('#2A1810') + cheeks('#D07A5E') + smile('#A3403A')),
    'erik': ('#C6D8BC', '',
             ears('#E2A98C') + bust('#F2C3A6', '#D99E80', '#A5382C')
             + line('M-52 72L-44 100M-26 64L-22 100M0 66V100M26 64L22 100M52 72L44 100', '#8A2A20', 4)
             + shape('M-41-4C-44-20-42-30-38-36C-38-22-36-14-35-8ZM41-4C44-20 42-30 38-36C38-22 36-14 35-8Z', '#EFEBE4')
             + cheeks('#DE7C62') + brows('#E4DED4', 6) + eyes() + nose('#D08F70')
             + shape('M-40-2C-35 8-28 12-18 11C-8 8 8 8 18 11C28 12 35 8 40-2V12C42 46 24 66 0 68C-24 66-42 46-40 12Z', '#F6F2EA')
             + shape('M-22 16C-14 9-5 11 0 15C5 11 14 9 22 16C14 22 6 22 0 19C-6 22-14 22-22 16Z', '#DDD6CA')
             + smile('#B4534A', 'M-8 26Q0 32 8 26')),
    'priya': ('#EFC9C4',
              shape('M-44 34C-56-20-50-70 2-70S56-20 44 34L34 44H-34Z', '#241712') + '<circle cx="20" cy="-72" r="20" fill="#241712"/>',
              bust('#C58B5E', '#9F693F', '#2F7A5B')
              + shape('M-86 110C-84 82-70 66-50 58C-20 66 14 84 34 112H-86Z', '#E0A83A') + line('M-48 60C-18 68 16 86 36 112', '#B97F22', 5)
              + shape('M-40 4C-46-38-30-62 0-62S46-38 40 4C36-18 26-36 2-50C-22-36-36-18-40 4Z', '#2E1D16')
              + line('M6-58C22-50 34-36 38-14', '#8C8078', 4)
              + '<circle cx="0" cy="-24" r="4" fill="#B83A2C"/><circle cx="-40" cy="16" r="4.5" fill="#F3C76A"/><circle cx="40" cy="16" r="4.5" fill="#F3C76A"/>'
              + brows('#2E1D16', 4.5) + eyes('#1F120C') + nose('#9F693F') + smile('#9C3B32')),
    'diego': ('#F4DE9B', '',
              ears('#C78D60') + bust('#DBA476', '#B87E51', '#D9674A') + collar('#B54F35')
              + shape('M-38 2C-34 12-28 16-18 15C-8 13 8 13 18 15C28 16 34 12 38 2C38 30 19 44 0 44S-38 30-38 2Z', '#8E6242', opacity=.45)
              + '<g fill="#3B2417"><circle cx="-30" cy="-44" r="17"/><circle cx="-10" cy="-56" r="19"/><circle cx="14" cy="-57" r="19"/>'
              '<circle cx="32" cy="-43" r="16"/><circle cx="-38" cy="-28" r="11"/><circle cx="39" cy="-28" r="11"/><circle cx="2" cy="-44" r="16"/>'
              '<circle cx="-18" cy="-40" r="12"/><circle cx="21" cy="-40" r="12"/></g>'
              + brows('#3B2417', 5.5) + eyes('#22140C') + nose('#B87E51') + grin()),
    'mei': ('#C5E0CF',
            shape('M-48 40C-58-34-44-78 0-78S58-34 48 40C38 48-38 48-48 40Z', '#1F1B22'),
            bust('#F4D0AC', '#DAAC84', '#8D78B4') + collar('#74609B')
            + shape('M-41 10C-46-40-30-66 0-66S46-40 41 10C38-4 37-12 36-20C14-25-14-25-36-20C-37-12-38-4-41 10Z', '#2C2630')
            + cheeks('#E58E7C') + brows('#2C2630', 4, 'M-24-13Q-17-16-10-14M10-14Q17-16 24-13') + eyes('#1E1716', 0) + smile('#B4483F')),
    'fiona': ('#C9DBE6',
              shape('M-50 46C-64 10-60-78 0-80S64 10 50 46C56 62 40 74 28 66L20 40H-20L-28 66C-40 74-56 62-50 46Z', '#B4522A'),
              bust('#F8D5BC', '#E2AE90', '#3E6B4A') + shape('M-20 46C-16 62 16 62 20 46L15 42C10 54-10 54-15 42Z', '#F1E7D2')
              + shape('M-40 6C-48-38-28-66 4-64C34-62 46-36 40 6C38-12 32-30 20-44C4-28-18-22-32-24C-36-14-39-4-40 6Z', '#CF6A36')
              + '<g fill="#D68A62"><circle cx="-26" cy="8" r="2"/><circle cx="-20" cy="12" r="2"/><circle cx="-29" cy="14" r="2"/>'
              '<circle cx="26" cy="8" r="2"/><circle cx="20" cy="12" r="2"/><circle cx="29" cy="14" r="2"/></g>'
              + brows('#A84F28', 4.5) + eyes('#2B3B34') + nose('#E2AE90') + grin('M-12 20Q0 32 12 20Z')),
    'kofi': ('#D5CBE0', '',
             ears('#5E3B28') + bust('#714A33', '#53331F', '#B5803A') + shape('M-20 46L0 84L20 46L14 42L0 62L-14 42Z', '#F2EADB')
             + shape('M-41 0C-44-16-42-26-38-32C-37-20-36-12-35-6ZM41 0C44-16 42-26 38-32C37-20 36-12 35-6Z', '#DAD5CE')
             + shape('M-44-26C-52-62-28-80 4-78C38-76 52-56 45-28C30-38-18-40-44-26Z', '#5B6B74')
             + shape('M-50-22C-46-36-18-42 6-40C30-38 46-32 50-24C34-30-20-32-50-22Z', '#45535B')
             + brows('#DAD5CE', 5) + eyes('#160C07') + nose('#4B2D1B')
             + shape('M-15 20C-10 14-4 15 0 17C4 15 10 14 15 20C17 34 10 48 0 49C-10 48-17 34-15 20Z', '#E4DFD8')
             + smile('#8A3D33', 'M-7 25Q0 30 7 25')),
    'arjun': ('#EBD6B0', '',
              ears('#B47B4F') + bust('#C98F62', '#A26B41', '#EDE3CF') + collar('#D5C7AB')
              + shape('M-39-6C-34 6-30 10-20 9C-8 7 8 7 20 9C30 10 34 6 39-6V8C40 42 22 62 0 62S-40 42-39 8Z', '#33251D')
              + shape('M-44-18C-58-56-34-88 2-88S60-56 44-18C30-38 14-44 0-44S-30-38-44-18Z', '#2C5F8A')
              + line('M-42-26C-30-52 0-62 30-80M-46-46C-34-64-14-74 8-86M42-26C32-44 18-54 2-62', '#1F4769', 4.5)
              + shape('M-14-45C-8-52 8-52 14-45C8-43-8-43-14-45Z', '#E9B244')
              + brows('#33251D', 5.5) + eyes('#1F130C') + nose('#A26B41') + grin('M-12 21Q0 31 12 21Z')),
}


def draw(add):
    scale = SIDE / 192
    for name, (ground, behind, person) in PEOPLE.items():
        add(f'avatar_{name}', SIDE, SIDE,
            f'<clipPath id="disc"><circle r="96"/></clipPath><g transform="translate({SIDE / 2:g} {SIDE / 2:g}) scale({scale:.4f})">'
            f'<g clip-path="url(#disc)"><circle r="97" fill="{ground}"/>{behind}{person}</g></g>')
    # Its shadow falls outside only, so that no face is dimmed.
    outer = 'M{0} {1}a168 168 0 0 1 0 336a168 168 0 0 1 0-336Z'
    add('avatar_ring', SIDE, SIDE,
        f'<path d="{outer.format(168, 0)}{outer.format(160, -8)}" fill="#0E0603" fill-rule="evenodd" opacity=".5"/>'
        + rim(-8, -8, SIDE + 16, SIDE + 16, 168, 15, 'brass-line'))
    add('avatar_pencil', 88, 88, '<circle cx="48" cy="48" r="42" fill="#163857"/>'
        '<circle cx="44" cy="44" r="40" fill="url(#b-blue)" stroke="#FFFAEC" stroke-width="6"/>' + icon('edit', 20, 20, 48))
    add('seat_empty', SIDE, SIDE, hollow(-5, -5, SIDE + 10, SIDE + 10, 165) + icon('person', 85, 81, 150, '#7A6350'))
