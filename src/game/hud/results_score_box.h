#pragma once

#include "meta/leagues/screens/leagues_badge.h"
#include "platform/draw/clip_player.h"
#include "platform/draw/image.h"
#include "platform/scene/build.h"
#include "platform/text/label.h"
#include "tween/transform_tweeners.h"

#include <memory>
#include <string>

namespace Tessaron {

class Player;

enum class ResultsScoreBoxState { RoundResults, GameResults };

// One player in the results: picture, points of the last round and total, or, at the end of a game, what it is worth in
// the league. Brass marks who leads.
class ResultsScoreBox : public Component {
public:
    static constexpr Color kOnTheWay = Color::Hex(0xFFD36B);

    struct Parts {
        Ref<Label> currentRoundScoreText, totalScoreText;
        Ref<Image> avatar;
        Ref<Label> countEffectText;  // points on their way to the total
        Ref<Node> gleamEffectImage;
        Ref<Node> leaguesPointsContainer;
        LeaguesPointsTag leaguesPointsBadge;
        Ref<ClipPlayer> leaguesPointsAnimation;
        float smallScoreMaxFontSize = 100.0f, largeScoreMaxFontSize = 150.0f;
    };

    explicit ResultsScoreBox(const Parts& argParts) : parts(argParts) {}

    void SetScoreBoxState(ResultsScoreBoxState argState);
    void ShowPlayer(const Player& argPlayer);  // picture and points
    void SetLeading(bool argLeads) { parts.gleamEffectImage->SetActive(argLeads); }

    // Points on their way into the total, of which a share has arrived.
    void ShowCounted(int argPoints, int argTotal, float argShare);
    void EndCount(int argPoints, int argTotal);
    // In place of the total.
    float PlayLeaguesPointsAnimation();  // its length in seconds
    void SetLeaguesPointsAnimationEnd();

    // Grows and shrinks back, each in the given time.
    static std::shared_ptr<KRTScaleTweener> GetPulseElementTween(Node& argNode, float argScale, float argDuration,
                                                                 float argDelay, KRTTweenEasing argEasing);

    const Parts parts;
};

// Where things stand on a box, across from its left edge. The league's points lie where the total is.
struct ScoreBoxLook {
    Vec2 size;
    float avatarSize, avatarAt;
    float roundAt = 0.0f;  // only in the results of a round
    float totalAt;
    float smallScore, largeScore;
    float badgeScale = 1.0f;
};
Ref<ResultsScoreBox> ScoreBoxTemplate(const Build& argAt, std::string argName, const ScoreBoxLook& argLook);

}  // namespace Tessaron
