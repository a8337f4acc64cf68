#include "features/challenge/screens/challenge_victory_animation.h"
#include "ui/kit_controls.h"

#include <string>

namespace QDZ {

namespace {

using namespace challenge_clips;
using Tracks = std::vector<AnimationClip::Track>;

constexpr Vec2 kCrown = Vec2{240.0f, 200.0f} * (880.0f / 240.0f);

// A spark near the crown: its position from the middle of the square, and its size.
struct Spark {
    Vec2 place;
    float size;
};
constexpr Spark kSparks[] = {{{-484.0f, 380.0f}, 196.0f},  {{476.0f, 470.0f}, 144.0f}, {{566.0f, -280.0f}, 182.0f},
                             {{-544.0f, -350.0f}, 118.0f}, {{0.0f, 610.0f}, 118.0f},   {{316.0f, -490.0f}, 104.0f},
                             {{-304.0f, 560.0f}, 90.0f}};

Curve Line(float argFrom, float argTo, float argSeconds) {
    return Curve::Linear({{0.0f, argFrom}, {argSeconds, argTo}});
}

std::shared_ptr<const AnimationClip> Clip(const char* argName, Tracks argTracks) {
    return std::make_shared<const AnimationClip>(argName, std::move(argTracks));
}

// --- Animation clips ---

Tracks Shine(float argSeconds) {
    return {{"square/shine", Animated::Alpha, Line(1.0f, 1.0f, 0.0f)},
            {"square/shine", Animated::Scale, Curve{{0.0f, 0.4f, 0.0f, 4.0f}, {0.4f, 1.0f}, {argSeconds, 1.06f}}},
            {"square/shine/rays", Animated::RotationZ, Line(0.0f, -10.0f * argSeconds, argSeconds)}};
}

// The trophy is visible for argSeconds, including the fades.
std::shared_ptr<const AnimationClip> TrophyClip(const char* argName, float argSeconds) {
    constexpr float kScale = 1.85f;
    Tracks tracks = Shine(argSeconds);
    tracks.push_back({"", Animated::Alpha,
                      Curve::Linear({{0.0f, 0.0f}, {0.14f, 1.0f}, {argSeconds - 0.3f, 1.0f}, {argSeconds, 0.0f}})});
    tracks.push_back({"square/trophy", Animated::Scale,
                      Curve{{0.0f, 0.6f * kScale, 0.0f, 5.0f}, {0.25f, 1.08f * kScale}, {0.45f, kScale}}});
    return Clip(argName, std::move(tracks));
}

std::shared_ptr<const AnimationClip> CrownClip() {
    constexpr float kSeconds = 1.4f;
    Tracks tracks = Shine(kSeconds);
    tracks.push_back({"", Animated::Alpha, Curve::Linear({{0.0f, 0.0f}, {0.14f, 1.0f}, {kSeconds, 1.0f}})});
    tracks.push_back(
        {"square/crown/face", Animated::Scale, Curve{{0.0f, 0.5f, 0.0f, 5.0f}, {0.22f, 1.08f}, {0.4f, 1.0f}}});
    // The sparks appear one after another.
    tracks.push_back({"square/sparks", Animated::Alpha, Line(1.0f, 1.0f, 0.0f)});
    for (std::size_t i = 0; i < std::size(kSparks); ++i) {
        const float start = 0.15f + 0.07f * static_cast<float>(i);
        tracks.push_back(
            {"square/sparks/" + std::to_string(i), Animated::Scale,
             Curve::Linear({{start, 0.0f}, {start + 0.25f, 1.1f}, {start + 0.6f, 0.6f}, {kSeconds, 1.0f}})});
    }
    return Clip(kIn, std::move(tracks));
}

std::shared_ptr<const AnimationClip> CalendarClip(bool argComes) {
    constexpr float kSeconds = 0.3f, kRise = 48.0f, kMiddle = -100.0f;
    const float from = argComes ? 0.0f : 1.0f;
    const auto height = [](float shown) { return kMiddle - kRise * (1.0f - shown); };
    Tracks tracks{{"calendar", Animated::Alpha, Line(from, 1.0f - from, kSeconds)},
                  {"calendar", Animated::AnchoredY, Line(height(from), height(1.0f - from), kSeconds)}};
    if (argComes) {
        tracks.push_back({"shine", Animated::Alpha, Line(1.0f, 0.0f, kSeconds)});
        tracks.push_back({"sparks", Animated::Alpha, Line(1.0f, 0.0f, kSeconds / 2.0f)});
    }
    return Clip(argComes ? kCalendarIn : kCalendarOut, std::move(tracks));
}

std::shared_ptr<const AnimationClip> PulseClip(const char* argName, float argLargest, float argSeconds) {
    return Clip(argName, {{"face", Animated::Scale,
                           Curve::Linear({{0.0f, 1.0f}, {argSeconds * 0.4f, argLargest}, {argSeconds, 1.0f}})}});
}

void AddClips(ClipPlayer& argPlayer, std::initializer_list<std::shared_ptr<const AnimationClip>> argClips) {
    for (const auto& clip : argClips) argPlayer.AddClip(clip);
}

// --- Parts ---

ParticleEffect::Parts Sparkles() {
    return {.sprites = {"particle_star", "particle_spark"},
            .colors = {Color::Hex(0xFFFAEC), kit::kHoney},
            .perSecond = 26.0f,
            .loops = true,
            .life = {0.35f, 0.7f},
            .size = {36.0f, 92.0f},
            .area = {-110.0f, -100.0f, 220.0f, 200.0f},
            .speed = {0.0f, 60.0f},
            .spin = {-60.0f, 60.0f},
            .sizeOverLife = Curve::Linear({{0.0f, 0.0f}, {0.4f, 1.0f}, {1.0f, 0.0f}})};
}

Ref<QDZDailyChallengesEndGameCalendarElements> CalendarTemplate(const Build& argSquare) {
    constexpr Vec2 kTray{1830.0f, 2040.0f};
    constexpr float kSide = 47.0f, kMonth = 120.0f, kFirstRow = 300.0f, kRows = 6.0f * 206.0f;
    constexpr float kWindowTop = 1566.0f, kWindowHeight = 426.0f, kBar = 1860.0f;
    const auto tray = argSquare.Picture("calendar", Center(kTray), {.sprite = "tray"});
    tray.Attach<CanvasGroup>();
    const auto header =
        tray.Text("month", Strip(Edge::Top, 200.0f, kMonth - 100.0f, kSide),
                  {.size = kit::kTitleSize, .color = kit::kIvory, .font = Font::Title(), .wraps = false});
    const Place rows = Fill({.left = kSide, .bottom = kTray.y - kFirstRow - kRows, .right = kSide, .top = kFirstRow});
    const auto calendar = QDZ::CalendarTemplate(tray, rows, 0.87f);
    const Ref<QDZThemedDailyChallengeUI> theme =
        ThemeTemplate(tray, Strip(Edge::Top, kWindowHeight, kWindowTop, 48.0f));
    const Build window(theme->GetNode());
    window.Picture("corners", Fill(), {.sprite = "tray_window", .catchesTouches = false});
    const Place bar = Center({2048.0f, kit::kProgressHeight}, {13.0f, kWindowTop + kWindowHeight / 2.0f - kBar});
    const auto meter =
        TrophyMeterTemplate(window, bar, {.barLeft = 408.0f, .barRight = 1758.0f, .crownAcross = 292.0f});
    return tray.Attach<QDZDailyChallengesEndGameCalendarElements>(
        {.headerLabel = header, .calendar = calendar, .trophyMeter = meter, .themedElements = theme});
}

Build SparksTemplate(const Build& argSquare) {
    const Build sparks = argSquare.Add("sparks");
    sparks.Attach<CanvasGroup>();
    for (std::size_t i = 0; i < std::size(kSparks); ++i) {
        sparks.Picture(std::to_string(i), Center({kSparks[i].size, kSparks[i].size}, kSparks[i].place),
                       {.sprite = "particle_spark", .color = Color::Hex(0xFFF0C2), .catchesTouches = false});
    }
    return sparks;
}

Ref<QDZDailyChallengeVictoryAnimation> ChallengeVictoryTemplate(Build argAt) {
    const Ref<QDZVictoryAnimation> victory = kVictoryTemplate.Instantiate(argAt.GetNode());
    const Build root(victory->GetNode());
    const Build square(*victory->parts.canvasSquare);
    Build(*victory->parts.shineCircle).Attach<CanvasGroup>();
    for (const Ref<RectNode>& star : victory->parts.quadStars) star->SetActive(false);
    // The texts are above and below the trophy.
    victory->parts.headerLabel->GetRect().SetAnchoredPosition({0.0f, 494.0f});
    victory->parts.subheaderLabel->GetRect().SetAnchoredPosition({0.0f, -530.0f});

    const Build sparks = SparksTemplate(square);
    const Ref<QDZTrophyViewProxy> trophy = TrophyTemplate(square, {0.0f, -160.0f}, 1.85f);
    const auto calendar = CalendarTemplate(square);
    const auto picture = [](const Build& at, const char* name, const Place& place) {
        return at.Picture(name, place, {.sprite = "crown", .catchesTouches = false});
    };
    const auto ghost = picture(square, "ghost", Center(kCrown));
    const Build crown = square.Add("crown", Center(kCrown));
    const auto face = picture(crown, "face", Fill());
    const Ref<KRTHotSwapImage> crownView = face.Attach<KRTHotSwapImage>({.bank = CrownPictures()});
    const auto sparkles = square.Put<ParticleEffect>("sparkles", Center(Vec2()), Sparkles());

    const Ref<ClipPlayer> crownAnimation = crown.Attach<ClipPlayer>();
    AddClips(*crownAnimation, {PulseClip(kCrownPulse, 1.3f, 0.5f), PulseClip(kCrownAtMeter, 1.2f, 0.4f)});
    const Ref<ClipPlayer> squareAnimation = square.Attach<ClipPlayer>();
    AddClips(*squareAnimation, {CalendarClip(true), CalendarClip(false)});
    AddClips(*victory->parts.victoryAnimation, {TrophyClip(kFull, 2.6f), TrophyClip(kGoldTrophy, 3.4f), CrownClip(),
                                                Clip(kOut, {{"", Animated::Alpha, Line(1.0f, 0.0f, 0.4f)}})});
    root.Hidden();
    return root.Attach<QDZDailyChallengeVictoryAnimation>({.victory = victory,
                                                           .sparks = sparks,
                                                           .icon = crown,
                                                           .iconView = crownView,
                                                           .iconAnimation = crownAnimation,
                                                           .ghostCrown = ghost,
                                                           .iconParticles = sparkles,
                                                           .trophyView = trophy,
                                                           .calendar = calendar,
                                                           .squareAnimation = squareAnimation});
}

}  // namespace

const Template<QDZDailyChallengeVictoryAnimation> kChallengeVictoryTemplate("challenge/victory",
                                                                            ChallengeVictoryTemplate);

}  // namespace QDZ
