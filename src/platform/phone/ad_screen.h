#pragma once

#include "platform/base/callback.h"
#include "platform/phone/advert.h"
#include "platform/scene/component.h"

#include <utility>
#include <vector>

namespace engine {
class Image;
class Label;
class RectNode;
}  // namespace engine

namespace engine::phone {

// An advertisement over the whole screen and all that the game shows there. It takes every touch, counts down, and goes
// when the player closes it: an interstitial once the time is up, a video at any time, though only its end earns the
// reward.
class AdScreen : public UpdatedComponent {
public:
    enum class Kind { Interstitial, Video };
    // What the ad's own small menu lets happen at once.
    struct Answer {
        const char* name;
        Action give;
    };
    struct Look {
        const Advert& advert;
        Kind kind = Kind::Interstitial;
        float seconds = 5.0f;
        bool isLoud = true;
        bool isPersonal = false;  // chosen for this player
        std::vector<Answer> answers = {};
    };

    // Told whether it was seen to its end.
    static Ref<AdScreen> Open(const Look& argLook, Callback<void(bool)> argOnClosed, Action argOnClicked);

    struct Parts {
        Kind kind;
        float seconds;
        Callback<void(bool)> onClosed;
        Ref<RectNode> picture, words;  // one above the other, or side by side on a screen that lies
        Ref<RectNode> bar;             // inside the safe area
        Ref<Label> countdown;
        Ref<Node> close;
        Ref<Image> progress;
    };
    explicit AdScreen(Parts argParts) : parts(std::move(argParts)), secondsLeft(parts.seconds) {}

    void Close();
    void End();     // as if it had been seen to its end
    void Vanish();  // and tell nobody

protected:
    void Enable() override { RectChanged(); }
    void Update() override;
    void RectChanged() override;

private:
    void ShowTimeLeft();

    Parts parts;
    float secondsLeft;
};

// A strip on one of seven places of the screen, counted from the upper left to the lower right.
Ref<Node> OpenBanner(const Advert& argAdvert, int argPosition, bool argIsTablet, Action argOnClicked);

}  // namespace engine::phone
