#include "platform/base/random.h"

#include <chrono>

namespace engine {

Random& SharedRandom() {
    static Random random(static_cast<std::uint64_t>(std::chrono::system_clock::now().time_since_epoch().count()));
    return random;
}

}  // namespace engine
