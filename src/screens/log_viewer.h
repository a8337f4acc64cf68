#pragma once

#include "platform/text/label.h"
#include "platform/ui/scroll_view.h"
#include "platform/ui/text_field.h"
#include "ui/multi_layout_ui.h"
#include "ui/tmp_button.h"

#include <string>
#include <vector>

namespace QDZ {

// One message of the log. A long one is cut off until it is tapped.
class QDZLogViewEntry : public Component {
public:
    static constexpr float COLLAPSED_TEXT_HEIGHT = 500.0f;

    struct Parts {
        Ref<Label> text;
        Ref<LayoutElement> size;
        Ref<KRTButton> button;
    };
    explicit QDZLogViewEntry(const Parts& argParts) : parts(argParts) {}

    void SetText(const std::string& argText);
    const std::string& Text() const { return parts.text->Text(); }

protected:
    void Wake() override { Listen(parts.button->onClick, &QDZLogViewEntry::ToggleExpanded); }

private:
    float FullHeight() const;
    void ToggleExpanded();

    Parts parts;
};

class QDZLogViewElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<KRTTMPButton> doneButton, clearButton, emailButton, searchButton;
        Ref<TextField> searchInputField;
        Template<QDZLogViewEntry> logViewTemplate;
        Ref<Node> logViewLayout;
        Ref<ScrollView> logViewScroll;
    };
    explicit QDZLogViewElements(Parts argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(std::move(argParts)) {}

    void LoadEntries(const std::vector<std::string>& argStatements);
    void SearchEntries(const std::string& argText);  // hides entries without argText; an empty text shows all

    const Parts parts;

private:
    std::vector<Ref<QDZLogViewEntry>> createdViews;
};

// For developers: shows the log with the newest messages first. Destroyed when it is dismissed.
class QDZLogViewController : public KRTMultiLayoutView<QDZLogViewElements, KRTIFullScreenCover> {
public:
    using KRTMultiLayoutView::KRTMultiLayoutView;

    void SetStatements(std::vector<std::string> argStatements);  // call it when the view is visible
    std::string GetMailAddress() const;  // "mailto:" address of a new message with the log, shortened if it is long

    Action delOnDoneButtonPressed;

    void ViewWillBeShown() override { SetStatements({}); }
    void ViewWasDismissed() override { GetNode().Destroy(); }
    bool HandleBackButtonPressed() override;
    bool IsCovering() const override { return true; }

protected:
    void SetUpElements(QDZLogViewElements& argElements) override;

private:
    void OnClearButtonPressed();
    void OnEmailButtonPressed();
    void OnSearchButtonPressed();

    std::vector<std::string> logStatements;  // oldest first
};

// "screens/log_view"
extern const Template<QDZLogViewController> kLogViewTemplate;

}  // namespace QDZ
