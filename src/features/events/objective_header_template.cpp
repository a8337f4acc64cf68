#include "features/events/objective_header.h"
#include "localization/loc_key.h"
#include "platform/draw/rect_clip.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

constexpr float kHeight = 168.0f;
constexpr Vec2 kEnd{248.0f, 168.0f};
constexpr Vec2 kProgress{240.0f, 100.0f};
using kit::kHoney;

Ref<QDZObjectiveHeaderDisplay> DisplayTemplate(const Build& argAt, const QDZObjectiveHeaderDisplayBaseSO& argDisplay) {
    const Build row = argAt.Group(Flow::Row, argDisplay.name, Fill({.left = kEnd.x, .bottom = 14.0f, .right = kEnd.x}),
                                  {.spacing = 32});
    QDZObjectiveHeaderDisplay::Parts parts{.objectiveHeaderDisplaySO = &argDisplay};
    if (argDisplay.hasImage) {
        parts.objectiveImage = row.Picture("picture", Flowing(104.0f, 104.0f),
                                           {.color = kHoney, .preservesAspect = true, .catchesTouches = false});
    }
    parts.objectiveDescription = row.Text(
        "text", Flowing(),
        {.size = kit::kTextSize, .color = kit::kIvory, .font = Font::Title(), .wraps = false, .smallestSize = 52});
    if (argDisplay.progress != QDZObjectiveHeaderDisplayBaseSO::Progress::None) {
        const auto hollow = row.Picture("progress", Flowing(kProgress.x, kProgress.y),
                                        {.sprite = "score_card", .catchesTouches = false});
        parts.objectiveProgressLabel = hollow.Text("number", Fill({.left = 24.0f, .right = 24.0f}),
                                                   {.size = kit::kTextSize,
                                                    .color = kHoney,
                                                    .font = Font::Title(),
                                                    .wraps = false,
                                                    .smallestSize = 48.0f,
                                                    .tabularFigures = true});
    }
    return row.Attach<QDZObjectiveHeaderDisplay>(parts);
}

ParticleEffect::Parts Confetti() {
    return {.sprites = {"particle_confetti", "particle_confetti", "particle_curl"},
            .colors = {Color::Hex(0xF6D17C), Color::Hex(0xFFFAEC), Color::Hex(0x3A74AC), Color::Hex(0xB5EE7C),
                       Color::Hex(0xBE4D38)},
            .burst = 60,
            .life = {1.2f, 2.0f},
            .size = {40.0f, 60.0f},
            .area = {-900.0f, -60.0f, 1800.0f, 120.0f},
            .speed = {500.0f, 1600.0f},
            .direction = {0.0f, 360.0f},
            .drag = 2.4f,
            .pull = {0.0f, -600.0f},
            .angle = {0.0f, 360.0f},
            .spin = {-200.0f, 200.0f},
            .tumble = {200.0f, 620.0f}};
}

Ref<QDZObjectiveHeaderElements> HeaderTemplate(Build argAt, const KRTLayout& argLayout) {
    const Build screen = kit::PhoneUnits(argAt, kit::BarScaleFor(argLayout));
    const Build strip = screen.Add("objective", Strip(Edge::Top, kHeight));
    const auto confetti = strip.Put<ParticleEffect>("confetti", Center(Vec2{10.0f, 10.0f}), Confetti());
    const Build bar = strip.Add("bar");
    bar.Picture("rail", Fill({.left = -kit::kBeyondScreen, .right = -kit::kBeyondScreen}),
                {.sprite = "event_rail", .catchesTouches = false});
    const Build window = bar.Add("window", Fill({.bottom = 14.0f}));
    window.Attach<RectClip>();
    const auto left = window.Picture("left", Pinned(Pin::TopLeft, kEnd), {.catchesTouches = false});
    const auto right =
        window.Picture("right", Pinned(Pin::TopRight, kEnd).Pivoted({0.5f, 0.5f}), {.catchesTouches = false});
    right.GetNode().SetLocalScale({-1.0f, 1.0f, 1.0f});
    std::vector<Ref<QDZObjectiveHeaderDisplay>> displays;
    for (const auto& display : QDZObjectiveHeaderDisplayBaseSO::All())
        displays.push_back(DisplayTemplate(bar, display));
    const Build gleam = window.Add("gleam");
    for (const auto& [width, offset] : {std::pair{150.0f, 0.0f}, std::pair{40.0f, 135.0f}}) {
        const auto light = gleam.Picture("light", Center({width, 2.0f * kHeight}, {offset, 0.0f}),
                                         {.color = kit::kIvory.WithAlpha(0.3f), .catchesTouches = false});
        light.GetNode().SetEuler({0.0f, 0.0f, -31.0f});
    }
    gleam.Hidden();

    const auto words =
        strip.Picture("reached", Pinned(Pin::Bottom, {1180.0f, 152.0f}, {0.0f, -76.0f - 213.0f}).Pivoted({0.5f, 0.0f}),
                      {.sprite = "ribbon", .catchesTouches = false});
    words.GetNode().SetLocalScale({1.4f, 1.4f, 1.0f});
    words.Text("text", Fill({.left = 112.0f, .bottom = 24.0f, .right = 112.0f}),
               {.text = LocStringExtentions::Get(LocKey::QDZ_GOALS_PROGRESS_TOAST),
                .size = 74.0f,
                .color = kit::kIvory,
                .font = Font::Title(),
                .wraps = false,
                .smallestSize = 48.0f});
    strip.Hidden();

    return screen.Attach<QDZObjectiveHeaderElements>({.objectiveHeaders = displays,
                                                      .objectiveContainer = strip,
                                                      .objectiveHeaderBar = bar,
                                                      .objectiveLeftDecoration = left,
                                                      .objectiveRightDecoration = right,
                                                      .objectiveGleamContainer = gleam,
                                                      .objectiveCompleteContainer = words,
                                                      .achievedObjectiveParticles = confetti,
                                                      .beyondEdges = kit::kBeyondScreen});
}

}  // namespace

const Template<QDZObjectiveHeaderController> kObjectiveHeaderTemplate("features/event_objective", [](Build argAt) {
    const Build root = argAt.Add("eventObjective");
    const Ref<KRTBackgroundDimmer> dimmer = AddDimmer(root, "dimmer");
    return root.Attach<QDZObjectiveHeaderController>(
        {.layouts = kit::PerOrientation(HeaderTemplate), .dimmer = dimmer});
});

}  // namespace QDZ
