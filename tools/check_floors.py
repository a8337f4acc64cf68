#!/usr/bin/env python3
"""Holds the plan of the house: which folder of src/ may include from which. The floors are read from src/README.md."""

import re
import sys
from pathlib import Path

SOURCE = Path(__file__).resolve().parent.parent / "src"
LIBRARIES = re.compile(r"SDL|epoxy|GL|EGL|ft2build|freetype|hb|harfbuzz|curl")
INCLUDE = re.compile(r'^\s*#\s*include\s*(["<])([^">]+)[">]')


def read_floors():
    floors = {}
    for line in (SOURCE / "README.md").read_text().splitlines():
        row = re.match(r"\| (\d+) \| ([^|]+) \|", line)
        if row:
            for folder in re.findall(r"`([^`]+)`", row[2]):
                floors[folder] = int(row[1])
    return floors


def folder_of(path, floors):
    """The folder of the plan that a path below src/ lies in; None outside the plan."""
    parts = path.split("/")[:-1]
    for length in range(len(parts), 0, -1):
        folder = "/".join(parts[:length])
        if folder in floors:
            return folder
    return None


def fault(path, included, is_ours, floors):
    """What is wrong with one include, or None."""
    here = folder_of(path, floors)
    if here is None:
        return "is in no folder of the plan"
    if not is_ours:
        if LIBRARIES.match(included.split("/")[0]) and not (here == "platform" and path.endswith(".cpp")):
            return f"includes <{included}>, which only sources of platform may"
        return None
    there = folder_of(included, floors)
    if there is None:
        return f'includes "{included}", which is in no folder of the plan'
    if floors[there] > floors[here]:
        return f'on floor {floors[here]} includes "{included}" from floor {floors[there]}'
    if there.startswith("game/") and not here.startswith("game/") and here != "main":
        return f'is no part of the game and includes "{included}"'
    if floors[here] == 2 and there == "platform" and not included.startswith("platform/base/"):
        return f'must run without a display and includes "{included}"'
    return None


def main():
    floors = read_floors()
    faults = []
    for path in sorted(p for p in SOURCE.rglob("*") if p.suffix in (".h", ".cpp")):
        name = path.relative_to(SOURCE).as_posix()
        for number, line in enumerate(path.read_text(errors="replace").splitlines(), 1):
            include = INCLUDE.match(line)
            if include:
                found = fault(name, include[2], include[1] == '"', floors)
                if found:
                    faults.append(f"src/{name}:{number}: {found}")
    print("\n".join(faults), end="\n" if faults else "")
    return 1 if faults else 0


if __name__ == "__main__":
    sys.exit(main())
