#pragma once

#include "platform/scene/template.h"

namespace KRT {

// Over the game while an ad is on its way.
extern const Template<Component> kAdLoadingTemplate;

}  // namespace KRT
