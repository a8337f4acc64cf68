#include "ui/view_fixture.h"

namespace KRT {
namespace {

class DimmerTest : public ViewTest {
protected:
    Ref<KRTBackgroundDimmer> dimmer = AddDimmer(Build(ui->GetUiRoot()), "own");
    float Alpha() const { return dimmer->GetNode().Get<Graphic>()->GetColor().a; }
};

TEST_F(DimmerTest, FadesInAndOut) {
    std::vector<std::string> told;
    dimmer->onDimTweenStartedCallback.Add(
        [&](bool argInstant) { told.push_back(argInstant ? "dark at once" : "dims"); });
    dimmer->onClearTweenStartedCallback.Add(
        [&](bool argInstant) { told.push_back(argInstant ? "clear at once" : "clears"); });
    const auto note = [&](const char* argWhat) { return Action([&told, argWhat] { told.push_back(argWhat); }); };

    dimmer->Clear(false, note("was clear"));
    dimmer->Dim(false, note("dark"));
    Settle();
    EXPECT_EQ(Alpha(), 0.75f);
    dimmer->Clear(false, note("never said"));
    dimmer->Dim(true);
    EXPECT_EQ(Alpha(), 0.75f);
    Settle();
    EXPECT_EQ(Alpha(), 0.75f);
    dimmer->Clear(false, note("clear"));
    Settle();
    EXPECT_EQ(Alpha(), 0.0f);
    EXPECT_EQ(told, std::vector<std::string>(
                        {"was clear", "clear at once", "dims", "dark", "clears", "dark at once", "clears", "clear"}));
}

TEST_F(DimmerTest, KeepsACustomColourUntilItIsReset) {
    dimmer->SetCustomEndColor({0.5f, 0.0f, 0.0f, 0.5f});
    dimmer->Dim(true);
    EXPECT_EQ(Alpha(), 0.5f);
    dimmer->Clear(true);
    dimmer->Dim(true);
    EXPECT_EQ(Alpha(), 0.5f);
    dimmer->ResetCustomEndColor();
    dimmer->Dim(true);
    EXPECT_EQ(Alpha(), 0.75f);
}

}  // namespace
}  // namespace KRT
