#include "app/launch_links.h"
#include "audio/feature_audio_manager.h"
#include "features/events/events_analytics.h"
#include "features/events/events_manager.h"
#include "features/events/events_ui.h"
#include "foundation/text_functions.h"
#include "localization/loc_key.h"
#include "services/ads/ad_manager.h"

#include <algorithm>

namespace QDZ {

namespace {

using Manager = QDZWeeklyEventsManager;
using namespace QDZWeeklyEventsAnalyticsEvents;

const DateTime dateFeatureIntroduced(2022, 1, 1);

}  // namespace

bool Manager::IsCurrentLevelBlocked() const {
    return sagaMap && !EventCompleted() && sagaMap->IsLevelBlocked(HighestUnlockedLevel());
}

void Manager::OnSagaMapNodeClicked(int argLevel) {
    if (argLevel != HighestUnlockedLevel()) return;
    const bool isBlocked = IsCurrentLevelBlocked();
    LogPlayButtonClicked(WEEKLY_EVENT_MAP_NODE_CLICK, isBlocked);
    if (isBlocked) {
        ui->ShowWeeklyEventSagaMapBlockerPopup(argLevel);
    } else {
        PlayNextLevelOnSagaMap(false);
    }
}

void Manager::OnSagaMapBlockerLevelUpdated() {
    QDZISagaMapScreen* screen = ui->SagaMapScreen();
    if (!screen) return;
    using namespace LocStringExtentions;
    const bool isBlocked = IsCurrentLevelBlocked();
    if (EventCompleted()) {
        screen->UpdatePlayButtonText(Get(LocKey::QDZ_WEEKLY_EVENTS_COMPLETED_SAGAMAP_BUTTON), false);
    } else if (isBlocked) {
        screen->UpdatePlayButtonText(Get(LocKey::QDZ_WEEKLY_EVENTS_PLAY_BUTTON_WATCH_AD_TO_UNLOCK), true);
    } else {
        screen->UpdatePlayButtonText(Format(LocKey::QDZ_WEEKLY_EVENTS_PLAY_LEVEL_X, HighestUnlockedLevel()), false);
    }
}

void Manager::PlayNextLevelOnSagaMap(bool argPlayFromBlockerPrompt) {
    QDZAudioManager::Play(&QDZAudioHooks::sagaMapPlayButton);
    if (EventCompleted()) {
        if (ui->SagaMapScreen()) ui->SagaMapScreen()->HomeButtonPressed();
    } else if (!IsCurrentLevelBlocked()) {
        DealNextWeeklyEventsGame();
    } else if (KRTAdManager::instance) {
        KRTAdManager::instance->DisplayRewardedVideo(
            nullptr, {this, &Manager::OnAdRewardedPlayLevel}, nullptr, nullptr,
            {argPlayFromBlockerPrompt ? WEEKLY_EVENT_MORE_DEALS_PROMPT : WEEKLY_EVENT_OBJECT_EVENT_LEVEL_START,
             WEEKLY_EVENT_FREE_DEALS, sagaMap->GetBlockerLevelsDistance()});
    }
}

void Manager::OnAdRewardedPlayLevel() {
    if (KRTAdManager::instance) KRTAdManager::instance->SetDontShowNextInterstitial();
    const Action play(this, [this] {
        ui->ReleaseInput();
        if (ui->IsSagaMapEnabled()) DealNextWeeklyEventsGame();
    });
    ui->BlockInputForMap();
    // The blocker may have opened by itself while the video was playing.
    if (sagaMap && sagaMap->GetBlockerLevel() == HighestUnlockedLevel()) {
        sagaMap->UnblockLevel(play);
    } else {
        play();
    }
}

void Manager::TransitionSagaMapFromLastLevelToCurrentLevel(Action argOnComplete) {
    if (sagaMap) sagaMap->TransitionFromLastLevelToCurrentLevel(std::move(argOnComplete));
}

void Manager::AttemptBadgeCollectionRestoreFromUrl(const std::string& argCode, const std::string& argHash) {
    if (!KRTUtil::IsFromSupport(argCode, argHash, KRTUtil::kBadgesSalt)) {
        return KRTLogger::LogErrorFormat(
            "Weekly events badge collection restore hash code does not match. Param = {0}, restore hash = {1}.",
            argCode, argHash);
    }
    const int count = StringExtensions::ToInt32(argCode, -1);
    if (count <= 0) {
        return KRTLogger::LogErrorFormat(
            "Skipping Badge Restore: Number of badges to restore is out of range. Restore badges = {0}.", count);
    }
    const int highest =
        std::min(static_cast<int>(dealsToBadgeStatus.size()), static_cast<int>(QDZWeeklyEventBadgeStatus::FifthBadge));
    DateTime start = CurrentEventStartDate().AddDays(-NUM_DAYS_IN_WEEK);
    for (int i = 0; i < count && start >= dateFeatureIntroduced; ++i, start = start.AddDays(-NUM_DAYS_IN_WEEK)) {
        QDZWeeklyEventsWeekArchive week;
        week.startDate = start;
        week.endDate = start.AddDays(NUM_DAYS_IN_WEEK).AddSeconds(-1);
        week.definitionId = GetEventDefinitionIdForDate(start);
        week.badgeEarnedStatus = static_cast<QDZWeeklyEventBadgeStatus>(highest);
        week.dealsCompleted = GetMaximumNumberDealObjectivesPerWeek();
        week.hasBeenCompleted = true;
        archives.SetDataForWeek(week);
    }
}

}  // namespace QDZ
