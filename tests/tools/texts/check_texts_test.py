#!/usr/bin/env python3
import subprocess
import sys
import tempfile
import unittest
from pathlib import Path

FONTS = Path(sys.argv.pop())
CHECKER = Path(__file__).resolve().parents[3] / "tools/texts/check_texts.py"
ENGLISH = r"""# Texts
DONE = Done
NAME_1 = Amara
NAME_2 = Kwame
SCORE = {0} of <b>{1:N0}</b>\npoints
"""


class CheckTexts(unittest.TestCase):
    def setUp(self):
        folder = tempfile.TemporaryDirectory()
        self.addCleanup(folder.cleanup)
        self.texts = Path(folder.name)
        (self.texts / "EN.txt").write_text(ENGLISH)
        (self.texts / "same_everywhere.txt").write_text("NAME_*\n")

    def check(self, german, *options):
        (self.texts / "DE.txt").write_text(german)
        command = [sys.executable, "-B", CHECKER, "--texts", self.texts, "--fonts", FONTS, *options]
        run = subprocess.run(command, capture_output=True, text=True)
        return run.returncode, run.stdout + run.stderr

    def test_completes_a_language_from_english(self):
        result = self.texts / "result"
        result.mkdir()
        german = "# Texte\nDONE = Fertig\nNAME_2 = Kuno\nSCORE = Von <b>{1:N0}</b>\\n{0}\n"
        self.assertEqual(self.check(german, "--write", result), (0, ""))
        self.assertEqual((result / "DE.txt").read_text(), german + "NAME_1 = Amara\n")

    def test_reports_missing_texts_that_differ_between_languages(self):
        for options, code in (["--write", self.texts], 0), ([], 1):
            found, told = self.check("DONE = Fertig\n", *options)
            self.assertEqual(found, code)
            self.assertIn("1 texts are missing and show in English: SCORE\n", told)

    def test_reports_the_line_of_a_fault(self):
        score = r"SCORE = {0} von <b>{1:N0}</b>\nPunkten"
        for german, fault in (
            ("DONE =\n", ':1: no "KEY = text"'),
            ("DONE = Fertig\nDONE = Fertig\n", ":2: DONE has a text already, in line 1"),
            ("DUN = Fertig\n", ":1: DUN is no key"),
            (f"{score}\nDONE = Fertig\n", ":2: DONE stands before SCORE in English"),
            (score.replace(":N0", ""), "lacks {1:N0} and has {1} too many"),
            (score.replace("</b>", ""), "lacks </b>"),
            (score.replace(r"\n", " "), r"lacks \n"),
            (score.replace("<b>{1:N0}</b>", "</b>{1:N0}<b>"), "close in the wrong order"),
            ("DONE = Fertig{\n", "has a bracket"),
            ("DONE = Fertig 完成 Готово \U00012000\n", ":1: no font of the game has \U00012000 (U+12000)"),
        ):
            with self.subTest(fault):
                code, told = self.check(german)
                self.assertEqual(code, 1)
                self.assertIn(fault, told)


if __name__ == "__main__":
    unittest.main()
