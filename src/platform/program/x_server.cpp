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

bool AskForPlace(SDL_Window* argWindow, int argX, int argY, int argWidth, int argHeight) {
#ifdef SDL_VIDEO_DRIVER_X11
    const auto ask = Find<decltype(&XMoveResizeWindow)>("XMoveResizeWindow");
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!ask || !SDL_GetWindowWMInfo(argWindow, &info)) return false;
    ask(info.info.x11.display, info.info.x11.window, argX, argY, static_cast<unsigned>(argWidth),
        static_cast<unsigned>(argHeight));
    return true;
#else
    return false;
#endif
}

}  // namespace x_server

}  // namespace engine
