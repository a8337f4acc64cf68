#pragma once

#include "app/storage.h"

namespace KRT {

// Interface for state that a player shares between devices through a cloud save. A game with a cloud save calls it with
// the data that another device has saved since the last time.
class KRTICloudSaveable {
public:
    virtual ~KRTICloudSaveable() = default;
    virtual void MergeNewDataFromCloud(KRTIStorageReader& argNewDataFromCloud,
                                       KRTIStorageReader* argPrevDataFromCloud) = 0;  // null the first time
};

}  // namespace KRT
