#pragma once

#include "features/events/deal_objective.h"
#include "features/events/event_definition.h"
#include "features/goals/goal_library.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace QDZ {

// The deals of one kind of objective.
struct QDZWeeklyEventsObjectives {
    std::vector<QDZDealObjective> tutorialDealObjectives;  // of the first event, in order
    std::vector<QDZDealObjective> allDealObjectives;       // of all others: each week has a part of its own
    std::vector<QDZDealObjective> easyDealObjectives;      // for those who have failed twice
};

// Everything about a game's events that a designer decides: where each week leads, and what its deals ask for.
class QDZWeeklyEventsData {
public:
    enum class BadgeRecolorMode { NoRecolor, RecolorLocked, RecolorUnlocked, RecolorBoth };

    struct BadgeConfig {
        QDZWeeklyEventBadgeStatus badgeStatus = QDZWeeklyEventBadgeStatus::FirstBadge;
        std::string border, pathFill, locked, borderShadow;
        Color badgeColor;
        Color yearColor;  // on the frame's plate
        BadgeRecolorMode badgeRecolorMode = BadgeRecolorMode::NoRecolor;
        bool shouldRecolorBorder = false;
    };

    // The moment in which a badge is earned, in seconds.
    struct BadgeNodeConfig {
        std::vector<BadgeConfig> badgeConfigs;
        float dimmerFadeInDuration = 0.15f;
        float badgeFadeInDuration = 0.3f;
        float badgeAppearDuration = 0.6f;
        float holdDuration = 1.35f;
        float moveToTabDuration = 0.6f;
        float badgeFadeOutDuration = 0.3f;
        float dimmerAlpha = 0.7f;
        float appearTweenElasticity = 2.0f;
        float minimumBadgeScale = 0.05f;
    };

    using BadgeStatus = QDZWeeklyEventBadgeStatus;
    using BadgeSprite = std::shared_ptr<const Sprite>;

    QDZWeeklyEventsData() = default;
    QDZWeeklyEventsData(QDZWeeklyEventsData&&) = default;
    QDZWeeklyEventsData& operator=(QDZWeeklyEventsData&&) = default;
    virtual ~QDZWeeklyEventsData() = default;

    // Answers what is wrong with the file, empty where all is well; then alone it is taken over.
    std::string ReadFile(const std::string& argPath, const QDZGoalLibrary::StatFactories& argStats);

    // --- Objectives, by their type. What is missing or empty is reported, and null ---
    virtual const QDZWeeklyEventsObjectives* GetEventObjectives(int argObjectiveType) const;
    int GetObjectiveTypeCount() const { return static_cast<int>(allEventObjectives.size()); }
    const QDZObjectiveGoal* GetObjectiveGoalFromGoalID(int argGoalId) const;

    // --- What else is known of a deal: files with a line for each, its number, a tab and a text ---
    virtual void LoadDealMetadata();
    virtual bool HasMetadata(int argDealNumber, int argObjectiveType) const;
    virtual std::string GetMetadata(int argDealNumber, int argObjectiveType) const;

    // --- How a badge looks, by its rank ---
    virtual const BadgeNodeConfig& GetSagaMapBadgeNodeConfig() const { return sagaMapBadgeNodeConfig; }
    BadgeSprite GetBadgeBorderSpriteForStatus(BadgeStatus argStatus) const;
    BadgeSprite GetBadgeBorderShadowForStatus(BadgeStatus argStatus) const;
    BadgeSprite GetBadgeLockedImageForStatus(BadgeStatus argStatus) const;
    BadgeSprite GetBadgePathFillOutlineForStatus(BadgeStatus argStatus) const;
    bool ShouldRecolorBadge(BadgeStatus argStatus, bool argIsLocked) const;
    bool ShouldRecolorBorder(BadgeStatus argStatus) const;
    Color GetBadgeColorForStatus(BadgeStatus argStatus, bool argIsLocked) const;
    Color GetBorderColorForStatus(BadgeStatus argStatus) const;
    Color GetYearColorForStatus(BadgeStatus argStatus) const;

    std::vector<QDZWeeklyEventDefinition> eventDefinitions;  // one for each week of a year
    std::vector<std::unique_ptr<const QDZObjectiveGoal>> objectiveGoalsLibrary;
    std::vector<QDZWeeklyEventsObjectives> allEventObjectives;  // one for each type of objective
    std::vector<std::string> dealMetadataFilePaths;             // the same; resource names
    BadgeNodeConfig sagaMapBadgeNodeConfig;

private:
    const BadgeConfig* GetBadgeConfigForBadgeStatus(BadgeStatus argStatus) const;
    const BadgeConfig* GetBadgeConfigOr(BadgeStatus argStatus, BadgeStatus argOtherwise) const;
    BadgeSprite FindBadgeSprite(BadgeStatus argStatus, std::string BadgeConfig::*argPicture,
                                BadgeStatus argOtherwise) const;

    std::vector<std::map<int, std::string>> dealMetadata;  // by the number of the deal
};

}  // namespace QDZ
