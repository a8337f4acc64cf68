#pragma once

#include "app/storage.h"

namespace KRT {

// State that a player may have on several devices. It takes over what another one has stored since the last time; a
// game that has such a store calls it.
class KRTICloudSaveable {
public:
    virtual ~KRTICloudSaveable() = default;
    virtual void MergeNewDataFromCloud(KRTIStorageReader& argNewDataFromCloud,
                                       KRTIStorageReader* argPrevDataFromCloud) = 0;  // null the first time
};

}  // namespace KRT
