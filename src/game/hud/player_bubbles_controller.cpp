#include "game/hud/player_bubbles_controller.h"

#include "app/app_screen_manager.h"
#include "app/timer_manager.h"
#include "game/managers/game_audio_manager.h"
#include "game/managers/user_settings.h"
#include "platform/draw/sprite.h"
#include "tween/value_tweeners.h"

#include <limits>

namespace Tessaron {

// --- Controller ---

void TessaronPlayerBubblesController::Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) {
    KRTMultiLayoutUI::Init(argCurrentLayout, argSupportedLayouts);
    instance = this;
    for (const auto& [emote, picture] :
         {std::pair(Emote::Happy, "happy"), std::pair(Emote::ExtremeHappy, "extreme_happy"),
          std::pair(Emote::Sad, "sad"), std::pair(Emote::ExtremeSad, "extreme_sad"),
          std::pair(Emote::Frustrated, "frustrated"), std::pair(Emote::Mad, "mad"),
          std::pair(Emote::Worried, "worried"), std::pair(Emote::Relief, "relief"), std::pair(Emote::Sly, "sly"),
          std::pair(Emote::Sorry, "sorry"), std::pair(Emote::Pass, "pass")}) {
        emoteSprites[emote] = pictures::Find("reaction_" + std::string(picture));
    }
    ForEachLayout([](TessaronPlayerBubblesElement& argElements) { argElements.Init(); });
}

void TessaronPlayerBubblesController::PlayEmote(PlayersBubble argBubble, Emote argEmote, bool argPlayDefaultSound,
                                                int argPriority) {
    if (!TessaronUserSettings::instance.isShowReactionsEnabled) return;
    PlayEmote(argBubble, argEmote, emoteShowDuration, argPlayDefaultSound, argPriority);
}

void TessaronPlayerBubblesController::PlayEmote(PlayersBubble argBubble, Emote argEmote, float argShowDuration,
                                                bool argPlayDefaultSound, int argPriority) {
    CurrentlyDisplayedElement()->PlayEmote(
        argBubble, {argEmote, emoteSprites[argEmote], argShowDuration, argPlayDefaultSound, argPriority});
}

void TessaronPlayerBubblesController::AttemptToPlayEndOfRoundExtremeSadEmote(int argNumPips) {
    if (argNumPips > endOfRoundExtremeSadPipsCount)
        PlayEmote(PlayersBubble::TopPlayer, Emote::ExtremeSad, true, std::numeric_limits<int>::min());
}

void TessaronPlayerBubblesController::HideAllBubbles() {
    ForEachLayout([](TessaronPlayerBubblesElement& argElements) { argElements.HideAllBubbles(); });
}

void TessaronPlayerBubblesController::SetAllEmotePositions(Vec2 argBottom, Vec2 argTop) {
    ForEachLayout(
        [&](TessaronPlayerBubblesElement& argElements) { argElements.SetAllEmoteBoxPositions(argBottom, argTop); });
}

// --- One layout ---

void TessaronPlayerBubblesElement::Init() {
    playerBubbles = {parts.bottomPlayerBubblePrefab.Instantiate(GetNode()),
                     parts.topPlayerBubblePrefab.Instantiate(GetNode())};
    for (const Ref<TessaronPlayerBubble>& bubble : playerBubbles) bubble->Hide();
}

void TessaronPlayerBubblesElement::PlayEmote(TessaronPlayerBubblesController::PlayersBubble argBubble,
                                             const TessaronPlayerBubblesController::EmoteRequest& argRequest) {
    Bubble(argBubble).PlayEmote(argRequest);
}

void TessaronPlayerBubblesElement::HideAllBubbles() {
    for (const Ref<TessaronPlayerBubble>& bubble : playerBubbles) bubble->CancelCurrentEmote(false);
}

void TessaronPlayerBubblesElement::SetAllEmoteBoxPositions(Vec2 argBottom, Vec2 argTop) {
    playerBubbles.front()->SetPosition(argBottom);
    playerBubbles.back()->SetPosition(argTop);
}

// --- One bubble ---

TessaronPlayerBubble::TessaronPlayerBubble(Parts argParts) : parts(std::move(argParts)) {
    parts.emoteAnimation->AddClip(parts.inAnim);
    parts.emoteAnimation->AddClip(parts.outAnim);
}

void TessaronPlayerBubble::PlayEmote(const EmoteRequest& argRequest) {
    if (IsAnimationPlaying()) return;
    if (pendingEmoteRequest && pendingEmoteRequest->priority >= argRequest.priority) return;
    pendingEmoteRequest = argRequest;
    std::make_shared<KRTFrameTimer>(
        1, KRTTimerBase::OnTimerCompleteCallback(this, [this](KRTTimerBase&) { PlayQueuedEmote(); }))
        ->Start();
}

void TessaronPlayerBubble::PlayQueuedEmote() {
    if (!pendingEmoteRequest) return;
    const EmoteRequest request = *std::exchange(pendingEmoteRequest, std::nullopt);
    CancelCurrentEmote(false);
    parts.emoteImage->SetSprite(request.sprite);
    GetNode().SetActive(true);
    parts.emoteAnimation->PlayAfterCurrent(parts.inAnim->Name());

    const float shownUntil = parts.inAnim->Length() + request.duration;
    emoteTweenSequence = std::make_shared<KRTTweenSequencer>();
    emoteTweenSequence->AddTweener(KRTGenericTweener::CreateTimer(
        shownUntil, {this, [this] { parts.emoteAnimation->PlayAfterCurrent(parts.outAnim->Name()); }}));
    emoteTweenSequence->AddTweener(
        KRTGenericTweener::CreateTimer(shownUntil + parts.outAnim->Length(), {this, [this] {
                                                                                  Hide();
                                                                                  emoteTweenSequence = nullptr;
                                                                              }}));
    const std::shared_ptr<KRTTweenSequencer> starting = emoteTweenSequence;
    starting->StartSequence();
    if (request.playDefaultSound) PlayDefaultSoundForEmote(request.emote);
}

void TessaronPlayerBubble::CancelCurrentEmote(bool argIsUndoCancel) {
    pendingEmoteRequest.reset();
    if (!emoteTweenSequence) return;
    std::exchange(emoteTweenSequence, nullptr)->CancelSequence(argIsUndoCancel, false);
    parts.emoteAnimation->Stop();
    Hide();
}

void TessaronPlayerBubble::Hide() {
    GetNode().SetActive(false);
}

void TessaronPlayerBubble::SetPosition(Vec2 argPosition) {
    const KRTAppScreenManager* screen = KRTAppScreenManager::instance.Get();
    const float above = screen && screen->IsTablet() ? ANIMATION_POS_OFFSET_TAB : ANIMATION_POS_OFFSET_PHO;
    GetRect().SetAnchoredPosition(argPosition + Vec2{0.0f, above});
}

void TessaronPlayerBubble::PlayDefaultSoundForEmote(TessaronPlayerBubblesController::Emote argEmote) {
    using Emote = TessaronPlayerBubblesController::Emote;
    using Sounds = TessaronAudioHooks;
    const auto play = [](auto argSound) { TessaronAudioManager::Play(argSound); };
    switch (argEmote) {
        case Emote::Happy:
            return play(&Sounds::happyEmote);
        case Emote::ExtremeHappy:
            return play(&Sounds::extremeHappyEmote);
        case Emote::ExtremeSad:
            return play(&Sounds::extremeSadEmote);
        case Emote::Frustrated:
            return play(&Sounds::frustratedEmote);
        case Emote::Mad:
            return play(&Sounds::madEmote);
        case Emote::Worried:
            return play(&Sounds::worriedEmote);
        case Emote::Relief:
            return play(&Sounds::reliefEmote);
        case Emote::Sly:
            return play(&Sounds::slyEmote);
        case Emote::Sorry:
            return play(&Sounds::sorryEmote);
        case Emote::Sad:
        case Emote::Pass:
            return play(&Sounds::sadEmotes);
    }
}

}  // namespace Tessaron
