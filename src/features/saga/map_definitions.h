#pragma once

#include "platform/scene/template.h"
#include "screens/playfield_spacing_values.h"

#include <vector>

namespace QDZ {

class QDZSagaMapBlocker;
class QDZSagaMapLevelMarker;
class QDZSagaMapLevelNodeButton;

// The map is in the world, beside the table. It has three layers with a camera each, all drawn behind the interface.
namespace saga_map {

inline constexpr int kBackgroundLayer = 20, kMapLayer = 21, kForegroundLayer = 22;

// Canvas units per world unit. The pictures of the map are measured in canvas units.
inline constexpr float kCanvasUnits = 280.0f;

inline Vec3 UniformScale(float argScale) {
    return {argScale, argScale, 1.0f};
}

// Sets the drawing order. Nodes with a higher order are drawn in front of others.
void SetOrder(const Build& argAt, float argOrder);

}  // namespace saga_map

// The design data of maps, and the templates of their parts.
struct QDZSagaMapDefinitions {
    enum class BlockerExclusionMode {
        SkipPosition,  // an excluded blocker moves to the next regular place
        NextLevel,     // it moves to the first level after the excluded range
    };
    struct BlockerExcludeRange {
        int startLevel = 0, endLevel = 0;  // both included
    };

    virtual ~QDZSagaMapDefinitions() = default;

    // The number of levels from one blocker to the next. 0 or less for a map without blockers.
    virtual int GetBlockerLevelsDistance() const { return blockerLevelsDistance; }
    virtual BlockerExclusionMode GetBlockerExclusionMode() const { return blockerExclusionMode; }
    virtual const std::vector<BlockerExcludeRange>& GetBlockerExcludeLevels() const { return excludedBlockerLevels; }

    // Only the ratio of these font sizes counts: numbers from reducedNodeFontSizeLevelStart on are reduced by it.
    float defaultNodeFontSize = 12.0f, reducedNodeFontSize = 9.0f;
    int reducedNodeFontSizeLevelStart = 1000;

    Template<QDZSagaMapLevelNodeButton> nodeButton, nodeButtonBadge, nodeButtonDecoration;
    Template<QDZSagaMapLevelMarker> nodeMarkerPrefab;
    Template<QDZSagaMapBlocker> sagaMapBlockerPrefab;

    int blockerLevelsDistance = 0;
    BlockerExclusionMode blockerExclusionMode = BlockerExclusionMode::NextLevel;
    std::vector<BlockerExcludeRange> excludedBlockerLevels;

    QDZPlayfieldSpacingValues playfieldSpacingValues;
    float orthgraphicCameraSizingConstant = 12.0f;
};

}  // namespace QDZ
