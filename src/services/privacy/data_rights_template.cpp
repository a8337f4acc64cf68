#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "services/privacy/data_rights_screens.h"
#include "ui/input_blocker.h"
#include "ui/kit_controls.h"

namespace QDZ {

namespace {

constexpr Color kPlate = Color::Hex(0xE6D8BC);
constexpr Color kLink = Color::Hex(0x295C8F);

const auto& English = LocStringExtentions::GetEnglish;

// The title and the text below it, with which all of these screens begin.
struct Page {
    Page(const Build& argAt, const KRTLayout& argLayout, const char* argName, LocKey argTitle = LocKey::INVALID_KEY,
         LocKey argText = LocKey::INVALID_KEY)
        : screen(kit::PopupScreen(argAt, argName)), panel(kit::PopupPanel(screen, argLayout)) {
        const Build texts = panel.Group(Flow::Column, "texts", FlowingWide(), {.spacing = 12, .stretch = true});
        title = texts.Text("title", Flowing(), kit::Title(argTitle == LocKey::INVALID_KEY ? "" : English(argTitle)));
        text = Paragraph(texts, argText == LocKey::INVALID_KEY ? "" : English(argText));
    }

    static Ref<Label> Paragraph(const Build& argAt, std::string argText) {
        Label::Parts look = kit::Text(std::move(argText), kit::kSoftInk);
        look.size = 80.0f;
        return argAt.Text("text", Flowing(), look);
    }

    Build screen, panel;
    Ref<Label> title, text;
};

// Shows a word or a code that the player has to copy.
Ref<Label> Plate(const Build& argAt, const char* argName, float argLetterSpacing) {
    const auto plate =
        argAt.Picture(argName, FlowingWide(240.0f), {.sprite = "rounded", .color = kPlate, .catchesTouches = false});
    Label::Parts look = kit::Title();
    look.smallestSize = kit::kSmallSize;
    look.wraps = false;
    look.tabularFigures = true;
    const auto word = plate.Text("word", Fill({.left = 48, .right = 48}), look);
    word->SetLetterSpacing(argLetterSpacing);
    return word;
}

Build Buttons(const Build& argPanel) {
    return argPanel.Group(Flow::Row, "buttons", FlowingWide(), {.padding = Padding(0, 0, 48, 0), .spacing = 76});
}

Ref<KRTTMPButton> Done(const Build& argPanel) {
    return kit::TextButton(Buttons(argPanel), "done", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Blue,
                           English(LocKey::QDZ_DONE));
}

Ref<QDZUserDataRightsConfirmationElements> ConfirmationTemplate(Build argAt, const KRTLayout& argLayout) {
    constexpr float kLetterSpacing = 0.09f;
    const Page page(argAt, argLayout, "confirmation");
    const auto wordAbove = Plate(page.panel, "wordAbove", kLetterSpacing);
    const auto word = Plate(page.panel, "word", kLetterSpacing);
    const auto input = kit::TextLine(page.panel, "input", FlowingWide(kit::kTextLineHeight));
    const Build buttons = Buttons(page.panel);
    const auto button = [&](const char* argName, kit::ButtonColor argColor, LocKey argText) {
        return kit::TextButton(buttons, argName, FlowingWide(kit::kButtonHeight), argColor, English(argText));
    };
    const auto cancel = button("cancel", kit::ButtonColor::Grey, LocKey::QDZ_CANCEL);
    const auto copy = button("copy", kit::ButtonColor::Blue, LocKey::QDZ_GDPR_CONFIRMATION_PORTABILITY_BUTTON);
    const auto remove = button("delete", kit::ButtonColor::Red, LocKey::QDZ_GDPR_CONFIRMATION_RTBF_BUTTON);
    copy.Hidden();
    remove.Hidden();
    return page.screen.Attach<QDZUserDataRightsConfirmationElements>({.screen = kit::PopupParts(page.screen),
                                                                      .titleText = page.title,
                                                                      .mainText = page.text,
                                                                      .confirmationCodeTextTop = wordAbove,
                                                                      .confirmationCodeTextBottom = word,
                                                                      .confirmationInputField = input,
                                                                      .confirmCopyButton = copy,
                                                                      .confirmDeleteButton = remove,
                                                                      .cancelButton = cancel});
}

Ref<QDZUserDataRightsRequestStatusElements> RequestStatusTemplate(Build argAt, const KRTLayout& argLayout) {
    const Page page(argAt, argLayout, "requestStatus", LocKey::QDZ_GDPR_PORTABILITY_HEADER);
    Page::Paragraph(page.panel, English(LocKey::QDZ_GDPR_PORTABILITY_BODY_1));
    const auto code = Plate(page.panel, "code", 0.0f);
    const Build where = page.panel.Group(Flow::Column, "where", FlowingWide(), {.spacing = 12, .stretch = true});
    Page::Paragraph(where, English(LocKey::QDZ_GDPR_PORTABILITY_BODY_2));
    const auto address = where.Text("address", Flowing(),
                                    {.text = "<u>" + English(LocKey::QDZ_USER_DATA_RIGHTS_PORTABILITY_URL) + "</u>",
                                     .size = kit::kButtonSize,
                                     .color = kLink,
                                     .font = Font::Title(),
                                     .catchesTouches = true});
    const Ref<KRTTMPButton> link = address.Attach<KRTTMPButton>({.button = {.target = address}});
    const auto done = Done(page.panel);
    return page.screen.Attach<QDZUserDataRightsRequestStatusElements>({.screen = kit::PopupParts(page.screen),
                                                                       .statusText = page.text,
                                                                       .claimCodeText = code,
                                                                       .urlButton = link,
                                                                       .doneButton = done});
}

Ref<QDZUserDataRightsRevokedElements> RevokedTemplate(Build argAt, const KRTLayout& argLayout) {
    const Page page(argAt, argLayout, "revoked");
    return page.screen.Attach<QDZUserDataRightsRevokedElements>(
        {.screen = kit::PopupParts(page.screen), .titleText = page.title, .mainText = page.text});
}

Ref<QDZUserDataRightsOptOutElements> OptOutTemplate(Build argAt, const KRTLayout& argLayout) {
    const Page page(argAt, argLayout, "optOut", LocKey::QDZ_CCPA_CALIFORNIA_RIGHTS_TITLE,
                    LocKey::QDZ_CCPA_CALIFORNIA_RIGHTS_BODY);
    const auto choice = page.panel.Put<KRTNonDrawableGraphic>("choice", FlowingWide(kit::kButtonHeight));
    const auto box = choice.Picture("box", Pinned(Pin::Left, {124, 124}), {.sprite = "check_box"});
    const auto tick = box.Picture("tick", Fill(), {.sprite = "check_box_ticked", .catchesTouches = false});
    Label::Parts look = kit::Text(English(LocKey::QDZ_CCPA_CALIFORNIA_OPT_OUT_RADIO));
    look.align = Pin::Left;
    look.smallestSize = kit::kSmallSize;
    choice.Text("text", Fill({.left = 168}), look);
    const Ref<KRTTMPButton> button = choice.Attach<KRTTMPButton>({.button = {.target = box}});
    const auto done = Done(page.panel);
    return page.screen.Attach<QDZUserDataRightsOptOutElements>(
        {.screen = kit::PopupParts(page.screen), .optOutButton = button, .optOutButtonFill = tick, .doneButton = done});
}

}  // namespace

const Template<QDZUserDataRightsConfirmationController> kDataRightsConfirmation =
    ScreenTemplate<QDZUserDataRightsConfirmationController>("privacy/confirmation", {ConfirmationTemplate});
const Template<QDZUserDataRightsRequestStatusController> kDataRightsRequestStatus =
    ScreenTemplate<QDZUserDataRightsRequestStatusController>("privacy/request_status", {RequestStatusTemplate});
const Template<QDZUserDataRightsRevokedController> kDataRightsRevoked =
    ScreenTemplate<QDZUserDataRightsRevokedController>("privacy/revoked", {RevokedTemplate});
const Template<QDZUserDataRightsOptOutController> kDataRightsOptOut =
    ScreenTemplate<QDZUserDataRightsOptOutController>("privacy/opt_out", {OptOutTemplate});

}  // namespace QDZ
