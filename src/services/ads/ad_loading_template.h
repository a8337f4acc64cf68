#pragma once

#include "platform/scene/template.h"

namespace KRT {

// Covers the game while an ad is loading.
extern const Template<Component> kAdLoadingTemplate;

}  // namespace KRT
