#include "game/hud/results_panel.h"
#include "game/hud/round_results.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "ui/kit.h"

namespace Tessaron {

namespace {

using namespace results;

// Distances are measured from the panel's upper edge.
struct Measures {
    Vec2 panel;
    float header, ending, scores, buttons;
};
constexpr Measures kPortrait{{kPortraitWidth, 2264.0f}, 38.0f, 536.0f, 654.0f, 1912.0f};
constexpr Measures kLandscape{{kLandscapeWidth, 1596.0f}, 0.0f, 488.0f, 600.0f, 1244.0f};

Ref<RoundResultsElements> RoundTemplate(Build argAt, const KRTLayout& argLayout) {
    const Measures& m = argLayout.orientation == KRTLayout::Landscape ? kLandscape : kPortrait;
    const Build screen = kit::PopupScreen(argAt, "round_results");
    const Build panel = Panel(screen, argLayout, m.panel);
    const float width = m.panel.x - 2.0f * kEdge;
    const Ref<QDZLeaguesResultsHeaderView> header =
        LeaguesResultsHeaderTemplate(panel.Add("head", Fill({.top = m.header})), false);
    const auto ending =
        panel.Text("ending", OnPanel(kEdge, m.ending - 50.0f, {width, 100.0f}), kit::Text({}, kit::kSoftInk));
    const Scores scores = ScoresOfRound(panel, m.panel.x, m.scores);
    const Build buttons = panel.Group(
        Flow::Row, "buttons", OnPanel(kEdge, m.buttons, {width - 14.0f, kit::kButtonHeight}), {.spacing = kGap});
    const auto button = [&](const char* argName, kit::ButtonColor argColor, LocKey argText) {
        return kit::TextButton(buttons, argName, FlowingWide(kit::kButtonHeight), argColor,
                               LocStringExtentions::Get(argText));
    };
    return screen.Attach<RoundResultsElements>(
        {.screen = kit::PopupParts(screen),
         .headerView = header,
         .endingLabel = ending,
         .menuButton = button("menu", kit::ButtonColor::Grey, LocKey::QDZ_MENU),
         .nextButton = button("next", kit::ButtonColor::Green, LocKey::TESSARON_NEXT_ROUND),
         .scoreBoxSpots = scores.spots,
         .playerResults = scores.player,
         .opponentResults = scores.opponent});
}

}  // namespace

const Template<RoundResultsController> kRoundResultsTemplate =
    ScreenTemplate<RoundResultsController>("game/round_results", kit::PerOrientation(RoundTemplate));

}  // namespace Tessaron
