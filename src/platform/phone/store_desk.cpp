#include "platform/phone/store_desk.h"

#include "platform/base/clock.h"
#include "platform/device/bridge.h"
#include "platform/device/desktop_phone.h"
#include "platform/device/profile.h"
#include "platform/draw/image.h"
#include "platform/input/input.h"
#include "platform/phone/overlay.h"
#include "platform/phone/phone.h"
#include "platform/scene/component.h"
#include "platform/text/font.h"
#include "platform/text/label.h"
#include "platform/ui/button.h"

#include <string>
#include <utility>
#include <vector>

namespace engine::phone {

namespace {

constexpr const char* kStore = "store";
constexpr const char* kReviewPermission = "leave to ask";
constexpr double kSecondsToPermit = 0.5;
constexpr int kMaxStars = 5;
constexpr float kStar = 260.0f;
constexpr float kSecondsToLook = 0.8f;  // how long the chosen stars stay visible
constexpr Color kUnlit = Color::Hex(0xD9C6A0), kGold = Color::Hex(0xE0A526);

class StarsScreen : public UpdatedComponent {
public:
    struct Parts {
        Action onClosed;
        std::vector<Ref<Image>> stars = {};
    };
    explicit StarsScreen(Parts argParts) : parts(std::move(argParts)) {}

    static void Open(Action argOnClosed);

    void GiveStars(int argStars) {
        if (secondsLeft > 0.0f) return;
        for (int i = 0; i < argStars; ++i) parts.stars[static_cast<std::size_t>(i)]->SetColor(kGold);
        LogAction("is given " + std::to_string(argStars) + " stars for the game");
        secondsLeft = kSecondsToLook;
    }
    void Close() {
        const Action onClosed = std::exchange(parts.onClosed, nullptr);
        CloseOverlay(GetNode());
        onClosed();
    }

protected:
    void Update() override {
        if (TheInput().TakePress(Key::Back)) return Close();
        if (secondsLeft <= 0.0f) return;
        secondsLeft -= Clock().RealDelta();
        if (secondsLeft <= 0.0f) Close();
    }

private:
    Parts parts;
    float secondsLeft = 0.0f;
};

void StarsScreen::Open(Action argOnClosed) {
    const HookPause pause;
    const auto ground = OpenOverlay("stars").Picture("ground", Fill(), {.color = {0.0f, 0.0f, 0.0f, 0.6f}});
    const auto paper = ground.Picture("paper", Center({1760, 760}), {.sprite = "panel"});
    paper.Text("game", Strip(Edge::Top, 200, 72, 280),
               {.text = TheDevice().productName, .size = 120, .color = Color::Hex(0x2A1C13), .font = Font::Title()});
    const auto close = paper.Picture("close", Pinned(Pin::TopRight, {208, 208}, {56, 56}), {.sprite = "disc_close"});
    const Build row = paper.Group(Flow::Row, "row", Pinned(Pin::Bottom, {1600, kStar}, {0, 130}), {.spacing = 40});
    Parts parts{.onClosed = std::move(argOnClosed)};
    std::vector<Ref<Button>> buttons;
    for (int i = 0; i < kMaxStars; ++i) {
        const auto star = row.Picture("star", Flowing(kStar, kStar), {.sprite = "icon_star", .color = kUnlit});
        parts.stars.push_back(star);
        buttons.push_back(star.Attach<Button>({}));
    }
    const Ref<StarsScreen> screen = &ground.GetNode().Add<StarsScreen>(std::move(parts));
    close.Attach<Button>({.target = close, .pressed = "disc_close_pressed"})
        ->onClick.Add({screen.Get(), &StarsScreen::Close});
    for (int i = 0; i < kMaxStars; ++i) {
        buttons[static_cast<std::size_t>(i)]->onClick.Add({screen.Get(), [screen, i] { screen->GiveStars(i + 1); }});
    }
}

}  // namespace

void StartStore() {
    // The first argument of each answer is an error message, empty on success.
    bridge::RegisterClass("StoreReviews")
        .On("requestFlow",
            [](const BridgeArguments& argArguments) {
                AnswerAfter(kStore, kSecondsToPermit, [listener = argArguments.at(0).AsObject()] {
                    const bool isRubbish = BehaviorOf(kStore) == Behavior::Rubbish;
                    listener->Call("onDone",
                                   {isRubbish ? "nobody is signed in" : "", isRubbish ? "" : kReviewPermission});
                });
                return BridgeValue();
            })
        .On("launchFlow", [](const BridgeArguments& argArguments) {
            if (argArguments.at(1).AsText() != kReviewPermission)
                throw BridgeFailure("the store has not given permission");
            StarsScreen::Open([listener = argArguments.at(0).AsObject()] {
                AnswerAfter(kStore, 0.0, [listener] { listener->Call("onDone", {"", ""}); });
            });
            return BridgeValue();
        });
}

}  // namespace engine::phone
