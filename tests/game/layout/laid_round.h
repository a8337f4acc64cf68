#pragma once

#include "game/layout/board_view_model.h"
#include "game/model/table.h"
#include "game/model/tutorial_deal.h"
#include "support/loop_limit.h"

#include <gtest/gtest.h>

#include <sstream>
#include <string>

namespace Tessaron {

// Returns the tile, its lower left corner and its rotation: "5|3 -2,-1 90".
inline std::string PlaceOf(const TileViewModel& argTile) {
    std::ostringstream text;
    text << argTile.model->ToString() << ' ' << argTile.position.bounds.x << ',' << argTile.position.bounds.y << ' '
         << static_cast<int>(argTile.position.rotation);
    return text.str();
}

inline std::string PlacesOf(const BoardViewModel& argLayout, const Board& argBoard) {
    std::string places;
    for (const TileModel* tile : argBoard.AllTiles()) places += PlaceOf(*argLayout.GetTileViewModel(tile)) + "; ";
    return places;
}

// A round whose moves are given as text. The opponent has all tiles that are not in argHumanHand.
class LaidRound {
public:
    explicit LaidRound(GameType argType, TileUnits argBoardSize = {16, 12}, std::string_view argHumanHand = "0|0")
        : deal(argType, 100, {Hands(argHumanHand)}), game(0, deal), layout(game, argBoardSize) {
        game.StartNewRound();
        LetNextBe(PlayerType::AI);
    }

    void LetNextBe(PlayerType argType) {
        for (LoopLimit limit; game.GetNextPlayer()->playerType != argType; limit.Count()) game.CycleToNextPlayer();
    }

    // Plays moves such as "6|3, 3|1 left, 6|2 right" and returns the result of the last one.
    TilePlacementResult Play(const std::string& argMoves) {
        TilePlacementResult result;
        std::istringstream moves(argMoves);
        for (std::string move; std::getline(moves >> std::ws, move, ',');) {
            TileModel* tile = table::Tile(game, move.substr(0, 3));
            const Move played = move.size() > 4 ? Move(tile, EndOf(move.substr(4))) : Move(tile);
            Player& player = *game.GetPlayers()[game.GetHumanPlayer()->hand.Contains(tile) ? 0 : 1];
            EXPECT_TRUE(game.PerformMove(player, played)) << argMoves << ": " << move;
            result = layout.AddTile(played);
        }
        return result;
    }

    std::string Place(std::string_view argTile) const {
        return PlaceOf(*layout.GetTileViewModel(table::Tile(game, argTile)));
    }

private:
    static TutorialDealScriptableObject::SerializableRound Hands(std::string_view argHuman) {
        TutorialDealScriptableObject::SerializableRound round;
        round.playerHand = table::Script(argHuman);
        for (const auto& tile : TileSet::CreateTilesForTileSet(TileSet::doubleSix)) {
            if (argHuman.find(tile->ToString()) != std::string_view::npos) continue;
            round.opponentHand.push_back({tile->majorValue, tile->minorValue});
        }
        return round;
    }

    AttachmentPoint* EndOf(const std::string& argName) const {
        const Board& board = game.GetBoard();
        return argName == "left"    ? board.LeftAttachment()
               : argName == "right" ? board.RightAttachment()
               : argName == "top"   ? board.TopAttachment()
                                    : board.BottomAttachment();
    }

    TutorialDealScriptableObject deal;

public:
    GameModel game;
    BoardViewModel layout;
};

}  // namespace Tessaron
