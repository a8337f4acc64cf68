#include "game/managers/avatar_manager.h"

#include "app/app_manager.h"
#include "foundation/config_reader.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "meta/avatars/avatar_selector_controller.h"
#include "meta/leagues/leagues_manager.h"
#include "platform/base/plain_text.h"
#include "platform/files/asset_folder.h"
#include "screens/message_box_controller.h"
#include "screens/standard_ui_manager.h"

#include <algorithm>
#include <set>

namespace Tessaron {

namespace {

constexpr const char* kFallbackAvatar = "avatar_tomas";  // used if there is no manager
constexpr const char* kDefaultName = "YOU";              // saved like this in all languages
constexpr int kLongestName = 16;
constexpr const char* kNoError = " ";  // not empty, to reserve its line

bool IsBlank(std::string_view argText) {
    return plain_text::Trim(argText).empty();
}

void RefreshLeaguesHub() {
    QDZLeaguesManager* leagues = QDZLeaguesManager::instance.Get();
    if (leagues && leagues->uiManager) leagues->uiManager->RefreshHubUI(false, false);
}

}  // namespace

TessaronAvatarManager::TessaronAvatarManager() {
    templates::Register(kAvatarSelectorTemplate);
    const std::string error = ReadConfigFile(Resources().Find("config/avatars"), [this](ConfigReader& argFile) {
        argFile.Read("default", usersDefaultAvatarId);
        argFile.ForEach("avatars", [this](ConfigReader& argAvatar) {
            QDZAvatarDefinition avatar;
            std::string picture;
            argAvatar.Read("id", avatar.uniqueId);
            argAvatar.Read("picture", picture);
            avatar.avatar = pictures::Find(picture);
            playerAvatars.push_back(std::move(avatar));
        });
    });
    CheckConfig(error);
    ValidatePlayerAvatarDefinitions();
    usersCurrAvatarId = usersDefaultAvatarId;
}

void TessaronAvatarManager::ValidatePlayerAvatarDefinitions() const {
    if (playerAvatars.empty()) return KRTLogger::LogError("Player avatars array is empty.");
    std::set<int> ids;
    for (const QDZAvatarDefinition& avatar : playerAvatars) {
        if (!ids.insert(avatar.uniqueId).second)
            KRTLogger::LogErrorFormat("Duplicate avatar ID {0}. All avatar ID's must be unique.", avatar.uniqueId);
        if (!avatar.avatar) KRTLogger::LogErrorFormat("Avatar with ID {0} is missing a sprite.", avatar.uniqueId);
    }
    if (!ids.contains(usersDefaultAvatarId)) {
        KRTLogger::LogErrorFormat("Default avatar ID {0} does not match any of the avatar definitions.",
                                  usersDefaultAvatarId);
    }
}

// --- Picture and name ---

const QDZAvatarDefinition* TessaronAvatarManager::FindAvatar(int argId) const {
    const auto found = std::ranges::find(playerAvatars, argId, &QDZAvatarDefinition::uniqueId);
    return found == playerAvatars.end() ? nullptr : &*found;
}

std::shared_ptr<const Sprite> TessaronAvatarManager::GetUsersCurrAvatar() {
    if (!instance) return pictures::Find(kFallbackAvatar);
    const QDZAvatarDefinition* avatar = instance->FindAvatar(instance->usersCurrAvatarId);
    if (!avatar) avatar = instance->FindAvatar(instance->usersDefaultAvatarId);
    return avatar ? avatar->avatar : nullptr;
}

std::string TessaronAvatarManager::GetShownName() const {
    return usersCurrentName == kDefaultName ? LocStringExtentions::Get(LocKey::QDZ_LEAGUES_PARTICIPANT_NAME_YOU)
                                            : usersCurrentName;
}

void TessaronAvatarManager::SetUsersCurrentName(const std::string& argNewName) {
    usersCurrentName = argNewName;
    if (QDZLeaguesManager* leagues = QDZLeaguesManager::instance.Get())
        leagues->GetHumanPlayerParticipantData()->name = GetShownName();
}

// --- Choosing ---

Ref<QDZAvatarSelectorController> TessaronAvatarManager::ShowAvatarSelectorView(Action argOnNewAvatarSelected,
                                                                               Action argOnSelectorDismissed) {
    QDZStandardUIManager& ui = *QDZStandardUIManager::QdzInstance();
    const auto selector = ui.InstantiateMultiLayoutUI<QDZAvatarSelectorController>(ui.PrefabDefs().avatarSelectorPath);
    selector->SetTitleText(LocStringExtentions::Get(LocKey::QDZ_AVATAR_SELECTION));
    selector->SetHeaderText(LocStringExtentions::Get(LocKey::TESSARON_MY_AVATAR_HEADER));
    const auto current = std::ranges::find(playerAvatars, usersCurrAvatarId, &QDZAvatarDefinition::uniqueId);
    selector->SetData(current == playerAvatars.end() ? 0 : static_cast<int>(current - playerAvatars.begin()));
    selector->SetOnBackButtonPressed({this, [selector, argOnSelectorDismissed] {
                                          if (selector->Dismiss()) argOnSelectorDismissed();
                                      }});
    selector->SetOnDoneButtonPressed({this, [=, this](int id) {
                                          if (!selector->Dismiss()) return;
                                          ChooseAvatar(id);
                                          argOnNewAvatarSelected();
                                          RefreshLeaguesHub();
                                          if (KRTAppManager* app = KRTAppManager::instance.Get())
                                              app->SaveApplicationState(true, false, true);
                                          argOnSelectorDismissed();
                                      }});
    selector->SetOnEditNameButtonPressed({this, [this, selector] { EditName(selector); }});
    selector->SetEditNameText(GetShownName());
    selector->SetEditNameVisible(true);
    selector->LoadWithAvatarDefinitions(playerAvatars);
    ui.ShowView(selector);
    return selector;
}

void TessaronAvatarManager::ChooseAvatar(int argId) {
    usersCurrAvatarId = argId;
    QDZLeaguesManager* leagues = QDZLeaguesManager::instance.Get();
    if (leagues) leagues->GetHumanPlayerParticipantData()->avatar = GetUsersCurrAvatar();
    onAvatarChosen.Trigger();
    if (leagues) leagues->PlayAudio(LeaguesAudioType::NextButtonPressed);
}

void TessaronAvatarManager::EditName(const Ref<QDZAvatarSelectorController>& argSelector) {
    const auto submit = [this, argSelector](const std::string& text) {
        const std::string name(plain_text::Trim(text));
        if (name.empty() || name == GetShownName()) return;
        Rename(name);
        if (argSelector) argSelector->SetEditNameText(GetShownName());
    };
    ShowNicknameInputMessageBox(LocStringExtentions::Get(LocKey::QDZ_EDIT_NAME),
                                LocStringExtentions::Get(LocKey::TESSARON_LEAGUES_EDIT_NAME_BODY), GetShownName(),
                                {this, submit});
}

void TessaronAvatarManager::Rename(const std::string& argName) {
    SetUsersCurrentName(argName);
    QDZLeaguesManager* leagues = QDZLeaguesManager::instance.Get();
    if (leagues && leagues->uiManager) leagues->uiManager->UpdateLeaguesAvatarUINickname(GetShownName());
    RefreshLeaguesHub();
}

void TessaronAvatarManager::ShowNicknameInputMessageBox(const std::string& argTitle, const std::string& argMainText,
                                                        const std::string& argInputFieldText,
                                                        Callback<void(const std::string&)> argOnStringSubmitted) {
    const Ref<QDZMessageBoxController> box = QDZStandardUIManager::QdzInstance()->CreateMessageBox();
    box->SetTitle(argTitle).SetMainText(argMainText);
    box->SetInputFieldActive(true);
    box->SetInputFieldCharacterLimit(kLongestName);
    box->SetInputErrorText(kNoError);
    const std::string invalidEntryText = LocStringExtentions::Get(LocKey::QDZ_NO_TEXT_INVALID_ENTRY_MESSAGE);
    const auto hasRefused = std::make_shared<bool>(false);  // keeps the error text visible while the player types on
    box->SetInputField(TextField::ContentType::Alphanumeric, [=](const std::string& text) {
        box->SetInputErrorText(IsBlank(text) || *hasRefused ? invalidEntryText : kNoError);
        box->SetButton2Interactable(!IsBlank(text));
    });
    box->SetInputFieldCustomValidation([=](const std::string&, int, char32_t typed) {
        const bool isLetter = (typed >= U'A' && typed <= U'Z') || (typed >= U'a' && typed <= U'z');
        if (isLetter || (typed >= U'0' && typed <= U'9') || typed == U' ') return typed;
        *hasRefused = true;
        box->SetInputErrorText(invalidEntryText);
        return U'\0';
    });
    box->SetInputFieldText(argInputFieldText, false);
    box->SetButton1(LocStringExtentions::Get(LocKey::QDZ_CANCEL), nullptr, QDZMessageBoxController::Red);
    box->SetButton2(
        LocStringExtentions::Get(LocKey::QDZ_OK),
        [box, argOnStringSubmitted] { argOnStringSubmitted(box->GetInputFieldText()); }, QDZMessageBoxController::Blue);
    KRTUIManager::instance->ShowView(box);
}

// --- Saving ---

void TessaronAvatarManager::LoadMyData(KRTIStorageReader& argReader) {
    usersCurrAvatarId = argReader.GetInt(USERS_CURR_AVATAR_ID_KEY, usersDefaultAvatarId);
    usersCurrentName = argReader.GetString(USERS_CURRENT_NAME_KEY, kDefaultName);
}

void TessaronAvatarManager::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetInt(USERS_CURR_AVATAR_ID_KEY, usersCurrAvatarId);
    argWriter.SetString(USERS_CURRENT_NAME_KEY, usersCurrentName);
}

}  // namespace Tessaron
