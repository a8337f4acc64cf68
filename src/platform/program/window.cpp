#include "platform/program/window.h"

#include "platform/base/clock.h"
#include "platform/base/log_sink.h"
#include "platform/device/screen.h"
#include "platform/draw/bitmap.h"
#include "platform/files/asset_folder.h"
#include "platform/input/input.h"
#include "platform/program/x_server.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <optional>
#include <stdexcept>
#include <string_view>
#include <thread>
#include <utility>

namespace engine {

namespace {

constexpr int kSmallestSide = 270;
constexpr int kFullRate = 60;  // frames per second

std::optional<Key> KeyOf(SDL_Keycode argCode) {
    switch (argCode) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            return Key::Back;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return Key::Enter;
        case SDLK_BACKSPACE:
            return Key::Backspace;
        case SDLK_DELETE:
            return Key::Delete;
        case SDLK_LEFT:
            return Key::Left;
        case SDLK_RIGHT:
            return Key::Right;
        case SDLK_UP:
            return Key::Up;
        case SDLK_DOWN:
            return Key::Down;
        case SDLK_HOME:
            return Key::Home;
        case SDLK_END:
            return Key::End;
        case SDLK_TAB:
            return Key::Tab;
        default:
            return std::nullopt;
    }
}

bool IsPress(const SDL_Event& argEvent) {
    return argEvent.type == SDL_MOUSEBUTTONDOWN || argEvent.type == SDL_FINGERDOWN || argEvent.type == SDL_KEYDOWN ||
           argEvent.type == SDL_MOUSEWHEEL || argEvent.type == SDL_QUIT || argEvent.type == SDL_WINDOWEVENT;
}

int ToMilliseconds(double argSeconds) {
    return static_cast<int>(argSeconds * 1000.0);
}

// Without a display SDL may still find one of these drivers, and the program would run invisibly.
bool IsHeadlessDriver(std::string_view argDriver) {
    return argDriver == "offscreen" || argDriver == "dummy";
}

std::function<void()>& DisplayLostCallback() {
    static std::function<void()> callback;
    return callback;
}

// Called when the X server has gone. Xlib ends the program after that, so the game is saved here. Returning to Xlib
// sometimes crashes, and std::exit would save the game while its objects are being destroyed.
int HandleDisplayLost(void*) {
    log_sink::Write(LogLevel::Error, "The display has gone, so the program ends");
    if (const auto callback = std::exchange(DisplayLostCallback(), nullptr)) callback();
    std::_Exit(EXIT_FAILURE);
}

// Returns the largest place on the desktop for a window of this shape.
SDL_Rect PlaceFor(Surface::Size argShape, SDL_Window* argWindow = nullptr) {
    SDL_Rect desktop{0, 0, 1024, 768};  // used if the desktop does not report its size
    SDL_GetDisplayUsableBounds(argWindow ? std::max(SDL_GetWindowDisplayIndex(argWindow), 0) : 0, &desktop);
    int top = 0, left = 0, bottom = 0, right = 0;
    if (argWindow) SDL_GetWindowBordersSize(argWindow, &top, &left, &bottom, &right);
    const double room = 0.94;  // leaves space for the window's frame, whose size some desktops report late
    const double scale = room * std::min(static_cast<double>(desktop.w - left - right) / argShape.width,
                                         static_cast<double>(desktop.h - top - bottom) / argShape.height);
    const int width = std::max(static_cast<int>(argShape.width * scale), kSmallestSide);
    const int height = std::max(static_cast<int>(argShape.height * scale), kSmallestSide);
    // A quarter of the free space is above, because the title bar is there, too.
    return {desktop.x + (desktop.w - width) / 2, desktop.y + (desktop.h - height) / 4, width, height};
}

void SetIcon(SDL_Window* argWindow) {
    std::optional<Bitmap> icon = Bitmap::Load(Resources().Find("icon"));
    if (!icon) return;  // the desktop then shows its default icon
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(icon->pixels.data(), icon->width, icon->height, 32,
                                                              icon->width * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(argWindow, surface);
    SDL_FreeSurface(surface);
}

// True for the second press of a double click. While somebody keeps clicking, every press 500 ms after the last
// accepted one counts as a new click.
bool IsRepeatedClick(const SDL_MouseButtonEvent& argPress, Uint32& argClickedAt) {
    constexpr Uint32 kDoubleClickMilliseconds = 500;
    if (argPress.clicks > 1 && argPress.timestamp - argClickedAt < kDoubleClickMilliseconds) return true;
    argClickedAt = argPress.timestamp;
    return false;
}

[[noreturn]] void Fail(const std::string& argWhat) {
    throw std::runtime_error(argWhat + ": " + SDL_GetError());
}

}  // namespace

struct Window::Parts {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    bool closed = false;
    bool hasLostPicture = false;
    Size swapped;
    Size asked;  // in the desktop's units, like Extent

    ~Parts() {
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    Size Extent() const {
        Size size;
        SDL_GetWindowSize(window, &size.width, &size.height);
        return size;
    }
    void HandleEvent(const SDL_Event& argEvent, Input& argInput);
};

Window::Window(const std::string& argTitle, Size argShape) : parts(std::make_unique<Parts>()) {
    const bool offscreen = argShape == Size();
    // Takes precedence over the environment, which may name the driver of the player's desktop.
    if (offscreen) SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");            // the click that activates the window counts
    SDL_SetHint(SDL_HINT_MOUSE_DOUBLE_CLICK_RADIUS, "8");           // SDL's default would include the next tile
    SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1");                // input methods show the unfinished word themselves
    SDL_SetHint(SDL_HINT_APP_NAME, argTitle.c_str());               // shown in the desktop's sound and power settings
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");             // otherwise the screen never turns off or locks
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");  // keeps the desktop's effects on
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0 || (!offscreen && IsHeadlessDriver(SDL_GetCurrentVideoDriver()))) {
        throw std::runtime_error("There is no display to open a window on; --offscreen runs without one");
    }
    x_server::SetOnDisplayLost(&HandleDisplayLost);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    const Uint32 look = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_HIDDEN;
    // Some desktops show a window in the size in which it was created, even if it has been resized since.
    const SDL_Rect place = offscreen ? SDL_Rect{0, 0, kSmallestSide, kSmallestSide} : PlaceFor(argShape);
    parts->asked = {place.w, place.h};
    parts->window = SDL_CreateWindow(argTitle.c_str(), place.x, place.y, place.w, place.h, look);
    if (!parts->window) Fail("The window cannot be opened");
    parts->context = SDL_GL_CreateContext(parts->window);
    if (!parts->context) Fail("The window has no OpenGL ES 3");
    SDL_GL_SetSwapInterval(offscreen ? 0 : 1);
    if (!offscreen) SetIcon(parts->window);
    SDL_SetWindowMinimumSize(parts->window, kSmallestSide, kSmallestSide);
}

Window::~Window() {
    DisplayLostCallback() = nullptr;
}

void Window::SetOnDisplayLost(std::function<void()> argOnDisplayLost) {
    DisplayLostCallback() = std::move(argOnDisplayLost);
}

Surface::Size Window::PixelSize() const {
    Size size;
    SDL_GL_GetDrawableSize(parts->window, &size.width, &size.height);
    return size;
}

void Window::Open() {
    SDL_ShowWindow(parts->window);
    SDL_PumpEvents();  // after this, a desktop that tiles its windows has chosen a size
}

void Window::SetShape(int argWidth, int argHeight) {
    if (SDL_GetWindowFlags(parts->window) & (SDL_WINDOW_MAXIMIZED | SDL_WINDOW_FULLSCREEN)) return;
    const SDL_Rect place = PlaceFor({argWidth, argHeight}, parts->window);
    if (!x_server::RequestPlacement(parts->window, place)) {
        // Wayland never refuses a size, so the picture in a tiled window would become smaller than the window. SDL
        // cannot distinguish a tiled window from one that the player has resized, so both keep their size.
        if (!HasRequestedSize()) return;
        SDL_SetWindowSize(parts->window, place.w, place.h);
    }
    parts->asked = {place.w, place.h};
}

bool Window::HasRequestedSize() const {
    return parts->Extent() == parts->asked;
}

void Window::SetFullScreen(bool argFullScreen) {
    SDL_SetWindowFullscreen(parts->window, argFullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
}

void Window::ComeToFront() {
    if (x_server::RequestFront(parts->window)) return;
    if (IsMinimized()) SDL_RestoreWindow(parts->window);
    SDL_RaiseWindow(parts->window);
}

bool Window::ConsumePictureLoss() {
    return std::exchange(parts->hasLostPicture, false);
}

void Window::Swap() {
    SDL_GL_SwapWindow(parts->window);
    // Software drivers notice a new size only here, so the picture that was just drawn may be cut off.
    const Size size = PixelSize();
    if (size != std::exchange(parts->swapped, size)) parts->hasLostPicture = true;
}

// The swap interval stays 1, because with a higher one Xwayland may show only 30 frames per second on a faster screen.
double Window::FrameRate(int argTarget) const {
    if (argTarget < kFullRate) return argTarget;
    SDL_DisplayMode mode{};  // the refresh rate remains 0 if it is unknown
    SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(parts->window), &mode);
    const int refreshesPerFrame = std::max((mode.refresh_rate + 1) / kFullRate, 1);  // 119 Hz count as 120
    // Half a refresh more, because SDL rounds the rate, and frames that begin too late miss a refresh.
    return std::max<double>(kFullRate, (mode.refresh_rate + 0.5) / refreshesPerFrame);
}

bool Window::HasFocus() const {
    return SDL_GetWindowFlags(parts->window) & SDL_WINDOW_INPUT_FOCUS;
}

bool Window::IsMinimized() const {
    return SDL_GetWindowFlags(parts->window) & SDL_WINDOW_MINIMIZED;
}

void Window::Parts::HandleEvent(const SDL_Event& argEvent, Input& argInput) {
    const Size extent = Extent();
    // A window that is being resized still shows the old screen, stretched.
    const auto toScreen = [&](float argX, float argY) {
        return Vec2(argX * static_cast<float>(TheScreen().Width()),
                    (1.0f - argY) * static_cast<float>(TheScreen().Height()));
    };
    const auto mouseToScreen = [&](int argX, int argY) {
        return toScreen(static_cast<float>(argX) / static_cast<float>(extent.width),
                        static_cast<float>(argY) / static_cast<float>(extent.height));
    };
    switch (argEvent.type) {
        case SDL_QUIT:
            closed = true;
            break;
        case SDL_WINDOWEVENT:
            // Many kinds of window events mean that the picture may be lost. All of them are rare, so they are not
            // distinguished.
            hasLostPicture = true;
            if (argEvent.window.event == SDL_WINDOWEVENT_FOCUS_LOST) argInput.CancelAll();
            break;
        case SDL_MOUSEMOTION: {
            const Vec2 position = mouseToScreen(argEvent.motion.x, argEvent.motion.y);
            argInput.AddMouse(position);
            if (argEvent.motion.state & SDL_BUTTON_LMASK) argInput.AddTouch(Touch::kMouse, TouchPhase::Moved, position);
            break;
        }
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: {
            if (argEvent.button.button != SDL_BUTTON_LEFT) break;
            const bool down = argEvent.type == SDL_MOUSEBUTTONDOWN;
            SDL_CaptureMouse(down ? SDL_TRUE : SDL_FALSE);  // so that a drag continues outside the window
            argInput.AddTouch(Touch::kMouse, down ? TouchPhase::Began : TouchPhase::Ended,
                              mouseToScreen(argEvent.button.x, argEvent.button.y),
                              down && IsRepeatedClick(argEvent.button, argInput.clickedAt));
            break;
        }
        case SDL_MOUSEWHEEL:
            argInput.AddWheel({argEvent.wheel.preciseX, argEvent.wheel.preciseY});
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            const TouchPhase phase = argEvent.type == SDL_FINGERDOWN     ? TouchPhase::Began
                                     : argEvent.type == SDL_FINGERMOTION ? TouchPhase::Moved
                                                                         : TouchPhase::Ended;
            argInput.AddTouch(static_cast<int>(argEvent.tfinger.fingerId & 0x7fffffff), phase,
                              toScreen(argEvent.tfinger.x, argEvent.tfinger.y));
            break;
        }
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            if (const std::optional<Key> key = KeyOf(argEvent.key.keysym.sym)) {
                // Held keys repeat, for editing text. The back key does not.
                if (*key != Key::Back || !argEvent.key.repeat) argInput.AddKey(*key, argEvent.type == SDL_KEYDOWN);
            }
            break;
        case SDL_TEXTINPUT:
            argInput.AddText(argEvent.text.text);
            break;
        default:
            break;
    }
}

bool Window::Collect(Input& argInput) {
    SDL_Event event;
    while (SDL_PollEvent(&event)) parts->HandleEvent(event, argInput);
    return !parts->closed;
}

void Window::Sleep(double argSeconds, Input& argInput) {
    const double end = SecondsSinceBoot() + argSeconds;
    for (int milliseconds = ToMilliseconds(argSeconds); milliseconds > 0;
         milliseconds = ToMilliseconds(end - SecondsSinceBoot())) {
        SDL_Event event;
        if (!SDL_WaitEventTimeout(&event, milliseconds)) break;
        parts->HandleEvent(event, argInput);
        if (IsPress(event)) return;
    }
    std::this_thread::sleep_for(std::chrono::duration<double>(end - SecondsSinceBoot()));  // less than a millisecond
}

}  // namespace engine

#if defined(__SANITIZE_ADDRESS__)

// Graphics drivers, D-Bus and SDL 3 leak a little memory. Their libraries stay loaded, so that these leaks can be
// suppressed by name.
extern "C" int dlclose(void*) {
    return 0;
}
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libEGL\nleak:_dri.so\nleak:libgallium\nleak:libLLVM\nleak:libnvidia\nleak:libdbus\nleak:libSDL3\n";
}

#endif
