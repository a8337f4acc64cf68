#pragma once

#include "platform/scene/stage.h"

#include <gtest/gtest.h>

// Base of fixtures whose tests build nodes: each begins with an empty stage, before its own members are made.
class FreshStage : public testing::Test {
protected:
    FreshStage() : root((engine::ResetStage(), engine::TheStage().Root())) {}

    engine::Node& root;
};
