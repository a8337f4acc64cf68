#pragma once

#include "features/saga/level_node.h"

#include <string>

namespace QDZ {

// A section of a scrolling map. When it leaves the view, it is reused as another section at the other end.
class QDZVerticalScrollerElement : public Component {
public:
    struct Parts {
        int amountOfItemsInElement = 0;
        float distanceToNextElement = 0.0f;  // to the next section above; all lengths are in world units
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

    virtual void DoFirstUpdate() { originalName = GetNode().Name(); }  // called once after creation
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
