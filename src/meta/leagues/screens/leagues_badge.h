#pragma once

#include "meta/leagues/leagues_configuration.h"
#include "platform/draw/image.h"
#include "platform/scene/build.h"
#include "platform/text/label.h"

#include <string>

namespace QDZ {

// A league's badge: its shape, with a laurel behind it and a prize over it where the league has them.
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
    void SetPoints(int argPoints) const;  // won or lost: with their sign
};

// Its middle lies on a point of the parent's left, middle or right.
LeaguesPointsTag LeaguesPointsTagTemplate(const Build& argAt, Pin argPin, Vec2 argOffset, float argScale = 1.0f);

}  // namespace QDZ
