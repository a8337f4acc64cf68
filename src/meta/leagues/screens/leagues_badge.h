#pragma once

#include "meta/leagues/leagues_configuration.h"
#include "platform/draw/image.h"
#include "platform/scene/build.h"
#include "platform/text/label.h"

#include <string>

namespace QDZ {

// The badge of a league: its base, an optional laurel behind it, and an optional prize in front.
class QDZLeaguesBadge : public Component {
public:
    struct Parts {
        Ref<Image> leagueTierBadgeLaurel, leagueTierBadgeBase, leagueTierBadgePrize;
    };
    explicit QDZLeaguesBadge(const Parts& argParts) : parts(argParts) {}

    void SetUpLeagueBadgeIcon(const QDZLeaguesTierDefinition& argTier) const;

private:
    const Parts parts;
};

Built<QDZLeaguesBadge> LeaguesBadgeTemplate(const Build& argAt, const Place& argPlace);

// A tag with points on it, in the colours of a league.
struct LeaguesPointsTag {
    static constexpr Vec2 kSize{240.0f, 128.0f};

    Ref<Image> face;
    Ref<Label> points;

    void SetTier(const QDZLeaguesTierDefinition& argTier) const;
    void SetPoints(int argPoints) const;  // with their sign
};

// argOffset is the position of the tag's centre, relative to argPin in the parent.
LeaguesPointsTag LeaguesPointsTagTemplate(const Build& argAt, Pin argPin, Vec2 argOffset, float argScale = 1.0f);

}  // namespace QDZ
