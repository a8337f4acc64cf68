#include "features/challenge/screens/trophy_view.h"

#include "features/challenge/challenge_manager.h"
#include "platform/scene/template.h"

#include <array>

namespace QDZ {

namespace {

constexpr std::size_t kPipsInHalf = 6;
constexpr float kPipAcross = 47.0f, kPipUp = 44.0f, kPipUpOfSix = 54.0f;
constexpr Vec2 kHalfMiddle[] = {{0.0f, 146.0f}, {0.0f, -30.0f}};

QDZTrophyMonthConfig TrophyConfig() {
    return QDZDailyChallengeManager::instance ? QDZDailyChallengeManager::instance->trophies : QDZTrophyMonthConfig();
}

}  // namespace

void QDZTrophyMonthView::Initialize(int argMonth, QDZDailyChallengeTrophyType argType, bool argWithWreath) {
    const QDZTrophyMonthConfig config = TrophyConfig();
    LoadOwnPictures(config, argMonth, argWithWreath);
    const int pips = parts.trophyMain->GetOverrideSprite() ? 0 : argMonth;
    ShowPips(0, (pips + 1) / 2);
    ShowPips(kPipsInHalf, pips / 2);
    for (const Ref<Image>& layer : {parts.wreathLeft, parts.wreathRight, parts.crownTop}) {
        layer->GetNode().SetActive(argWithWreath);
    }
    parts.trophyBG->GetNode().SetActive(parts.trophyBG->GetOverrideSprite() != nullptr);
    metal = config.GetTintForTrophyType(argType);
    ApplyTintColor();
}

void QDZTrophyMonthView::LoadOwnPictures(const QDZTrophyMonthConfig& argConfig, int argMonth, bool argWithWreath) {
    UnloadOwnPictures();
    const auto show = [this](KRTAssetPtr<Texture> picture, std::initializer_list<Ref<Image>> layers) {
        if (!picture || !picture->GetAsset()) return;
        for (const Ref<Image>& layer : layers) layer->SetOverrideSprite(Sprite::From(picture->GetAsset()));
        loadedAssets.push_back(std::move(picture));
    };
    show(argConfig.LoadTrophyTexture(argMonth), {parts.trophyMain});
    show(argConfig.LoadTrophyStandTexture(parts.standType), {parts.trophyStand});
    if (!argWithWreath) return;
    show(argConfig.LoadWreathTexture(argMonth), {parts.wreathLeft, parts.wreathRight});
    show(argConfig.LoadCrownTexture(), {parts.crownTop});
    show(argConfig.LoadBackgroundTexture(), {parts.trophyBG});
}

void QDZTrophyMonthView::UnloadOwnPictures() {
    for (const Ref<Image>& layer :
         {parts.trophyMain, parts.trophyStand, parts.wreathLeft, parts.wreathRight, parts.crownTop, parts.trophyBG}) {
        layer->SetOverrideSprite(nullptr);
    }
    loadedAssets.clear();
}

// Arranges the pips as on a domino.
void QDZTrophyMonthView::ShowPips(std::size_t argFirst, int argCount) const {
    constexpr Vec2 kCorner{kPipAcross, kPipUp}, kOther{kPipAcross, -kPipUp};
    constexpr Vec2 kHigh{kPipAcross, kPipUpOfSix}, kLow{kPipAcross, -kPipUpOfSix}, kSide{kPipAcross, 0.0f};
    static const std::array<std::vector<Vec2>, kPipsInHalf + 1> kFaces{{{},
                                                                        {{}},
                                                                        {-kOther, kOther},
                                                                        {-kOther, {}, kOther},
                                                                        {-kOther, kCorner, -kCorner, kOther},
                                                                        {-kOther, kCorner, {}, -kCorner, kOther},
                                                                        {-kLow, kHigh, -kSide, kSide, -kHigh, kLow}}};
    const std::vector<Vec2>& face = kFaces[static_cast<std::size_t>(argCount)];
    for (std::size_t i = 0; i < kPipsInHalf && !parts.pips.empty(); ++i) {
        RectNode& pip = parts.pips[argFirst + i]->GetRect();
        pip.SetActive(i < face.size());
        if (i < face.size()) pip.SetAnchoredPosition(kHalfMiddle[argFirst / kPipsInHalf] + face[i]);
    }
}

void QDZTrophyMonthView::SetTintColor(Color argColor) {
    tintColor = argColor;
    ApplyTintColor();
}

void QDZTrophyMonthView::ApplyTintColor() const {
    for (const Ref<Image>& layer :
         {parts.trophyMain, parts.trophyStand, parts.wreathLeft, parts.wreathRight, parts.crownTop}) {
        layer->SetColor(metal * tintColor);
    }
    parts.trophyBG->SetColor(parts.bgTint * tintColor);
}

// --- The place of a trophy ---

namespace {

Ref<QDZTrophyMonthView> DominoTemplate(const Build& argAt) {
    const Build trophy = argAt.Add("domino");
    const auto layer = [&](const char* name, const char* picture, Vec2 size, Vec2 middle) {
        return trophy.Picture(name, Center(size, middle), {.sprite = picture, .catchesTouches = false});
    };
    constexpr Vec2 kWreath{292.0f, 456.0f};
    const auto background = layer("background", "", {584.0f, 640.0f}, {0.0f, 60.0f});
    const auto crown = layer("crown", "trophy_crown", Vec2{240.0f, 200.0f} * 0.92f, {1.0f, 321.0f});
    const auto left = layer("wreathLeft", "trophy_wreath", kWreath, {-150.0f, -34.0f});
    const auto right = layer("wreathRight", "trophy_wreath", kWreath, {142.0f, -34.0f});
    right.GetNode().SetLocalScale({-1.0f, 1.0f, 1.0f});
    const auto stand = layer("stand", "trophy_stand", {268.0f, 116.0f}, {0.0f, -176.0f});
    const auto tile = layer("tile", "trophy_tile", {188.0f, 352.0f}, {0.0f, 58.0f});
    std::vector<Ref<Image>> pips;
    for (std::size_t i = 0; i < 2 * kPipsInHalf; ++i) pips.push_back(layer("pip", "trophy_pip", {40.0f, 40.0f}, {}));
    return trophy.Attach<QDZTrophyMonthView>({.pips = pips,
                                              .trophyMain = tile,
                                              .trophyStand = stand,
                                              .wreathLeft = left,
                                              .wreathRight = right,
                                              .crownTop = crown,
                                              .trophyBG = background});
}

}  // namespace

void QDZTrophyViewProxy::Enable() {
    if (parts.loadModeType == PlayModeLoadMode::Script) return;
    const bool isCurrent = parts.loadModeType == PlayModeLoadMode::LoadConfigWithCurrentMonthOnEnable;
    LoadTrophy(isCurrent ? KRTDateTime::Today().Month() : parts.loadMonth, parts.loadTrophyColor,
               parts.loadWreathVisible);
}

void QDZTrophyViewProxy::LoadTrophy(int argMonth, QDZDailyChallengeTrophyType argType, bool argWithWreath) {
    const int month = QDZTrophyMonthConfig::ConvertMonthToDataFormat(argMonth);
    if (!trophy || lastLoadMonth != month) {
        UnloadResources();
        const auto own = templates::Find<QDZTrophyMonthView>(text::Format(TrophyConfig().trophyPrefabFormat, month));
        trophy = (own ? own : Template<QDZTrophyMonthView>(DominoTemplate)).Instantiate(GetNode());
        lastLoadMonth = month;
    }
    trophy->Initialize(month, argType, argWithWreath);
}

void QDZTrophyViewProxy::SetTintColor(Color argColor) {
    if (trophy) trophy->SetTintColor(argColor);
}

void QDZTrophyViewProxy::UnloadResources() {
    if (trophy) trophy->GetNode().Destroy();
}

Ref<QDZTrophyViewProxy> TrophyTemplate(const Build& argAt, Vec2 argMiddle, float argScale) {
    const Build trophy = argAt.Add("trophy", Center({268.0f, 468.0f}, argMiddle));
    trophy.GetNode().SetLocalScale({argScale, argScale, 1.0f});
    return trophy.Attach<QDZTrophyViewProxy>({});
}

}  // namespace QDZ
