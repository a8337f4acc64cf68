#pragma once

#include "features/challenge/challenge_manager.h"

namespace QDZ {

class SampleClock : public KRTITimeProvider {
public:
    DateTime CurrentTime() const override { return KRTDateTime::Now(); }
};

// A manager with daily challenges and seven future days, for tests and the gallery.
class SampleChallengeManager : public QDZDailyChallengeManager {
public:
    SampleChallengeManager() {
        doesSupportStarFutureDays = true;
        audioHooks = KRTAudioHookTable::Load<QDZDailyChallengeAudioHooks>("config/sample_challenge_sounds");
    }

    void PlayDailyChallengeGame(DateTime argDate) override {
        HandleDailyChallengeGameDealt(argDate);
        MarkChallengeAsAttempted(argDate);
        dayInProgress = argDate.Date();
    }
    void DealNextBestDailyChallengeGame() override {
        PlayDailyChallengeGame(GetNextBestAvailableDailyChallengeDate(Today()));
    }
    bool IsDailyChallengeInProgress(DateTime argDate) const override { return argDate.Date() == dayInProgress; }

    bool Win() { return MarkChallengeAsCompleted(std::exchange(dayInProgress, DateTime())); }

    SampleClock clock;
    DateTime dayInProgress;

protected:
    std::vector<std::int32_t> GetNotificationRequestCodes() const override { return {31, 32, 33, 34, 35}; }
    std::string GetLargeNotificationIcon() const override { return {}; }
};

}  // namespace QDZ
