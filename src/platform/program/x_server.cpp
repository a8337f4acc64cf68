#include "platform/program/x_server.h"

#include <SDL.h>
#include <SDL_syswm.h>

#include <string_view>

namespace engine {

namespace x_server {

namespace {

// SDL has loaded the library where it is needed, and only there.
template <typename Function>
Function Find(const char* argName) {
    if (std::string_view(SDL_GetCurrentVideoDriver()) != "x11") return nullptr;
    static void* library = SDL_LoadObject("libX11.so.6");
    return reinterpret_cast<Function>(SDL_LoadFunction(library, argName));
}

}  // namespace

void SetLastAct(int (*argLastAct)(void*)) {
    using SetHandler = void* (*)(int (*)(void*));
    if (const auto set = Find<SetHandler>("XSetIOErrorHandler")) set(argLastAct);
}

bool AskForPlace(SDL_Window* argWindow, const SDL_Rect& argPlace) {
#ifdef SDL_VIDEO_DRIVER_X11
    const auto ask = Find<decltype(&XMoveResizeWindow)>("XMoveResizeWindow");
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!ask || !SDL_GetWindowWMInfo(argWindow, &info)) return false;
    ask(info.info.x11.display, info.info.x11.window, argPlace.x, argPlace.y, static_cast<unsigned>(argPlace.w),
        static_cast<unsigned>(argPlace.h));
    return true;
#else
    return false;
#endif
}

}  // namespace x_server

}  // namespace engine
