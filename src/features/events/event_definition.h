#pragma once

#include "localization/loc_string.h"
#include "platform/draw/sprite.h"

#include <memory>
#include <string>
#include <vector>

namespace QDZ {

// The best badge of a week.
enum class QDZWeeklyEventBadgeStatus { NONE, FirstBadge, SecondBadge, ThirdBadge, FourthBadge, FifthBadge };

// TRAVEL marks weeks from before events had their present form; their badge looks as it did then.
enum class QDZWeeklyEventType { TRAVEL = 1, HOLIDAY = 2 };

// Pictures of an event, by their bare names. They are looked up when somebody asks; a missing one reads as null.
struct QDZWeeklyEventResources {
    using Sprites = std::vector<std::shared_ptr<const Sprite>>;

    std::shared_ptr<const Sprite> BadgeTexture() const;
    std::shared_ptr<const Sprite> GrayscaleBadgeTexture() const;
    bool GrayscaleBadgeTextureIsSet() const { return !grayscaleBadge.empty(); }
    // Grey, where there is such a picture, up to the second badge.
    std::shared_ptr<const Sprite> GetBadgeTextureForStatus(QDZWeeklyEventBadgeStatus argStatus) const;
    std::shared_ptr<const Sprite> MarkerSprite() const;
    Sprites GetDecorationRevealedTextures() const;
    std::shared_ptr<const Sprite> GetRevealedDecorationByIndex(int argIndex) const;

    std::string badge, grayscaleBadge;
    std::string marker = "map_marker";  // of the player on the map
    std::vector<std::string> decorations;
};

// The colours of an event's map and of the screens around it.
struct QDZEventMapTheme {
    std::shared_ptr<const Sprite> MapBackgroundSprite() const;  // null: nothing but the colour

    Color mapBackgroundColor, mapPathColor, mapPathFilledColor, StartColor;
    std::string mapBackground;
    Color nodeBaseColor, nodeDarkColor, nodeOuterCircleColor, nodeOutlineColor, nodeOutlineFilledColor;
    Color decorationNodeCenterColor, decorationNodeIconLockedColor, decorationNodeIconUnlockedColor;
    Color decorationCardBackColor, decorationCardBackOutlineColor, decorationHighLightColor;
    Color subheaderColor, dividerColor, progressionColor, buttonColor;
};

// What stands at both ends of the objective while a deal is played.
struct QDZObjectiveHeaderTheme {
    std::shared_ptr<const Sprite> HeaderDecorationLeft() const;
    std::shared_ptr<const Sprite> HeaderDecorationRight() const;

    std::string left, right;
    Color color;
};

// For games whose blocker looks different in each event: they derive their own.
struct QDZSagaMapBlockerTheme {
    virtual ~QDZSagaMapBlockerTheme() = default;
};

// One week's journey: where it leads, and how it looks.
struct QDZWeeklyEventDefinition {
    const std::string& GetEventLocationName() const { return LocStringExtentions::Get(locationName); }
    const std::string& GetEnglishEventLocationName() const { return LocStringExtentions::GetEnglish(locationName); }
    std::shared_ptr<const Sprite> TravelEventMigratedBadgeTexture() const;

    LocString locationName;
    QDZEventMapTheme mapTheme;
    std::shared_ptr<const QDZObjectiveHeaderTheme> headerTheme;  // null: the manager's
    std::shared_ptr<const QDZSagaMapBlockerTheme> blockerTheme;  // null: as it always looks
    QDZWeeklyEventResources eventResources;
    std::string travelBadge;  // empty: as now
};

}  // namespace QDZ
