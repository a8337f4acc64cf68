#pragma once

#include "features/saga/level_node.h"

#include <string>

namespace QDZ {

// A stretch of a map that scrolls. Those that leave the view come back at its other end, as another stretch.
class QDZVerticalScrollerElement : public Component {
public:
    struct Parts {
        int amountOfItemsInElement = 0;
        float distanceToNextElement = 0.0f;  // to the next one above; this and the heights in world units
        float heightFromCenterToTop = 0.0f, heightFromCenterToBot = 0.0f;
    };

    explicit QDZVerticalScrollerElement(const Parts& argParts) : element(argParts) {}

    float DistanceToNextElement() const { return element.distanceToNextElement; }
    float HeightFromCenterToTop() const { return element.heightFromCenterToTop; }
    float HeightFromCenterToBot() const { return element.heightFromCenterToBot; }
    float TotalHeight() const { return element.heightFromCenterToTop + element.heightFromCenterToBot; }
    int CurrentIndex() const { return currentIndex; }
    int CurrentStartNodeIndex() const { return currentStartNodeIndex; }
    const std::string& OriginalName() const { return originalName; }

    virtual void DoFirstUpdate() { originalName = GetNode().Name(); }  // once, when it has been made
    void UpdateCurrentIndex(int argIndex, bool argIsInfinite, int argStartNodeIndex);
    void UpdateLocalPosition(Vec3 argPosition) { GetNode().SetLocalPosition(argPosition); }

    virtual void CancelPossibleButtonClicks() = 0;
    virtual void HookIntoPointerEvents(const QDZSagaMapLevelNode::PointerActions& argActions) = 0;
    virtual void Refresh() = 0;

protected:
    virtual void OnCurrentIndexUpdated(int argStartNodeIndex, bool argIsInfinite) = 0;

private:
    Parts element;
    int currentIndex = 0;
    int currentStartNodeIndex = 0;
    std::string originalName;
};

}  // namespace QDZ
