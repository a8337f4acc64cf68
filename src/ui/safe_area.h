#pragma once

#include "platform/scene/layout_group.h"
#include "ui/screen_layout.h"

namespace KRT {

// Edges of the screen, as bit flags.
enum class KRTSafeAreaEdges { None = 0, Top = 1, Bottom = 2, Left = 4, Right = 8, All = 15 };

constexpr KRTSafeAreaEdges operator|(KRTSafeAreaEdges argA, KRTSafeAreaEdges argB) {
    return static_cast<KRTSafeAreaEdges>(static_cast<int>(argA) | static_cast<int>(argB));
}
constexpr bool Has(KRTSafeAreaEdges argEdges, KRTSafeAreaEdges argEdge) {
    return (static_cast<int>(argEdges) & static_cast<int>(argEdge)) != 0;
}

// Two components that keep the content of a screen inside the safe area, also after a rotation. The UI manager must
// exist when they are enabled.

// Adds the unsafe margins to the padding of the layout group on its node.
class KRTSafeAreaPadding : public Component {
public:
    using PaddingOptions = KRTSafeAreaEdges;
    struct Parts {
        PaddingOptions paddingOptions = PaddingOptions::All;  // other sides keep their padding
        PaddingOptions invertPadding = PaddingOptions::None;  // these extend into the margin instead
    };

    explicit KRTSafeAreaPadding(const Parts& argParts) : parts(argParts) {}

    virtual void UpdateSafeArea(const KRTLayout& argCurrentLayout);

protected:
    void Wake() override;
    void Enable() override;
    void Disable() override;

private:
    Parts parts;
    Ref<LayoutGroup> layoutGroup;
    Padding initialPadding;
};

// Moves the edges of its rectangle, which fills the canvas, inwards.
class KRTSafeAreaOffset : public Component {
public:
    using OffsetOptions = KRTSafeAreaEdges;
    struct Parts {
        OffsetOptions offsetOptions = OffsetOptions::All;
        OffsetOptions invertOffset = OffsetOptions::None;
        bool useOverlapMode = false;  // moves each edge only as far as the rectangle overlaps the margin
    };

    explicit KRTSafeAreaOffset(const Parts& argParts) : parts(argParts) {}

    virtual void UpdateSafeArea(const KRTLayout& argCurrentLayout);

protected:
    void Wake() override;
    void Enable() override;
    void Disable() override;

    virtual Rect GetSafeAreaRectInCanvasSpace() const;  // from the middle of the canvas

private:
    Edges Margins() const;

    Parts parts;
    Vec2 startOffsetMin, startOffsetMax;
    Vec2 startAnchorMin, startAnchorMax;
};

}  // namespace KRT
