#include "screens/results_screen.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

constexpr int kRows = 5;
constexpr float kRowHeight = 176.0f;
constexpr float kColumn = 460.0f;
constexpr float kIcon = 480.0f;
constexpr Vec2 kLandscapePanel{3000.0f, 1540.0f};
constexpr float kLandscapeEdge = 96.0f;
constexpr float kLandscapeOutcome = 1200.0f;
constexpr float kLandscapeIcon = 300.0f;
constexpr float kStar = 104.0f;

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

// The star fades in and shrinks, and is slightly too small for a moment.
const std::shared_ptr<const AnimationClip>& StarAppearClip() {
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

using Parts = QDZResultsElements::Parts;

void AddIcons(const Build& argAt, const Place& argPlace, float argSize, Parts& argParts) {
    const auto window = argAt.Picture("window", argPlace, {.sprite = "felt_window"});
    constexpr const char* kPictures[]{"star", "crown_plain", "crown", "trophy_second"};
    for (std::size_t i = 0; i < argParts.resultIcons.size(); ++i) {
        const auto icon =
            window.Picture("icon", Center({argSize, argSize}), {.sprite = kPictures[i], .preservesAspect = true});
        icon.Hidden();
        argParts.resultIcons[i] = icon;
    }
}

void AddTexts(const Build& argAt, Parts& argParts) {
    argParts.headerLabel = argAt.Text("header", FlowingWide(), kit::Title());
    argParts.subHeaderLabel = argAt.Text("subHeader", FlowingWide(), kit::Text({}, kit::kSoftInk));
    const auto ribbon = argAt.Picture("newHighScore", FlowingWide(152), {.sprite = "ribbon"});
    ribbon.Hidden();
    argParts.newHighScore = ribbon;
    argParts.newHighScoreLabel =
        ribbon.Text("text", Fill({.bottom = 24}),
                    {.size = kit::kButtonSize, .color = kit::kIvory, .font = Font::Title(), .wraps = false});
    const auto info = argAt.Text("info", FlowingWide(), kit::Text());
    info.Hidden();
    argParts.infoLabel = info;
}

void AddTable(const Build& argAt, Parts& argParts) {
    const Build table = argAt.Group(Flow::Column, "table", FlowingWide(), {.stretch = true});
    const Cells heads = RowTemplate(table, "heads", kit::kSmallSize, kit::kSoftInk);
    argParts.leftColumnTitle = heads.left;
    argParts.rightColumnTitle = heads.right;
    Place starPlace = Pinned(Pin::Right, {kStar, kStar}, {kStar / 2.0f, 0.0f});
    starPlace.pivot = {0.5f, 0.5f};  // the centre of the rotation
    for (int i = 0; i < kRows; ++i) {
        const Cells cells = RowTemplate(table, "row", kit::kButtonSize, kit::kInk);
        const Build title(cells.title->GetNode());
        const auto star = title.Picture("star", starPlace, {.sprite = "star"});
        star.Hidden();
        const auto rank = Cell(title, "rank", Pinned(Pin::Right, {kStar * 2.0f, kRowHeight}), kit::kTextSize,
                               Pin::Right, kit::kSoftInk);
        rank->GetNode().SetActive(false);
        argParts.resultRows.push_back(cells.row.Attach<QDZResultsElementsRow>(
            {.rowTitle = cells.title,
             .leftColumnValue = cells.left,
             .rightColumnValue = cells.right,
             .personalRecordStar = star.Attach<ClipPlayer>({.clip = StarAppearClip(), .playsAutomatically = false}),
             .leaderboardRanking = rank}));
    }
    const Build leaderboard = argAt.Group(Flow::Row, "leaderboard", FlowingWide());
    leaderboard.Hidden();
    argParts.leaderboardContainer = leaderboard;
    argParts.leaderboardButton =
        kit::TextButton(leaderboard, "button", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Gold);
}

void AddButtons(const Build& argAt, Parts& argParts) {
    const Build buttons = argAt.Group(Flow::Row, "buttons", FlowingWide(), {.spacing = 62});
    argParts.buttonOne = kit::TextButton(buttons, "one", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Grey);
    const auto two = kit::TextButton(buttons, "two", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Green);
    argParts.buttonTwo = two;
    argParts.nextDealFlasher =
        two.Attach<KRTImageFlasher>({.graphic = two.GetNode().Get<Image>(), .flashFullIntensityColor = kit::kFlash});
}

Ref<QDZResultsElements> ResultsTemplate(Build argAt, const KRTLayout& argLayout) {
    // With all rows, the panel is too high for phones in landscape, so these use the smaller scale of tablets.
    KRTLayout size = argLayout;
    if (size.orientation == KRTLayout::Landscape) size.device = KRTLayout::Tablet;
    const Build screen = kit::PopupScreen(argAt, "results");
    const Build panel = kit::PopupPanel(screen, size);
    Parts parts;
    parts.screen = kit::PopupParts(screen);
    AddIcons(panel, FlowingWide(kIcon + 64.0f), kIcon, parts);
    AddTexts(panel, parts);
    AddTable(panel, parts);
    AddButtons(panel, parts);
    return screen.Attach<QDZResultsElements>(parts);
}

// The outcome is beside the table, which leaves space for other games below both.
Ref<QDZResultsElements> LandscapeResultsTemplate(Build argAt, const KRTLayout& argLayout) {
    const Build screen = kit::PopupScreen(argAt, "results");
    const Build panel = kit::PopupPanel(screen, argLayout, kLandscapePanel);
    Parts parts;
    parts.screen = kit::PopupParts(screen);
    const auto column = [&](const char* argName, Pin argPin, float argWidth) {
        return panel.Group(
            Flow::Column, argName,
            Pinned(argPin, {argWidth, kLandscapePanel.y - 2.0f * kLandscapeEdge}, {kLandscapeEdge, 0.0f}),
            {.spacing = 40, .align = Pin::Center, .stretch = true});
    };
    const Build outcome = column("outcome", Pin::Left, kLandscapeOutcome);
    AddIcons(outcome, FlowingWide(kLandscapeIcon + 48.0f), kLandscapeIcon, parts);
    AddTexts(outcome, parts);
    AddButtons(outcome, parts);
    AddTable(column("details", Pin::Right, kLandscapePanel.x - kLandscapeOutcome - 3.0f * kLandscapeEdge), parts);
    return screen.Attach<QDZResultsElements>(parts);
}

const QDZResultsController::LayoutVariants kLayouts{
    {{.orientation = KRTLayout::Portrait}, ResultsTemplate},
    {{.device = KRTLayout::Tablet, .orientation = KRTLayout::Landscape}, ResultsTemplate},
    {{.device = KRTLayout::Phone, .orientation = KRTLayout::Landscape}, ResultsTemplate}};

}  // namespace

const Template<QDZResultsController> kResultsTemplate =
    ScreenTemplate<QDZResultsController>("screens/results", kLayouts);

const Template<QDZResultsController> kResultsBesideGamesTemplate("screens/results_beside_games", [](Build argAt) {
    const Ref<QDZResultsController> results = kResultsTemplate.Instantiate(argAt.GetNode());
    results->alternatePrefabsForCrossPromoTraySupport = {
        {{.device = KRTLayout::Phone, .orientation = KRTLayout::Landscape}, LandscapeResultsTemplate}};
    return results;
});

}  // namespace QDZ
