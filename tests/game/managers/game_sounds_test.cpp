#include "game/managers/game_audio_manager.h"

#include "game/managers/game_sound_cues.h"
#include "game/model/player.h"
#include "platform/audio/audio_clip.h"
#include "platform/scene/stage.h"

#include <gtest/gtest.h>

namespace Tessaron {

namespace {

class GameSounds : public testing::Test {
protected:
    GameSounds() {
        ResetStage();
        TheStage().Root().AddChild("audio").Add<TessaronAudioManager>();
    }
    ~GameSounds() override { ResetStage(); }
};

// A missing file or an unknown name in the table is logged as an error, which fails the test.
TEST_F(GameSounds, HaveAllVariants) {
    const TessaronAudioHooks& sounds = TessaronAudioManager::gameInstance->AudioHooks();
    EXPECT_EQ(&QDZAudioManager::qdzInstance->QdzAudioHooks(), &sounds);
    EXPECT_EQ(sounds.tessaronHumanPlayerScoresSounds.Count(), 7u);  // for 5, 10 ... 35 points
    for (const auto* variants : {&sounds.tessaronTilePlaceHitSounds, &sounds.tessaronDrawSounds,
                                 &sounds.tessaronDealSounds, &sounds.tessaronTileHandTouchSounds}) {
        EXPECT_GE(variants->Count(), 3u);
    }
    EXPECT_TRUE(sounds.tessaronPassButtonSound.Play());
    EXPECT_EQ(sounds.progressionBarXpAddDone.Play()->UsedAudioSource()->Volume(), 0.7f);
}

TEST_F(GameSounds, PlayOnlyIfEnabled) {
    bool isOn = false;
    TessaronAudioManager::gameInstance->areSoundsEnabled = [&isOn] { return isOn; };
    const TessaronAudioHooks& sounds = TessaronAudioManager::gameInstance->AudioHooks();
    bool goesOn = false;
    EXPECT_FALSE(sounds.tessaronWinGameSound.Play([&goesOn] { goesOn = true; }));
    EXPECT_TRUE(goesOn);
    isOn = true;
    EXPECT_TRUE(sounds.tessaronWinGameSound.Play());
}

TEST_F(GameSounds, DependOnWhoHasWon) {
    using All = TessaronAudioHooks;
    const Player human(PlayerType::Human), opponent(PlayerType::AI);
    struct Case {
        void (*play)(const Player*);
        const Player& winner;
        QDZAudioHook All::*sound;
    };
    for (const Case& row : {Case{&GameSoundCues::PlayRoundWinSound, human, &All::tessaronGreatWinRoundSound},
                            Case{&GameSoundCues::PlayRoundWinSound, opponent, &All::tessaronLoseRoundSound},
                            Case{&GameSoundCues::PlayGameWinSound, human, &All::tessaronWinGameSound},
                            Case{&GameSoundCues::PlayGameWinSound, opponent, &All::tessaronLoseGameSound}}) {
        const QDZAudioHook& sound = TessaronAudioManager::gameInstance->AudioHooks().*row.sound;
        EXPECT_FALSE(sound.IsClipLoaded());
        row.play(&row.winner);
        EXPECT_TRUE(sound.IsClipLoaded());
    }
}

}  // namespace

}  // namespace Tessaron
