#pragma once

#include "ui/screen_layout.h"

namespace Tessaron {

// How one kind of screen divides the table. Offsets are canvas units.
struct PlayfieldSettingsSO {
    struct PlayfieldOffsets {
        int headerToPlayfieldOffset = 0;   // holds what shows of the opponent's hand
        int topHandToPlayfieldOffset = 0;  // between that hand and the board
        int toolbarToHandOffset = 0;
        int bottomHandToPlayfieldOffset = 0;  // between the hand and the score card
        int scoreCardToBoardOffset = 0;
        int hintStripOffset = 0;  // room for the strip below the board, where the screen is long enough
        int leftOffset = 0, rightOffset = 0;
    };

    KRTLayout layoutType;
    int playfieldWidthForNominalTileSize = 20;  // tile units across, at the size that tiles have in the hands
    int playfieldWidthForBoardTileSize = 16;    // and on the board at first; even
    PlayfieldOffsets playfieldOffsets;
};

}  // namespace Tessaron
