#pragma once

#include "platform/scene/build.h"
#include "platform/text/label.h"
#include "platform/ui/scroll_view.h"

#include <string>
#include <string_view>
#include <vector>

namespace QDZ {

// What somebody is to read before agreeing: paragraphs, points and links. It is as high as its text, up to what the
// screen has room for; a longer one scrolls.
class QDZLegalText : public Component, public PointerClickHandler {
public:
    struct Parts {
        Ref<ScrollView> scrollView;
        Ref<LayoutElement> room;
        float tallest;
        Label::Parts look;
    };
    explicit QDZLegalText(const Parts& argParts) : parts(argParts) {}

    // Blank lines part the paragraphs; a line that begins with "•" is a point.
    void SetText(std::string_view argText);
    void ScrollToTop() { parts.scrollView->SetVerticalPosition(1.0f); }

    Callback<void(const std::string&)> onLink;  // told its id

    void HandlePointerClick(const PointerEvent& argEvent) override;

protected:
    void RectChanged() override;

private:
    void Add(const Build& argAt, std::string_view argText, float argIndent);
    void AddParagraph(std::string_view argText);
    std::string_view LinkNear(const PointerEvent& argEvent) const;

    Parts parts;
    std::vector<Ref<Label>> labels;
};

Built<QDZLegalText> LegalTextTemplate(const Build& argAt, float argTallest, const Label::Parts& argLook);

}  // namespace QDZ
