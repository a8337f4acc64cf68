#pragma once

#include "features/saga/path_segment.h"
#include "features/saga/scenery.h"
#include "features/saga/scroller_element.h"

#include <vector>

namespace QDZ {

// A section of the map: a few levels with the paths between them, places for their pictures, and scenery.
class QDZSagaMapScrollerElement : public QDZVerticalScrollerElement {
public:
    struct Parts {
        QDZVerticalScrollerElement::Parts element;
        std::vector<Ref<QDZSagaMapLevelNode>> levelNodes;      // from the bottom up
        std::vector<Ref<QDZSagaMapPathSegment>> pathSegments;  // each leads from its level to the next
        std::vector<Ref<Node>> decorationLocations = {};
        // How far the map is moved to show the whole picture on a phone in landscape orientation.
        float topDecorationHeightOffset = 0.0f, bottomDecorationHeightOffset = 0.0f;
        Ref<QDZSagaMapImageHolderGroupLogic> scenery = {};
        Ref<Node> insteadOfPicture = {};  // visible if no level of the section has a picture
    };

    explicit QDZSagaMapScrollerElement(const Parts& argParts)
        : QDZVerticalScrollerElement(argParts.element), parts(argParts) {}

    void SetMap(const QDZSagaMapState& argMap) { map = &argMap; }  // must be called before DoFirstUpdate
    void DoFirstUpdate() override;

    int NumOfNodesInElement() const { return static_cast<int>(parts.levelNodes.size()); }
    QDZSagaMapLevelNode* GetNode(int argLevelIndex) const;  // null if the level is in another section
    QDZSagaMapPathSegment* GetPathSegment(int argLevelIndex) const;
    using Component::GetNode;

    // Both show or hide this many items, counted from the last one.
    void UpdateElementActiveNodes(bool argIsActive, int argNodesToModify);
    void UpdateElementActiveSegments(bool argIsActive, int argSegmentsToModify);
    void UpdateNodeButtons(const std::vector<int>& argBadgeLevels, const std::vector<int>& argDecorationLevels,
                           bool argSagaMapShown);
    void RefreshAllNodeButtonState();
    void RefreshPathColors();

    void CancelPossibleButtonClicks() override;
    void HookIntoPointerEvents(const QDZSagaMapLevelNode::PointerActions& argActions) override;
    void Refresh() override { OnCurrentIndexUpdated(CurrentStartNodeIndex(), isInfinite); }

    const Node& GetDecorationTransformForNode(const QDZSagaMapLevelNode& argNode) const;  // the nearest place
    float GetDecorationNodeElementOffset(int argLevelIndex) const;

protected:
    void OnCurrentIndexUpdated(int argStartNodeIndex, bool argIsInfinite) override;

private:
    const Parts parts;
    Ref<const QDZSagaMapState> map;
    bool isInfinite = false;
};

}  // namespace QDZ
