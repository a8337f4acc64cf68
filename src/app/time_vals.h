#pragma once

#include "platform/base/families.h"

namespace KRT {

// The length of the current frame in seconds, which is passed to every update.
struct KRTTimeVals {
    static const KRTTimeVals ZERO;
    static const KRTTimeVals ONE;

    float deltaGameTime = 0.0f;  // at most 0.2, so that nothing jumps after a slow frame
    float deltaRealTime = 0.0f;

    constexpr KRTTimeVals operator*(const KRTTimeVals& argOther) const {
        return {deltaGameTime * argOther.deltaGameTime, deltaRealTime * argOther.deltaRealTime};
    }
};

inline constexpr KRTTimeVals KRTTimeVals::ZERO{0.0f, 0.0f};
inline constexpr KRTTimeVals KRTTimeVals::ONE{1.0f, 1.0f};

}  // namespace KRT
