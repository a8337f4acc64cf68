#include "screens/help_popup.h"

#include "localization/loc_key.h"
#include "platform/input/input.h"
#include "screens/screen_fixture.h"

namespace QDZ {
namespace {

class HelpPopup : public ScreenTest {
protected:
    void Open(const std::string& argDevice, bool argKeepOpenUntilEnd, int argStartPage = 0) {
        Begin(argDevice);
        const HelpPage page{LocKey::QDZ_HELP, [](const Build&) {}};
        const auto build = [=](Build argAt, const KRTLayout& argLayout) -> Ref<QDZPaginatedPopupElements> {
            return HelpPopupTemplate(argAt, argLayout, LocKey::QDZ_HELP, {page, page, page});
        };
        popup = ui->InstantiateMultiLayoutUI(ScreenTemplate<QDZFTUEHelpController>(
            "tests/help",
            {{{.orientation = KRTLayout::Landscape}, build}, {{.orientation = KRTLayout::Portrait}, build}}));
        popup->SetKeepOpenUntilEnd(argKeepOpenUntilEnd);
        popup->ShowPage(argStartPage);
        popup->onDismissed = [this] { ++closed; };
        ui->ShowView(popup);
        Settle();
    }
    const QDZPaginatedPopupElements::Parts& Parts() const { return popup->CurrentlyDisplayedElement()->parts; }
    // Returns the visible pages as a number: 2 for the second page, 12 for the first two.
    static int Seen(const QDZPaginatedPopupElements& argElements) {
        int seen = 0, number = 0;
        for (const auto& page : argElements.GetPages()) {
            ++number;
            if (page->GetNode().IsActiveSelf() && page->parts.group->Alpha() > 0.0f) seen = seen * 10 + number;
        }
        return seen;
    }

    Ref<QDZFTUEHelpController> popup;
    int closed = 0;
};

TEST_F(HelpPopup, ClosesOnlyAfterItsLastPageIfReadingIsRequired) {
    Open("phone", true);
    std::string told;
    popup->SetOnCloseButtonPressed([&] { told += "first "; });
    popup->SetOnCloseButtonPressed([&] { told += "second "; });
    const auto tryToClose = [&] {
        Tap(Parts().closeButton);
        Settle();
        ui->OnAndroidBackButtonPressed();
        Settle();
        run->Tap({20.0f, 400.0f});  // beside the popup
        Settle();
    };
    tryToClose();
    Tap(Parts().nextButton);
    Settle();
    tryToClose();
    EXPECT_EQ(closed, 0);
    EXPECT_EQ(told, "");
    Tap(Parts().nextButton);
    Settle();
    Tap(Parts().prevButton);
    Settle();
    EXPECT_EQ(popup->GetCurrentPageIndex(), 1);
    EXPECT_TRUE(Parts().prevButton->IsInteractable());
    Tap(Parts().closeButton);
    Settle();
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(told, "first second ");
    EXPECT_FALSE(popup) << "the popup has destroyed itself";
    EXPECT_FALSE(ui->IsViewDisplayed());
}

TEST_F(HelpPopup, TurnsOnlyOnePageOnASlowDoubleClick) {
    Open("phone", false);
    const Vec2 at = PixelsOf(Parts().nextButton->GetRect());
    std::string pages;
    for (const bool isRepeated : {false, true, false}) {
        TheInput().AddTouch(Touch::kMouse, TouchPhase::Began, at, isRepeated);
        run->Step();
        TheInput().AddTouch(Touch::kMouse, TouchPhase::Ended, at, isRepeated);
        run->StepSeconds(0.4);
        pages += std::to_string(popup->GetCurrentPageIndex());
    }
    EXPECT_EQ(pages, "112");
}

TEST_F(HelpPopup, KeepsItsBackgroundWhilePagesFade) {
    Open("phone", false);
    const auto felt = [this] {
        const Vec2 at = PixelsOf(popup->CurrentlyDisplayedElement()->GetRect(), {0.5f, 0.6f});
        const Bitmap picture = run->TakePicture();
        const std::uint8_t* pixel = picture.At(static_cast<int>(at.x), picture.height - 1 - static_cast<int>(at.y));
        return std::vector<int>(pixel, pixel + 3);
    };
    const std::vector<int> before = felt();
    Tap(Parts().nextButton);
    for (int frames = 0; frames < 20; frames += 5) {
        run->Step(5);
        EXPECT_EQ(felt(), before) << frames;
    }
}

TEST_F(HelpPopup, TurnsOnePagePerHorizontalSwipe) {
    Open("phone", false, 1);
    struct Case {
        const char* what;
        Vec2 by;
        int page;
    };
    for (const Case& row : {Case{"down", {100.0f, -700.0f}, 1}, Case{"left", {-800.0f, 50.0f}, 2},
                            Case{"left at the end", {-800.0f, 0.0f}, 2}, Case{"right", {800.0f, 0.0f}, 1}}) {
        const Vec2 from = Vec2{540.0f, 960.0f} - row.by / 2.0f;
        run->Drag(from, from + row.by, 20);
        Settle();
        EXPECT_EQ(popup->GetCurrentPageIndex(), row.page) << row.what;
        EXPECT_EQ(Seen(*popup->CurrentlyDisplayedElement()), row.page + 1) << row.what;
    }
}

TEST_F(HelpPopup, ShowsOnePageAfterInterruptedFades) {
    Open("tablet", false);
    Tap(Parts().nextButton);
    run->StepSeconds(0.1);
    Tap(Parts().nextButton);
    EXPECT_EQ(popup->GetCurrentPageIndex(), 1) << "the page is still fading";
    popup->ShowPage(0);
    run->StepSeconds(1.0);
    EXPECT_EQ(Seen(*popup->CurrentlyDisplayedElement()), 1);
    Tap(Parts().nextButton);
    run->Step(5);
    popup->ForEachLayout([&](const QDZPaginatedPopupElements& argElements) {
        EXPECT_EQ(Seen(argElements), argElements.IsActiveAndEnabled() ? 12 : 2);
    });
    Turn(ScreenOrientation::LandscapeLeft);
    Settle();
    EXPECT_EQ(Seen(*popup->CurrentlyDisplayedElement()), 2);
}

}  // namespace
}  // namespace QDZ
