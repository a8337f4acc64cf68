#include "game/hud/scores_panel.h"
#include "localization/loc_string.h"
#include "ui/kit.h"

namespace Tessaron {

namespace {

constexpr float kCardHeight = 400.0f, kLowCardHeight = 300.0f;  // the latter on a phone that lies on its side
constexpr float kAvatarOfCard = 0.68f;
constexpr float kAvatarFromLeft = 60.0f;
constexpr float kRoundColumn = -78.0f, kTotalColumn = 506.0f;  // from the panel's middle
constexpr float kColumn = 560.0f;
constexpr Color kSoftIvory = Color::Hex(0xE8D9B8);

Ref<Label> Number(const Build& argAt, std::string argName, float argX, float argSize, Color argColor) {
    return argAt.Text(std::move(argName), Center({kColumn, kCardHeight}, {argX, 0.0f}),
                      {.size = argSize, .color = argColor, .font = Font::Title(), .wraps = false});
}

ScoresPanelElements::Row RowTemplate(const Build& argAt, std::string argName, float argHeight) {
    const auto card = argAt.Picture(std::move(argName), FlowingWide(argHeight), {.sprite = "result_card"});
    const auto highlight = card.Picture("highlight", Fill(), {.sprite = "result_card_glow"});
    highlight.Picture("frame", Fill(), {.sprite = "result_card_active"});
    const Vec2 avatarSize = Vec2{kAvatarOfCard, kAvatarOfCard} * argHeight;
    const auto avatar = card.Picture("avatar", Pinned(Pin::Left, avatarSize, {kAvatarFromLeft, 0.0f}), {});
    avatar.Picture("ring", Fill(), {.sprite = "avatar_ring"});
    return {.card = card,
            .highlight = highlight,
            .avatar = avatar,
            .roundScore = Number(card, "round", kRoundColumn, kit::kTitleSize, kSoftIvory),
            .totalScore = Number(card, "total", kTotalColumn, 224.0f, kit::kIvory)};
}

void ColumnHead(const Build& argAt, std::string argName, float argX, LocKey argText) {
    auto text = kit::Text(LocStringExtentions::Get(argText), kit::kSoftInk);
    text.wraps = false;
    text.smallestSize = kit::kSmallSize;
    argAt.Text(std::move(argName), Center({kColumn, 100.0f}, {argX, 0.0f}), text);
}

Ref<ScoresPanelElements> ElementsTemplate(Build argAt, const KRTLayout& argLayout) {
    const Build screen = kit::PopupScreen(argAt, "scores");
    const Build panel = kit::PopupPanel(screen, argLayout, {.spacing = 96, .stretch = true});
    const Build top = panel.Group(Flow::Column, "top", Flowing(), {.spacing = 16, .stretch = true});
    const auto title = top.Text("title", Flowing(), kit::Title());
    const auto condition = top.Text("condition", Flowing(), kit::Text({}, kit::kSoftInk));

    const Build scores = panel.Group(Flow::Column, "scores", Flowing(), {.spacing = 32, .stretch = true});
    const auto groove = scores.Picture("groove", FlowingWide(20), {.sprite = "groove"});
    groove.Picture("pin", Center({40, 40}), {.sprite = "pin"});
    const Build heads = scores.Add("heads", FlowingWide(90));
    ColumnHead(heads, "round", kRoundColumn, LocKey::TESSARON_THIS_ROUND);
    ColumnHead(heads, "total", kTotalColumn, LocKey::TESSARON_TOTAL);
    const bool isLow = argLayout.device == KRTLayout::Phone && argLayout.orientation == KRTLayout::Landscape;
    const float height = isLow ? kLowCardHeight : kCardHeight;
    const Build rows =
        scores.Group(Flow::Column, "rows", Flowing(), {.spacing = isLow ? 64.0f : 96.0f, .stretch = true});
    const auto human = RowTemplate(rows, "human", height);
    const auto opponent = RowTemplate(rows, "opponent", height);

    const Build buttons = panel.Group(Flow::Row, "buttons", FlowingWide(), {.spacing = 62});
    const auto button = [&](const char* argName, kit::ButtonColor argColor, LocKey argText) {
        return kit::TextButton(buttons, argName, FlowingWide(kit::kButtonHeight), argColor,
                               LocStringExtentions::Get(argText));
    };
    return screen.Attach<ScoresPanelElements>(
        {.screen = kit::PopupParts(screen),
         .title = title,
         .winCondition = condition,
         .scores = scores,
         .human = human,
         .opponent = opponent,
         .nextRound = button("next", kit::ButtonColor::Green, LocKey::TESSARON_NEXT_ROUND),
         .allFives = button("allFives", kit::ButtonColor::Blue, LocKey::TESSARON_PLAY_MENU_ALL_FIVES),
         .draw = button("draw", kit::ButtonColor::Blue, LocKey::TESSARON_PLAY_MENU_DRAW)});
}

}  // namespace

const Template<ScoresPanelController> kScoresPanelTemplate =
    ScreenTemplate<ScoresPanelController>("game/scores", {{{.orientation = KRTLayout::Portrait}, ElementsTemplate},
                                                          {{.orientation = KRTLayout::Landscape}, ElementsTemplate}});

}  // namespace Tessaron
