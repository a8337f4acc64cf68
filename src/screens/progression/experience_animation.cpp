#include "screens/progression/experience_animation.h"

#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "ui/kit.h"
#include "ui/ui_manager.h"

namespace QDZ {

namespace {

// Distance of the banner from the bottom of the screen.
constexpr float kFromBottomOnPortraitPhone = 1400.0f;  // above the player's own card
constexpr float kFromBottom = 980.0f;
constexpr Vec2 kRibbon{760.0f, 152.0f};
constexpr float kRibbonScale = 2.0f;

LocKey TextFor(BonusType argType) {
    switch (argType) {
        case BonusType::XpEvent:
            return LocKey::QDZ_BONUS_EXP_EARNED_XP_EVENT;
        case BonusType::PerfectGame:
            return LocKey::QDZ_BONUS_EXP_EARNED_PERFECT_GAME;
        case BonusType::FirstWinOfTheDay:
            return LocKey::QDZ_BONUS_EXP_EARNED_FIRST_WIN_OF_THE_DAY;
        case BonusType::FifthWinOfTheDay:
            return LocKey::QDZ_BONUS_EXP_EARNED_FIFTH_WIN_OF_THE_DAY;
        case BonusType::TenthWinOfTheDay:
            return LocKey::QDZ_BONUS_EXP_EARNED_TENTH_WIN_OF_THE_DAY;
        default:
            return LocKey::INVALID_KEY;
    }
}

// Returns one line for each priority bonus, in reverse order of BonusType.
std::string BonusText(const QDZGameWonExpResult& argResult) {
    std::vector<BonusType> types;
    for (const auto& bonus : argResult.bonusesApplied) {
        if (QDZGameWonExpResult::IsPriorityBonus(bonus.type)) types.push_back(bonus.type);
    }
    std::ranges::sort(types, std::greater());
    std::string text;
    for (const BonusType type : types) text += (text.empty() ? "" : "\n") + LocStringExtentions::Get(TextFor(type));
    return text;
}

std::shared_ptr<const AnimationClip> BannerClip(std::string argName, float argSeconds) {
    constexpr float kIn = 0.18f, kSettled = 0.3f, kOut = 0.2f;
    return std::make_shared<const AnimationClip>(
        std::move(argName),
        std::vector<AnimationClip::Track>{
            {"", Animated::Alpha,
             Curve::Linear({{0.0f, 0.0f}, {kIn, 1.0f}, {argSeconds - kOut, 1.0f}, {argSeconds, 0.0f}})},
            {"ribbon", Animated::Scale,
             Curve::Linear({{0.0f, kRibbonScale * 0.8f}, {kIn, kRibbonScale * 1.04f}, {kSettled, kRibbonScale}})}});
}

Ref<QDZExperienceAnimation> BannerTemplate(Build argAt) {
    const Build root = argAt.Add("experience");
    const Build banner = root.Add("banner", Pinned(Pin::Bottom, {2048.0f, 304.0f}).Pivoted({0.5f, 0.5f}));
    banner.Attach<CanvasGroup>();
    const auto ribbon = banner.Picture("ribbon", Center(kRibbon), {.sprite = "ribbon", .catchesTouches = false});
    auto look = std::make_shared<TextLook>();
    look->shadow = Color::Hex(0x4E170D);
    look->shadowOffset = Vec2{9.0f, -10.0f} / 170.0f;
    const auto header = ribbon.Text("text", Fill({.left = 60.0f, .right = 60.0f}),
                                    {.size = 170.0f / kRibbonScale,
                                     .color = kit::kIvory,
                                     .font = Font::Title(),
                                     .look = look,
                                     .wraps = false,
                                     .smallestSize = 100.0f / kRibbonScale});
    const Build bonuses = banner.Add("bonuses", Pinned(Pin::Top, {1600.0f, 400.0f}, {0.0f, 352.0f}));
    const auto bonusText = bonuses.Text(
        "text", Fill(), {.size = kit::kTextSize, .color = kit::kIvory, .align = Pin::Top, .look = looks::Outlined()});
    return root.Attach<QDZExperienceAnimation>({.banner = banner,
                                                .animation = banner.Attach<ClipPlayer>({.playsAutomatically = false}),
                                                .header = header,
                                                .shouldOverrideFontSize = false,
                                                .bonusGroup = bonuses,
                                                .bonusText = bonusText,
                                                .particleSpawnPoint = ribbon,
                                                .standardAnimationClip = BannerClip("standard", 1.7f),
                                                .bonusAnimationClip = BannerClip("bonus", 2.6f)});
}

}  // namespace

const std::string& QDZExperienceAnimation::GetHeaderBonusText(BonusType argType) {
    return LocStringExtentions::Get(TextFor(argType));
}

void QDZExperienceAnimation::Show(std::string_view argHeaderText, const QDZGameWonExpResult& argResult,
                                  KRTIntTuple argSizes) {
    Place();
    if (parts.shouldOverrideFontSize)
        parts.header->SetSizeRange(static_cast<float>(argSizes.item2), static_cast<float>(argSizes.item1));
    parts.header->SetText(argHeaderText);
    parts.bonusGroup->SetActive(argResult.HasExtraBonus());
    parts.bonusText->SetText(BonusText(argResult));
    GetNode().SetActive(true);
    GetNode().SetAsLastSibling();
}

void QDZExperienceAnimation::Place() const {
    const KRTLayout& layout = KRTUIManager::currentLayout;
    const float scale = kit::BarScaleFor(layout);
    parts.banner->SetLocalScale({scale, scale, 1.0f});
    parts.banner->SetAnchoredPosition({0.0f, kit::IsPortraitPhone(layout) ? kFromBottomOnPortraitPhone : kFromBottom});
}

const Template<QDZExperienceAnimation> kExperienceBannerTemplate("screens/experience_banner", BannerTemplate);

}  // namespace QDZ
