#include "screens/gender_picker.h"

#include "foundation/logger.h"
#include "localization/loc_key.h"

namespace QDZ {

void QDZGenderPickerController::SetUpElements(QDZGenderPickerElements& argElements) {
    const QDZGenderPickerElements::Parts& parts = argElements.parts;
    const auto connect = [this](const char* argName, const Ref<KRTTMPButton>& argButton, KRTGender argGender) {
        if (!argButton)
            return KRTLogger::LogErrorFormat("[QDZGenderPickerElements]: Reference to {0} Is Missing!", argName);
        Listen(argButton->onClick, [this, argGender] { HandleGenderPicked(argGender); });
    };
    connect("buttonFemale", parts.buttonFemale, KRTGender::Female);
    connect("buttonMale", parts.buttonMale, KRTGender::Male);
    connect("buttonImageFemale", parts.buttonImageFemale, KRTGender::Female);
    connect("buttonImageMale", parts.buttonImageMale, KRTGender::Male);

    const QDZProgressionManager* progression = QDZProgressionManager::instance.Get();
    const QDZTitleData* title = progression ? progression->GetNewestTitleForLevel(progression->PlayerLevel()) : nullptr;
    const auto name = [](const Ref<KRTTMPButton>& argButton, const LocString& argText) {
        if (argButton) argButton->label->SetText(LocStringExtentions::Get(argText));
    };
    const auto orDefault = [](LocKey argKey, LocKey argDefault) { return argKey == LocKey{} ? argDefault : argKey; };
    name(parts.buttonFemale,
         title ? title->femaleTitleId : orDefault(parts.defaultLocKeyFemale, LocKey::QDZ_PROGRESSION_FEMALE));
    name(parts.buttonMale,
         title ? title->maleTitleId : orDefault(parts.defaultLocKeyMale, LocKey::QDZ_PROGRESSION_MALE));
}

void QDZGenderPickerController::HandleGenderPicked(KRTGender argGender) {
    if (Dismiss()) genderPickedCallback(argGender);
}

}  // namespace QDZ
