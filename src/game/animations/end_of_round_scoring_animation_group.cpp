#include "game/animations/end_of_round_scoring_animation_group.h"

#include "game/animations/score_text_animations.h"
#include "game/animations/tile_dimming_animation.h"
#include "game/animations/tile_move_animation.h"
#include "game/managers/game_audio_manager.h"
#include "game/managers/game_sound_cues.h"
#include "game/view/game_view.h"
#include "game/view/i_hud_controller.h"
#include "game/view/playfield.h"
#include "game/view/tile_view.h"
#include "platform/audio/audio_clip.h"
#include "ui/ui_manager.h"

#include <algorithm>
#include <cmath>

namespace Tessaron {

namespace {

constexpr float kLongestCount = 0.5f;  // maximum time from the first pip to the last, in seconds

IHUDController& TheHud() {
    return *IHUDController::instance;
}

Rect CardOf(const Player& argPlayer) {  // in canvas units
    return TheHud().GetPlayersHUDRect(argPlayer.IsHumanPlayer() ? IHUDController::Bottom : IHUDController::Top);
}

TileViews HandOf(const Player& argPlayer) {
    const HandView* hand = Playfield::instance->GetHandViewForPlayer(argPlayer);
    return hand ? hand->TilesInHand() : TileViews();
}

float HeightOf(const HUDScoreText& argText) {
    return argText.GetRectTransform().LocalRect().height * argText.GetNode().WorldScale().y;
}

// Repeats a sound while the pips are counted.
void LoopCountingSound(TilePipsPulseAnimation& argCount, const KRTAudioHook* argSound,
                       const TweenerSharedConfig& argFadeOut) {
    const float length = argSound && argSound->clip ? argSound->clip->Length() : 0.0f;
    if (length <= 0.0f) return;
    const int times = std::max(1, static_cast<int>(std::ceil(argCount.GetAnimationDuration() / length)));
    argCount.SetUpAudioLoopForFadeOutForPipsPulse(*argSound, times, argFadeOut);
}

std::string FormatSubtraction(int argPips) {
    return (argPips > 9 ? " - " : "- ") + std::to_string(argPips);
}

}  // namespace

EndOfRoundScoringAnimationGroup::EndOfRoundScoringAnimationGroup(const GameModel& argGame,
                                                                 const EndOfRoundScoringAnimationConfig& argConfig)
    : animConfig(argConfig),
      primaryScoreText(TheHud().GetPrimaryWinningScoreText()),
      blockSubtractionText(TheHud().GetSubtractionWinningScoreText()),
      isGameWon(argGame.IsGameComplete()) {
    const std::vector<Player*> opponents = argGame.GetAIPlayers();
    if (opponents.empty()) {
        KRTLogger::LogError("Unable to play end of round animation: Couldn't find AI Player");
        return;
    }
    const auto sit = [](const Player& argPlayer) {
        return Seat{&argPlayer, HandOf(argPlayer), argPlayer.hand.GetHandPipValue(), {}};
    };
    human = sit(*argGame.GetHumanPlayer());
    opponent = sit(*opponents.front());
    const bool isOpponentWinner = argGame.GetRoundWinner() == opponent.player;  // a tie counts as a win of the human
    winner = isOpponentWinner ? &opponent : &human;
    loser = isOpponentWinner ? &human : &opponent;

    TileViews board;
    for (const TileModel* tile : argGame.GetBoard().AllTiles()) {
        if (TileView* view = GameView::instance->GetTileViewForModel(*tile)) board.push_back(view);
    }
    const TileDimAnimationConfig& dimming = animConfig.tileDimAnimationConfig;
    float time = animConfig.animationDelay;
    AddAnimation(std::make_shared<TileDimmingAnimation>(board, dimming.dimTilePips, time, dimming));

    const PlayfieldSizes& table = Playfield::instance->playfieldCalculator.Sizes();
    const float revealHeight = table.boardRect.YMax() - table.nominalTileSize.y / 2.0f +
                               animConfig.opponentTileMoveOffset * table.nominalTileScale;
    AddRevealOfOpponentsTiles(time, revealHeight);
    if (opponent.hand.empty()) time += animConfig.opponentTilePositionConfig.duration;
    PlaceCounts(revealHeight);

    const std::vector<const Hand*> hands{&winner->player->hand, &loser->player->hand};
    totalScoreGained = argGame.GetScorer().CalculatePointsForEndOfRound(hands);
    TheHud().SetPlayerScore(*winner->player, winner->player->totalScore - totalScoreGained);
    TheHud().SetPlayerScore(*loser->player, loser->player->totalScore);  // its last scoring animation may be incomplete
    primaryScoreText->SetLabelColor(GameView::instance->Settings().scoringAssistanceNoPointColor);
    blockSubtractionText->SetLabelColor(GameView::instance->Settings().scoringAssistanceNoPointColor);

    time = AddCountOfLoser(time);
    if (argGame.IsDominoVictory()) {
        time = AddFlightToScoreBoard(time, loser->showScorePosition, animConfig.dominoTotalScoreToScoreBoardConfig);
        totalAnimationDuration = AddScoreBoardPulse(time, animConfig.dominoScoreBoardScorePulseConfig);
    } else {
        time = AddSubtractionOfWinner(time);
        time = AddFlightToScoreBoard(time, winner->showScorePosition, animConfig.blockTotalScoreToScoreBoardConfig);
        totalAnimationDuration = AddScoreBoardPulse(time, animConfig.blockScoreBoardScorePulseConfig);
    }
}

// --- The hands ---

// Moves the opponent's tiles out from behind the header and turns them face up.
void EndOfRoundScoringAnimationGroup::AddRevealOfOpponentsTiles(float argStart, float argHeight) {
    TweenerSharedConfig timing = animConfig.opponentTilePositionConfig;
    timing.delay += argStart;
    const int count = static_cast<int>(opponent.hand.size());
    bool isFirst = true;
    for (const Ref<TileView>& tile : opponent.hand) {
        Node& node = tile->GetNode();
        const Ref<Node> parent = node.Parent();
        GameView::instance->Detach(*tile);
        const Vec3 from = node.LocalPosition();
        const auto reveal = std::make_shared<HandTileMoveAnimation>(
            TileMoveAnimation::TileAnimationConfigData{
                .tileView = tile,
                .startPosition = from,
                .startRotation = node.Euler(),
                .startScale = node.LocalScale(),
                .targetPosition = {from.x, argHeight, from.z},
                .targetRotation = Playfield::instance->GetHandTileRotationForPlayer(*opponent.player),
                .targetScale = node.LocalScale()},
            TileAnimationTweenData{timing, timing, timing});
        reveal->onTweenBeganCallback = [tile] { tile->SetTileFaceUp(); };
        reveal->AddOnComplete([tile, parent, isFirst, count] {
            if (tile && parent) tile->GetNode().SetParent(*parent);
            if (isFirst) GameSoundCues::PlayTileDominoTileSlideOutSound(count);
        });
        isFirst = false;
        AddAnimation(reveal);
    }
}

// Sets the places of the counts: that of the opponent below its tiles, that of the human player above the score card,
// which is between the hand and the board.
void EndOfRoundScoringAnimationGroup::PlaceCounts(float argRevealHeight) {
    const auto place = [](const Player& argPlayer) { return TheHud().GetPlayerHUDPosition(argPlayer).XY(); };
    const auto halfCard = [](const Player& argPlayer) { return CardOf(argPlayer).height / 2.0f; };
    const float unit = primaryScoreText->GetNode().WorldScale().y;  // size of a canvas unit
    const float halfText = HeightOf(*primaryScoreText) / 2.0f;
    const float humansOffset = animConfig.humanPlayerScorePulseTextOffset * unit;
    human.showScorePosition =
        place(*human.player) + Vec2{0.0f, halfCard(*human.player) * unit + halfText + humansOffset};
    if (opponent.hand.empty()) {
        opponent.showScorePosition =
            place(*opponent.player) - Vec2{0.0f, halfCard(*opponent.player) * unit + humansOffset};
        return;
    }
    const float foot = argRevealHeight - Playfield::instance->playfieldCalculator.Sizes().nominalTileSize.y / 2.0f;
    const float middle = Playfield::instance->GetBounds().Center().x;
    opponent.showScorePosition =
        GameView::instance->GetMainCanvasPositionForPlayfieldPosition({middle, foot, 0.0f}).XY() +
        Vec2{0.0f, animConfig.opponentScorePulseTextOffset * unit - halfText};
}

std::shared_ptr<TilePipsPulseAnimation> EndOfRoundScoringAnimationGroup::AddPipsPulse(
    const Seat& argSeat, float argStart, const PipsPulseAnimationConfig& argConfig) {
    std::vector<TilePipPulseAnimationData> data;
    for (const Ref<TileView>& tile : argSeat.hand) {
        const int smaller = tile->model()->minorValue, larger = tile->model()->majorValue;
        TilePipPulseAnimationData& pips = data.emplace_back(TilePipPulseAnimationData{tile, {}});
        for (const auto& [half, value] :
             {std::pair(tile->GetMinorPipsForModel(), smaller), std::pair(tile->GetMajorPipsForModel(), larger)}) {
            const auto count = std::min(half.size(), static_cast<std::size_t>(value));  // a blank may have a hidden pip
            pips.tileViewPipsToAnimate.insert(pips.tileViewPipsToAnimate.end(), half.begin(),
                                              half.begin() + static_cast<std::ptrdiff_t>(count));
        }
    }
    PipsPulseAnimationConfig timing = argConfig;
    const float longest = kLongestCount / static_cast<float>(std::max(argSeat.pips, 1));
    timing.delayBetweenPipsPulse = std::min(timing.delayBetweenPipsPulse, longest);
    const auto pulse = std::make_shared<TilePipsPulseAnimation>(std::move(data), argStart, timing);
    AddAnimation(pulse);
    return pulse;
}

// --- The count ---

float EndOfRoundScoringAnimationGroup::AddCountOfLoser(float argStart) {
    const auto count = AddPipsPulse(*loser, argStart, animConfig.loserPipPulseConfig);
    count->onTweenerScaleUp = {this, [this, pulse = count.get()] {
                                   const int pips = pulse->GetScaledUpPipCount();
                                   if (loser == &opponent) onOpponentsPipCounted(pips);
                                   primaryScoreText->ShowScoreAtPosition(loser->showScorePosition,
                                                                         std::to_string(pips));
                               }};
    if (loser->pips >= 1) count->AddOnComplete({this, [this] { GameSoundCues::PlayPipsCountCapSound(loser->player); }});
    if (loser->pips >= 2)
        LoopCountingSound(*count, GameSoundCues::GetPipsCountUpSound(loser->player),
                          animConfig.pipCountSoundFadeOutConfig);

    const float counting = count->GetAnimationDuration();
    const PulseAnimationConfig& tally = animConfig.loserScorePulseAnimationConfig;
    if (loser->pips > 0 && tally.GetTotalDuration() > 0.0f) {
        const int pulses = std::max(1, static_cast<int>(counting / tally.GetTotalDuration()));
        for (int i = 0; i < pulses; ++i) {
            AddAnimation(std::make_shared<PulseAnimation>(
                &primaryScoreText->GetNode(), argStart + static_cast<float>(i) * tally.GetTotalDuration(), tally));
        }
    }
    const float end = argStart + counting;
    if (loser->pips > 0) return end;
    const auto nothing =
        std::make_shared<ScoreTextAlphaAnimation>(primaryScoreText, 0.0f, 1.0f, animConfig.loserScoreFadeInConfig, end);
    nothing->onTweenerBegan = {this, [this] {
                                   primaryScoreText->SetTextPosition(loser->showScorePosition);
                                   primaryScoreText->SetScoreText("0");
                               }};
    AddAnimation(nothing);
    return end + nothing->GetAnimationDuration();
}

// Moves the loser's count to the winner, counts the winner's pips beside it, and shows the difference, which is the
// award.
float EndOfRoundScoringAnimationGroup::AddSubtractionOfWinner(float argStart) {
    const BlockSubtractionAnimationTextConfig& texts = TextsOfThisLayout();
    const float card = CardOf(*winner->player).width * primaryScoreText->GetNode().WorldScale().x;
    const Vec2 middle = winner->showScorePosition;
    const Vec2 left = middle - Vec2{card / (loser->pips < 10 ? texts.subtractionFirstPointSingleDigitXOffset
                                                             : texts.subtractionFirstPointDoubleDigitXOffset),
                                    0.0f};
    const Vec2 right = middle + Vec2{card / (winner->pips < 10 ? texts.subtractionSecondPointSingleDigitXOffset
                                                               : texts.subtractionSecondPointDoubleDigitXOffset),
                                     0.0f};
    const auto fly = [this](const Ref<HUDScoreText>& argText, Vec2 argFrom, Vec2 argTo,
                            const ScoreTextPositionAnimationConfig& argConfig, float argDelay) {
        const auto flight = std::make_shared<ScoreTextPositionAnimation>(argText, argFrom, argTo, argConfig, argDelay);
        AddAnimation(flight);
        return flight;
    };

    const std::string count = std::to_string(loser->pips);
    const auto toWinner =
        fly(primaryScoreText, loser->showScorePosition, middle, animConfig.blockLoserTextToWinnerSideConfig, argStart);
    toWinner->onTweenerBegan = {this, [this, count] {
                                    primaryScoreText->ShowScoreAtPosition(loser->showScorePosition, count);
                                    TessaronAudioManager::Play(&TessaronAudioHooks::tessaronScoreMoves);
                                }};
    float time = argStart + toWinner->GetAnimationDuration();
    fly(primaryScoreText, middle, left, animConfig.blockLoserTextToLeftSideConfig, time)->onTweenerBegan = {
        this, [this, middle, count] { primaryScoreText->ShowScoreAtPosition(middle, count); }};

    const auto pulse = AddPipsPulse(*winner, time, animConfig.winnerPipPulseConfig);
    pulse->onTweenerScaleUp = {this, [this, right, counted = pulse.get()] {
                                   blockSubtractionText->ShowScoreAtPosition(
                                       right, FormatSubtraction(counted->GetScaledUpPipCount()));
                               }};
    if (winner->pips >= 1)
        pulse->AddOnComplete({this, [this] { GameSoundCues::PlayBlockSubtractionPipsCountCapSound(winner->player); }});
    if (winner->pips >= 2)
        LoopCountingSound(*pulse, GameSoundCues::GetBlockSubtractionPipsCountUpSound(winner->player),
                          animConfig.blockWinnerPipCountSoundFadeOutConfig);
    time += pulse->GetAnimationDuration();
    if (winner->pips < 1) {
        const auto nothing = std::make_shared<ScoreTextAlphaAnimation>(blockSubtractionText, 0.0f, 1.0f,
                                                                       animConfig.blockWinnerScoreFadeInConfig, time);
        nothing->onTweenerBegan = {this, [this, right] {
                                       blockSubtractionText->SetTextPosition(right);
                                       blockSubtractionText->SetScoreText(FormatSubtraction(0));
                                   }};
        AddAnimation(nothing);
        time += nothing->GetAnimationDuration();
    }

    fly(blockSubtractionText, right, middle, animConfig.blockWinnerTextToMiddleConfig, time)->onTweenComplete = {
        this, [this] { blockSubtractionText->SetTextVisibility(false); }};
    const auto meeting = fly(primaryScoreText, left, middle, animConfig.blockLoserTextToMiddleConfig, time);
    meeting->onTweenComplete = {this, [this] { GameSoundCues::PlayBlockVictoryScoreCombinedSound(winner->player); }};
    time += meeting->GetAnimationDuration();

    const auto difference =
        std::make_shared<PulseAnimation>(&primaryScoreText->GetNode(), time, animConfig.blockFinalScorePulseConfig);
    difference->onTweenStart = {this, [this] { primaryScoreText->SetTextVisibility(true); }};
    difference->onScaleUP = {this, [this] { primaryScoreText->SetScoreText(std::to_string(totalScoreGained)); }};
    AddAnimation(difference);
    return time + difference->GetAnimationDuration();
}

const BlockSubtractionAnimationTextConfig& EndOfRoundScoringAnimationGroup::TextsOfThisLayout() const {
    const KRTLayout& layout = KRTUIManager::currentLayout;
    const bool isPortrait = layout.orientation == KRTLayout::Portrait;
    if (layout.device == KRTLayout::Phone)
        return isPortrait ? animConfig.phonePortraitTextConfig : animConfig.phoneLandscapeTextConfig;
    return isPortrait ? animConfig.tabletPortraitTextConfig : animConfig.tabletLandscapeTextConfig;
}

// --- The award ---

float EndOfRoundScoringAnimationGroup::AddFlightToScoreBoard(float argStart, Vec2 argFrom,
                                                             const ScoreTextPositionAnimationConfig& argConfig) {
    const Vec2 card = TheHud().GetScoreLabelTransformForPlayer(*winner->player)->Position().XY();
    const auto flight = std::make_shared<ScoreTextPositionAnimation>(
        primaryScoreText, argFrom, totalScoreGained > 0 ? card : argFrom, argConfig, argStart);
    flight->onTweenerBegan = {this, [this, argFrom] {
                                  const GameViewSettings& look = GameView::instance->Settings();
                                  if (totalScoreGained > 0)
                                      primaryScoreText->SetLabelColor(look.scoringAssistanceEarnPointsColor);
                                  primaryScoreText->ShowScoreAtPosition(argFrom, std::to_string(totalScoreGained));
                              }};
    AddAnimation(flight);
    return argStart + flight->GetAnimationDuration();
}

float EndOfRoundScoringAnimationGroup::AddScoreBoardPulse(float argStart, const PulseAnimationConfig& argConfig) {
    if (totalScoreGained < 1) return argStart;
    const auto pulse = std::make_shared<PulseAnimation>(TheHud().GetScoreLabelTransformForPlayer(*winner->player),
                                                        argStart, argConfig);
    pulse->onTweenStart = {this, &EndOfRoundScoringAnimationGroup::AddScoreToWinner};
    AddAnimation(pulse);
    return argStart + argConfig.GetTotalDuration();
}

void EndOfRoundScoringAnimationGroup::AddScoreToWinner() {
    const Player& player = *winner->player;
    GameSoundCues::PlayRoundScoreAddedToPlayerScoreSound(&player);
    TheHud().ResetWinningScoreTexts();
    TheHud().AddToPlayerScore(player, totalScoreGained);
    if (!isGameWon) return;
    TheHud().SetPlayerScoreTextGold(player);
    if (player.IsHumanPlayer()) TheHud().PlayConfettiParticles(player);
}

void EndOfRoundScoringAnimationGroup::MoveToEnd() {
    AnimationGroup::MoveToEnd();
    if (!winner) return;
    // If the animation was cancelled, the cards and tiles may not have reached their final state.
    TheHud().ResetWinningScoreTexts();
    if (isGameWon) TheHud().SetPlayerScoreTextGold(*winner->player);
    for (const Seat* seat : {&human, &opponent}) {
        TheHud().SetPlayerScore(*seat->player, seat->player->totalScore);
        for (const Ref<TileView>& tile : seat->hand) {
            if (!tile) continue;
            tile->SetTileFaceUp();
            tile->ResetAllOutlinedPips();
        }
    }
}

}  // namespace Tessaron
