#pragma once

namespace engine::phone {

// The phone's store, which asks players for stars in its own way, once it has given the game leave to let it. The game
// never learns what they answer; here the log tells.
void StartStore();

}  // namespace engine::phone
