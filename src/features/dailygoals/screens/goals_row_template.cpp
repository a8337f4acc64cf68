#include "features/dailygoals/goals_manager.h"
#include "features/dailygoals/screens/goals_template.h"
#include "ui/kit.h"

#include <string>

namespace QDZ {

namespace {

constexpr Vec2 kPlace{172.0f, 172.0f};
constexpr float kPlacesFromTop = 156.0f;
constexpr float kFirstPlace = 148.0f, kLastPlace = 940.0f;  // the others are spaced evenly between them
constexpr Vec2 kTick{179.0f, 179.0f};
constexpr Vec2 kBonus{576.0f, 200.0f};
constexpr Vec2 kBonusMiddle{1504.0f, kPlacesFromTop};
constexpr float kBonusCoin = 104.0f;  // centre of the coin, from the left end
constexpr Vec2 kBonusCoinSize{151.0f, 151.0f};

constexpr Color kRow = Color::Hex(0x0E2C33);
constexpr Color kHollow = Color::Hex(0x1D525B), kHollowEdge = Color::Hex(0x5B8C93);
constexpr Color kLine = Color::Hex(0x2A6A72), kGoldLine = Color::Hex(0x8E5F1B);

// Places a node by its centre, measured from the upper left corner of the row. The pivot is in the centre, for scaling.
Place At(Vec2 argSize, Vec2 argMiddle) {
    return Pinned(Pin::TopLeft, argSize, argMiddle - argSize / 2.0f).Pivoted({0.5f, 0.5f});
}

// Used for both faces of the bonus, and where the coin's flight starts.
Place BonusCoinPlace() {
    return Pinned(Pin::Left, kBonusCoinSize, {kBonusCoin - kBonusCoinSize.x / 2.0f, 0.0f});
}

// A sprite with semicircular ends, for an image of this height.
std::shared_ptr<const Sprite> RoundEnds(float argHeight) {
    constexpr float kCorner = 56.0f;
    return Picture("rounded").sprite->Scaled(argHeight / 2.0f / kCorner);
}

QDZGoalPlace WithGlow(const Build& argRow, Vec2 argMiddle) {
    const auto light = [&](const char* argName, const char* argPicture, float argWidth) {
        const auto image = argRow.Picture(argName, At({argWidth, argWidth}, argMiddle),
                                          {.sprite = argPicture, .catchesTouches = false});
        image.Hidden();
        return Ref<Image>(image);
    };
    const auto radial = light("glow", "dot_soft", 90.0f);
    return {.tick = {}, .radialGlow = radial, .starGlow = light("spark", "particle_spark", 120.0f)};
}

Ref<QDZGoalTick> PlaceTemplate(const Build& argRow, Vec2 argMiddle, int argSlot) {
    const Build root = argRow.Add("place", At(kPlace, argMiddle));
    const Build open = root.Add("open");
    open.Picture("edge", Fill(), {.sprite = "circle", .color = kHollowEdge, .catchesTouches = false});
    open.Picture("hollow", Fill(8.0f), {.sprite = "circle", .color = kHollow, .catchesTouches = false});
    if (argSlot == QDZGoalsManager::STAR_GOAL_INDEX) {
        open.Picture("star", Center({92.0f, 92.0f}),
                     {.sprite = "icon_star", .color = kit::kSoftIvory, .catchesTouches = false});
    } else {
        open.Text("number", Fill(),
                  {.text = std::to_string(argSlot + 1),
                   .size = kit::kHeadingSize,
                   .color = kit::kSoftIvory,
                   .font = Font::Title(),
                   .wraps = false});
    }
    const Build reached = root.Add("reached");
    const Ref<CanvasGroup> group = reached.Attach<CanvasGroup>();
    const auto tick = reached.Picture("tick", Center(kTick), {.sprite = "goal_tick", .catchesTouches = false});
    reached.Hidden();
    return root.Attach<QDZGoalTick>({.incomplete = open, .complete = group, .checkmark = tick});
}

struct BonusFace {
    Ref<Label> amount;
    Ref<Node> coin;
};

BonusFace BonusFaceTemplate(const Build& argAt, Color argInk) {
    const auto coin = argAt.Picture("coin", BonusCoinPlace(), {.sprite = "coin", .catchesTouches = false});
    return {argAt.Text("amount", Fill({.left = 224.0f, .right = 48.0f}),
                       {.size = kit::kTitleSize,
                        .color = argInk,
                        .align = Pin::Left,
                        .font = Font::Title(),
                        .wraps = false,
                        .smallestSize = kit::kButtonSize}),
            coin};
}

}  // namespace

GoalsRow GoalsRowTemplate(const Build& argAt, const Place& argPlace, int argSlots) {
    const auto root = argAt.Picture("row", argPlace, {.sprite = "rounded", .color = kRow});
    const Place line = At({1090.0f, 20.0f}, {693.0f, kPlacesFromTop});
    root.Picture("goldLine", line, {.color = kGoldLine.WithAlpha(0.7f), .catchesTouches = false});
    const auto openLine = root.Picture("line", line, {.color = kLine, .catchesTouches = false});
    GoalsRow row{.root = root, .background = root, .openLine = openLine.Attach<CanvasGroup>()};

    const auto middleOf = [=](int argSlot) {
        const float share = static_cast<float>(argSlot) / static_cast<float>(argSlots - 1);
        return Vec2{Lerp(kFirstPlace, kLastPlace, share), kPlacesFromTop};
    };
    for (int slot = 0; slot < argSlots; ++slot) row.places.push_back(WithGlow(root, middleOf(slot)));
    row.bonus = WithGlow(root, kBonusMiddle + Vec2{kBonusCoin - kBonus.x / 2.0f, 0.0f});
    for (int slot = 0; slot < argSlots; ++slot) {
        row.places[static_cast<std::size_t>(slot)].tick = PlaceTemplate(root, middleOf(slot), slot);
    }

    const Build bonus = root.Add("bonus", At(kBonus, kBonusMiddle));
    const auto ends = RoundEnds(kBonus.y);
    const auto open = bonus.Picture("open", Fill(), {.sprite = ends, .color = kHollow, .catchesTouches = false});
    const Build reached = bonus.Add("reached");
    const Ref<CanvasGroup> group = reached.Attach<CanvasGroup>();
    reached.Picture("lip", Fill({.left = 10.0f, .bottom = -10.0f, .right = -10.0f, .top = 10.0f}),
                    {.sprite = ends, .color = kGoldLine, .catchesTouches = false});
    const auto face = reached.Picture("face", Fill(), {.sprite = ends, .color = kit::kIvory, .catchesTouches = false});
    const BonusFace before = BonusFaceTemplate(open, kit::kIvory), after = BonusFaceTemplate(face, kit::kInk);
    const auto tick =
        face.Picture("tick", At({96.0f, 96.0f}, {164.0f, 152.0f}), {.sprite = "goal_tick", .catchesTouches = false});
    reached.Hidden();
    row.bonus.tick = bonus.Attach<QDZGoalTick>({.incomplete = open, .complete = group, .checkmark = tick});
    row.bonusAmounts = {before.amount, after.amount};
    row.bonusCoin = bonus.Add("flightStart", BonusCoinPlace());
    return row;
}

}  // namespace QDZ
