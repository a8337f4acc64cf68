"""The players' faces: adults of all ages and origins. Every opponent has one of these heads in other colours."""

import re

from discs import icon
from features import SHOULDERS, brows, bust, cheeks, collar, ears, eyes, glasses, grin, line, nose, shape, smile
from materials import hollow, rim

SIDE = 320

# name: ground, drawing behind the head, and the person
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
              + '<circle cx="0" cy="-24" r="4" fill="#B83A2C"/>'
              '<circle cx="-40" cy="16" r="4.5" fill="#F3C76A"/><circle cx="40" cy="16" r="4.5" fill="#F3C76A"/>'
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
    'aylin': ('#F0D3C0',
              shape('M-50 60C-66 44-54 26-58 6C-64-46-38-82 0-82S64-46 58 6C54 26 66 44 50 60C40 70 26 64 24 54H-24C-26 64-40 70-50 60Z', '#5A3522'),
              bust('#EBBE98', '#D09B74', '#C4573E') + shape('M-28 50C-22 72 22 72 28 50L16 42H-16Z', '#EBBE98')
              + shape('M-41 6C-47-38-30-68 0-68S47-38 41 6C36-16 30-36 0-52C-30-36-36-16-41 6Z', '#74472D')
              + line('M-38-42C-20-64 20-64 38-42', '#E9B244', 9)
              + brows('#4A2C1C', 4.5) + eyes() + nose('#D09B74') + cheeks('#DE7C62') + smile('#A8403A')),
    'bruno': ('#CFDDE0', '',
              ears('#D69B78') + bust('#E9B592', '#C98E6A', '#3F6E52') + shape('M-20 46L0 78L20 46L14 42L0 60L-14 42Z', '#F2EADB')
              + shape('M-42 2C-46-14-44-26-39-34C-38-22-37-12-36-4ZM42 2C46-14 44-26 39-34C38-22 37-12 36-4Z', '#5B4636')
              + '<path d="M-22-44Q-14-52-2-53" fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round" opacity=".45"/>'
              + brows('#5B4636', 6.5) + eyes() + nose('#C98E6A') + cheeks('#D2694F')
              + shape('M-26 22C-20 9-7 9 0 14C7 9 20 9 26 22C17 26 6 25 0 21C-6 25-17 26-26 22Z', '#5B4636')
              + smile('#A34A3C', 'M-7 30Q0 35 7 30')),
    'carmen': ('#F2D9A8',
               shape('M-54 20C-68-34-46-80 0-80S68-34 54 20C50 40 36 42 30 32H-30C-36 42-50 40-54 20Z', '#33211B'),
               bust('#D9A274', '#B77F52', '#7A2F45') + shape('M-34 50C-24 76 24 76 34 50L16 42H-16Z', '#D9A274')
               + ''.join(f'<circle cx="{x}" cy="{y}" r="4.6" fill="#FFF6E6"/>'
                         for x, y in ((-24, 55), (-17, 62), (-9, 66), (0, 68), (9, 66), (17, 62), (24, 55)))
               + shape('M-42 8C-50-36-30-68 6-67C36-66 48-38 42 8C40-12 34-28 16-44C2-26-28-18-35-14C-39-6-41 0-42 8Z', '#4A3027')
               + brows('#33211B', 5) + eyes('#22140C') + nose('#B77F52') + smile('#B32F33', 'M-13 20Q0 33 13 20')),
    'dana': ('#D3D6EA', '',
             ears('#EDBB9C') + bust('#F6CDB0', '#DDA786', '#2F4A6E') + line('M-62 72C-30 84 30 84 62 72M-78 92C-34 106 34 106 78 92', '#F2EADB', 5)
             + collar('#263C5A')
             + shape('M-42-2C-54-48-34-77 2-77C42-77 52-46 42-4C41-14 39-22 35-30C20-26-8-32-20-46C-24-32-36-22-42-2Z', '#C9A66B')
             + line('M-20-48C-16-58-8-66 4-70', '#AD8A50', 4) + '<circle cx="-41" cy="16" r="4" fill="#F3C76A"/><circle cx="41" cy="16" r="4" fill="#F3C76A"/>'
             + glasses('#B03B30', 13.5) + eyes() + nose('#DDA786') + smile()),
    'emeka': ('#BEDCD2', '',
              ears('#6B4229') + bust('#7E5136', '#5F3A23', '#E0A83A') + collar('#B98524') + line('M-12 70V90M12 70V90', '#FFF6E6', 4.5)
              + shape('M-39-12C-40-26-40-36-37-44L-33-40V-20ZM39-12C40-26 40-36 37-44L33-40V-20Z', '#3B2519')
              + shape('M-38-34C-42-56-42-70-38-78C-30-90 30-90 38-78C42-70 42-56 38-34C34-44 28-47 18-48H-18C-28-47-34-44-38-34Z', '#1E1512')
              + brows('#1E1512', 5) + eyes('#140B07') + nose('#5F3A23') + grin()),
    'freya': ('#CFE3C4',
              shape('M-45 24C-58-38-42-78 0-78S58-38 45 24Z', '#D3A14C'),
              bust('#FAD9C0', '#E4B294', '#41718F') + collar('#345D77')
              + ''.join(f'<circle cx="{side * x}" cy="{y}" r="{r}" fill="{colour}"/>' for side in (-1, 1) for x, y, r, colour in
                        ((45, 20, 10, '#D3A14C'), (48, 35, 10.5, '#E8BE6E'), (49, 51, 10, '#D3A14C'), (47, 66, 9, '#E8BE6E'),
                         (45, 78, 5, '#B03B30'), (44, 88, 7, '#D3A14C')))
              + shape('M-42 8C-48-38-30-67 0-67S48-38 42 8C38-12 33-28 22-40C6-30-16-28-30-34C-36-22-39-8-42 8Z', '#E8BE6E')
              + cheeks('#EC8E78') + brows('#B98A3C', 4.5) + eyes('#27414E') + nose('#E4B294') + grin('M-12 20Q0 32 12 20Z')),
    'goran': ('#E2D3C3', '',
              ears('#DCA684') + bust('#EDBE9C', '#CF9872', '#4A5A68') + shape('M-7 58H7L12 104H-12Z', '#B03B30')
              + shape('M-18 42L-34 54L-14 78L0 60L14 78L34 54L18 42L0 60Z', '#F6F0E4')
              + shape('M-38 2C-34 12-28 16-18 15C-8 13 8 13 18 15C28 16 34 12 38 2C38 30 19 44 0 44S-38 30-38 2Z', '#7D5B45', opacity=.4)
              + shape('M-42-8C-52-46-38-73-4-77C36-79 50-52 42-8C39-18 38-26 34-36C18-34-2-38-16-52C-22-42-32-36-36-30C-39-22-40-14-42-8Z', '#4B3324')
              + brows('#4B3324', 6) + eyes() + nose('#CF9872') + smile('#9C4639')),
    'hana': ('#F1C9C9',
             '<g fill="#C9C5C0"><circle cx="-36" cy="-28" r="20"/><circle cx="36" cy="-28" r="20"/><circle cx="-43" cy="-6" r="13"/>'
             '<circle cx="43" cy="-6" r="13"/></g>',
             bust('#F0CBA4', '#D3A478', '#5B7F7A') + shape('M-34 52C-30 38 30 38 34 52C30 72-30 72-34 52Z', '#C4573E')
             + shape('M8 60L30 66L26 98L8 92Z', '#A8442F')
             + '<g fill="#DEDAD4"><circle cx="-32" cy="-42" r="17"/><circle cx="-14" cy="-56" r="19"/><circle cx="10" cy="-58" r="20"/>'
             '<circle cx="31" cy="-44" r="17"/><circle cx="-4" cy="-46" r="14"/><circle cx="17" cy="-42" r="12"/><circle cx="-21" cy="-40" r="12"/></g>'
             + cheeks('#E58E7C') + brows('#A5A19D', 4, 'M-24-14Q-17-18-10-15M10-15Q17-18 24-14') + eyes('#1E1716', -2) + nose('#D3A478') + smile('#B4483F')),
    'idris': ('#F3DCA6',
              ''.join(line(f'M{x} {top}C{x * 1.25:g} -10 {x * 1.3:g} 20 {x * 1.28:g} {foot}', colour, 12) for x, top, foot, colour in
                      ((-42, -40, 44, '#2B1A13'), (42, -40, 44, '#2B1A13'), (-34, -50, 56, '#3D271C'), (34, -50, 56, '#3D271C'),
                       (-24, -50, 50, '#2B1A13'), (24, -50, 50, '#2B1A13'))),
              bust('#9A6443', '#774929', '#3E6B4A') + collar('#31563B')
              + shape('M-39 2C-34 12-30 14-20 12C-8 9 8 9 20 12C30 14 34 12 39 2V6C39 34 20 48 0 48S-39 34-39 6Z', '#2B1A13')
              + shape('M-43-8C-52-52-30-78 0-78S52-52 43-8C38-28 24-44 0-44S-38-28-43-8Z', '#3D271C')
              + line('M-28-64C-30-54-34-42-38-30M-10-74C-12-64-14-56-16-48M10-74C12-64 14-56 16-48M28-64C30-54 34-42 38-30', '#2B1A13', 4)
              + brows('#2B1A13', 5.5) + eyes('#160C07') + nose('#774929') + grin('M-11 22Q0 32 11 22Z')),
    'joao': ('#BFD9E6', '',
             ears('#BB7E55') + bust('#CC9066', '#A56C43', '#E9DCC0') + shape('M-20 44L-32 54L-10 80L0 62L10 80L32 54L20 44L0 62Z', '#D3C3A0')
             + shape('M-41 0C-44-12-42-22-38-28C-37-18-36-12-35-6ZM41 0C44-12 42-22 38-28C37-18 36-12 35-6Z', '#D5CFC6')
             + shape('M-37-34C-40-68-24-82 0-82S40-68 37-34Z', '#E5C47F') + shape('M-39-44C-20-52 20-52 39-44L39-30C20-38-20-38-39-30Z', '#A5382C')
             + shape('M-72-24C-50-44 50-44 72-24C50-26 30-28 0-28S-50-26-72-24Z', '#D2AC60')
             + brows('#D5CFC6', 6, 'M-25-14Q-17-19-9-15M9-15Q17-19 25-14') + eyes('#22140C', -2) + nose('#A56C43')
             + shape('M-22 21C-16 10-6 10 0 15C6 10 16 10 22 21C14 25 6 24 0 20C-6 24-14 25-22 21Z', '#E4DFD8')
             + smile('#8A3D33', 'M-8 28Q0 34 8 28')),
    'keala': ('#F6E2B8',
              shape('M-52 66C-60 20-66-82 0-82S60 20 52 66C40 74 30 70 24 60H-24C-30 70-40 74-52 66Z', '#1F1719'),
              bust('#C08A5C', '#9B683D', '#2C7F86') + shape('M-30 50C-22 74 22 74 30 50L16 42H-16Z', '#C08A5C')
              + shape('M-41 10C-48-38-30-68 0-68S48-38 41 10C38-12 32-34 8-54C-14-40-34-26-41 10Z', '#34262A')
              + '<g transform="translate(35 -34)" fill="#FFFAEC">'
               + ''.join(f'<ellipse cy="-9" rx="6.5" ry="9.5" transform="rotate({72 * i})"/>' for i in range(5))
              + '<circle r="5.5" fill="#E9B244"/></g>'
              + brows('#1F1719', 5) + eyes('#1C100B') + nose('#9B683D') + grin()),
    'lars': ('#D9CDE4', '',
             ears('#EAB496') + bust('#F5C9AC', '#DCA484', '#5C6B4A') + line('M-54 70L-46 104M-27 63L-23 104M27 63L23 104M54 70L46 104', '#49563A', 4)
             + shape('M-41-6C-36 6-28 11-18 10C-8 7 8 7 18 10C28 11 36 6 41-6V8C41 40 24 60 0 62C-24 60-41 40-41 8Z', '#C0622F')
             + shape('M-42-26C-46-64-26-82 0-82S46-64 42-26Z', '#B03B30') + '<circle cy="-84" r="11" fill="#F2EADB"/>'
             + shape('M-40-42H40A8 8 0 0 1 48-34V-28A8 8 0 0 1 40-20H-40A8 8 0 0 1-48-28V-34A8 8 0 0 1-40-42Z', '#8C2D24')
             + cheeks('#E5826A') + brows('#C0622F', 5, 'M-25-12Q-17-16-9-13M9-13Q17-16 25-12') + eyes('#2B3B34', -1) + nose('#DCA484')
             + grin('M-12 21Q0 31 12 21Z')),
}


# Skin from light to dark, and hair: black, dark, nut, auburn, red, sand, fair, grey, white
SKIN = ('#F9D8C0', '#F1C6A3', '#E2AE83', '#CB8F64', '#AC744C', '#8A5838', '#6A432E')
HAIR = {'b': '#231B1C', 'd': '#3A2519', 'n': '#6A432A', 'a': '#8B4526', 'r': '#C4622F', 's': '#B28A54', 'f': '#DDB267',
        'g': '#A3A09C', 'w': '#DEDAD3'}
CLOTHES = ('#2C6F78', '#8A3F52', '#D79B32', '#3E6B4A', '#35547C', '#C4573E', '#8573AD', '#7A6A55', '#B9657C')
GROUNDS = ('#BAD3CD', '#EBCD92', '#F0CDB4', '#BFD3E2', '#D5CBE0', '#C6D8BC', '#F0CACA', '#E6D6BE', '#CBD8F0')

# Nine people for one head: the index of the skin above, and the hair.
ANYBODY = '0f 3d 1r 5b 2n 0s 4b 1d 2b'
ELDERS = '0w 4g 1g 6w 2w 0g 5w 3w 1w'
DARK = '5b 3d 6b 4d 5d 2d 4b 6d 3b'
SOUTHERN = '3b 1d 4b 2d 5b 3d 1b 4d 2b'
NORTHERN = '0r 1n 0f 2d 0s 1r 0a 1f 1d'

# name: main and further colours of skin, hair, clothes and accessories, and the people for this head
COLOURS = {
    'marta': ('F3C8A8 DDA988', 'D3CDC3 B9B2A8', '8A3F52', '', ELDERS),
    'tomas': ('B97C52 A86C45 8F5A38', '2E2019', '2C6F78 225860', '', ANYBODY),
    'amara': ('8A5636 6B3F25', '2A1A14', 'DDA035 B97F22', '', DARK),
    'kenji': ('EBC49A DDB083 CF9F72', '8E8C8B BDBAB6 77736F A5A19D', '2F4A6E', '', ELDERS),
    'leila': ('E8B68E', '3A2418', '5E6D58', 'BC5A6C A8465A 943B4E', SOUTHERN),
    'erik': ('F2C3A6 E2A98C D99E80 D08F70', 'F6F2EA EFEBE4 E4DED4 DDD6CA', 'A5382C 8A2A20', '', ELDERS),
    'priya': ('C58B5E 9F693F', '2E1D16 241712', '2F7A5B', 'E0A83A B97F22', SOUTHERN),
    'diego': ('DBA476 C78D60 B87E51', '3B2417 8E6242', 'D9674A B54F35', '', ANYBODY),
    'mei': ('F4D0AC DAAC84', '2C2630 1F1B22', '8D78B4 74609B', '', ANYBODY),
    'fiona': ('F8D5BC E2AE90 D68A62', 'CF6A36 B4522A A84F28', '3E6B4A', '', NORTHERN),
    'kofi': ('714A33 5E3B28 53331F 4B2D1B', 'E4DFD8 DAD5CE', 'B5803A', '5B6B74 45535B', ELDERS),
    'arjun': ('C98F62 B47B4F A26B41', '33251D', 'EDE3CF D5C7AB', '2C5F8A 1F4769', SOUTHERN),
    'aylin': ('EBBE98 D09B74', '74472D 5A3522 4A2C1C', 'C4573E', 'E9B244', ANYBODY),
    'bruno': ('E9B592 D69B78 C98E6A', '5B4636', '3F6E52', '', ANYBODY),
    'carmen': ('D9A274 B77F52', '4A3027 33211B', '7A2F45', '', ANYBODY),
    'dana': ('F6CDB0 EDBB9C DDA786', 'C9A66B AD8A50', '2F4A6E 263C5A', 'B03B30', ANYBODY),
    'emeka': ('7E5136 6B4229 5F3A23', '1E1512 3B2519', 'E0A83A B98524', '', DARK),
    'freya': ('FAD9C0 E4B294', 'E8BE6E D3A14C B98A3C', '41718F 345D77', 'B03B30', NORTHERN),
    'goran': ('EDBE9C DCA684 CF9872', '4B3324 7D5B45', '4A5A68', 'B03B30', ANYBODY),
    'hana': ('F0CBA4 D3A478', 'DEDAD4 C9C5C0 A5A19D', '5B7F7A', 'C4573E A8442F', ELDERS),
    'idris': ('9A6443 774929', '3D271C 2B1A13', '3E6B4A 31563B', '', DARK),
    'joao': ('CC9066 BB7E55 A56C43', 'E4DFD8 D5CFC6', 'E9DCC0 D3C3A0', 'A5382C', ELDERS),
    'keala': ('C08A5C 9B683D', '34262A 1F1719', '2C7F86', '', SOUTHERN),
    'lars': ('F5C9AC EAB496 DCA484', 'C0622F', '5C6B4A 49563A', 'B03B30 8C2D24', NORTHERN),
}


def channels(colour):
    return [int(colour[i:i + 2], 16) for i in (0, 2, 4)]


def repainted(colours, main):
    """Replaces the main colour. The others keep their difference in brightness from it."""
    colours = colours.split()
    return {f'#{colour}': '#' + ''.join(f'{min(255, max(0, new + own - old)):02X}' for new, own, old
                                        in zip(channels(main[1:]), channels(colour), channels(colours[0]))) for colour in colours}


def recoloured(name, turn, drawing):
    """Draws the same head in the colours of another person."""
    skin, hair, clothes, more, people = COLOURS[name]
    own = list(COLOURS).index(name)
    tone, strand = people.split()[(turn + own) % 9]
    worn = turn * 2 + own
    paints = (repainted(skin, SKIN[int(tone)]) | repainted(hair, HAIR[strand]) | repainted(clothes, CLOTHES[worn % 9])
              | repainted(more, CLOTHES[(worn + 4) % 9]))
    return re.sub('#[0-9A-F]{6}', lambda found: paints.get(found[0], found[0]), drawing)


def draw(add):
    def face(name, ground, drawing):
        add(f'avatar_{name}', SIDE, SIDE,
            f'<clipPath id="disc"><circle r="96"/></clipPath><g transform="translate({SIDE / 2:g} {SIDE / 2:g}) scale({SIDE / 192:.4f})">'
            f'<g clip-path="url(#disc)"><circle r="97" fill="{ground}"/>{drawing}</g></g>')

    for own, (name, (ground, behind, person)) in enumerate(PEOPLE.items()):
        face(name, ground, behind + person)
        for turn in range(9):
            face(f'{name}_{turn + 1}', GROUNDS[(turn + own) % 9], recoloured(name, turn, behind + person))
    # The shadow is only outside of the ring, so that it does not darken the face.
    outer = 'M{0} {1}a168 168 0 0 1 0 336a168 168 0 0 1 0-336Z'
    add('avatar_ring', SIDE, SIDE,
        f'<path d="{outer.format(168, 0)}{outer.format(160, -8)}" fill="#0E0603" fill-rule="evenodd" opacity=".5"/>'
        + rim(-8, -8, SIDE + 16, SIDE + 16, 168, 15, 'brass-line'))
    add('avatar_pencil', 88, 88, '<circle cx="48" cy="48" r="42" fill="#163857"/>'
        '<circle cx="44" cy="44" r="40" fill="url(#b-blue)" stroke="#FFFAEC" stroke-width="6"/>' + icon('edit', 20, 20, 48))
    add('seat_empty', SIDE, SIDE, hollow(-5, -5, SIDE + 10, SIDE + 10, 165) + icon('person', 85, 81, 150, '#7A6350'))
