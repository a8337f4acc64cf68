#pragma once

#include "features/saga/world_space_controller.h"

#include <memory>
#include <vector>

namespace QDZ {

// Adds a map below a node of the scene. It is hidden until its screen opens. While it is visible, argGameCameras are
// disabled.
//
//   events.sagaMap = AddSagaMap(scene, SagaMapDefinitions(), {&tableCamera, &overlayCamera});
Ref<QDZSagaMapWorldSpaceController> AddSagaMap(Node& argParent,
                                               std::shared_ptr<const QDZSagaMapDefinitions> argDefinitions,
                                               std::vector<Ref<Camera>> argGameCameras);

// The standard definitions, with templates for levels, marker and blocker.
std::shared_ptr<QDZSagaMapDefinitions> SagaMapDefinitions();

}  // namespace QDZ
