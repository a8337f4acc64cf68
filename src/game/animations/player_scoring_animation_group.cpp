#include "game/animations/player_scoring_animation_group.h"

#include "game/animations/score_text_animations.h"
#include "game/managers/game_sound_cues.h"
#include "game/view/game_view.h"
#include "game/view/i_hud_controller.h"
#include "game/view/playfield.h"
#include "game/view/tile_view.h"
#include "ui/rect_functions.h"

#include <algorithm>

namespace Tessaron {

namespace {

IHUDController* Hud() {
    return IHUDController::instance.Get();
}

int SeatOf(const Player& argPlayer) {
    const std::vector<Player*>& players = GameView::instance->Game()->GetPlayers();
    return static_cast<int>(std::ranges::find(players, &argPlayer) - players.begin());
}

std::vector<TilePipPulseAnimationData> PipsOf(const ScoringTileFaces& argFaces) {
    std::vector<TilePipPulseAnimationData> data;
    for (const auto& [tile, ids] : argFaces) {
        TilePipPulseAnimationData& pips = data.emplace_back(TilePipPulseAnimationData{tile, {}});
        for (const AttachmentID id : ids) {
            const auto half = id == AttachmentID::Major ? tile->GetMajorPipsForModel() : tile->GetMinorPipsForModel();
            pips.tileViewPipsToAnimate.insert(pips.tileViewPipsToAnimate.end(), half.begin(), half.end());
        }
    }
    return data;
}

// Returns the text for the points, with the size and colour that the scoring assistance uses for points.
HUDScoreText& PrepareTotalScoreText() {
    const GameViewSettings& look = GameView::instance->Settings();
    HUDScoreText& text = *Hud()->GetScoringAnimationText();
    text.SetLabelColor(look.scoringAssistanceEarnPointsColor);
    text.SetLabelFontSize(Hud()->GetPlayerElementScoreLabelSize() * look.scoringAssistanceEarnPointsScale);
    return text;
}

Vec2 ToCanvas(Vec3 argTablePoint) {
    return GameView::instance->GetMainCanvasPositionForPlayfieldPosition(argTablePoint).XY();
}

// Returns a place beside a tile, in the interface's world space.
Vec2 PlaceBeside(const TileView& argTile, HUDScoreText& argText) {
    return ToCanvas(Playfield::instance->GetScoringAnimationTextWorldPosition(argTile, argText));
}

// Does the same, but avoids the places of other numbers, because two ends may share a gap. Adds the place to argTaken.
Vec2 FreePlaceBeside(const TileView& argTile, HUDScoreText& argText, std::vector<Rect>& argTaken) {
    const Playfield& table = *Playfield::instance;
    const Vec2 size = argText.GetRect().Size() * argText.GetNode().WorldScale().x;
    const auto around = [&](Vec2 argPlace) { return KRTUtil::CreateRectWithSizeAndCenter(size, argPlace); };
    Vec2 place = PlaceBeside(argTile, argText);
    const BoardViewModel* layout = table.GetBoardView().GetBoardViewModel();
    if (const TileViewModel* tile = layout ? layout->GetTileViewModel(argTile.model()) : nullptr) {
        const auto places = table.GetPossibleScoreTextWorldPositions(argTile, tile->position, argText);
        const auto free = std::ranges::find_if(places.possiblePlayfieldPositions, [&](const Vec3& argPlace) {
            return std::ranges::none_of(
                argTaken, [&](const Rect& argOther) { return argOther.Overlaps(around(ToCanvas(argPlace))); });
        });
        if (free != places.possiblePlayfieldPositions.end()) place = ToCanvas(*free);
    }
    argTaken.push_back(around(place));
    return place;
}

}  // namespace

PlayerScoringAnimationGroup::PlayerScoringAnimationGroup(const Player& argScoringPlayer, const Move& argMove,
                                                         int argScoreGained, ScoringTileFaces argFaces,
                                                         bool argIsGameWon,
                                                         const PlayerScoringAnimationConfig& argConfig)
    : scoringSeat(SeatOf(argScoringPlayer)),
      scoreGained(argScoreGained),
      isGameWon(argIsGameWon),
      scoringTileFaces(std::move(argFaces)) {
    const TileView* tile = GameView::instance->GetTileViewForModel(*argMove.tileToPlace);
    if (scoreGained <= 0 || !Hud() || !tile) return;
    totalScoreText = &PrepareTotalScoreText();
    const Vec2 beside = PlaceBeside(*tile, *totalScoreText);

    float time = argConfig.animationDelay;
    const auto appear = std::make_shared<ScoreTextAlphaAnimation>(totalScoreText, 0.0f, 1.0f,
                                                                  argConfig.totalScoreTextAlphaConfig, time);
    appear->onTweenerBegan = {this, [this, beside] {
                                  totalScoreText->SetTextPosition(beside);
                                  totalScoreText->SetScoreText(std::to_string(scoreGained));
                              }};
    AddAnimation(appear);
    time += appear->GetAnimationDuration();

    AddPipsPulse(time, argConfig.pipPulseConfig);
    const auto pulse =
        std::make_shared<PulseAnimation>(&totalScoreText->GetNode(), time, argConfig.tilePlacementScorePulseConfig);
    pulse->onTweenStart = {this, [this] { totalScoreText->PlayAllFivesScoringParticles(); }};
    AddAnimation(pulse);
    time += pulse->GetAnimationDuration();

    animationDuration = AddFlightToScoreBoard(time, beside, argConfig.totalScoreToScoreBoardConfig);
    AddScoreBoardPulse(animationDuration, argConfig.scoreBoardScorePulseConfig);
}

PlayerScoringAnimationGroup::PlayerScoringAnimationGroup(const Player& argScoringPlayer, const Move&,
                                                         int argScoreGained, ScoringTileFaces argFaces,
                                                         bool argIsGameWon,
                                                         const PlayerTutorialScoringAnimationConfig& argConfig)
    : scoringSeat(SeatOf(argScoringPlayer)),
      scoreGained(argScoreGained),
      isGameWon(argIsGameWon),
      scoringTileFaces(std::move(argFaces)) {
    if (!Hud() || scoringTileFaces.empty()) return;
    totalScoreText = &PrepareTotalScoreText();
    const std::vector<Ref<HUDScoreText>>& texts = Hud()->GetTutorialScoringTexts();
    if (texts.size() < scoringTileFaces.size()) {
        KRTLogger::LogErrorFormat(
            "There are more scoring tiles {0} than the amount of tutorial score texts: {1}, this shouldn't happen.",
            scoringTileFaces.size(), texts.size());
        return;
    }
    const Vec2 tally = Hud()->GetScoreLabelTransformForPlayer(*ScoringPlayer())->Position().XY() +
                       Vec2(argConfig.tutorialScoreTallyOffset, 0.0f);

    // Each end shows its number of pips, the pips are counted, and the numbers then meet beside the score card.
    struct End {
        Ref<HUDScoreText> text;
        int score;
        Vec2 place;
    };
    std::vector<End> ends;
    std::vector<Rect> taken;
    float time = argConfig.animationDelay;
    for (std::size_t i = 0; i < scoringTileFaces.size(); ++i) {
        const auto& [tile, ids] = scoringTileFaces[i];
        const End& end = ends.emplace_back(
            End{texts[i], tile->model()->GetPipValueForAttachments(ids), FreePlaceBeside(*tile, *texts[i], taken)});
        const auto appear = std::make_shared<ScoreTextAlphaAnimation>(end.text, 0.0f, 1.0f,
                                                                      argConfig.tutorialScoreTextAlphaConfig, time);
        appear->onTweenerBegan = [end] {
            end.text->SetTextPosition(end.place);
            end.text->SetScoreText("+" + std::to_string(end.score));
        };
        AddAnimation(appear);
    }
    time += argConfig.tutorialScoreTextAlphaConfig.duration + argConfig.tutorialScoreTextAlphaConfig.delay;
    time = AddPipsPulse(time, argConfig.pipPulseConfig);

    float flightSeconds = 0.0f;
    bool isFirst = true;
    for (const End& end : ends) {
        const auto flight =
            std::make_shared<ScoreTextPositionAnimation>(end.text, end.place, end.score != 0 ? tally : end.place,
                                                         argConfig.tutorialScoreToTallyPositionConfig, time);
        if (end.score > 0) {
            flight->onTweenComplete = {this, [this, end, isFirst] {
                                           end.text->SetTextVisibility(false);
                                           if (isFirst) ShowTally();
                                       }};
            isFirst = false;
        }
        flightSeconds = flight->GetAnimationDuration();
        AddAnimation(flight);
    }
    animationDuration = time;
    if (scoreGained <= 0) return;
    totalScoreText->SetTextPosition(tally);
    totalScoreText->SetScoreText(std::to_string(scoreGained));
    animationDuration = AddFlightToScoreBoard(time + flightSeconds, tally, argConfig.totalScoreToScoreBoardConfig);
    AddScoreBoardPulse(animationDuration, argConfig.scoreBoardScorePulseConfig);
}

const Player* PlayerScoringAnimationGroup::ScoringPlayer() const {
    const GameModel* game = GameView::instance->Game();
    return game ? game->GetPlayers()[static_cast<std::size_t>(scoringSeat)] : nullptr;
}

// Shows the sum in place of the numbers that have met there.
void PlayerScoringAnimationGroup::ShowTally() {
    GameSoundCues::PlayFTUEAllFivesScoreTallySoundForPlayer(ScoringPlayer());
    totalScoreText->SetTextVisibility(true);
}

float PlayerScoringAnimationGroup::AddPipsPulse(float argStart, const PipsPulseAnimationConfig& argConfig) {
    const auto pulse = std::make_shared<TilePipsPulseAnimation>(PipsOf(scoringTileFaces), argStart, argConfig);
    pulse->onFirstTweenBegan = {
        this, [this] { GameSoundCues::PlayAllFivesScoringSoundForPlayer(ScoringPlayer(), scoreGained); }};
    AddAnimation(pulse);
    return argStart + pulse->GetAnimationDuration();
}

float PlayerScoringAnimationGroup::AddFlightToScoreBoard(float argStart, Vec2 argFrom,
                                                         const ScoreTextPositionAnimationConfig& argConfig) {
    const Vec2 card = Hud()->GetScoreLabelTransformForPlayer(*ScoringPlayer())->Position().XY();
    const auto flight =
        std::make_shared<ScoreTextPositionAnimation>(totalScoreText, argFrom, card, argConfig, argStart);
    flight->onTweenerBegan = [] { Hud()->ResetAllTutorialScoringTexts(); };
    AddAnimation(flight);
    return argStart + flight->GetAnimationDuration();
}

void PlayerScoringAnimationGroup::AddScoreBoardPulse(float argStart, const PulseAnimationConfig& argConfig) {
    const auto pulse =
        std::make_shared<PulseAnimation>(Hud()->GetScoreLabelTransformForPlayer(*ScoringPlayer()), argStart, argConfig);
    pulse->onTweenStart = {this, &PlayerScoringAnimationGroup::AddToScoreBoard};
    AddAnimation(pulse);
}

// Hides the text with the points and adds them to the score on the card.
void PlayerScoringAnimationGroup::AddToScoreBoard() {
    IHUDController& hud = *Hud();
    hud.ResetScoringAnimationText();
    const Player* player = ScoringPlayer();
    if (!player) return;
    GameSoundCues::PlayAddScoreSoundForScoringPlayer(player);
    hud.AddToPlayerScore(*player, scoreGained);
    if (!isGameWon) return hud.PlayAllFivesScoringParticles(*player);
    hud.SetPlayerScoreTextGold(*player);
    if (player->IsHumanPlayer()) hud.PlayConfettiParticles(*player);
}

void PlayerScoringAnimationGroup::MoveToEnd() {
    AnimationGroup::MoveToEnd();
    IHUDController* hud = Hud();
    if (!hud) return;
    const Player* player = ScoringPlayer();
    if (player && !GameView::instance->Game()->IsRoundOver()) hud->SetPlayerScore(*player, player->totalScore);
    hud->ResetAllTutorialScoringTexts();
    hud->ResetScoringAnimationText();
    for (const auto& [tile, ids] : scoringTileFaces) {
        if (tile) tile->ResetAllOutlinedPips();
    }
}

}  // namespace Tessaron
