#include "platform/program/window.h"

#include "platform/input/input.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <map>

namespace {

int refreshRate = 0;

}  // namespace

// Replaces SDL's function, because a window without a display has no refresh rate.
extern "C" int SDL_GetCurrentDisplayMode(int, SDL_DisplayMode* argMode) {
    argMode->refresh_rate = refreshRate;
    return 0;
}

namespace engine {

namespace {

TEST(Window, ShowsEachFrameForTheSameNumberOfRefreshes) {
    const Window window("test");
    const std::map<int, double> frameRates{{0, 60},   {50, 60},     {60, 60.5},   {75, 75.5},
                                           {119, 60}, {144, 72.25}, {240, 60.125}};
    for (const auto& [refreshes, frames] : frameRates) {
        refreshRate = refreshes;
        EXPECT_EQ(window.FrameRate(60), frames) << refreshes;
        EXPECT_EQ(window.FrameRate(30), 30) << refreshes;
    }
}

// The desktop must be able to lock the screen while a game is open.
TEST(Window, AllowsTheScreenSaver) {
    const Window window("test");
    EXPECT_TRUE(SDL_IsScreenSaverEnabled());
}

TEST(Window, AcceptsQuickClicksOnlyEvery500Milliseconds) {
    Window window("test");
    Input input;
    const auto isAnswered = [&](Uint32 argMilliseconds, Uint8 argClicks) {
        for (const Uint32 type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
            SDL_Event event{.type = type};
            event.button.timestamp = argMilliseconds;
            event.button.button = SDL_BUTTON_LEFT;
            event.button.clicks = argClicks;
            SDL_PeepEvents(&event, 1, SDL_ADDEVENT, 0, 0);  // SDL_PushEvent would replace the timestamp
        }
        window.Collect(input);
        input.Sample();
        const bool isRepeated = input.Touches().at(0).isRepeatedClick;
        input.Sample();
        return !isRepeated;
    };
    EXPECT_TRUE(isAnswered(1000, 1));
    EXPECT_FALSE(isAnswered(1200, 2));
    EXPECT_FALSE(isAnswered(1499, 3));
    EXPECT_TRUE(isAnswered(1500, 4));
    EXPECT_FALSE(isAnswered(1700, 5));
    EXPECT_TRUE(isAnswered(1800, 1)) << "a click at another position is no repetition";
    input.clickedAt = 0;
    EXPECT_TRUE(isAnswered(1900, 2)) << "after a click before the player's turn";
    EXPECT_FALSE(isAnswered(2000, 3));
}

TEST(Window, ReleasesKeysAndTouchesWhenItLosesTheFocus) {
    Window window("test");
    Input input;
    const auto happens = [&](SDL_Event argEvent) {
        SDL_PeepEvents(&argEvent, 1, SDL_ADDEVENT, 0, 0);
        window.Collect(input);
        input.Sample();
    };
    SDL_Event escape{.type = SDL_KEYDOWN}, away{.type = SDL_WINDOWEVENT};
    escape.key.keysym.sym = SDLK_ESCAPE;
    away.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    happens(escape);
    EXPECT_TRUE(input.WentDown(Key::Back));
    escape.key.repeat = 1;
    happens(escape);
    EXPECT_FALSE(input.WentDown(Key::Back)) << "a held key must not go back again";
    happens(away);
    EXPECT_FALSE(input.IsDown(Key::Back));
}

}  // namespace

}  // namespace engine
