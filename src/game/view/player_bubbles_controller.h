#pragma once

#include "platform/base/tracked.h"
#include "platform/base/vectors.h"

namespace Tessaron {

// The players' reactions in bubbles beside their score cards, as far as the game's controller knows them.
class TessaronPlayerBubblesController : public Tracked {
public:
    static inline Ref<TessaronPlayerBubblesController> instance;

    enum class Emote { Happy, ExtremeHappy, Sad, ExtremeSad, Frustrated, Mad, Worried, Relief, Sly, Sorry, Pass };
    enum class PlayersBubble { BottomPlayer, TopPlayer };

    // A higher priority replaces what shows.
    virtual void PlayEmote(PlayersBubble argBubble, Emote argEmote, bool argPlayDefaultSound, int argPriority) = 0;

    // Beside the cards; from the canvas' middle.
    virtual void SetAllEmotePositions(Vec2 argBottom, Vec2 argTop) = 0;
};

}  // namespace Tessaron
