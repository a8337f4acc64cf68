#pragma once

// Shows the first frame of the game (`bench --start game`) or of a single picture, then prints the time and the memory.
// The benchmark Start runs this in a new process.
namespace start {

bool IsWanted(int argCount, char** argValues);
int Run(const char* argWhat);

}  // namespace start
