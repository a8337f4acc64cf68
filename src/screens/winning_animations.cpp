#include "screens/winning_animations.h"

#include "audio/feature_audio_manager.h"
#include "platform/scene/build.h"
#include "screens/standard_ui_manager.h"

#include <utility>

namespace QDZ {

namespace {

constexpr std::string_view KEY_WINNING_ANIM_INDEX = "WinAnimIndex";

}  // namespace

// --- Particles ---

void QDZWinningSequenceParticles::StartSequence(Action argOnComplete) {
    if (isRunning) return;
    QDZWinningSequenceBase::StartSequence(std::move(argOnComplete));
    isRunning = true;
    instantiatedParticles = particles.Instantiate(QDZStandardUIManager::QdzInstance()->GetUiRoot());
    if (!instantiatedParticles) return Cleanup(true);
    instantiatedParticles->Play();
    StartAnimationTimer(FAILSAFE_TIMER_DURATION);
}

void QDZWinningSequenceParticles::DoUpdate(KRTTimeVals) {
    if (isRunning && (!instantiatedParticles || !instantiatedParticles->IsAlive())) Cleanup(true);
}

void QDZWinningSequenceParticles::Cleanup(bool argPerformCallback) {
    const Ref<ParticleEffect> shown = std::exchange(instantiatedParticles, nullptr);
    if (shown) shown->GetNode().Destroy();
    QDZWinningSequenceBase::Cleanup(argPerformCallback);
}

// --- The choice ---

std::shared_ptr<QDZWinningSequenceBase> QDZWinningAnimationSelector::CreateRandomAnimation() {
    if (animations.empty()) return nullptr;
    if (isSequential) {
        // A saved index may come from a version with more animations.
        if (sequentialIndex < 0 || sequentialIndex >= static_cast<int>(animations.size())) sequentialIndex = 0;
        cachedAnimationSO = animations[static_cast<std::size_t>(sequentialIndex++)];
    } else {
        cachedAnimationSO = *animations.GetRandomItem(SharedRandom());
    }
    std::shared_ptr<QDZWinningSequenceBase> sequence = cachedAnimationSO->GetSequenceForAnimation();
    lastAnimationPlayedDescription = cachedAnimationSO->name;
    if (sequence) lastAnimationPlayedDescription += sequence->GetAdditionalDescription();
    return sequence;
}

void QDZWinningAnimationSelector::CacheWinningAnimation() {
    if (!cachedSequence) cachedSequence = CreateRandomAnimation();
}

void QDZWinningAnimationSelector::ClearCachedAnimation() {
    cachedSequence = nullptr;
    cachedAnimationSO = nullptr;
}

void QDZWinningAnimationSelector::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetInt(KEY_WINNING_ANIM_INDEX, sequentialIndex);
}
void QDZWinningAnimationSelector::LoadMyData(KRTIStorageReader& argReader) {
    sequentialIndex = argReader.GetInt(KEY_WINNING_ANIM_INDEX, 0);
}

// --- Fireworks ---

void QDZWinningAnimationFireworksParticleAudio::AssignAudioHooks() {
    if (const auto* audio = QDZAudioManager::qdzInstance.Get())
        onDeathSoundsHooks = &audio->QdzAudioHooks().winningAnimationFireworksSounds;
}

void QDZWinningAnimationBigFireworksParticleAudio::AssignAudioHooks() {
    if (const auto* audio = QDZAudioManager::qdzInstance.Get())
        onDeathSoundsHooks = &audio->QdzAudioHooks().winningAnimationBigFireworksSounds;
}

namespace {

// Rockets that rise as sparks and burst into light.
ParticleEffect::Parts Rockets(float argPerSecond, float argSize) {
    return {.sprites = {"rays"},
            .colors = {Color::Hex(0xFFD36B), Color::Hex(0x8FC1F0), Color::Hex(0xA6E08A), Color::Hex(0xF09A84)},
            .perSecond = argPerSecond,
            .seconds = 3.0f,
            .life = {1.0f, 1.4f},
            .size = {argSize * 0.8f, argSize * 1.2f},
            .area = {-760.0f, -900.0f, 1520.0f, 200.0f},
            .speed = {1500.0f, 2300.0f},
            .direction = {78.0f, 102.0f},
            .drag = 0.9f,
            .spin = {-40.0f, 40.0f},
            .sizeOverLife = Curve::Linear({{0.0f, 0.03f}, {0.7f, 0.03f}, {0.86f, 0.9f}, {1.0f, 1.0f}}),
            .alphaOverLife = Curve::Linear({{0.0f, 1.0f}, {0.86f, 1.0f}, {1.0f, 0.0f}})};
}

Ref<ParticleEffect> FireworksTemplate(Build argAt) {
    const auto small = argAt.Put<ParticleEffect>("fireworks", Center(Vec2()), Rockets(3.0f, 640.0f));
    small.Attach<QDZWinningAnimationFireworksParticleAudio>();
    const auto big = small.Put<ParticleEffect>("big", Center(Vec2()), Rockets(1.2f, 1300.0f));
    big.Attach<QDZWinningAnimationBigFireworksParticleAudio>();
    return small;
}

}  // namespace

const Template<ParticleEffect> kFireworksTemplate("screens/fireworks", FireworksTemplate);

}  // namespace QDZ
