#include "game/flow/game_hint_manager.h"

#include "app/input_manager.h"
#include "game/bots/bot_factory.h"
#include "game/bots/rules_bot.h"
#include "game/flow/game_logic.h"
#include "game/flow/input_processor.h"
#include "game/hud/game_ui_manager.h"
#include "game/managers/user_settings.h"
#include "game/model/attachment_utils.h"
#include "game/view/game_view.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "screens/hints_banner.h"

#include <algorithm>
#include <utility>

namespace Tessaron {

namespace {

std::unique_ptr<RulesBot> MakeHintLogic(int argUniqueID, const char* argName,
                                        TessaronHintManager::Parameters argParameters) {
    if (!argParameters) argParameters = std::make_shared<RulesBotParameters>();
    return std::make_unique<RulesBot>(argUniqueID, argName, std::move(argParameters));
}

QDZHintsBannerController* Banner() {
    return TessaronUIManager::gameInstance ? TessaronUIManager::gameInstance->HintBanner() : nullptr;
}

// --- Situations: these return 0 if they do not apply, otherwise 1 or the points that the text mentions ---

bool IsScoring(const GameModel& argGame) {
    return argGame.GetScorer().CalculatePointsForBoard(argGame.GetBoard()) > 0;
}
bool CanFirstTileScore(const GameModel& argGame) {
    return std::ranges::any_of(argGame.GetPossibleMovesForPlayer(*argGame.GetHumanPlayer()), [&](const Move& argMove) {
        return argGame.GetScorer().CalculatePointsForBoardAfterMove(argGame.GetBoard(), argMove) > 0;
    });
}
// In a short lesson, few points are missing even before the first tile. They are shown only after the first points.
int PointsLeft(const GameModel& argGame, int argTotalScore, int argThreshold) {
    const int points = argGame.GetConfig().scoreToWin - argTotalScore;
    const bool isTooEarly = argGame.IsTutorialDeal() && argTotalScore == 0;
    return !isTooEarly && points < argThreshold ? points : 0;
}

int PlaysOffSpinner(const GameModel&, const Move* argMove) {
    const AttachmentPoint* target = argMove->targetAttachment;
    return target && (target->attachmentId == AttachmentID::Bonus1 || target->attachmentId == AttachmentID::Bonus2);
}
int ZeroPipsScore(const GameModel& argGame, const Move* argMove) {
    return argMove->tileToPlace->TotalPips() == 0 && IsScoring(argGame);
}
int EndsScore(const GameModel& argGame, const Move*) {
    return argGame.GetBoard().NumTiles() >= 2 && IsScoring(argGame);
}

int MustOpenWithDouble(const GameModel& argGame, const Move*) {
    return !argGame.GetBoard().FirstTile() && argGame.GetPossibleMovesForPlayer(*argGame.GetHumanPlayer()).size() == 1;
}
int MustDraw(const GameModel& argGame, const Move*) {
    return argGame.GetNumTilesInBoneyard() > 0 && argGame.GetPossibleMovesForPlayer(*argGame.GetHumanPlayer()).empty();
}
int FirstTileMayScore(const GameModel& argGame, const Move*) {
    return !argGame.GetBoard().FirstTile() && CanFirstTileScore(argGame);
}
int NoFirstTileScores(const GameModel& argGame, const Move*) {
    return HasScoringMoves(argGame.GetConfig().gameType) && !argGame.IsFirstRound() &&
           !argGame.GetBoard().FirstTile() && !CanFirstTileScore(argGame);
}
int HasChoiceOfPlaces(const GameModel& argGame, const Move*) {
    return std::ranges::any_of(argGame.GetHumanPlayer()->hand.GetTiles(), [&](TileModel* argTile) {
        return AttachmentUtils::GetTargetableTilesOnBoard({&argTile, 1}, argGame.GetBoard()).size() > 1;
    });
}
int IsHumanAboutToWin(const GameModel& argGame, const Move*) {
    return PointsLeft(argGame, argGame.GetHumanPlayer()->totalScore, TessaronHintManager::ALMOST_WIN_SCORE_THRESHOLD);
}
int IsOpponentAboutToWin(const GameModel& argGame, const Move*) {
    int most = 0;
    for (const Player* opponent : argGame.GetAIPlayers()) most = std::max(most, opponent->totalScore);
    return PointsLeft(argGame, most, TessaronHintManager::ALMOST_LOSE_SCORE_THRESHOLD);
}

}  // namespace

// New texts must also be added to ForEachText, which saves them, and to TableStage::MarkTextsReadExcept in the tests.
struct TessaronHintManager::SituationalText {
    LocKey text;
    bool TessaronHintManager::*wasShown;
    int (*applies)(const GameModel&, const Move*);  // the last move, or null at the start of a turn
};

TessaronHintManager::TessaronHintManager(Parameters argAllFivesParameters, Parameters argDrawParameters)
    : allFivesHintLogic(MakeHintLogic(1, "All Fives Hints", std::move(argAllFivesParameters))),
      drawHintLogic(MakeHintLogic(0, "Draw Hints", std::move(argDrawParameters))) {}

TessaronHintManager::~TessaronHintManager() = default;

void TessaronHintManager::DoFirstUpdate() {
    if (KRTInputManager* input = KRTInputManager::instance.Get())
        input->onTouchStarted.Resubscribe({this, &TessaronHintManager::HandleTouchStarted});
    if (TessaronUIManager* ui = TessaronUIManager::gameInstance.Get())
        ui->onLastViewPopped.Resubscribe({this, &TessaronHintManager::HandleLastViewPopped});
}

void TessaronHintManager::HandleTouchStarted(Vec2) {
    if (!std::exchange(isTouchStartedOnHintButton, false)) ScheduleCancelHints();
}

void TessaronHintManager::DoUpdate(KRTTimeVals argTimeVals) {
    QDZHintManager::DoUpdate(argTimeVals);
    if (hintTimer) ColorHighlightedTiles();
}

// --- Moves ---

bool TessaronHintManager::CanShowHints() const {
    const GameModel* game = GameLogic::ActiveGame();
    const KRTUIManager* ui = KRTUIManager::instance.Get();
    return game && !game->IsGameComplete() && !game->IsRoundOver() && !(ui && ui->IsViewDisplayed());
}

QDZHintMoves TessaronHintManager::GetUsefulMovesList() {
    const GameModel* game = GameLogic::ActiveGame();
    if (!game || game->IsGameComplete()) return {};
    const auto& bot = SelectForType(game->GetConfig().gameType, drawHintLogic, allFivesHintLogic);
    const std::optional<Move> move = bot->DecideMove(*game, *game->GetHumanPlayer());
    if (!move) return {};
    return {std::make_shared<TessaronHintMove>(*move)};
}

void TessaronHintManager::PerformHint() {
    const bool isHumansTurn = GameLogic::instance->ActiveTurnState() == GameLogic::TurnState::PlayerActiveTurn;
    if (isHumansTurn && CanShowHints() && !GetUsefulMovesList().empty()) PerformHints();
}

void TessaronHintManager::PerformSingleHint(const QDZHintMoves& argMoves, int argMoveIndex) {
    if (!DisplayHint(argMoves, argMoveIndex)) HintsFinished();
}

bool TessaronHintManager::AreAutoHintsEnabled() const {
    return TessaronUserSettings::instance.areAutoHintsEnabled;
}

bool TessaronHintManager::CanShowAutoHints() const {
    return AreAutoHintsEnabled() && CanShowHints() && !ShowingHints() && !isShowingSituationalHint &&
           GameLogic::instance->ActiveTurnState() == GameLogic::TurnState::PlayerActiveTurn &&
           !InputProcessor::IsInteractingWithTile();
}

void TessaronHintManager::PerformAutoHint(const QDZHintMoves& argPossibleMoves) {
    autoHintsShowing = true;
    if (!DisplayHint(argPossibleMoves, 0)) HintsFinished();
}

bool TessaronHintManager::DisplayHint(const QDZHintMoves& argMoves, int argMoveIndex) {
    const GameView* table = GameView::instance.Get();
    if (!table || argMoveIndex >= std::ssize(argMoves)) return false;
    const auto& hint = static_cast<const TessaronHintMove&>(*argMoves[static_cast<std::size_t>(argMoveIndex)]);
    TileView* tile = table->GetTileViewForModel(*hint.move.tileToPlace);
    if (!tile) return false;
    highlightedTiles.emplace_back(tile);
    tile->SetHintGlowOutlineEnabled(true);
    hintTimer = std::make_shared<KRTCountdownTimer>(
        table->GetTileViewHintHighlightDuration(autoHintsShowing),
        KRTTimerBase::OnTimerCompleteCallback(this, [this](KRTTimerBase&) { ClearHints(); }));
    hintTimer->Start();
    ColorHighlightedTiles();
    return true;
}

void TessaronHintManager::ColorHighlightedTiles() {
    const GameView& table = *GameView::instance;
    for (const Ref<TileView>& tile : highlightedTiles) {
        if (!tile) continue;
        tile->SetTileOutlineVertexColor(table.GetTileViewHintOutlineColor(hintTimer->Time(), autoHintsShowing));
        tile->SetTileBodyVertexColor(table.GetTileViewHintBodyColor(hintTimer->Time(), autoHintsShowing));
    }
}

void TessaronHintManager::ClearHints() {
    if (hintTimer) hintTimer->Stop();
    hintTimer.reset();
    CleanupAutoHintTimer();
    hintsShowing = autoHintsShowing = false;
    for (const Ref<TileView>& tile : std::exchange(highlightedTiles, {})) {
        if (!tile) continue;
        tile->SetHintGlowOutlineEnabled(false);
        tile->SetTileBodyVertexColor(GameView::instance->GetTileBodyBaseColor());
    }
}

// --- Situations ---

bool TessaronHintManager::CanShowSituationalText() const {
    const QDZHintsBannerController* banner = Banner();
    if (!banner || banner->GetNode().IsActive() || !CanShowHints()) return false;
    if (situationalHintTextShownThisRound >= MAX_SITUATIONAL_HINT_TEXT_PER_ROUND) return false;
    const std::vector<Move>& moves = GameLogic::ActiveGame()->GetMovesStack();
    const GameLogic::TurnState state = GameLogic::instance->ActiveTurnState();
    return moves.empty() || moves.back().isInitialPlacement || state == GameLogic::TurnState::PlayerActiveTurn ||
           state == GameLogic::TurnState::PlayerAnimation;
}

void TessaronHintManager::ShowHumanPlayerTurnStartHintTextIfAny() {
    using Me = TessaronHintManager;
    static constexpr SituationalText texts[] = {
        {LocKey::TESSARON_SITUATIONAL_TEXT_HIGHEST_DOUBLE, &Me::shownHighestDoubleHintText, MustOpenWithDouble},
        {LocKey::TESSARON_SITUATIONAL_TEXT_BONEYARD, &Me::shownBoneyardHintText, MustDraw},
        {LocKey::TESSARON_SITUATIONAL_TEXT_INITIAL_TILE_SCORE, &Me::shownInitialTileScoringHintText, FirstTileMayScore},
        {LocKey::TESSARON_SITUATIONAL_TEXT_NO_SCORING_INITIAL_TILE, &Me::shownNoScoringInitialTileHintText,
         NoFirstTileScores},
        {LocKey::TESSARON_SITUATIONAL_TEXT_MULTI_PLACEMENT, &Me::shownMultiPlacementHintText, HasChoiceOfPlaces},
        {LocKey::TESSARON_SITUATIONAL_TEXT_ALMOST_WINNING, &Me::shownAlmostWinningHintText, IsHumanAboutToWin},
        {LocKey::TESSARON_SITUATIONAL_TEXT_ALMOST_LOSING, &Me::shownAlmostLosingHintText, IsOpponentAboutToWin},
    };
    ShowFirstThatApplies(texts, nullptr);
}

void TessaronHintManager::ShowPostTilePlacementHintTextIfAny(const Move& argMove) {
    using Me = TessaronHintManager;
    static constexpr SituationalText texts[] = {
        {LocKey::TESSARON_SITUATIONAL_TEXT_PLAYS_OFF_SPINNER, &Me::shownPlaceOnSpinnerBonusHintText, PlaysOffSpinner},
        {LocKey::TESSARON_SITUATIONAL_TEXT_ZERO_PIP_SCORE, &Me::shownZeroPipValueScoringHintText, ZeroPipsScore},
        {LocKey::TESSARON_SITUATIONAL_TEXT_MULTI_ARM_ALL_FIVES_SCORE, &Me::shownMultiTileAllFivesScoringHintText,
         EndsScore},
    };
    if (!GameLogic::instance->ShouldShowBoneyardOrPassButtonToHumanPlayer()) ShowFirstThatApplies(texts, &argMove);
}

void TessaronHintManager::ShowFirstThatApplies(std::span<const SituationalText> argTexts, const Move* argMove) {
    if (!CanShowSituationalText()) return;
    for (const SituationalText& text : argTexts) {
        const int points = this->*text.wasShown ? 0 : text.applies(*GameLogic::ActiveGame(), argMove);
        if (points == 0) continue;
        this->*text.wasShown = true;
        ++situationalHintTextShownThisRound;
        isSituationOver = [applies = text.applies, move = argMove ? std::optional(*argMove) : std::nullopt] {
            return applies(*GameLogic::ActiveGame(), move ? &*move : nullptr) == 0;
        };
        return ShowSituationalHint(LocStringExtentions::Format(text.text, points));
    }
}

void TessaronHintManager::ShowSituationalHint(std::string_view argText) {
    isShowingSituationalHint = true;
    Banner()->ShowBannerWithText(argText, HINT_FADE_IN_TIME, HINT_TEXT_DURATION, HINT_FADE_OUT_TIME,
                                 {this, [this] { isShowingSituationalHint = false; }});
}

void TessaronHintManager::ClearSituationalHints() {
    if (Banner()) Banner()->CancelHintUI();
    isShowingSituationalHint = false;
}

void TessaronHintManager::ClearSituationalHintIfOver() {
    if (isShowingSituationalHint && isSituationOver()) ClearSituationalHints();
}

void TessaronHintManager::EndAllHints() {
    ClearSituationalHints();
    ClearHints();
}

void TessaronHintManager::HandleNewRoundStarted() {
    EndAllHints();
    situationalHintTextShownThisRound = 0;
}

// --- Saving ---

template <typename Manager, typename Call>
void TessaronHintManager::ForEachText(Manager& argManager, Call argCall) {
    argCall("HintTextHighestDouble", argManager.shownHighestDoubleHintText);
    argCall("HintTextPlaceOnSpinnerBonus", argManager.shownPlaceOnSpinnerBonusHintText);
    argCall("HintTextInitialTileScoring", argManager.shownInitialTileScoringHintText);
    argCall("HintTextZeroPipValueScoring", argManager.shownZeroPipValueScoringHintText);
    argCall("HintTextAllFivesScoring", argManager.shownMultiTileAllFivesScoringHintText);
    argCall("HintTextMultiPlacement", argManager.shownMultiPlacementHintText);
    argCall("HintTextBoneyard", argManager.shownBoneyardHintText);
    argCall("HintTextNoScoringInitialTile", argManager.shownNoScoringInitialTileHintText);
    argCall("HintTextAlmostWinning", argManager.shownAlmostWinningHintText);
    argCall("HintTextAlmostLosing", argManager.shownAlmostLosingHintText);
}

void TessaronHintManager::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetInt("HintTextShownForRound", situationalHintTextShownThisRound);
    ForEachText(*this, [&](const char* argKey, bool argWasShown) { argWriter.SetBool(argKey, argWasShown); });
    argWriter.SetInt("NumHintsRequestedThisGame", numTimesHintsRequested);
}

void TessaronHintManager::LoadMyData(KRTIStorageReader& argReader) {
    situationalHintTextShownThisRound = argReader.GetInt("HintTextShownForRound", 0);
    ForEachText(*this, [&](const char* argKey, bool& argWasShown) { argWasShown = argReader.GetBool(argKey, false); });
    numTimesHintsRequested = argReader.GetInt("NumHintsRequestedThisGame", 0);
}

}  // namespace Tessaron
