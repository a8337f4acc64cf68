#!/usr/bin/env python3
import subprocess
import sys
import tempfile
import unittest
from pathlib import Path

SERVERS = sys.argv.pop()


class Servers(unittest.TestCase):
    def setUp(self):
        folder = tempfile.TemporaryDirectory()
        self.addCleanup(folder.cleanup)
        self.folder = Path(folder.name)

    def start(self, port, *settings):
        command = [SERVERS, "--data", self.folder, f"servers.address=http://127.0.0.1:{port}", *settings]
        pipe = subprocess.PIPE
        servers = subprocess.Popen(command, stdin=pipe, stdout=pipe, stderr=subprocess.STDOUT, text=True)
        self.addCleanup(servers.communicate)
        self.addCleanup(servers.kill)
        return servers

    def test_answer_the_player_and_refuse_a_port_in_use(self):
        first = self.start(0)
        port = first.stdout.readline().split()[2].rpartition(":")[2]
        second = self.start(port)
        self.assertIn(f"no server can listen on port {port}", second.stdout.readline())
        self.assertEqual(second.wait(), 1)
        first.stdin.write("Hello\n")
        first.stdin.flush()
        self.assertEqual(first.stdout.readline(), "The player will read that.\n")
        self.assertIn("makers: Hello", (self.folder / "letters.txt").read_text())

    def test_report_a_wrong_port_and_unknown_settings(self):
        servers = self.start("x", "table.tiles=ebony", "acts.servers=late", "table.tile=ebony")
        printed = servers.communicate()[0]
        self.assertIn("servers.address must end with a port", printed)
        self.assertEqual(printed.count("There is no setting called"), 1, printed)
        self.assertIn("There is no setting called table.tile\n", printed)
        self.assertEqual(servers.returncode, 2)


if __name__ == "__main__":
    unittest.main()
