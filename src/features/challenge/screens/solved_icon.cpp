#include "features/challenge/screens/solved_icon.h"

#include "features/challenge/challenge_manager.h"

namespace QDZ {

void QDZDailyChallengeSolvedIconImage::SetStatus(const QDZDailyChallengeDayRecord& argRecord) {
    const bool isOnTime = argRecord.status == QDZDailyChallengeDayStatus::CompletedOnTime;
    const Picture& solved = isOnTime ? parts.solvedJeweledImage : parts.solvedImage;
    parts.image->SetSprite((argRecord.IsCompleted() ? solved : parts.unsolvedImage).sprite);
    parts.image->SetColor(argRecord.IsCompleted() ? Color() : parts.unsolvedColor);
}

void QDZDailyChallengeSolvedIconRawImage::SetStatus(const QDZDailyChallengeDayRecord& argRecord) {
    dayStatusAsset = QDZDailyChallengeManager::instance->uiImages.LoadImageForDayStatus(argRecord.status);
    parts.image->texture = dayStatusAsset ? dayStatusAsset->GetAsset() : nullptr;
}

void QDZDailyChallengeSolvedIconRawImage::UnloadResources() {
    parts.image->texture = nullptr;
    dayStatusAsset = nullptr;
}

}  // namespace QDZ
