#pragma once

#include "platform/scene/build.h"
#include "platform/text/label.h"
#include "platform/ui/scroll_view.h"

#include <string>
#include <string_view>
#include <vector>

namespace QDZ {

// A legal text with paragraphs, bullet points and links. It is as high as its content, up to Parts::tallest; longer
// texts scroll.
class QDZLegalText : public Component, public PointerClickHandler {
public:
    struct Parts {
        Ref<ScrollView> scrollView;
        Ref<LayoutElement> room;
        float tallest;
        Label::Parts look;
    };
    explicit QDZLegalText(const Parts& argParts) : parts(argParts) {}

    // Paragraphs are separated by blank lines. If a paragraph begins with "• ", each of its lines is a bullet point.
    void SetText(std::string_view argText);
    void ScrollToTop() { parts.scrollView->SetVerticalPosition(1.0f); }

    Callback<void(const std::string&)> onLink;  // called with the id of a clicked link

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
