#pragma once

#include "app/time_vals.h"

namespace KRT {

class KRTIUpdatable {
public:
    virtual ~KRTIUpdatable() = default;
    virtual void DoUpdate(KRTTimeVals argTimeVals) = 0;
    virtual void DoFirstUpdate() = 0;
};

}  // namespace KRT
