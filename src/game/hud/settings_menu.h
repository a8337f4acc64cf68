#pragma once

#include "screens/menus/list_view_entry_models.h"

namespace Tessaron::settings_menu {

// Everything that the player can set, read or open, from top to bottom. A change takes effect at once and is kept with
// the next save. Built once, after the settings have been loaded.
QDZListViewEntries GetSettingsMenuEntries();

}  // namespace Tessaron::settings_menu
