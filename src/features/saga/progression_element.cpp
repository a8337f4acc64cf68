#include "features/saga/progression_element.h"

#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "meta/progression/progression_manager.h"

#include <algorithm>

namespace QDZ {

void QDZSagaMapProgressionElement::Show(const QDZIProgressionElementsDataSource& argSource) {
    const std::uint32_t earned = argSource.GetXpSinceLevel(), needed = argSource.GetXpToNextLevel();
    parts.textCurrentTitle->SetText(argSource.GetCurrentTitle());
    parts.barLvlLabel->SetText(
        LocStringExtentions::Format(LocKey::QDZ_PROGRESSION_BAR_LEVEL, argSource.GetCurrentLevel()));
    parts.barXPLabel->SetText(LocStringExtentions::Format(LocKey::QDZ_PROGRESSION_BAR_XP, earned, needed));
    // A level may require no experience.
    const float share = needed == 0 ? 1.0f : static_cast<float>(earned) / static_cast<float>(needed);
    parts.sliderXP->SetFillAmount(std::min(share, 1.0f));
}

std::string QDZSagaMapProgressionElementsDataSource::GetCurrentTitle() const {
    return QDZProgressionManager::IsInitialized() ? QDZProgressionManager::instance->GetPlayerTitleWithLevel()
                                                  : LocStringExtentions::Get(LocKey::QDZ_ANONYMOUS);
}

std::uint32_t QDZSagaMapProgressionElementsDataSource::GetXpSinceLevel() const {
    return QDZProgressionManager::IsInitialized() ? QDZProgressionManager::instance->GetDeltaExpSinceLevel() : 40;
}

std::uint32_t QDZSagaMapProgressionElementsDataSource::GetXpToNextLevel() const {
    return GetXpForLevel(GetCurrentLevel() + 1);
}

std::uint32_t QDZSagaMapProgressionElementsDataSource::GetCurrentLevel() const {
    return QDZProgressionManager::IsInitialized() ? QDZProgressionManager::instance->GetDeltaCurrentLevel() : 1;
}

std::uint32_t QDZSagaMapProgressionElementsDataSource::GetXpForLevel(std::uint32_t argPlayerLevel) const {
    return QDZProgressionManager::IsInitialized()
               ? QDZProgressionManager::instance->GetExpThresholdForLevel(argPlayerLevel)
               : 100;
}

}  // namespace QDZ
