#include "gallery/gallery.h"

#include "platform/draw/rect_clip.h"
#include "platform/ui/slider.h"
#include "screens/screen_stage.h"
#include "ui/button_visual_disable.h"
#include "ui/image_flasher.h"
#include "ui/input_blocker.h"
#include "ui/kit_controls.h"
#include "ui/long_press_button.h"
#include "ui/toggleable_container.h"

// All widgets of the screens, to be tried out.

namespace {

using namespace QDZ;

class WidgetsElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen = {};
        Ref<Slider> slider = {};
        Ref<KRTTMPButton> games = {}, hint = {}, load = {};
        Ref<KRTImageFlasher> flasher = {};
        Ref<Button> window = {};
        Ref<KRTToggleableContainer> drawer = {};
    };

    explicit WidgetsElements(const Parts& argParts) : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    const Parts parts;
    std::vector<KRTToggle*> Toggles() const { return GetNode().GetAllInChildren<KRTToggle>(true); }
};

// Applies changes to all layouts, so that the screen looks the same after a rotation.
class WidgetsView : public KRTMultiLayoutView<WidgetsElements, KRTIFullScreenCover> {
public:
    using KRTMultiLayoutView::KRTMultiLayoutView;
    bool IsCovering() const override { return true; }

protected:
    void SetUpElements(WidgetsElements& argElements) override {
        const std::vector<KRTToggle*> toggles = argElements.Toggles();
        for (std::size_t i = 0; i < toggles.size(); ++i) {
            toggles[i]->onValueChanged.Add(
                {this, [this, i](bool argIsOn) {
                     ForEachLayout([&](WidgetsElements& argOther) { argOther.Toggles()[i]->SetIsOn(argIsOn); });
                 }});
        }
        argElements.parts.slider->onValueChanged.Add(
            {this, [this](float argValue) {
                 ForEachLayout([&](WidgetsElements& argOther) { argOther.parts.slider->SetValue(argValue); });
             }});
        argElements.parts.games->onClick.Add({this, &WidgetsView::CountUp});
        argElements.parts.hint->onClick.Add({this, &WidgetsView::ToggleFlashing});
        argElements.parts.load->onClick.Add({this, &WidgetsView::Load});
        argElements.parts.window->onClick.Add({this, &WidgetsView::ToggleDrawer});
        ShowCount(argElements);
    }

private:
    void CountUp() {
        count = (count + 1) % 13;
        ForEachLayout([this](WidgetsElements& argElements) { ShowCount(argElements); });
    }
    void ShowCount(WidgetsElements& argElements) const {
        Node* games = &argElements.parts.games->GetNode();
        if (count == 0) return KRTBadge::Remove(games);
        KRTBadge::Attach(QDZStandardUIManager::QdzInstance()->BadgePrefab(), games)->SetContent(std::to_string(count));
    }
    void ToggleFlashing() {
        isFlashing = !isFlashing;
        ForEachLayout([this](WidgetsElements& argElements) {
            argElements.parts.flasher->SetFlashing(isFlashing, 0.5f, 1.2f, 0.25f, true);
        });
    }
    void ToggleDrawer() {
        isDrawerOut = !isDrawerOut;
        ForEachLayout(
            [this](WidgetsElements& argElements) { argElements.parts.drawer->SetVisibility(isDrawerOut, true); });
    }
    // Simulates an operation of three seconds.
    void Load() {
        const unsigned id = QDZStandardUIManager::QdzInstance()->ShowLoadingIndicator(
            nullptr, KRTLoadingIndicator::DEFAULT_DISPLAY_DELAY, true);
        KRTTimerManager::instance->StartCountdownTimer(
            3.0f, [id](KRTTimerBase&) { QDZStandardUIManager::QdzInstance()->DismissLoadingIndicator(id); });
    }

    int count = 1;
    bool isFlashing = false;
    bool isDrawerOut = true;
};

// --- Buttons ---

void AddButtons(const Build& argAt) {
    const auto row = argAt.Group(Flow::Row, "buttons", FlowingWide(), {.spacing = 48});
    const auto note =
        argAt.Text("note", FlowingWide(), kit::Text("Hold the blue one, or tap the grey one", kit::kSoftInk));
    const auto setNote = [label = Ref<Label>(note)](const char* argText) {
        return [label, argText] { label->SetText(argText); };
    };
    // A long press has another effect.
    const kit::ButtonStyle& blue = kit::StyleOf(kit::ButtonColor::Blue);
    const auto face = row.Picture("hold", FlowingWide(kit::kButtonHeight), {.sprite = blue.normal});
    const auto label = face.Text("label", Fill(), {.text = "Hold", .size = kit::kButtonSize, .font = Font::Title()});
    const Ref<KRTLongPressButton> hold = face.Attach<KRTLongPressButton>(
        {.button = {.target = face, .pressed = blue.pressed, .content = label}, .label = label});
    hold->SetLabelColor(blue.text, kit::kDisabledInk);
    hold->onClick.Add(setNote("Tapped"));
    hold->onLongPress.Add(setNote("Held"));
    // Looks disabled, and explains the reason when tapped.
    const auto why = kit::TextButton(row, "why", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Green, "Next");
    why.Attach<KRTButtonVisualDisable>({.targetButton = why})->SetShowDisabled(true);
    why->onClick.Add(setNote("Choose a game first"));
    const auto claim = kit::TextButton(row, "claim", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Gold, "Claim");
    claim->onClick.Add(setNote("Claimed"));
}

Build AddRow(const Build& argAt, const std::string& argText) {
    const Build row = argAt.Group(Flow::Row, "row", FlowingWide(176));
    auto name = kit::Text(argText);
    name.size = kit::kButtonSize;
    name.align = Pin::Left;
    row.Text("name", FlowingWide(), name);
    return row;
}

void AddChoices(const Build& argAt) {
    kit::Switch(AddRow(argAt, "Sound"), "sound", true);
    kit::Switch(AddRow(argAt, "Reactions"), "reactions");
    kit::Choice(AddRow(argAt, "Score to win"), "score")->Populate({"100", "150", "250"}, 1);
    kit::Choice(AddRow(argAt, "Tiles"), "tiles")->Populate({"Bone", "Ebony"}, 0, 3);
}

Ref<Slider> AddProgress(const Build& argAt) {
    const auto bar = kit::ProgressBar(argAt, "progress", FlowingWide(kit::kProgressHeight), 0.3f);
    const auto track = argAt.Picture("slider", FlowingWide(48), {.sprite = "slider_track"});
    const auto fill = track.Picture("fill", Fill(), {.sprite = "slider_fill"});
    const auto knob = track.Picture("knob", Center({104, 104}), {.sprite = "slider_knob"});
    const Ref<Slider> slider =
        track.Attach<Slider>({.selectable = {.target = knob}, .fill = fill, .handle = knob, .value = 0.3f});
    slider->onValueChanged.Add([bar = Ref<KRTHorizontalFill>(bar)](float argValue) { bar->SetFillAmount(argValue); });
    return slider;
}

// --- Animated widgets ---

void AddDiscs(const Build& argAt, WidgetsElements::Parts& argParts) {
    const Build row = argAt.Group(Flow::Row, "discs", FlowingWide(), {.spacing = 96});
    const Place place = Flowing(kit::kDiscSize, kit::kDiscSize);
    argParts.games = kit::DiscButton(row, "games", place, "disc_games");
    argParts.hint = kit::DiscButton(row, "hint", place, "disc_hint");
    argParts.load = kit::DiscButton(row, "load", place, "disc_play");
    argParts.flasher = Build(argParts.hint->GetNode()).Attach<KRTImageFlasher>({.graphic = argParts.hint->Target()});
}

void AddDrawer(const Build& argAt, WidgetsElements::Parts& argParts) {
    const auto window = argAt.Picture("window", FlowingWide(320), {.sprite = "felt_window"});
    const Build room = window.Add("room", Fill(8));
    room.Attach<RectClip>();
    const auto card = room.Picture("card", Center({760, 208}), {.sprite = "score_card"});
    card.Text("text", Fill(), {.text = "Here I am", .size = kit::kButtonSize, .color = kit::kIvory});
    const Ref<CanvasGroup> group = card.Attach<CanvasGroup>();
    using Container = KRTToggleableContainer;
    argParts.drawer = card.Attach<Container>(
        {.showParameters = {.constraint = Container::ConstraintType::Vertical},
         .hideParameters = {.localPivot = PivotPreset::TopCenter, .targetPivot = PivotPreset::BottomCenter},
         .fadeCanvasGroup = group});
    argParts.window = window.Attach<Button>({.target = window});
}

void AddList(const Build& argAt) {
    const kit::List list = kit::ScrollingList(argAt, "list", FlowingWide(704));
    for (int i = 1; i <= 12; ++i) {
        const bool isPlayer = i == 2;
        const auto row = list.content.Put<KRTNonDrawableGraphic>("row", FlowingWide(176));
        if (isPlayer) {
            row.Picture("felt", Fill({.right = 8}), {.sprite = "list_row_chosen"});
        } else {
            row.Picture("line", Strip(Edge::Bottom, 4), {.sprite = "hairline"});
        }
        auto text = kit::Text(std::to_string(i) + ".  " + (isPlayer ? "You" : "Somebody else"));
        text.color = isPlayer ? kit::kIvory : kit::kInk;
        text.align = Pin::Left;
        row.Text("text", Fill({.left = 48}), text);
    }
}

// --- The page ---

Ref<WidgetsElements> WidgetsTemplate(Build argAt, const KRTLayout& argLayout) {
    const Build screen = argAt.Picture("widgets", Fill(), {.color = Color::Hex(0x1D525B)});
    const bool isWide = argLayout.orientation == KRTLayout::Landscape;
    const Build page = kit::PhoneUnits(screen, kit::BarScaleFor(argLayout))
                           .Group(isWide ? Flow::Row : Flow::Column, "page", Fill(), {.spacing = 96});
    const auto panel = [&](const char* argName) {
        return page.Picture(argName, Flowing({.preferred = {1830, -1}, .flexible = {0, -1}}), {.sprite = "panel"})
            .AsGroup(Flow::Column, {.padding = 96, .spacing = 48});
    };
    WidgetsElements::Parts parts;
    const Build pressed = panel("pressed");
    AddButtons(pressed);
    AddChoices(pressed);
    parts.slider = AddProgress(pressed);
    const Build moving = panel("moving");
    AddDiscs(moving, parts);
    AddDrawer(moving, parts);
    AddList(moving);
    return screen.Attach<WidgetsElements>(parts);
}

const Template<WidgetsView> kWidgets =
    ScreenTemplate<WidgetsView>("gallery/widgets", {{{.orientation = KRTLayout::Portrait}, WidgetsTemplate},
                                                    {{.orientation = KRTLayout::Landscape}, WidgetsTemplate}});

const gallery::Page kPage("widgets", [](Build) {
    ScreenStage::Build(TheStage().Root());
    ScreenStage::onStarted = [] {
        KRTUIManager* ui = KRTUIManager::instance.Get();
        ui->ShowView(ui->InstantiateMultiLayoutUI(kWidgets));
    };
});

}  // namespace
