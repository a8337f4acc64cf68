#pragma once

#include "features/saga/level_node_button.h"

#include <map>

namespace QDZ {

// A level on the map. While the map scrolls, the node is reused for other levels. It therefore keeps one button of each
// type that it has shown.
class QDZSagaMapLevelNode : public Component {
public:
    using NodeType = QDZSagaMapLevelNodeButton::NodeType;

    static constexpr float TWO_STAR_DISTANCE = 0.75f;  // world units from the middle
    static constexpr float THREE_STAR_DISTANCE = 1.5f;
    static constexpr float NODE_SCALE_DURATION = 0.2f;  // seconds

    struct Parts {
        Ref<QDZSagaMapLevelNodeButton> button = {};  // by default created with the first level
        Ref<Label> numberText = {};
        Ref<Node> starGroupContainer = {}, leftStar = {}, centerStar = {}, rightStar = {};
    };
    // Callbacks for touches, with positions in pixels, and for clicks, with the number of the level.
    struct PointerActions {
        Callback<void(Vec2)> onPointerDown, onPointerUp, onDrag;
        Callback<void(int)> onClicked;
    };

    explicit QDZSagaMapLevelNode(const Parts& argParts)
        : parts(argParts), numberSize(argParts.numberText ? argParts.numberText->LargestSize() : 0.0f) {}

    void Init(const QDZSagaMapState& argMap);  // must be called first
    void HookIntoPointerEvents(const PointerActions& argActions);

    int LevelIndex() const { return levelIndex; }       // from 0; -1 until it has a level
    int LevelNumber() const { return levelIndex + 1; }  // from 1
    void SetLevelData(int argLevelIndex);

    QDZSagaMapLevelNodeButton* Button() const { return parts.button.Get(); }
    void SetNodeButton(NodeType argType, bool argSagaMapShown);
    // Shows whether the level is locked, unlocked or achieved. The current level is larger and glows.
    void UpdateNodeButton(bool argUnlockTransitionInProgress, bool argAnimate, bool argSagaMapShown);
    void RefreshAllNodeButtonTypeStates();
    void PlayUnlockAnimation(Action argOnComplete);
    const Node& GetMarkerPosition() const { return Button() ? Button()->MarkerPosition() : GetNode(); }

    // Stars earned in a level, for maps that show them.
    void ToggleStarsVisibility(bool argAreVisible);
    void SetStarsRewardedCount(int argCount) { starsRewarded = argCount; }
    void SetNumStarsVisible(int argCount);

private:
    void AssignButtonCallbacks(QDZSagaMapLevelNodeButton& argButton);
    QDZSagaMapLevelNodeButton* CreateButton(NodeType argType);
    void ShowHighestLevelEffect();
    void ShowStars(bool argLeft, bool argCenter, bool argRight);
    void SetLeftRightStarDistance(float argDistance);

    Parts parts;
    Ref<const QDZSagaMapState> map;
    PointerActions actions;
    std::map<NodeType, Ref<QDZSagaMapLevelNodeButton>> buttons;
    float numberSize;  // font size of short numbers
    int levelIndex = -1;
    int starsRewarded = 0;
};

}  // namespace QDZ
