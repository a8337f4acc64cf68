#pragma once

#include "features/saga/world_space_controller.h"

#include <memory>
#include <vector>

namespace QDZ {

// A map in the game's look, below a node of the scene. It is hidden until a screen opens over it; the table's cameras
// rest for as long.
//
//   events.sagaMap = AddSagaMap(scene, SagaMapDefinitions(), {&tableCamera, &overlayCamera});
Ref<QDZSagaMapWorldSpaceController> AddSagaMap(Node& argParent,
                                               std::shared_ptr<const QDZSagaMapDefinitions> argDefinitions,
                                               std::vector<Ref<Camera>> argGameCameras);

// With the levels, the marker and the blocker that belong to it.
std::shared_ptr<QDZSagaMapDefinitions> SagaMapDefinitions();

}  // namespace QDZ
