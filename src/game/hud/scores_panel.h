#pragma once

#include "game/model/game_model.h"
#include "platform/draw/image.h"
#include "platform/scene/template.h"
#include "platform/text/label.h"
#include "ui/multi_layout_ui.h"
#include "ui/tmp_button.h"

namespace Tessaron {

// How the game stands after a round or at its end, and how it goes on.
class ScoresPanelElements : public KRTMultiLayoutElementBase {
public:
    struct Row {
        Ref<RectNode> card;
        Ref<Node> highlight;  // of the leader
        Ref<Image> avatar;
        Ref<Label> roundScore, totalScore;
    };
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<Label> title, winCondition;
        Ref<Node> scores;  // all that only a game has
        Row human, opponent;
        Ref<KRTTMPButton> nextRound;
        Ref<KRTTMPButton> allFives, draw;
    };

    explicit ScoresPanelElements(const Parts& argParts) : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    const Parts parts;
};

class ScoresPanelController : public KRTMultiLayoutView<ScoresPanelElements, KRTIDimmableView, KRTIPopup> {
public:
    using KRTMultiLayoutView::KRTMultiLayoutView;

    // With the button for the next round while the game goes on, else with those for a new game. Null: there was none.
    void Show(const GameModel* argGame, bool argAnimate);
    void Dismiss();

protected:
    void SetUpElements(ScoresPanelElements& argElements) override;

private:
    static void ShowScores(const ScoresPanelElements::Parts& argParts, const GameModel& argGame);
    void StartNextRound();
    void StartGame(GameType argGameType);
};

// "game/scores"
extern const Template<ScoresPanelController> kScoresPanelTemplate;

}  // namespace Tessaron
