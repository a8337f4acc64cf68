#include "features/saga/map_template.h"

#include "features/events/event_badge.h"
#include "features/saga/screen_controller.h"
#include "platform/scene/canvas.h"
#include "ui/input_blocker.h"

#include <cmath>
#include <string>
#include <utility>

namespace QDZ {

namespace {

using Holder = Ref<QDZSagaMapImageHolder>;
using Kind = SagaMapImageHolderType;
using saga_map::SetOrder;

constexpr float kLevelDistance = QDZSagaMapProceduralVerticalScroller::kLevelDistance * saga_map::kCanvasUnits;
constexpr float kSwing = 540.0f;  // greatest distance of the path from the middle
constexpr float kPathOrder = 2.0f, kSceneryOrder = 1.0f, kLevelOrder = 5.0f;

// Adds a node whose children are measured in canvas units.
Build InCanvasUnits(const Build& argAt, std::string argName) {
    constexpr float kUnit = 1.0f / saga_map::kCanvasUnits;
    const Build units = argAt.Add(std::move(argName), Center(Vec2()));
    units.GetNode().SetLocalScale({kUnit, kUnit, 1.0f});
    return units;
}

// --- Levels and the paths between them ---

// The path is a sine wave with six levels per period.
Vec2 PointOnPath(float argLevel) {
    return {kSwing * std::sin(argLevel * kPi / 3.0f), argLevel * kLevelDistance};
}

Ref<QDZSagaMapPathSegment> PathTemplate(const Build& argAt, float argFirstLevel, int argLevel) {
    constexpr int kPoints = 7, kQuads = 24;
    constexpr float kHalfWidth = 32.0f;
    const Build way = argAt.Add("way", Center(Vec2()));
    SetOrder(way, kPathOrder);
    std::vector<Ref<Node>> points;
    for (int i = 0; i < kPoints; ++i) {
        const float along = static_cast<float>(argLevel) + static_cast<float>(i) / static_cast<float>(kPoints - 1);
        const Vec2 place = PointOnPath(argFirstLevel + along) - Vec2{0.0f, argFirstLevel * kLevelDistance};
        points.push_back(way.Add("point", Center({}, place)));
    }
    const auto strip = [&](const char* argName) {
        return way.Put<QDZWeeklyEventsPathGenerator>(
            argName, Center(Vec2()),
            {.numberOfPointsPerPip = kQuads + 1, .pipWidthScale = kHalfWidth, .pathTexture = "map_path"});
    };
    const auto locked = strip("locked"), walked = strip("walked");
    return way.Attach<QDZSagaMapPathSegment>({.unlockedPathSprite = walked,
                                              .lockedPathSprite = locked,
                                              .splinePath = way.Attach<QDZSplinePath>({.points = std::move(points)})});
}

// --- Scenery: cloth, tinted in shades of the ground ---

Holder Cut(const Build& argAt, Kind argKind, Vec2 argPlace, float argScale, std::vector<Holder> argAlways = {},
           std::vector<Holder> argSometimes = {}) {
    constexpr Color kTints[]{{2.36f, 1.92f, 1.88f}, {2.0f, 1.74f, 1.66f}, {2.93f, 2.13f, 2.05f}, {2.05f, 1.92f, 1.55f}};
    const Build holder = argAt.Add("holder", Center({}, argPlace));
    holder.GetNode().SetLocalScale({argScale, argScale, 1.0f});
    const auto image = holder.Picture("picture", Center(Vec2()), {.catchesTouches = false});
    return holder.Attach<QDZSagaMapImageHolder>({.holderType = argKind,
                                                 .spriteRenderer = image,
                                                 .tint = kTints[static_cast<std::size_t>(argKind)],
                                                 .secondaryImageHoldersRequired = std::move(argAlways),
                                                 .secondaryImageHoldersRandomized = std::move(argSometimes)});
}

constexpr Kind kPeak = Kind::A, kHill = Kind::B, kCloud = Kind::C, kFir = Kind::D;

std::shared_ptr<const QDZSagaMapImageHolderConfiguration> SceneryPictures() {
    static const auto config = [] {
        auto pictures = std::make_shared<QDZSagaMapImageHolderConfiguration>();
        pictures->sprites = {{{"map_peak"}, {"map_hill"}, {"map_cloud"}, {"map_fir"}}};
        return pictures;
    }();
    return config;
}

// The scenery along one bend. Positive distances are on the side of the path. The outermost parts are only visible on
// landscape screens.
class BendScenery {
public:
    BendScenery(const Build& argGroup, float argSide) : group(argGroup), side(argSide) {}

    Holder Put(Kind argKind, float argAway, float argUp, float argScale, std::vector<Holder> argAlways = {},
               std::vector<Holder> argSometimes = {}) const {
        return Cut(group, argKind, {side * argAway, argUp}, argScale, std::move(argAlways), std::move(argSometimes));
    }
    // The trees are drawn in front of the hill.
    Holder Wood(float argAway, float argUp) const {
        const Holder hill = Put(kHill, argAway, argUp, 1.1f);
        const Holder tree = Put(kFir, argAway - 110.0f, argUp + 150.0f, 0.8f);
        return Put(kFir, argAway + 90.0f, argUp + 170.0f, 1.0f, {hill, tree});
    }
    Holder Mountain(float argAway, float argUp) const {
        const Holder peak = Put(kPeak, argAway, argUp, 1.15f);
        const Holder tree = Put(kFir, argAway + 250.0f, argUp - 110.0f, 0.66f);
        return Put(kFir, argAway - 260.0f, argUp - 90.0f, 0.8f, {peak}, {tree});
    }

private:
    Build group;
    float side;
};

Ref<QDZSagaMapImageHolderGroupLogic> SceneryTemplate(const Build& argAt, float argSide, float argUp) {
    const Build group = argAt.Add("scenery", Center(Vec2(), {0.0f, argUp}));
    SetOrder(group, kSceneryOrder);
    const BendScenery bend(group, argSide);
    const auto all = [](std::vector<Holder> argHolders) {
        const int count = static_cast<int>(argHolders.size());
        return SagaMapImageHolderDefinition{.primaryImageHolders = std::move(argHolders),
                                            .minPrimaryVisible = count,
                                            .maxPrimaryVisible = count,
                                            .randomizeAllSecondaryHolders = true};
    };
    return group.Attach<QDZSagaMapImageHolderGroupLogic>(
        {.imageHolderDefinitions = {all({bend.Wood(720.0f, 880.0f), bend.Put(kCloud, -640.0f, 130.0f, 0.95f),
                                         bend.Put(kFir, -880.0f, 900.0f, 0.8f), bend.Mountain(1500.0f, 420.0f),
                                         bend.Wood(-1560.0f, 700.0f), bend.Put(kCloud, 2250.0f, 800.0f, 1.0f),
                                         bend.Mountain(-2350.0f, 300.0f)}),
                                    all({bend.Put(kCloud, 780.0f, 980.0f, 1.05f), bend.Put(kFir, 880.0f, 200.0f, 0.85f),
                                         bend.Put(kPeak, -660.0f, 150.0f, 0.75f), bend.Put(kFir, -840.0f, 900.0f, 1.0f),
                                         bend.Wood(1620.0f, 560.0f), bend.Mountain(-1640.0f, 520.0f),
                                         bend.Put(kCloud, -2300.0f, 950.0f, 1.0f), bend.Mountain(2400.0f, 460.0f)})},
         .config = SceneryPictures()});
}

// --- A section of the map ---

void AddFallbackMountain(const Build& argAt, float argSide) {
    const BendScenery bend(argAt, argSide);
    Random always(0);
    bend.Mountain(-600.0f, 500.0f)->Randomize(always, *SceneryPictures(), false);
}

QDZSagaMapProceduralVerticalScroller::ElementPrefab SectionPrefab(std::string argName, int argLevels,
                                                                  float argFirstLevel) {
    constexpr float kDistance = QDZSagaMapProceduralVerticalScroller::kLevelDistance;
    const float height = kDistance * static_cast<float>(argLevels);
    const QDZVerticalScrollerElement::Parts measures{.amountOfItemsInElement = argLevels,
                                                     .distanceToNextElement = height,
                                                     .heightFromCenterToTop = height - kDistance / 2.0f,
                                                     .heightFromCenterToBot = kDistance / 2.0f};
    const auto build = [=](Build argAt) -> Ref<QDZSagaMapScrollerElement> {
        const Build root = argAt.Add("section", Center(Vec2()));
        const Build units = InCanvasUnits(root, "content");
        const float side = PointOnPath(argFirstLevel + 0.5f).x < 0.0f ? -1.0f : 1.0f;
        QDZSagaMapScrollerElement::Parts parts;
        parts.element = measures;
        // The scenery is made for three levels, so it is moved down in a shorter section.
        const float sceneryUp = static_cast<float>(argLevels - 3) * kLevelDistance;
        parts.scenery = SceneryTemplate(units, side, sceneryUp);
        for (int i = 0; i < argLevels; ++i) {
            parts.pathSegments.push_back(PathTemplate(units, argFirstLevel, i));
            const Vec2 place{PointOnPath(argFirstLevel + static_cast<float>(i)).x,
                             kLevelDistance * static_cast<float>(i)};
            const Build level = units.Add("level", Center({}, place));
            SetOrder(level, kLevelOrder);
            parts.levelNodes.push_back(level.Attach<QDZSagaMapLevelNode>({}));
        }
        constexpr float kPictureAbove = 90.0f, kTurn = 5.0f;
        const Build spot = units.Add("spot", Center({}, {-side * kSwing, kLevelDistance + kPictureAbove}));
        spot.GetNode().SetLocalEuler({0.0f, 0.0f, side * kTurn});
        parts.decorationLocations = {spot};
        const Build instead = units.Add("insteadOfPicture", Center(Vec2(), {0.0f, sceneryUp}));
        SetOrder(instead, kSceneryOrder);
        AddFallbackMountain(instead, side);
        parts.insteadOfPicture = instead;
        return root.Attach<QDZSagaMapScrollerElement>(parts);
    };
    return {Template<QDZSagaMapScrollerElement>(std::move(argName), build), measures};
}

// --- Cameras and ground ---

Camera& AddCamera(Node& argMap, std::string argName, std::uint32_t argLayers, int argOrder) {
    Node& node = argMap.AddChild(std::move(argName));
    node.SetLocalPosition({0.0f, 0.0f, -50.0f});
    return node.Add<Camera>(Camera::Parts{.layers = argLayers, .order = argOrder});
}

Ref<QDZSagaMapBackground> BackgroundTemplate(Node& argMap, Camera& argCamera) {
    Node& node = argMap.AddChild("background");
    node.SetLayer(saga_map::kBackgroundLayer);
    const Build units = InCanvasUnits(Build(node), "content");
    const auto cloth = units.Picture("cloth", Center(Vec2()), {.catchesTouches = false});
    const auto lamp = units.Picture("lamp", Center({3600.0f, 3600.0f}, {-160.0f, 320.0f}),
                                    {.sprite = "dot_soft", .catchesTouches = false});
    const auto corners = units.Picture(
        "vignette", Center(Vec2()), {.sprite = "vignette", .color = {1.0f, 1.0f, 1.0f, 0.3f}, .catchesTouches = false});
    return &node.Add<QDZSagaMapBackground>(QDZSagaMapBackground::Parts{.backgroundCamera = &argCamera,
                                                                       .backgroundSpriteRenderer = cloth,
                                                                       .backgroundLamp = lamp,
                                                                       .backgroundVignette = corners});
}

}  // namespace

Ref<QDZSagaMapWorldSpaceController> AddSagaMap(Node& argParent,
                                               std::shared_ptr<const QDZSagaMapDefinitions> argDefinitions,
                                               std::vector<Ref<Camera>> argGameCameras) {
    templates::Register(kSagaMapScreenTemplate);
    templates::Register(kEventBadgeTemplate);
    // The levels are in front of the touch area, so that they receive touches first.
    enum Order { kBackground = 1, kTouches, kMap, kForeground };
    const HookPause pause;
    Node& map = argParent.AddChild("sagaMap");
    map.SetActive(false);
    const auto layer = [](int argLayer) { return 1u << argLayer; };
    Camera& backgroundCamera = AddCamera(map, "backgroundCamera", layer(saga_map::kBackgroundLayer), kBackground);
    Camera& touchCamera = AddCamera(map, "touchCamera", 0, kTouches);
    Camera& mapCamera = AddCamera(map, "mapCamera", layer(saga_map::kMapLayer), kMap);
    Camera& foregroundCamera = AddCamera(map, "foregroundCamera", layer(saga_map::kForegroundLayer), kForeground);

    const Build canvas(map.AddRectChild("touches").Add<Canvas>(Canvas::Parts{.camera = &touchCamera}).GetNode());
    const auto touches = canvas.Put<KRTNonDrawableGraphic>("area", Fill());

    Node& scroller = map.AddChild("scroller");
    scroller.SetLayer(saga_map::kMapLayer);
    Node& sections = scroller.AddChild("sections");
    auto& scrolls = scroller.Add<QDZSagaMapProceduralVerticalScroller>(QDZSagaMapProceduralVerticalScroller::Parts{
        .scrollElementsContainer = &sections,
        .referenceCamera = &mapCamera,
        .uiCamera = &touchCamera,
        .eventTrigger = touches.Attach<QDZWorldSpaceButton2D>({}),
        .scrollViewRectTransform = canvas,
        .startingScrollElement = SectionPrefab("start", 1, 0.0f),
        .scrollElements = {SectionPrefab("bendRight", 3, 1.0f), SectionPrefab("bendLeft", 3, 4.0f)},
        .phonePortrait = {.top = -910.0f, .bottom = 1109.0f},
        .phoneLandscape = {.top = -441.0f, .bottom = 820.0f},
        .tabletPortrait = {.top = -833.0f, .bottom = 755.0f},
        .tabletLandscape = {.top = -441.0f, .bottom = 755.0f}});
    return &map.Add<QDZSagaMapWorldSpaceController>(QDZSagaMapWorldSpaceController::Parts{
        .background = BackgroundTemplate(map, backgroundCamera),
        .sagaMapCamera = &mapCamera,
        .sagaMapForegroundCamera = &foregroundCamera,
        .sagaMapWorldSpaceScrollView =
            &scroller.Add<QDZSagaMapWorldSpaceScrollView>(QDZSagaMapWorldSpaceScrollView::Parts{.scroller = &scrolls}),
        .gameCameras = std::move(argGameCameras),
        .definitions = std::move(argDefinitions)});
}

}  // namespace QDZ
