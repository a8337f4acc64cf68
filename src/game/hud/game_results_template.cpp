#include "game/hud/game_results.h"
#include "game/hud/results_panel.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "platform/draw/rect_clip.h"
#include "ui/kit.h"

namespace Tessaron {

namespace {

using namespace results;

constexpr Color kRays = Color::Hex(0xFFD36B);
constexpr float kRaysAlpha = 0.38f;
constexpr Vec2 kTrophy{480.0f, 560.0f};

// Positions are relative to the panel's upper left corner.
struct Measures {
    Vec2 panel;
    float header;
    Vec2 window, windowSize;
    float rays, trophy;  // scale of their pictures
    Vec2 firstBox, secondBox;
    ScoreBoxLook box;
    float scores, message, next;
};
const Measures kPortrait{.panel = {kPortraitWidth, 2264.0f},
                         .header = 0.0f,
                         .window = {kEdge, 496.0f},
                         .windowSize = {1638.0f, 900.0f},
                         .rays = 2.72f,
                         .trophy = 1.4f,
                         .firstBox = {kEdge, 1460.0f},
                         .secondBox = {946.0f, 1460.0f},
                         .box = {.size = {774.0f, 320.0f},
                                 .avatarSize = 224.0f,
                                 .avatarAt = 176.0f,
                                 .totalAt = 538.0f,
                                 .smallScore = 136.0f,
                                 .largeScore = 136.0f,
                                 .badgeScale = 1.35f},
                         .scores = 512.0f,
                         .message = 1740.0f,
                         .next = 1912.0f};
const Measures kLandscape{.panel = {kLandscapeWidth, 1764.0f},
                          .header = 44.0f,
                          .window = {kEdge, 552.0f},
                          .windowSize = {1400.0f, 792.0f},
                          .rays = 2.4f,
                          .trophy = 1.2f,
                          .firstBox = {1560.0f, 552.0f},
                          .secondBox = {1560.0f, 973.0f},
                          .box = {.size = {1120.0f, 357.0f},
                                  .avatarSize = 262.0f,
                                  .avatarAt = 215.0f,
                                  .totalAt = 744.0f,
                                  .smallScore = 170.0f,
                                  .largeScore = 170.0f,
                                  .badgeScale = 1.7f},
                          .scores = 552.0f,
                          .message = 1250.0f,
                          .next = 1424.0f};

// Shows the trophy, then the rays behind it.
const std::shared_ptr<const AnimationClip>& TrophyClip() {
    static const auto clip = std::make_shared<const AnimationClip>(
        "trophy", std::vector<AnimationClip::Track>{
                      {"trophy", Animated::Alpha, Curve::Linear({{0.0f, 0.0f}, {0.16f, 1.0f}})},
                      {"trophy", Animated::Scale, Curve{{0.0f, 0.5f, 0.0f, 4.0f}, {0.36f, 1.08f}, {0.6f, 1.0f}}},
                      {"rays", Animated::Alpha, Curve::Linear({{0.2f, 0.0f}, {0.9f, kRaysAlpha}})},
                      {"rays", Animated::Scale, Curve{{0.2f, 0.5f, 0.0f, 1.2f}, {0.9f, 1.0f}}}});
    return clip;
}

// Not repeated, because the page may stay open for hours and would be redrawn all the time.
const std::shared_ptr<const AnimationClip>& RaysClip() {
    static const auto clip = std::make_shared<const AnimationClip>(
        "turning",
        std::vector<AnimationClip::Track>{{"", Animated::RotationZ, Curve::Linear({{0.0f, 0.0f}, {90.0f, -360.0f}})}});
    return clip;
}

Ref<GameResultsElements> ResultsTemplate(Build argAt, const KRTLayout& argLayout) {
    const Measures& m = argLayout.orientation == KRTLayout::Landscape ? kLandscape : kPortrait;
    const Build screen = kit::PopupScreen(argAt, "game_results");
    const Build panel = Panel(screen, argLayout, m.panel);
    const float width = m.panel.x - 2.0f * kEdge;
    const Ref<QDZLeaguesResultsHeaderView> header =
        LeaguesResultsHeaderTemplate(panel.Add("head", Fill({.top = m.header})), true);

    const Build round = panel.Add("round");
    const Scores scores = ScoresOfRound(round, m.panel.x, m.scores);
    const auto message =
        round.Text("message", OnPanel(kEdge, m.message - 50.0f, {width, 100.0f}), kit::Text({}, kit::kSoftInk));

    const Build podium = panel.Add("podium");
    const auto window =
        podium.Picture("window", OnPanel(m.window.x, m.window.y, m.windowSize), {.sprite = "felt_window"});
    const Build picture = window.Add("picture", Fill(8));
    picture.Attach<RectClip>();
    const auto rays = picture.Picture("rays", Center(Vec2{640.0f, 640.0f} * m.rays),
                                      {.sprite = "rays", .color = kRays.WithAlpha(kRaysAlpha)});
    rays.Attach<ClipPlayer>({.clip = RaysClip()});
    const auto trophy = picture.Picture("trophy", Center(kTrophy * m.trophy), {});
    const Build boxes = podium.Add("scores", OnPanel(0.0f, 0.0f, {}));
    const auto box = [&](const char* argName, Vec2 argPlace) {
        const Ref<ResultsScoreBox> made = ScoreBoxTemplate(boxes, argName, m.box);
        made->GetRect().SetAnchoredPosition({argPlace.x + m.box.size.x / 2.0f, -argPlace.y - m.box.size.y / 2.0f});
        return made;
    };
    const auto next = kit::TextButton(panel, "next", OnPanel(kEdge, m.next, {width - 14.0f, kit::kButtonHeight}),
                                      kit::ButtonColor::Green, LocStringExtentions::Get(LocKey::QDZ_NEXT));
    return screen.Attach<GameResultsElements>(
        {.screen = kit::PopupParts(screen),
         .headerView = header,
         .nextButton = next,
         .pageOne = round,
         .pageTwo = podium,
         .pageOnePlayerBox = scores.player,
         .pageOneOpponentBox = scores.opponent,
         .pageOneMessage = message,
         .pageTwoTrophyImage = trophy,
         .trophyAnimation = picture.Attach<ClipPlayer>({.clip = TrophyClip(), .playsAutomatically = false}),
         .pageTwoGodRayGroup = rays,
         .pageTwoPlayerBox = box("player", m.firstBox),
         .pageTwoOpponentBox = box("opponent", m.secondBox),
         .firstPlaceTrophy = "trophy_first",
         .secondPlaceTrophy = "trophy_second"});
}

}  // namespace

const Template<GameResultsController> kGameResultsTemplate =
    ScreenTemplate<GameResultsController>("game/game_results", kit::PerOrientation(ResultsTemplate));

}  // namespace Tessaron
