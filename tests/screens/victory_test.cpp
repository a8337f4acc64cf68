#include "app/dictionary_storage.h"
#include "screens/screen_fixture.h"
#include "screens/victory_sequence.h"
#include "screens/winning_animations.h"

namespace QDZ {
namespace {

class VictoryTest : public ScreenTest {};

TEST_F(VictoryTest, ShowsTheSameTextWithoutEffects) {
    Begin();
    const Ref<QDZVictoryAnimation> words = kVictoryTemplate.Instantiate(ui->GetUiRoot());
    const QDZVictoryAnimation::Parts& parts = words->parts;
    float size = 0.0f;
    for (const bool isReduced : {false, true}) {
        int ends = 0;
        QDZVictoryAnimationSequence step(
            {.victoryUI = words, .headerText = "Domino!", .subheaderText = "", .useReducedAnimMode = isReduced});
        step.StartSequence([&] { ++ends; });
        run->StepSeconds(step.GetDuration() / 2.0);
        EXPECT_EQ(parts.headerLabel->Text(), "Domino!");
        EXPECT_EQ(parts.shineCircle->IsActive(), !isReduced);
        EXPECT_EQ(parts.quadStars.front()->IsActive(), !isReduced);
        const float now = parts.headerLabel->GetNode().WorldScale().x;
        if (!isReduced) size = now;
        EXPECT_NEAR(now / size, 1.0f, 0.05f);
        EXPECT_EQ(ends, 0);
        run->StepSeconds(step.GetDuration());
        EXPECT_EQ(ends, 1);
        EXPECT_FALSE(words->GetNode().IsActive());
    }
}

TEST_F(VictoryTest, HasEffectsOnlyIfThePlayerWins) {
    Begin();
    const Ref<QDZVictoryAnimation> words = kVictoryTemplate.Instantiate(ui->GetUiRoot());
    for (const bool isCelebrated : {false, true}) {
        QDZVictoryAnimationSequence step(
            {.victoryUI = words, .headerText = "Domino!", .subheaderText = "", .isCelebrated = isCelebrated});
        step.StartSequence([] {});
        run->StepSeconds(step.GetDuration() / 2.0);
        EXPECT_TRUE(words->parts.vignette->IsActive());
        EXPECT_EQ(words->parts.shineCircle->IsActive(), isCelebrated);
        EXPECT_EQ(words->parts.particleParent->IsActive(), isCelebrated);
        step.CancelSequence(false, true);
    }
}

TEST_F(VictoryTest, EndsFireworksAndCompletesOnce) {
    Begin();
    const auto areBurning = [&] { return ui->GetUiRoot().GetAllInChildren<ParticleEffect>().size() > 0; };
    int ends = 0;
    QDZWinningSequenceParticles fireworks(kFireworksTemplate);
    fireworks.StartSequence([&] { ++ends; });
    run->StepSeconds(2.0);
    fireworks.DoUpdate({});
    EXPECT_TRUE(areBurning());
    run->StepSeconds(5.0);
    fireworks.DoUpdate({});
    run->Step();
    EXPECT_FALSE(areBurning());
    fireworks.CancelSequence(true, true);
    run->StepSeconds(QDZWinningSequenceParticles::FAILSAFE_TIMER_DURATION);
    EXPECT_EQ(ends, 1);
}

TEST_F(VictoryTest, AlternatesAnimationsAndSavesTheLastOne) {
    const auto animation = [](const char* name) { return std::make_shared<const QDZWinningAnimationBaseSO>(name); };
    const QDZWinningAnimationSelector::Animations all{animation("a"), animation("b"), animation("c")};
    QDZWinningAnimationSelector first(all, true);
    first.CreateRandomAnimation();
    first.CreateRandomAnimation();
    EXPECT_EQ(first.CachedAnimationName(), "b");
    KRTDictionaryStorage storage;
    first.SaveMyData(storage);
    for (const auto& [animations, next] : {std::pair(all, "c"), {{all.front()}, "a"}}) {
        QDZWinningAnimationSelector later(animations, true);
        later.LoadMyData(storage);
        later.CreateRandomAnimation();
        EXPECT_EQ(later.CachedAnimationName(), next);
    }
}

TEST_F(VictoryTest, DescribesTheLastAnimation) {
    class Rockets : public QDZWinningSequenceParticles {
    public:
        Rockets() : QDZWinningSequenceParticles(kFireworksTemplate) {}
        std::string GetAdditionalDescription() const override { return " in red"; }
    };
    class Fireworks : public QDZWinningAnimationBaseSO {
    public:
        Fireworks() : QDZWinningAnimationBaseSO("fireworks") {}
        std::shared_ptr<QDZWinningSequenceBase> GetSequenceForAnimation() const override {
            return std::make_shared<Rockets>();
        }
    };
    const auto fireworks = std::make_shared<const Fireworks>();
    QDZWinningAnimationSelector selector({fireworks});
    selector.CacheWinningAnimation();
    EXPECT_EQ(selector.CachedAnimationSO(), fireworks);
    EXPECT_EQ(QDZWinningAnimationSelector::lastAnimationPlayedDescription, "fireworks in red");
    selector.ClearCachedAnimation();
    EXPECT_EQ(selector.CachedAnimationName(), "");
}

}  // namespace
}  // namespace QDZ
