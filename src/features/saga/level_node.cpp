#include "features/saga/level_node.h"

#include "app/timer_manager.h"
#include "tween/transform_tweeners.h"
#include "ui/node_functions.h"

namespace QDZ {

void QDZSagaMapLevelNode::Init(const QDZSagaMapState& argMap) {
    map = &argMap;
    levelIndex = -1;
    buttons.clear();
    if (QDZSagaMapLevelNodeButton* first = Button()) {
        first->SetMap(argMap);
        buttons[first->Type()] = first;
    }
    ToggleStarsVisibility(false);
}

void QDZSagaMapLevelNode::HookIntoPointerEvents(const PointerActions& argActions) {
    actions = argActions;
    for (const auto& [type, button] : buttons) AssignButtonCallbacks(*button);
}

void QDZSagaMapLevelNode::AssignButtonCallbacks(QDZSagaMapLevelNodeButton& argButton) {
    auto& events = argButton.pointerEvents;
    for (auto* event : {&events.onPointerDownEvent, &events.onPointerDownWhileNotInteractable})
        Listen(*event, [this](Vec2 argPoint) { actions.onPointerDown(argPoint); });
    for (auto* event : {&events.onPointerUpEvent, &events.onPointerUpWhileNotInteractable})
        Listen(*event, [this](Vec2 argPoint) { actions.onPointerUp(argPoint); });
    Listen(events.onPointerDrag, [this](Vec2 argPoint) { actions.onDrag(argPoint); });
    Listen(events.onPointerClickEvent, [this](Vec2) { actions.onClicked(LevelNumber()); });
}

// --- The level ---

void QDZSagaMapLevelNode::SetLevelData(int argLevelIndex) {
    levelIndex = argLevelIndex;
    if (parts.numberText) {
        QDZSagaMapLevelNodeButton::ShowLevelNumber(*parts.numberText, LevelNumber(), numberSize, *map->definitions);
    }
    UpdateNodeButton(map->isUnlockNextLevelTransitionInProgress, false, false);
}

void QDZSagaMapLevelNode::SetNodeButton(NodeType argType, bool argSagaMapShown) {
    if (!Button() || Button()->Type() != argType) {
        const auto made = buttons.find(argType);
        QDZSagaMapLevelNodeButton* next = made != buttons.end() ? made->second.Get() : CreateButton(argType);
        if (!next) return;
        if (Button()) Button()->GetNode().SetActive(false);
        next->GetNode().SetActive(true);
        parts.button = next;
    }
    UpdateNodeButton(map->isUnlockNextLevelTransitionInProgress, false, argSagaMapShown);
}

QDZSagaMapLevelNodeButton* QDZSagaMapLevelNode::CreateButton(NodeType argType) {
    const QDZSagaMapDefinitions& looks = *map->definitions;
    const auto& made = argType == NodeType::Badge        ? looks.nodeButtonBadge
                       : argType == NodeType::Decoration ? looks.nodeButtonDecoration
                                                         : looks.nodeButton;
    const Ref<QDZSagaMapLevelNodeButton> button = made.Instantiate(GetNode());
    if (!button) return nullptr;
    button->GetNode().SetAsFirstSibling();
    button->SetMap(*map);
    AssignButtonCallbacks(*button);
    buttons[argType] = button;
    return button.Get();
}

void QDZSagaMapLevelNode::UpdateNodeButton(bool argUnlockTransitionInProgress, bool argAnimate, bool argSagaMapShown) {
    if (!Button()) return;
    using State = QDZSagaMapLevelNodeButton::NodeState;
    QDZSagaMapLevelNodeButton& button = *Button();
    const int level = LevelNumber(), current = map->currentLevel;
    const bool isLocked = level > current || (level == current && argUnlockTransitionInProgress);
    button.UpdateState(level, isLocked ? State::Locked : level < current ? State::Achieved : State::Unlocked, false);
    if (level != current || argUnlockTransitionInProgress) {
        button.SetNodeButtonLocalScale(1.0f);
        button.ToggleHighestLevelEffect(false, true);
        return;
    }
    if (argAnimate) {
        Node& grown = button.GetNodeButtonScaleTweenTransform();
        KRTScaleTweener::GetPooledTween(grown.LocalScale(), saga_map::UniformScale(button.SelectedNodeScale()), &grown,
                                        false, NODE_SCALE_DURATION, 0.0f, KRTTweenEasing::Linear,
                                        Action(this, &QDZSagaMapLevelNode::ShowHighestLevelEffect))
            ->Start();
        return;
    }
    button.SetNodeButtonLocalScale(button.SelectedNodeScale());
    if (argSagaMapShown) {
        KRTTimerManager::instance->StartCountdownTimer(NODE_SCALE_DURATION,
                                                       {this, [this](KRTTimerBase&) { ShowHighestLevelEffect(); }});
    } else {
        const bool repeats = button.DoesHighestLevelEffectRepeat();
        button.ToggleHighestLevelEffect(repeats, !repeats);
    }
}

// The node may show another level by now.
void QDZSagaMapLevelNode::ShowHighestLevelEffect() {
    if (LevelNumber() == map->currentLevel && !map->isUnlockNextLevelTransitionInProgress)
        Button()->ToggleHighestLevelEffect(true, false);
}

void QDZSagaMapLevelNode::RefreshAllNodeButtonTypeStates() {
    for (const auto& [type, button] : buttons)
        button->UpdateState(LevelNumber(), QDZSagaMapLevelNodeButton::NodeState::Default, true);
    UpdateNodeButton(map->isUnlockNextLevelTransitionInProgress, false, false);
}

void QDZSagaMapLevelNode::PlayUnlockAnimation(Action argOnComplete) {
    constexpr float kCompletionDelay = 0.5f;
    if (!Button()) return;
    Button()->PlayUnlockAnimation(kCompletionDelay, {this, [this, argOnComplete] {
                                                         UpdateNodeButton(false, true, false);
                                                         argOnComplete();
                                                     }});
}

// --- Stars ---

void QDZSagaMapLevelNode::ToggleStarsVisibility(bool argAreVisible) {
    if (parts.starGroupContainer) parts.starGroupContainer->SetActive(argAreVisible);
}

void QDZSagaMapLevelNode::SetNumStarsVisible(int argCount) {
    const bool hasThree = starsRewarded >= 3;
    if (argCount == 0) {
        ShowStars(false, false, false);
    } else if (argCount >= 3) {
        ShowStars(true, true, true);
        SetLeftRightStarDistance(THREE_STAR_DISTANCE);
    } else if (argCount == 1 && starsRewarded == 1) {
        ShowStars(false, true, false);
    } else if (argCount > 0 && starsRewarded >= 2) {
        ShowStars(true, argCount == 2 && hasThree, argCount == 2 && !hasThree);
        SetLeftRightStarDistance(hasThree ? THREE_STAR_DISTANCE : TWO_STAR_DISTANCE);
    }
}

void QDZSagaMapLevelNode::ShowStars(bool argLeft, bool argCenter, bool argRight) {
    if (parts.leftStar) parts.leftStar->SetActive(argLeft);
    if (parts.centerStar) parts.centerStar->SetActive(argCenter);
    if (parts.rightStar) parts.rightStar->SetActive(argRight);
}

void QDZSagaMapLevelNode::SetLeftRightStarDistance(float argDistance) {
    if (parts.leftStar) SceneNodeExtensions::SetLocalPositionX(*parts.leftStar, -argDistance);
    if (parts.rightStar) SceneNodeExtensions::SetLocalPositionX(*parts.rightStar, argDistance);
}

}  // namespace QDZ
