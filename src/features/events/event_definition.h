#pragma once

#include "localization/loc_string.h"
#include "platform/draw/sprite.h"

#include <memory>
#include <string>
#include <vector>

namespace QDZ {

// The highest badge earned in a week.
enum class QDZWeeklyEventBadgeStatus { NONE, FirstBadge, SecondBadge, ThirdBadge, FourthBadge, FifthBadge };

// TRAVEL marks weeks from an earlier version of the events. They keep the badges of that time.
enum class QDZWeeklyEventType { TRAVEL = 1, HOLIDAY = 2 };

// The names of an event's pictures. Pictures are looked up when they are requested; a missing one is null. Here and in
// the themes below, "asia/badge" is the picture "badge" in the asset bundle "asia". It is loaded when it is requested,
// and freed soon after its last use. Names without a slash are those of the program's own pictures.
struct QDZWeeklyEventResources {
    using Sprites = std::vector<std::shared_ptr<const Sprite>>;

    std::shared_ptr<const Sprite> BadgeTexture() const;
    std::shared_ptr<const Sprite> GrayscaleBadgeTexture() const;
    bool GrayscaleBadgeTextureIsSet() const { return !grayscaleBadge.empty(); }
    // Returns the grey picture, if there is one, up to the second badge.
    std::shared_ptr<const Sprite> GetBadgeTextureForStatus(QDZWeeklyEventBadgeStatus argStatus) const;
    std::shared_ptr<const Sprite> MarkerSprite() const;
    Sprites GetDecorationRevealedTextures() const;
    std::shared_ptr<const Sprite> GetRevealedDecorationByIndex(int argIndex) const;

    std::string badge, grayscaleBadge;
    std::string marker = "map_marker";  // shows the player's place on the map
    std::vector<std::string> decorations;
};

// The colours of an event's map and of the screens around it.
struct QDZEventMapTheme {
    std::shared_ptr<const Sprite> MapBackgroundSprite() const;  // null if there is only a colour

    Color mapBackgroundColor, mapPathColor, mapPathFilledColor, StartColor;
    std::string mapBackground;
    Color nodeBaseColor, nodeDarkColor, nodeOuterCircleColor, nodeOutlineColor, nodeOutlineFilledColor;
    Color decorationNodeCenterColor, decorationNodeIconLockedColor, decorationNodeIconUnlockedColor;
    Color decorationCardBackColor, decorationCardBackOutlineColor, decorationHighLightColor;
    Color subheaderColor, dividerColor, progressionColor, buttonColor;
};

// The decorations at both ends of the objective's header.
struct QDZObjectiveHeaderTheme {
    std::shared_ptr<const Sprite> HeaderDecorationLeft() const;
    std::shared_ptr<const Sprite> HeaderDecorationRight() const;

    std::string left, right;
    Color color;
};

// Base class for games whose blocker looks different in each event.
struct QDZSagaMapBlockerTheme {
    virtual ~QDZSagaMapBlockerTheme() = default;
};

// An event of one week: its location and its look.
struct QDZWeeklyEventDefinition {
    const std::string& GetEventLocationName() const { return LocStringExtentions::Get(locationName); }
    const std::string& GetEnglishEventLocationName() const { return LocStringExtentions::GetEnglish(locationName); }
    std::shared_ptr<const Sprite> TravelEventMigratedBadgeTexture() const;

    LocString locationName;
    QDZEventMapTheme mapTheme;
    std::shared_ptr<const QDZObjectiveHeaderTheme> headerTheme;  // null for the manager's default
    std::shared_ptr<const QDZSagaMapBlockerTheme> blockerTheme;  // null for the default look
    QDZWeeklyEventResources eventResources;
    std::string travelBadge;  // shown for old weeks; empty for the usual badge
};

}  // namespace QDZ
