#pragma once

struct SDL_Rect;
struct SDL_Window;

namespace engine {

// Functions that SDL lacks for windows on an X server. Without one they have no effect.
namespace x_server {

// The callback is called when the X server has gone, possibly in the middle of another call of SDL. The program ends
// when it returns.
void SetOnDisplayLost(int (*argOnDisplayLost)(void*));

// Requests a size, and a position for the window's frame. SDL_SetWindowSize assumes that the request is granted, and
// then maps clicks to the wrong place if it is not. Here the size changes only when the X server reports it. Returns
// false without an X server.
bool RequestPlacement(SDL_Window* argWindow, const SDL_Rect& argPlace);

// Brings a window to the front when the player requests it. Many window managers refuse SDL_RaiseWindow, and
// SDL_RestoreWindow shrinks a maximised window. Returns false without an X server.
bool RequestFront(SDL_Window* argWindow);

}  // namespace x_server

}  // namespace engine
