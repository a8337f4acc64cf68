#pragma once

#include "app/singleton.h"
#include "foundation/event.h"
#include "meta/avatars/avatar_definition.h"

#include <memory>
#include <string>
#include <vector>

namespace QDZ {
class QDZAvatarSelectorController;
}

namespace Tessaron {

// The player's avatar, from assets/config/avatars.json, and name. Loaded before the leagues, which use both.
class TessaronAvatarManager : public KRTSingletonManagerBehaviour<TessaronAvatarManager> {
public:
    static constexpr const char* USERS_CURR_AVATAR_ID_KEY = "UsersCurrAvatarID";
    static constexpr const char* USERS_CURRENT_NAME_KEY = "UsersCurrentName";

    TessaronAvatarManager();

    int GetUsersCurrAvatarId() const { return usersCurrAvatarId; }
    void SetUsersCurrAvatarId(int argNewId) { usersCurrAvatarId = argNewId; }
    static std::shared_ptr<const Sprite> GetUsersCurrAvatar();  // a default one if there is no manager

    const std::string& GetUsersCurrentName() const { return usersCurrentName; }
    std::string GetShownName() const;  // "You" in the player's language until another name is chosen
    void SetUsersCurrentName(const std::string& argNewName);  // also changes it in the leagues

    // Shows the avatar selector, in which the name can be changed, too. argOnNewAvatarSelected is called only if an
    // avatar is chosen, argOnSelectorDismissed in any case.
    Ref<QDZAvatarSelectorController> ShowAvatarSelectorView(Action argOnNewAvatarSelected = nullptr,
                                                            Action argOnSelectorDismissed = nullptr);
    void ShowNicknameInputMessageBox(const std::string& argTitle, const std::string& argMainText,
                                     const std::string& argInputFieldText,
                                     Callback<void(const std::string&)> argOnStringSubmitted);

    KRTEvent<> onAvatarChosen;

    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

private:
    void ValidatePlayerAvatarDefinitions() const;
    const QDZAvatarDefinition* FindAvatar(int argId) const;  // null if there is none
    void ChooseAvatar(int argId);
    void EditName(const Ref<QDZAvatarSelectorController>& argSelector);
    void Rename(const std::string& argName);

    std::vector<QDZAvatarDefinition> playerAvatars;  // in the order in which they are shown
    int usersCurrAvatarId = 0;
    int usersDefaultAvatarId = 0;
    std::string usersCurrentName;
};

}  // namespace Tessaron
