#include "meta/avatars/avatar_selector_elements.h"

#include "audio/feature_audio_manager.h"

#include <algorithm>
#include <utility>

namespace QDZ {

void QDZAvatarSelectorElements::Init(int argStartingDataIndex) {
    QDZCarouselScroller& carousel = *parts.carousel;
    carousel.SetDelegate(this);
    carousel.onPointerClickAction = {this, &QDZAvatarSelectorElements::OnCarouselClicked};
    carousel.Reload();
    JumpToDataIndex(argStartingDataIndex, 0.0f, KRTTweenEasing::Linear);
    carousel.DecorateActiveCells();
}

// After a change of the layout, the carousel shows the same picture.
void QDZAvatarSelectorElements::Enable() {
    if (lastKnownDataIndex >= 0 && !parts.carousel->IsTweening()) parts.carousel->JumpToDataIndex(lastKnownDataIndex);
}

void QDZAvatarSelectorElements::DoUpdate() {
    // While the carousel is moving to a picture, that picture is already selected.
    const QDZCarouselScroller& carousel = *parts.carousel;
    if (!GetNode().IsActive() || !carousel.HasLayout()) return;
    SetLastKnownDataIndex(carousel.DataIndexOf(carousel.RestingCell()), true);
    const int middle = carousel.MiddleCell();
    if (tickedCell && std::exchange(*tickedCell, middle) != middle)
        QDZAudioManager::Play(&QDZAudioHooks::carouselScrollTick);
    if (!carousel.IsTweening()) tickedCell.reset();
}

void QDZAvatarSelectorElements::SetLastKnownDataIndex(int argDataIndex, bool argPlaySound) {
    const int count = static_cast<int>(avatars.size());
    if (count == 0) return;
    const int index = (argDataIndex % count + count) % count;  // wraps around at both ends
    if (index == lastKnownDataIndex) return;
    lastKnownDataIndex = index;
    onLastKnownIndexChanged(index);
    if (argPlaySound) QDZAudioManager::Play(&QDZAudioHooks::carouselScrollTick);
}

const QDZAvatarDefinition* QDZAvatarSelectorElements::ChosenAvatar() const {
    const auto index = static_cast<std::size_t>(lastKnownDataIndex);
    return lastKnownDataIndex >= 0 && index < avatars.size() ? &avatars[index] : nullptr;
}

// --- The carousel ---

Ref<KRTScrollListCell> QDZAvatarSelectorElements::GetCellView(KRTScrollList& argList, int argDataIndex, int) {
    const Ref<QDZAvatarSelectorCell> cell = argList.TakeCell(parts.cellPrefab);
    cell->SetImage(avatars[static_cast<std::size_t>(argDataIndex)].avatar);
    return cell;
}

void QDZAvatarSelectorElements::DecorateCellView(KRTScrollListCell& argCell, float argDistance) {
    auto& cell = static_cast<QDZAvatarSelectorCell&>(argCell);
    cell.SetAlpha(parts.cellAlphaCurve.Evaluate(argDistance));
    cell.SetScale(parts.cellScaleCurve.Evaluate(argDistance));
}

void QDZAvatarSelectorElements::OnCarouselClicked(const PointerEvent& argEvent) {
    const RectNode& carousel = parts.carousel->GetRect();
    const Rect area = carousel.LocalRect();
    if (area.width <= 0.0f) return;
    const float at = (argEvent.PositionIn(carousel).x - area.x) / area.width;
    if (at < parts.sideTouchAreaSizeRatio) OnMoveArrowTapped(MoveDirection::Left);
    if (at > 1.0f - parts.sideTouchAreaSizeRatio) OnMoveArrowTapped(MoveDirection::Right);
}

void QDZAvatarSelectorElements::OnMoveArrowTapped(MoveDirection argDirection) {
    JumpToDataIndex(lastKnownDataIndex + static_cast<int>(argDirection), parts.carouselSlideTweenTime,
                    parts.carouselSlideTweenType);
    QDZAudioManager::Play(&QDZAudioHooks::carouselArrowTap);
}

void QDZAvatarSelectorElements::JumpToDataIndex(int argDataIndex, float argSeconds, KRTTweenEasing argEasing,
                                                bool argPlayTickSound) {
    SetLastKnownDataIndex(argDataIndex, false);
    tickedCell = argPlayTickSound ? std::optional(parts.carousel->MiddleCell()) : std::nullopt;
    parts.carousel->JumpToDataIndex(lastKnownDataIndex, argSeconds, argEasing);
}

}  // namespace QDZ
