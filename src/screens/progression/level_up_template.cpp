#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "platform/draw/clip_player.h"
#include "platform/draw/particles.h"
#include "platform/draw/rect_clip.h"
#include "screens/progression/level_up_controller.h"
#include "screens/progression/progression_elements.h"
#include "ui/kit.h"
#include "ui/screen_fitting.h"

namespace QDZ {

namespace {

constexpr Vec2 kPanel{1830.0f, 1924.0f};
constexpr float kBelowMiddle = 88.0f;  // on phones in portrait, to centre the panel between bar and toolbar
constexpr float kInside = 1638.0f, kEdge = 96.0f;
constexpr float kWindow = 840.0f;
constexpr float kLevelSize = 224.0f;

// Rays that rotate behind the medal, and confetti that falls through the window.
Ref<Node> Celebration(const Build& argWindow) {
    static const auto turning = std::make_shared<const AnimationClip>(
        "turning",
        std::vector<AnimationClip::Track>{{"", Animated::RotationZ, Curve::Linear({{0.0f, 0.0f}, {24.0f, -360.0f}})}});
    const Build root = argWindow.Add("celebration");
    const auto rays = root.Picture("rays", Center({1900.0f, 1900.0f}),
                                   {.sprite = "rays", .color = Color::Hex(0xFFD36B, 0.38f), .catchesTouches = false});
    rays.Attach<ClipPlayer>({.clip = turning});
    root.Put<ParticleEffect>("confetti", Pinned(Pin::Top, {}),
                             {.sprites = {"particle_confetti", "particle_confetti", "particle_curl"},
                              .colors = {Color::Hex(0xF6D17C), Color::Hex(0xFFFAEC), Color::Hex(0x6FB0E8),
                                         Color::Hex(0x7CCB8A), Color::Hex(0xE8755E)},
                              .burst = 12,
                              .perSecond = 16.0f,
                              .seconds = 7.0f,
                              .life = {2.4f, 3.4f},
                              .size = {36.0f, 60.0f},
                              .area = {-kInside / 2.0f, 20.0f, kInside, 60.0f},
                              .speed = {60.0f, 200.0f},
                              .direction = {240.0f, 300.0f},
                              .drag = 0.4f,
                              .pull = {0.0f, -240.0f},
                              .angle = {0.0f, 360.0f},
                              .spin = {-160.0f, 160.0f},
                              .tumble = {160.0f, 520.0f},
                              .playsAutomatically = true});
    root.Hidden();
    return root;
}

Ref<QDZLevelUpElements> LevelUpTemplate(Build argAt, const KRTLayout& argLayout) {
    const Build screen = kit::PopupScreen(argAt, "level_up");
    const bool isTallPhone = kit::IsPortraitPhone(argLayout);
    const Build panel = kit::PopupPanel(screen, argLayout, kPanel, isTallPhone ? -kBelowMiddle : 0.0f);
    if (isTallPhone) panel.GetNode().Get<KRTPanelFit>()->ReserveTop(QDZProgressionElements::kEndOnPortraitPhone);
    const Build column =
        panel.Group(Flow::Column, "contents",
                    Fill({.left = kEdge, .bottom = kEdge * 2 + kit::kButtonHeight, .right = kEdge, .top = kEdge}),
                    {.align = Pin::Top});

    const Build graphic = column.Add("graphic", FlowingWide(kWindow));
    const auto window = graphic.Picture("window", Fill(), {.sprite = "felt_window"});
    const Build inside = window.Add("inside", Fill(8));
    inside.Attach<RectClip>();
    const Ref<Node> celebration = Celebration(inside);
    const auto medal =
        inside.Picture("medal", Center({840.0f, 640.0f}), {.sprite = "coin_laurel", .catchesTouches = false});
    const auto picture = inside.Put<RawImage>("picture", Fill(), {.catchesTouches = false});

    auto shadow = std::make_shared<TextLook>();
    shadow->shadow = Color::Hex(0xD9C7A3);
    shadow->shadowOffset = Vec2{8.0f, -9.0f} / kLevelSize;
    const auto level = column.Text("level", FlowingWide(324.0f),
                                   {.size = kLevelSize,
                                    .color = kit::kInk,
                                    .font = Font::Title(),
                                    .look = shadow,
                                    .wraps = false,
                                    .smallestSize = 136.0f});
    auto rewardText = kit::Text({}, kit::kSoftInk);
    rewardText.size = 88.0f;
    const auto reward = column.Text("reward", FlowingWide(), rewardText);
    const auto done = kit::TextButton(panel, "done", Strip(Edge::Bottom, kit::kButtonHeight, kEdge, kEdge),
                                      kit::ButtonColor::Green, LocStringExtentions::Get(LocKey::QDZ_DONE));
    KRTMultiLayoutElementBase::Parts popup = kit::PopupParts(screen);
    popup.constrainToSafeArea = true;  // like the experience bar, which is in front of it
    return screen.Attach<QDZLevelUpElements>({.screen = popup,
                                              .level = level,
                                              .reward = reward,
                                              .graphic = graphic,
                                              .defaultRewardImage = medal,
                                              .customRewardImage = picture,
                                              .significantLevelObject = celebration,
                                              .done = done});
}

}  // namespace

const Template<QDZLevelUpController> kLevelUpTemplate = ScreenTemplate<QDZLevelUpController>(
    "screens/level_up", {{{.device = KRTLayout::Phone, .orientation = KRTLayout::Portrait}, LevelUpTemplate},
                         {{.device = KRTLayout::Phone, .orientation = KRTLayout::Landscape}, LevelUpTemplate},
                         {{.device = KRTLayout::Tablet}, LevelUpTemplate}});

}  // namespace QDZ
