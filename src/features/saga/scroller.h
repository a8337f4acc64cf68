#pragma once

#include "app/time_vals.h"
#include "features/saga/blocker.h"
#include "features/saga/level_marker.h"
#include "features/saga/saga_map_scroller_element.h"

#include <optional>
#include <vector>

namespace QDZ {

// Scrolls a map that may be as long as it likes: only a few stretches of it exist at a time, and those that leave the
// view at one end come back at the other. It places marker and blocker on their levels.
//
// Levels count from 1, nodes from 0. Speeds are world units per step, of which there are 60 a second.
class QDZSagaMapProceduralVerticalScroller : public Component {
public:
    // What a map ends above its last stretch, in world units; for levels further up in it, twice as much.
    static constexpr float FINITE_SAGA_MAP_TOP_OFFSET_PORTRAIT = 4.0f;
    static constexpr float FINITE_SAGA_MAP_TOP_OFFSET_LANDSCAPE = 2.0f;
    static constexpr int AMOUNT_OF_ITEMS_IN_SAGA_MAP_ELEMENT = 3;
    static constexpr float kLevelDistance = 1.5f;  // world units

    // What stretches are made from, and their measures, which are needed before there is one. The name of the template
    // tells the kinds apart.
    struct ElementPrefab {
        Template<QDZSagaMapScrollerElement> made;
        QDZVerticalScrollerElement::Parts measures;
    };

    // What interface covers at the ends of the map, in canvas units.
    struct Margins {
        float top = 0.0f, bottom = 0.0f;
    };
    struct Parts {
        Ref<Node> scrollElementsContainer;
        Ref<Camera> referenceCamera;
        Ref<Camera> uiCamera;                     // shows the two rectangles
        Ref<QDZWorldSpaceButton2D> eventTrigger;  // where it is touched
        Ref<RectNode> scrollViewRectTransform;    // where it is seen
        ElementPrefab startingScrollElement;
        std::vector<ElementPrefab> scrollElements;  // take turns above the first
        bool isInfinite = false;
        int numOfElementsToSpawn = 5;
        float scrollMaxSpeed = 1.0f, autoScrollMaxSpeed = 0.14f;
        float autoScrollTime = 0.2f;  // seconds in which a speed settles
        float scrollSensitivity = 1.0f, scrollDeceleration = 0.1f;
        float minDragDistanceToCancelButtons = 40.0f;  // canvas units
        Margins phonePortrait = {}, phoneLandscape = {}, tabletPortrait = {}, tabletLandscape = {};
    };

    explicit QDZSagaMapProceduralVerticalScroller(const Parts& argParts) : parts(argParts) {}

    void Configure(const QDZSagaMapState& argMap, Callback<void(int)> argOnNodeClicked);
    void DoUpdate(KRTTimeVals argTimeVals);
    void UpdateReferenceCamera(Camera& argCamera) { parts.referenceCamera = &argCamera; }
    bool UpdateScrollRectSize(float argOffsetFromTop, float argOffsetFromBottom);  // is it another one now?
    void SetInteractable(bool argInteractable) { isInteractable = argInteractable; }
    bool IsInteractable() const { return isInteractable; }

    // --- Where it stands. Whatever moves it ends when it is placed anew, and nobody is told then ---
    void SetUpBadgeCheckPointLocation(int argMaxNodeCount, const std::vector<int>& argBadgeLevels);
    void SetScrollerAtNodeIndex(int argNodeIndex);
    void SetScrollerAtElementIndex(int argElementIndex, float argOffset);
    // Until that level stands where it would if the map had opened there. A finger ends it, and nobody is told then.
    void SetUpAutoScrollToNodeIndex(int argNodeIndex, Action argOnCompleted);
    void UpdateElementPositions(float argOffset, bool argSagaMapShown);
    bool IsCurrentLevelInView() const;
    void Refresh(bool argAtCurrentLevel);  // else where it is
    void RefreshAllElementsThemedVisuals();
    int CurrentElementIndex() const { return currentElementIndex; }
    float CurrentScrollSpeed() const { return currentScrollSpeed; }

    KRTEvent<QDZVerticalScrollerElement&, bool> onCurrentIndexUpdated;  // the one in the middle; moved by hand?
    KRTEvent<float> onScrolling;  // with the speed, in every step in which it is touched or moves

    // --- The marker ---
    void ConfigureLevelMarker(int argLevel, std::shared_ptr<const Sprite> argSprite,
                              const Template<QDZSagaMapLevelMarker>& argTemplate);
    void SetLevelMarkerAtNode(int argLevel, bool argAnimate, Action argOnComplete);
    void MoveLevelMarkerToNode(int argLevel, float argDuration, KRTTweenEasing argEasing, float argDelay,
                               Action argOnComplete);
    void SetLevelMarkerSprite(std::shared_ptr<const Sprite> argSprite);
    void RemoveLevelMarker(bool argAnimate, Action argOnComplete);

    // --- The blocker; without one nothing happens ---
    void InitializeLevelBlocker(const Template<QDZSagaMapBlocker>& argTemplate, Action argOnTimerReachedZero);
    QDZSagaMapBlocker* LevelBlocker() const { return levelBlocker.Get(); }
    int BlockerLevel() const { return blockerLevel; }  // -1 for none
    void SetBlockedLevel(int argLevel);

    // --- What there is now; null for what isn't ---
    QDZSagaMapScrollerElement* GetScrollerElementForNodeIndex(int argNodeIndex) const;
    QDZSagaMapLevelNode* GetNodeForLevel(int argLevel) const;
    const std::vector<Ref<QDZSagaMapScrollerElement>>& SpawnedElements() const { return spawnedElements; }
    bool HasReachedLimitNode() const { return GetNodeForLevel(maxNodeCount) != nullptr; }
    int GetSagaMapNodeHeight() const;

    int GetElementIndexBasedOnNodeIndex(int argNodeIndex) const;
    int GetStartingNodeIndexBasedOnElementIndex(int argElementIndex) const;

    // --- A finger, in pixels ---
    void OnPointerDown(Vec2 argPoint);
    void OnDrag(Vec2 argPoint);
    void OnPointerUp();
    void StopScrollerInput();

private:
    using Element = Ref<QDZSagaMapScrollerElement>;

    const ElementPrefab& GetPrefabBasedOnElementIndex(int argElementIndex) const;
    const QDZVerticalScrollerElement::Parts& MeasuresOf(int argElementIndex) const {
        return GetPrefabBasedOnElementIndex(argElementIndex).measures;
    }
    Element GetPooledElement(int argElementIndex);
    void Spawn(int argElementIndex, float argY);
    void ReturnToPool(const Element& argElement);
    void Cleanup();
    void ShiftElement(bool argDraggingUp);
    void SortSpawnedElements();
    void HideLevelsBeyondLast();
    void SetCurrentElement(int argElementIndex, bool argIsManualScroll);
    Element FindSpawned(int argElementIndex) const;

    void StopScrolling();
    void Step(int argStepsLeft);
    void UpdateScrollSpeed(int argStepsLeft);
    void KeepWithinLimits();
    void UpdateAutoScrollSpeed();
    int NodesAboveFirst() const;                      // of the current level in its stretch
    float RestingPlaceOf(int argElementIndex) const;  // so that the current level is well in view
    float BottomLimit() const;                        // for the lower end of the first stretch
    float TopLimit() const;                           // for the upper end of the last
    Margins CurrentMargins() const;
    float ConvertScreenSpaceDistanceToScrollerSpaceDistance(float argCanvasUnits) const;
    bool IsInTouchArea(Vec2 argPoint) const;

    void UpdateLevelMarker();
    void UpdateLevelBlocker();
    std::optional<KRTBezierPath> GetMarkerPath() const;

    Parts parts;
    Ref<const QDZSagaMapState> map;
    Callback<void(int)> onNodeClicked;
    bool isInteractable = false;

    Ref<Node> pooledElementsContainer;
    std::vector<Ref<QDZSagaMapScrollerElement>> spawnedElements;  // from the lowest up
    std::vector<Element> elementPool;
    std::vector<int> badgeLevels;
    int maxNodeCount = 0;
    int currentElementIndex = 0, endingElementIndex = 0;
    Rect scrollRect;  // in the world
    float customOffsetFromTop = 0.0f, customOffsetFromBottom = 0.0f;

    float currentScrollSpeed = 0.0f, currentScrollVelocity = 0.0f;
    float dragOffset = 0.0f;  // the last one; its sign is the direction
    float timeAhead = 0.0f;   // seconds that have passed since the last step
    bool receivingInput = false;
    Vec2 originalInputStartPosition, currentInputStartPosition, currentInputPosition;

    bool autoScrolling = false;
    float autoScrollWay = 0.0f;  // what is left of it
    Action onAutoScrollCompleted;

    Ref<QDZSagaMapLevelMarker> levelMarker;
    int markedLevel = -1;
    Ref<QDZSagaMapBlocker> levelBlocker;
    int blockerLevel = -1;
};

}  // namespace QDZ
