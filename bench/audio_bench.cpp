#include "game/managers/game_audio_manager.h"

#include "platform/audio/mixer.h"
#include "platform/scene/stage.h"

#include <benchmark/benchmark.h>

namespace Tessaron {

namespace {

void LoadGameSounds(benchmark::State& argState) {
    for (auto _ : argState) benchmark::DoNotOptimize(KRTAudioHookTable::Load<TessaronAudioHooks>("config/game_sounds"));
}
BENCHMARK(LoadGameSounds)->Unit(benchmark::kMicrosecond);

// Plays the sound of a tile in every frame, which is more than any game does.
void PlayAndMixFrame(benchmark::State& argState) {
    ResetStage();
    TessaronAudioManager& manager = TheStage().Root().AddChild("audio").Add<TessaronAudioManager>();
    std::vector<float> out(2 * 800);
    for (auto _ : argState) {
        manager.AudioHooks().tessaronTilePlaceHitSounds.PlayNextRandom();
        TheMixer().Fill(out.data(), 800);
        manager.DoUpdate({0.0167f, 0.0167f});
    }
    ResetStage();
}
BENCHMARK(PlayAndMixFrame)->Unit(benchmark::kMicrosecond);

}  // namespace

}  // namespace Tessaron
