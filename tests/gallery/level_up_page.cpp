#include "gallery/gallery.h"
#include "game/managers/game_progression_manager.h"
#include "game/played_game.h"
#include "game/table_stage.h"
#include "platform/scene/stage.h"
#include "screens/level_up_animation_sequence.h"

// The experience bar, above a game that has just ended.

namespace {

using namespace Tessaron;

void AddProgression(std::uint32_t argLevel, std::uint32_t argExp) {
    auto& progression = TheStage().Root().AddChild("progression").Add<TessaronProgressionManager>();
    progression.SetPlayerLevel(argLevel);
    progression.SetExpForCurrentPlayerLevel(argExp);
    progression.SetSelectedTitleID(progression.GetNewestTitleForLevel(argLevel)->titleId);
    progression.DoFirstUpdate();
}

gallery::Page::Builder After(std::uint32_t argLevel, std::uint32_t argExp, Action argOnStarted) {
    return [=](Build) {
        TheStage().Root().DestroyChildren();
        TableStage& table = TableStage::Build(TheStage().Root());
        table.savedGame = played_game::Until(played_game::HumanHasChoice);
        AddProgression(argLevel, argExp);
        table.onStarted = argOnStarted;
    };
}

const gallery::Page kAward("level_up_award", After(7, 250, [] {
                               static KRTSequenceQueue steps;
                               const QDZGameWonExpResult earned{100, {}};
                               QDZProgressionManager::instance->AddExpToPlayer(earned.GetTotalExpApplied(), true);
                               steps.Enqueue({TessaronUIManager::gameInstance->CreateExperienceAnimationSequence(
                                   earned.GetTotalExpApplied(), QDZExperienceAnimation::ClipType::Standard, false,
                                   earned)});
                               steps.BeginSequences(nullptr);
                           }));
// The popup that appears after a new level. The bar above it can still be used.
const gallery::Page kLevelUp("level_up", After(8, 15, [] {
                                 static KRTSequenceQueue steps;
                                 TessaronUIManager::gameInstance->ShowProgressionUI(true);
                                 steps.Enqueue({std::make_shared<QDZLevelUpAnimationSequence>(8)});
                                 steps.BeginSequences(nullptr);
                             }));
const gallery::Page kFifty("level_up_celebration", After(50, 15, [] {
                               static KRTSequenceQueue steps;
                               TessaronUIManager::gameInstance->ShowProgressionUI(true);
                               steps.Enqueue({std::make_shared<QDZLevelUpAnimationSequence>(50)});
                               steps.BeginSequences(nullptr);
                           }));
const gallery::Page kBar("experience_bar",
                         After(7, 140, [] { TessaronUIManager::gameInstance->ShowProgressionUI(true); }));

}  // namespace
