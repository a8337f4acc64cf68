#include "platform/device/profile.h"
#include "platform/draw/material.h"
#include "screens/header_controller.h"
#include "screens/screen_fixture.h"
#include "screens/toolbar_controller.h"

namespace QDZ {
namespace {

using Header = QDZHeaderElements;
using Slot = QDZToolbarButtonSlot;

class BarsTest : public ScreenTest {
protected:
    std::string PlaceOf(Header::HeaderButton argButton) const {
        return ui->Header()->GetButton(argButton)->GetNode().Parent()->Name();
    }
    float ToolbarY() const { return ui->Toolbar()->GetRect().AnchoredPosition().y; }
};

TEST_F(BarsTest, HaveTheExpectedHeightAndBlockTouches) {
    struct Case {
        const char* device;
        bool landscape;
        float header, toolbar;
    };
    for (const Case& row :
         {Case{"phone", false, 584, 392}, Case{"tablet", false, 208, 280}, Case{"tablet", true, 208, 252}}) {
        Begin(row.device, row.landscape);
        EXPECT_NEAR(ui->Header()->GetTopPanelSize(), row.header, 0.01f);
        EXPECT_NEAR(ui->GetToolbarTop(), row.toolbar, 0.01f);
        EXPECT_NEAR(ui->Header()->GetWidth(), ui->GetCanvasSize().x, 0.01f);
        EXPECT_EQ(ui->Header()->GetLeftPanelSize(), 0.0f);

        const float unit = ui->GetCanvasScaleFactor().y;
        const float height = static_cast<float>(TheScreen().Height());
        EXPECT_TRUE(ui->IsScreenPointBlockedByUI({10, (row.toolbar - 5) * unit}));
        EXPECT_FALSE(ui->IsScreenPointBlockedByUI({10, (row.toolbar + 5) * unit}));
        EXPECT_TRUE(ui->IsScreenPointBlockedByUI({10, height - (row.header - 5) * unit}));
        EXPECT_FALSE(ui->IsScreenPointBlockedByUI({10, height - (row.header + 5) * unit}));
    }
}

TEST_F(BarsTest, LeaveRoomForHighHeaderButtons) {
    Begin("tablet");
    const QDZHeaderController& header = *ui->Header();
    RectNode& button = header.GetButton(Header::Right)->GetRect();
    const float scale = button.WorldScale().y / header.GetRect().WorldScale().y;
    button.SetSizeDelta({208.0f, 500.0f});
    EXPECT_NEAR(header.GetHeight(), 500.0f * scale, 0.01f);
}

TEST_F(BarsTest, AreCreatedOnceEvenIfTheStartIsRepeated) {
    Begin();
    ui->DoFirstUpdate();
    EXPECT_EQ(ui->GetUiRoot().GetAllInChildren<QDZHeaderController>(true).size(), 1u);
    EXPECT_EQ(ui->GetUiRoot().GetAllInChildren<QDZToolbarController>(true).size(), 1u);
}

TEST_F(BarsTest, StayWithinTheSafeArea) {
    Begin();
    TheDevice().insetTop = 100.0f;
    TheDevice().insetBottom = 54.0f;
    TheScreen().Show(ScreenOrientation::Portrait, 1080, 1900, TheDevice());
    run->Step(2);
    const float unit = ui->GetCanvasScaleFactor().y;
    EXPECT_NEAR(ui->Header()->GetTopPanelSize(), 584 + 100 / unit, 0.5f);
    EXPECT_NEAR(ui->GetToolbarTop(), 392 + 54 / unit, 0.5f);
}

TEST_F(BarsTest, ArrangeHeaderButtonsByHandedness) {
    Begin();
    struct Case {
        KRTHandedness hand;
        bool left, midLeft;
        std::string places[4];
    };
    constexpr KRTHandedness kRight = KRTHandedness::Right, kLeft = KRTHandedness::Left;
    for (const Case& row : {Case{kRight, true, false, {"left", "right", "midLeft", "midRight"}},
                            Case{kRight, false, false, {"right", "left", "midLeft", "midRight"}},
                            Case{kLeft, true, true, {"right", "left", "midRight", "midLeft"}},
                            Case{kLeft, false, true, {"left", "right", "midRight", "midLeft"}}}) {
        ui->HandleHandednessChanged(row.hand);
        ui->Header()->SetButtonVisible(Header::Left, row.left);
        ui->Header()->SetButtonVisible(Header::MidLeft, row.midLeft);
        for (int i = 0; i < 4; ++i) EXPECT_EQ(PlaceOf(static_cast<Header::HeaderButton>(i)), row.places[i]) << i;
    }
}

TEST_F(BarsTest, ShareTheHeaderAmongItsFields) {
    Begin();
    QDZHeaderController& header = *ui->Header();
    const QDZHeaderFields& fields = *header.CurrentlyDisplayedElement()->Stats();
    // Returns the left and right edge of a field, and the right and lower edge of its name, as fractions of their
    // parents.
    const auto places = [&](int argId) {
        const QDZHeaderField& field = *fields.Find(argId);
        const RectNode &whole = field.GetRect(), &name = field.parts.nameLabel->GetRect();
        return std::vector<float>{whole.AnchorMin().x, whole.AnchorMax().x, name.AnchorMax().x, name.AnchorMin().y};
    };
    header.AddField(7, "Moves", "12");
    EXPECT_EQ(places(7), (std::vector{0.0f, 1.0f, 0.5f, 0.0f})) << "a single field: half of it for the name";
    header.AddField(8, "Time", "3:05");
    header.AddField(7, "Score", "150");
    EXPECT_EQ(places(7), (std::vector{0.0f, 0.5f, 0.6f, 0.0f}));
    header.AddField(9, "Score", "150");
    EXPECT_EQ(places(9), (std::vector{2.0f / 3.0f, 1.0f, 1.0f, 0.5f})) << "three fields: names above values";
    header.SetFieldVisibility(8, false);
    EXPECT_EQ(places(9), (std::vector{0.5f, 1.0f, 0.6f, 0.0f}));
    header.SetFieldValue(7, "13");
    EXPECT_EQ(fields.Find(7)->parts.nameLabel->Text() + fields.Find(7)->parts.valueLabel->Text(), "Moves13");

    const auto isInSight = [&] { return fields.GetNode().Get<CanvasGroup>()->Alpha() > 0.5f; };
    EXPECT_FALSE(isInSight());
    header.SetStatsContainerVisiblity(true, true);
    Settle();
    EXPECT_TRUE(isInSight());
    EXPECT_NEAR(fields.GetRect().AnchoredPosition().y, 0.0f, 0.01f);
    header.SetHeaderContentMode(QDZHeaderController::HeaderContentMode::Objective);
    EXPECT_FALSE(fields.GetNode().IsActive());
}

TEST_F(BarsTest, MoveHeaderButtonsOnRequest) {
    Begin();
    QDZHeaderController& header = *ui->Header();
    header.SetButtonVisible(Header::Left, true);
    const RectNode& gear = header.GetButton(Header::Left)->GetRect();
    const float before = PixelsOf(gear).x;
    header.SwapPortraitButtonPositions();
    EXPECT_NEAR(PixelsOf(gear).x, 1080.0f - before, 0.5f);

    int moved = 0;
    header.onFloatingButtonRepositioned += [&] { ++moved; };
    const Vec3 card = ui->Toolbar()->GetRect().WorldPoint({0.25f, 0.5f});
    header.SetFloatingButtonPosition(card, PivotPreset::BottomLeft);
    const RectNode& floating = *header.CurrentlyDisplayedElement()->parts.floatingButtonsContainer;
    EXPECT_NEAR((floating.WorldPoint({0.0f, 0.0f}).XY() - card.XY()).Length(), 0.0f, 0.01f);
    EXPECT_EQ(moved, 1);
}

TEST_F(BarsTest, PlaceAVerticalToolbarByHandedness) {
    SampleUIManager::toolbarPath = kVerticalToolbarTemplate.ResourceName();
    Begin("tablet", true);
    SampleUIManager::toolbarPath = kToolbarTemplate.ResourceName();
    const RectNode& bar = *ui->Toolbar()->CurrentlyDisplayedElement()->parts.toolbarContainerRect;
    const auto middle = [&] { return PixelsOf(bar).x / static_cast<float>(TheScreen().Width()); };
    EXPECT_GT(middle(), 0.85f);
    ui->HandleHandednessChanged(KRTHandedness::Left);
    EXPECT_LT(middle(), 0.15f);
    ui->HandleHandednessChanged(KRTHandedness::Right);
    EXPECT_GT(middle(), 0.85f);
    EXPECT_EQ(bar.AnchorMax().y, 1.0f) << "there is no banner above it";
}

TEST_F(BarsTest, CallBackWhenTapped) {
    Begin();
    std::string tapped;
    ui->Header()->SetButtonCallback(Header::Left, [&] { tapped += "settings "; });
    ui->Toolbar()->SetButtonCallback(Slot::FarRight, [&] { tapped += "leagues "; });
    Tap(Ref(ui->Header()->GetButton(Header::Left)));
    const Ref<KRTTMPButton> leagues = ui->Toolbar()->CurrentlyDisplayedElement()->GetButton(Slot::FarRight);
    const float right = leagues->GetRect().AnchoredPosition().x;
    Tap(leagues);
    ui->SetHUDButtonsInteractable(false);
    Tap(leagues);
    EXPECT_EQ(tapped, "settings leagues ");

    ui->HandleHandednessChanged(KRTHandedness::Left);
    ui->HandleHandednessChanged(KRTHandedness::Left);
    EXPECT_EQ(leagues->GetRect().AnchoredPosition().x, -right);
}

TEST_F(BarsTest, FlashAndBadgeToolbarButtons) {
    Begin();
    const Node& hint = ui->Toolbar()->CurrentlyDisplayedElement()->GetButton(Slot::MidRight)->GetNode();
    const auto light = [&] {
        const auto& material = hint.Find("disc")->Get<Graphic>()->GetMaterial();
        return material ? material->GetColor("_ColorAdd").r : 0.0f;
    };
    ui->SetToolbarButtonInteractable(Slot::MidRight, false);
    ui->Toolbar()->SetButtonFlashing(Slot::MidRight, true);
    run->StepSeconds(0.3);
    EXPECT_EQ(light(), 0.0f) << "a disabled button does not flash";
    ui->SetToolbarButtonInteractable(Slot::MidRight, true);
    run->StepSeconds(0.3);
    EXPECT_NEAR(light(), 0.7f, 0.05f) << "a fifth of its cycle later";
    run->StepSeconds(0.5);
    EXPECT_EQ(light(), 0.0f) << "and dark for the rest";
    run->StepSeconds(0.9);
    EXPECT_GT(light(), 0.1f);
    ui->Toolbar()->SetButtonFlashing(Slot::MidRight, false);
    EXPECT_EQ(light(), 0.0f);

    const auto badges = [&] { return ui->Toolbar()->GetNode().GetAllInChildren<KRTBadge>().size(); };
    ui->Toolbar()->AttachButtonBadge(Slot::FarLeft, ui->BadgePrefab());
    ui->Toolbar()->AttachButtonBadge(Slot::FarLeft, ui->BadgePrefab());
    EXPECT_EQ(badges(), 1u);
    ui->Toolbar()->RemoveButtonBadge(Slot::FarLeft);
    EXPECT_EQ(badges(), 0u);
}

TEST_F(BarsTest, ReportEachPressAndReleaseOnce) {
    Begin();
    std::string told;
    ui->Toolbar()->SetPressReleaseToolbarButtonCallbacks(
        Slot::MidRight, [&] { told += "press "; }, [&] { told += "release "; });
    const RectNode& hint = ui->Toolbar()->CurrentlyDisplayedElement()->GetButton(Slot::MidRight)->GetRect();
    run->Drag(PixelsOf(hint), {500, 900});
    run->Tap(PixelsOf(hint));
    EXPECT_EQ(told, "press release press release ");
}

TEST_F(BarsTest, HideAndReappearWithAnimations) {
    Begin();
    std::string told;
    ui->SetToolbarShowing(true, [&] { told += "never "; });
    ui->SetToolbarShowing(false, [&] { told += "away "; });
    EXPECT_FALSE(ui->Toolbar()->IsToolbarShowing()) << "reports the final state";
    run->StepSeconds(0.1);
    const float onTheWay = ToolbarY();
    EXPECT_LT(onTheWay, -1.0f);
    ui->SetToolbarShowing(true, [&] { told += "back "; });
    EXPECT_EQ(told, "away ");
    EXPECT_FLOAT_EQ(ToolbarY(), onTheWay) << "reverses from its current position";
    Settle();
    EXPECT_EQ(told, "away back ");
    EXPECT_EQ(ToolbarY(), 0.0f);

    ui->SetHUDVisible(false);
    Settle();
    EXPECT_EQ(ToolbarY(), -392.0f);
    EXPECT_FALSE(ui->Toolbar()->GetNode().IsActiveSelf());
    EXPECT_FALSE(ui->Header()->GetNode().IsActiveSelf());
    EXPECT_FALSE(ui->IsScreenPointBlockedByUI({500, 60}));

    // They stay hidden while a popup is open and the screen is rotated.
    ui->ShowInternetConnectionRequired(nullptr);
    Settle();
    Turn(ScreenOrientation::LandscapeLeft);
    ui->DismissAllViewsImmediately();
    EXPECT_FALSE(ui->Toolbar()->GetNode().IsActiveSelf());
    EXPECT_LT(ToolbarY(), -200.0f);
    ui->SetHUDVisible(true);
    Settle();
    EXPECT_TRUE(ui->Header()->GetNode().IsActive());
    EXPECT_EQ(ToolbarY(), 0.0f);
}

TEST_F(BarsTest, AreNotifiedWhenTheLastViewCloses) {
    Begin();
    int popped = 0;
    ui->onLastViewPopped += [&] { ++popped; };
    ui->ShowInternetConnectionRequired(nullptr);
    ui->ShowAdNotAvailableMessage(nullptr);
    Settle();
    run->PressBack();
    Settle();
    EXPECT_EQ(popped, 0);
    run->PressBack();
    Settle();
    EXPECT_EQ(popped, 1);
}

}  // namespace
}  // namespace QDZ
