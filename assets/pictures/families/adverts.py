"""Advertisements for invented products, which the simulated advertising library shows.

Each has a still life on a ground of one colour, which fits any shape of screen, and a banner with words.
"""

from features import line, shape
from materials import box
from pieces import moved, solid
from scenes import sparkle

SIDE = 1280


def glow(x, y, r, colour):
    return f'<circle cx="{x}" cy="{y}" r="{r}" fill="{colour}"/>'


def steam(x, y, size):
    return moved(line('M0 0C-40-40 40-70 0-120C-26-156 14-180 6-206', '#fff', 22), x, y, size).replace('fill="none"', 'fill="none" opacity=".75"')


def tea():
    pot = 'M-190-70C-190-190 190-190 190-70C236 20 210 150 110 190H-110C-210 150-236 20-190-70Z'
    spout = 'M180 40C270 30 260-70 330-96L368-66C330-30 340 100 196 120Z'
    handle = 'M-196-50C-330-110-360 110-206 100'
    lid = 'M-128-136C-110-206 110-206 128-136Z'
    dots = ''.join(glow(x, y, r, '#F7E3BC') for x, y, r in ((-120, -20, 18), (-40, 30, 22), (60, -10, 18), (130, 60, 20), (-100, 96, 20),
                                                           (20, 120, 18), (-10, -70, 14), (110, -76, 13)))
    cup = ('M-120-60H120C116 30 70 86 0 86S-116 30-120-60Z')
    saucer = '<ellipse cx="10" cy="98" rx="176" ry="30" fill="#A98A5C"/><ellipse cy="88" rx="176" ry="30" fill="#FFFAEC"/>'
    full = ('<ellipse cy="-60" rx="120" ry="24" fill="#FFFAEC"/><ellipse cy="-56" rx="102" ry="17" fill="#A4572A"/>')
    leaf = solid('M0 0C-10-70 50-120 130-110C130-40 80 10 0 0Z', '#5E8F5A', '#2F5A38', 9) + line('M14-12C40-50 70-74 104-92', '#CFE3B8', 5)
    return (glow(0, -40, 520, '#F8DCA0')
            + '<ellipse cx="40" cy="330" rx="560" ry="70" fill="#C98F54"/><ellipse cx="20" cy="312" rx="560" ry="70" fill="#E0AC6C"/>'
            + line(handle, '#7D2A20', 46).replace('fill="none"', 'fill="none" transform="translate(-60 112)"')
            + line(handle, '#B8442F', 42).replace('fill="none"', 'fill="none" transform="translate(-72 100)"')
            + moved(solid(spout, '#B8442F', '#7D2A20', 14), -72, 100) + moved(solid(pot, '#C94F37', '#7D2A20', 18) + dots, -72, 100)
            + moved(solid(lid, '#E9B244', '#8E5F1B', 12) + solid('M-24-210A24 24 0 1 1 24-210A24 24 0 1 1-24-210Z', '#E9B244', '#8E5F1B', 8), -72, 108)
            + moved(saucer + solid(cup, '#3C7C86', '#1D4A52', 14) + full, 330, 230, 1.02)
            + line('M446 200C520 190 520 280 420 276', '#3C7C86', 24) + steam(300, 120, 1) + steam(366, 130, .8) + steam(292, -40, .9)
            + moved(leaf, -440, 300, 1.1, -14) + moved(leaf, -396, 318, .8, 30))


def boat(colour, fold, dark):
    hull = 'M-190-20L-96-4H96L190-20L110 96H-110Z'
    return (solid('M0-170L104 0H-104Z', colour, dark, 9) + shape('M0-170L104 0H0Z', fold) + solid(hull, colour, dark, 11)
            + shape('M0 0L190-20L110 96H0Z', fold) + shape('M-190-20L-96-4L-110 96Z', fold, opacity=.5))


def waves(y, colour, phase=0):
    crest = ''.join(f'Q{x + 40} {y - 34} {x + 80} {y}T{x + 160} {y}' for x in range(-720 + phase, 640, 160))
    return f'<path d="M{-720 + phase} {y}{crest}V{y + 190}H{-720 + phase}Z" fill="{colour}"/>'


def regatta():
    rope = line('M-560-420Q0-190 560-420', '#6E4429', 7)
    flags = ''.join(moved(shape('M-36 0H36L0 84Z', ('#C94F37', '#E9B244', '#FFFAEC', '#3E7F5A')[i % 4]), x, -305 - .00037 * x * x, 1, -x * .041)
                    for i, x in enumerate(range(-460, 461, 115)))
    pond = '<clipPath id="pond"><circle r="560"/></clipPath><g clip-path="url(#pond)">{}</g>'
    return (pond.format(glow(0, 0, 560, '#DDF0EE') + glow(250, -190, 90, '#FFE08C') + waves(60, '#8CC4CC')
                        + moved(boat('#E9B244', '#CB9230', '#8E5F1B'), 300, 80, .8, 5)
                        + waves(130, '#5FA6B4', 60) + moved(boat('#FFFAEC', '#E6D8BC', '#8A6A42'), -130, 130, 1.35, -6)
                        + waves(230, '#3D8798', 20) + moved(boat('#C94F37', '#A23B27', '#642014'), 250, 270, 1, 7) + waves(340, '#2A6A7C', 90)
                        + '<rect x="-600" y="420" width="1200" height="200" fill="#2A6A7C"/>') + rope + flags)


def ball(colour, dark, light):
    threads = ''.join(line(path, light if i % 2 else dark, 9) for i, path in enumerate(
        ('M-110-60C-40-130 70-120 120-40', 'M-136-10C-50-110 90-90 138 10', 'M-136 40C-50-60 80-50 124 66', 'M-110 86C-40 0 50 10 92 106',
         'M-60-122C-120-30-110 60-50 126', 'M-10-138C-70-40-60 60 6 138')))
    return solid('M-140 0A140 140 0 1 1 140 0A140 140 0 1 1-140 0Z', colour, dark, 13) + threads


def wool():
    curls = ''.join(glow(x, y, r, '#FFFAEC') for x, y, r in (
        (-190, 30, 110), (190, 30, 110), (-230, 150, 110), (230, 150, 110), (-120, 220, 130), (120, 220, 130), (0, 120, 210), (0, 240, 120)))
    shade = curls.replace('#FFFAEC', '#CDB994')
    ears = solid('M-120-120C-210-150-290-120-300-70C-250-40-170-50-110-70Z', '#5B463A', '#2F2019', 9) + solid(
        'M120-120C210-150 290-120 300-70C250-40 170-50 110-70Z', '#5B463A', '#2F2019', 9)
    face = solid('M-130-110C-130-190 130-190 130-110C130 10 80 110 0 110S-130 10-130-110Z', '#6B5345', '#2F2019', 12)
    look = (glow(-52, -50, 14, '#1C120D') + glow(52, -50, 14, '#1C120D') + glow(-47, -55, 5, '#fff') + glow(57, -55, 5, '#fff')
            + line('M-20 30Q0 46 20 30M0 38V58M-22 70Q0 86 22 70', '#2F2019', 9) + glow(-88, 4, 22, '#C4806A').replace('/>', ' opacity=".45"/>')
            + glow(88, 4, 22, '#C4806A').replace('/>', ' opacity=".45"/>'))
    hat = (solid('M-140-150C-140-330 140-330 140-150Z', '#C94F37', '#7D2A20', 12)
           + line('M-70-176L-40-276M0-176V-286M70-176L40-276', '#E98A6E', 12)
           + solid('M-156-186H156A20 20 0 0 1 176-166V-138A20 20 0 0 1 156-118H-156A20 20 0 0 1-176-138V-166A20 20 0 0 1-156-186Z', '#FFFAEC', '#A98A5C', 10)
           + solid('M-52-312A52 52 0 1 1 52-312A52 52 0 1 1-52-312Z', '#FFFAEC', '#A98A5C', 9))
    scarf = (solid('M-170 90Q0 180 170 90L186 150Q0 246-186 150Z', '#3C7C86', '#1D4A52', 11)
             + solid('M60 180L150 160L176 360L84 372Z', '#3C7C86', '#1D4A52', 11) + line('M90 232L158 220M98 286L166 274M106 336L172 326', '#BFE0E2', 14))
    needle = ('<g transform="translate({} {}) rotate({})"><rect x="-7" y="-250" width="22" height="420" rx="8" fill="#8E5F1B"/>'
              '<rect x="-11" y="-254" width="22" height="420" rx="8" fill="#E9B244"/><circle cy="-262" r="24" fill="#C94F37"/></g>')
    flakes = ''.join(sparkle(x, y, size).replace('#FFE6A3', '#fff') for x, y, size in ((-430, -250, 1.6), (-340, -400, 1), (420, -300, 1.5), (330, -430, .9),
                                                                                 (500, -80, 1.1), (-500, -40, 1.1)))
    return (glow(0, -20, 540, '#E7EEF2') + flakes + moved(shade, 14, 24) + curls + moved(ears + face + look + hat, 0, -40) + scarf
            + needle.format(-380, 330, -24) + needle.format(-300, 340, 16) + moved(ball('#D79B32', '#8E5F1B', '#F5CF7C'), -350, 400, 1.05)
            + moved(ball('#8573AD', '#4C3D73', '#B9ABD8'), 370, 420, .95) + moved(ball('#B9657C', '#733548', '#E3A3B4'), -110, 470, .75))


def hotel():
    windows = ''.join(f'<rect x="{x}" y="{y}" width="44" height="60" rx="20" fill="#FFE08C"/>'
                      for x, y in ((-6, 130), (84, 130), (174, 130), (84, 236), (174, 236)))
    house = (solid('M-40 90H260V330H-40Z', '#F4E8CF', '#A98A5C', 12) + solid('M-80 96L20 0H200L300 96Z', '#8A3F52', '#4E1F2C', 12) + windows
             + solid('M-16 330V260A30 30 0 0 1 44 260V330Z', '#2C6F78', '#133A42', 5) + solid('M176-20V-90H220V-20Z', '#A98A5C', '#5E3C12', 7))
    tower = 'M-74-260H74L108 330H-108Z'
    stripes = ''.join(shape(path, '#C94F37') for path in ('M-80-170H80L86-70H-86Z', 'M-92 30H92L98 130H-98Z', 'M-104 230H104L108 330H-108Z'))
    lamp = (solid('M-92-270H92V-240H-92Z', '#3A2519', '#140B07', 8) + '<rect x="-54" y="-370" width="108" height="102" rx="8" fill="#FFE9A8"/>'
            + line('M-54-370V-270M0-370V-270M54-370V-270', '#3A2519', 8) + solid('M-74-370C-50-440 50-440 74-370Z', '#C94F37', '#7D2A20', 9)
            + glow(0, -436, 15, '#E9B244'))
    beam = ('<linearGradient id="beam"><stop offset="0" stop-color="#FFE9A8" stop-opacity=".75"/><stop offset="1" stop-color="#FFE9A8" stop-opacity="0"/>'
            '</linearGradient><path d="M-200-320L430-560V-160Z" fill="url(#beam)"/>')
    rock = solid('M-520 390C-470 300-380 330-320 300C-200 260 160 290 260 290C380 300 420 350 500 400Z', '#5B6B74', '#2B363C', 12)
    sky = ''.join(sparkle(x, y, size) for x, y, size in ((-420, -220, .8), (-340, -420, 1.1), (60, -470, .8), (380, 20, .8), (-470, 40, .6), (430, -230, .5)))
    sea = '<clipPath id="sea"><circle r="560"/></clipPath><g clip-path="url(#sea)">{}</g>'
    moon = glow(330, -330, 74, '#FFF3CF') + glow(362, -350, 66, '#35507A')
    return sea.format(glow(0, 0, 560, '#35507A') + moon + sky + beam + moved(rock, 0, 0) + moved(house, 40, -20)
                      + moved(solid(tower, '#FFFAEC', '#A98A5C', 14) + stripes + lamp, -200, -10)
                      + waves(388, '#2F7F9A') + waves(446, '#23637C', 70) + '<rect x="-600" y="520" width="1200" height="100" fill="#23637C"/>')


def letters(text, x, y, size, colour, weight=800, anchor='start'):
    return (f'<text x="{x}" y="{y}" font-family="Manrope" font-size="{size}" font-weight="{weight}" text-anchor="{anchor}" '
            f'fill="{colour}">{text}</text>')


# name: picture, ground, ink, button, how the picture lies in the banner, and the banner's words
ADVERTS = {
    'tea': (tea, '#F3E3C3', '#5A2A1E', '#B8442F', (232, 150, .36), ('Quillbrook Tea', 'Put the kettle on.', 'Have a cup')),
    'regatta': (regatta, '#BFE0E4', '#17495A', '#2A6A7C', (232, 132, .34), ('Puddlewick Regatta', 'Fold a boat. Win the pond.', 'Join in')),
    'wool': (wool, '#C9D8E2', '#3A2B4C', '#B8442F', (232, 146, .31), ('Thimblewool', 'Winter is coming. So are mittens.', 'Warm up')),
    'hotel': (hotel, '#22365A', '#FFF3CF', '#C94F37', (232, 152, .29), ('Hotel Gullshead', 'Every room sees the sea.', 'Stay a night')),
}


def draw(add):
    for name, (picture, ground, ink, button, (x, y, size), (title, words, act)) in ADVERTS.items():
        add(f'ad_{name}', SIDE, SIDE, moved(picture(), SIDE / 2, SIDE / 2))
        add(f'ad_{name}_banner', 1792, 280,
            f'<clipPath id="strip"><rect width="1792" height="280" rx="28"/></clipPath><g clip-path="url(#strip)">'
            f'<rect width="1792" height="280" fill="{ground}"/>{moved(picture(), x, y, size)}</g>'
            + letters(title, 460, 130, 86, ink) + letters(words, 462, 208, 54, ink, 600)
            + box(1398, 86, 350, 116, 58, fill='#04171A', opacity=.35) + box(1390, 76, 350, 116, 58, fill=button)
            + letters(act, 1565, 151, 49, '#FFFAEC', anchor='middle'))
