#pragma once

#include "platform/scene/template.h"
#include "screens/playfield_spacing_values.h"

#include <vector>

namespace QDZ {

class QDZSagaMapBlocker;
class QDZSagaMapLevelMarker;
class QDZSagaMapLevelNodeButton;

// The map lies in the world, beside the table: three layers, each with a camera of its own, all of them behind the
// interface.
namespace saga_map {

inline constexpr int kBackgroundLayer = 20, kMapLayer = 21, kForegroundLayer = 22;

// Its art is drawn in canvas units, of which so many are one of the world's.
inline constexpr float kCanvasUnits = 280.0f;

inline Vec3 Evenly(float argScale) {
    return {argScale, argScale, 1.0f};
}

// What something is drawn in front of, and behind of; the higher, the nearer.
void SetOrder(const Build& argAt, float argOrder);

}  // namespace saga_map

// What a designer decides about maps, and what their levels are made from.
struct QDZSagaMapDefinitions {
    enum class BlockerExclusionMode {
        SkipPosition,  // a blocker that may not stand there goes to the next place of the row
        NextLevel,     // it stands right behind
    };
    struct BlockerExcludeRange {
        int startLevel = 0, endLevel = 0;  // both belong to it
    };

    virtual ~QDZSagaMapDefinitions() = default;

    // 0 or less for a map without blockers.
    virtual int GetBlockerLevelsDistance() const { return blockerLevelsDistance; }
    virtual BlockerExclusionMode GetBlockerExclusionMode() const { return blockerExclusionMode; }
    virtual const std::vector<BlockerExcludeRange>& GetBlockerExcludeLevels() const { return excludedBlockerLevels; }

    // How large numbers are, one to the other; long ones need the room.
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
