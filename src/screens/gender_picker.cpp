#include "screens/gender_picker.h"

namespace QDZ {

void QDZGenderPickerController::SetUpElements(QDZGenderPickerElements& argElements) {
    const QDZGenderPickerElements::Parts& parts = argElements.parts;
    for (const Ref<KRTTMPButton>& button : {parts.buttonFemale, parts.buttonImageFemale})
        Listen(button->onClick, [this] { HandleGenderPicked(KRTGender::Female); });
    for (const Ref<KRTTMPButton>& button : {parts.buttonMale, parts.buttonImageMale})
        Listen(button->onClick, [this] { HandleGenderPicked(KRTGender::Male); });

    const QDZProgressionManager* progression = QDZProgressionManager::instance.Get();
    const QDZTitleData* title = progression ? progression->GetNewestTitleForLevel(progression->PlayerLevel()) : nullptr;
    const auto name = [](const Ref<KRTTMPButton>& argButton, const LocString& argText) {
        argButton->label->SetText(LocStringExtentions::Get(argText));
    };
    name(parts.buttonFemale, title ? title->femaleTitleId : parts.defaultLocKeyFemale);
    name(parts.buttonMale, title ? title->maleTitleId : parts.defaultLocKeyMale);
}

void QDZGenderPickerController::HandleGenderPicked(KRTGender argGender) {
    if (Dismiss()) genderPickedCallback(argGender);
}

}  // namespace QDZ
