#pragma once

#include <string>

// The program logs failures and continues. Therefore a test fails if a warning or error is logged that it does not
// expect.
namespace expected_log {

// Expects one more warning or error that contains argPart, in any order, before the end of the test.
void Expect(std::string argPart);

// Ignores all log lines until the end of this test. For tests that read randomly damaged input.
void IgnoreAll();

}  // namespace expected_log
