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

// Asks the window manager to show a window in front, for a player who wants it there.
void AskForFront(SDL_Window* argWindow);

}  // namespace x_server

}  // namespace engine
