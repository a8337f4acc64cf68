#!/usr/bin/env python3
"""Checks the lists of files that are asleep: used only by other games of the house, not by this game or its tools. The
READMEs in src/ list them in paragraphs that begin with "Asleep"."""

import re
import sys
from os.path import dirname

from check_floors import INCLUDE, SOURCE, read_includes

ASLEEP_FOLDERS = ("features/",)
FOR_TESTS_TOO = ("platform/",)  # some of its files are used only by tests
PROGRAMS = ("main/",)
TOOLS = SOURCE.parent / "tools"


def read_awake(includes):
    """Returns all files that the game and the tools use: headers, their includes, and the sources of these headers. The
    header of a source is the first one that it includes from its own folder."""
    sources = {}
    for path, lines in includes.items():
        if path.endswith(".cpp"):
            header = next((name for _, name, _ in lines if dirname(name) == dirname(path)), None)
            sources.setdefault(header, []).append(path)
    waiting = [path for path in includes if path.startswith(PROGRAMS)]
    for path in TOOLS.rglob("*"):
        if path.suffix in (".h", ".cpp"):
            found = (INCLUDE.match(line) for line in path.read_text().splitlines())
            waiting += [match[2] for match in found if match]
    awake = set()
    while waiting:
        path = waiting.pop()
        if path in includes and path not in awake:
            awake.add(path)
            waiting += [name for _, name, _ in includes[path]] + sources.get(path, [])
    return awake


def read_named(readme):
    paragraphs = readme.read_text().split("\n\n")
    return {name for text in paragraphs if text.startswith("Asleep") for name in re.findall(r"`([\w/]+)`", text)}


def main():
    includes = read_includes()
    awake = read_awake(includes)
    asleep = {readme: set() for readme in SOURCE.rglob("README.md")}
    for path in includes:
        if path not in awake and not path.startswith(ASLEEP_FOLDERS + FOR_TESTS_TOO):
            readme = next(folder / "README.md" for folder in (SOURCE / path).parents if (folder / "README.md") in asleep)
            asleep[readme].add((SOURCE / path).relative_to(readme.parent).with_suffix("").as_posix())
    faults = 0
    for readme, names in sorted(asleep.items()):
        named = read_named(readme)
        for fault, found in (
            ("not listed as asleep, but unused", names - named),
            ("listed as asleep, but in use or gone", named - names),
        ):
            if found:
                print(f"{readme.relative_to(SOURCE.parent)}: {fault}: {', '.join(f'`{name}`' for name in sorted(found))}")
                faults += 1
    return 1 if faults else 0


if __name__ == "__main__":
    sys.exit(main())
