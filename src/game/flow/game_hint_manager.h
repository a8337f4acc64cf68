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

// Helps the human: lets the tile that a good bot would play glow, when asked or after a quiet while, and explains each
// new situation once with a short text. The game's controller owns it, and tells it of turns, moves and rounds.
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
    void PerformHint();  // in the human's turn
    bool CanShowHints() const override;
    QDZHintMoves GetUsefulMovesList() override;
    void ClearHints() override;

    // --- Situations ---
    void ShowHumanPlayerTurnStartHintTextIfAny();
    void ShowPostTilePlacementHintTextIfAny(const Move& argMove);
    void ClearSituationalHints();
    void ClearSituationalHintIfOver();  // another tile has changed what it says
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
    std::shared_ptr<KRTTimerBase> hintTimer;  // while they glow
    bool isTouchStartedOnHintButton = false;
    bool isShowingSituationalHint = false;
    Callback<bool()> isSituationOver;  // that is being explained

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
