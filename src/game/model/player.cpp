#include "game/model/player.h"

namespace Tessaron {

void Player::IncrementScore(int argPoints) {
    totalScore += argPoints;
    roundScore += argPoints;
}

void Player::IncrementAllFivesScore(int argPoints) { allFivesMidRoundScore += argPoints; }

void Player::ResetRoundScore() {
    roundScore = 0;
    allFivesMidRoundScore = 0;
}

void Player::ResetScore() {
    totalScore = 0;
    ResetRoundScore();
}

}  // namespace Tessaron
