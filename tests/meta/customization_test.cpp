#include "meta/sample_looks.h"

#include "localization/loc_key.h"
#include "screens/screen_fixture.h"

namespace QDZ {
namespace {

class CustomizeTest : public ScreenTest {
protected:
    void Open(const QDZCustomizationCategories& argCategories) {
        Begin("tablet");
        picker = ui->InstantiateMultiLayoutUI(kCustomizePickerTemplate);
        picker->Configure(argCategories, argCategories.front());
        picker->SetCancelButtonCB([this] { picker->Dismiss(); });
        picker->SetSelectionCB([this](QDZCustomizationCategory&, const auto& option) { picked = option; });
        ui->ShowView(picker);
        Settle();
    }
    const QDZCustomizePickerElements& Shown() const { return *picker->CurrentlyDisplayedElement(); }
    std::string Names() const {
        std::string names;
        for (const auto& item : Shown().ActiveItems()) names += item->GetOption()->name + " ";
        return names;
    }

    SampleLook felts{LocKey::QDZ_BACKGROUND, SampleFelts(), {514.0f, 1120.0f}, &CustomizeBackgroundItemTemplate};
    SampleLook tiles{LocKey::QDZ_BACKGROUND, SampleTiles(), {795.0f, 1120.0f}, &SampleTilesItem::Build};
    Ref<QDZCustomizePickerController> picker;
    SampleLook::Option picked;
};

TEST_F(CustomizeTest, ShowsEachCategoryOnATabAndFramesTheSelection) {
    Open({felts.category, tiles.category});
    EXPECT_EQ(Names(), "felt_petrol felt_green felt_plum ");
    EXPECT_EQ(Shown().SelectedItem()->GetOption(), felts.active);
    Tap(Ref<KRTToggle>(Shown().parts.tabView->GetToggleAtIndex(1)));
    Settle();
    EXPECT_EQ(Names(), "bone ebony ") << "sorted by their sort numbers";
    EXPECT_EQ(Shown().SelectedItem()->GetOption()->name, "ebony") << "the active option is selected";

    const Ref<QDZCustomizeItem> bone = Shown().ActiveItems().front();
    Tap(bone);
    EXPECT_EQ(picked->name, "bone");
    Turn(ScreenOrientation::LandscapeLeft);
    Settle();
    EXPECT_EQ(Names(), "bone ebony ");
    const RectNode& frame = Shown().parts.selector->GetRect();
    const Vec3 framed = Shown().SelectedItem()->GetRect().WorldPoint({0.5f, 0.5f});
    EXPECT_NEAR(frame.WorldPoint({0.5f, 0.5f}).x, framed.x, 0.01f);

    run->PressBack();
    Settle();
    EXPECT_FALSE(picker);
}

TEST_F(CustomizeTest, ShowsTheNameOfASingleCategoryInsteadOfTabs) {
    Open({felts.category});
    EXPECT_FALSE(Shown().parts.tabView->GetNode().IsActive());
    EXPECT_EQ(Shown().parts.noTabView->Text(), "Background");
}

TEST_F(CustomizeTest, AppliesOnlyChangedOptions) {
    for (const bool closesAtOnce : {false, true}) {
        SCOPED_TRACE(closesAtOnce ? "closed at once" : "closes by itself");
        Begin();
        const auto preview = ui->InstantiateMultiLayoutUI(kSamplePreview);
        const SampleLook::Option felt = felts.category->options[closesAtOnce ? 2 : 1];
        int applied = 0;
        felts.timesApplied = 0;
        preview->Configure({{felts.category, felt}, {tiles.category, tiles.active}});
        preview->SetOptionsAppliedCB([&] { ++applied; });
        ui->ShowView(preview);
        Settle();
        const auto button = preview->CurrentlyDisplayedElement()->parts.applyButton;
        Tap(button);
        Tap(button);
        if (closesAtOnce) preview->Dismiss();
        run->StepSeconds(1.5);
        EXPECT_EQ(applied, 1);
        EXPECT_EQ(felts.active, felt);
        EXPECT_EQ(felts.timesApplied, 1);
        EXPECT_EQ(tiles.timesApplied, 0);
        EXPECT_FALSE(ui->IsViewDisplayed());
    }
}

}  // namespace
}  // namespace QDZ
