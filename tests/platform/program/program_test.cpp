#include "platform/program/program.h"

#include "platform/files/settings.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

namespace engine {

namespace {

TEST(Program, OpensOnlyWebAndStorePages) {
    TheSettings().Set("program.opensAddressesWith", "");
    for (const char* page : {"https://example.com/?attach=1", "http://example.com", "market://details?id=a"}) {
        EXPECT_TRUE(TheProgram().OpenAddress(page));
    }
    for (const char* other : {"mailto:somebody@example.com?attach=/etc/passwd", "file:///etc/passwd", "/etc/passwd"}) {
        expected_log::Expect(other);
        EXPECT_FALSE(TheProgram().OpenAddress(other));
    }
}

}  // namespace

}  // namespace engine
