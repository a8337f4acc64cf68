#!/usr/bin/env python3
"""Checks which folder of src/ includes which, by the rules and the table of floors in src/README.md."""

import re
import sys
from pathlib import Path

SOURCE = Path(__file__).resolve().parent.parent / "src"
LIBRARIES = re.compile(r"(SDL|epoxy|GLES|EGL|ft2build|freetype|hb|harfbuzz|curl|microhttpd)(?![a-zA-Z])")
INCLUDE = re.compile(r'^\s*#\s*include\s*(["<])([^">]+)[">]')
ONE_ROOM = {"game/animations": "game/view"}  # these two may include each other


def read_floors():
    floors = {}
    for line in (SOURCE / "README.md").read_text().splitlines():
        row = re.match(r"\| (\d+) \| ([^|]+) \|", line)
        if row:
            for folder in re.findall(r"`([^`]+)`", row[2]):
                floors[folder] = int(row[1])
    return floors


def read_includes():
    """Returns the includes of each source and header, as (line number, name, whether the file is ours)."""
    includes = {}
    for path in sorted(p for p in SOURCE.rglob("*") if p.suffix in (".h", ".cpp")):
        lines = enumerate(path.read_text(errors="replace").splitlines(), 1)
        found = ((number, INCLUDE.match(line)) for number, line in lines)
        includes[path.relative_to(SOURCE).as_posix()] = [(n, m[2], m[1] == '"') for n, m in found if m]
    return includes


def private_headers(includes):
    """Returns all headers that include, directly or through others, a library that only platform may use."""
    private = set()
    size = -1
    while size != len(private):
        size = len(private)
        for path, lines in includes.items():
            if path.endswith(".h") and any(name in private if ours else LIBRARIES.match(name) for _, name, ours in lines):
                private.add(path)
    return private


def folder_of(path, floors):
    """Returns the folder of the table that contains a path below src/, or None."""
    parts = path.split("/")[:-1]
    for length in range(len(parts), 0, -1):
        folder = "/".join(parts[:length])
        if folder in floors:
            return folder
    return None


def fault(path, included, is_ours, floors, private):
    """Returns what is wrong with an include, or None."""
    here = folder_of(path, floors)
    if here is None:
        return "is in no folder of the plan"
    if not is_ours:
        return f"includes <{included}>, which only platform may" if LIBRARIES.match(included) and here != "platform" else None
    there = folder_of(included, floors)
    if there is None:
        return f'includes "{included}", which is in no folder of the plan'
    if floors[there] > floors[here]:
        return f'on floor {floors[here]} includes "{included}" from floor {floors[there]}'
    if there.startswith("game/") and not here.startswith("game/") and here != "main":
        return f'is no part of the game and includes "{included}"'
    if floors[here] == 2 and there == "platform" and not included.startswith("platform/base/"):
        return f'must run without a display and includes "{included}"'
    if included in private and Path(included).parent != Path(path).parent:
        return f'includes "{included}", which exposes a library that only its own folder may use'
    return None


def circles(includes):
    """Finds includes that form a circle. A room is a folder, or two that count as one."""
    doors = {}
    for path, lines in includes.items():
        here = room_of(path)
        for number, included, is_ours in lines:
            if is_ours and included in includes and room_of(included) != here:
                doors.setdefault(here, {}).setdefault(room_of(included), f'src/{path}:{number}: includes "{included}"')
    reached = {room: reachable_from(room, doors) for room in doors}
    for here, exits in doors.items():
        for there, door in exits.items():
            if here in reached.get(there, ()):
                yield f"{door}, and {there} leads back to {here}"


def room_of(path):
    folder = path.rpartition("/")[0]
    return ONE_ROOM.get(folder, folder)


def reachable_from(room, doors):
    seen, waiting = set(), [room]
    while waiting:
        for there in doors.get(waiting.pop(), ()):
            if there not in seen:
                seen.add(there)
                waiting.append(there)
    return seen


def main():
    floors = read_floors()
    includes = read_includes()
    private = private_headers(includes)
    faults = 0
    for path, lines in includes.items():
        for number, included, is_ours in lines:
            found = fault(path, included, is_ours, floors, private)
            if found:
                print(f"src/{path}:{number}: {found}")
                faults += 1
    for found in circles(includes):
        print(found)
        faults += 1
    return 1 if faults else 0


if __name__ == "__main__":
    sys.exit(main())
