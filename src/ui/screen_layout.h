#pragma once

#include "platform/base/families.h"

namespace KRT {

// A combination of device, orientation and aspect ratio. Each field is a set of bits and can contain several values; -1
// stands for all.
//
//   KRTLayout{.device = KRTLayout::Tablet, .orientation = KRTLayout::Landscape}
struct KRTLayout {
    enum LayoutDevices : int { AnyDevice = -1, Phone = 1, Tablet = 2 };
    enum LayoutOrientations : int { AnyOrientation = -1, Portrait = 1, Landscape = 2 };
    enum LayoutAspectRatios : int { AnyAspectRatio = -1, FourThree = 1, SixteenNine = 2 };

    LayoutDevices device = AnyDevice;
    LayoutOrientations orientation = AnyOrientation;
    LayoutAspectRatios aspectRatio = AnyAspectRatio;  // SixteenNine is everything longer than 4:3

    // True if a screen can match both.
    static constexpr bool IsMatch(const KRTLayout& argA, const KRTLayout& argB) {
        return argA.IsDeviceMatch(argB.device) && argA.IsOrientationMatch(argB.orientation) &&
               argA.IsAspectRatioMatch(argB.aspectRatio);
    }
    constexpr bool IsDeviceMatch(LayoutDevices argDevice) const { return IsMatch(device, argDevice); }
    constexpr bool IsOrientationMatch(LayoutOrientations argOrientation) const {
        return IsMatch(orientation, argOrientation);
    }
    constexpr bool IsAspectRatioMatch(LayoutAspectRatios argRatio) const { return IsMatch(aspectRatio, argRatio); }

    constexpr bool operator==(const KRTLayout&) const = default;

private:
    static constexpr bool IsMatch(int argA, int argB) { return (argA | argB) < 0 || (argA & argB) != 0; }
};

}  // namespace KRT
