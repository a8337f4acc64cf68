#pragma once

#include "features/events/saga_map.h"
#include "features/saga/map_definitions.h"

#include <memory>

namespace QDZ {

// The state shared by all parts of a map. Owned by the map's controller; levels and paths only read it.
struct QDZSagaMapState : Tracked {
    const QDZEventMapTheme* Theme() const {  // null for a map without an event
        return config.weeklyEventDefinition ? &config.weeklyEventDefinition->mapTheme : nullptr;
    }

    QDZSagaMapWeeklyEventsConfigData config;
    std::shared_ptr<const QDZSagaMapDefinitions> definitions;
    int currentLevel = 1;  // the highest unlocked level
    // True while the map shows the transition from the last level to the current one, which still looks locked.
    bool isUnlockNextLevelTransitionInProgress = false;
};

}  // namespace QDZ
