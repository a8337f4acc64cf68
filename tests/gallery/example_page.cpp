#include "gallery/gallery.h"

#include "screens/screen_stage.h"
#include "ui/kit.h"
#include "ui/popup.h"

// An example of a screen: its elements, the template that builds them, and the controller that fills them.

namespace {

using namespace QDZ;

// --- The elements: only the parts that the controller uses. ---

class PrizeElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<Label> points;
        Ref<KRTTMPButton> more;
        Ref<KRTTMPButton> done;
    };
    explicit PrizeElements(const Parts& argParts) : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    const Parts parts;
};

// --- The template: describes the screen from top to bottom. It can differ by layout. ---

Ref<PrizeElements> PrizeTemplate(Build argAt, const KRTLayout& argLayout) {
    const Build screen = kit::PopupScreen(argAt, "prize");
    const Build panel = kit::PopupPanel(screen, argLayout);
    const auto window = panel.Picture("window", FlowingWide(760), {.sprite = "felt_window"});
    window.Picture("cup", Center({480, 560}), {.sprite = "trophy_first"});
    panel.Text("title", FlowingWide(), kit::Title("Your prize"));
    const auto points = panel.Text("points", FlowingWide(), kit::Heading());
    const Build buttons = panel.Group(Flow::Row, "buttons", FlowingWide(), {.spacing = 62});
    const auto more = kit::TextButton(buttons, "more", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Gold, "More");
    const auto done =
        kit::TextButton(buttons, "done", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Green, "Done");
    return screen.Attach<PrizeElements>(
        {.screen = kit::PopupParts(screen), .points = points, .more = more, .done = done});
}

// --- The controller: applies changes to all layouts, so that the screen can be rotated at any time. ---

class PrizeController : public KRTPopup<PrizeElements> {
public:
    explicit PrizeController(Parts argParts) : KRTPopup(std::move(argParts), {.closesByDimmer = true}) {}

    void SetPoints(int argPoints) {
        points = argPoints;
        ForEachLayout(
            [&](PrizeElements& argElements) { argElements.parts.points->SetText(std::to_string(points) + " points"); });
    }

protected:
    void SetUpElements(PrizeElements& argElements) override {
        Listen(argElements.parts.more->onClick, [this] { SetPoints(points + 5); });
        Listen(argElements.parts.done->onClick, [this] { Dismiss(); });
    }

private:
    int points = 0;
};

const Template<PrizeController> kPrize = ScreenTemplate<PrizeController>("gallery/prize", {PrizeTemplate});

// --- Showing the screen. ---

void ShowPrize() {
    const Ref<PrizeController> prize = KRTUIManager::instance->InstantiateMultiLayoutUI(kPrize);
    prize->SetPoints(25);
    KRTUIManager::instance->ShowView(prize);
}

const gallery::Page kExample("example", [](Build argAt) {
    ScreenStage::Build(TheStage().Root());
    ScreenStage::onStarted = ShowPrize;
    kit::TextButton(argAt, "again", Center({900, kit::kButtonHeight}), kit::ButtonColor::Blue, "Show it again")
        ->onClick.Add(ShowPrize);
});

}  // namespace
