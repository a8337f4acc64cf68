#pragma once

#include "platform/scene/rect_node.h"
#include "ui/presentation_params.h"
#include "ui/screen_layout.h"

#include <memory>

namespace KRT {

// One variant of a screen, for certain layouts.
class KRTIMultiLayoutElement {
public:
    virtual ~KRTIMultiLayoutElement() = default;
    virtual const KRTLayout& LayoutType() const = 0;
    // Called by the controller right after it has created the variant.
    virtual void SetLayoutType(const KRTLayout& argLayout) = 0;
};

class KRTIMultiLayoutElementFull : public KRTIMultiLayoutElement {
public:
    virtual Node* GetPresentationTarget() const = 0;
    virtual std::shared_ptr<const KRTPresentationParams> GetPresentationParams() const = 0;
    virtual bool IsCovering() const = 0;           // hides everything below it
    virtual bool ConstrainToSafeArea() const = 0;  // keeps the screen inside the safe area while this is visible
};

// Base class for the element set of a screen, which contains everything that the controller fills or listens to. A
// derived class has its own struct Parts, which begins with the one here:
//
//   struct Parts {
//       KRTMultiLayoutElementBase::Parts screen;
//       Ref<Label> title;
//   };
class KRTMultiLayoutElementBase : public Component, public KRTIMultiLayoutElementFull {
public:
    struct Parts {
        Ref<Node> target = {};  // the node that is animated; by default the whole screen
        std::shared_ptr<const KRTPresentationParams> presentation = {};  // by default there is no animation
        bool isCovering = false;
        bool constrainToSafeArea = false;
    };

    explicit KRTMultiLayoutElementBase(const Parts& argParts) : base(argParts) {}

    const KRTLayout& LayoutType() const override { return layoutType; }
    void SetLayoutType(const KRTLayout& argLayout) override { layoutType = argLayout; }
    Node* GetPresentationTarget() const override { return base.target.Get(); }
    std::shared_ptr<const KRTPresentationParams> GetPresentationParams() const override { return base.presentation; }
    bool IsCovering() const override { return base.isCovering; }
    bool ConstrainToSafeArea() const override { return base.constrainToSafeArea; }

    // Moves the elements to where the show animation ends.
    void ForceElementsToPresented();

private:
    Parts base;
    KRTLayout layoutType;
};

}  // namespace KRT
