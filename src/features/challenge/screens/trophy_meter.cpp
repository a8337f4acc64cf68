#include "features/challenge/screens/trophy_meter.h"

#include "features/challenge/challenge_manager.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "screens/standard_ui_manager.h"
#include "ui/input_blocker.h"
#include "ui/kit_controls.h"

namespace QDZ {

using TrophyType = QDZDailyChallengeTrophyType;

namespace {

constexpr const char* kEarned = "trophyEarned";

float EarnedFraction(DateTime argMonth, int argProgressModifier) {
    return static_cast<float>(TheDailyChallenge().GetNumCrownsEarnedInMonth(argMonth) + argProgressModifier) /
           static_cast<float>(TheDailyChallenge().GetMaxNumCrownsInMonth(argMonth));
}

}  // namespace

// --- A trophy on the meter ---

void QDZTrophyMeterTrophy::SetState(int argMonth, bool argIsDecorated) {
    parts.trophyView->LoadTrophy(argMonth, parts.trophyType, false);
    parts.decorativeEffects->SetActive(argIsDecorated);
    parts.stateTransitionAnimation->Pose(kEarned, 1.0f);  // the trophy may have been hidden during its animation
}

void QDZTrophyMeterTrophy::SetCrownRequirement(int argCrowns, int argDays) {
    parts.crownRequirementLabel->SetText(std::to_string(argCrowns));
    const Vec2 anchor{static_cast<float>(argCrowns) / static_cast<float>(argDays), 0.5f};
    GetRect().SetAnchors(anchor, anchor);
}

// --- The meter ---

void QDZTrophyMeterView::SetStateImmediate(DateTime argMonth, int argProgressModifier) {
    parts.progressBar->SetFillAmount(EarnedFraction(argMonth, argProgressModifier));
    UpdateCounterLabel(argMonth, argProgressModifier);
    UpdateTrophyIcons(argMonth, false);
    UpdateButtonBadge();
}

KRTTweenerPtr QDZTrophyMeterView::AnimateState(DateTime argMonth, int argProgressModifier) {
    UpdateCounterLabel(argMonth, argProgressModifier);
    return KRTFloatValueTweener::GetPooledTween(
        parts.progressBar->FillAmount(), EarnedFraction(argMonth, argProgressModifier),
        KRTFloatValueTweener::OnValueChanged{this,
                                             [this](float argShare) { parts.progressBar->SetFillAmount(argShare); }},
        SLIDER_ANIMATION_DURATION, 0.0f, KRTTweenEasing::QuadIn,
        Action{this, [=, this] { UpdateTrophyIcons(argMonth, true); }});
}

void QDZTrophyMeterView::UpdateCounterLabel(DateTime argMonth, int argProgressModifier) {
    parts.crownCountLabel->SetText(LocStringExtentions::Format(
        LocKey::QDZ_CROWN_COUNTER, TheDailyChallenge().GetNumCrownsEarnedInMonth(argMonth) + argProgressModifier,
        TheDailyChallenge().GetMaxNumCrownsInMonth(argMonth)));
}

void QDZTrophyMeterView::UpdateTrophyIcons(DateTime argMonth, bool argIsAnimated) {
    const TrophyType earned = TheDailyChallenge().GetTrophyTypeEarnedInMonth(argMonth);
    for (const Ref<QDZTrophyMeterTrophy>& trophy : parts.trophies) {
        const TrophyType type = trophy->TrophyType();
        const int crowns = TheDailyChallenge().GetNumCrownsNeededForTrophyType(type, argMonth);
        trophy->SetState(argMonth.Month(), earned == type);
        trophy->SetCrownRequirement(crowns, TheDailyChallenge().GetMaxNumCrownsInMonth(argMonth));
        // Only a trophy earned with the latest crown is animated.
        if (!argIsAnimated || earned != type || TheDailyChallenge().GetNumCrownsEarnedInMonth(argMonth) != crowns)
            continue;
        trophy->PlayEarnedAnimation();
        TheDailyChallenge().Play(&QDZDailyChallengeAudioHooks::trophyEarnedOnMeter);
    }
}

void QDZTrophyMeterView::UpdateButtonBadge() {
    if (!parts.trophyRoomButton) return;
    Node* button = &parts.trophyRoomButton->GetNode();
    if (TheDailyChallenge().hasViewedFirstTrophy ||
        TheDailyChallenge().GetNumTrophiesOfTypeEarned(TrophyType::Bronze, true) == 0) {
        return KRTBadge::Remove(button);
    }
    if (button->GetInChildren<KRTBadge>(true)) return;
    constexpr float kBesideText = 28.0f;
    const auto badge = KRTBadge::Attach(QDZStandardUIManager::QdzInstance()->BadgePrefab(), button);
    badge->SetContent(LocStringExtentions::Get(LocKey::QDZ_TROPHY_BADGE_TEXT));
    const Label& text = *badge->GetNode().GetInChildren<Label>(true);
    badge->GetRect().SetSize(Axis::Horizontal, text.PreferredWidth() + 2.0f * kBesideText);
}

void QDZTrophyMeterView::UnloadResources() {
    for (const Ref<QDZTrophyMeterTrophy>& trophy : parts.trophies) trophy->parts.trophyView->UnloadResources();
}

void QDZTrophyMeterView::SetInteractionCallback(const Action& argAction) {
    parts.clickableArea->onClick.Clear();
    parts.clickableArea->onClick.Add(argAction);
    if (!parts.trophyRoomButton) return;
    parts.trophyRoomButton->onClick.Clear();
    parts.trophyRoomButton->onClick.Add(argAction);
}

Vec3 QDZTrophyMeterView::GetParticleEffectTargetPosition() const {
    return parts.progressBar->GetRect().WorldPoint({1.0f, 0.5f});
}

// --- Templates ---

namespace {

constexpr float kTrophyScale = 0.5f, kTrophyAbove = 150.0f, kNumberBelow = 80.0f;

std::shared_ptr<const AnimationClip> EarnedClip() {
    static const auto clip = std::make_shared<const AnimationClip>(
        kEarned, std::vector<AnimationClip::Track>{
                     {"trophy", Animated::Scale,
                      Curve::Linear({{0.0f, kTrophyScale * 0.6f}, {0.25f, kTrophyScale * 1.3f}, {0.5f, kTrophyScale}})},
                     {"glow", Animated::Scale, Curve::Linear({{0.0f, 0.3f}, {0.3f, 1.25f}, {0.7f, 1.0f}})}});
    return clip;
}

Ref<QDZTrophyMeterTrophy> MeterTrophyTemplate(const Build& argBar, TrophyType argType) {
    const Build place = argBar.Add("mark", Center(Vec2{200.0f, 64.0f}));
    const auto glow = place.Picture("glow", Center({352.0f, 352.0f}, {0.0f, kTrophyAbove}),
                                    {.sprite = "dot_soft", .color = kit::kHoney, .catchesTouches = false});
    const Ref<QDZTrophyViewProxy> trophy = TrophyTemplate(place, {0.0f, kTrophyAbove}, kTrophyScale);
    const auto number = place.Text("number", Center({180.0f, 90.0f}, {0.0f, -kNumberBelow}),
                                   {.size = kit::kSmallSize, .color = kit::kSoftIvory, .font = Font::Title()});
    return place.Attach<QDZTrophyMeterTrophy>(
        {.trophyType = argType,
         .trophyView = trophy,
         .decorativeEffects = glow,
         .crownRequirementLabel = number,
         .stateTransitionAnimation = place.Attach<ClipPlayer>({.clip = EarnedClip(), .playsAutomatically = false})});
}

}  // namespace

Ref<QDZTrophyMeterView> TrophyMeterTemplate(const Build& argAt, const Place& argPlace, const TrophyMeterLook& argLook,
                                            const Ref<KRTTMPButton>& argTrophyRoomButton) {
    constexpr Vec2 kCrown = Vec2{240.0f, 200.0f} * 0.94f;
    constexpr float kScreen = 2048.0f, kCountAbove = 92.0f, kTouchAbove = 270.0f, kTouchBelow = 120.0f, kInset = 10.0f;
    const Build meter = argAt.Add("meter", argPlace);
    const auto touch = meter.Put<KRTNonDrawableGraphic>("touch", Fill({.bottom = -kTouchBelow, .top = -kTouchAbove}));
    const float middle = (argLook.barLeft + argLook.barRight - kScreen) / 2.0f;
    const auto bar =
        meter.Picture("bar", Center({argLook.barRight - argLook.barLeft, kit::kProgressHeight}, {middle, 0.0f}),
                      {.sprite = "progress_track", .catchesTouches = false});
    // Unlike in other bars, the fill reaches the right end, so that it lines up with the trophies.
    const auto fill = bar.Add("room", Fill({.left = kInset, .bottom = kInset, .top = kInset}))
                          .Picture("fill", Fill(), {.sprite = "progress_fill", .catchesTouches = false});
    const auto crown = meter.Picture("crown", Center(kCrown, {argLook.crownAcross - kScreen / 2.0f, 0.0f}),
                                     {.sprite = "crown", .catchesTouches = false});
    const auto count = meter.Text(
        "count", Center({420.0f, 130.0f}, {argLook.barLeft + 8.0f + 210.0f - kScreen / 2.0f, kCountAbove}),
        {.size = kit::kButtonSize, .align = Pin::Left, .font = Font::Title(), .wraps = false, .tabularFigures = true});
    return meter.Attach<QDZTrophyMeterView>(
        {.crownCountLabel = count,
         .progressBar = fill.Attach<KRTHorizontalFill>({}),
         .crownIcon = crown,
         .trophies = {MeterTrophyTemplate(bar, TrophyType::Bronze), MeterTrophyTemplate(bar, TrophyType::Silver),
                      MeterTrophyTemplate(bar, TrophyType::Gold)},
         .clickableArea = touch.Attach<Button>({}),
         .trophyRoomButton = argTrophyRoomButton});
}

}  // namespace QDZ
