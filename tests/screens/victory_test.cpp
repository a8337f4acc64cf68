#include "screens/screen_fixture.h"
#include "screens/victory_sequence.h"

namespace QDZ {
namespace {

class VictoryTest : public ScreenTest {};

TEST_F(VictoryTest, SaysTheSameWithoutItsEffects) {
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

}  // namespace
}  // namespace QDZ
