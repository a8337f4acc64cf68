#include "game/hud/results_panel.h"

#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "ui/kit.h"

#include <algorithm>

namespace Tessaron {

namespace {

constexpr float kBadge = 200.0f;  // height above the panel's edge
constexpr float kLip = 26.0f;
constexpr float kMargin = 24.0f;  // minimum distance to the elements around the panel
constexpr float kBoxHeight = 400.0f;
constexpr float kPortraitBox = 1624.0f, kLandscapeBox = 1254.0f;
constexpr float kBetweenLines = 96.0f;

ScoreBoxLook BoxLook(float argWidth) {
    return {.size = {argWidth, kBoxHeight},
            .avatarSize = 272.0f,
            .avatarAt = 196.0f,
            .roundAt = argWidth * 0.456f,
            .totalAt = argWidth * 0.816f,
            .smallScore = 150.0f,
            .largeScore = 224.0f};
}

}  // namespace

void ResultsPanel::RectChanged() {
    RectNode& panel = *parts.panel;
    const Vec2 room = GetRect().Size(), size = panel.Size();
    const float scale = std::min(
        {parts.scale, room.x / (size.x + kLip + 2.0f * kMargin), room.y / (size.y + kBadge + kLip + 2.0f * kMargin)});
    panel.SetLocalScale({scale, scale, 1.0f});
    panel.SetAnchoredPosition(Vec2{-kLip, kLip - kBadge} * (scale / 2.0f));
}

namespace results {

Build Panel(const Build& argScreen, const KRTLayout& argLayout, Vec2 argSize) {
    const Build room = argScreen.Add("room");
    const auto panel = room.Picture("panel", Center(argSize), {.sprite = "panel"});
    room.Attach<ResultsPanel>({.panel = panel, .scale = kit::BarScaleFor(argLayout)});
    return panel;
}

void LeaveRoom(RectNode& argPopup, float argTop, float argBottom) {
    argPopup.SetAnchoredPosition(argPopup.AnchoredPosition() + Vec2{0.0f, (argBottom - argTop) / 2.0f});
    argPopup.SetSizeDelta(argPopup.SizeDelta() - Vec2{0.0f, argTop + argBottom});
}

Place OnPanel(float argLeft, float argTop, Vec2 argSize) {
    return Pinned(Pin::TopLeft, argSize, {argLeft, argTop});
}

Scores ScoresOfRound(const Build& argPanel, float argWidth, float argTop) {
    const bool isLandscape = argWidth > kPortraitWidth;
    const ScoreBoxLook look = BoxLook(isLandscape ? kLandscapeBox : kPortraitBox);
    const Vec2 next = isLandscape ? Vec2{kLandscapeBox + kGap, 0.0f} : Vec2{0.0f, -kBoxHeight - kBetweenLines};

    const auto groove = argPanel.Picture("groove", OnPanel(kEdge, argTop - 10.0f, {argWidth - 2.0f * kEdge, 20.0f}),
                                         {.sprite = "groove"});
    groove.Picture("pin", Center({40.0f, 40.0f}), {.sprite = "pin"});
    const auto head = [&](float argAt, LocKey argText) {
        auto text = kit::Text(LocStringExtentions::Get(argText), kit::kSoftInk);
        text.wraps = false;
        text.smallestSize = kit::kSmallSize;
        argPanel.Text(
            "head", OnPanel(kEdge + argAt - look.size.x * 0.18f, argTop + 42.0f, {look.size.x * 0.36f, 100.0f}), text);
    };
    for (int column = 0; column <= (isLandscape ? 1 : 0); ++column) {
        const float left = next.x * static_cast<float>(column);
        head(left + look.roundAt, LocKey::TESSARON_THIS_ROUND);
        head(left + look.totalAt, LocKey::TESSARON_TOTAL);
    }

    const float top = argTop + 156.0f;
    const Build boxes = argPanel.Add("scores", OnPanel(kEdge, top, look.size));
    const Ref<RectNode> first = boxes.Add("first", Center(look.size));
    const Ref<RectNode> second = boxes.Add("second", Center(look.size, next));
    const auto player = ScoreBoxTemplate(boxes, "player", look), opponent = ScoreBoxTemplate(boxes, "opponent", look);
    opponent->GetRect().SetAnchoredPosition(next);
    return {player, opponent, {first, second}};
}

}  // namespace results

}  // namespace Tessaron
