#include "meta/progression/progression_manager.h"

#include "app/launch_links.h"
#include "foundation/text_functions.h"
#include "localization/loc_key.h"
#include "localization/localization.h"

#include <limits>

namespace QDZ {

namespace {

constexpr std::uint32_t kMaxExp = std::numeric_limits<std::uint32_t>::max();

std::uint32_t ClampExp(std::uint64_t argPoints) {
    return static_cast<std::uint32_t>(std::min<std::uint64_t>(argPoints, kMaxExp));
}

std::string WriteIds(const std::set<int>& argIds) {
    std::string text;
    for (const int id : argIds) text += std::to_string(id) + ",";
    return text;
}

std::set<int> ReadIds(const std::string& argText) {
    std::set<int> ids;
    constexpr int kNone = std::numeric_limits<int>::min();
    for (std::size_t begin = 0; begin < argText.size();) {
        const std::size_t end = std::min(argText.find(',', begin), argText.size());
        const int id = StringExtensions::ToInt32(argText.substr(begin, end - begin), kNone);
        if (id != kNone) ids.insert(id);
        begin = end + 1;
    }
    return ids;
}

}  // namespace

// --- Level and experience ---

std::uint32_t QDZProgressionManager::GetExpThresholdForLevel(std::uint32_t argLevel) const {
    return levelData.GetExperiencePointsNeededForLevel(argLevel);
}

std::uint32_t QDZProgressionManager::GetTotalPlayerExp() const {
    return ClampExp(exp + levelData.GetTotalExperiencePointsNeededForLevel(playerLevel));
}

std::uint32_t QDZProgressionManager::GetRemainingExpThresholdForPlayerLevel(std::uint32_t argTargetLevel) const {
    const std::uint64_t target =
        levelData.GetTotalExperiencePointsNeededForLevel(std::max(argTargetLevel, playerLevel));
    return ClampExp(target - levelData.GetTotalExperiencePointsNeededForLevel(playerLevel)) - exp;
}

std::uint32_t QDZProgressionManager::GetNumStandardGamesToWinBeforeReachingLevel(std::uint32_t argTargetLevel) const {
    const std::uint32_t earned = GetExpEarnedOnGameWon();
    if (playerLevel >= argTargetLevel || earned == 0) return 0;
    return (GetRemainingExpThresholdForPlayerLevel(argTargetLevel) + earned - 1) / earned;
}

bool QDZProgressionManager::GetIsOnSignificantLevel(std::uint32_t argLevel) const {
    const std::uint32_t interval = levelData.GetSignificantLevelUpInterval();
    return interval == 0 ? argLevel == 0 : argLevel % interval == 0;
}

// --- Awards ---

QDZProgressionDelta QDZProgressionManager::AddExpToPlayer(std::uint32_t argExpToAdd, bool argDoQueueDelta) {
    QDZProgressionDelta delta{argExpToAdd, playerLevel, exp, 0, 0};
    newLevelGained = false;
    std::uint64_t total = std::uint64_t{exp} + argExpToAdd;
    while (total >= GetExpThresholdForNextPlayerLevel() && playerLevel < kMaxExp) {
        total -= GetExpThresholdForNextPlayerLevel();
        newLevelGained = true;
        GrantRewardsForLevel(playerLevel + 1, argDoQueueDelta);
        ++playerLevel;
    }
    exp = ClampExp(total);
    delta.endingLevel = playerLevel;
    delta.endingExp = exp;
    if (argDoQueueDelta) progressionDeltaQueue.push_back(delta);
    ReportProgressionLeaderboardData();
    return delta;
}

QDZGameWonExpResult QDZProgressionManager::AddExpForGameWon(std::uint32_t argGameExpAmount, bool argPerfectGame) {
    QDZGameWonExpResult result{argGameExpAmount, {}};
    if (QualifiesForFirstWinOfTheDay()) {
        numWinsForCurrentDay = 0;
        lastFirstWinOfTheDayTime = KRTDateTime::Now();
    }
    ++numWinsForCurrentDay;
    const BonusType ofTheDay = numWinsForCurrentDay == 1    ? BonusType::FirstWinOfTheDay
                               : numWinsForCurrentDay == 5  ? BonusType::FifthWinOfTheDay
                               : numWinsForCurrentDay == 10 ? BonusType::TenthWinOfTheDay
                                                            : BonusType::None;
    if (ofTheDay != BonusType::None) result.AddBonus(ofTheDay, levelData.GetNthWinOfTheDayBonusXp(ofTheDay));
    if (argPerfectGame) result.AddBonus(BonusType::PerfectGame, levelData.GetPerfectGameBonusXp());
    AddExpToPlayer(result.GetTotalExpApplied(), true);
    return result;
}

bool QDZProgressionManager::QualifiesForFirstWinOfTheDay() const {
    return KRTDateTime::Now() >= lastFirstWinOfTheDayTime.Date().AddDays(1);
}

bool QDZProgressionManager::GrantRewardsForLevel(std::uint32_t argLevel, bool argDoQueueDelta) {
    const QDZTitleData* newest = titles.GetNewestTitleForLevel(argLevel);
    if (!newest || newest == titles.GetNewestTitleForLevel(argLevel - 1)) return false;
    newTitleIds.insert(newest->titleId);
    if (!argDoQueueDelta) titleId = TitleAfter(titleId, argLevel - 1, argLevel);
    return true;
}

// A player with the newest title gets the next one. An older title was chosen by the player, and is kept.
int QDZProgressionManager::TitleAfter(int argTitleId, std::uint32_t argOldLevel, std::uint32_t argNewLevel) const {
    const QDZTitleData* oldest = titles.GetNewestTitleForLevel(argOldLevel);
    const QDZTitleData* newest = titles.GetNewestTitleForLevel(argNewLevel);
    return oldest && newest && argTitleId == oldest->titleId ? newest->titleId : argTitleId;
}

int QDZProgressionManager::TitleAfterAllAwards() const {
    int title = titleId;
    for (const QDZProgressionDelta& delta : progressionDeltaQueue) {
        title = TitleAfter(title, delta.startingLevel, delta.endingLevel);
    }
    return title;
}

// Older saves lack a title that was earned but never shown. Choosing a title marks all titles as seen. So if all titles
// after the saved one are unseen, the player did not choose it: it was the newest at that time, and is replaced by the
// newest one now.
int QDZProgressionManager::NewestTitleUnlessChosen() const {
    const std::vector<QDZTitleData>& all = titles.GetAllTitles();
    const QDZTitleData* newest = titles.GetNewestTitleForLevel(playerLevel);
    if (!newest) return titleId;
    auto place = static_cast<std::size_t>(newest - all.data());
    for (std::size_t i = 0; i < all.size() && all[place].titleId != titleId; ++i) {
        if (!IsTitleNew(all[place].titleId)) return titleId;
        place = (place + all.size() - 1) % all.size();  // titles repeat
    }
    return newest->titleId;
}

// --- Awards not yet shown by the experience bar ---

const QDZProgressionDelta* QDZProgressionManager::PeekProgressionDeltaQueue() const {
    return progressionDeltaQueue.empty() ? nullptr : &progressionDeltaQueue.front();
}

std::optional<QDZProgressionDelta> QDZProgressionManager::DequeueProgressionDeltaQueue() {
    if (progressionDeltaQueue.empty()) return std::nullopt;
    const QDZProgressionDelta oldest = progressionDeltaQueue.front();
    progressionDeltaQueue.pop_front();
    titleId = TitleAfter(titleId, oldest.startingLevel, oldest.endingLevel);
    return oldest;
}

std::uint32_t QDZProgressionManager::GetDeltaExpSinceLevel() const {
    const QDZProgressionDelta* delta = PeekProgressionDeltaQueue();
    return delta ? delta->startingExp : exp;
}
bool QDZProgressionManager::GetDeltaWillLevel() const {
    const QDZProgressionDelta* delta = PeekProgressionDeltaQueue();
    return delta && delta->startingLevel != delta->endingLevel;
}
std::uint32_t QDZProgressionManager::GetDeltaCurrentLevel() const {
    const QDZProgressionDelta* delta = PeekProgressionDeltaQueue();
    return delta ? delta->startingLevel : playerLevel;
}
std::uint32_t QDZProgressionManager::GetDeltaNextLevel() const {
    const QDZProgressionDelta* delta = PeekProgressionDeltaQueue();
    return delta ? delta->endingLevel : playerLevel + 1;
}

// --- Titles ---

void QDZProgressionManager::SetSelectedTitleID(int argTitleId) {
    titleId = argTitleId;
    MarkAllTitlesAsSeen();  // the player has just seen all of them in the list
    onLogTitleSet.Trigger();
}

const LocString& QDZProgressionManager::TextOf(const QDZTitleData& argTitle) const {
    return ShownTitleGender() == KRTGender::Male ? argTitle.maleTitleId : argTitle.femaleTitleId;
}

std::string QDZProgressionManager::WithNumeral(const std::string& argText, int argTitleId) const {
    const std::uint32_t times = GetTitleLevel(argTitleId);
    if (times < 2) return argText;
    return LocStringExtentions::Format(LocKey::QDZ_PROGRESSION_TITLE_LEVEL_FORMAT, argText,
                                       IntExtensions::ToRomanNumeral(static_cast<int>(times)));
}

LocString QDZProgressionManager::GetPlayerTitle() const {
    const QDZTitleData* title = titles.GetTitleForIDOrDefault(titleId);
    return title ? TextOf(*title) : LocString();
}

std::string QDZProgressionManager::GetPlayerTitleWithLevel(bool argGetEnglish) const {
    const LocString title = GetPlayerTitle();
    if (!title.IsValid()) return "";
    return WithNumeral(argGetEnglish ? LocStringExtentions::GetEnglish(title) : LocStringExtentions::Get(title),
                       titleId);
}

std::string QDZProgressionManager::GetPlayerTitleForData(const QDZTitleData& argTitle) const {
    return WithNumeral(LocStringExtentions::Get(TextOf(argTitle)), argTitle.titleId);
}

std::optional<QDZProgressionManager::NextTitle> QDZProgressionManager::GetNextTitleUnlocked(
    std::uint32_t argLevel) const {
    if (titles.GetAllTitles().empty()) return std::nullopt;
    const QDZTitleData* current = titles.GetNewestTitleForLevel(argLevel);
    // Titles repeat, so there is a next one within twice the level of the last title.
    const std::uint64_t end = std::uint64_t{argLevel} + 2ull * titles.GetAllTitles().back().levelEarned;
    for (std::uint64_t level = std::uint64_t{argLevel} + 1; level <= std::min<std::uint64_t>(end, kMaxExp); ++level) {
        const QDZTitleData* next = titles.GetNewestTitleForLevel(static_cast<std::uint32_t>(level));
        if (next != current) return NextTitle{next, static_cast<std::uint32_t>(level)};
    }
    return std::nullopt;
}

int QDZProgressionManager::CountUnlockedTitles(bool argCountLeveledUpTitles) const {
    std::uint32_t count = 0;
    for (const QDZTitleData* title : titles.GetTitlesAvailableForLevel(playerLevel)) {
        count += argCountLeveledUpTitles ? GetTitleLevel(title->titleId) : 1;
    }
    return static_cast<int>(count);
}

std::optional<bool> QDZProgressionManager::TitlesForLevelAreGenderNeutral(std::uint32_t argLevel) const {
    const QDZTitleData* title = titles.GetTitleForLevel(argLevel);
    if (!title) return std::nullopt;
    return !title->maleTitleId.IsValid() || !title->femaleTitleId.IsValid() ||
           LocStringExtentions::Get(title->maleTitleId) == LocStringExtentions::Get(title->femaleTitleId);
}

std::optional<std::string> QDZProgressionManager::GetRewardTextForPlayerLevel(std::uint32_t argLevel) const {
    const QDZTitleData* title = titles.GetTitleForLevel(argLevel);
    if (!title) return std::nullopt;
    const std::string& male = LocStringExtentions::Get(title->maleTitleId);
    const std::string& female = LocStringExtentions::Get(title->femaleTitleId);
    if (titleGender == KRTGender::Unknown && !*TitlesForLevelAreGenderNeutral(argLevel)) {
        return LocStringExtentions::Format(LocKey::QDZ_YOUVE_EARNED_TITLES_X_Y, female, male);
    }
    return LocStringExtentions::Format(LocKey::QDZ_YOUVE_EARNED_TITLE_X,
                                       titleGender == KRTGender::Female ? female : male);
}

// --- Life ---

void QDZProgressionManager::AttemptRestoreFromUrl(const std::string& argLaunchUrl) {
    const std::string level = KRTUtil::GetUrlParamByName("prgrst", argLaunchUrl).value_or("");
    const std::string hash = KRTUtil::GetUrlParamByName("prgrsth", argLaunchUrl).value_or("");
    if (level.empty() || hash.empty()) return;
    if (IsInitialized()) return AttemptProgressionRestore(level, hash);
    pendingRestoreLevel = level;
    pendingRestoreHash = hash;
}

void QDZProgressionManager::AttemptProgressionRestore(const std::string& argLevelText, const std::string& argHash) {
    if (!KRTUtil::IsFromSupport(argLevelText, argHash, KRTUtil::kProgressionSalt)) {
        return KRTLogger::LogErrorFormat(
            "Progression restore hash code does not match. Restore level = {0}, restore hash = {1}.", argLevelText,
            argHash);
    }
    const int level = StringExtensions::ToInt32(argLevelText, -1);
    const std::uint64_t target =
        level > 0 ? levelData.GetTotalExperiencePointsNeededForLevel(static_cast<std::uint32_t>(level)) : 0;
    if (level <= 0 || target > kMaxExp) {
        return KRTLogger::LogErrorFormat("Progression restore level is out of range. Restore level = {0}.",
                                         argLevelText);
    }
    if (playerLevel >= static_cast<std::uint32_t>(level)) return;
    AddExpToPlayer(static_cast<std::uint32_t>(target) - GetTotalPlayerExp(), false);
    MarkAllTitlesAsSeen();
}

void QDZProgressionManager::ResetAllProgression() {
    playerLevel = 1;
    exp = 0;
    titleId = 0;
    titleGender = KRTGender::Unknown;
    numWinsForCurrentDay = 0;
    newLevelGained = false;
    lastFirstWinOfTheDayTime = DateTime::kMinValue;
    ClearProgressionDeltaQueue();
}

void QDZProgressionManager::DoFirstUpdate() {
    hasBeenInitialized = true;
    if (pendingRestoreLevel.empty() || !HasTables()) return;
    AttemptProgressionRestore(std::exchange(pendingRestoreLevel, ""), std::exchange(pendingRestoreHash, ""));
}

void QDZProgressionManager::LoadMyData(KRTIStorageReader& argReader) {
    playerLevel = std::max(argReader.GetUInt("Progression_Level", 1), 1u);
    exp = argReader.GetUInt("Progression_Exp", 0);
    titleId = argReader.GetInt("Progression_Title_ID", 0);
    const int gender = argReader.GetInt("Progression_Title_Gender", 0);
    titleGender = gender == 1 || gender == 2 ? static_cast<KRTGender>(gender) : KRTGender::Unknown;
    if (const std::string ids = argReader.GetString("PROGRESSION_NEW_TITLES", ""); !ids.empty()) {
        newTitleIds = ReadIds(ids);
    }
    titleId = NewestTitleUnlessChosen();
    lastFirstWinOfTheDayTime = argReader.GetDateTime("LastFirstWinOfTheDayTime", DateTime::kMinValue);
    const int wins = argReader.GetInt("numWinsForCurrentDay", 0);
    numWinsForCurrentDay = QualifiesForFirstWinOfTheDay() ? 0 : wins;
}

void QDZProgressionManager::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetUInt("Progression_Level", playerLevel);
    argWriter.SetUInt("Progression_Exp", exp);
    argWriter.SetInt("Progression_Title_ID", TitleAfterAllAwards());  // queued awards are not shown in the next session
    argWriter.SetInt("Progression_Title_Gender", static_cast<int>(titleGender));
    argWriter.SetString("PROGRESSION_NEW_TITLES", WriteIds(newTitleIds));
    argWriter.SetDateTime("LastFirstWinOfTheDayTime", lastFirstWinOfTheDayTime);
    argWriter.SetInt("numWinsForCurrentDay", numWinsForCurrentDay);
}

}  // namespace QDZ
