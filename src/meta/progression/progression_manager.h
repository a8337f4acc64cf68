#pragma once

#include "app/cloud_saveable.h"
#include "app/singleton.h"
#include "foundation/event.h"
#include "meta/progression/game_won_exp_result.h"
#include "meta/progression/gender.h"
#include "meta/progression/title_data.h"

#include <deque>
#include <memory>
#include <optional>
#include <set>
#include <string>

namespace engine {
class Texture;
}

namespace QDZ {

// Manages the player's experience, level and title. An award counts at once, but stays in a queue until the experience
// bar has shown it. Check IsProgressionEnabled() before showing the bar or a title.
//
//   const auto earned = QDZProgressionManager::instance->AddExpForGameWon(false);
//   if (QDZProgressionManager::instance->GetDeltaWillLevel()) ...
class QDZProgressionManager : public KRTSingletonManagerBehaviour<QDZProgressionManager>, public KRTICloudSaveable {
public:
    static bool IsInitialized() { return instance && instance->hasBeenInitialized && instance->HasTables(); }
    static bool IsProgressionEnabled() { return IsInitialized() && instance->IsProgressionAvailable(); }
    virtual bool IsProgressionAvailable() const { return true; }

    // --- Level and experience ---
    std::uint32_t PlayerLevel() const { return playerLevel; }
    std::uint32_t Exp() const { return exp; }                             // within the level
    std::uint32_t GetExpThresholdForLevel(std::uint32_t argLevel) const;  // from the level below
    std::uint32_t GetExpThresholdForNextPlayerLevel() const { return GetExpThresholdForLevel(playerLevel + 1); }
    std::uint32_t GetTotalPlayerExp() const;
    std::uint32_t GetRemainingExpThresholdForPlayerLevel(std::uint32_t argTargetLevel) const;  // for a higher level
    std::uint32_t GetRemainingExpThresholdForNextPlayerLevel() const {
        return GetRemainingExpThresholdForPlayerLevel(playerLevel + 1);
    }
    std::uint32_t GetNumStandardGamesToWinBeforeReachingLevel(std::uint32_t argTargetLevel) const;
    std::uint32_t GetNumStandardGamesToWinBeforeNextLevel() const {
        return GetNumStandardGamesToWinBeforeReachingLevel(playerLevel + 1);
    }
    void SetPlayerLevel(std::uint32_t argLevel) { playerLevel = argLevel; }
    void SetExpForCurrentPlayerLevel(std::uint32_t argExp) { exp = argExp; }
    virtual bool GetIsOnSignificantLevel(std::uint32_t argLevel) const;  // true if it has a big celebration
    bool NewLevelGained() const { return newLevelGained; }               // by the last award

    // --- Awards ---
    QDZProgressionDelta AddExpToPlayer(std::uint32_t argExpToAdd, bool argDoQueueDelta);
    virtual QDZGameWonExpResult AddExpForGameWon(bool argPerfectGame) {
        return AddExpForGameWon(GetExpEarnedOnGameWon(), argPerfectGame);
    }
    QDZGameWonExpResult AddExpForGameWon(std::uint32_t argGameExpAmount, bool argPerfectGame);  // bonuses are added
    virtual std::uint32_t GetExpEarnedOnGameWon() const { return levelData.GetExpEarnedOnGameWon(); }
    int NumWinsForCurrentDay() const { return numWinsForCurrentDay; }
    void SetNumWinsForCurrentDay(int argCount) { numWinsForCurrentDay = argCount; }

    // --- Awards not yet shown by the experience bar; if there are none, the current values ---
    const QDZProgressionDelta* PeekProgressionDeltaQueue() const;  // null when empty
    std::optional<QDZProgressionDelta> DequeueProgressionDeltaQueue();
    void ClearProgressionDeltaQueue() { progressionDeltaQueue.clear(); }
    std::uint32_t GetDeltaExpSinceLevel() const;
    bool GetDeltaWillLevel() const;
    std::uint32_t GetDeltaCurrentLevel() const;
    std::uint32_t GetDeltaNextLevel() const;

    // --- Titles ---
    const QDZProgressionTitleData& Titles() const { return titles; }
    int TitleId() const { return titleId; }
    KRTGender TitleGender() const { return titleGender; }
    void SetTitleGender(KRTGender argGender) { titleGender = argGender; }
    KRTGender FallbackGender() const { return fallbackGender; }
    // Returns the gender whose titles are shown: the fallback until the player has chosen one.
    KRTGender ShownTitleGender() const { return titleGender == KRTGender::Unknown ? fallbackGender : titleGender; }
    void SetSelectedTitleID(int argTitleId);
    LocString GetPlayerTitle() const;
    std::string GetPlayerTitleWithLevel(bool argGetEnglish = false) const;  // for example "Night Owl III"
    std::string GetPlayerTitleForData(const QDZTitleData& argTitle) const;
    std::uint32_t GetTitleLevel(int argTitleId) const { return titles.GetLevelForTitle(argTitleId, playerLevel); }
    const QDZTitleData* GetNewestTitleForLevel(std::uint32_t argLevel) const {
        return titles.GetNewestTitleForLevel(argLevel);
    }
    struct NextTitle {
        const QDZTitleData* title;
        std::uint32_t level;
    };
    std::optional<NextTitle> GetNextTitleUnlocked(std::uint32_t argLevel) const;  // nullopt if there is none
    int CountUnlockedTitles(bool argCountLeveledUpTitles) const;
    std::optional<bool> TitlesForLevelAreGenderNeutral(std::uint32_t argLevel) const;  // nullopt if there is no title
    // The text of the level-up popup about the level's title; nullopt if there is none.
    virtual std::optional<std::string> GetRewardTextForPlayerLevel(std::uint32_t argLevel) const;
    // The picture of the level-up popup; null for the default one.
    virtual std::shared_ptr<Texture> GetRewardImageForPlayerLevel(std::uint32_t /*argLevel*/) const { return nullptr; }

    bool IsTitleNew(int argTitleId) const { return newTitleIds.contains(argTitleId); }
    int GetNumNewTitles() const { return static_cast<int>(newTitleIds.size()); }
    void MarkTitleAsSeen(int argTitleId) { newTitleIds.erase(argTitleId); }
    void MarkAllTitlesAsSeen() { newTitleIds.clear(); }

    KRTEvent<> onLogTitleSet;  // the player has chosen a title

    // --- Life ---
    // Restores the player's level from a signed link sent by support, if it is higher than the current one. Other links
    // are ignored.
    virtual void AttemptRestoreFromUrl(const std::string& argLaunchUrl);
    void ResetAllProgression();

    void DoFirstUpdate() override;
    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void MergeNewDataFromCloud(KRTIStorageReader&, KRTIStorageReader*) override {}

protected:
    virtual bool GrantRewardsForLevel(std::uint32_t argLevel, bool argDoQueueDelta);
    virtual void ReportProgressionLeaderboardData() {}
    virtual void AttemptProgressionRestore(const std::string& argLevelText, const std::string& argHash);

    QDZProgressionLevelData levelData;
    QDZProgressionTitleData titles;
    KRTGender fallbackGender = KRTGender::Male;  // used for titles until the player has chosen a gender

private:
    bool HasTables() const { return !titles.GetAllTitles().empty(); }
    const LocString& TextOf(const QDZTitleData& argTitle) const;
    std::string WithNumeral(const std::string& argText, int argTitleId) const;
    int TitleAfter(int argTitleId, std::uint32_t argOldLevel, std::uint32_t argNewLevel) const;
    int TitleAfterAllAwards() const;
    int NewestTitleUnlessChosen() const;
    bool QualifiesForFirstWinOfTheDay() const;

    std::uint32_t playerLevel = 1;
    std::uint32_t exp = 0;
    int titleId = 0;
    KRTGender titleGender = KRTGender::Unknown;
    std::set<int> newTitleIds;
    DateTime lastFirstWinOfTheDayTime;
    int numWinsForCurrentDay = 0;

    std::deque<QDZProgressionDelta> progressionDeltaQueue;
    bool newLevelGained = false;
    bool hasBeenInitialized = false;
    std::string pendingRestoreLevel, pendingRestoreHash;  // from a link that arrived before the first update
};

}  // namespace QDZ
