#pragma once

#include "platform/draw/clip_player.h"
#include "platform/draw/image.h"
#include "tween/tween_sequencer.h"
#include "ui/multi_layout_ui.h"

#include <array>
#include <map>
#include <memory>
#include <optional>

namespace Tessaron {

class TessaronPlayerBubble;
class TessaronPlayerBubblesElement;

// Shows the players' reactions to the game in bubbles next to their score cards. Without a duration, PlayEmote does
// nothing if the player has switched reactions off.
//
//   bubbles->PlayEmote(PlayersBubble::TopPlayer, Emote::Sly, true, 0);
class TessaronPlayerBubblesController : public KRTMultiLayoutUI<TessaronPlayerBubblesElement>,
                                        public virtual KRTIPersistentUI {
public:
    static inline Ref<TessaronPlayerBubblesController> instance;

    enum class Emote { Happy, ExtremeHappy, Sad, ExtremeSad, Frustrated, Mad, Worried, Relief, Sly, Sorry, Pass };
    enum class PlayersBubble { BottomPlayer, TopPlayer };

    struct EmoteRequest {
        Emote emote;
        std::shared_ptr<const Sprite> sprite;
        float duration;  // in seconds, without the animations
        bool playDefaultSound;
        int priority;
    };

    using KRTMultiLayoutUI::KRTMultiLayoutUI;

    void Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) override;

    // If a bubble gets several requests in one frame, it shows the one with the highest priority, or the first of
    // these. While it shows an emote, it ignores requests.
    virtual void PlayEmote(PlayersBubble argBubble, Emote argEmote, bool argPlayDefaultSound, int argPriority);
    void PlayEmote(PlayersBubble argBubble, Emote argEmote, float argShowDuration, bool argPlayDefaultSound,
                   int argPriority);
    void AttemptToPlayEndOfRoundExtremeSadEmote(int argNumPips);  // called with the number of pips counted so far
    void HideAllBubbles();                                        // also cancels requests of this frame

    // Positions next to the cards, relative to the centre of the canvas.
    virtual void SetAllEmotePositions(Vec2 argBottom, Vec2 argTop);

    float emoteShowDuration = 3.0f;
    int endOfRoundExtremeSadPipsCount = 30;  // the emote is played for more pips than this

private:
    std::map<Emote, std::shared_ptr<const Sprite>> emoteSprites;
};

// The bubble of one player. It appears, stays for a while and disappears.
class TessaronPlayerBubble : public Component {
public:
    using EmoteRequest = TessaronPlayerBubblesController::EmoteRequest;
    static constexpr float ANIMATION_POS_OFFSET_PHO = 300.0f, ANIMATION_POS_OFFSET_TAB = 200.0f;  // vertical offset

    struct Parts {
        Ref<Image> emoteImage;
        Ref<ClipPlayer> emoteAnimation;
        std::shared_ptr<const AnimationClip> inAnim, outAnim;
    };

    explicit TessaronPlayerBubble(Parts argParts);

    void PlayEmote(const EmoteRequest& argRequest);
    void PlayQueuedEmote();
    void CancelCurrentEmote(bool argIsUndoCancel);
    bool IsAnimationPlaying() const { return emoteTweenSequence != nullptr; }
    bool IsWaiting() const { return pendingEmoteRequest.has_value(); }  // an emote starts in the next frame
    static void PlayDefaultSoundForEmote(TessaronPlayerBubblesController::Emote argEmote);
    void Hide();
    void SetPosition(Vec2 argPosition);

private:
    const Parts parts;
    std::shared_ptr<KRTTweenSequencer> emoteTweenSequence;  // null if no emote is visible
    std::optional<EmoteRequest> pendingEmoteRequest;        // shown in the next frame
};

// One layout of the bubbles.
class TessaronPlayerBubblesElement : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen = {};
        Template<TessaronPlayerBubble> bottomPlayerBubblePrefab, topPlayerBubblePrefab;
    };

    explicit TessaronPlayerBubblesElement(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    void Init();
    void PlayEmote(TessaronPlayerBubblesController::PlayersBubble argBubble,
                   const TessaronPlayerBubblesController::EmoteRequest& argRequest);
    void HideAllBubbles();
    void SetAllEmoteBoxPositions(Vec2 argBottom, Vec2 argTop);

    TessaronPlayerBubble& Bubble(TessaronPlayerBubblesController::PlayersBubble argBubble) const {
        return *playerBubbles[static_cast<std::size_t>(argBubble)];
    }

private:
    const Parts parts;
    std::array<Ref<TessaronPlayerBubble>, 2> playerBubbles;  // indexed by PlayersBubble
};

// "game/player_bubbles"
extern const Template<TessaronPlayerBubblesController> kPlayerBubblesTemplate;

}  // namespace Tessaron
