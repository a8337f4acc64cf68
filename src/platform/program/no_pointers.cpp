#include "platform/ui/pointer_dispatcher.h"

namespace engine {

void PointerDispatcher::Dispatch(const std::vector<Touch>&) {}

PointerDispatcher& Pointers() {
    static PointerDispatcher pointers;
    return pointers;
}

}  // namespace engine
