#include "features/events/badges_screen.h"
#include "localization/loc_key.h"
#include "screens/menus/menu_frame.h"
#include "ui/kit_controls.h"

namespace QDZ {

namespace {

constexpr Vec2 kCell{562.0f, 780.0f};
constexpr Vec2 kNewCard{514.0f, 740.0f};
constexpr int kBesideCells = 72;
constexpr int kAboveCells = 28;
constexpr float kTextRoom = 500.0f;
constexpr float kBadgeAboveMiddle = 134.0f;
constexpr Color kHollowInk = Color::Hex(0xA08455);

Ref<QDZEventBadgeTile> TileTemplate(const Build& argAt, bool argIsNew) {
    const Build tile = argAt.Add("week", Flowing());
    if (argIsNew) {
        tile.Picture("card", Center(kNewCard), {.sprite = "felt_window", .catchesTouches = false});
        tile.Picture("dot", Center({60.0f, 60.0f}, {207.0f, 320.0f}), {.sprite = "badge", .catchesTouches = false});
    }
    const auto badge = EventBadge(tile, "badge", {0.0f, kBadgeAboveMiddle});
    const Build texts =
        tile.Group(Flow::Column, "texts", Pinned(Pin::Top, {kTextRoom, 270.0f}, {0.0f, 488.0f}), {.align = Pin::Top});
    auto style = kit::Text({}, argIsNew ? kit::kIvory : kit::kInk);
    style.size = kit::kSmallSize;
    style.font = Font::Title();
    const auto name = texts.Text("name", Flowing(), style);
    const auto date =
        texts.Text("date", Flowing(),
                   {.size = kit::kSmallSize, .color = argIsNew ? Color::Hex(0xC9D8D6) : kit::kSoftInk, .wraps = false});
    return tile.Attach<QDZEventBadgeTile>({.badgeWidget = badge, .eventNameText = name, .dateText = date});
}

Build NoBadges(const Build& argAt) {
    const Build none = argAt.Group(Flow::Column, "none", Fill({.left = 96.0f, .right = 122.0f}), {.spacing = 24});
    const auto hollow =
        none.Picture("hollow", Flowing(472.0f, 472.0f), {.sprite = "circle", .color = Color::Hex(0xE6D8BC)});
    hollow.Picture("icon", Center({240.0f, 240.0f}), {.sprite = "icon_badges", .color = kHollowInk});
    none.Add("gap", Flowing(1.0f, 48.0f));
    none.Text("title", Flowing(), kit::Heading(LocStringExtentions::Get(LocKey::QDZ_WEEKLY_EVENT_NO_BADGES_PAST_YEAR)));
    none.Text("text", Flowing(),
              kit::Text(LocStringExtentions::Get(LocKey::QDZ_WEEKLY_EVENT_PLAY_TO_EARN_BADGES), kit::kSoftInk));
    return none;
}

Ref<QDZWeeklyEventsBadgesScreenElements> BadgesScreen(const QDZMenuFrame& argFrame, Color argTitleColor) {
    const Vec2 disc{kit::kDiscSize, kit::kDiscSize};
    const auto previous =
        kit::DiscButton(argFrame.title, "previous", Pinned(Pin::Left, disc, {40.0f, 2.0f}), "disc_back");
    const auto next = kit::DiscButton(argFrame.title, "next", Pinned(Pin::Right, disc, {40.0f, 2.0f}), "disc_next");
    auto yearText = kit::Title();
    yearText.color = argTitleColor;
    yearText.tabularFigures = true;
    const auto year = argFrame.title.Text("year", Fill({.left = 280.0f, .right = 280.0f}), yearText);

    const Build none = NoBadges(argFrame.sheet);
    const kit::List list = kit::ScrollingList(argFrame.sheet, "badges", argFrame.rows);
    const Build tiles = list.content.Grid(
        "tiles", FlowingWide(), {.cell = kCell, .padding = Padding(kBesideCells, 0, kAboveCells, kAboveCells)});
    const auto close = kit::TextButton(argFrame.buttons, "close", FlowingWide(kit::kButtonHeight),
                                       kit::ButtonColor::Blue, LocStringExtentions::Get(LocKey::QDZ_CLOSE));

    const auto tileTemplate = [](bool argIsNew) {
        return Template<QDZEventBadgeTile>([argIsNew](Build argAt) { return TileTemplate(argAt, argIsNew); });
    };
    return argFrame.screen.Attach<QDZWeeklyEventsBadgesScreenElements>({.screen = argFrame.parts,
                                                                        .badgeScreenEmptyContainer = none,
                                                                        .badgePageLeftArrowButton = previous,
                                                                        .badgePageRightArrowButton = next,
                                                                        .badgeScreenYearText = year,
                                                                        .badgeScreenTilesContainer = tiles,
                                                                        .badgeScreenScrollRect = list.scrollView,
                                                                        .badgeScreenTile = tileTemplate(false),
                                                                        .badgeScreenNewTile = tileTemplate(true),
                                                                        .buttonClose = close});
}

Ref<QDZWeeklyEventsBadgesScreenElements> FullBadgesScreen(Build argAt, const KRTLayout&) {
    return BadgesScreen(QDZMenuFrame::Full(argAt, "badges"), kit::kIvory);
}

Ref<QDZWeeklyEventsBadgesScreenElements> PanelBadgesScreen(Build argAt, const KRTLayout& argLayout) {
    const int columns = argLayout.orientation == KRTLayout::Landscape ? 5 : 3;
    const float width = kCell.x * static_cast<float>(columns) + 2.0f * kBesideCells;
    return BadgesScreen(QDZMenuFrame::Panel(argAt, "badges", width), kit::kInk);
}

}  // namespace

const Template<QDZWeeklyEventsBadgesScreenController> kWeeklyEventsBadgesScreenTemplate =
    ScreenTemplate<QDZWeeklyEventsBadgesScreenController>(
        "features/event_badges",
        {{{.orientation = KRTLayout::Landscape}, PanelBadgesScreen},
         {{.device = KRTLayout::Tablet, .orientation = KRTLayout::Portrait}, PanelBadgesScreen},
         {{.device = KRTLayout::Phone, .orientation = KRTLayout::Portrait}, FullBadgesScreen}});

}  // namespace QDZ
