#pragma once

#include <gtest/gtest.h>

namespace expected_log {

class Listener : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo& argTest) override;
    void OnTestEnd(const testing::TestInfo& argTest) override;
};

}  // namespace expected_log
