#include "platform/base/tracked.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>
#include <stdexcept>
#include <string>

namespace engine {

void ThrowMissingReference(const std::type_info& argType) {
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(argType.name(), nullptr, nullptr, nullptr), std::free);
    throw std::runtime_error("the target of a reference does not exist: " +
                             std::string(name ? name.get() : argType.name()));
}

}  // namespace engine
