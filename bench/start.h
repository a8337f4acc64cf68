#pragma once

// This program may also be a start of the game, or of one picture, that tells what it took: bench --start game
namespace start {

bool IsWanted(int argCount, char** argValues);
int Run(const char* argWhat);

}  // namespace start
