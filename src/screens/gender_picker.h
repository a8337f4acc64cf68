#pragma once

#include "localization/loc_string.h"
#include "meta/progression/progression_manager.h"
#include "ui/popup.h"
#include "ui/tmp_button.h"

namespace QDZ {

class QDZGenderPickerElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        // Each choice has a text button and an image button that do the same.
        Ref<KRTTMPButton> buttonFemale, buttonImageFemale;
        Ref<KRTTMPButton> buttonMale, buttonImageMale;
        // Shown if the player's level has no title. By default QDZ_PROGRESSION_FEMALE and QDZ_PROGRESSION_MALE.
        LocKey defaultLocKeyFemale = {}, defaultLocKeyMale = {};
    };
    explicit QDZGenderPickerElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    const Parts parts;
};

// Asks whether the player prefers the female or the male form of titles. It closes only after a choice.
class QDZGenderPickerController : public KRTPopup<QDZGenderPickerElements> {
public:
    explicit QDZGenderPickerController(Parts argParts) : KRTPopup(std::move(argParts), {.closesByBackKey = false}) {}

    void SetGenderPickedCallback(Callback<void(KRTGender)> argCallback) {
        genderPickedCallback = std::move(argCallback);
    }

protected:
    void SetUpElements(QDZGenderPickerElements& argElements) override;

private:
    void HandleGenderPicked(KRTGender argGender);

    Callback<void(KRTGender)> genderPickedCallback;
};

// "screens/gender_picker"
extern const Template<QDZGenderPickerController> kGenderPickerTemplate;

}  // namespace QDZ
