#pragma once

#include "ui/screen_layout.h"

namespace Tessaron {

// The division of the table on one kind of screen. Offsets are in canvas units.
struct PlayfieldSettingsSO {
    struct PlayfieldOffsets {
        int headerToPlayfieldOffset = 0;   // space for the visible part of the opponent's hand
        int topHandToPlayfieldOffset = 0;  // between that hand and the board
        int toolbarToHandOffset = 0;
        int bottomHandToPlayfieldOffset = 0;  // between the hand and the score card
        int scoreCardToBoardOffset = 0;
        int hintStripOffset = 0;  // space for hints below the board, if the screen is long enough
        int leftOffset = 0, rightOffset = 0;
    };

    KRTLayout layoutType;
    int playfieldWidthForNominalTileSize = 20;  // width of the table in tile units, at the tile size of the hands
    int playfieldWidthForBoardTileSize = 16;    // the same, at the initial tile size of the board; even
    PlayfieldOffsets playfieldOffsets;
};

}  // namespace Tessaron
