#pragma once

#include "features/events/saga_map.h"
#include "features/saga/map_definitions.h"

#include <memory>

namespace QDZ {

// What everything on a map goes by. The map's controller keeps it; levels and paths only read it.
struct QDZSagaMapState : Tracked {
    const QDZEventMapTheme* Theme() const {  // null for a map without an event
        return config.weeklyEventDefinition ? &config.weeklyEventDefinition->mapTheme : nullptr;
    }

    QDZSagaMapWeeklyEventsConfigData config;
    std::shared_ptr<const QDZSagaMapDefinitions> definitions;
    int currentLevel = 1;  // the highest that is open
    // The map has opened to show the way from the last level to the current one, which is still closed until then.
    bool isUnlockNextLevelTransitionInProgress = false;
};

}  // namespace QDZ
