#include "platform/draw/graphic.h"

#include "platform/base/clock.h"
#include "platform/scene/rect_node.h"

#include <algorithm>

namespace engine {

void Graphic::CrossFade(Color argTint, float argSeconds, bool argAlphaToo) {
    const Color now = Tint();
    if (!argAlphaToo) argTint.a = now.a;
    tintFrom = now;
    tintTo = argTint;
    tintSeconds = argSeconds;
    tintStart = Clock().RealTime();
}

Color Graphic::Tint() const {
    if (tintSeconds <= 0.0f) return tintTo;
    const auto passed = static_cast<float>(Clock().RealTime() - tintStart);
    return Lerp(tintFrom, tintTo, std::clamp(passed / tintSeconds, 0.0f, 1.0f));
}

bool Graphic::IsHit(Vec2 argLocal) const {
    return GetRect().LocalRect().Contains(argLocal);
}

}  // namespace engine
