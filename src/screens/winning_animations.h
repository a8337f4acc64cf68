#pragma once

#include "app/storage.h"
#include "audio/particle_audio.h"
#include "foundation/weighted_list.h"
#include "platform/draw/particles.h"
#include "platform/scene/template.h"
#include "screens/winning_sequence.h"

#include <string>
#include <vector>

namespace QDZ {

// A step that plays a particle effect in front of everything until it has ended. Starting it again meanwhile has no
// effect.
class QDZWinningSequenceParticles : public QDZWinningSequenceBase {
public:
    static constexpr float FAILSAFE_TIMER_DURATION = 12.0f;

    explicit QDZWinningSequenceParticles(Template<ParticleEffect> argParticles) : particles(std::move(argParticles)) {}

    void StartSequence(Action argOnComplete) override;
    void CancelSequence(bool argPerformCallback, bool) override { Cleanup(argPerformCallback); }
    float GetDuration() const override { return FAILSAFE_TIMER_DURATION; }
    void DoUpdate(KRTTimeVals) override;

protected:
    void Cleanup(bool argPerformCallback) override;

private:
    Template<ParticleEffect> particles;
    Ref<ParticleEffect> instantiatedParticles;
};

// An animation that a game can choose for a victory.
class QDZWinningAnimationBaseSO : public KRTIWeightedItem {
public:
    explicit QDZWinningAnimationBaseSO(std::string argName, int argWeight = 10)
        : name(std::move(argName)), weight(argWeight) {}

    int Weight() const override { return weight; }
    virtual std::shared_ptr<QDZWinningSequenceBase> GetSequenceForAnimation() const { return nullptr; }

    const std::string name;
    const int weight;
};

class QDZWinningAnimationParticlesSO : public QDZWinningAnimationBaseSO {
public:
    explicit QDZWinningAnimationParticlesSO(Template<ParticleEffect> argParticles, int argWeight = 10)
        : QDZWinningAnimationBaseSO(argParticles.ResourceName(), argWeight), particles(std::move(argParticles)) {}

    std::shared_ptr<QDZWinningSequenceBase> GetSequenceForAnimation() const override {
        return std::make_shared<QDZWinningSequenceParticles>(particles);
    }

private:
    Template<ParticleEffect> particles;
};

// Chooses the animation for a victory, at random or in sequence. The choice is kept until it is cleared.
class QDZWinningAnimationSelector : public KRTISaveable {
public:
    using Animation = std::shared_ptr<const QDZWinningAnimationBaseSO>;
    using Animations = std::vector<Animation>;

    explicit QDZWinningAnimationSelector(const Animations& argAnimations, bool argSequential = false)
        : animations(argAnimations.begin(), argAnimations.end()), isSequential(argSequential) {}

    void CacheWinningAnimation();
    void ClearCachedAnimation();
    const std::shared_ptr<QDZWinningSequenceBase>& CachedSequence() const { return cachedSequence; }
    const Animation& CachedAnimationSO() const { return cachedAnimationSO; }
    std::string CachedAnimationName() const { return cachedAnimationSO ? cachedAnimationSO->name : std::string(); }

    // Stores an animation as the choice and creates its sequence. Returns null if there are no animations.
    std::shared_ptr<QDZWinningSequenceBase> CreateRandomAnimation();

    static inline std::string lastAnimationPlayedDescription;  // of the last sequence that any selector has created

    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void LoadMyData(KRTIStorageReader& argReader) override;

private:
    KRTWeightedList<Animation> animations;
    bool isSequential;
    int sequentialIndex = 0;
    std::shared_ptr<QDZWinningSequenceBase> cachedSequence;
    Animation cachedAnimationSO;
};

// Plays a sound for each rocket that has burst.
class QDZWinningAnimationFireworksParticleAudio : public KRTParticleAudioBase {
protected:
    void AssignAudioHooks() override;
};
class QDZWinningAnimationBigFireworksParticleAudio : public KRTParticleAudioBase {
protected:
    void AssignAudioHooks() override;
};

// "screens/fireworks"
extern const Template<ParticleEffect> kFireworksTemplate;

}  // namespace QDZ
