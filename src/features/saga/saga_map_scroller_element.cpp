#include "features/saga/saga_map_scroller_element.h"

#include "app/app_screen_manager.h"
#include "foundation/logger.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

namespace QDZ {

namespace {

// Changes the last argCount items.
template <typename Parts>
void SetActive(const Parts& argParts, bool argIsActive, int argCount) {
    const auto size = static_cast<int>(argParts.size());
    for (int i = std::max(size - argCount, 0); i < size; ++i)
        argParts[static_cast<std::size_t>(i)]->GetNode().SetActive(argIsActive);
}

}  // namespace

void QDZVerticalScrollerElement::UpdateCurrentIndex(int argIndex, bool argIsInfinite, int argStartNodeIndex) {
    currentIndex = argIndex;
    currentStartNodeIndex = argStartNodeIndex;
    GetNode().SetName("Element " + std::to_string(argIndex) + " [" + originalName + "]");
    OnCurrentIndexUpdated(argStartNodeIndex, argIsInfinite);
}

void QDZSagaMapScrollerElement::DoFirstUpdate() {
    QDZVerticalScrollerElement::DoFirstUpdate();
    if (!map || !map->Theme()) {
        KRTLogger::LogException(
            std::runtime_error("Could not find QDZSagaMapWeeklyEventsWorldSpaceConfigData! We only support weekly "
                               "events config data for saga map at the moment."));
        return;
    }
    for (const auto& node : parts.levelNodes) node->Init(*map);
    for (const auto& segment : parts.pathSegments) segment->Init();
    RefreshPathColors();
}

void QDZSagaMapScrollerElement::OnCurrentIndexUpdated(int argStartNodeIndex, bool argIsInfinite) {
    isInfinite = argIsInfinite;
    for (std::size_t i = 0; i < parts.levelNodes.size(); ++i) {
        QDZSagaMapLevelNode& node = *parts.levelNodes[i];
        const int index = argStartNodeIndex + static_cast<int>(i);
        node.GetNode().SetName("Level " + std::to_string(index + 1));
        if (index < 0)
            node.GetNode().SetActive(false);
        else
            node.SetLevelData(index);
    }
    // The path to the current level still looks locked until its transition has been shown.
    const int reached = map->currentLevel - (map->isUnlockNextLevelTransitionInProgress ? 1 : 0);
    for (std::size_t i = 0; i < parts.pathSegments.size(); ++i)
        parts.pathSegments[i]->SetLockedState(argStartNodeIndex + static_cast<int>(i) + 1 >= reached);
    if (parts.scenery) parts.scenery->Randomize(CurrentIndex());
}

QDZSagaMapLevelNode* QDZSagaMapScrollerElement::GetNode(int argLevelIndex) const {
    const auto found = std::ranges::find_if(
        parts.levelNodes, [&](const auto& argNode) { return argNode->LevelIndex() == argLevelIndex; });
    return found == parts.levelNodes.end() ? nullptr : found->Get();
}

QDZSagaMapPathSegment* QDZSagaMapScrollerElement::GetPathSegment(int argLevelIndex) const {
    for (std::size_t i = 0; i < std::min(parts.levelNodes.size(), parts.pathSegments.size()); ++i) {
        if (parts.levelNodes[i]->LevelIndex() == argLevelIndex) return parts.pathSegments[i].Get();
    }
    return nullptr;
}

void QDZSagaMapScrollerElement::UpdateElementActiveNodes(bool argIsActive, int argNodesToModify) {
    SetActive(parts.levelNodes, argIsActive, argNodesToModify);
}

void QDZSagaMapScrollerElement::UpdateElementActiveSegments(bool argIsActive, int argSegmentsToModify) {
    SetActive(parts.pathSegments, argIsActive, argSegmentsToModify);
}

void QDZSagaMapScrollerElement::UpdateNodeButtons(const std::vector<int>& argBadgeNodes,
                                                  const std::vector<int>& argDecorationNodes, bool argSagaMapShown) {
    using Type = QDZSagaMapLevelNode::NodeType;
    const auto holds = [](const std::vector<int>& argLevels, int argLevel) {
        return std::ranges::find(argLevels, argLevel) != argLevels.end();
    };
    bool hasPicture = false;
    for (const auto& node : parts.levelNodes) {
        const int level = node->LevelNumber();
        const Type type = holds(argBadgeNodes, level)        ? Type::Badge
                          : holds(argDecorationNodes, level) ? Type::Decoration
                                                             : Type::Normal;
        node->SetNodeButton(type, argSagaMapShown);
        hasPicture |= type == Type::Decoration;
    }
    if (parts.insteadOfPicture) parts.insteadOfPicture->SetActive(!hasPicture);
}

void QDZSagaMapScrollerElement::RefreshAllNodeButtonState() {
    for (const auto& node : parts.levelNodes) node->RefreshAllNodeButtonTypeStates();
}

void QDZSagaMapScrollerElement::RefreshPathColors() {
    const QDZEventMapTheme* theme = map ? map->Theme() : nullptr;
    if (!theme) return;
    for (const auto& segment : parts.pathSegments)
        segment->SetPathColors(theme->mapPathColor, theme->mapPathFilledColor);
    for (QDZSagaMapImageHolder* holder : GetNode().GetAllInChildren<QDZSagaMapImageHolder>(true))
        holder->SetGround(theme->mapBackgroundColor);
}

void QDZSagaMapScrollerElement::CancelPossibleButtonClicks() {
    for (const auto& node : parts.levelNodes) {
        if (node->Button()) node->Button()->CancelButtonClick();
    }
}

void QDZSagaMapScrollerElement::HookIntoPointerEvents(const QDZSagaMapLevelNode::PointerActions& argActions) {
    for (const auto& node : parts.levelNodes) node->HookIntoPointerEvents(argActions);
}

// --- Pictures beside the path ---

const Node& QDZSagaMapScrollerElement::GetDecorationTransformForNode(const QDZSagaMapLevelNode& argNode) const {
    const Vec2 from = argNode.GetNode().Position().XY();
    const Node* nearest = nullptr;
    float distance = std::numeric_limits<float>::max();
    for (const Ref<Node>& place : parts.decorationLocations) {
        const float away = (place->Position().XY() - from).Length();
        if (away >= distance) continue;
        distance = away;
        nearest = place.Get();
    }
    if (nearest) return *nearest;
    KRTLogger::LogErrorFormat(
        "Unable to find a proper position for node at index: {0}, make sure there are possible positions setup for "
        "decorations in the prefab",
        argNode.LevelIndex());
    return GetNode();
}

float QDZSagaMapScrollerElement::GetDecorationNodeElementOffset(int argLevelIndex) const {
    const auto& screen = *KRTAppScreenManager::instance;
    if (screen.IsPortrait() || screen.IsTablet()) return 0.0f;
    const QDZSagaMapLevelNode* node = GetNode(argLevelIndex);
    if (!node || !node->Button() || node->Button()->Type() != QDZSagaMapLevelNode::NodeType::Decoration) return 0.0f;
    const bool isAbove = GetDecorationTransformForNode(*node).Position().y > GetNode().Position().y;
    return isAbove ? parts.topDecorationHeightOffset : parts.bottomDecorationHeightOffset;
}

}  // namespace QDZ
