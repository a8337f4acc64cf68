#include "screens/results_screen.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

constexpr int kRows = 5;
constexpr float kRowHeight = 176.0f;
constexpr float kColumn = 460.0f;
constexpr float kIcon = 480.0f;
constexpr float kStar = 104.0f;
constexpr Color kFlash{1.0f, 0.6f, 0.12f, 0.0f};

Ref<Label> Cell(const Build& argRow, std::string argName, const Place& argPlace, float argSize, Pin argAlign,
                Color argColor = kit::kInk) {
    return argRow.Text(std::move(argName), argPlace,
                       {.size = argSize,
                        .color = argColor,
                        .align = argAlign,
                        .font = argAlign == Pin::Left ? nullptr : Font::Title(),
                        .wraps = false,
                        .smallestSize = argSize * 0.7f,
                        .tabularFigures = true});
}

// It drops in and is a little too large for a moment.
const std::shared_ptr<const AnimationClip>& StarAppearing() {
    static const auto clip = std::make_shared<const AnimationClip>(
        "star",
        std::vector<AnimationClip::Track>{{"", Animated::Alpha, Curve::Linear({{0.0f, 0.0f}, {0.1f, 1.0f}})},
                                          {"", Animated::Scale, Curve{{0.0f, 1.6f}, {0.25f, 0.92f}, {0.4f, 1.0f}}}});
    return clip;
}

struct Cells {
    Build row;
    Ref<Label> title, left, right;
};

Cells RowTemplate(const Build& argAt, std::string argName, float argSize, Color argColor) {
    const Build row = argAt.Group(Flow::Row, std::move(argName), FlowingWide(kRowHeight), {.spacing = 24});
    return {row, Cell(row, "title", FlowingWide(kRowHeight), argSize, Pin::Left, argColor),
            Cell(row, "left", Flowing(kColumn, kRowHeight), argSize, Pin::Center, argColor),
            Cell(row, "right", Flowing(kColumn, kRowHeight), argSize, Pin::Center, argColor)};
}

Ref<QDZResultsElements> ResultsTemplate(Build argAt, const KRTLayout& argLayout) {
    // With all its rows it is higher than a phone that lies on its side, which therefore shows it as small as a tablet.
    KRTLayout size = argLayout;
    if (size.orientation == KRTLayout::Landscape) size.device = KRTLayout::Tablet;
    const Build screen = kit::PopupScreen(argAt, "results");
    const Build panel = kit::PopupPanel(screen, size);

    const auto window = panel.Picture("window", FlowingWide(kIcon + 64.0f), {.sprite = "felt_window"});
    std::array<Ref<Node>, 4> icons;
    constexpr const char* kPictures[]{"star", "crown_plain", "crown", "trophy_second"};
    for (std::size_t i = 0; i < icons.size(); ++i) {
        const auto icon =
            window.Picture("icon", Center({kIcon, kIcon}), {.sprite = kPictures[i], .preservesAspect = true});
        icon.Hidden();
        icons[i] = icon;
    }
    const auto header = panel.Text("header", FlowingWide(), kit::Title());
    const auto subHeader = panel.Text("subHeader", FlowingWide(), kit::Text({}, kit::kSoftInk));
    const auto ribbon = panel.Picture("newHighScore", FlowingWide(152), {.sprite = "ribbon"});
    ribbon.Hidden();
    const auto ribbonText =
        ribbon.Text("text", Fill({.bottom = 24}),
                    {.size = kit::kButtonSize, .color = kit::kIvory, .font = Font::Title(), .wraps = false});
    const auto info = panel.Text("info", FlowingWide(), kit::Text());
    info.Hidden();

    const Build table = panel.Group(Flow::Column, "table", FlowingWide(), {.stretch = true});
    const Cells heads = RowTemplate(table, "heads", kit::kSmallSize, kit::kSoftInk);
    Place starPlace = Pinned(Pin::Right, {kStar, kStar}, {kStar / 2.0f, 0.0f});
    starPlace.pivot = {0.5f, 0.5f};  // which it turns about
    std::vector<Ref<QDZResultsElementsRow>> rows;
    for (int i = 0; i < kRows; ++i) {
        const Cells cells = RowTemplate(table, "row", kit::kButtonSize, kit::kInk);
        const Build title(cells.title->GetNode());
        const auto star = title.Picture("star", starPlace, {.sprite = "star"});
        star.Hidden();
        const auto rank = Cell(title, "rank", Pinned(Pin::Right, {kStar * 2.0f, kRowHeight}), kit::kTextSize,
                               Pin::Right, kit::kSoftInk);
        rank->GetNode().SetActive(false);
        rows.push_back(cells.row.Attach<QDZResultsElementsRow>(
            {.rowTitle = cells.title,
             .leftColumnValue = cells.left,
             .rightColumnValue = cells.right,
             .personalRecordStar = star.Attach<ClipPlayer>({.clip = StarAppearing(), .playsAutomatically = false}),
             .leaderboardRanking = rank}));
    }

    const Build buttons = panel.Group(Flow::Row, "buttons", FlowingWide(), {.spacing = 62});
    const auto one = kit::TextButton(buttons, "one", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Grey);
    const auto two = kit::TextButton(buttons, "two", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Green);
    return screen.Attach<QDZResultsElements>(
        {.screen = kit::PopupParts(screen),
         .headerLabel = header,
         .subHeaderLabel = subHeader,
         .infoLabel = info,
         .newHighScore = ribbon,
         .newHighScoreLabel = ribbonText,
         .leftColumnTitle = heads.left,
         .rightColumnTitle = heads.right,
         .resultRows = rows,
         .resultIcons = icons,
         .buttonOne = one,
         .buttonTwo = two,
         .nextDealFlasher =
             two.Attach<KRTImageFlasher>({.graphic = two.GetNode().Get<Image>(), .flashFullIntensityColor = kFlash})});
}

}  // namespace

const Template<QDZResultsController> kResultsTemplate =
    ScreenTemplate<QDZResultsController>("screens/results", {{{.orientation = KRTLayout::Portrait}, ResultsTemplate},
                                                             {{.orientation = KRTLayout::Landscape}, ResultsTemplate}});

}  // namespace QDZ
