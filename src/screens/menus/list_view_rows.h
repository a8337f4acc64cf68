#pragma once

#include "screens/menus/list_view_elements.h"

#include <vector>

namespace QDZ::list_rows {

// A kind of row for each kind of entry, in the units of a phone.
std::vector<QDZListViewElements::EntryPrefab> All();

}  // namespace QDZ::list_rows
