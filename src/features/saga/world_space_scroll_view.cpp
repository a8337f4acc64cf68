#include "features/saga/world_space_scroll_view.h"

#include <algorithm>

namespace QDZ {

void QDZSagaMapWorldSpaceScrollView::Configure(const QDZSagaMapState& argMap, Callback<void(int)> argOnNodeClicked) {
    map = &argMap;
    Scroller().Configure(argMap, std::move(argOnNodeClicked));
}

float QDZSagaMapWorldSpaceScrollView::GetOrthographicSize() const {
    return map->definitions->playfieldSpacingValues.GetPlayfieldHorizontalSize() *
           map->definitions->orthgraphicCameraSizingConstant;
}

// --- Visible level ---

void QDZSagaMapWorldSpaceScrollView::SetSagaMapToLevel(int argLevel, bool argUpdateElementPositions,
                                                       bool argSagaMapShown) {
    const int last = map->config.totalNumLevels;
    Scroller().SetUpBadgeCheckPointLocation(last, map->config.badgeObtainLevels);
    Scroller().SetScrollerAtNodeIndex(std::min(argLevel, last) - 1);
    if (argUpdateElementPositions && !map->isUnlockNextLevelTransitionInProgress)
        Scroller().UpdateElementPositions(0.0f, argSagaMapShown);
}

void QDZSagaMapWorldSpaceScrollView::AttemptToScrollSagaMapToLevel(int argLevel, Action argOnComplete) {
    const QDZSagaMapLevelNode* node = Scroller().GetNodeForLevel(argLevel);
    const bool hasPicture =
        node && node->Button() && node->Button()->Type() == QDZSagaMapLevelNode::NodeType::Decoration;
    if (!hasPicture) {
        Scroller().SetUpAutoScrollToNodeIndex(argLevel - 1, std::move(argOnComplete));
        return;
    }
    Scroller().SetScrollerAtNodeIndex(argLevel - 1);
    argOnComplete();
}

void QDZSagaMapWorldSpaceScrollView::ConfigureLevelMarker(int argLevel, std::shared_ptr<const Sprite> argSprite) {
    Scroller().ConfigureLevelMarker(argLevel, std::move(argSprite), map->definitions->nodeMarkerPrefab);
}

QDZSagaMapPathSegment* QDZSagaMapWorldSpaceScrollView::GetPathSegmentStartingAtLevel(int argLevel) const {
    const QDZSagaMapScrollerElement* element = Scroller().GetScrollerElementForNodeIndex(argLevel - 1);
    return element ? element->GetPathSegment(argLevel - 1) : nullptr;
}

void QDZSagaMapWorldSpaceScrollView::ShowLockPathForNode(int argLevel) {
    if (QDZSagaMapPathSegment* segment = GetPathSegmentStartingAtLevel(argLevel - 1)) segment->SetLockedState(true);
}

// --- Blocked level ---

void QDZSagaMapWorldSpaceScrollView::InitializeLevelBlocker(Action argOnTimerReachedZero) {
    Scroller().InitializeLevelBlocker(map->definitions->sagaMapBlockerPrefab, std::move(argOnTimerReachedZero));
}

// Blockers are placed at equal distances. The excluded ranges are checked once, in their order.
int QDZSagaMapWorldSpaceScrollView::GetBlockerTargetLevel(int argHighestLevel) const {
    const QDZSagaMapDefinitions& definitions = *map->definitions;
    const int distance = definitions.GetBlockerLevelsDistance();
    const auto behind = [&](int argLevel) { return distance * (argLevel / distance + 1) + 1; };
    const bool skips =
        definitions.GetBlockerExclusionMode() == QDZSagaMapDefinitions::BlockerExclusionMode::SkipPosition;
    int target = behind(argHighestLevel - 1);
    for (const auto& range : definitions.GetBlockerExcludeLevels()) {
        if (target >= range.startLevel && target <= range.endLevel)
            target = skips ? behind(range.endLevel) : range.endLevel + 1;
    }
    return target;
}

bool QDZSagaMapWorldSpaceScrollView::UpdateBlockedLevel(BlockerState argState) {
    if (!IsBlockerEnabled()) {
        if (Scroller().BlockerLevel() >= 0) Scroller().SetBlockedLevel(-1);
        return false;
    }
    int level = argState == BlockerState::InProgress ? map->currentLevel : GetBlockerTargetLevel(map->currentLevel);
    if (level > map->config.totalNumLevels) level = -1;
    if (level == Scroller().BlockerLevel()) return false;
    Scroller().SetBlockedLevel(level);
    return true;
}

}  // namespace QDZ
