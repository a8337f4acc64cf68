#include "platform/base/tracked.h"

#include <stdexcept>

namespace engine {

void ThrowMissingReference() {
    throw std::runtime_error("what a reference points at is missing");
}

}  // namespace engine
