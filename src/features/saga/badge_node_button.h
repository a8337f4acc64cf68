#pragma once

#include "features/saga/level_node_button.h"

namespace QDZ {

// A level that earns a badge. Shows a lock until the badge is earned, then the event's picture in its frame.
class QDZSagaMapLevelNodeButtonBadged : public QDZSagaMapLevelNodeButton {
public:
    struct Parts {
        QDZSagaMapLevelNodeButton::Parts level;
        Ref<Image> lockedBadgeSprite;
    };

    explicit QDZSagaMapLevelNodeButtonBadged(const Parts& argParts)
        : QDZSagaMapLevelNodeButton(argParts.level), lockedBadgeSprite(argParts.lockedBadgeSprite) {}

    NodeType Type() const override { return NodeType::Badge; }
    QDZWeeklyEventBadgeStatus NodeBadgeStatus() const { return nodeBadgeStatus; }

protected:
    bool AlwaysRedraws() const override { return true; }  // the badge changes with the event
    void UpdateState(NodeState argState) override;

private:
    Ref<Image> lockedBadgeSprite;
    QDZWeeklyEventBadgeStatus nodeBadgeStatus = QDZWeeklyEventBadgeStatus::NONE;
};

}  // namespace QDZ
