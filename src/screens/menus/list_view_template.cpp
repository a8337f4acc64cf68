#include "platform/draw/rect_clip.h"
#include "platform/scene/canvas_group.h"
#include "screens/menus/list_view_controller.h"
#include "screens/menus/list_view_rows.h"
#include "ui/input_blocker.h"
#include "ui/kit_controls.h"

namespace QDZ {

namespace {

constexpr float kMenuPanelWidth = 1830.0f;  // its face
constexpr float kMenuPanelLip = 26.0f;
constexpr float kMenuPanelPadding = 96.0f;
constexpr float kAroundRows = 6.0f;  // above the first and below the last
constexpr float kBesideBar = 16.0f;  // from the scroll bar's view to the panel's edge
constexpr float kBetweenButtons = 64.0f;

// The title's rail and the one with the buttons lie where the table has its own, so they stay in place while the panel
// comes and goes between them.
std::shared_ptr<const KRTPresentationParams> RiseBetweenRails() {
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

struct MenuButtons {
    Ref<KRTTMPButton> reset, done;
};

MenuButtons ButtonsTemplate(const Build& argAt, const Place& argPlace) {
    const Build row = argAt.Group(Flow::Row, "buttons", argPlace, {.spacing = kBetweenButtons});
    const auto reset = kit::TextButton(row, "reset", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Grey);
    reset.Hidden();
    return {reset, kit::TextButton(row, "done", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Blue)};
}

Ref<ScrollView> RowsTemplate(const Build& argAt, const Place& argPlace) {
    constexpr int kLeft = static_cast<int>(kMenuPanelPadding);
    constexpr int kRight = static_cast<int>(kMenuPanelPadding - kBesideBar);
    constexpr int kEnds = static_cast<int>(kAroundRows);
    return kit::ScrollingList(argAt, "rows", argPlace, {.padding = Padding(kLeft, kRight, kEnds, kEnds)}).scrollView;
}

// A phone held upright: the whole screen, its rails where the table's are.
Ref<QDZListViewElements> FullMenuTemplate(Build argAt, const KRTLayout&) {
    constexpr float kTitleRail = 300.0f, kFootRail = 392.0f;
    constexpr float kBeyondScreen = 600.0f;
    constexpr float kSide = 96.0f, kOtherSide = 122.0f, kBelowRails = 160.0f;
    const Build screen = kit::PopupScreen(argAt, "menu");
    screen.Put<KRTNonDrawableGraphic>("blocker", Fill(-kBeyondScreen));

    // What comes first is drawn first and stands last: the rails lie over the rows.
    const Build frame = screen.Group(Flow::Column, "frame", Fill(), {.stretch = true, .backwards = true});
    const Build foot = frame.Add("foot", FlowingWide(kFootRail));
    foot.Picture("rail", Fill({.left = -kBeyondScreen, .bottom = -kBeyondScreen, .right = -kBeyondScreen}),
                 {.sprite = "toolbar"});
    Place place = Strip(Edge::Top, kit::kButtonHeight, 74.0f);
    place.sizeDelta.x = -206.0f;
    place.position.x = -7.0f;
    const MenuButtons buttons = ButtonsTemplate(foot, place);

    const Build window = frame.Add("window", Flowing({.flexible = {1.0f, 1.0f}}));
    window.Attach<RectClip>();
    const Build sheet = window.Add("sheet");
    sheet.Picture("panel", Fill({.left = kSide, .bottom = -kBelowRails, .right = kOtherSide, .top = -kBelowRails}),
                  {.sprite = "panel"});
    const Ref<ScrollView> rows = RowsTemplate(sheet, Fill({.left = kSide, .right = kOtherSide + kBesideBar}));

    const Build title = frame.Add("title", FlowingWide(kTitleRail));
    title.Picture("rail", Fill({.left = -kBeyondScreen, .right = -kBeyondScreen, .top = -kBeyondScreen}),
                  {.sprite = "header"});
    auto titleText = kit::Title();
    titleText.color = kit::kIvory;
    titleText.wraps = false;
    titleText.smallestSize = kit::kTitleSize * 0.7f;
    const auto label = title.Text("text", Fill({.left = 224.0f, .right = 224.0f}), titleText);

    const Ref<KRTBannerAd> banner = BannerStripTemplate(frame);

    return screen.Attach<QDZListViewElements>({
        .screen =
            {.target = screen, .presentation = RiseBetweenRails(), .isCovering = true, .constrainToSafeArea = true},
        .viewElementPrefabs = list_rows::All(),
        .titleLabel = label,
        .scrollRect = rows,
        .bannerAd = banner,
        .doneButton = buttons.done,
        .resetButton = buttons.reset,
        .sectionIndent = QDZListViewElements::CONTAINER_INDENT_PHONE,
    });
}

// Every other screen has room for the table beside it.
Ref<QDZListViewElements> PanelMenuTemplate(Build argAt, const KRTLayout&) {
    constexpr float kFromScreen = 56.0f, kTitleMiddle = 160.0f, kListTop = 296.0f, kListFoot = 412.0f;
    const float scale = kit::ScaleFor({.device = KRTLayout::Tablet});
    const Build screen = kit::PopupScreen(argAt, "menu");
    Place place = Strip(Edge::Left, kMenuPanelWidth, 0.0f, kFromScreen);
    place.anchorMin.x = place.anchorMax.x = place.pivot.x = 0.5f;
    const Build panel = kit::PhoneUnits(screen, scale).Picture("panel", place, {.sprite = "panel"});

    auto titleText = kit::Title();
    titleText.wraps = false;
    titleText.smallestSize = kit::kTitleSize * 0.7f;
    const auto label =
        panel.Text("title", Strip(Edge::Top, 200.0f, kTitleMiddle - 100.0f, kMenuPanelPadding), titleText);
    const Ref<ScrollView> rows = RowsTemplate(panel, Fill({.bottom = kListFoot, .right = kBesideBar, .top = kListTop}));
    for (const Place& line : {Strip(Edge::Top, 4.0f, kListTop - 2.0f), Strip(Edge::Bottom, 4.0f, kListFoot - 2.0f)}) {
        panel.Picture("hairline", line, {.sprite = "hairline", .catchesTouches = false});
    }
    const MenuButtons buttons =
        ButtonsTemplate(panel, Strip(Edge::Bottom, kit::kButtonHeight, kMenuPanelPadding, kMenuPanelPadding));

    return screen.Attach<QDZListViewElements>({
        .screen = kit::PopupParts(screen),
        .viewElementPrefabs = list_rows::All(),
        .titleLabel = label,
        .scrollRect = rows,
        .doneButton = buttons.done,
        .resetButton = buttons.reset,
        .sectionIndent = static_cast<int>(QDZListViewElements::CONTAINER_INDENT_TABLET / scale),
    });
}

}  // namespace

const Template<QDZListViewController> kListViewTemplate = ScreenTemplate<QDZListViewController>(
    "screens/list_view", {{{.device = KRTLayout::Phone, .orientation = KRTLayout::Landscape}, PanelMenuTemplate},
                          {{.device = KRTLayout::Phone, .orientation = KRTLayout::Portrait}, FullMenuTemplate},
                          {{.device = KRTLayout::Tablet}, PanelMenuTemplate}});

}  // namespace QDZ
