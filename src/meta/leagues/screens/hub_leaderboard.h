#pragma once

#include "meta/leagues/leagues_participant_data.h"
#include "meta/leagues/screens/leagues_badge.h"
#include "platform/scene/template.h"
#include "platform/ui/scroll_view.h"
#include "tween/tweener_base.h"
#include "ui/tmp_button.h"

#include <vector>

namespace QDZ {

class QDZLeaguesManager;

// One participant's row in the table.
class QDZLeaguesHubLeaderboardLineItemView : public Component {
public:
    static constexpr float MOVEMENT_ICON_BASE_ALPHA = 0.6f;

    struct Parts {
        Ref<Label> rankNumberLabel;
        Ref<Image> avatarView;
        Ref<Label> avatarName;
        Ref<Image> movementIcon;
        Color movementUpColor, movementDownColor;
        LeaguesPointsTag pointsReceived;
        Ref<Label> pointsNumberLabel;
        Ref<KRTTMPButton> editButton = {};  // only in the player's row
        Ref<Node> lineBelow = {};           // only in the rows of the bots
    };
    explicit QDZLeaguesHubLeaderboardLineItemView(const Parts& argParts) : parts(argParts) {}

    void Populate(const QDZLeaguesTierDefinition& argTier, const LeaguesParticipant& argParticipant);
    const LeaguesParticipant& Participant() const { return currentParticipant; }
    void ShowRank(int argRank) const;
    void ShowPoints(int argPoints) const;
    void ShowName() const;

    // --- Changes by the last game ---
    void ShowMovement(bool argIsShown) const;  // an arrow, if the rank has changed or the participant was just promoted
    void ShowPointsReceived(bool argIsShown) const;
    void FadeMarks(float argAlpha) const;  // except for the player's arrow

    const Parts parts;

private:
    LeaguesParticipant currentParticipant;
};

// The positions of the rows, measured upwards from the bottom of the list. The player's row is taller than the others.
struct LeaguesRowPlaces {
    int count = 0;
    float row = 0.0f, playerRow = 0.0f, spacing = 0.0f;

    float OfPlayer(int argRank) const { return spacing + (row + spacing) * static_cast<float>(count - argRank); }
    float OfBot(int argRank, int argPlayerRank) const {
        return OfPlayer(argRank) + (argRank < argPlayerRank ? playerRow - row : 0.0f);
    }
    float Height() const { return OfBot(0, 1); }
};

// The table of a league, best first.
class QDZLeaguesHubLeaderboardListView : public Component {
public:
    using Row = QDZLeaguesHubLeaderboardLineItemView;
    struct Parts {
        Template<Row> bot;
        Ref<Row> player;
        Ref<ScrollView> scrollRect;
        Ref<Node> upperEdge;      // a line, visible in the highest league or if the list can scroll
        Ref<LayoutElement> room;  // as high as all rows, if there is enough room
        float aroundRows = 0.0f;  // height of `room` without the rows
        float spaceBetweenListItemParticipants = 0.0f;
    };
    explicit QDZLeaguesHubLeaderboardListView(const Parts& argParts) : parts(argParts) {}

    // Shows the current ranks. If argBeforeRankAnimation is set, the player is still below the bots that were passed in
    // the last game.
    void Populate(const QDZLeaguesManager& argLeagues, bool argBeforeRankAnimation);
    void SetFinalPositions();
    void ScrollToPlayer(const QDZLeaguesManager& argLeagues) const;
    const Row& PlayerRow() const { return *parts.player; }

    // Returns tweeners that move the player's row up and the passed rows down, one after another. The caller has to
    // start them.
    std::vector<KRTTweenerPtr> CreateClimbTweens();

    // Calls argCall for each visible row of a bot.
    template <typename Call>
    void ForEachBot(Call argCall) const {
        for (std::size_t i = 0; i < numBots; ++i) argCall(*bots[i]);
    }

private:
    bool IsPlayerInSight() const;
    Row& NextBot();
    void PutAt(const Row& argRow, float argFromFoot) const;
    KRTTweenerPtr Move(const Row& argRow, float argTo, float argSeconds, float argDelay,
                       KRTTweenEasing argEasing) const;

    const Parts parts;
    LeaguesRowPlaces places;
    std::vector<Ref<Row>> bots;  // created when needed, and reused
    std::size_t numBots = 0;
};

}  // namespace QDZ
