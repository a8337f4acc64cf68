#include "features/saga/scroller.h"

#include "app/app_screen_manager.h"
#include "ui/rect_node_functions.h"
#include "ui/ui_manager.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <limits>
#include <utility>

namespace QDZ {

namespace {

constexpr float kStepSeconds = 1.0f / 60.0f;

// Reduces a speed smoothly to 0, like a critically damped spring.
void SmoothDamp(float& argSpeed, float& argVelocity, float argSmoothSeconds, float argMaxSpeed) {
    const float omega = 2.0f / argSmoothSeconds, x = omega * kStepSeconds;
    const float fading = 1.0f / (1.0f + x + 0.48f * x * x + 0.235f * x * x * x);
    const float maxChange = argMaxSpeed * argSmoothSeconds, change = std::clamp(argSpeed, -maxChange, maxChange);
    const float moved = (argVelocity + omega * change) * kStepSeconds;
    argVelocity = (argVelocity - omega * moved) * fading;
    const float next = argSpeed - change + (change + moved) * fading;
    const bool passedZero = argSpeed < 0.0f ? next > 0.0f : next <= 0.0f;
    if (passedZero) argVelocity = 0.0f;
    argSpeed = passedZero ? 0.0f : next;
}

}  // namespace

void QDZSagaMapProceduralVerticalScroller::Configure(const QDZSagaMapState& argMap,
                                                     Callback<void(int)> argOnNodeClicked) {
    map = &argMap;
    onNodeClicked = std::move(argOnNodeClicked);
    pooledElementsContainer = &GetNode().AddChild("PooledElementsContainer");
    auto& touches = parts.eventTrigger->pointerEvents;
    Listen(touches.onPointerDownEvent, &QDZSagaMapProceduralVerticalScroller::OnPointerDown);
    Listen(touches.onPointerUpEvent, [this](Vec2) { OnPointerUp(); });
    Listen(touches.onPointerDrag, &QDZSagaMapProceduralVerticalScroller::OnDrag);
}

// --- Touches ---

bool QDZSagaMapProceduralVerticalScroller::IsInTouchArea(Vec2 argPoint) const {
    return UIRectExtensions::CoversScreenPoint(parts.eventTrigger->GetRect(), *parts.uiCamera, argPoint);
}

void QDZSagaMapProceduralVerticalScroller::OnPointerDown(Vec2 argPoint) {
    receivingInput = isInteractable && IsInTouchArea(argPoint);
    if (receivingInput) originalInputStartPosition = currentInputStartPosition = currentInputPosition = argPoint;
    autoScrolling = false;
}

void QDZSagaMapProceduralVerticalScroller::OnDrag(Vec2 argPoint) {
    if (!isInteractable || !receivingInput || !IsInTouchArea(argPoint)) {
        StopScrollerInput();
        return;
    }
    currentInputPosition = argPoint;
    const float pixels = parts.minDragDistanceToCancelButtons * KRTUIManager::instance->GetCanvasScaleFactor().y;
    if ((argPoint - originalInputStartPosition).Length() <= pixels) return;
    for (const Element& element : spawnedElements) element->CancelPossibleButtonClicks();
}

void QDZSagaMapProceduralVerticalScroller::OnPointerUp() {
    if (isInteractable) StopScrollerInput();
}

void QDZSagaMapProceduralVerticalScroller::StopScrollerInput() {
    receivingInput = false;
    currentInputStartPosition = currentInputPosition = {};
}

// --- Every frame ---

// Uses steps of equal length, so that scrolling does not depend on the frame rate. A frame that is slightly early still
// gets its step, otherwise an even movement would stutter.
void QDZSagaMapProceduralVerticalScroller::DoUpdate(KRTTimeVals argTimeVals) {
    if (!GetNode().IsActive()) {
        currentScrollSpeed = dragOffset = 0.0f;
        return;
    }
    if (parts.referenceCamera && (receivingInput || dragOffset != 0.0f || autoScrolling)) {
        constexpr float kEarly = 0.25f;
        timeAccumulator += argTimeVals.deltaGameTime;
        const int steps = static_cast<int>(std::floor(timeAccumulator / kStepSeconds + kEarly));
        timeAccumulator -= static_cast<float>(steps) * kStepSeconds;
        for (int left = steps; left > 0; --left) {
            Step(left);
            onScrolling.Trigger(currentScrollSpeed);
        }
    } else {
        timeAccumulator = 0.0f;
    }
    if (levelBlocker) levelBlocker->UpdateTimer();
}

void QDZSagaMapProceduralVerticalScroller::Step(int argStepsLeft) {
    if (autoScrolling) {
        UpdateAutoScrollSpeed();
        return;
    }
    UpdateScrollSpeed(argStepsLeft);
    if (currentScrollSpeed == 0.0f) return;
    UpdateElementPositions(currentScrollSpeed, false);
    SmoothDamp(currentScrollSpeed, currentScrollVelocity, parts.autoScrollTime, parts.autoScrollMaxSpeed);
}

// Accelerates at the beginning, and slows down at the end.
void QDZSagaMapProceduralVerticalScroller::UpdateAutoScrollSpeed() {
    constexpr float kAcceleration = 0.008f, kSpeedPerDistance = 0.11f, kArrivalDistance = 0.004f;
    const float maxSpeed = std::min(parts.autoScrollMaxSpeed, std::abs(currentScrollSpeed) + kAcceleration);
    currentScrollSpeed = std::clamp(autoScrollDistance * kSpeedPerDistance, -maxSpeed, maxSpeed);
    const bool hasArrived = std::abs(autoScrollDistance) < kArrivalDistance;
    if (hasArrived) currentScrollSpeed = autoScrollDistance;
    autoScrollDistance -= currentScrollSpeed;
    UpdateElementPositions(currentScrollSpeed, false);
    if (!hasArrived) return;
    currentScrollSpeed = dragOffset = 0.0f;
    autoScrolling = false;
    std::exchange(onAutoScrollCompleted, nullptr)();
}

void QDZSagaMapProceduralVerticalScroller::UpdateScrollSpeed(int argStepsLeft) {
    if (receivingInput) {
        // Touches are reported once per frame, so the movement is divided among the steps.
        const Camera& camera = *parts.referenceCamera;
        const Vec2 from = currentInputStartPosition;
        const Vec2 to = Lerp(from, currentInputPosition, 1.0f / static_cast<float>(argStepsLeft));
        dragOffset = parts.scrollSensitivity * (camera.ScreenToWorld(to).y - camera.ScreenToWorld(from).y);
        currentScrollSpeed = std::clamp(dragOffset, -parts.scrollMaxSpeed, parts.scrollMaxSpeed);
        currentInputStartPosition = to;
    } else {
        const bool goesUp = dragOffset > 0.0f;
        currentScrollSpeed += (goesUp ? -kStepSeconds : kStepSeconds) * parts.scrollDeceleration;
        if (goesUp ? currentScrollSpeed <= 0.0f : currentScrollSpeed >= 0.0f) currentScrollSpeed = dragOffset = 0.0f;
    }
    KeepWithinLimits();
}

void QDZSagaMapProceduralVerticalScroller::KeepWithinLimits() {
    if (spawnedElements.empty()) return;
    const QDZSagaMapScrollerElement& lowest = *spawnedElements.front();
    if (currentScrollSpeed > 0.0f && lowest.CurrentIndex() == 0) {
        const float bottom = lowest.GetNode().LocalPosition().y - lowest.HeightFromCenterToBot();
        const float left = BottomLimit() - bottom;
        if (currentScrollSpeed >= left) currentScrollSpeed = dragOffset = std::max(left, 0.0f);
        return;
    }
    if (parts.isInfinite || currentScrollSpeed >= 0.0f) return;
    if (const Element last = FindSpawned(endingElementIndex)) {
        const float top = last->GetNode().LocalPosition().y + last->HeightFromCenterToTop();
        const float left = TopLimit() - top;
        if (currentScrollSpeed <= left) currentScrollSpeed = dragOffset = std::min(left, 0.0f);
    }
}

void QDZSagaMapProceduralVerticalScroller::StopScrolling() {
    StopScrollerInput();
    currentScrollSpeed = currentScrollVelocity = dragOffset = 0.0f;
    autoScrolling = false;
    onAutoScrollCompleted = nullptr;
}

// --- Measures ---

bool QDZSagaMapProceduralVerticalScroller::UpdateScrollRectSize(float argOffsetFromTop, float argOffsetFromBottom) {
    KRTUIManager::instance->UpdateFullscreenRectTransformToSafeAreaSize(parts.eventTrigger->GetRect());
    const Rect before =
        std::exchange(scrollRect, UIRectExtensions::GetWorldSpaceRectRelativeToCamera(
                                      *parts.scrollViewRectTransform, *parts.uiCamera, *parts.referenceCamera));
    customOffsetFromTop = argOffsetFromTop;
    customOffsetFromBottom = argOffsetFromBottom;
    return scrollRect != before;
}

QDZSagaMapProceduralVerticalScroller::Margins QDZSagaMapProceduralVerticalScroller::CurrentMargins() const {
    const KRTAppScreenManager& screen = *KRTAppScreenManager::instance;
    Margins margins = screen.IsTablet() ? (screen.IsPortrait() ? parts.tabletPortrait : parts.tabletLandscape)
                                        : (screen.IsPortrait() ? parts.phonePortrait : parts.phoneLandscape);
    margins.top += KRTUIManager::safeAreaTopOffset + customOffsetFromTop;
    margins.bottom += KRTUIManager::safeAreaBottomOffset + customOffsetFromBottom;
    return margins;
}

float QDZSagaMapProceduralVerticalScroller::ConvertScreenSpaceDistanceToScrollerSpaceDistance(
    float argCanvasUnits) const {
    const Camera& camera = *parts.referenceCamera;
    const float pixels = argCanvasUnits * KRTUIManager::instance->GetCanvasScaleFactor().y;
    return camera.ScreenToWorld({0.0f, pixels}).y - camera.ScreenToWorld({0.0f, 0.0f}).y;
}

int QDZSagaMapProceduralVerticalScroller::NodesAboveFirst() const {
    return std::max((map->currentLevel - 2) % AMOUNT_OF_ITEMS_IN_SAGA_MAP_ELEMENT, 0);
}

float QDZSagaMapProceduralVerticalScroller::BottomLimit() const {
    return scrollRect.y + ConvertScreenSpaceDistanceToScrollerSpaceDistance(CurrentMargins().bottom);
}

float QDZSagaMapProceduralVerticalScroller::TopLimit() const {
    const float offset = KRTAppScreenManager::instance->IsPortrait() ? FINITE_SAGA_MAP_TOP_OFFSET_PORTRAIT
                                                                     : FINITE_SAGA_MAP_TOP_OFFSET_LANDSCAPE;
    return scrollRect.YMax() - ConvertScreenSpaceDistanceToScrollerSpaceDistance(CurrentMargins().top) -
           offset * static_cast<float>(std::min(NodesAboveFirst(), 1) + 1);
}

// --- Positions of sections ---

const QDZSagaMapProceduralVerticalScroller::ElementPrefab&
QDZSagaMapProceduralVerticalScroller::GetPrefabBasedOnElementIndex(int argElementIndex) const {
    if (argElementIndex <= 0) return parts.startingScrollElement;
    return parts.scrollElements[static_cast<std::size_t>(argElementIndex - 1) % parts.scrollElements.size()];
}

int QDZSagaMapProceduralVerticalScroller::GetStartingNodeIndexBasedOnElementIndex(int argElementIndex) const {
    if (argElementIndex <= 0) return 0;
    const int kinds = static_cast<int>(parts.scrollElements.size());
    int start = parts.startingScrollElement.measures.amountOfItemsInElement;
    for (int kind = 0; kind < kinds; ++kind) {
        const int below = (argElementIndex - 1) / kinds + ((argElementIndex - 1) % kinds > kind ? 1 : 0);
        start += below * parts.scrollElements[static_cast<std::size_t>(kind)].measures.amountOfItemsInElement;
    }
    return start;
}

int QDZSagaMapProceduralVerticalScroller::GetElementIndexBasedOnNodeIndex(int argNodeIndex) const {
    if (argNodeIndex < parts.startingScrollElement.measures.amountOfItemsInElement) return 0;
    int above = 1;
    while (GetStartingNodeIndexBasedOnElementIndex(above) <= argNodeIndex) above *= 2;
    int holds = above / 2;  // the node is in this section or above it
    while (above - holds > 1) {
        const int middle = (holds + above) / 2;
        (GetStartingNodeIndexBasedOnElementIndex(middle) <= argNodeIndex ? holds : above) = middle;
    }
    return holds;
}

void QDZSagaMapProceduralVerticalScroller::SetUpBadgeCheckPointLocation(int argMaxNodeCount,
                                                                        const std::vector<int>& argBadgeLevels) {
    maxNodeCount = argMaxNodeCount;
    badgeLevels = argBadgeLevels;
    endingElementIndex = GetElementIndexBasedOnNodeIndex(argMaxNodeCount);
}

void QDZSagaMapProceduralVerticalScroller::SetScrollerAtNodeIndex(int argNodeIndex) {
    const QDZSagaMapScrollerElement* element = GetScrollerElementForNodeIndex(argNodeIndex);
    SetScrollerAtElementIndex(GetElementIndexBasedOnNodeIndex(argNodeIndex),
                              element ? element->GetDecorationNodeElementOffset(argNodeIndex) : 0.0f);
}

float QDZSagaMapProceduralVerticalScroller::RestPositionOf(int argElementIndex) const {
    const float below = kLevelDistance * static_cast<float>(NodesAboveFirst());
    if (argElementIndex <= 1) {
        const float first =
            BottomLimit() + parts.startingScrollElement.measures.heightFromCenterToBot - below - kLevelDistance;
        return argElementIndex == 0 ? first : first + MeasuresOf(0).distanceToNextElement;
    }
    if (!parts.isInfinite && argElementIndex >= endingElementIndex)
        return TopLimit() - MeasuresOf(endingElementIndex).heightFromCenterToTop;
    return -below;
}

void QDZSagaMapProceduralVerticalScroller::SetScrollerAtElementIndex(int argElementIndex, float argOffset) {
    StopScrolling();
    Cleanup();
    const bool isFinite = !parts.isInfinite;
    const int index = argElementIndex, count = parts.numOfElementsToSpawn, half = count / 2;
    if (index < 0 || count < 1) return;

    const float y = RestPositionOf(index) - argOffset;
    int above = half;
    if (index == 0)
        above = count - 1;
    else if (isFinite && index + half >= endingElementIndex)
        above = std::max(endingElementIndex - index, 0);
    else if (index + half - count <= 0)
        above = count - index - 1;
    above = std::min(above, count - 1);

    float up = y;
    for (int i = index; i <= index + above; ++i) {
        Spawn(i, up);
        up += MeasuresOf(i).distanceToNextElement;
    }
    float down = y;
    for (int i = index - 1; i >= 0 && static_cast<int>(spawnedElements.size()) < count; --i) {
        down -= MeasuresOf(i).distanceToNextElement;
        Spawn(i, down);
    }
    SortSpawnedElements();
    HideLevelsBeyondLast();
    SetCurrentElement(index, false);
    UpdateLevelMarker();
    UpdateLevelBlocker();
}

void QDZSagaMapProceduralVerticalScroller::SetUpAutoScrollToNodeIndex(int argNodeIndex, Action argOnCompleted) {
    const QDZSagaMapScrollerElement* element = GetScrollerElementForNodeIndex(argNodeIndex);
    if (!element) {
        SetScrollerAtNodeIndex(argNodeIndex);
        argOnCompleted();
        return;
    }
    autoScrollDistance = RestPositionOf(element->CurrentIndex()) - element->GetNode().LocalPosition().y;
    currentScrollSpeed = currentScrollVelocity = 0.0f;
    dragOffset = autoScrollDistance;
    onAutoScrollCompleted = std::move(argOnCompleted);
    autoScrolling = true;
}

void QDZSagaMapProceduralVerticalScroller::UpdateElementPositions(float argOffset, bool argSagaMapShown) {
    if (spawnedElements.empty()) return;
    const bool draggingUp = dragOffset >= 0.0f;
    const int lowest = spawnedElements.front()->CurrentIndex(), highest = spawnedElements.back()->CurrentIndex();
    float nearest = std::numeric_limits<float>::max();
    int nearestIndex = currentElementIndex;
    bool needsShift = false;
    for (const Element& element : spawnedElements) {
        Vec3 place = element->GetNode().LocalPosition();
        if (argOffset != 0.0f) {
            place.y += argOffset;
            element->UpdateLocalPosition(place);
        }
        if (draggingUp)
            needsShift |= place.y - element->HeightFromCenterToBot() > scrollRect.YMax() && lowest > 0;
        else
            needsShift |= place.y + element->HeightFromCenterToTop() < scrollRect.y &&
                          (parts.isInfinite || highest < endingElementIndex);
        if (place.Length() < nearest) {
            nearest = place.Length();
            nearestIndex = element->CurrentIndex();
        }
        if (argSagaMapShown) element->UpdateNodeButtons(badgeLevels, map->config.decorationConfigs, true);
    }
    SetCurrentElement(nearestIndex, true);
    if (needsShift) ShiftElement(draggingUp);
}

void QDZSagaMapProceduralVerticalScroller::SetCurrentElement(int argElementIndex, bool argIsManualScroll) {
    if (std::exchange(currentElementIndex, argElementIndex) == argElementIndex) return;
    if (const Element element = FindSpawned(argElementIndex))
        onCurrentIndexUpdated.Trigger(*element, argIsManualScroll);
}

bool QDZSagaMapProceduralVerticalScroller::IsCurrentLevelInView() const {
    const QDZSagaMapLevelNode* node = GetNodeForLevel(std::min(map->currentLevel, maxNodeCount));
    if (!node) return false;
    const float height = node->GetNode().Position().y;
    return height > scrollRect.y && height < scrollRect.YMax();
}

void QDZSagaMapProceduralVerticalScroller::Refresh(bool argAtCurrentLevel) {
    if (argAtCurrentLevel)
        SetScrollerAtNodeIndex(std::min(map->currentLevel, maxNodeCount) - 1);
    else
        SetScrollerAtElementIndex(currentElementIndex, 0.0f);
}

void QDZSagaMapProceduralVerticalScroller::RefreshAllElementsThemedVisuals() {
    for (const auto* elements : {&elementPool, &spawnedElements}) {
        for (const Element& element : *elements) {
            element->RefreshAllNodeButtonState();
            element->RefreshPathColors();
        }
    }
}

// --- Existing sections ---

void QDZSagaMapProceduralVerticalScroller::Spawn(int argElementIndex, float argY) {
    const Element element = GetPooledElement(argElementIndex);
    if (!element) return;
    element->GetNode().SetParent(*parts.scrollElementsContainer, false);
    element->UpdateLocalPosition({0.0f, argY});
    element->UpdateCurrentIndex(argElementIndex, parts.isInfinite,
                                GetStartingNodeIndexBasedOnElementIndex(argElementIndex));
    element->UpdateNodeButtons(badgeLevels, map->config.decorationConfigs, false);
    spawnedElements.push_back(element);
}

QDZSagaMapProceduralVerticalScroller::Element QDZSagaMapProceduralVerticalScroller::GetPooledElement(
    int argElementIndex) {
    const auto& made = GetPrefabBasedOnElementIndex(argElementIndex).made;
    auto found = elementPool.end();
    for (auto at = elementPool.begin(); at != elementPool.end(); ++at) {
        if ((*at)->OriginalName() != made.ResourceName()) continue;
        found = at;
        if ((*at)->CurrentIndex() == argElementIndex) break;  // already shows this section
    }
    if (found != elementPool.end()) {
        const Element element = *found;
        elementPool.erase(found);
        element->GetNode().SetActive(true);
        return element;
    }
    const Element element = made.Instantiate(*parts.scrollElementsContainer);
    if (!element) return nullptr;
    element->GetNode().SetName(made.ResourceName());
    element->SetMap(*map);
    element->DoFirstUpdate();
    element->HookIntoPointerEvents({.onPointerDown = {this, &QDZSagaMapProceduralVerticalScroller::OnPointerDown},
                                    .onPointerUp = {this, [this](Vec2) { OnPointerUp(); }},
                                    .onDrag = {this, &QDZSagaMapProceduralVerticalScroller::OnDrag},
                                    .onClicked = onNodeClicked});
    return element;
}

void QDZSagaMapProceduralVerticalScroller::ReturnToPool(const Element& argElement) {
    Node& node = argElement->GetNode();
    node.SetActive(false);
    node.SetName("PooledElement (" + argElement->OriginalName() + ")");
    node.SetParent(*pooledElementsContainer, false);
    elementPool.push_back(argElement);
}

void QDZSagaMapProceduralVerticalScroller::Cleanup() {
    for (const Element& element : spawnedElements) ReturnToPool(element);
    spawnedElements.clear();
}

void QDZSagaMapProceduralVerticalScroller::ShiftElement(bool argDraggingUp) {
    const QDZSagaMapScrollerElement& neighbour = argDraggingUp ? *spawnedElements.front() : *spawnedElements.back();
    const int index = neighbour.CurrentIndex() + (argDraggingUp ? -1 : 1);
    const float y = neighbour.GetNode().LocalPosition().y +
                    (argDraggingUp ? -MeasuresOf(index).distanceToNextElement : neighbour.DistanceToNextElement());
    const auto leaving = argDraggingUp ? spawnedElements.end() - 1 : spawnedElements.begin();
    ReturnToPool(*leaving);
    spawnedElements.erase(leaving);
    Spawn(index, y);
    SortSpawnedElements();
    HideLevelsBeyondLast();
    UpdateLevelMarker();
    UpdateLevelBlocker();
}

void QDZSagaMapProceduralVerticalScroller::SortSpawnedElements() {
    std::ranges::sort(spawnedElements, {}, [](const Element& argElement) { return argElement->CurrentIndex(); });
}

void QDZSagaMapProceduralVerticalScroller::HideLevelsBeyondLast() {
    for (const Element& element : spawnedElements) {
        const int nodes = element->NumOfNodesInElement();
        element->UpdateElementActiveNodes(true, nodes);
        element->UpdateElementActiveSegments(true, nodes);
        if (parts.isInfinite) continue;
        const int beyond = element->CurrentStartNodeIndex() + nodes - maxNodeCount;
        element->UpdateElementActiveNodes(false, beyond);
        element->UpdateElementActiveSegments(false, beyond + 1);  // there is no path after the last level
    }
}

QDZSagaMapProceduralVerticalScroller::Element QDZSagaMapProceduralVerticalScroller::FindSpawned(
    int argElementIndex) const {
    const auto found = std::ranges::find_if(
        spawnedElements, [&](const Element& argElement) { return argElement->CurrentIndex() == argElementIndex; });
    return found == spawnedElements.end() ? nullptr : *found;
}

QDZSagaMapScrollerElement* QDZSagaMapProceduralVerticalScroller::GetScrollerElementForNodeIndex(
    int argNodeIndex) const {
    for (const Element& element : spawnedElements) {
        const int start = element->CurrentStartNodeIndex();
        if (argNodeIndex >= start && argNodeIndex < start + element->NumOfNodesInElement()) return element.Get();
    }
    return nullptr;
}

QDZSagaMapLevelNode* QDZSagaMapProceduralVerticalScroller::GetNodeForLevel(int argLevel) const {
    const QDZSagaMapScrollerElement* element = GetScrollerElementForNodeIndex(argLevel - 1);
    return element ? element->GetNode(argLevel - 1) : nullptr;
}

int QDZSagaMapProceduralVerticalScroller::GetSagaMapNodeHeight() const {
    int nodes = 0;
    for (const Element& element : spawnedElements) nodes += element->NumOfNodesInElement();
    return nodes;
}

// --- Marker and blocker ---

void QDZSagaMapProceduralVerticalScroller::ConfigureLevelMarker(int argLevel, std::shared_ptr<const Sprite> argSprite,
                                                                const Template<QDZSagaMapLevelMarker>& argTemplate) {
    levelMarker = argTemplate.Instantiate(GetNode());
    if (!levelMarker) return;
    levelMarker->Configure(std::move(argSprite));
    SetLevelMarkerAtNode(argLevel, false, nullptr);
}

void QDZSagaMapProceduralVerticalScroller::SetLevelMarkerAtNode(int argLevel, bool argAnimate, Action argOnComplete) {
    markedLevel = argLevel;
    if (levelMarker)
        levelMarker->AppearAtNode(GetNodeForLevel(markedLevel), blockerLevel, argAnimate, std::move(argOnComplete));
}

void QDZSagaMapProceduralVerticalScroller::MoveLevelMarkerToNode(int argLevel, float argDuration,
                                                                 KRTTweenEasing argEasing, float argDelay,
                                                                 Action argOnComplete) {
    markedLevel = argLevel;
    if (!levelMarker) return;
    levelMarker->MoveToNode(GetNodeForLevel(markedLevel), blockerLevel, GetMarkerPath(), argDuration, argEasing,
                            argDelay, std::move(argOnComplete));
}

std::optional<KRTBezierPath> QDZSagaMapProceduralVerticalScroller::GetMarkerPath() const {
    const int from = markedLevel - 2;
    const QDZSagaMapScrollerElement* element = from < 0 ? nullptr : GetScrollerElementForNodeIndex(from);
    const QDZSagaMapPathSegment* segment = element ? element->GetPathSegment(from) : nullptr;
    return segment ? segment->GetBezierPath() : std::nullopt;
}

void QDZSagaMapProceduralVerticalScroller::SetLevelMarkerSprite(std::shared_ptr<const Sprite> argSprite) {
    if (levelMarker) levelMarker->SetSprite(std::move(argSprite));
}

void QDZSagaMapProceduralVerticalScroller::RemoveLevelMarker(bool argAnimate, Action argOnComplete) {
    if (levelMarker) levelMarker->LeaveNode(argAnimate, std::move(argOnComplete));
}

void QDZSagaMapProceduralVerticalScroller::UpdateLevelMarker() {
    if (levelMarker) levelMarker->OnSegmentUpdated(GetNodeForLevel(markedLevel), blockerLevel);
}

void QDZSagaMapProceduralVerticalScroller::InitializeLevelBlocker(const Template<QDZSagaMapBlocker>& argTemplate,
                                                                  Action argOnTimerReachedZero) {
    levelBlocker = argTemplate.Instantiate(GetNode());
    if (levelBlocker) levelBlocker->ConfigureBlocker(std::move(argOnTimerReachedZero));
}

void QDZSagaMapProceduralVerticalScroller::SetBlockedLevel(int argLevel) {
    if (!levelBlocker) return;
    blockerLevel = argLevel;
    UpdateLevelBlocker();
    UpdateLevelMarker();
}

void QDZSagaMapProceduralVerticalScroller::UpdateLevelBlocker() {
    if (levelBlocker) levelBlocker->SetBlockedNode(GetNodeForLevel(blockerLevel));
}

}  // namespace QDZ
