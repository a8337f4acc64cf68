#include "platform/program/x_server.h"

#include <SDL.h>
#include <SDL_syswm.h>

#include <chrono>
#include <cstdint>
#include <string_view>

namespace engine {

namespace x_server {

namespace {

// Returns a function of Xlib, or null if the windows are not on an X server.
template <typename Function>
Function Find(const char* argName) {
    if (std::string_view(SDL_GetCurrentVideoDriver()) != "x11") return nullptr;
    static void* library = SDL_LoadObject("libX11.so.6");
    return reinterpret_cast<Function>(SDL_LoadFunction(library, argName));
}

bool Identify(SDL_Window* argWindow, SDL_SysWMinfo& argInfo) {
    SDL_VERSION(&argInfo.version);
    return SDL_GetWindowWMInfo(argWindow, &argInfo);
}

}  // namespace

void SetOnDisplayLost(int (*argOnDisplayLost)(void*)) {
    using SetHandler = void* (*)(int (*)(void*));
    if (const auto set = Find<SetHandler>("XSetIOErrorHandler")) set(argOnDisplayLost);
}

bool RequestPlacement(SDL_Window* argWindow, const SDL_Rect& argPlace) {
#ifdef SDL_VIDEO_DRIVER_X11
    const auto ask = Find<decltype(&XMoveResizeWindow)>("XMoveResizeWindow");
    SDL_SysWMinfo info;
    if (!ask || !Identify(argWindow, info)) return false;
    ask(info.info.x11.display, info.info.x11.window, argPlace.x, argPlace.y, static_cast<unsigned>(argPlace.w),
        static_cast<unsigned>(argPlace.h));
    return true;
#else
    return false;
#endif
}

bool RequestFront(SDL_Window* argWindow) {
#ifdef SDL_VIDEO_DRIVER_X11
    const auto show = Find<decltype(&XMapRaised)>("XMapRaised");
    const auto name = Find<decltype(&XInternAtom)>("XInternAtom");
    const auto root = Find<decltype(&XDefaultRootWindow)>("XDefaultRootWindow");
    const auto send = Find<decltype(&XSendEvent)>("XSendEvent");
    SDL_SysWMinfo info;
    if (!show || !name || !root || !send || !Identify(argWindow, info)) return false;
    using namespace std::chrono;
    constexpr long kByPlayer = 2;  // as if chosen from a task bar; requests by programs are refused
    Display* display = info.info.x11.display;
    show(display, info.info.x11.window);  // sufficient if the window manager does not support the request below
    XEvent request{};
    request.xclient.type = ClientMessage;
    request.xclient.window = info.info.x11.window;
    request.xclient.message_type = name(display, "_NET_ACTIVE_WINDOW", False);
    request.xclient.format = 32;
    request.xclient.data.l[0] = kByPlayer;
    // The X server's time, which is the machine's. Without it some window managers do not switch to the virtual desktop
    // of the window.
    request.xclient.data.l[1] = static_cast<std::uint32_t>(steady_clock::now().time_since_epoch() / 1ms);
    send(display, root(display), False, SubstructureRedirectMask | SubstructureNotifyMask, &request);
    return true;
#else
    return false;
#endif
}

}  // namespace x_server

}  // namespace engine
