#pragma once

#include "platform/draw/image.h"
#include "platform/scene/layout_group.h"

#include <memory>

namespace KRT {

// A progress bar. The image on its node grows across the parent node.
class KRTHorizontalFill : public Component {
public:
    enum class KRTHorizontalFillDirection { LeftToRight = 0, RightToLeft = 1 };

    struct Parts {
        KRTHorizontalFillDirection fillDirection = KRTHorizontalFillDirection::LeftToRight;
        float fillAmount = 0.0f;
        float minimumWidth = 0.0f;   // width of an empty bar, in units
        bool displayIfZero = false;  // false hides the bar if its fill is exactly as wide as its left and right padding
        Padding padding = {};
    };

    explicit KRTHorizontalFill(const Parts& argParts) : parts(argParts) {}

    float FillAmount() const { return parts.fillAmount; }
    void SetFillAmount(float argFillAmount);  // 0 to 1
    void ApplyMaterialToBar(std::shared_ptr<Material> argMaterial);

protected:
    void Enable() override { UpdateBar(); }
    void ParentChanged() override { UpdateBar(); }
    void RectChanged() override { UpdateBar(); }

private:
    void UpdateBar();

    Parts parts;
};

}  // namespace KRT
