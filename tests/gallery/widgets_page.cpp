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

// Everything that screens are put together from, to be tried by hand.

namespace {

using namespace QDZ;

class WidgetsElements : public KRTMultiLayoutElementBase {
public:
    using KRTMultiLayoutElementBase::KRTMultiLayoutElementBase;
};

class WidgetsView : public KRTMultiLayoutView<WidgetsElements, KRTIFullScreenCover> {
public:
    using KRTMultiLayoutView::KRTMultiLayoutView;
    bool IsCovering() const override { return true; }
};

// --- What the player presses ---

void AddButtons(const Build& argAt) {
    const auto row = argAt.Group(Flow::Row, "buttons", FlowingWide(), {.spacing = 48});
    const auto note =
        argAt.Text("note", FlowingWide(), kit::Text("Hold the blue one, or tap the grey one", kit::kSoftInk));
    const auto tell = [label = Ref<Label>(note)](const char* argText) {
        return [label, argText] { label->SetText(argText); };
    };
    // Held down it does something else.
    const kit::ButtonStyle& blue = kit::StyleOf(kit::ButtonColor::Blue);
    const auto face = row.Picture("hold", FlowingWide(kit::kButtonHeight), {.sprite = blue.normal});
    const auto label = face.Text("label", Fill(), {.text = "Hold", .size = kit::kButtonSize, .font = Font::Title()});
    const Ref<KRTLongPressButton> hold = face.Attach<KRTLongPressButton>(
        {.button = {.target = face, .pressed = blue.pressed, .content = label}, .label = label});
    hold->SetLabelColor(blue.text, kit::kDisabledInk);
    hold->onClick.Add(tell("Tapped"));
    hold->onLongPress.Add(tell("Held"));
    // It looks disabled, and says why.
    const auto why = kit::TextButton(row, "why", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Green, "Next");
    why.Attach<KRTButtonVisualDisable>({.targetButton = why})->SetShowDisabled(true);
    why->onClick.Add(tell("Choose a game first"));
    const auto claim = kit::TextButton(row, "claim", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Gold, "Claim");
    claim->onClick.Add(tell("Claimed"));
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

void AddProgress(const Build& argAt) {
    const auto bar = kit::ProgressBar(argAt, "progress", FlowingWide(kit::kProgressHeight), 0.3f);
    const auto track = argAt.Picture("slider", FlowingWide(48), {.sprite = "slider_track"});
    const auto fill = track.Picture("fill", Fill(), {.sprite = "slider_fill"});
    const auto knob = track.Picture("knob", Center({104, 104}), {.sprite = "slider_knob"});
    track.Attach<Slider>({.selectable = {.target = knob}, .fill = fill, .handle = knob, .value = 0.3f})
        ->onValueChanged.Add([bar = Ref<KRTHorizontalFill>(bar)](float argValue) { bar->SetFillAmount(argValue); });
}

// --- What moves by itself ---

void AddDiscs(const Build& argAt) {
    const Build row = argAt.Group(Flow::Row, "discs", FlowingWide(), {.spacing = 96});
    const Place place = Flowing(kit::kDiscSize, kit::kDiscSize);
    const auto games = kit::DiscButton(row, "games", place, "disc_games");
    const auto addOne = [node = Ref<Node>(games), count = std::make_shared<int>(0)] {
        *count = (*count + 1) % 13;
        if (*count == 0) return KRTBadge::Remove(node.Get());
        KRTBadge::Attach(Template<KRTBadge>(kit::BadgeTemplate), node.Get())->SetContent(std::to_string(*count));
    };
    addOne();
    games->onClick.Add(addOne);

    const auto hint = kit::DiscButton(row, "hint", place, "disc_hint");
    const Ref<KRTImageFlasher> flasher = hint.Attach<KRTImageFlasher>({.graphic = hint->Target()});
    const auto flashes = std::make_shared<bool>(false);
    hint->onClick.Add([flasher, flashes] {
        *flashes = !*flashes;
        flasher->SetFlashing(*flashes, 0.5f, 1.2f, 0.25f, true);
    });

    // Stands for something that takes three seconds.
    const auto load = kit::DiscButton(row, "load", place, "disc_play");
    load->onClick.Add([] {
        const unsigned id = QDZStandardUIManager::QdzInstance()->ShowLoadingIndicator(
            nullptr, KRTLoadingIndicator::DEFAULT_DISPLAY_DELAY, true);
        KRTTimerManager::instance->StartCountdownTimer(
            3.0f, [id](KRTTimerBase&) { QDZStandardUIManager::QdzInstance()->DismissLoadingIndicator(id); });
    });
}

void AddDrawer(const Build& argAt) {
    const auto window = argAt.Picture("window", FlowingWide(320), {.sprite = "felt_window"});
    const Build room = window.Add("room", Fill(8));
    room.Attach<RectClip>();
    const auto card = room.Picture("card", Center({760, 208}), {.sprite = "score_card"});
    card.Text("text", Fill(), {.text = "Here I am", .size = kit::kButtonSize, .color = kit::kIvory});
    const Ref<CanvasGroup> group = card.Attach<CanvasGroup>();
    using Container = KRTToggleableContainer;
    const Ref<Container> drawer = card.Attach<Container>(
        {.showParameters = {.constraint = Container::ConstraintType::Vertical},
         .hideParameters = {.localPivot = PivotPreset::TopCenter, .targetPivot = PivotPreset::BottomCenter},
         .fadeCanvasGroup = group});
    const auto isOut = std::make_shared<bool>(true);
    window.Attach<Button>({.target = window})->onClick.Add([drawer, isOut] {
        *isOut = !*isOut;
        drawer->SetVisibility(*isOut, true);
    });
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
    const Build pressed = panel("pressed");
    AddButtons(pressed);
    AddChoices(pressed);
    AddProgress(pressed);
    const Build moving = panel("moving");
    AddDiscs(moving);
    AddDrawer(moving);
    AddList(moving);
    return screen.Attach<WidgetsElements>({});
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
