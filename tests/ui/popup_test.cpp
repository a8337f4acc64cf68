#include "ui/popup.h"

#include "foundation/event.h"
#include "ui/view_fixture.h"

namespace KRT {
namespace {

struct PlainElements : KRTMultiLayoutElementBase {
    using KRTMultiLayoutElementBase::KRTMultiLayoutElementBase;
};

Ref<PlainElements> PlainTemplate(Build argAt, const KRTLayout&) {
    return argAt.Add("plain").Attach<PlainElements>({});
}

class PlainPopup : public KRTPopup<PlainElements> {
public:
    using KRTPopup::KRTPopup;

    void SetOptions(const KRTPopupOptions& argOptions) { popupOptions = argOptions; }
    void ListenTo(KRTEvent<int>& argEvent) { Listen(argEvent, &PlainPopup::Add); }
    void Add(int argNumber) { sum += argNumber; }

    int sum = 0;
};

const Template<PlainPopup> kPlain = ScreenTemplate<PlainPopup>("plain", {PlainTemplate});

TEST_F(ViewTest, ClosesAPopupAccordingToItsOptions) {
    struct Case {
        KRTPopupOptions popupOptions;
        bool isShowing, isThere;
    };
    for (const Case& row :
         {Case{{}, false, false}, Case{{.isKept = true}, false, true}, Case{{.closesByBackKey = false}, true, true}}) {
        const Ref<PlainPopup> popup = ui->InstantiateMultiLayoutUI(kPlain);
        popup->SetOptions(row.popupOptions);
        int gone = 0;
        popup->onDismissed = [&] { ++gone; };
        ui->ShowView(popup);
        EXPECT_TRUE(ui->OnAndroidBackButtonPressed());
        Settle();
        EXPECT_EQ(ui->IsViewDisplayed(), row.isShowing);
        EXPECT_EQ(static_cast<bool>(popup), row.isThere);
        EXPECT_EQ(gone, row.isShowing ? 0 : 1);
        if (popup) popup->Dismiss();
    }
}

TEST_F(ViewTest, ReceivesEventsUntilEitherSideIsDestroyed) {
    auto event = std::make_unique<KRTEvent<int>>();
    const Ref<PlainPopup> first = ui->InstantiateMultiLayoutUI(kPlain);
    const Ref<PlainPopup> second = ui->InstantiateMultiLayoutUI(kPlain);
    for (const Ref<PlainPopup>& popup : {first, second, second}) popup->ListenTo(*event);
    event->Trigger(2);
    first->GetNode().Destroy();
    event->Trigger(3);  // must not log anything
    EXPECT_EQ(second->sum, 5);
    event.reset();
    second->GetNode().Destroy();
}

}  // namespace
}  // namespace KRT
