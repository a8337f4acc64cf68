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

// One player in the results: avatar, points of the last round and total. At the end of a game, the league points
// replace the total. The leader's box has a brass frame.
class ResultsScoreBox : public Component {
public:
    static constexpr Color kMovingPointsColor = Color::Hex(0xFFD36B);

    struct Parts {
        Ref<Label> currentRoundScoreText, totalScoreText;
        Ref<Image> avatar;
        Ref<Label> countEffectText;  // points that are moving to the total
        Ref<Node> gleamEffectImage;
        Ref<Node> leaguesPointsContainer;
        LeaguesPointsTag leaguesPointsBadge;
        Ref<ClipPlayer> leaguesPointsAnimation;
        float smallScoreMaxFontSize = 100.0f, largeScoreMaxFontSize = 150.0f;
    };

    explicit ResultsScoreBox(const Parts& argParts) : parts(argParts) {}

    void SetScoreBoxState(ResultsScoreBoxState argState);
    void ShowPlayer(const Player& argPlayer);  // avatar and points
    void SetLeading(bool argLeads) { parts.gleamEffectImage->SetActive(argLeads); }

    // Shows argPoints while they are added to the total, which ends at argTotal. argShare is the part that has been
    // added, from 0 to 1.
    void ShowCountProgress(int argPoints, int argTotal, float argShare);
    void EndCount(int argPoints, int argTotal);
    // Both show the league points in place of the total.
    float PlayLeaguesPointsAnimation();  // returns its length in seconds
    void SetLeaguesPointsAnimationEnd();
    // Returns true also while the points appear.
    bool AreLeaguesPointsShown() const { return parts.leaguesPointsContainer->IsActiveSelf(); }

    // Enlarges a node and shrinks it back, each in argDuration.
    static std::shared_ptr<KRTScaleTweener> GetPulseElementTween(Node& argNode, float argScale, float argDuration,
                                                                 float argDelay, KRTTweenEasing argEasing);

    const Parts parts;
};

// Sizes, and distances from the left edge of a box. The league points are at the position of the total.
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
