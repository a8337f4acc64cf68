#pragma once

#include "app/storage.h"
#include "game/bots/rules_bot_parameters.h"
#include "game/model/game_model.h"
#include "game/view/tile_view.h"
#include "screens/hint_manager.h"

#include <span>
#include <string_view>
#include <vector>

namespace Tessaron {

class RulesBot;

// Highlights the tile that a good bot would play, on request or after a while without input, and explains each new
// situation once in a short text. Owned by GameLogic, which reports turns, moves and rounds.
class TessaronHintManager : public QDZHintManager, public KRTISaveable {
public:
    static constexpr float AUTO_HINT_DELAY = 10.0f;
    static constexpr float HINT_FADE_IN_TIME = 0.25f, HINT_FADE_OUT_TIME = 0.25f;
    static constexpr float HINT_TEXT_DURATION = 99.0f;
    static constexpr int ALMOST_WIN_SCORE_THRESHOLD = 20, ALMOST_LOSE_SCORE_THRESHOLD = 20;  // points
    static constexpr int MAX_SITUATIONAL_HINT_TEXT_PER_ROUND = 3;

    struct TessaronHintMove : QDZHintMove {
        explicit TessaronHintMove(const Move& argMove) : move(argMove) {}
        Move move;
    };

    using Parameters = std::shared_ptr<const RulesBotParameters>;
    TessaronHintManager(Parameters argAllFivesParameters, Parameters argDrawParameters);
    ~TessaronHintManager() override;

    void DoFirstUpdate() override;
    void DoUpdate(KRTTimeVals argTimeVals) override;

    // --- Moves ---
    void OnHintButtonTouchStarted() { isTouchStartedOnHintButton = true; }
    void PerformHint();  // only in the player's turn
    bool CanShowHints() const override;
    QDZHintMoves GetUsefulMovesList() override;
    void ClearHints() override;

    // --- Situations ---
    void ShowHumanPlayerTurnStartHintTextIfAny();
    void ShowPostTilePlacementHintTextIfAny(const Move& argMove);
    void ClearSituationalHints();
    void ClearSituationalHintIfOver();  // called after a move, which may have changed the situation
    bool CanShowSituationalText() const;

    void EndAllHints();
    void HandleNewRoundStarted();

    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void LoadMyData(KRTIStorageReader& argReader) override;

protected:
    void PerformSingleHint(const QDZHintMoves& argMoves, int argMoveIndex) override;
    bool AreAutoHintsEnabled() const override;
    bool CanShowAutoHints() const override;
    float GetAutoHintDelay() const override { return AUTO_HINT_DELAY; }
    void PerformAutoHint(const QDZHintMoves& argPossibleMoves) override;

private:
    struct SituationalText;

    void HandleTouchStarted(Vec2);
    void HandleLastViewPopped() { ScheduleAutoHints(); }
    bool DisplayHint(const QDZHintMoves& argMoves, int argMoveIndex);
    void ColorHighlightedTiles();
    void ShowFirstThatApplies(std::span<const SituationalText> argTexts, const Move* argMove);
    void ShowSituationalHint(std::string_view argText);

    std::unique_ptr<RulesBot> allFivesHintLogic, drawHintLogic;
    std::vector<Ref<TileView>> highlightedTiles;
    std::shared_ptr<KRTTimerBase> hintTimer;  // runs while tiles are highlighted
    bool isTouchStartedOnHintButton = false;
    bool isShowingSituationalHint = false;
    Callback<bool()> isSituationOver;  // true if the text on the screen no longer applies

    // --- Saved ---
    template <typename Manager, typename Call>
    static void ForEachText(Manager& argManager, Call argCall);
    int situationalHintTextShownThisRound = 0;
    bool shownHighestDoubleHintText = false;
    bool shownPlaceOnSpinnerBonusHintText = false;
    bool shownInitialTileScoringHintText = false;
    bool shownZeroPipValueScoringHintText = false;
    bool shownMultiTileAllFivesScoringHintText = false;
    bool shownMultiPlacementHintText = false;
    bool shownBoneyardHintText = false;
    bool shownNoScoringInitialTileHintText = false;
    bool shownAlmostWinningHintText = false;
    bool shownAlmostLosingHintText = false;
};

}  // namespace Tessaron
