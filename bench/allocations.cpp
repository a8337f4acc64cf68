#include "bench/allocations.h"

#include <atomic>
#include <cstdlib>
#include <new>

namespace {

std::atomic<long> allocations{0};

}  // namespace

long Allocations() {
    return allocations.load(std::memory_order_relaxed);
}

void* operator new(std::size_t argSize) {
    allocations.fetch_add(1, std::memory_order_relaxed);
    if (void* memory = std::malloc(argSize > 0 ? argSize : 1)) return memory;
    throw std::bad_alloc();
}

void operator delete(void* argMemory) noexcept {
    std::free(argMemory);
}
void operator delete(void* argMemory, std::size_t) noexcept {
    std::free(argMemory);
}
