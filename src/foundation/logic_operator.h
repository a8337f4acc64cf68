#pragma once

#include "platform/base/families.h"

#include <type_traits>

namespace KRT {

// A comparison with a configurable operator and right-hand side.
template <typename T>
struct KRTLogicOperatorBase {
    enum class LogicalOperators { LessThan, LessThanOrEqual, Equal, NotEqual, GreaterThanOrEqual, GreaterThan };

    LogicalOperators logicOp = LogicalOperators::LessThan;
    T storedRhs{};

    bool Evaluate(const T& argLhs) const {
        const int order = Order(argLhs, storedRhs);
        switch (logicOp) {
            case LogicalOperators::LessThan:
                return order < 0;
            case LogicalOperators::LessThanOrEqual:
                return order <= 0;
            case LogicalOperators::Equal:
                return order == 0;
            case LogicalOperators::NotEqual:
                return order != 0;
            case LogicalOperators::GreaterThanOrEqual:
                return order >= 0;
            case LogicalOperators::GreaterThan:
                return order > 0;
        }
        return false;
    }

private:
    // NaN is less than every number and equal to itself.
    static int Order(const T& argLeft, const T& argRight) {
        if constexpr (std::is_floating_point_v<T>) {
            if (argLeft != argLeft || argRight != argRight) return (argLeft == argLeft) - (argRight == argRight);
        }
        return argLeft < argRight ? -1 : argRight < argLeft ? 1 : 0;
    }
};

using KRTLogicOperatorInt = KRTLogicOperatorBase<int>;
using KRTLogicOperatorFloat = KRTLogicOperatorBase<float>;

}  // namespace KRT
