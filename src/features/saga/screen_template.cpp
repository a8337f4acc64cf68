#include "features/saga/screen_controller.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "platform/draw/material.h"
#include "screens/standard_ui_manager.h"
#include "services/ads/banner_ad.h"
#include "ui/kit.h"
#include "ui/kit_controls.h"

namespace QDZ {

namespace {

constexpr float kBar = 300.0f, kFoot = 600.0f;  // in phone units
constexpr float kContentWidth = 2048.0f;
using kit::kSoftIvory;
constexpr Color kWaitingLabel = Color::Hex(0xA08A72);
using kit::kHoney;
constexpr Vec2 kDisc{kit::kDiscSize, kit::kDiscSize};

Label::Parts OneLine(float argSize, Color argColor, bool argIsTitle = false) {
    return {.size = argSize,
            .color = argColor,
            .font = argIsTitle ? Font::Title() : nullptr,
            .wraps = false,
            .smallestSize = argSize * 0.6f};
}

struct Header {
    Ref<Label> name, timeLeft;
    Ref<KRTTMPButton> settings, close;
};

Header HeaderTemplate(const Build& argScreen, const KRTLayout& argLayout) {
    const bool isPortraitPhone = kit::IsPortraitPhone(argLayout);
    const float scale = kit::BarScaleFor(argLayout);
    const Build header =
        argScreen.Group(Flow::Column, "header", Fill(), {.align = Pin::Top, .stretch = true, .backwards = true});
    const Build bar = header.Add("bar", FlowingWide(kBar * scale));
    bar.Picture("rail", Fill({.left = -kit::kBeyondScreen, .right = -kit::kBeyondScreen, .top = -kit::kBeyondScreen}),
                {.sprite = "header"});
    if (isPortraitPhone) BannerStripTemplate(header);

    const Build content = kit::PhoneUnits(bar, scale);
    return {.name = content.Text("name", Center({1440.0f, 130.0f}, {0.0f, 42.0f}), OneLine(104.0f, kit::kIvory, true)),
            .timeLeft = content.Text("timeLeft", Center({1440.0f, 96.0f}, {0.0f, -68.0f}), OneLine(72.0f, kSoftIvory)),
            .settings = kit::DiscButton(content, "settings", Pinned(Pin::Left, kDisc, {40.0f, 0.0f}), "disc_settings"),
            .close = kit::DiscButton(content, "close", Pinned(Pin::Right, kDisc, {40.0f, 0.0f}), "disc_close")};
}

Ref<QDZSagaMapProgressionElement> ProgressionTemplate(const Build& argFoot) {
    constexpr float kLeft = 280.0f, kRight = 1944.0f, kTextRow = 96.0f, kTextFromFoot = 467.0f, kTrackFromFoot = 417.0f;
    constexpr float kTrackScale = 0.75f;
    argFoot.Picture("coin", Pinned(Pin::BottomLeft, {144.0f, 144.0f}, {104.0f, 407.0f}),
                    {.sprite = "coin", .catchesTouches = false});
    const Build texts =
        argFoot.Group(Flow::Row, "player", Pinned(Pin::BottomLeft, {1200.0f, kTextRow}, {kLeft, kTextFromFoot}),
                      {.spacing = 48.0f, .align = Pin::Left});
    const auto level = texts.Text("level", Flowing(), OneLine(kit::kTextSize, kit::kIvory, true));
    const auto title = texts.Text("title", Flowing(), OneLine(kit::kSmallSize, kSoftIvory));
    Label::Parts experience = OneLine(kit::kSmallSize, kSoftIvory);
    experience.align = Pin::Right;
    experience.tabularFigures = true;
    const auto xp =
        argFoot.Text("experience",
                     Pinned(Pin::BottomRight, {460.0f, kTextRow}, {kContentWidth - kRight, kTextFromFoot}), experience);
    Place track =
        Pinned(Pin::BottomLeft, {(kRight - kLeft) / kTrackScale, kit::kProgressHeight}, {kLeft, kTrackFromFoot});
    track.pivot = {0.0f, 0.0f};
    const auto bar = kit::ProgressBar(argFoot, "track", track);
    bar.GetNode().SetLocalScale({kTrackScale, kTrackScale, 1.0f});
    return argFoot.Attach<QDZSagaMapProgressionElement>(
        {.textCurrentTitle = title, .barLvlLabel = level, .barXPLabel = xp, .sliderXP = bar});
}

// A disc button with its name below.
Ref<KRTTMPButton> FootButton(const Build& argFoot, std::string argName, float argAcross, LocKey argText,
                             const std::string& argPicture) {
    constexpr float kDiscFromFoot = 247.0f, kNameFromFoot = 87.0f;
    constexpr Vec2 kName{368.0f, 84.0f};
    Label::Parts name = OneLine(kit::kSmallSize, kit::kIvory);
    name.text = LocStringExtentions::Get(argText);
    argFoot.Text(argName + "Name", Pinned(Pin::BottomLeft, kName, Vec2(argAcross, kNameFromFoot) - kName * 0.5f), name);
    return kit::DiscButton(argFoot, std::move(argName),
                           Pinned(Pin::BottomLeft, kDisc, Vec2(argAcross, kDiscFromFoot) - kDisc * 0.5f), argPicture);
}

struct Play {
    Ref<KRTLongPressButton> button;
    Ref<Image> face;
    Ref<Node> glow, video;
};

Play PlayTemplate(const Build& argFoot) {
    constexpr Vec2 kSize{1296.0f, 242.0f};
    constexpr float kVideo = 104.0f;
    const Build room = argFoot.Add("playRoom", Pinned(Pin::Bottom, kSize, {0.0f, 115.0f}));
    const auto glow = room.Picture("glow", Fill(-14.0f),
                                   {.sprite = "glow_soft", .color = kHoney.WithAlpha(0.6f), .catchesTouches = false});
    const auto& style = kit::StyleOf(kit::ButtonColor::Green);
    const auto face = room.Picture("play", Fill(), {.sprite = style.normal});
    face->SetMaterial(std::make_shared<Material>());
    const Build words = face.Group(Flow::Row, "words", Fill(40.0f), {.spacing = 32.0f});
    const auto video =
        words.Picture("video", Flowing(kVideo, kVideo), {.sprite = "icon_video", .catchesTouches = false});
    video.Hidden();
    const auto label = words.Text("label", Flowing(), OneLine(kit::kButtonSize, style.text, true));
    const Ref<KRTLongPressButton> button = face.Attach<KRTLongPressButton>(
        {.button = {.target = face, .pressed = style.pressed, .disabled = "button_waiting", .content = words},
         .label = label});
    button->SetLabelColor(style.text, kWaitingLabel);
    button->SetColorOf(video, style.text, kWaitingLabel);
    return {button, face, glow, video};
}

// --- Earned badge ---

Ref<QDZSagaMapEarnedBadge> EarnedBadgeTemplate(const Build& argScreen, float argScale,
                                               const Ref<RectNode>& argBadgeButton) {
    constexpr float kBadge = 2.3f, kRays = 640.0f * 3.4f;
    const Build root = argScreen.Add("earnedBadge");
    root.Attach<CanvasGroup>();
    const auto dimmer = root.Picture("dimmer", Fill(-kit::kBeyondScreen), {.color = {0.0f, 0.0f, 0.0f, 0.0f}});
    const Build units = root.Add("content", Center(Vec2()));
    units.GetNode().SetLocalScale({argScale, argScale, 1.0f});
    const auto confetti =
        units.Put<ParticleEffect>("confetti", Center(Vec2()),
                                  {.sprites = {"particle_confetti", "particle_confetti", "particle_curl"},
                                   .colors = {Color::Hex(0xF6D17C), kit::kIvory, Color::Hex(0x3A74AC),
                                              Color::Hex(0x338050), Color::Hex(0xBE4D38)},
                                   .burst = 90,
                                   .life = {1.6f, 2.6f},
                                   .size = {40.0f, 64.0f},
                                   .area = {-300.0f, -60.0f, 600.0f, 120.0f},
                                   .speed = {900.0f, 3000.0f},
                                   .direction = {40.0f, 140.0f},
                                   .drag = 2.3f,
                                   .pull = {0.0f, -1500.0f},
                                   .angle = {0.0f, 360.0f},
                                   .spin = {-200.0f, 200.0f},
                                   .tumble = {200.0f, 620.0f}});
    const Build container = units.Add("badge", Center(Vec2()));
    const Ref<QDZEventBadgeWidget> badge =
        templates::Find<QDZEventBadgeWidget>(QDZStandardUIManager::QdzInstance()->PrefabDefs().weeklyEventsBadgeWidget)
            .Instantiate(container.GetNode());
    Build(badge->GetRect())
        .Picture("rays", Center({kRays / kBadge, kRays / kBadge}),
                 {.sprite = "rays", .color = kHoney.WithAlpha(0.5f), .catchesTouches = false})
        .GetNode()
        .SetAsFirstSibling();
    root.Hidden();
    return root.Attach<QDZSagaMapEarnedBadge>({.dimmer = dimmer,
                                               .badgeContainer = container,
                                               .earnedBadgeWidget = badge,
                                               .confetti = confetti,
                                               .badgeButtonRect = argBadgeButton,
                                               .badgeScale = kBadge});
}

// The rails slide in from both edges of the screen. A badge animation that is still playing fades out with them.
std::shared_ptr<const KRTPresentationParams> Presentation() {
    constexpr float kSeconds = 0.22f;
    const auto clip = [](std::string name, float from, float to) {
        const auto line = [=](float length) {
            return Curve::Linear({{.time = 0.0f, .value = length * from}, {.time = kSeconds, .value = length * to}});
        };
        const Curve badge =
            Curve::Linear({{.time = 0.0f, .value = 1.0f - from}, {.time = kSeconds, .value = 1.0f - to}});
        return std::make_shared<const AnimationClip>(
            std::move(name), std::vector<AnimationClip::Track>{{"header", Animated::AnchoredY, line(kFoot)},
                                                               {"foot", Animated::AnchoredY, line(-kFoot)},
                                                               {"earnedBadge", Animated::Alpha, badge}});
    };
    static const auto params = std::make_shared<const KRTPresentationParams>(
        KRTPresentationParams{KRTPresentationParameter::Clip(clip("mapIn", 1.0f, 0.0f), KRTTweenEasing::CubeOut),
                              KRTPresentationParameter::Clip(clip("mapOut", 0.0f, 1.0f), KRTTweenEasing::QuadIn)});
    return params;
}

Ref<QDZSagaMapScreenElements> ScreenElementsTemplate(Build argAt, const KRTLayout& argLayout) {
    const float scale = kit::BarScaleFor(argLayout);
    const Build screen = argAt.Add("map");
    const Header header = HeaderTemplate(screen, argLayout);

    const Build foot = screen.Add("foot", Strip(Edge::Bottom, kFoot * scale));
    foot.Picture("rail",
                 Fill({.left = -kit::kBeyondScreen, .bottom = -kit::kBeyondScreen, .right = -kit::kBeyondScreen}),
                 {.sprite = "toolbar"});
    const Build content = foot.Add("content", Center({kContentWidth, kFoot}));
    content.GetNode().SetLocalScale({scale, scale, 1.0f});
    const Play play = PlayTemplate(content);
    const Ref<KRTTMPButton> badges =
        FootButton(content, "badges", 1840.0f, LocKey::QDZ_WEEKLY_EVENT_BADGES_PAGE_TITLE, "disc_badges");
    return screen.Attach<QDZSagaMapScreenElements>(
        {.screen = {.target = screen, .presentation = Presentation(), .constrainToSafeArea = true},
         .progressionElement = ProgressionTemplate(content),
         .locationNameText = header.name,
         .textCountdownTimer = header.timeLeft,
         .settingsButton = header.settings,
         .goalsButton = FootButton(content, "goals", 208.0f, LocKey::QDZ_GOALS, "disc_goals"),
         .badgeButton = badges,
         .buttonHome = header.close,
         .buttonPlay = play.button,
         .buttonPlayFace = play.face,
         .buttonPlayGlow = play.glow,
         .buttonPlayAD = play.video,
         .earnedBadge = EarnedBadgeTemplate(screen, scale, &badges->GetRect())});
}

}  // namespace

const Template<QDZSagaMapScreenController> kSagaMapScreenTemplate = ScreenTemplate<QDZSagaMapScreenController>(
    "events/map", {{{.device = KRTLayout::Phone, .orientation = KRTLayout::Portrait}, ScreenElementsTemplate},
                   {{.device = KRTLayout::Phone, .orientation = KRTLayout::Landscape}, ScreenElementsTemplate},
                   {{.device = KRTLayout::Tablet}, ScreenElementsTemplate}});

}  // namespace QDZ
