#pragma once

#include <string>

// Failures are absorbed and logged, so every warning and error line that a test does not expect fails it.
namespace expected_log {

// Expects one more line, in any order, that contains this text. It must have come by the end of the test.
void Expect(std::string argPart);

// From here on this test minds no line; for soak tests that feed damaged input.
void IgnoreAll();

}  // namespace expected_log
