#include "platform/scene/build.h"

namespace engine {

Build Build::Add(std::string argName, const Place& argPlace) const {
    RectNode& rect = node->AddRectChild(std::move(argName));
    rect.SetAnchors(argPlace.anchorMin, argPlace.anchorMax);
    rect.SetPivot(argPlace.pivot);
    rect.SetSizeDelta(argPlace.sizeDelta);
    rect.SetAnchoredPosition(argPlace.position);
    if (argPlace.layoutElement) rect.Add<LayoutElement>(*argPlace.layoutElement);
    if (argPlace.widthFromContent || argPlace.heightFromContent) {
        rect.Add<ContentFit>(
            ContentFit::Parts{.width = argPlace.widthFromContent, .height = argPlace.heightFromContent});
    }
    return Build(rect);
}

Build Build::Group(Flow argFlow, std::string argName, const Place& argPlace, const FlowGroup::Parts& argParts) const {
    return Add(std::move(argName), argPlace).AsGroup(argFlow, argParts);
}

Build Build::AsGroup(Flow argFlow, FlowGroup::Parts argParts) const {
    argParts.flow = argFlow;
    node->Add<FlowGroup>(argParts);
    return *this;
}

Build Build::Grid(std::string argName, const Place& argPlace, const GridGroup::Parts& argParts) const {
    return Put<GridGroup>(std::move(argName), argPlace, argParts);
}

const Build& Build::Hidden() const {
    node->SetActive(false);
    return *this;
}

}  // namespace engine
