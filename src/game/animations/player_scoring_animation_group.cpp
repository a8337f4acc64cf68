#include "game/animations/player_scoring_animation_group.h"

#include "app/timer.h"
#include "game/flow/game_logic.h"
#include "game/hud/ui_manager.h"
#include "game/view/game_view.h"
#include "game/view/playfield.h"

#include <string>

namespace Tessaron {

namespace {

constexpr float kSeconds = 0.6f;

// The points stand beside the tile for a moment, then the scorer's card has them.
class PointsBesideTile : public GameViewAnimation {
public:
    PointsBesideTile(const Player& argScorer, const TileModel& argTile, int argPoints)
        : scorer(argScorer), tile(argTile), points(argPoints) {}

    float GetAnimationDuration() const override { return kSeconds; }
    void Play(Action argOnComplete) override {
        GameViewAnimation::Play(std::move(argOnComplete));
        ShowPoints();
        GameLogic::PlayAllFivesScoringSoundForPlayer(&scorer, points);
        timer = std::make_shared<KRTCountdownTimer>(
            kSeconds, KRTTimerBase::OnTimerCompleteCallback(this, [this](KRTTimerBase&) { SetAnimationComplete(); }));
        timer->Start();
    }

protected:
    void MoveToEnd() override {
        if (timer) timer->Stop();
        HUDController* hud = Hud();
        if (!hud) return;
        hud->ResetScoringAnimationText();
        hud->UpdatePlayerScore(scorer);
    }

private:
    static HUDController* Hud() {
        return TessaronUIManager::gameInstance ? TessaronUIManager::gameInstance->Hud() : nullptr;
    }
    void ShowPoints() const {
        HUDScoreText* text = Hud() ? Hud()->GetScoringAnimationText() : nullptr;
        const TileView* view = GameView::instance->GetTileViewForModel(tile);
        if (!text || !view) return;
        text->SetLabelColor(GameView::instance->Settings().scoringAssistanceEarnPointsColor);
        text->SetScoreText(std::to_string(points));
        text->SetTextPosition(GameView::instance->GetMainCanvasPositionForPlayfieldPosition(
            Playfield::instance->GetScoringAnimationTextWorldPosition(*view, *text)));
        text->SetTextVisibility(true);
    }

    const Player& scorer;
    const TileModel& tile;
    const int points;
    std::shared_ptr<KRTTimerBase> timer;
};

}  // namespace

PlayerScoringAnimationGroup::PlayerScoringAnimationGroup(Player& argScoringPlayer, const Move& argMove,
                                                         int argScoreGained, ScoringTileFaces, bool,
                                                         const PlayerScoringAnimationConfig&) {
    if (argScoreGained == 0) return;
    AddAnimation(std::make_shared<PointsBesideTile>(argScoringPlayer, *argMove.tileToPlace, argScoreGained));
}

PlayerScoringAnimationGroup::PlayerScoringAnimationGroup(Player& argScoringPlayer, const Move& argMove,
                                                         int argScoreGained, ScoringTileFaces argFaces,
                                                         bool argIsGameWon, const PlayerTutorialScoringAnimationConfig&)
    : PlayerScoringAnimationGroup(argScoringPlayer, argMove, argScoreGained, std::move(argFaces), argIsGameWon,
                                  PlayerScoringAnimationConfig()) {}

}  // namespace Tessaron
