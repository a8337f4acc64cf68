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

// Who the player is to others: a picture out of assets/config/avatars.json, and a name. Loaded before the leagues,
// which ask for both.
class TessaronAvatarManager : public KRTSingletonManagerBehaviour<TessaronAvatarManager> {
public:
    static constexpr const char* USERS_CURR_AVATAR_ID_KEY = "UsersCurrAvatarID";
    static constexpr const char* USERS_CURRENT_NAME_KEY = "UsersCurrentName";

    TessaronAvatarManager();

    int GetUsersCurrAvatarId() const { return usersCurrAvatarId; }
    void SetUsersCurrAvatarId(int argNewId) { usersCurrAvatarId = argNewId; }
    static std::shared_ptr<const Sprite> GetUsersCurrAvatar();  // the usual one where there is no manager

    const std::string& GetUsersCurrentName() const { return usersCurrentName; }
    std::string GetShownName() const;  // the word for "you" in the player's language until another name is chosen
    void SetUsersCurrentName(const std::string& argNewName);  // also in the leagues

    // The selector, from which the name is changed, too. The first callback comes only with a choice, the second in any
    // case.
    void ShowAvatarSelectorView(Action argOnNewAvatarSelected = nullptr, Action argOnSelectorDismissed = nullptr);
    void ShowNicknameInputMessageBox(const std::string& argTitle, const std::string& argMainText,
                                     const std::string& argInputFieldText,
                                     Callback<void(const std::string&)> argOnStringSubmitted);

    KRTEvent<> onAvatarChosen;

    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

private:
    void ValidatePlayerAvatarDefinitions() const;
    const QDZAvatarDefinition* FindAvatar(int argId) const;  // null for none
    void ChooseAvatar(int argId);
    void EditName(const Ref<QDZAvatarSelectorController>& argSelector);
    void Rename(const std::string& argName);

    std::vector<QDZAvatarDefinition> playerAvatars;  // in the order in which they are shown
    int usersCurrAvatarId = 0;
    int usersDefaultAvatarId = 0;
    std::string usersCurrentName;
};

}  // namespace Tessaron
