#include "localization/loc_key.h"
#include "meta/leagues/screens/promotion_popup.h"
#include "platform/draw/rect_clip.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

constexpr Vec2 kPanel{1830.0f, 2060.0f};
constexpr Vec2 kWindow{1638.0f, 920.0f};
constexpr int kConfettiInWindow = 40, kConfettiAround = 85;

Place Down(float argMiddle, Vec2 argSize) {
    return Pinned(Pin::Top, argSize, {0.0f, argMiddle - argSize.y / 2.0f});
}

// Confetti that falls slowly. Pieces that start above the visible area arrive later.
ParticleEffect::Parts Confetti(int argPieces, const Rect& argFrom) {
    return {.sprites = {"particle_confetti", "particle_confetti", "particle_curl"},
            .colors = {Color::Hex(0xFFD36B), Color::Hex(0xFFFAEC), Color::Hex(0x6FB0E8), Color::Hex(0xB5EE7C),
                       Color::Hex(0xE8755E)},
            .burst = argPieces,
            .life = {4.0f, 7.0f},
            .size = {36.0f, 64.0f},
            .area = argFrom,
            .speed = {40.0f, 260.0f},
            .drag = 0.8f,
            .pull = {0.0f, -340.0f},
            .angle = {0.0f, 360.0f},
            .spin = {-140.0f, 140.0f},
            .tumble = {160.0f, 480.0f},
            .alphaOverLife = Curve::Linear({{0.0f, 0.0f}, {0.05f, 1.0f}, {0.8f, 1.0f}, {1.0f, 0.0f}})};
}

Ref<QDZLeaguesPromotionElement> PromotionTemplate(Build argAt, const KRTLayout& argLayout) {
    const Build screen = kit::PopupScreen(argAt, "promotion");
    const Build units = kit::PhoneUnits(screen, kit::BarScaleFor(argLayout));
    const auto around = units.Put<ParticleEffect>("confetti", Pinned(Pin::Top, {}),
                                                  Confetti(kConfettiAround, {-1300.0f, -1900.0f, 2600.0f, 3300.0f}));

    const Build panel = kit::PopupPanel(screen, argLayout, kPanel);
    const auto window = panel.Picture("window", Pinned(Pin::Top, kWindow, {0.0f, 96.0f}), {.sprite = "felt_window"});
    const Build view = window.Add("view", Fill(10));
    view.Attach<RectClip>();
    view.Picture("rays", Center({1740.0f, 1740.0f}),
                 {.sprite = "rays", .color = kit::kHoney.WithAlpha(0.38f), .catchesTouches = false});
    const auto inWindow = view.Put<ParticleEffect>(
        "confetti", Center({}), Confetti(kConfettiInWindow, {-kWindow.x / 2.0f, -300.0f, kWindow.x, 1500.0f}));
    const auto badge = LeaguesBadgeTemplate(panel, Down(534.0f, {640.0f, 640.0f}));

    constexpr float kRibbonScale = 1.6f;
    const Place place = Down(936.0f + 122.0f, {1888.0f / kRibbonScale, 152.0f}).Pivoted({0.5f, 0.5f});
    const auto ribbon = panel.Picture("ribbon", place, {.sprite = "ribbon"});
    ribbon.GetNode().SetLocalScale({kRibbonScale, kRibbonScale, 1.0f});
    const auto line = [&](const char* name, float middle, float size, Color color, bool isTitle,
                          std::string text = {}) {
        return panel.Text(name, Down(middle, {1600.0f, size * 1.3f}),
                          {.text = std::move(text),
                           .size = size,
                           .color = color,
                           .font = isTitle ? Font::Title() : nullptr,
                           .wraps = false,
                           .smallestSize = size * 0.5f});
    };
    line("header", 936.0f + 104.0f, kit::kHeadingSize, kit::kIvory, true,
         LocStringExtentions::Get(LocKey::QDZ_CONGRATULATIONS));
    const auto reached = line("reached", 1284.0f, kit::kTextSize, kit::kSoftInk, false);
    const auto league = line("league", 1444.0f, 224.0f, kit::kInk, true);
    const auto next =
        kit::TextButton(panel, "next", Down(1722.0f + kit::kButtonHeight / 2.0f, {1624.0f, kit::kButtonHeight}),
                        kit::ButtonColor::Green, LocStringExtentions::Get(LocKey::QDZ_AWESOME));
    return screen.Attach<QDZLeaguesPromotionElement>({.screen = kit::PopupParts(screen),
                                                      .leaguesBadge = badge,
                                                      .newTierLabel = reached,
                                                      .leagueInfoLabel = league,
                                                      .confettiParticles = {around, inWindow},
                                                      .nextButton = next});
}

}  // namespace

const Template<QDZLeaguesPromotionController> kLeaguesPromotionTemplate =
    ScreenTemplate<QDZLeaguesPromotionController>("leagues/promotion", kit::PerOrientation(PromotionTemplate));

}  // namespace QDZ
