#pragma once

#include "screens/menus/list_view_entry_models.h"

namespace Tessaron::settings_menu {

// Returns the entries of the settings menu, from top to bottom. Called once, after the settings have been loaded.
// Changes take effect at once and are written with the next save.
QDZListViewEntries GetSettingsMenuEntries();

}  // namespace Tessaron::settings_menu
