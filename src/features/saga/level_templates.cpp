#include "features/saga/badge_node_button.h"
#include "features/saga/blocker.h"
#include "features/saga/decoration_node_button.h"
#include "features/saga/level_marker.h"
#include "features/saga/map_template.h"
#include "foundation/config_reader.h"
#include "foundation/logger.h"
#include "platform/files/asset_folder.h"
#include "platform/scene/canvas.h"
#include "platform/scene/canvas_group.h"
#include "ui/input_blocker.h"
#include "ui/kit.h"
#include "ui/node_functions.h"

#include <string>

namespace QDZ {

void saga_map::SetOrder(const Build& argAt, float argOrder) {
    SceneNodeExtensions::SetLocalPositionZ(argAt.GetNode(), -argOrder);
}

namespace {

using saga_map::SetOrder;

constexpr float kTouch = 240.0f;
constexpr float kSelected = 1.18f;
constexpr float kMarkerAboveTile = 94.0f, kMarkerAboveDiamond = 128.0f, kMarkerAboveBadge = 150.0f;
using kit::kHoney;

Built<Image> AddPicture(const Build& argAt, const std::string& argName, const std::string& argPicture,
                        float argScale = 1.0f, Vec2 argOffset = {}) {
    const auto picture = argAt.Picture(argName, Center({}, argOffset), {.sprite = argPicture, .catchesTouches = false});
    picture->UseSpriteSize();
    picture.GetNode().SetLocalScale({argScale, argScale, 1.0f});
    return picture;
}

// --- The lock ---

std::shared_ptr<const AnimationClip> LockOpenClip() {
    const auto line = [](std::initializer_list<Curve::Key> argKeys) { return Curve::Linear(argKeys); };
    static const auto clip = std::make_shared<const AnimationClip>(
        "lockOpens",
        std::vector<AnimationClip::Track>{
            {"", Animated::RotationZ,
             line({{0.0f, 0.0f}, {0.08f, -14.0f}, {0.16f, 12.0f}, {0.24f, -8.0f}, {0.3f, 0.0f}, {0.6f, 0.0f}})},
            {"", Animated::Scale, line({{0.0f, 1.0f}, {0.28f, 0.94f}, {0.36f, 1.08f}, {0.48f, 1.0f}, {0.6f, 1.0f}})},
            {"closed", Animated::Active, line({{0.0f, 1.0f}, {0.29f, 1.0f}, {0.3f, 0.0f}, {0.6f, 0.0f}})},
            {"open", Animated::Active, line({{0.0f, 0.0f}, {0.29f, 0.0f}, {0.3f, 1.0f}, {0.6f, 1.0f}})}});
    return clip;
}

struct Lock {
    Ref<Node> parent;
    Ref<ClipPlayer> player;
    std::vector<Ref<Image>> sprites;
};

Lock LockTemplate(const Build& argAt, const Build& argOn, float argScale) {
    const auto closed = AddPicture(argOn, "closed", "icon_lock", argScale);
    const auto open = AddPicture(argOn, "open", "icon_unlocked", argScale);
    open.Hidden();
    return {argAt, argOn.Attach<ClipPlayer>({.clip = LockOpenClip(), .playsAutomatically = false}), {closed, open}};
}

// --- Parts of all levels ---

// Sparks that rise from the level to play next.
Ref<ParticleEffect> SparksTemplate(const Build& argAt) {
    return argAt.Put<ParticleEffect>("sparks", Center(Vec2()),
                                     {.sprites = {"particle_spark"},
                                      .colors = {kHoney, Color::Hex(0xFFFAEC)},
                                      .perSecond = 3.0f,
                                      .loops = true,
                                      .life = {1.0f, 1.6f},
                                      .size = {22.0f, 40.0f},
                                      .area = {-130.0f, -110.0f, 260.0f, 220.0f},
                                      .speed = {40.0f, 90.0f},
                                      .direction = {70.0f, 110.0f},
                                      .sizeOverLife = Curve::Linear({{0.0f, 0.3f}, {0.3f, 1.0f}, {1.0f, 0.2f}}),
                                      .alphaOverLife = Curve::Linear({{0.0f, 0.0f}, {0.2f, 1.0f}, {1.0f, 0.0f}}),
                                      .playsAutomatically = true});
}

// Sparks that fly off when a level is unlocked.
Ref<QDZSagaMapNodeUnlockAnimation> BurstTemplate(const Build& argAt) {
    const auto burst =
        argAt.Put<ParticleEffect>("burst", Center(Vec2()),
                                  {.sprites = {"particle_star", "particle_spark"},
                                   .colors = {kHoney, Color::Hex(0xFFFAEC)},
                                   .burst = 28,
                                   .life = {0.4f, 0.8f},
                                   .size = {28.0f, 56.0f},
                                   .area = {-110.0f, -110.0f, 220.0f, 220.0f},
                                   .speed = {420.0f, 820.0f},
                                   .drag = 1.8f,
                                   .spin = {-180.0f, 180.0f},
                                   .alphaOverLife = Curve::Linear({{0.0f, 1.0f}, {0.6f, 1.0f}, {1.0f, 0.0f}})});
    return burst.Attach<QDZSagaMapNodeUnlockAnimation>({.burstParticles = {burst}});
}

Built<Label> NumberTemplate(const Build& argAt, float argSize, Vec2 argOffset) {
    return argAt.Text(
        "number", Center({172.0f, 130.0f}, argOffset),
        {.size = argSize, .color = kit::kInk, .font = Font::Title(), .wraps = false, .smallestSize = argSize * 0.5f});
}

Build MarkerPlace(const Build& argAt, float argAboveMiddle) {
    return argAt.Add("marker", Center({}, {0.0f, argAboveMiddle}));
}

// The tile of a level, in layers. Most of them are tinted by the event.
QDZSagaMapLevelNodeButton::Parts TileTemplate(const Build& argAt, const std::string& argShape, float argNumberSize,
                                              Vec2 argNumber, Vec2 argTick) {
    const std::string tile = "map_" + argShape;
    QDZSagaMapLevelNodeButton::Parts parts;
    parts.highestUnlockLevelEffect = SparksTemplate(argAt);
    parts.unlockAnimation = BurstTemplate(argAt);
    parts.ringSprite = AddPicture(argAt, "ring", "map_ring_" + argShape);
    parts.shadowSprite = AddPicture(argAt, "shadow", tile + "_shadow");
    parts.baseSprite = AddPicture(argAt, "base", tile + "_back");
    parts.outlineSprite = AddPicture(argAt, "outline", tile + "_line");
    parts.centerSprite = AddPicture(argAt, "center", tile + "_face");
    parts.levelNumberText = NumberTemplate(argAt, argNumberSize, argNumber);
    parts.achievedMarker = AddPicture(argAt, "tick", "goal_tick", 0.4f, argTick);
    parts.selectedNodeScale = kSelected;
    return parts;
}

Ref<QDZSagaMapLevelNodeButton> LevelTemplate(Build argAt) {
    const auto level = argAt.Put<KRTNonDrawableGraphic>("level", Center({kTouch, kTouch}));
    auto parts = TileTemplate(level, "tile", 112.0f, {}, {92.0f, -92.0f});
    parts.markerPosition = MarkerPlace(level, kMarkerAboveTile);
    const auto disc = AddPicture(level, "lock", "map_lock");
    const Lock lock = LockTemplate(disc, disc, 0.56f);
    parts.lockParent = lock.parent;
    parts.lockAnimation = lock.player;
    parts.lockSprites = lock.sprites;
    return level.Attach<QDZSagaMapLevelNodeButton>(parts);
}

// --- A badge ---

Ref<QDZSagaMapLevelNodeButton> BadgeTemplate(Build argAt) {
    constexpr float kBadge = 0.76f;
    constexpr Vec2 kPicture{320.0f, 320.0f}, kFrame{400.0f, 400.0f};
    const auto level = argAt.Put<KRTNonDrawableGraphic>("badge", Center({kTouch, kTouch}));
    const auto sparks = SparksTemplate(level);
    const auto burst = BurstTemplate(level);
    const Build badge = level.Add("looks", Center(Vec2()));
    badge.GetNode().SetLocalScale({kBadge, kBadge, 1.0f});
    const auto ring = AddPicture(badge, "ring", "map_ring_badge", 1.0f / kBadge);
    const auto image = [&](const char* argName, Vec2 argSize) {
        return badge.Picture(argName, Center(argSize), {.catchesTouches = false});
    };
    const auto shadow = image("shadow", kFrame);
    const auto outline = image("outline", kFrame);
    const auto picture = image("picture", kPicture);
    const Build locked = badge.Add("lock", Center(Vec2()));
    const auto hollow = locked.Picture("hollow", Center(kPicture), {.catchesTouches = false});
    const Lock lock = LockTemplate(locked, locked.Add("icon", Center(Vec2())), 1.2f);
    const auto frame = image("frame", kFrame);
    const auto number = NumberTemplate(badge, 84.0f, {0.0f, -160.0f});
    return level.Attach<QDZSagaMapLevelNodeButtonBadged>(
        {.level = {.markerPosition = MarkerPlace(level, kMarkerAboveBadge),
                   .levelNumberText = number,
                   .outlineSprite = outline,
                   .shadowSprite = shadow,
                   .baseSprite = picture,
                   .ringSprite = ring,
                   .lockParent = lock.parent,
                   .lockAnimation = lock.player,
                   .lockSprites = lock.sprites,
                   .achievedMarker = frame,
                   .unlockAnimation = burst,
                   .highestUnlockLevelEffect = sparks,
                   .selectedNodeScale = kSelected},
         .lockedBadgeSprite = hollow});
}

// --- A picture ---

Ref<QDZSagaMapLevelNodeButton> PictureLevelTemplate(Build argAt) {
    constexpr Vec2 kPicture{368.0f, 268.0f};
    constexpr float kCardBackOrder = 3.0f, kLevelOrder = 5.0f;
    const auto level = argAt.Put<KRTNonDrawableGraphic>("picture", Center({kTouch, kTouch}));
    const Build back = level.Add("cardBack", Center(Vec2()));
    SetOrder(back, kCardBackOrder - kLevelOrder);
    const auto cardBack = AddPicture(back, "card", "map_card_back");

    const Build tile = level.Add("tile", Center(Vec2()));
    QDZSagaMapLevelNodeButtonDecoration::Parts parts;
    parts.level = TileTemplate(tile, "diamond", 96.0f, {0.0f, -20.0f}, {68.0f, -68.0f});
    parts.level.markerPosition = MarkerPlace(tile, kMarkerAboveDiamond);
    parts.nodeContainerTransform = tile;
    parts.nodeIncompleteSprite = AddPicture(tile, "incomplete", "icon_picture", 0.8f);
    parts.nodeCompletedSprite = AddPicture(tile, "complete", "icon_picture", 0.42f, {0.0f, 60.0f});

    const Build front = level.Add("cardFront", Center(Vec2()));
    SetOrder(front, QDZSagaMapLevelNodeButtonDecoration::DECORATION_FRONT_DEFAULT_SORTING_LAYER - kLevelOrder);
    const auto card = AddPicture(front, "card", "map_card");
    parts.cardBackContainerTransform = back;
    parts.cardBackSprite = cardBack;
    parts.cardFrontTransform = front;
    parts.tileFrontSprite = card;
    parts.cardFrontSprite = card.Picture("view", Center(kPicture), {.catchesTouches = false});
    parts.cardFrontDefaultScale = 1.0f;
    parts.cardExpandScale = 1.25f;
    parts.decorationUnlockedParticleEffect =
        front.Put<ParticleEffect>("confetti", Center(Vec2()),
                                  {.sprites = {"particle_star", "particle_spark"},
                                   .colors = {kHoney, Color::Hex(0xFFFAEC), Color::Hex(0xB5EE7C)},
                                   .burst = 24,
                                   .life = {0.5f, 0.9f},
                                   .size = {30.0f, 64.0f},
                                   .area = {-160.0f, -110.0f, 320.0f, 220.0f},
                                   .speed = {260.0f, 620.0f},
                                   .drag = 1.5f,
                                   .spin = {-180.0f, 180.0f},
                                   .alphaOverLife = Curve::Linear({{0.0f, 1.0f}, {0.6f, 1.0f}, {1.0f, 0.0f}})});
    return level.Attach<QDZSagaMapLevelNodeButtonDecoration>(parts);
}

// --- Marker and blocker ---

Ref<QDZSagaMapLevelMarker> MarkerTemplate(Build argAt) {
    constexpr float kOrder = 12.0f, kScale = 0.8f;
    const Build marker = argAt.Add("marker", Center(Vec2()));
    SetOrder(marker, kOrder);
    const auto pin = marker.Picture("pin", Center({184.0f, 244.0f}).Pivoted({0.5f, 0.0f}),
                                    {.sprite = "map_marker", .catchesTouches = false});
    pin.GetRect().SetAnchoredPosition({});
    pin.GetNode().SetLocalScale({kScale, kScale, 1.0f});
    return marker.Attach<QDZSagaMapLevelMarker>({.markerSprite = pin});
}

std::shared_ptr<const AnimationClip> RopeFallClip() {
    constexpr float kSeconds = 0.4f;
    static const auto clip = std::make_shared<const AnimationClip>(
        "ropeFalls",
        std::vector<AnimationClip::Track>{
            {"looks/rope", Animated::AnchoredY, Curve({{0.0f, 0.0f}, {kSeconds, -260.0f, -1300.0f, 0.0f}})},
            {"looks/rope", Animated::RotationZ, Curve::Linear({{0.0f, 0.0f}, {kSeconds, 14.0f}})},
            {"looks", Animated::Alpha, Curve::Linear({{0.0f, 1.0f}, {kSeconds / 2.0f, 1.0f}, {kSeconds, 0.0f}})}});
    return clip;
}

Ref<QDZSagaMapBlocker> BlockerTemplate(Build argAt) {
    constexpr float kOrder = 11.0f;
    const Build blocker = argAt.Add("blocker", Center(Vec2()));
    SetOrder(blocker, kOrder);
    const Build looks = blocker.Add("looks", Center(Vec2()));
    looks.Attach<CanvasGroup>();
    AddPicture(looks, "posts", "map_blocker");
    AddPicture(looks, "rope", "map_blocker_rope");
    const auto strip = blocker.Picture("timeLeft", Center({520.0f, 104.0f}, {0.0f, -244.0f}),
                                       {.sprite = "hint_strip", .catchesTouches = false});
    AddPicture(strip, "clock", "icon_clock", 0.5f, {-190.0f, 0.0f})->SetColor(kHoney);
    const auto clock = strip.Text(
        "text", Fill({.left = 100.0f, .right = 30.0f}),
        {.size = kit::kTextSize, .color = kit::kIvory, .font = Font::Title(), .wraps = false, .tabularFigures = true});
    return blocker.Attach<QDZSagaMapBlocker>(
        {.timerText = clock,
         .timerObjectContainer = strip,
         .blockerAnimation = blocker.Attach<ClipPlayer>({.clip = RopeFallClip(), .playsAutomatically = false})});
}

void ReadBlockers(QDZSagaMapDefinitions& argDefinitions) {
    using Mode = QDZSagaMapDefinitions::BlockerExclusionMode;
    const std::string error = ReadConfigFile(Resources().Find("config/event_map"), [&](ConfigReader& argFile) {
        ConfigReader blockers = argFile.Object("blockers");
        blockers.Read("every", argDefinitions.blockerLevelsDistance);
        blockers.Read("whereExcluded", argDefinitions.blockerExclusionMode,
                      {{"nextLevel", Mode::NextLevel}, {"nextBlocker", Mode::SkipPosition}});
        blockers.ForEach("excluded", [&](ConfigReader& argRange) {
            auto& range = argDefinitions.excludedBlockerLevels.emplace_back();
            argRange.Read("from", range.startLevel);
            argRange.Read("to", range.endLevel);
        });
    });
    if (!error.empty()) KRTLogger::LogError(error);
}

}  // namespace

std::shared_ptr<QDZSagaMapDefinitions> SagaMapDefinitions() {
    const auto definitions = std::make_shared<QDZSagaMapDefinitions>();
    definitions->nodeButton = Template<QDZSagaMapLevelNodeButton>(LevelTemplate);
    definitions->nodeButtonBadge = Template<QDZSagaMapLevelNodeButton>(BadgeTemplate);
    definitions->nodeButtonDecoration = Template<QDZSagaMapLevelNodeButton>(PictureLevelTemplate);
    definitions->nodeMarkerPrefab = Template<QDZSagaMapLevelMarker>(MarkerTemplate);
    definitions->sagaMapBlockerPrefab = Template<QDZSagaMapBlocker>(BlockerTemplate);
    ReadBlockers(*definitions);
    // Pictures have their original size on an upright phone, and 0.7 of it elsewhere.
    const auto across = [&](float argScale) {
        return Canvas::kShortSide / 2.0f /
               (saga_map::kCanvasUnits * argScale * definitions->orthgraphicCameraSizingConstant);
    };
    definitions->playfieldSpacingValues.playfieldHorizontalSize = {
        {{.device = KRTLayout::Phone, .orientation = KRTLayout::Portrait}, across(1.0f), across(1.0f)},
        {{}, across(0.7f), across(0.7f)}};
    return definitions;
}

}  // namespace QDZ
