#pragma once

#include "platform/scene/stage.h"

#include <gtest/gtest.h>

// Base class of fixtures that create nodes. The stage is emptied before the members of the derived class are
// constructed.
class FreshStage : public testing::Test {
protected:
    FreshStage() : root((engine::ResetStage(), engine::TheStage().Root())) {}

    engine::Node& root;
};
