#include "platform/draw/clip_player.h"
#include "platform/draw/raw_image.h"
#include "platform/scene/canvas_group.h"
#include "services/privacy/consent_popups.h"
#include "ui/kit.h"
#include "ui/presentation_params.h"
#include "ui/screen_fitting.h"

namespace QDZ {

namespace {

constexpr float kWidthInLandscape = 2960.0f;
constexpr float kTallestText = 2000.0f;
constexpr float kTitle = 168.0f;

}  // namespace

QDZUserDataRightsPopup::Parts ConsentPopupParts(const Build& argAt, const KRTLayout& argLayout, PopupText argText,
                                                const std::shared_ptr<Texture>& argFelt) {
    const bool isLow = argLayout.device == KRTLayout::Phone && argLayout.orientation == KRTLayout::Landscape;
    const bool isLong = argText == PopupText::Long;

    argAt.Put<RawImage>("felt", Fill(), {.texture = argFelt});
    const Build page = argAt.Add("page");
    page.Attach<CanvasGroup>();
    page.Attach<ClipPlayer>({.clip = presentation::Rise()->presentParameters.animClip});
    const Build panel = kit::PopupPanel(page, argLayout, {.stretch = true});
    if (isLow && isLong) panel.GetNode().Get<KRTPanelFit>()->SetPreferredWidth(kWidthInLandscape);

    const Build head = panel.Add("head", FlowingWide(isLong ? 275.0f : kTitle + 12.0f));
    Label::Parts title = kit::Title();
    title.smallestSize = kit::kHeadingSize;
    title.wraps = false;
    const auto header = head.Text("title", Strip(Edge::Top, kTitle), title);
    if (isLong) {
        head.Picture("groove", Strip(Edge::Top, 20.0f, 198.0f), {.sprite = "groove"})
            .Picture("pin", Center({40, 40}), {.sprite = "pin"});
    }

    Label::Parts look = kit::Text({}, isLong ? kit::kInk : kit::kSoftInk);
    if (isLong) {
        look.align = Pin::TopLeft;
        look.evenLines = false;
        look.margins.right = 40.0f;  // space for the scroll bar
    } else {
        look.size = 80.0f;
    }
    const auto body = LegalTextTemplate(panel, kTallestText, look);

    // Both buttons look the same, so that neither answer is favoured.
    const Build buttons =
        panel.Group(Flow::Row, "buttons", FlowingWide(), {.padding = Padding(0, 0, 99, 0), .spacing = 76});
    const auto left = kit::TextButton(buttons, "left", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Blue);
    const auto right = kit::TextButton(buttons, "right", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Blue);
    return {.header = header, .body = body, .leftButton = left, .rightButton = right};
}

}  // namespace QDZ
