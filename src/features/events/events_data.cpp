#include "features/events/events_data.h"

#include "features/events/objective_display.h"
#include "foundation/config_reader.h"
#include "foundation/logger.h"
#include "platform/files/asset_folder.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <sstream>

namespace QDZ {

namespace {

using Data = QDZWeeklyEventsData;
using Badge = QDZWeeklyEventBadgeStatus;

constexpr std::array kBadgeNames{"NONE", "FirstBadge", "SecondBadge", "ThirdBadge", "FourthBadge", "FifthBadge"};

template <typename Item>
const Item* At(const std::vector<Item>& argItems, int argIndex) {
    const auto index = static_cast<std::size_t>(argIndex);
    return argIndex >= 0 && index < argItems.size() ? &argItems[index] : nullptr;
}

// --- Reading ---

LocString ReadText(ConfigReader& argOwner, std::string_view argName) {
    std::string name;
    argOwner.Read(argName, name);
    const LocString text = LocString::FromName(name);
    if (!name.empty() && !text.IsValid()) argOwner.Refuse(argName, "\"" + name + "\" is not a known text");
    return text;
}

std::unique_ptr<const QDZObjectiveGoal> ReadGoal(ConfigReader& argGoal, const QDZGoalLibrary::StatFactories& argStats) {
    auto goal = std::make_unique<QDZObjectiveGoal>();
    QDZGoalLibrary::ReadGoal(argGoal, argStats, *goal);
    goal->trackedStatDisplayName = ReadText(argGoal, "tracks");
    std::string display = "description";
    argGoal.Read("display", display);
    goal->objectiveHeaderDisplaySO = QDZObjectiveHeaderDisplayBaseSO::Find(display);
    if (!goal->objectiveHeaderDisplaySO) argGoal.Refuse("display", "\"" + display + "\" is not known");
    argGoal.Read("needsMetadata", goal->requiresMetadata);
    ConfigReader limits = argGoal.Object("limits");
    limits.Read("xMin", goal->statConstraints.statValueMin);
    limits.Read("xMax", goal->statConstraints.statValueMax);
    limits.Read("yMin", goal->statConstraints.secondaryValueMin);
    limits.Read("yMax", goal->statConstraints.secondaryValueMax);
    limits.Read("mayBeEqual", goal->statConstraints.allowSameValues);
    return goal;
}

std::vector<QDZDealObjective> ReadObjectives(ConfigReader& argType, std::string_view argName, const Data& argData) {
    const int type = argData.GetObjectiveTypeCount();
    const bool isTutorial = argName == "tutorial";
    std::vector<QDZDealObjective> objectives;
    argType.ForEach(argName, [&](ConfigReader& argDeal) {
        QDZDealObjective objective;
        argDeal.Read("deal", objective.dealNumber);
        argDeal.Read("goal", objective.goalId);
        argDeal.Read("x", objective.statValue);
        argDeal.Read("y", objective.statSecondaryValue);
        argDeal.Read("text", objective.statStringValue);
        if (const QDZObjectiveGoal* goal = argData.GetObjectiveGoalFromGoalID(objective.goalId)) {
            const bool isDescribed = argData.HasMetadata(objective.dealNumber, type);
            const std::string metadata = isDescribed ? argData.GetMetadata(objective.dealNumber, type) : std::string();
            std::string fault =
                goal->UpdateStatValues(objective.statValue, objective.statSecondaryValue, objective.statStringValue,
                                       objective.dealNumber, type, isTutorial, metadata);
            if (fault.empty())
                fault = goal->ValidateStatValues(objective.statValue, objective.statSecondaryValue,
                                                 objective.statStringValue, type, isTutorial, metadata);
            if (!fault.empty()) argDeal.Refuse("deal", fault);
        } else {
            argDeal.Refuse("goal", "there is no such goal");
        }
        objective.name = objective.ToString();
        objectives.push_back(std::move(objective));
    });
    return objectives;
}

void ReadMapTheme(ConfigReader argTheme, QDZEventMapTheme& argResult) {
    QDZEventMapTheme& to = argResult;
    argTheme.Read("background", to.mapBackground);
    for (const auto& [name, color] : std::initializer_list<std::pair<const char*, Color&>>{
             {"ground", to.mapBackgroundColor},
             {"path", to.mapPathColor},
             {"pathWalked", to.mapPathFilledColor},
             {"start", to.StartColor},
             {"level", to.nodeBaseColor},
             {"levelDark", to.nodeDarkColor},
             {"levelRing", to.nodeOuterCircleColor},
             {"levelOutline", to.nodeOutlineColor},
             {"levelOutlineDone", to.nodeOutlineFilledColor},
             {"picture", to.decorationNodeCenterColor},
             {"pictureIconLocked", to.decorationNodeIconLockedColor},
             {"pictureIcon", to.decorationNodeIconUnlockedColor},
             {"pictureBack", to.decorationCardBackColor},
             {"pictureBackOutline", to.decorationCardBackOutlineColor},
             {"pictureLight", to.decorationHighLightColor},
             {"subheader", to.subheaderColor},
             {"divider", to.dividerColor},
             {"progress", to.progressionColor},
             {"button", to.buttonColor}}) {
        argTheme.Read(name, color);
    }
}

QDZWeeklyEventDefinition ReadEvent(ConfigReader& argEvent, const QDZEventMapTheme& argTheme) {
    QDZWeeklyEventDefinition event;
    event.locationName = ReadText(argEvent, "place");
    event.mapTheme = argTheme;
    ReadMapTheme(argEvent.Object("map"), event.mapTheme);
    QDZWeeklyEventResources& resources = event.eventResources;
    argEvent.Read("badge", resources.badge);
    argEvent.Read("badgeGrey", resources.grayscaleBadge);
    argEvent.Read("marker", resources.marker);
    resources.decorations = argEvent.Take("pictures").Texts();
    argEvent.Read("badgeOfOld", event.travelBadge);
    if (argEvent.Has("header")) {
        QDZObjectiveHeaderTheme header;
        ConfigReader reader = argEvent.Object("header");
        reader.Read("left", header.left);
        reader.Read("right", header.right);
        reader.Read("color", header.color);
        event.headerTheme = std::make_shared<QDZObjectiveHeaderTheme>(std::move(header));
    }
    return event;
}

// The file defines the events by name, and lists the name of the event for each week. An event can be used for several
// weeks.
void ReadCalendar(ConfigReader& argFile, std::vector<QDZWeeklyEventDefinition>& argResult) {
    QDZEventMapTheme theme;
    ReadMapTheme(argFile.Object("map"), theme);
    std::map<std::string, QDZWeeklyEventDefinition, std::less<>> events;
    argFile.ForEach("events", [&](ConfigReader& argEvent) {
        std::string name;
        argEvent.Read("name", name);
        events.insert_or_assign(name, ReadEvent(argEvent, theme));
    });
    for (const std::string& name : argFile.Take("weeks").Texts()) {
        const auto found = events.find(name);
        if (found == events.end()) return argFile.Refuse("weeks", "there is no event \"" + name + "\"");
        argResult.push_back(found->second);
    }
}

void ReadBadges(ConfigReader& argFile, Data::BadgeNodeConfig& argResult) {
    argFile.ForEach("badges", [&](ConfigReader& argBadge) {
        Data::BadgeConfig& badge = argResult.badgeConfigs.emplace_back();
        badge.badgeStatus = static_cast<Badge>(argResult.badgeConfigs.size());
        argBadge.Read("frame", badge.border);
        argBadge.Read("shadow", badge.borderShadow);
        argBadge.Read("locked", badge.locked);
        argBadge.Read("pathFill", badge.pathFill);
        argBadge.Read("color", badge.badgeColor);
        argBadge.Read("yearColor", badge.yearColor);
        argBadge.Read("tints", badge.badgeRecolorMode,
                      {{"nothing", Data::BadgeRecolorMode::NoRecolor},
                       {"locked", Data::BadgeRecolorMode::RecolorLocked},
                       {"unlocked", Data::BadgeRecolorMode::RecolorUnlocked},
                       {"both", Data::BadgeRecolorMode::RecolorBoth}});
        argBadge.Read("tintsFrame", badge.shouldRecolorBorder);
    });
    ConfigReader moment = argFile.Object("badgeEarned");
    moment.Read("dimmerFadeIn", argResult.dimmerFadeInDuration);
    moment.Read("fadeIn", argResult.badgeFadeInDuration);
    moment.Read("appear", argResult.badgeAppearDuration);
    moment.Read("hold", argResult.holdDuration);
    moment.Read("move", argResult.moveToTabDuration);
    moment.Read("fadeOut", argResult.badgeFadeOutDuration);
    moment.Read("dimmerAlpha", argResult.dimmerAlpha);
    moment.Read("elasticity", argResult.appearTweenElasticity);
    moment.Read("smallest", argResult.minimumBadgeScale);
}

}  // namespace

std::string Data::ReadFile(const std::string& argPath, const QDZGoalLibrary::StatFactories& argStats) {
    QDZWeeklyEventsData read;
    const std::string error = ReadConfigFile(argPath, [&](ConfigReader& argFile) {
        argFile.ForEach(
            "goals", [&](ConfigReader& argGoal) { read.objectiveGoalsLibrary.push_back(ReadGoal(argGoal, argStats)); });
        read.dealMetadataFilePaths = argFile.Take("metadata").Texts();
        read.LoadDealMetadata();
        argFile.ForEach("objectives", [&](ConfigReader& argType) {
            read.allEventObjectives.push_back({.tutorialDealObjectives = ReadObjectives(argType, "tutorial", read),
                                               .allDealObjectives = ReadObjectives(argType, "all", read),
                                               .easyDealObjectives = ReadObjectives(argType, "easy", read)});
        });
        ReadCalendar(argFile, read.eventDefinitions);
        ReadBadges(argFile, read.sagaMapBadgeNodeConfig);
    });
    if (error.empty()) *this = std::move(read);
    return error;
}

// --- Objectives ---

const QDZWeeklyEventsObjectives* Data::GetEventObjectives(int argObjectiveType) const {
    const auto* found = At(allEventObjectives, argObjectiveType);
    if (!found) KRTLogger::LogError("GetEventObjectives() failed because allEventObjectives is null.");
    return found;
}

const QDZObjectiveGoal* Data::GetObjectiveGoalFromGoalID(int argGoalId) const {
    if (argGoalId < 0) return nullptr;
    const auto found = std::ranges::find_if(objectiveGoalsLibrary,
                                            [&](const auto& goal) { return goal && goal->goalID == argGoalId; });
    return found == objectiveGoalsLibrary.end() ? nullptr : found->get();
}

// --- Metadata of deals ---

void Data::LoadDealMetadata() {
    dealMetadata.clear();
    for (const std::string& path : dealMetadataFilePaths) {
        std::map<int, std::string>& texts = dealMetadata.emplace_back();  // stays empty if the file is missing
        const auto file = Resources().Load<RawAsset>(path);
        if (!file) continue;
        std::istringstream lines(file->content);
        for (std::string line; std::getline(lines, line);) {
            const std::string_view number = std::string_view(line).substr(0, line.find('\t'));
            int deal = 0;
            const auto [end, problem] = std::from_chars(number.data(), number.data() + number.size(), deal);
            if (number.size() == line.size() || problem != std::errc() || end != number.data() + number.size())
                continue;
            const std::string_view rest = std::string_view(line).substr(number.size() + 1);
            texts.insert_or_assign(deal, std::string(rest.substr(0, rest.find('\t'))));
        }
    }
}

bool Data::HasMetadata(int argDealNumber, int argObjectiveType) const {
    const auto* texts = At(dealMetadata, argObjectiveType);
    return texts && texts->contains(argDealNumber);
}

std::string Data::GetMetadata(int argDealNumber, int argObjectiveType) const {
    if (HasMetadata(argDealNumber, argObjectiveType)) return At(dealMetadata, argObjectiveType)->at(argDealNumber);
    KRTLogger::LogErrorFormat("Deal metadata not found for deal number {0} and deal type {1}", argDealNumber,
                              argObjectiveType);
    return {};
}

// --- Looks of badges ---

const Data::BadgeConfig* Data::GetBadgeConfigForBadgeStatus(BadgeStatus argStatus) const {
    const auto& configs = GetSagaMapBadgeNodeConfig().badgeConfigs;
    const auto found = std::ranges::find(configs, argStatus, &BadgeConfig::badgeStatus);
    if (found != configs.end()) return &*found;
    if (argStatus != Badge::NONE) {
        KRTLogger::LogErrorFormat(
            "Badge Config could not be found for badge status: {0}. Did you forget to assign it in the inspector?",
            kBadgeNames[static_cast<std::size_t>(argStatus)]);
    }
    return nullptr;
}

const Data::BadgeConfig* Data::GetBadgeConfigOr(BadgeStatus argStatus, BadgeStatus argOtherwise) const {
    const BadgeConfig* config = GetBadgeConfigForBadgeStatus(argStatus);
    return config || argStatus == argOtherwise ? config : GetBadgeConfigForBadgeStatus(argOtherwise);
}

Data::BadgeSprite Data::FindBadgeSprite(BadgeStatus argStatus, std::string BadgeConfig::*argPicture,
                                        BadgeStatus argOtherwise) const {
    const BadgeConfig* config = GetBadgeConfigOr(argStatus, argOtherwise);
    return config && !(config->*argPicture).empty() ? pictures::Find(config->*argPicture) : nullptr;
}

Data::BadgeSprite Data::GetBadgeBorderSpriteForStatus(BadgeStatus argStatus) const {
    return FindBadgeSprite(argStatus, &BadgeConfig::border, Badge::FirstBadge);
}
Data::BadgeSprite Data::GetBadgeBorderShadowForStatus(BadgeStatus argStatus) const {
    return FindBadgeSprite(argStatus, &BadgeConfig::borderShadow, Badge::FirstBadge);
}
Data::BadgeSprite Data::GetBadgeLockedImageForStatus(BadgeStatus argStatus) const {
    return FindBadgeSprite(argStatus, &BadgeConfig::locked, Badge::FirstBadge);
}
Data::BadgeSprite Data::GetBadgePathFillOutlineForStatus(BadgeStatus argStatus) const {
    return FindBadgeSprite(argStatus, &BadgeConfig::pathFill, Badge::FifthBadge);
}

bool Data::ShouldRecolorBadge(BadgeStatus argStatus, bool argIsLocked) const {
    const BadgeConfig* config = GetBadgeConfigForBadgeStatus(argStatus);
    if (!config) return false;
    const BadgeRecolorMode wanted = argIsLocked ? BadgeRecolorMode::RecolorLocked : BadgeRecolorMode::RecolorUnlocked;
    return config->badgeRecolorMode == BadgeRecolorMode::RecolorBoth || config->badgeRecolorMode == wanted;
}

bool Data::ShouldRecolorBorder(BadgeStatus argStatus) const {
    const BadgeConfig* config = GetBadgeConfigForBadgeStatus(argStatus);
    return config && config->shouldRecolorBorder;
}

Color Data::GetBadgeColorForStatus(BadgeStatus argStatus, bool argIsLocked) const {
    return ShouldRecolorBadge(argStatus, argIsLocked) ? GetBadgeConfigForBadgeStatus(argStatus)->badgeColor : Color();
}

Color Data::GetBorderColorForStatus(BadgeStatus argStatus) const {
    return ShouldRecolorBorder(argStatus) ? GetBadgeConfigForBadgeStatus(argStatus)->badgeColor : Color();
}

Color Data::GetYearColorForStatus(BadgeStatus argStatus) const {
    const BadgeConfig* config = GetBadgeConfigOr(argStatus, Badge::FirstBadge);
    return config ? config->yearColor : Color();
}

}  // namespace QDZ
