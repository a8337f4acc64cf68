#pragma once

#include "app/time_vals.h"
#include "features/saga/blocker.h"
#include "features/saga/level_marker.h"
#include "features/saga/saga_map_scroller_element.h"

#include <optional>
#include <vector>

namespace QDZ {

// Scrolls a map of any length. Only a few sections exist at a time. A section that leaves the view at one end is reused
// at the other. The scroller also places the marker and the blocker on their levels.
//
// Levels are counted from 1, nodes from 0. Speeds are in world units per step, with 60 steps per second.
class QDZSagaMapProceduralVerticalScroller : public Component {
public:
    // Space between the upper end of a map and the top of the view, in world units. Doubled unless the current level is
    // the lowest of its section.
    static constexpr float FINITE_SAGA_MAP_TOP_OFFSET_PORTRAIT = 4.0f;
    static constexpr float FINITE_SAGA_MAP_TOP_OFFSET_LANDSCAPE = 2.0f;
    static constexpr int AMOUNT_OF_ITEMS_IN_SAGA_MAP_ELEMENT = 3;
    static constexpr float kLevelDistance = 1.5f;  // world units

    // The template of a section, and its measures, which are needed before the section is created. Reuse depends on the
    // name of the template.
    struct ElementPrefab {
        Template<QDZSagaMapScrollerElement> made;
        QDZVerticalScrollerElement::Parts measures;
    };

    // How far the ends of the map can be scrolled into the view, in canvas units. If negative, they stay outside it.
    // The safe area is added, and at the top also FINITE_SAGA_MAP_TOP_OFFSET_PORTRAIT or _LANDSCAPE.
    struct Margins {
        float top = 0.0f, bottom = 0.0f;
    };
    struct Parts {
        Ref<Node> scrollElementsContainer;
        Ref<Camera> referenceCamera;
        Ref<Camera> uiCamera;                     // the camera of the next two
        Ref<QDZWorldSpaceButton2D> eventTrigger;  // receives the touches
        Ref<RectNode> scrollViewRectTransform;    // the visible area
        ElementPrefab startingScrollElement;
        std::vector<ElementPrefab> scrollElements;  // repeated in this order above the first
        bool isInfinite = false;
        int numOfElementsToSpawn = 5;
        float scrollMaxSpeed = 1.0f, autoScrollMaxSpeed = 0.14f;
        float autoScrollTime = 0.2f;  // smoothing time in seconds
        float scrollSensitivity = 1.0f, scrollDeceleration = 0.1f;
        float minDragDistanceToCancelButtons = 40.0f;  // canvas units
        Margins phonePortrait = {}, phoneLandscape = {}, tabletPortrait = {}, tabletLandscape = {};
    };

    explicit QDZSagaMapProceduralVerticalScroller(const Parts& argParts) : parts(argParts) {}

    void Configure(const QDZSagaMapState& argMap, Callback<void(int)> argOnNodeClicked);
    void DoUpdate(KRTTimeVals argTimeVals);
    void UpdateReferenceCamera(Camera& argCamera) { parts.referenceCamera = &argCamera; }
    bool UpdateScrollRectSize(float argOffsetFromTop, float argOffsetFromBottom);  // true if the size has changed
    void SetInteractable(bool argInteractable) { isInteractable = argInteractable; }
    bool IsInteractable() const { return isInteractable; }

    // --- Position. Setting it stops all scrolling; the callback of an automatic scroll is then not called ---
    void SetUpBadgeCheckPointLocation(int argMaxNodeCount, const std::vector<int>& argBadgeLevels);
    void SetScrollerAtNodeIndex(int argNodeIndex);
    void SetScrollerAtElementIndex(int argElementIndex, float argOffset);
    // Scrolls to the position at which the map would open for this level. A touch stops the scrolling; argOnCompleted
    // is then not called.
    void SetUpAutoScrollToNodeIndex(int argNodeIndex, Action argOnCompleted);
    void UpdateElementPositions(float argOffset, bool argSagaMapShown);
    bool IsCurrentLevelInView() const;
    void Refresh(bool argAtCurrentLevel);  // otherwise at the current section
    void RefreshAllElementsThemedVisuals();
    int CurrentElementIndex() const { return currentElementIndex; }
    float CurrentScrollSpeed() const { return currentScrollSpeed; }

    KRTEvent<QDZVerticalScrollerElement&, bool> onCurrentIndexUpdated;  // the middle section; true if scrolled there
    KRTEvent<float> onScrolling;  // with the speed, for every step while the map is touched or moves

    // --- The marker ---
    void ConfigureLevelMarker(int argLevel, std::shared_ptr<const Sprite> argSprite,
                              const Template<QDZSagaMapLevelMarker>& argTemplate);
    void SetLevelMarkerAtNode(int argLevel, bool argAnimate, Action argOnComplete);
    void MoveLevelMarkerToNode(int argLevel, float argDuration, KRTTweenEasing argEasing, float argDelay,
                               Action argOnComplete);
    void SetLevelMarkerSprite(std::shared_ptr<const Sprite> argSprite);
    void RemoveLevelMarker(bool argAnimate, Action argOnComplete);

    // --- The blocker. These do nothing if there is none ---
    void InitializeLevelBlocker(const Template<QDZSagaMapBlocker>& argTemplate, Action argOnTimerReachedZero);
    QDZSagaMapBlocker* LevelBlocker() const { return levelBlocker.Get(); }
    int BlockerLevel() const { return blockerLevel; }  // -1 if there is none
    void SetBlockedLevel(int argLevel);

    // --- Existing sections and levels; null if not created ---
    QDZSagaMapScrollerElement* GetScrollerElementForNodeIndex(int argNodeIndex) const;
    QDZSagaMapLevelNode* GetNodeForLevel(int argLevel) const;
    const std::vector<Ref<QDZSagaMapScrollerElement>>& SpawnedElements() const { return spawnedElements; }
    bool HasReachedLimitNode() const { return GetNodeForLevel(maxNodeCount) != nullptr; }
    int GetSagaMapNodeHeight() const;

    int GetElementIndexBasedOnNodeIndex(int argNodeIndex) const;
    int GetStartingNodeIndexBasedOnElementIndex(int argElementIndex) const;

    // --- Touches, in pixels ---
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
    int NodesAboveFirst() const;                      // index of the current level in its section
    float RestPositionOf(int argElementIndex) const;  // the position at which the current level is well visible
    float BottomLimit() const;                        // for the lower end of the first section
    float TopLimit() const;                           // for the upper end of the last section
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
    Rect scrollRect;  // the visible area, in world units
    float customOffsetFromTop = 0.0f, customOffsetFromBottom = 0.0f;

    float currentScrollSpeed = 0.0f, currentScrollVelocity = 0.0f;
    float dragOffset = 0.0f;       // the latest movement; its sign is the direction
    float timeAccumulator = 0.0f;  // seconds that have passed since the last step
    bool receivingInput = false;
    Vec2 originalInputStartPosition, currentInputStartPosition, currentInputPosition;

    bool autoScrolling = false;
    float autoScrollDistance = 0.0f;  // the remaining distance
    Action onAutoScrollCompleted;

    Ref<QDZSagaMapLevelMarker> levelMarker;
    int markedLevel = -1;
    Ref<QDZSagaMapBlocker> levelBlocker;
    int blockerLevel = -1;
};

}  // namespace QDZ
