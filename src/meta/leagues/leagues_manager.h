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

// A seat of a finished game, as the leagues see it. The human's is the first.
class QDZILeaguesPlayer {
public:
    virtual ~QDZILeaguesPlayer() = default;
    virtual int GetTotalScore() const = 0;
    virtual bool IsHumanPlayer() const = 0;
};
using LeaguesSeats = std::span<const QDZILeaguesPlayer* const>;

// The leagues that the player climbs: in each the player meets others, all of them played by bots, wins and loses
// points by every game, and goes on to the next league with enough of them. The others move on as well, also while the
// player is away. Updated before the game's controller.
class QDZLeaguesManager : public KRTSingletonManagerBehaviour<QDZLeaguesManager> {
public:
    static bool IsLeaguesEnabled() { return instance && instance->IsLeaguesAvailable(); }
    virtual bool IsLeaguesAvailable() const { return true; }

    std::unique_ptr<QDZILeaguesUI> uiManager;
    const QDZLeaguesConfiguration& Configuration() const { return leaguesConfiguration; }

    // --- The player's league; leagues count from 0 ---
    int GetCurrentLeagueTier() const { return humanPlayerCurrentLeagueTier; }
    int GetPreviousLeagueTier() const { return std::max(humanPlayerCurrentLeagueTier - 1, 0); }
    int GetLastSeenLeagueTier() const;  // the one before until a promotion has been shown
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

    // --- Who is in it ---
    LeaguesParticipant GetHumanPlayerParticipantData() const { return humanPlayerParticipantData; }
    const LeaguesParticipants& GetActiveParticipants() const { return sortedParticipantsInTier; }  // best first
    LeaguesParticipant GetActiveParticipant(int argPosition) const;                                // from 1; or null
    // Of the next or current game: the human first.
    LeaguesParticipant GetActiveLeaguesPlayer(int argIndex) const;  // or null
    LeaguesParticipants GetActiveOpponentParticipants() const;
    LeaguesBotParameters GetBotsForNewGame() { return GetRandomBotParameters(NumPlayersPerGame() - 1); }
    std::shared_ptr<const Sprite> GetAvatarForUniqueBotId(int argId) const;  // or null
    bool ShouldPromote(const QDZLeaguesParticipantData& argParticipant) const;

    // --- Games ---
    virtual bool IsLeaguesGameActive() const = 0;  // dealt, and not complete
    virtual bool IsCurrentDealLeaguesGame() const = 0;
    virtual void DealNextLeaguesGame() = 0;
    virtual void ResumeGame() {}
    virtual bool CanForfeitLeaguesGame() const { return false; }
    virtual void ForfeitLeaguesGame() {}
    int GetPointsForPlayer(const QDZILeaguesPlayer& argPlayer, LeaguesSeats argPlayers) const;  // of a finished game
    int GetPointsForGameResultPlacement(int argPlacement) const;                                // from 0
    void OnEndGameFlowFinishedForLeaguesDeal();  // the results have been seen: on to the hub

    // --- What the hub does ---
    // What has changed counts as seen.
    void UpdatePreviousPoints();
    void UpdatePreviousRanks();
    void RefreshIsPromoting();
    void CheckForMissedPromotionFlow();
    void UpdateLeaguesPromotionDataAndDisplayPopup();
    void ShowLeaguesInfoPopupIfNeeded();  // once in a player's life
    virtual void ShowAvatarSelectorView() {}
    void PlayAudio(LeaguesAudioType argType) const;
    // The sound for the first, second ... of several; past the last one none, or the last one again.
    void PlayAudioIndex(LeaguesAudioType argType, int argIndex, bool argRepeatLastElement) const;
    virtual void LogLeaguesHubUIShown() const;
    virtual void LogLeaguesFTUEShown() const;
    virtual void LogLeaguesPromoted() const;
    virtual void LogDismissLeaguesPromotedPopup() const;

    // --- Others ---
    virtual void PopulateTreasureDataParameters(Json& argParameters) const;
    // Takes up a league that support has sent the player by a link; nothing happens for any other link.
    virtual void AttemptRestoreFromUrl(const std::string& argLaunchUrl);
    bool ShouldShowAdForDeal() { return !std::exchange(willDisableNextAdDueToRestore, false); }

    void DoFirstUpdate() override;
    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

protected:
    virtual std::string GetUsersCurrentName() const = 0;
    virtual std::shared_ptr<const Sprite> GetUsersCurrAvatar() const = 0;
    virtual LeaguesBotParameters GetRandomBotParameters(int argCount);

    // Fills the open seats from the lists, the first one first, with nobody who is invalidated.
    virtual void AssignLeaguesPlayers(LeaguesParticipants& argNewPlayers, std::array<LeaguesParticipants, 2> argLists,
                                      const LeaguesParticipants& argInvalidated);
    virtual LeaguesParticipants GetRankedLeaguesPlayersByTotalScores(LeaguesSeats argPlayers) const;
    virtual int GetPlacementByPlayerFromRankedLeaguesPlayers(const LeaguesParticipant& argPlayer,
                                                             const LeaguesParticipants& argRanked) const;
    void UpdateLeaguesPointsForGameResult(LeaguesSeats argPlayers);
    void OnLeaguesGameCompleted();  // after the points, or after a forfeit without any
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

    // --- Who is in the league ---
    LeaguesParticipant GenerateHumanParticipant() const;
    void GenerateNewActiveParticipantsForTierPromotion();
    LeaguesParticipants GetNewOrderedLeaguesParticipants(const LeaguesParticipants& argShouldPromote,
                                                         Definitions argUnseen);
    std::vector<int> GetPointDistributionForCurrentTier() const;
    Definitions GetUnseenBots() const;  // in any order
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
    void StartAnew();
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
    Definitions botsSeenByPlayer;          // left behind in lower leagues; they may come back
    Definitions botsPromotedSeenByPlayer;  // gone ahead, oldest first; one meets them again further up
    DateTime lastDailyBotProgressDate;     // the earliest date: never yet
    DateTime weeklyGrandMasterBotReplacementDate;
    int numGamesPlayedSinceLastDailyBotProgression = 0;
    int humanPlayerHighestRatingEarned = 0;
    bool autoShowLeaguesInfoPopup = true;

    bool willDisableNextAdDueToRestore = false;
    bool hasBeenInitialized = false;
    std::string pendingRestoreTier, pendingRestoreHash;  // of a link from before the first update
};

}  // namespace QDZ
