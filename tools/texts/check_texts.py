#!/usr/bin/env python3
"""Compares the texts of other languages with the English ones, and reports all errors.

    check_texts.py                      all languages
    check_texts.py DE JA                only these

A missing text is an error, unless same_everywhere.txt lists it. It is only a warning if --write completes the language
from English.
"""

import argparse
import mmap
import re
import struct
import sys
from collections import Counter
from dataclasses import dataclass
from pathlib import Path

TEXTS = Path(__file__).resolve().parents[2] / "assets/texts"
FONTS = Path(__file__).resolve().parents[2] / "build/data/fonts"
ENGLISH = "EN"
PLACEHOLDER = re.compile(r"\{\d(?::[^{}]*)?\}")
TAG = re.compile(r"</?[a-zA-Z]+(?:=[^<>]*)?>")
KEPT = re.compile(rf"{PLACEHOLDER.pattern}|{TAG.pattern}|\\n")


@dataclass
class Text:
    line: int
    text: str


class Language:
    """The texts of a file by their keys, in the order of the file, and the errors in its format."""

    def __init__(self, path):
        self.path = path
        self.texts = {}
        self.faults = []
        for number, line in enumerate(path.read_text(encoding="utf-8").split("\n"), 1):
            if not line or line.startswith("#") or line.startswith("font = "):
                continue
            found = re.fullmatch(r"([A-Z][A-Z0-9_]*) = (\S|[\S\u00a0].*\S)", line)
            if not found:
                self.fault(number, f'no "KEY = text": {line}')
            elif found[1] in self.texts:
                self.fault(number, f"{found[1]} has a text already, in line {self.texts[found[1]].line}")
            else:
                self.texts[found[1]] = Text(number, found[2])

    def fault(self, line, what):
        self.faults.append((line, what))


def difference(english, text):
    """Describes missing and extra placeholders, tags and line breaks. Each must occur as often as in English."""
    wanted, there = Counter(KEPT.findall(english)), Counter(KEPT.findall(text))
    told = [f"lacks {' '.join((wanted - there).elements())}"] if wanted - there else []
    told += [f"has {' '.join((there - wanted).elements())} too many"] if there - wanted else []
    if not told and re.search(r"[{}\\]", KEPT.sub("", text)):
        told = ["has a bracket or backslash that is not used"]
    if not told and TAG.findall(english) and not is_nested(text):
        told = ["has tags that close in the wrong order"]
    return " and ".join(told)


def is_nested(text):
    open_tags = []
    for tag in TAG.findall(text):
        name = re.match(r"</?([a-zA-Z]+)", tag)[1].lower()
        if not tag.startswith("</"):
            if name != "sprite":
                open_tags.append(name)
        elif not open_tags or open_tags.pop() != name:
            return False
    return not open_tags


def compare(language, english):
    places = {key: place for place, key in enumerate(english.texts)}
    last = ""
    for key, text in language.texts.items():
        if key not in places:
            language.fault(text.line, f"{key} is no key of the English texts")
            continue
        if last and places[key] < places[last]:
            language.fault(text.line, f"{key} stands before {last} in English")
        else:
            last = key
        differs = difference(english.texts[key].text, text.text)
        if differs:
            language.fault(text.line, f"{key} {differs}")


def letters_of(font):
    """Returns the characters in a font file's character map. For a collection, those of its first font."""
    with font.open("rb") as file, mmap.mmap(file.fileno(), 0, access=mmap.ACCESS_READ) as data:
        start = struct.unpack_from(">I", data, 12)[0] if data[:4] == b"ttcf" else 0
        tables = struct.unpack_from(">H", data, start + 4)[0]
        entries = (struct.unpack_from(">4sIII", data, start + 12 + 16 * i) for i in range(tables))
        table = next(offset for tag, _, offset, _ in entries if tag == b"cmap")
        letters = set()
        for i in range(struct.unpack_from(">H", data, table + 2)[0]):
            part = table + struct.unpack_from(">I", data, table + 8 + 8 * i)[0]
            kind = struct.unpack_from(">H", data, part)[0]
            if kind == 12:
                for group in range(struct.unpack_from(">I", data, part + 12)[0]):
                    first, last = struct.unpack_from(">II", data, part + 16 + 12 * group)
                    letters.update(range(first, last + 1))
            elif kind == 4:
                count = struct.unpack_from(">H", data, part + 6)[0] // 2
                lasts = struct.unpack_from(f">{count}H", data, part + 14)
                firsts = struct.unpack_from(f">{count}H", data, part + 16 + 2 * count)
                for first, last in zip(firsts, lasts):
                    letters.update(range(first, last + 1))
        return letters - {0xFFFF}


def find_undrawable(language, letters):
    for text in language.texts.values():
        lacking = sorted({letter for letter in text.text if ord(letter) not in letters and not letter.isspace()})
        if lacking:
            named = " ".join(f"{letter} (U+{ord(letter):04X})" for letter in lacking)
            language.fault(text.line, f"no font of the game has {named}")


def same_everywhere(path, english):
    """Returns the keys on the list, and an error for each line that matches no key."""
    keys, faults = set(), []
    for number, line in enumerate(path.read_text(encoding="utf-8").splitlines(), 1):
        if not line or line.startswith("#"):
            continue
        named = {key for key in english.texts if key == line or (line.endswith("*") and key.startswith(line[:-1]))}
        if not named:
            faults.append((number, f"{line} names no key of the English texts"))
        keys |= named
    return keys, faults


def complete(language, english, result):
    lines = language.path.read_text(encoding="utf-8").rstrip("\n").split("\n")
    lines += [f"{key} = {text.text}" for key, text in english.texts.items() if key not in language.texts]
    result.write_text("\n".join(lines) + "\n", encoding="utf-8")


def main():
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("languages", nargs="*", help="codes such as DE; by default all languages")
    parser.add_argument("--texts", type=Path, default=TEXTS, help="the folder with the texts")
    parser.add_argument("--fonts", type=Path, default=FONTS,
                        help="the folder with the game's fonts; without them, missing characters are not reported")
    parser.add_argument("--write", type=Path, help="a folder for the languages, completed from English")
    chosen = parser.parse_args()

    english = Language(chosen.texts / f"{ENGLISH}.txt")
    shared, faults = same_everywhere(chosen.texts / "same_everywhere.txt", english)
    told = [f"{chosen.texts / 'same_everywhere.txt'}:{line}: {what}" for line, what in faults]
    told += [f"{english.path}:{line}: {what}" for line, what in english.faults]

    letters = set().union(*map(letters_of, chosen.fonts.glob("*.tt?")))
    codes = chosen.languages or sorted(path.stem for path in chosen.texts.glob("*.txt") if path.stem.isupper())
    for code in codes:
        if code == ENGLISH:
            continue
        language = Language(chosen.texts / f"{code}.txt")
        compare(language, english)
        if letters:
            find_undrawable(language, letters)
        told += [f"{language.path}:{line}: {what}" for line, what in sorted(language.faults)]

        missing = [key for key in english.texts if key not in language.texts and key not in shared]
        if missing:
            names = " ".join(missing) if not chosen.write else " ".join(missing[:5]) + (" ..." if missing[5:] else "")
            summary = f"{language.path}: {len(missing)} texts are missing and show in English: {names}"
            if chosen.write:
                print("warning:", summary)
            else:
                told.append(summary)
        if chosen.write and not language.faults:
            complete(language, english, chosen.write / language.path.name)
    if told:
        sys.exit("\n".join(told))


if __name__ == "__main__":
    main()
