#pragma once

#include "features/saga/map_state.h"
#include "features/saga/world_space_button.h"
#include "platform/draw/clip_player.h"
#include "platform/draw/particles.h"

#include <memory>
#include <vector>

namespace QDZ {

// A burst of sparks as a lock gives way.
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

// What a level looks like on the map and what is pressed there. Its kind says what it earns, its state how far the
// player has come.
class QDZSagaMapLevelNodeButton : public QDZWorldSpaceButton2D {
public:
    enum class NodeType { Normal, Badge, Decoration };
    enum class NodeState { Default, Locked, Unlocked, Achieved };

    struct Parts {
        Ref<Node> markerPosition;
        Ref<Label> levelNumberText;
        Ref<Image> outlineSprite = {}, shadowSprite = {}, baseSprite = {}, ringSprite = {}, centerSprite = {};
        Ref<Node> lockParent;
        Ref<ClipPlayer> lockAnimation;  // its own clip opens the lock
        std::vector<Ref<Image>> lockSprites = {};
        Ref<Image> achievedMarker;
        Ref<QDZSagaMapNodeUnlockAnimation> unlockAnimation = {};
        Ref<ParticleEffect> highestUnlockLevelEffect = {};
        float selectedNodeScale = 1.0f;
        QDZWorldSpaceButton2D::Parts button = {};
    };

    explicit QDZSagaMapLevelNodeButton(const Parts& argParts);

    virtual NodeType Type() const { return NodeType::Normal; }
    void SetMap(const QDZSagaMapState& argMap) { map = &argMap; }  // before anything else

    // Looks are only put on when something has changed, unless forced.
    void UpdateState(int argLevelNumber, NodeState argState, bool argForce);
    NodeState CurrentState() const { return currentState; }

    // Opens the lock, and tells some time after that.
    virtual void PlayUnlockAnimation(float argCompletionDelay, Action argOnComplete);

    // Shows which level is next. Going, it may end what it has begun.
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
    float numberSize = 0.0f;  // the largest
};

}  // namespace QDZ
