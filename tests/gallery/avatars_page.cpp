#include "gallery/gallery.h"
#include "game/managers/avatar_manager.h"
#include "game/played_game.h"
#include "game/table_stage.h"
#include "localization/loc_key.h"
#include "platform/scene/stage.h"

// The player's picture and name, over a game.

namespace {

using namespace Tessaron;

gallery::Page::Builder Opens(Action argOnStarted) {
    return [=](Build) {
        TheStage().Root().DestroyChildren();
        auto& avatars = TheStage().Root().AddChild("avatars").Add<TessaronAvatarManager>();
        avatars.SetUsersCurrentName("Tomas");
        TableStage& table = TableStage::Build(TheStage().Root());
        table.savedGame = played_game::Until(played_game::HumanHasChoice);
        table.onStarted = argOnStarted;
    };
}

const gallery::Page kAvatars("avatars", Opens([] { TessaronAvatarManager::instance->ShowAvatarSelectorView(); }));
const gallery::Page kName("avatars_name", Opens([] {
                              TessaronAvatarManager::instance->ShowNicknameInputMessageBox(
                                  LocStringExtentions::Get(LocKey::QDZ_EDIT_NAME),
                                  LocStringExtentions::Get(LocKey::TESSARON_LEAGUES_EDIT_NAME_BODY), "Tomas", nullptr);
                          }));

}  // namespace
