#include "features/dailygoals/goals_manager.h"
#include "features/dailygoals/screens/goals_template.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "ui/input_blocker.h"
#include "ui/kit_controls.h"

namespace QDZ {

namespace {

constexpr float kPadding = 64.0f;
constexpr float kPictureHeight = 348.0f, kPictureToText = 58.0f;
constexpr Vec2 kStar{138.0f, 138.0f};
constexpr float kTextTop = 42.0f, kTextHeight = 226.0f;  // two lines, or three smaller ones
constexpr Vec2 kCoin{112.0f, 112.0f};
constexpr float kRewardHeight = 124.0f;
constexpr float kButtonsTop = 260.0f, kButtons = 172.0f;
constexpr Color kDoneFace = Color::Hex(0xE4D8BE);
constexpr Color kVeil = Color::Hex(0x0D2327);

Ref<KRTTMPButton> SmallButton(const Build& argAt, std::string argName, const Place& argPlace,
                              const std::string& argFace) {
    const auto face = argAt.Picture(std::move(argName), argPlace, {.sprite = argFace});
    // The touch area is larger than the button, up to the neighbouring button.
    face.Put<KRTNonDrawableGraphic>("touch", Fill({.left = -28.0f, .bottom = -34.0f, .right = -28.0f, .top = -34.0f}));
    const auto label = face.Text(
        "label", Fill({.left = 24.0f, .right = 24.0f}),
        {.size = kit::kButtonSize, .color = kit::kIvory, .font = Font::Title(), .wraps = false, .smallestSize = 48.0f});
    const Ref<KRTTMPButton> button = face.Attach<KRTTMPButton>({.button = {.target = face,
                                                                           .pressed = argFace + "_pressed",
                                                                           .disabled = "button_small_disabled",
                                                                           .content = label,
                                                                           .slidePressed = {7.0f, -7.0f},
                                                                           .slideDisabled = {10.0f, -10.0f}},
                                                                .label = label});
    button->SetLabelColor(kit::kIvory, kit::kDisabledInk);
    return button;
}

// Replaces the goal with another one. Its icon is two arrows.
Ref<KRTTMPButton> SkipButton(const Build& argAt, const Place& argPlace) {
    const Ref<KRTTMPButton> button = SmallButton(argAt, "skip", argPlace, "button_small_grey");
    for (const float across : {-20.0f, 20.0f}) {
        const auto arrow = Build(button->label->GetNode())
                               .Picture("arrow", Center({112.0f, 112.0f}, {across, 0.0f}),
                                        {.sprite = "icon_next", .catchesTouches = false});
        button->SetColorOf(arrow, kit::kIvory, kit::kDisabledInk);
    }
    return button;
}

struct RewardRow {
    Ref<Label> amount;
    Ref<Node> coin;
};

RewardRow RewardTemplate(const Build& argRow) {
    const auto coin = argRow.Add("coin", Flowing(kCoin.x + 4.0f, kRewardHeight))
                          .Picture("picture", Pinned(Pin::Left, kCoin), {.sprite = "coin", .catchesTouches = false});
    const auto amount = argRow.Text(
        "amount", Flowing({.min = {-1.0f, kRewardHeight}, .preferred = {-1.0f, kRewardHeight}}),
        {.size = kit::kHeadingSize, .color = kit::kInk, .font = Font::Title(), .wraps = false, .tabularFigures = true});
    return {amount, coin};
}

// An optional picture, with the texts beside it.
struct Content {
    Build texts, top;
    QDZGoalView::Look look;
};

Content ContentTemplate(const Build& argFace, int argSlot, float argRoomAtRight) {
    const Build row = argFace.Group(Flow::Row, "content", Fill({.left = kPadding, .right = kPadding}),
                                    {.spacing = kPictureToText, .align = Pin::Left});
    const auto picture =
        row.Picture("picture", Flowing({.preferred = {-1.0f, kPictureHeight}}), {.catchesTouches = false});
    picture.Hidden();
    const Build texts = row.Add("texts", Flowing({.flexible = {1.0f, 1.0f}}));
    const Build top =
        texts.Group(Flow::Row, "top",
                    Fill({.bottom = kGoalCard.y - kTextTop - kTextHeight, .right = argRoomAtRight, .top = kTextTop}),
                    {.spacing = 16.0f, .align = Pin::TopRight});
    if (argSlot == QDZGoalsManager::STAR_GOAL_INDEX) {
        top.Add("star", Flowing(kStar.x, kStar.y))
            .Picture("picture", Center(kStar, {-4.0f, 4.0f}), {.sprite = "star", .catchesTouches = false});
    }
    const Place rest =
        Flowing({.min = {0.0f, kTextHeight}, .preferred = {0.0f, kTextHeight}, .flexible = {1.0f, -1.0f}});
    const auto description = top.Text("description", rest,
                                      {.size = kit::kButtonSize,
                                       .color = kit::kInk,
                                       .align = Pin::TopLeft,
                                       .evenLines = true,
                                       .smallestSize = 56.0f});
    description->SetLineSpacing(0.87f);
    return {texts, top, {.description = description, .image = picture, .reward = {}}};
}

QDZGoalView::Parts OpenTemplate(const Build& argFace, int argSlot) {
    Content content = ContentTemplate(argFace, argSlot, 0.0f);
    content.look.reward = RewardTemplate(content.top).amount;

    const Build progress = content.texts.Add("progress", Pinned(Pin::TopLeft, {900.0f, kButtons}, {0.0f, kButtonsTop}));
    const auto bar = kit::ProgressBar(progress, "bar", Pinned(Pin::Left, {560.0f, kit::kProgressHeight}));
    const auto count = progress.Text("count", Pinned(Pin::Left, {400.0f, 120.0f}, {592.0f, 0.0f}),
                                     {.size = kit::kTextSize,
                                      .color = kit::kSoftInk,
                                      .align = Pin::Left,
                                      .font = Font::Title(),
                                      .wraps = false,
                                      .smallestSize = 56.0f,
                                      .tabularFigures = true});
    const auto skip = SkipButton(argFace, Pinned(Pin::TopLeft, {kButtons, kButtons}, {1096.0f, kButtonsTop}));
    const auto play = SmallButton(argFace, "play", Pinned(Pin::TopLeft, {440.0f, kButtons}, {1324.0f, kButtonsTop}),
                                  "button_small_green");
    play->label->SetText(LocStringExtentions::Get(LocKey::QDZ_PLAY));
    return {.incomplete = content.look,
            .parentProgress = progress,
            .textProgress = count,
            .sliderProgress = bar,
            .buttonSkip = skip,
            .buttonPlay = play};
}

RewardRow DoneTemplate(const Build& argFace, int argSlot, QDZGoalView::Look& argLook) {
    const Content content = ContentTemplate(argFace, argSlot, 240.0f);
    const Build earned =
        content.texts.Group(Flow::Row, "earned", Pinned(Pin::TopLeft, {1200.0f, 140.0f}, {0.0f, 282.0f}),
                            {.spacing = 24.0f, .align = Pin::Left});
    earned.Text("label", Flowing(),
                {.text = LocStringExtentions::Get(LocKey::QDZ_GOAL_VIEW_EARNED_PREFIX),
                 .color = kit::kSoftInk,
                 .wraps = false});
    const RewardRow reward = RewardTemplate(earned);
    argLook = content.look;
    argLook.reward = reward.amount;
    return reward;
}

}  // namespace

Ref<QDZGoalView> GoalViewTemplate(const Build& argAt, const Place& argPlace, int argSlot) {
    const Build card = argAt.Add("card", argPlace);
    const Build turning = card.Add("turning");
    const Place withLip = Fill({.bottom = -kGoalCardLip, .right = -kGoalCardLip});

    const auto open = turning.Picture("open", Fill(), {.sprite = "panel_small", .catchesTouches = false});
    QDZGoalView::Parts parts = OpenTemplate(open, argSlot);

    const auto done =
        turning.Picture("done", withLip, {.sprite = "rounded", .color = kDoneFace, .catchesTouches = false});
    const Build face = done.Add("face", Fill({.bottom = kGoalCardLip, .right = kGoalCardLip}));
    parts.coinIconTransform = DoneTemplate(face, argSlot, parts.complete).coin;
    const auto tick = face.Picture("tick", Pinned(Pin::Right, {233.0f, 233.0f}, {58.0f, 0.0f}).Pivoted({0.5f, 0.5f}),
                                   {.sprite = "goal_tick", .catchesTouches = false});
    done.Hidden();

    const auto veil = turning.Picture("veil", withLip, {.sprite = "rounded", .color = kVeil.WithAlpha(0.62f)});
    veil.Hidden();

    parts.goalIndex = argSlot;
    parts.tick =
        card.Attach<QDZGoalTick>({.incomplete = open, .complete = done.Attach<CanvasGroup>(), .checkmark = tick});
    parts.flipRootTransform = turning.Attach<CanvasGroup>();
    parts.disableOverlay = veil.Attach<CanvasGroup>();
    return card.Attach<QDZGoalView>(parts);
}

}  // namespace QDZ
