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

// A full-screen advertisement in front of the game. It catches all touches and counts down. The player can close an
// interstitial once the time is up, and a video at any time, but only a complete video earns the reward.
class AdScreen : public UpdatedComponent {
public:
    enum class Kind { Interstitial, Video };
    // An entry of the ad's small menu, which triggers a result at once.
    struct Answer {
        const char* name;
        Action onChosen;
    };
    struct Look {
        const Advert& advert;
        Kind kind = Kind::Interstitial;
        float seconds = 5.0f;
        bool isLoud = true;
        bool isPersonal = false;  // chosen for this player
        std::vector<Answer> answers = {};
    };

    // argOnClosed is called with true if the ad was seen to its end.
    static Ref<AdScreen> Open(const Look& argLook, Callback<void(bool)> argOnClosed, Action argOnClicked);

    struct Parts {
        Kind kind;
        float seconds;
        Callback<void(bool)> onClosed;
        Ref<RectNode> picture, words;  // one above the other, or side by side
        Ref<RectNode> bar;             // inside the safe area
        Ref<Label> countdown;
        Ref<Node> close;
        Ref<Image> progress;
    };
    explicit AdScreen(Parts argParts) : parts(std::move(argParts)), secondsLeft(parts.seconds) {}

    void Close();
    void End();            // as if it had been seen to its end
    void CloseSilently();  // does not call onClosed

protected:
    void Enable() override { RectChanged(); }
    void Update() override;
    void RectChanged() override;

private:
    void ShowTimeLeft();

    Parts parts;
    float secondsLeft;
};

// Opens a banner in one of seven places, which are numbered from the top left to the bottom right.
Ref<Node> OpenBanner(const Advert& argAdvert, int argPosition, bool argIsTablet, Action argOnClicked);

}  // namespace engine::phone
