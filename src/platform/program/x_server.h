#pragma once

struct SDL_Rect;
struct SDL_Window;

namespace engine {

// What SDL leaves out where it shows its windows on an X server. Elsewhere nothing happens.
namespace x_server {

// Called in the middle of whatever the server was asked for when it went away. The program ends when this returns.
void SetLastAct(int (*argLastAct)(void*));

// Asks the window manager for a place, which is that of the frame, and a size. SDL_SetWindowSize believes that it has
// got what it asked for, also for mapping clicks; here only the answer counts, which comes as an event, if it comes.
// False where there is no X server to ask.
bool AskForPlace(SDL_Window* argWindow, const SDL_Rect& argPlace);

// Shows a window in front, for a player who wants it there. Many window managers refuse SDL_RaiseWindow, and
// SDL_RestoreWindow makes one small that filled the screen. False where there is no X server to ask.
bool AskForFront(SDL_Window* argWindow);

}  // namespace x_server

}  // namespace engine
