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

// The players' reactions to what happens at the table, in bubbles beside their score cards. Whoever asks for one needs
// not know whether the player wants to see them.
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
        float duration;  // seconds, fully shown
        bool playDefaultSound;
        int priority;
    };

    using KRTMultiLayoutUI::KRTMultiLayoutUI;

    void Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) override;

    // Of several in one frame the one with the highest priority shows, and the first among equals. While one shows, all
    // others are dropped.
    virtual void PlayEmote(PlayersBubble argBubble, Emote argEmote, bool argPlayDefaultSound, int argPriority);
    void PlayEmote(PlayersBubble argBubble, Emote argEmote, float argShowDuration, bool argPlayDefaultSound,
                   int argPriority);
    void AttemptToPlayEndOfRoundExtremeSadEmote(int argNumPips);  // so many have been counted
    void HideAllBubbles();                                        // and show none that was asked for in this frame

    // Beside the cards; from the canvas' middle.
    virtual void SetAllEmotePositions(Vec2 argBottom, Vec2 argTop);

    float emoteShowDuration = 3.0f;
    int endOfRoundExtremeSadPipsCount = 30;  // more than these hurt

private:
    std::map<Emote, std::shared_ptr<const Sprite>> emoteSprites;
};

// One player's bubble: it pops up, stays a while and pops away.
class TessaronPlayerBubble : public Component {
public:
    using EmoteRequest = TessaronPlayerBubblesController::EmoteRequest;
    static constexpr float ANIMATION_POS_OFFSET_PHO = 300.0f, ANIMATION_POS_OFFSET_TAB = 200.0f;  // above its place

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
    bool IsWaiting() const { return pendingEmoteRequest.has_value(); }  // for the next frame
    static void PlayDefaultSoundForEmote(TessaronPlayerBubblesController::Emote argEmote);
    void Hide();
    void SetPosition(Vec2 argPosition);

private:
    const Parts parts;
    std::shared_ptr<KRTTweenSequencer> emoteTweenSequence;  // while one shows
    std::optional<EmoteRequest> pendingEmoteRequest;        // until the next frame
};

// One variant of the bubbles.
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
    std::array<Ref<TessaronPlayerBubble>, 2> playerBubbles;  // by PlayersBubble
};

// "game/player_bubbles"
extern const Template<TessaronPlayerBubblesController> kPlayerBubblesTemplate;

}  // namespace Tessaron
