#pragma once

#include "app/singleton.h"
#include "foundation/json.h"
#include "meta/leagues/leagues_audio.h"
#include "meta/leagues/leagues_configuration.h"
#include "meta/leagues/leagues_participant_data.h"
#include "meta/leagues/leagues_ui.h"

#include <array>
#include <span>

namespace QDZ {

// A player in a finished game. The human player is always the first.
class QDZILeaguesPlayer {
public:
    virtual ~QDZILeaguesPlayer() = default;
    virtual int GetTotalScore() const = 0;
    virtual bool IsHumanPlayer() const = 0;
};
using LeaguesSeats = std::span<const QDZILeaguesPlayer* const>;

// Manages the leagues. In each league, the player competes with bots, wins or loses points in every game, and is
// promoted with enough points. The bots also gain points and are promoted, even while the player is away. Updated
// before the game's controller.
class QDZLeaguesManager : public KRTSingletonManagerBehaviour<QDZLeaguesManager> {
public:
    static bool IsLeaguesEnabled() { return instance && instance->IsLeaguesAvailable(); }
    virtual bool IsLeaguesAvailable() const { return true; }

    std::unique_ptr<QDZILeaguesUI> uiManager;
    const QDZLeaguesConfiguration& Configuration() const { return leaguesConfiguration; }

    // --- The player's league; leagues count from 0 ---
    int GetCurrentLeagueTier() const { return humanPlayerCurrentLeagueTier; }
    int GetPreviousLeagueTier() const { return std::max(humanPlayerCurrentLeagueTier - 1, 0); }
    int GetLastSeenLeagueTier() const;  // the previous one until the promotion has been shown
    const QDZLeaguesTierDefinition& GetTier(int argTier) const;
    std::string GetCurrentLeagueTierName() const;
    bool IsAtMaxLeagueTier() const { return IsTierMaxLeague(humanPlayerCurrentLeagueTier); }
    bool IsAtMinLeagueTier() const { return humanPlayerCurrentLeagueTier == 0; }
    bool IsTierMaxLeague(int argTier) const;
    int GetNumParticipantsInLeagueTier(int argTier) const { return IsTierMaxLeague(argTier) ? 20 : 10; }

    // --- Points ---
    int GetPlayerCurrentPoints() const { return humanPlayerParticipantData->currentPoints; }
    int GetPointsRequiredToReachTier(int argTier) const;
    int GetPreviousPointsToCompleteTier() const { return GetPointsRequiredToReachTier(humanPlayerCurrentLeagueTier); }
    int GetRequiredProgressForNextTier() const { return GetTier(humanPlayerCurrentLeagueTier).pointsToCompleteTier; }
    float GetPercentageProgressForNextTier() const;  // 0 to 1
    std::string GetProgressForNextTierFormattedText() const;
    int GetPlayersHighestEarnedRating() const { return humanPlayerHighestRatingEarned; }
    void ResetPlayersHighestEarnedRating() { humanPlayerHighestRatingEarned = 0; }
    std::string GetPlayerHighestEarnedTierName() const;

    // --- Participants ---
    LeaguesParticipant GetHumanPlayerParticipantData() const { return humanPlayerParticipantData; }
    const LeaguesParticipants& GetActiveParticipants() const { return sortedParticipantsInTier; }  // best first
    LeaguesParticipant GetActiveParticipant(int argPosition) const;  // counted from 1; null if there is none
    // The players of the current or next game. The human player is the first.
    LeaguesParticipant GetActiveLeaguesPlayer(int argIndex) const;  // null if there is none
    LeaguesParticipants GetActiveOpponentParticipants() const;
    LeaguesBotParameters GetBotsForNewGame() { return GetRandomBotParameters(NumPlayersPerGame() - 1); }
    std::shared_ptr<const Sprite> GetAvatarForUniqueBotId(int argId) const;  // null if there is none
    bool ShouldPromote(const QDZLeaguesParticipantData& argParticipant) const;
    void PromoteBots();  // promotes all bots with enough points, and replaces them by others
    void MarkBotUpdateAsHavingHappenedToday() { lastDailyBotProgressDate = Today(); }

    // --- Games ---
    virtual bool IsLeaguesGameActive() const = 0;  // from the deal until the game is complete
    virtual bool IsCurrentDealLeaguesGame() const = 0;
    virtual void DealNextLeaguesGame() = 0;
    virtual void ResumeGame() {}
    virtual bool CanForfeitLeaguesGame() const { return false; }
    virtual void ForfeitLeaguesGame() {}
    int GetPointsForPlayer(const QDZILeaguesPlayer& argPlayer, LeaguesSeats argPlayers) const;  // of a finished game
    int GetPointsForGameResultPlacement(int argPlacement) const;                                // counted from 0
    void OnEndGameFlowFinishedForLeaguesDeal();  // called after the results have been shown; opens the hub

    // --- Functions for the hub ---
    // The first three mark the latest changes as seen.
    void UpdatePreviousPoints();
    void UpdatePreviousRanks();
    void RefreshIsPromoting();
    void CheckForMissedPromotionFlow();
    void UpdateLeaguesPromotionDataAndDisplayPopup();
    void ShowLeaguesInfoPopupIfNeeded();  // only once for each player
    virtual void ShowAvatarSelectorView() {}
    void PlayAudio(LeaguesAudioType argType) const;
    // Plays the sound with this index. After the last one, plays nothing or repeats the last one.
    void PlayAudioIndex(LeaguesAudioType argType, int argIndex, bool argRepeatLastElement) const;
    virtual void LogLeaguesHubUIShown() const;
    virtual void LogLeaguesFTUEShown() const;
    virtual void LogLeaguesPromoted() const;
    virtual void LogDismissLeaguesPromotedPopup() const;

    // --- Others ---
    virtual void PopulateTreasureDataParameters(Json& argParameters) const;
    // Restores the player's league from a signed link sent by support, if it is higher than the current one. Other
    // links are ignored.
    virtual void AttemptRestoreFromUrl(const std::string& argLaunchUrl);
    // Returns false once after such a restore.
    bool ShouldShowAdForDeal() { return !std::exchange(willDisableNextAdDueToRestore, false); }

    void DoFirstUpdate() override;
    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

protected:
    virtual std::string GetUsersCurrentName() const = 0;
    virtual std::shared_ptr<const Sprite> GetUsersCurrAvatar() const = 0;
    virtual LeaguesBotParameters GetRandomBotParameters(int argCount);

    // Fills the empty seats at random from the first list, then from the second, except with participants in
    // argInvalidated.
    virtual void AssignLeaguesPlayers(LeaguesParticipants& argNewPlayers, std::array<LeaguesParticipants, 2> argLists,
                                      const LeaguesParticipants& argInvalidated);
    virtual LeaguesParticipants GetRankedLeaguesPlayersByTotalScores(LeaguesSeats argPlayers) const;
    virtual int GetPlacementByPlayerFromRankedLeaguesPlayers(const LeaguesParticipant& argPlayer,
                                                             const LeaguesParticipants& argRanked) const;
    void UpdateLeaguesPointsForGameResult(LeaguesSeats argPlayers);
    void OnLeaguesGameCompleted();  // called after the points are assigned, or after a forfeit without points
    virtual void PromoteLeaguesTier();
    virtual void LogPromoteLeaguesTier() const;

    QDZLeaguesConfiguration leaguesConfiguration;

private:
    using Definition = const QDZLeaguesParticipantDefinition*;
    using Definitions = std::vector<Definition>;

    int NumPlayersPerGame() const { return leaguesConfiguration.numPlayersPerLeagueGame; }
    int NumParticipants() const { return GetNumParticipantsInLeagueTier(humanPlayerCurrentLeagueTier); }
    int NumMissing() const { return NumParticipants() - static_cast<int>(sortedParticipantsInTier.size()); }

    // --- Standings ---
    void UpdateRanking();
    void SetPoints(QDZLeaguesParticipantData& argParticipant, int argPoints);
    void AssignPointsToParticipant(QDZLeaguesParticipantData& argParticipant, int argPlacement);
    void UpdateHumanPlayerHighestRatingIfNeeded();

    // --- Participants ---
    LeaguesParticipant GenerateHumanParticipant() const;
    void GenerateNewActiveParticipantsForTierPromotion();
    LeaguesParticipants GetNewOrderedLeaguesParticipants(const LeaguesParticipants& argShouldPromote,
                                                         Definitions argUnseen);
    std::vector<int> GetPointDistributionForCurrentTier() const;
    Definitions GetUnseenBots() const;
    void AddSeenBots();
    void UpdateShouldPromoteBots();
    void AddBotsToLeaguesParticipantsUntilFull();
    void ChooseNextPlayers();
    bool IsIdealPlayerForNextGame(const QDZLeaguesParticipantData& argBot) const;
    bool IsActivePlayer(const QDZLeaguesParticipantData& argBot) const;

    // --- Days ---
    static DateTime Today();
    void UpdateDailyBotProgressIfNeeded();
    void SimulateDailyBotProgressGame();
    void CheckForWeeklyGrandMasterTierBotReplacement();
    void ScheduleWeeklyGrandMasterBotReplacement();

    // --- Saved state ---
    void ResetToFirstTier();
    void LoadAllParticipantData(KRTIStorageReader& argReader);
    void LoadParticipantsInTier(KRTIStorageReader& argReader);
    void LoadActivePlayers(KRTIStorageReader& argReader);
    Definitions LoadDefinitions(KRTIStorageReader& argReader, const std::string& argCountKey,
                                const std::string& argListKey) const;
    void RepairLoadedData();
    void AttemptLeaguesRestore(const std::string& argTierText, const std::string& argHash);

    int humanPlayerCurrentLeagueTier = 0;
    LeaguesParticipant humanPlayerParticipantData = std::make_shared<QDZLeaguesParticipantData>();
    LeaguesParticipants sortedParticipantsInTier;
    LeaguesParticipants activeLeaguesPlayers;
    Definitions botsSeenByPlayer;          // left in lower leagues, or replaced; they may return
    Definitions botsPromotedSeenByPlayer;  // promoted before the player, oldest first; they may return
    DateTime lastDailyBotProgressDate;     // DateTime::kMinValue before the first game
    DateTime weeklyGrandMasterBotReplacementDate;
    int numGamesPlayedSinceLastDailyBotProgression = 0;
    int humanPlayerHighestRatingEarned = 0;
    bool autoShowLeaguesInfoPopup = true;

    bool willDisableNextAdDueToRestore = false;
    bool hasBeenInitialized = false;
    std::string pendingRestoreTier, pendingRestoreHash;  // from a link that arrived before the first update
};

}  // namespace QDZ
