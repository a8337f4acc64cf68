"""Computes the normal maps of a tile set: normals.py FOLDER PREFIX

Heights are in pixels of the pictures, 96 per unit. Red points right, green up, blue towards the viewer.
"""

import pathlib
import struct
import sys
import zlib
from math import hypot, sqrt


def round_edge(inside, width, height):
    """The height of a quarter-round, this far inside its foot. The foot is cut off, as it faces away from the light."""
    at = min(max(inside, 1.5), width) / width
    cut = min(inside - 1.5, 0) * 1.8
    return height * sqrt(at * (2 - at)) + cut


def inside_box(x, y, half_width, half_height, corner):
    """Returns the distance of a point from the edge of a box with round corners, positive inside."""
    dx, dy = abs(x) - half_width + corner, abs(y) - half_height + corner
    return corner - (hypot(max(dx, 0), max(dy, 0)) + min(max(dx, dy), 0))


def slab(x, y):
    dome = 2 * (1 - (x / 93) ** 2) * (1 - (y / 189) ** 2)
    return round_edge(inside_box(x, y, 93, 189, 29), 11, 12) + dome


def face(x, y):
    pin = 9.5 ** 2 - x * x - y * y
    if pin > 0:
        return slab(x, y) + sqrt(pin)
    groove = 1 - (hypot(max(abs(x) - 64.5, 0), y) / 2.5) ** 2
    return slab(x, y) - (4 * sqrt(groove) if groove > 0 else 0)


def back(x, y):
    height = slab(x, y)
    line = 1 - (inside_box(x, y, 74, 170, 15) / 2.2) ** 2
    if line > 0:
        return height + 2 * sqrt(line)
    for square_x, square_y in ((0, -24), (24, 0), (0, 24), (-24, 0)):
        inside = (18.5 - abs(x - square_x) - abs(y - square_y)) / sqrt(2)
        if inside > 0:
            return height + round_edge(inside + 1.5, 6, 5)
    return height


def pip(x, y):
    """A hollow, a quarter as deep as wide, with a narrow bevel around it."""
    return -9.25 * max(0, 1 - (x * x + y * y) / 18.5 ** 2) - .4 * min(max(0, 21 - hypot(x, y)), 2.5)


def flat(x, y):
    return 0


MAPS = {'body_normal': (192, 384, face), 'back_normal': (192, 384, back), 'pip_normal': (48, 48, pip),
        'flat_normal': (8, 8, flat)}


def normal_map(width, height, shape):
    """Returns rows of RGB. Each pixel is the mean of four normals, from heights at every half pixel."""
    grid = [[shape((x - width) / 2, (height - y) / 2) for x in range(2 * width + 1)] for y in range(2 * height + 1)]
    for y in range(0, 2 * height, 2):
        row = bytearray()
        for x in range(0, 2 * width, 2):
            total = [0, 0, 0]
            for upper, lower, at in ((y, y + 1, x), (y, y + 1, x + 1), (y + 1, y + 2, x), (y + 1, y + 2, x + 1)):
                a, b, c, d = grid[upper][at], grid[upper][at + 1], grid[lower][at], grid[lower][at + 1]
                right, up = a + c - b - d, c + d - a - b
                length = sqrt(right * right + up * up + 1)
                total = [total[0] + right / length, total[1] + up / length, total[2] + 1 / length]
            length = hypot(*total)
            row += bytes(round(128 + 127 * part / length) for part in total)
        yield row


def write_png(path, width, height, rows):
    def chunk(kind, data):
        return struct.pack('>I', len(data)) + kind + data + struct.pack('>I', zlib.crc32(kind + data))
    data = zlib.compress(b''.join(b'\0' + row for row in rows), 9)
    path.write_bytes(b'\x89PNG\r\n\x1a\n' + chunk(b'IHDR', struct.pack('>IIBBBBB', width, height, 8, 2, 0, 0, 0))
                     + chunk(b'IDAT', data) + chunk(b'IEND', b''))


def main(folder, prefix):
    for name, (width, height, shape) in MAPS.items():
        write_png(pathlib.Path(folder, f'{prefix}_{name}.png'), width, height, normal_map(width, height, shape))


if __name__ == '__main__':
    main(*sys.argv[1:])
