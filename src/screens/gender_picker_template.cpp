#include "screens/gender_picker.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

constexpr float kFace = 640.0f;

struct Choice {
    Ref<KRTTMPButton> text, picture;
};

Choice ChoiceTemplate(const Build& argAt, std::string argName, const std::string& argAvatar) {
    const Build column = argAt.Group(Flow::Column, std::move(argName), FlowingWide(), {.spacing = 64, .stretch = true});
    const Build frame = column.Add("frame", FlowingWide(kFace));
    const auto face = frame.Picture("face", Center({kFace, kFace}), {.sprite = argAvatar});
    face.Picture("ring", Fill(), {.sprite = "avatar_ring", .catchesTouches = false});
    return {.text = kit::TextButton(column, "text", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Blue),
            .picture = face.Attach<KRTTMPButton>({.button = {.target = face}})};
}

Ref<QDZGenderPickerElements> GenderPickerTemplate(Build argAt, const KRTLayout& argLayout) {
    const Build screen = kit::PopupScreen(argAt, "genderPicker");
    const Build panel = kit::PopupPanel(screen, argLayout);
    const Build choices = panel.Group(Flow::Row, "choices", FlowingWide(), {.spacing = 76});
    const Choice female = ChoiceTemplate(choices, "female", "avatar_amara");
    const Choice male = ChoiceTemplate(choices, "male", "avatar_tomas");
    return screen.Attach<QDZGenderPickerElements>({.screen = kit::PopupParts(screen),
                                                   .buttonFemale = female.text,
                                                   .buttonImageFemale = female.picture,
                                                   .buttonMale = male.text,
                                                   .buttonImageMale = male.picture});
}

}  // namespace

const Template<QDZGenderPickerController> kGenderPickerTemplate =
    ScreenTemplate<QDZGenderPickerController>("screens/gender_picker", {GenderPickerTemplate});

}  // namespace QDZ
