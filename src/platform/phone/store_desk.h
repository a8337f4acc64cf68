#pragma once

namespace engine::phone {

// Starts the phone's store, which shows its own dialog for rating the game, after the game has requested permission for
// it. The game never learns the rating; here it is logged.
void StartStore();

}  // namespace engine::phone
