#include "game/managers/avatar_manager.h"

#include "app/dictionary_storage.h"
#include "game/managers/game_audio_manager.h"
#include "localization/loc_key.h"
#include "meta/avatars/avatar_selector_controller.h"
#include "screens/message_box_controller.h"
#include "screens/screen_fixture.h"

namespace Tessaron {
namespace {

class AvatarTest : public ScreenTest {
protected:
    void Open(const std::string& argDevice = "phone") {
        Begin(argDevice);
        avatars = &TheStage().Root().AddChild("avatars").Add<TessaronAvatarManager>();
        avatars->LoadMyData(saved);
        Show();
    }
    void Show() {
        selector = avatars->ShowAvatarSelectorView([this] { ++chosen; }, [this] { ++closed; });
        Settle();
    }
    const QDZAvatarSelectorElements& Shown() const { return *selector->CurrentlyDisplayedElement(); }
    int Middle() const { return Shown().ChosenAvatar()->uniqueId; }
    void TapCarousel(float argAcross) { run->Tap(PixelsOf(Shown().parts.carousel->GetRect(), {argAcross, 0.5f})); }
    void PressDone() { Tap(Shown().parts.doneButton); }
    void Type(const std::string& argText) {
        TheInput().AddText(argText);
        run->Step(2);
    }

    KRTDictionaryStorage saved;
    Ref<TessaronAvatarManager> avatars;
    Ref<QDZAvatarSelectorController> selector;
    int chosen = 0, closed = 0;
};

TEST_F(AvatarTest, CarouselWrapsAroundByTapsAndDrags) {
    for (const char* device : {"phone", "tablet"}) {
        Open(device);
        const int first = Middle();
        TapCarousel(0.5f);
        Settle();
        EXPECT_EQ(Middle(), first);
        TapCarousel(0.1f);
        Settle();
        const int last = Middle();
        EXPECT_NE(last, first) << "the last picture is to the left of the first";
        TapCarousel(0.9f);
        Settle();
        EXPECT_EQ(Middle(), first);

        const RectNode& carousel = Shown().parts.carousel->GetRect();
        run->Drag(PixelsOf(carousel, {0.45f, 0.5f}), PixelsOf(carousel, {0.8f, 0.5f}));
        Settle();
        EXPECT_EQ(Middle(), last) << "the drag moves one step, its end is not a tap";
    }
}

TEST_F(AvatarTest, ChoosesThePictureThatIsMovingToTheMiddle) {
    Open();
    const int first = avatars->GetUsersCurrAvatarId();
    int shown = 0;
    avatars->onAvatarChosen += [&shown] { ++shown; };
    TapCarousel(0.9f);
    run->Step();
    const int next = Middle();
    PressDone();
    Settle();
    EXPECT_EQ(avatars->GetUsersCurrAvatarId(), next);
    EXPECT_NE(next, first);
    EXPECT_EQ(chosen, 1);
    EXPECT_EQ(shown, 1) << "the table must be notified";
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(ui->IsViewDisplayed());

    Show();
    EXPECT_EQ(Middle(), next) << "opens at the player's picture";
    Shown().parts.carousel->HandleWheel({0.0f, 1.0f});
    run->Step();
    EXPECT_EQ(Middle(), first) << "the wheel selects a picture at once, too";
    TapCarousel(0.9f);
    run->PressBack();
    Settle();
    EXPECT_EQ(avatars->GetUsersCurrAvatarId(), next) << "closing without a choice changes nothing";
    EXPECT_EQ(chosen, 1);
    EXPECT_EQ(closed, 2);
}

TEST_F(AvatarTest, TicksDuringAMovementOnlyIfRequested) {
    Open();
    const QDZAudioHook& tick =
        TheStage().Root().AddChild("audio").Add<TessaronAudioManager>().AudioHooks().carouselScrollTick;
    constexpr float kOneFrame = 0.01f;  // the last picture must tick, too
    for (const bool ticks : {false, true}) {
        selector->CurrentlyDisplayedElement()->JumpToDataIndex(ticks ? 0 : 2, kOneFrame, KRTTweenEasing::Linear, ticks);
        Settle();
        EXPECT_EQ(tick.IsClipLoaded(), ticks);
    }
}

TEST_F(AvatarTest, KeepsTheNameIfItsButtonIsDisabled) {
    Open();
    selector->DisablePlayerNameEditBox();
    Tap(Shown().parts.editNameButton);
    Settle();
    EXPECT_FALSE(ui->IsShowingUI<QDZMessageBoxController>());
    EXPECT_TRUE(Shown().parts.editNameText->IsActiveAndEnabled());
}

TEST_F(AvatarTest, ShowsTheSamePictureWhenTheScreenRotates) {
    Open("tablet");
    TapCarousel(0.9f);
    Settle();
    const int next = Middle();
    Turn(ScreenOrientation::LandscapeLeft);
    Settle();
    EXPECT_EQ(Middle(), next);
    const QDZCarouselScroller& carousel = *Shown().parts.carousel;
    const float rest = carousel.ActiveCells()[carousel.ActiveCells().size() / 2]->GetRect().WorldPoint({0.5f, 0.5f}).x;
    EXPECT_NEAR(rest, carousel.GetRect().WorldPoint({0.5f, 0.5f}).x, 0.01f);
}

TEST_F(AvatarTest, AcceptsLettersAndDigitsButNoEmptyName) {
    Open();
    EXPECT_EQ(avatars->GetUsersCurrentName(), "YOU");
    EXPECT_EQ(Shown().parts.editNameText->Text(), "You") << "the default name is translated";
    const auto edit = [this] {
        Tap(Shown().parts.editNameButton);
        Settle();
        return Ref<QDZMessageBoxController>(ui->GetShowingUI<QDZMessageBoxController>());
    };
    Ref<QDZMessageBoxController> box = edit();
    box->SetInputFieldText("", true);
    run->Step();
    Tap(box->CurrentlyDisplayedElement()->parts.button2);
    Settle();
    ASSERT_TRUE(box) << "an empty name is refused";
    Tap(box->CurrentlyDisplayedElement()->parts.inputField);
    Type("  J\xC3\xBCrgen_Van-99 ");
    EXPECT_EQ(box->GetInputFieldText(), "  JrgenVan99 ");
    Type("and many more");
    EXPECT_EQ(box->GetInputFieldText().size(), 16u);
    box->SetInputFieldText("  Ada L ", true);
    Tap(box->CurrentlyDisplayedElement()->parts.button2);
    Settle();
    EXPECT_EQ(avatars->GetUsersCurrentName(), "Ada L");
    EXPECT_EQ(Shown().parts.editNameText->Text(), "Ada L");
}

TEST_F(AvatarTest, ChangesTheNameByKeyboardOnly) {
    Open("tablet");
    Tap(Shown().parts.editNameButton);
    const Ref<QDZMessageBoxController> box = ui->GetShowingUI<QDZMessageBoxController>();
    const Ref<Label> error = box->CurrentlyDisplayedElement()->parts.inputErrorText;
    Type("J");
    EXPECT_EQ(error->Text(), " ");
    Type("\xC3\xB6");
    Type("rg");
    EXPECT_EQ(box->GetInputFieldText(), "Jrg") << "replaces the old name";
    EXPECT_EQ(error->Text(), LocStringExtentions::Get(LocKey::QDZ_NO_TEXT_INVALID_ENTRY_MESSAGE)) << "the reason";
    TheInput().AddKey(Key::Enter, true);
    run->Step();
    Settle();
    EXPECT_FALSE(box);
    EXPECT_EQ(avatars->GetUsersCurrentName(), "Jrg");
}

TEST_F(AvatarTest, UsesTheDefaultPictureForAnUnknownId) {
    saved.SetInt(TessaronAvatarManager::USERS_CURR_AVATAR_ID_KEY, 4711);
    saved.SetString(TessaronAvatarManager::USERS_CURRENT_NAME_KEY, "Ada");
    Open();
    EXPECT_EQ(TessaronAvatarManager::GetUsersCurrAvatar()->name, "avatar_tomas");
    KRTDictionaryStorage again;
    avatars->SaveMyData(again);
    EXPECT_EQ(again.GetInt(TessaronAvatarManager::USERS_CURR_AVATAR_ID_KEY, 0), 4711) << "a later version may know it";
    EXPECT_EQ(again.GetString(TessaronAvatarManager::USERS_CURRENT_NAME_KEY, ""), "Ada");
}

}  // namespace
}  // namespace Tessaron
