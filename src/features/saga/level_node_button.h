#pragma once

#include "features/saga/map_state.h"
#include "features/saga/world_space_button.h"
#include "platform/draw/clip_player.h"
#include "platform/draw/particles.h"

#include <memory>
#include <vector>

namespace QDZ {

// A burst of particles when a lock opens.
class QDZSagaMapNodeUnlockAnimation : public Component {
public:
    struct Parts {
        std::vector<Ref<ParticleEffect>> burstParticles;
    };

    explicit QDZSagaMapNodeUnlockAnimation(const Parts& argParts) : parts(argParts) {}

    void PlayParticleBurst() {
        for (const Ref<ParticleEffect>& particles : parts.burstParticles) particles->Play();
    }

private:
    const Parts parts;
};

// The button of a level on the map. Its type depends on what the level earns, its state on the player's progress.
class QDZSagaMapLevelNodeButton : public QDZWorldSpaceButton2D {
public:
    enum class NodeType { Normal, Badge, Decoration };
    enum class NodeState { Default, Locked, Unlocked, Achieved };

    struct Parts {
        Ref<Node> markerPosition;
        Ref<Label> levelNumberText;
        Ref<Image> outlineSprite = {}, shadowSprite = {}, baseSprite = {}, ringSprite = {}, centerSprite = {};
        Ref<Node> lockParent;
        Ref<ClipPlayer> lockAnimation;  // its default clip opens the lock
        std::vector<Ref<Image>> lockSprites = {};
        Ref<Image> achievedMarker;
        Ref<QDZSagaMapNodeUnlockAnimation> unlockAnimation = {};
        Ref<ParticleEffect> highestUnlockLevelEffect = {};
        float selectedNodeScale = 1.0f;
        QDZWorldSpaceButton2D::Parts button = {};
    };

    explicit QDZSagaMapLevelNodeButton(const Parts& argParts);

    // Shows the number of a level. argFontSize is the largest font size of short numbers; long ones are smaller.
    static void ShowLevelNumber(Label& argLabel, int argNumber, float argFontSize,
                                const QDZSagaMapDefinitions& argLooks);

    virtual NodeType Type() const { return NodeType::Normal; }
    void SetMap(const QDZSagaMapState& argMap) { map = &argMap; }  // must be called first

    // Updates the look if the level or the state has changed, if argForce is set, or if AlwaysRedraws returns true.
    void UpdateState(int argLevelNumber, NodeState argState, bool argForce);
    NodeState CurrentState() const { return currentState; }

    // Opens the lock, then calls argOnComplete after the delay.
    virtual void PlayUnlockAnimation(float argCompletionDelay, Action argOnComplete);

    // Marks the level to play next. Unless argHideImmediately is set, hiding it lets the visible particles finish.
    void ToggleHighestLevelEffect(bool argShow, bool argHideImmediately);
    bool DoesHighestLevelEffectRepeat() const;

    virtual Node& GetNodeButtonScaleTweenTransform() { return GetNode(); }
    void SetNodeButtonLocalScale(float argScale) {
        GetNodeButtonScaleTweenTransform().SetLocalScale({argScale, argScale, 1.0f});
    }
    float SelectedNodeScale() const { return parts.selectedNodeScale; }
    Node& MarkerPosition() const { return *parts.markerPosition; }

protected:
    virtual bool AlwaysRedraws() const { return false; }
    virtual void UpdateState(NodeState argState);
    void UpdateLevelNumber(int argNumber);
    void ShowLockAt(float argShare);  // 0 closed, 1 open
    const QDZEventMapTheme* Theme() const { return map ? map->Theme() : nullptr; }
    static void Paint(const Ref<Image>& argSprite, Color argColor);
    static void Show(const Ref<Image>& argSprite, bool argIsShown);

    const Parts parts;
    Ref<const QDZSagaMapState> map;
    int displayedLevelNumber = -1;

private:
    NodeState currentState = NodeState::Default;
    float numberSize = 0.0f;  // font size of short numbers
};

}  // namespace QDZ
