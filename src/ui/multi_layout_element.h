#pragma once

#include "platform/scene/rect_node.h"
#include "ui/presentation_params.h"
#include "ui/screen_layout.h"

#include <memory>

namespace KRT {

// One variant of a screen, made for some kinds of screen.
class KRTIMultiLayoutElement {
public:
    virtual ~KRTIMultiLayoutElement() = default;
    virtual const KRTLayout& LayoutType() const = 0;
    // By the controller, right after it has built the variant.
    virtual void SetLayoutType(const KRTLayout& argLayout) = 0;
};

class KRTIMultiLayoutElementFull : public KRTIMultiLayoutElement {
public:
    virtual Node* GetPresentationTarget() const = 0;
    virtual std::shared_ptr<const KRTPresentationParams> GetPresentationParams() const = 0;
    virtual bool IsCovering() const = 0;           // of everything below it
    virtual bool ConstrainToSafeArea() const = 0;  // the screen keeps out of notches and round corners while this shows
};

// The element set of a screen: fields for what its controller fills and listens to. Derive from it, take your fields as
// a struct Parts, and let that begin with the one here:
//
//   struct Parts {
//       KRTMultiLayoutElementBase::Parts screen;
//       Ref<Label> title;
//   };
class KRTMultiLayoutElementBase : public Component, public KRTIMultiLayoutElementFull {
public:
    struct Parts {
        Ref<Node> target = {};  // moves when the screen comes and goes; none given: the whole screen
        std::shared_ptr<const KRTPresentationParams> presentation = {};  // none given: it comes and goes at once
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

    // Where its show animation would have left it.
    void ForceElementsToPresented();

private:
    Parts base;
    KRTLayout layoutType;
};

}  // namespace KRT
