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
        Ref<KRTTMPButton> editButton = {};  // the player's own
        Ref<Node> lineBelow = {};           // between two of the others
    };
    explicit QDZLeaguesHubLeaderboardLineItemView(const Parts& argParts) : parts(argParts) {}

    void Populate(const QDZLeaguesTierDefinition& argTier, const LeaguesParticipant& argParticipant);
    const LeaguesParticipant& Participant() const { return currentParticipant; }
    void ShowRank(int argRank) const;
    void ShowPoints(int argPoints) const;
    void ShowName() const;

    // --- The last game's marks ---
    void ShowMovement(bool argIsShown) const;  // an arrow, where the rank has changed or one has just come up
    void ShowPointsReceived(bool argIsShown) const;
    void FadeMarks(float argAlpha) const;  // the player's arrow stays

    const Parts parts;

private:
    LeaguesParticipant currentParticipant;
};

// Where the rows stand, measured upwards from the foot of the list. The player's is higher than the others.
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
        Ref<Node> upperEdge;      // a line where rows go on above
        Ref<LayoutElement> room;  // as high as all rows, if the screen has it
        float aroundRows = 0.0f;  // what the room has besides them
        float spaceBetweenListItemParticipants = 0.0f;
    };
    explicit QDZLeaguesHubLeaderboardListView(const Parts& argParts) : parts(argParts) {}

    // As everything is, or as the player last saw it: ahead are still those whom the player has passed since.
    void Populate(const QDZLeaguesManager& argLeagues, bool argBeforeRankAnimation);
    void TakeFinalPositions();
    void ScrollToPlayer(const QDZLeaguesManager& argLeagues) const;
    const Row& PlayerRow() const { return *parts.player; }

    // The player's row rises over those that it has passed, which make room one after the other.
    std::vector<KRTTweenerPtr> ClimbToCurrentRank();

    // Shown ones.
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
    std::vector<Ref<Row>> bots;  // made as they are needed, and kept
    std::size_t numBots = 0;
};

}  // namespace QDZ
