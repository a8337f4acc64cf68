#!/usr/bin/env python3
"""Draws all pages of the gallery in one language on one sheet, and lists the texts that fit only in English.

    show_language.py DE sheet.png                        all pages, on a phone in portrait
    show_language.py JA sheet.png settings results       only these
    show_language.py RU sheet.png --layout tablet:landscape
"""

import argparse
import os
import re
import subprocess
import sys
import tempfile
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

HOUSE = Path(__file__).resolve().parents[2]
HEIGHT, CAPTION, GAP = 620, 26, 10
FAULT = re.compile(r"(/.*?: [a-z ]+), \d+ %: .*")


def show(gallery, page, language, layout, frames, picture):
    """Returns the page's errors by their place and kind, or None if the page cannot be shown."""
    kind, orientation = layout.split(":")
    command = [gallery, page, "--language", language, "--device", kind, "--orientation", orientation]
    run = subprocess.run([*command, "--frames", str(frames), "--png", picture], capture_output=True, text=True)
    if run.returncode != 0:
        print(f"{page} can't be shown: {run.stderr.strip()[-300:]}", file=sys.stderr)
        return None
    found = (FAULT.fullmatch(line) for line in run.stdout.splitlines())
    return {fault[1]: fault[0] for fault in found if fault}


def size_of(picture):
    header = picture.read_bytes()[16:24]
    return int.from_bytes(header[:4], "big"), int.from_bytes(header[4:], "big")


def lay_out(pictures, faulty, columns, result):
    width, height = size_of(next(iter(pictures.values())))
    width = width * HEIGHT // height
    step_x, step_y = width + GAP, HEIGHT + CAPTION + GAP
    rows = -(-len(pictures) // columns)
    parts = [f'<svg xmlns="http://www.w3.org/2000/svg" width="{columns * step_x}" height="{rows * step_y}">',
             '<rect width="100%" height="100%" fill="#222"/>']
    for place, (page, picture) in enumerate(pictures.items()):
        x, y = place % columns * step_x, place // columns * step_y
        color = "#ff8a70" if page in faulty else "#fff"
        parts.append(f'<text x="{x + 4}" y="{y + 19}" font-size="18" font-family="sans-serif" fill="{color}">{page}</text>')
        parts.append(f'<image x="{x}" y="{y + CAPTION}" width="{width}" height="{HEIGHT}" href="{picture.name}"/>')
    sheet = next(iter(pictures.values())).parent / "sheet.svg"
    sheet.write_text("\n".join([*parts, "</svg>"]), encoding="utf-8")
    subprocess.run(["rsvg-convert", "--unlimited", sheet, "-o", result], check=True)


def main():
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("language")
    parser.add_argument("sheet", type=Path)
    parser.add_argument("pages", nargs="*")
    parser.add_argument("--layout", default="phone:portrait", help="phone or tablet, portrait or landscape")
    parser.add_argument("--frames", type=int, default=150)
    parser.add_argument("--columns", type=int, default=10)
    parser.add_argument("--gallery", type=Path, default=HOUSE / "build/bin/gallery")
    chosen = parser.parse_args()
    pages = chosen.pages
    if not pages:
        listed = subprocess.run([chosen.gallery], capture_output=True, text=True, check=True).stdout.split()
        sources = "".join(path.read_text() for path in (HOUSE / "tests/gallery").glob("*_page.cpp"))
        pages = [page for page in listed if f'"{page}"' in sources]

    with tempfile.TemporaryDirectory() as folder, ThreadPoolExecutor(max(1, os.cpu_count() // 2)) as workers:
        pictures = {page: Path(folder) / f"{page}.png" for page in pages}

        def both(page):
            options = (chosen.layout, chosen.frames)
            english = show(chosen.gallery, page, "EN", *options, Path(folder) / f"{page}.en.png")
            return english, show(chosen.gallery, page, chosen.language, *options, pictures[page])

        faulty = set()
        for page, (english, faults) in zip(pages, workers.map(both, pages)):
            if faults is None:
                del pictures[page]
                faulty.add(page)
                continue
            for fault, told in faults.items():
                if fault not in (english or {}):
                    print(f"{page}: {told}")
                    faulty.add(page)
        if pictures:
            lay_out(pictures, faulty, min(chosen.columns, len(pictures)), chosen.sheet)
    sys.exit(1 if faulty else 0)


if __name__ == "__main__":
    main()
