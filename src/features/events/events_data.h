#pragma once

#include "features/events/deal_objective.h"
#include "features/events/event_definition.h"
#include "features/goals/goal_library.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace QDZ {

// The deals for one type of objectives.
struct QDZWeeklyEventsObjectives {
    std::vector<QDZDealObjective> tutorialDealObjectives;  // of the first event, in order
    std::vector<QDZDealObjective> allDealObjectives;       // for all other events; each week uses its own part
    std::vector<QDZDealObjective> easyDealObjectives;      // used after two failures
};

// The design data of a game's events: the location of each week, and the objectives of its deals.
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

    // The animation for an earned badge. Durations are in seconds.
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

    // Loads a file. If it has errors, returns an error message and keeps the old data, otherwise returns an empty text.
    std::string ReadFile(const std::string& argPath, const QDZGoalLibrary::StatFactories& argStats);

    // --- Objectives, by type; null if there are none ---
    virtual const QDZWeeklyEventsObjectives* GetEventObjectives(int argObjectiveType) const;
    int GetObjectiveTypeCount() const { return static_cast<int>(allEventObjectives.size()); }
    const QDZObjectiveGoal* GetObjectiveGoalFromGoalID(int argGoalId) const;

    // --- Metadata of deals. Each line of a file has the number of a deal, a tab and a text ---
    virtual void LoadDealMetadata();
    virtual bool HasMetadata(int argDealNumber, int argObjectiveType) const;
    virtual std::string GetMetadata(int argDealNumber, int argObjectiveType) const;

    // --- Looks of badges, by rank ---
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
    std::vector<std::string> dealMetadataFilePaths;             // resource names, one for each type of objective
    BadgeNodeConfig sagaMapBadgeNodeConfig;

private:
    const BadgeConfig* GetBadgeConfigForBadgeStatus(BadgeStatus argStatus) const;
    const BadgeConfig* GetBadgeConfigOr(BadgeStatus argStatus, BadgeStatus argOtherwise) const;
    BadgeSprite FindBadgeSprite(BadgeStatus argStatus, std::string BadgeConfig::*argPicture,
                                BadgeStatus argOtherwise) const;

    std::vector<std::map<int, std::string>> dealMetadata;  // by type of objective, then by deal number
};

}  // namespace QDZ
