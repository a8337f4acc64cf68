#include "platform/program/window.h"

#include <SDL.h>
#include <gtest/gtest.h>

namespace engine {

namespace {

// Whoever leaves the desk with a game open finds it locked, as the desktop was told to.
TEST(Window, LetsTheScreenGoDark) {
    const Window window("test");
    EXPECT_TRUE(SDL_IsScreenSaverEnabled());
}

}  // namespace

}  // namespace engine
