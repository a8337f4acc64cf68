#pragma once

#include "platform/draw/image.h"
#include "platform/text/label.h"
#include "platform/ui/text_field.h"
#include "platform/ui/toggle.h"
#include "ui/multi_layout_element.h"
#include "ui/tmp_button.h"

#include <map>
#include <memory>
#include <string>

namespace QDZ {

// One layout of the message box, with the actions of its buttons.
class QDZMessageBoxElements : public KRTMultiLayoutElementBase, public PointerClickHandler {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<Label> titleText;
        Ref<Image> mainImage;
        Ref<Node> mainImageFrame = {};  // shown and hidden with the picture; may be null
        Ref<Label> mainText;
        float mainTextMaxHeight = 0.0f;  // maximum height of the text; 0 and 1 for no limit
        Ref<LayoutElement> mainTextMaxHeightLayoutElement = {};
        Ref<Node> secondaryTextGroup = {};
        Ref<Label> secondaryTextBold = {};
        Ref<Label> secondaryTextGrey = {};
        Ref<Toggle> checkBoxToggle = {};
        Ref<Label> checkBoxText = {};
        Ref<Node> textLinkGroup = {};
        Ref<Label> textLinkText = {};
        Ref<Button> textLinkButton = {};
        Ref<Label> inputErrorText = {};
        Ref<TextField> inputField = {};
        Ref<KRTTMPButton> button1;
        Ref<KRTTMPButton> button2;
    };

    explicit QDZMessageBoxElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    const Parts parts;

    void Init();
    void ShowPicture(std::shared_ptr<const Sprite> argPicture);  // null hides it
    void PerformTextLayout();                                    // after the text or its width has changed

    Action textLinkClickAction, button1ClickAction, button2ClickAction;
    bool dismissOnTextLinkClick = true, dismissOnButton1Click = true, dismissOnButton2Click = true;

    // Actions of the links in the main text, by link id.
    std::map<std::string, Action, std::less<>> textLinkActions;
    void HandlePointerClick(const PointerEvent& argEvent) override;

    void OnTextLinkClicked() { Click(dismissOnTextLinkClick, textLinkClickAction); }
    void OnButton1Clicked() { Click(dismissOnButton1Click, button1ClickAction); }
    void OnButton2Clicked() { Click(dismissOnButton2Click, button2ClickAction); }

private:
    void Click(bool argDismisses, const Action& argAction);
};

}  // namespace QDZ
