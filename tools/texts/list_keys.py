#!/usr/bin/env python3
"""Writes the keys of the English texts as members of LocKey: list_keys.py EN.txt loc_keys.inc

The number of a key depends only on its name, so stored numbers stay valid when texts are added or removed.
"""

import hashlib
import re
import sys
from pathlib import Path


def key_number(name):
    return int.from_bytes(hashlib.md5(name.encode()).digest()[:4], "little", signed=True)


def main(texts, result):
    names = {0: "INVALID_KEY"}
    with open(texts, encoding="utf-8") as lines:
        for place, line in enumerate(lines, 1):
            name = re.match(r"([A-Z][A-Z0-9_]*) = ", line)
            if not name:
                continue
            number = key_number(name[1])
            if number in names:
                sys.exit(f"{texts}:{place}: {name[1]} has the same number as {names[number]}")
            names[number] = name[1]
    del names[0]
    # Sorted for binary search. An unchanged file is not written again, because many sources include it.
    members = "".join(f"LOC_KEY({names[number]}, {number})\n" for number in sorted(names))
    result = Path(result)
    if not result.exists() or result.read_text(encoding="utf-8") != members:
        result.write_text(members, encoding="utf-8")


if __name__ == "__main__":
    main(*sys.argv[1:])
