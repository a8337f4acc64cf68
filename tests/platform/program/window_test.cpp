#include "platform/program/window.h"

#include "platform/input/input.h"

#include <SDL.h>
#include <gtest/gtest.h>

namespace engine {

namespace {

// Whoever leaves the desk with a game open finds it locked, as the desktop was told to.
TEST(Window, LetsTheScreenGoDark) {
    const Window window("test");
    EXPECT_TRUE(SDL_IsScreenSaverEnabled());
}

TEST(Window, AnswersWhoeverClicksOnAndOnTwiceASecond) {
    Window window("test");
    Input input;
    const auto isAnswered = [&](Uint8 argClicks) {
        for (const Uint32 type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
            SDL_Event event{.type = type};
            event.button.button = SDL_BUTTON_LEFT;
            event.button.clicks = argClicks;
            SDL_PushEvent(&event);
        }
        window.Collect(input);
        input.Sample();
        const bool isRepeated = input.Touches().at(0).isRepeatedClick;
        input.Sample();
        return !isRepeated;
    };
    EXPECT_TRUE(isAnswered(1));
    EXPECT_FALSE(isAnswered(2));
    EXPECT_FALSE(isAnswered(3));
    SDL_Delay(500);
    EXPECT_TRUE(isAnswered(4));
    EXPECT_FALSE(isAnswered(5));
    EXPECT_TRUE(isAnswered(1)) << "at another place";
}

}  // namespace

}  // namespace engine
