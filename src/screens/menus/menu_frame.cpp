#include "screens/menus/menu_frame.h"

#include "platform/draw/rect_clip.h"
#include "ui/input_blocker.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

constexpr float kRowsToEdge = 16.0f;  // from the scroll view to the panel's edge
constexpr FlowGroup::Parts kButtonRow{.spacing = 64.0f};

// Moves only the panel. The rails with the title and the buttons are at the same places as those of the table, so they
// stay where they are.
std::shared_ptr<const KRTPresentationParams> MenuPresentation() {
    constexpr float kRise = 48.0f, kSeconds = 0.22f;
    const auto clip = [](std::string name, float fromY, float toY, float fromAlpha, float toAlpha) {
        const auto line = [](float from, float to) {
            return Curve::Linear({{.time = 0.0f, .value = from}, {.time = kSeconds, .value = to}});
        };
        return std::make_shared<const AnimationClip>(
            std::move(name),
            std::vector<AnimationClip::Track>{{"", Animated::Alpha, line(fromAlpha, toAlpha)},
                                              {"frame/window/sheet", Animated::AnchoredY, line(fromY, toY)}});
    };
    static const auto params = std::make_shared<const KRTPresentationParams>(KRTPresentationParams{
        KRTPresentationParameter::Clip(clip("menuIn", -kRise, 0.0f, 0.0f, 1.0f), KRTTweenEasing::CubeOut),
        KRTPresentationParameter::Clip(clip("menuOut", 0.0f, -kRise, 1.0f, 0.0f), KRTTweenEasing::QuadIn)});
    return params;
}

}  // namespace

QDZMenuFrame QDZMenuFrame::Full(const Build& argAt, const std::string& argName) {
    constexpr float kTitleRail = 300.0f, kFootRail = 392.0f;
    constexpr float kLeftMargin = 96.0f, kRightMargin = 122.0f, kBelowRails = 160.0f;
    const Build screen = kit::PopupScreen(argAt, argName);
    screen.Put<KRTNonDrawableGraphic>("blocker", Fill(-kit::kBeyondScreen));

    // The children are drawn in this order but arranged from bottom to top, so that the upper rail is in front of the
    // rows.
    const Build frame = screen.Group(Flow::Column, "frame", Fill(), {.stretch = true, .backwards = true});
    const Build foot = frame.Add("foot", FlowingWide(kFootRail));
    foot.Picture("rail",
                 Fill({.left = -kit::kBeyondScreen, .bottom = -kit::kBeyondScreen, .right = -kit::kBeyondScreen}),
                 {.sprite = "toolbar"});
    Place row = Strip(Edge::Top, kit::kButtonHeight, 74.0f);
    row.sizeDelta.x = -206.0f;
    row.position.x = -7.0f;
    const Build buttons = foot.Group(Flow::Row, "buttons", row, kButtonRow);

    const Build window = frame.Add("window", Flowing({.flexible = {1.0f, 1.0f}}));
    window.Attach<RectClip>();
    const Build sheet = window.Add("sheet");
    sheet.Picture("panel",
                  Fill({.left = kLeftMargin, .bottom = -kBelowRails, .right = kRightMargin, .top = -kBelowRails}),
                  {.sprite = "panel"});

    const Build title = frame.Add("title", FlowingWide(kTitleRail));
    title.Picture("rail", Fill({.left = -kit::kBeyondScreen, .right = -kit::kBeyondScreen, .top = -kit::kBeyondScreen}),
                  {.sprite = "header"});
    return {.screen = screen,
            .title = title,
            .sheet = sheet,
            .rows = Fill({.left = kLeftMargin, .right = kRightMargin + kRowsToEdge}),
            .buttons = buttons,
            .parts = {.target = screen,
                      .presentation = MenuPresentation(),
                      .isCovering = true,
                      .constrainToSafeArea = true},
            .bannerAd = BannerStripTemplate(frame)};
}

QDZMenuFrame QDZMenuFrame::Panel(const Build& argAt, const std::string& argName, float argWidth) {
    constexpr float kFromScreen = 56.0f, kTitleMiddle = 160.0f, kListTop = 296.0f, kListFoot = 412.0f;
    const Build screen = kit::PopupScreen(argAt, argName);
    Place place = Strip(Edge::Left, argWidth, 0.0f, kFromScreen);
    place.anchorMin.x = place.anchorMax.x = place.pivot.x = 0.5f;
    const Build panel = kit::PhoneUnits(screen, kit::ScaleFor({.device = KRTLayout::Tablet}))
                            .Picture("panel", place, {.sprite = "panel"});
    for (const Place& line : {Strip(Edge::Top, 4.0f, kListTop - 2.0f), Strip(Edge::Bottom, 4.0f, kListFoot - 2.0f)}) {
        panel.Picture("hairline", line, {.sprite = "hairline", .catchesTouches = false});
    }
    return {.screen = screen,
            .title = panel.Add("title", Strip(Edge::Top, 200.0f, kTitleMiddle - 100.0f, kPadding)),
            .sheet = panel,
            .rows = Fill({.bottom = kListFoot, .right = kRowsToEdge, .top = kListTop}),
            .buttons = panel.Group(Flow::Row, "buttons", Strip(Edge::Bottom, kit::kButtonHeight, kPadding, kPadding),
                                   kButtonRow),
            .parts = kit::PopupParts(screen)};
}

}  // namespace QDZ
