#pragma once

#include "screens/menus/list_view_elements.h"

#include <vector>

namespace QDZ::list_rows {

// Returns the types of rows for all types of entries. Their sizes are in units of the phone layout.
std::vector<QDZListViewElements::EntryPrefab> All();

}  // namespace QDZ::list_rows
