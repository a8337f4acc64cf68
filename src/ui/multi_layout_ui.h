#pragma once

#include "platform/scene/canvas_group.h"
#include "platform/scene/template.h"
#include "ui/multi_layout_element.h"
#include "ui/view.h"

#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace KRT {

// One variant of a screen: the layouts that it supports, and the function that builds it. The function receives the
// layout, so it can be used for several variants, or for all layouts:
//
//   {NoticeElementsTemplate}                                            every screen
//   {{kPortrait, TallTemplate}, {kLandscape, WideTemplate}}             the last one that fits is shown
template <typename LayoutType>
struct LayoutVariant {
    using Function = std::function<Ref<LayoutType>(Build, const KRTLayout&)>;

    template <typename Builder>
    requires std::is_constructible_v<Function, Builder> LayoutVariant(Builder argBuild) : build(std::move(argBuild)) {}
    LayoutVariant(const KRTLayout& argLayout, Function argBuild) : layoutType(argLayout), build(std::move(argBuild)) {}

    KRTLayout layoutType;
    Function build;
};

class KRTIMultiLayoutUI : public virtual KRTIUIView {
public:
    virtual void Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) = 0;
    virtual void HandleLayoutChanged(const KRTLayout& argCurrentLayout) = 0;
};

// The part of KRTMultiLayoutUI that does not depend on the type of the element set.
class KRTMultiLayoutUIBase : public Component, public KRTIMultiLayoutUI, public virtual KRTIUpdatable {
public:
    ~KRTMultiLayoutUIBase() override;

    void DoFirstUpdate() override {}
    void DoUpdate(KRTTimeVals) override {}

protected:
    void FollowLayouts();  // starts to handle layout changes
    void Destroyed() override { UnfollowLayouts(); }
    void FitTo(const KRTIMultiLayoutElement* argElement);
    static void SnapToPresented(KRTIMultiLayoutElement* argElement);
    bool IsDimmedWholeScreen(const KRTIMultiLayoutElement* argDisplayed) const;
    static bool DismissThisView(KRTIPresentableUIView& argView, const KRTDismissOptions& argOptions);

private:
    void UnfollowLayouts();
};

// A screen: one controller with the behaviour, and one element set for each layout that the device can have. All sets
// are created at the start and have the same content, because any of them may be shown at any moment. Apply changes to
// every set with ForEachLayout, and read values from the displayed one.
//
// Instantiate controllers with KRTUIManager::InstantiateMultiLayoutUI.
template <typename LayoutType>
class KRTMultiLayoutUI : public KRTMultiLayoutUIBase {
public:
    using LayoutVariants = std::vector<LayoutVariant<LayoutType>>;
    struct Parts {
        LayoutVariants layouts;
    };

    explicit KRTMultiLayoutUI(Parts argParts) : layoutPrefabs(std::move(argParts.layouts)) {}

    void Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) override {
        CreateElementsForLayout(argSupportedLayouts);
        HandleLayoutChanged(argCurrentLayout);
        FollowLayouts();
    }

    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override {
        ShowLayout(argCurrentLayout);
        SnapToPresented(currentlyDisplayedElement.Get());
    }

    LayoutType* CurrentlyDisplayedElement() const { return currentlyDisplayedElement.Get(); }
    const std::vector<Ref<LayoutType>>& GetInstancedLayouts() const { return instancedLayouts; }

    template <typename Action>
    void ForEachLayout(Action argAction) const {
        for (const Ref<LayoutType>& element : instancedLayouts) {
            if (element) argAction(*element);
        }
    }

    // Returns the variant for a layout. If none matches, returns the first one, in the order of Parts::layouts.
    LayoutType* GetMatchingLayout(const KRTLayout& argLayout, bool argHideMismatches = false) const;

protected:
    // Called once for each element set after it was created, to add listeners to its buttons.
    virtual void SetUpElements(LayoutType& /*argElements*/) {}

    // Creates only the variants that this device can need, or the first variant if none matches.
    void CreateElementsForLayout(const KRTLayout& argSupportedLayouts);
    void ShowLayout(const KRTLayout& argLayout);
    virtual void UpdateRectTransformSize(const KRTIMultiLayoutElement* argDisplayed) { FitTo(argDisplayed); }

private:
    void CreateLayoutInstance(const LayoutVariant<LayoutType>& argVariant, const KRTLayout& argSupportedLayouts);

    LayoutVariants layoutPrefabs;
    std::vector<Ref<LayoutType>> instancedLayouts;
    Ref<LayoutType> currentlyDisplayedElement;
};

// Base class of screens for the view stack. For popups there is a more specific one in popup.h. Screens pass their
// further interfaces as template arguments, and override the functions that they need:
//
//   class NoticeController : public KRTMultiLayoutView<NoticeElements, KRTIMenu> {
//   public:
//       using KRTMultiLayoutView::KRTMultiLayoutView;
//       void SetText(std::string_view argText) {
//           ForEachLayout([&](NoticeElements& argElements) { argElements.body->SetText(argText); });
//       }
//   };
template <typename LayoutType, typename... Interfaces>
class KRTMultiLayoutView : public KRTMultiLayoutUI<LayoutType>,
                           public virtual KRTIPresentableUIView,
                           public virtual Interfaces... {
public:
    using KRTMultiLayoutUI<LayoutType>::KRTMultiLayoutUI;

    void ViewWillBeShown() override {}
    void ViewWasShown() override {}
    void ViewWillBeDismissed() override {}
    void ViewWasDismissed() override {}
    bool HandleBackButtonPressed() override { return true; }

    std::shared_ptr<const KRTPresentationParams> GetPresentationParams() const override {
        const auto* shown = Displayed();
        return shown ? shown->GetPresentationParams() : nullptr;
    }
    Node* GetPresentationTarget() const override {
        const auto* shown = Displayed();
        return shown ? shown->GetPresentationTarget() : nullptr;
    }
    // For screens that implement KRTIFullScreenCover or KRTIDimmableView.
    virtual bool IsCovering() const {
        const auto* shown = Displayed();
        return shown && shown->IsCovering();
    }
    virtual bool ShouldDoSafeAreaDim() const { return this->IsDimmedWholeScreen(this->CurrentlyDisplayedElement()); }

private:
    const KRTIMultiLayoutElementFull* Displayed() const { return this->CurrentlyDisplayedElement(); }
};

// Creates the template of a controller from its layout variants.
//
//   const Template<NoticeController> kNotice =
//       ScreenTemplate<NoticeController>("prompts/notice", {NoticeElementsTemplate});
template <typename Controller>
Template<Controller> ScreenTemplate(std::string argResourceName, typename Controller::LayoutVariants argLayouts) {
    const std::string name = argResourceName.substr(argResourceName.rfind('/') + 1);
    return Template<Controller>(std::move(argResourceName), [name, layouts = std::move(argLayouts)](Build argAt) {
        const Build root = argAt.Add(name);
        root.Attach<CanvasGroup>();
        return root.Attach<Controller>({.layouts = layouts});
    });
}

// ---------------------------------------------------------------------------------------------------------------------

template <typename LayoutType>
void KRTMultiLayoutUI<LayoutType>::CreateElementsForLayout(const KRTLayout& argSupportedLayouts) {
    for (auto variant = layoutPrefabs.rbegin(); variant != layoutPrefabs.rend(); ++variant) {
        if (variant->layoutType.IsDeviceMatch(argSupportedLayouts.device))
            CreateLayoutInstance(*variant, argSupportedLayouts);
    }
    if (instancedLayouts.empty() && !layoutPrefabs.empty())
        CreateLayoutInstance(layoutPrefabs.front(), argSupportedLayouts);
    layoutPrefabs.clear();
}

template <typename LayoutType>
void KRTMultiLayoutUI<LayoutType>::CreateLayoutInstance(const LayoutVariant<LayoutType>& argVariant,
                                                        const KRTLayout& argSupportedLayouts) {
    KRTLayout layout = argVariant.layoutType;
    if (layout.device == KRTLayout::AnyDevice) layout.device = argSupportedLayouts.device;
    Ref<LayoutType> element;
    {
        const HookPause pause;
        element = argVariant.build(Build(this->GetNode()), layout);
        if (!element) return;
        element->SetLayoutType(layout);
    }
    instancedLayouts.push_back(element);
    SetUpElements(*element);
}

template <typename LayoutType>
LayoutType* KRTMultiLayoutUI<LayoutType>::GetMatchingLayout(const KRTLayout& argLayout, bool argHideMismatches) const {
    LayoutType* chosen = nullptr;
    LayoutType* last = nullptr;
    for (const Ref<LayoutType>& element : instancedLayouts) {
        if (!element) continue;
        last = element.Get();
        if (!chosen && KRTLayout::IsMatch(element->LayoutType(), argLayout))
            chosen = last;
        else if (argHideMismatches)
            last->GetNode().SetActive(false);
    }
    return chosen ? chosen : last;
}

template <typename LayoutType>
void KRTMultiLayoutUI<LayoutType>::ShowLayout(const KRTLayout& argLayout) {
    currentlyDisplayedElement = GetMatchingLayout(argLayout, true);
    if (!currentlyDisplayedElement) return;
    UpdateRectTransformSize(currentlyDisplayedElement.Get());
    currentlyDisplayedElement->GetNode().SetActive(true);
}

}  // namespace KRT
