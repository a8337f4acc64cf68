#include "features/saga/badge_node_button.h"

#include "features/events/events_manager.h"

namespace QDZ {

namespace {

void ShowPicture(const Ref<Image>& argImage, std::shared_ptr<const Sprite> argSprite, Color argColor = {}) {
    if (!argImage) return;
    argImage->ShowOrHide(std::move(argSprite));
    argImage->SetColor(argColor);
}

}  // namespace

void QDZSagaMapLevelNodeButtonBadged::UpdateState(NodeState argState) {
    const auto* events = QDZWeeklyEventsManager::instance.Get();
    if (!events) return;
    nodeBadgeStatus = events->GetBadgeStatusForLevel(displayedLevelNumber);
    const QDZWeeklyEventsData& looks = events->Data();
    const bool isEarned = argState == NodeState::Achieved;
    if (parts.lockParent) parts.lockParent->SetActive(!isEarned);
    if (isEarned) {
        const QDZWeeklyEventDefinition* event = map ? map->config.weeklyEventDefinition : nullptr;
        ShowPicture(parts.baseSprite, event ? event->eventResources.GetBadgeTextureForStatus(nodeBadgeStatus) : nullptr,
                    looks.GetBadgeColorForStatus(nodeBadgeStatus, false));
        ShowPicture(parts.outlineSprite, looks.GetBadgePathFillOutlineForStatus(nodeBadgeStatus));
    } else {
        Show(parts.baseSprite, false);
        Show(parts.outlineSprite, false);
        ShowPicture(lockedBadgeSprite, looks.GetBadgeLockedImageForStatus(nodeBadgeStatus));
        for (const Ref<Image>& sprite : parts.lockSprites)
            Paint(sprite, looks.GetBadgeColorForStatus(nodeBadgeStatus, true));
        ShowLockAt(argState == NodeState::Unlocked ? 1.0f : 0.0f);
    }
    if (const QDZEventMapTheme* theme = Theme()) Paint(parts.ringSprite, theme->nodeOuterCircleColor);
    Show(parts.ringSprite, argState == NodeState::Unlocked);
    ShowPicture(parts.achievedMarker, looks.GetBadgeBorderSpriteForStatus(nodeBadgeStatus),
                looks.GetBorderColorForStatus(nodeBadgeStatus));
    ShowPicture(parts.shadowSprite, looks.GetBadgeBorderShadowForStatus(nodeBadgeStatus));
}

}  // namespace QDZ
