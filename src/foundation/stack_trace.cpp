#include "foundation/stack_trace.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

#include <array>
#include <charconv>
#include <cstdlib>

namespace {

struct Throw {
    const void* exception = nullptr;
    std::array<void*, 24> calls{};
    int count = 0;
    int first = 0;  // index of the function that throws
};
thread_local Throw lastThrow;

}  // namespace

// Replaces the library's __cxa_throw, which runs at every throw, to record the call stack, and then calls it. It has
// another name in C++, because compilers declare __cxa_throw in different ways.
extern "C" void TraceThrow(void* argException, void* argType, void (*argDestroy)(void*)) __asm__("__cxa_throw");
void TraceThrow(void* argException, void* argType, void (*argDestroy)(void*)) {
    Throw& now = lastThrow;
    now.exception = argException;
    now.count = backtrace(now.calls.data(), static_cast<int>(now.calls.size()));
    now.first = 0;
    while (now.first < now.count && now.calls[static_cast<std::size_t>(now.first)] != __builtin_return_address(0)) {
        ++now.first;
    }
    using Next = decltype(&TraceThrow);
    static const auto next = reinterpret_cast<Next>(dlsym(RTLD_NEXT, "__cxa_throw"));
    next(argException, argType, argDestroy);
    std::abort();
}

namespace KRT {

std::string StackTraceOf(const std::exception& argException) {
    if (dynamic_cast<const void*>(&argException) != lastThrow.exception) return {};
    std::string trace;
    for (int i = lastThrow.first; i < lastThrow.count; ++i) {
        const void* call = lastThrow.calls[static_cast<std::size_t>(i)];
        Dl_info place{};
        if (!dladdr(call, &place) || !place.dli_fname) continue;
        if (!trace.empty()) trace += '\n';
        trace += "at ";
        if (place.dli_sname) {
            trace += ReadableName(place.dli_sname);
        } else {
            char offset[16];
            const auto distance = static_cast<const char*>(call) - static_cast<const char*>(place.dli_fbase);
            char* end = std::to_chars(offset, offset + sizeof(offset), distance, 16).ptr;
            trace.append(place.dli_fname).append(" + 0x").append(offset, end);
        }
    }
    return trace;
}

std::string ReadableName(const char* argMangledName) {
    char* readable = abi::__cxa_demangle(argMangledName, nullptr, nullptr, nullptr);
    std::string name = readable ? readable : argMangledName;
    std::free(readable);
    return name;
}

}  // namespace KRT
