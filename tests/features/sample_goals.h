#pragma once

#include "features/dailygoals/goals_manager.h"
#include "platform/draw/sprite.h"
#include "platform/files/asset_folder.h"

#include <map>

namespace QDZ {

// The values that a small sample game has counted since its last deal.
struct SampleGame {
    static inline std::map<std::string, int> counted;
    static inline int gamesWon = 0;
};

// A statistic of a goal that follows one of these values.
class SampleStat : public QDZGoalStatInt {
public:
    explicit SampleStat(std::string argName) : name(std::move(argName)) {}
    std::unique_ptr<QDZGoalStatBase> Clone() const override { return std::make_unique<SampleStat>(*this); }
    void ReadConfig(ConfigReader& argReader) override {
        QDZGoalStatInt::ReadConfig(argReader);
        argReader.Read("picture", picture);
    }
    bool HasImage() const override { return !picture.empty(); }
    std::shared_ptr<const Sprite> GetImage() override { return pictures::Find(picture); }

    bool Evaluate(const QDZGoalTrigger* argTrigger) override {
        SetPendingValue(SampleGame::counted[name]);
        return QDZGoalStatInt::Evaluate(argTrigger);
    }

private:
    std::string name, picture;
};

// A manager with daily goals, for tests and the gallery.
class SampleGoalsManager : public QDZGoalsManager {
public:
    explicit SampleGoalsManager(bool argHasStarGoal = false) {
        starGoalEnabled = argHasStarGoal;
        QDZGoalLibrary::StatFactories stats{{"wins", [] { return std::make_unique<QDZGoalStatWinCount>(); }}};
        for (const char* name : {"rounds", "points", "doubles", "draws"}) {
            stats[name] = [name] { return std::make_unique<SampleStat>(name); };
        }
        const std::string error = goalLibrary.ReadFile(Resources().Find("config/sample_goals"), stats);
        if (!error.empty()) KRTLogger::LogError(error);
        audioHooks = KRTAudioHookTable::Load<QDZGoalAudioHooks>("config/goal_sounds");
    }

    // Plays a game that ends with these values, and awards the goals achieved by it.
    void Play(std::map<std::string, int> argCounts, bool argIsWon) {
        PlayGame(std::move(argCounts), argIsWon);
        ProcessCompletedGoals();
    }
    void PlayGame(std::map<std::string, int> argCounts, bool argIsWon) {
        SampleGame::counted.clear();
        EvaluateGoals(&kDealt);
        SampleGame::counted = std::move(argCounts);
        EvaluateGoals(nullptr);
        if (argIsWon) {
            ++SampleGame::gamesWon;
            EvaluateGoals(&kWon);
        } else {
            EvaluateGoals(&kLost);
        }
        SampleGame::counted.clear();
    }

    bool isBadged = false;
    bool isGameInProgress = false;

    bool IsGameInProgress() const override { return isGameInProgress; }
    void SetGoalsButtonBadged(bool argIsBadged) override { isBadged = argIsBadged; }

protected:
    std::vector<std::int32_t> GetNotificationRequestCodes() const override { return {21, 22, 23, 24, 25}; }
    bool IsCurrentGameValidForDealDescription(const QDZDealDescription*) const override { return true; }
    void DealGameForDealDescription(const QDZDealDescription*) override { isGameInProgress = true; }
    int GetNumberOfGamesWon() const override { return SampleGame::gamesWon; }

private:
    static inline const QDZGoalTriggerGameDealt kDealt;
    static inline const QDZGoalTriggerGameWon kWon;
    static inline const QDZGoalTriggerGameLost kLost;
};

}  // namespace QDZ
