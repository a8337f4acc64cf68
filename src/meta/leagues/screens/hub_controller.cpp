#include "meta/leagues/screens/hub_controller.h"

#include "app/input_manager.h"
#include "audio/feature_audio_manager.h"
#include "meta/leagues/leagues_manager.h"
#include "ui/ui_manager.h"

#include <utility>

namespace QDZ {

namespace {

QDZLeaguesManager& Leagues() {
    return *QDZLeaguesManager::instance;
}

void PlayTap() {
    if (const QDZAudioManager* audio = QDZAudioManager::qdzInstance.Get())
        audio->QdzAudioHooks().defaultButtonTapSound.Play();
}

}  // namespace

void QDZLeaguesHubController::Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) {
    KRTPopup::Init(argCurrentLayout, argSupportedLayouts);
    GetNode().SetActive(false);
    if (KRTInputManager* input = KRTInputManager::instance.Get()) {
        // Ignores the tap that closes a promotion above the hub, and the second half of a double click.
        Listen(input->onTouchStarted, [this](Vec2) {
            isTouchedWhileAnimating = !KRTInputManager::IsCurrentTouchARepeatedClick() &&
                                      KRTUIManager::instance->GetTopmostUI() == this &&
                                      CurrentlyDisplayedElement()->IsAnimating();
        });
        Listen(input->onTouchEnded, &QDZLeaguesHubController::HandleTouchEnded);
    }
}

void QDZLeaguesHubController::SetUpElements(QDZLeaguesHubElements& argElements) {
    const QDZLeaguesHubElements::Parts& parts = argElements.parts;
    Listen(parts.buttonClose->onClick, &QDZLeaguesHubController::Close);
    Listen(parts.buttonHelp->onClick, [] {
        PlayTap();
        Leagues().uiManager->ShowLeaguesInfoPopup();
    });
    Listen(parts.nextGame->parts.buttonPlay->onClick, &QDZLeaguesHubController::PlayNextGame);
    Listen(parts.leaderboard->PlayerRow().parts.editButton->onClick, [] {
        PlayTap();
        Leagues().ShowAvatarSelectorView();
    });
}

void QDZLeaguesHubController::RefreshHub(bool argShouldScrollToPlayer, bool argNeedsToPlayRankAnimation) {
    if (!KRTUIManager::instance->IsViewDisplayed(this)) offersToResume = Leagues().IsLeaguesGameActive();
    ForEachLayout([&](QDZLeaguesHubElements& argElements) {
        argElements.Refresh(Leagues(), argNeedsToPlayRankAnimation, offersToResume);
        if (argShouldScrollToPlayer) argElements.parts.leaderboard->ScrollToPlayer(Leagues());
    });
}

void QDZLeaguesHubController::UpdatePlayersNicknameInHubs() const {
    ForEachLayout([](QDZLeaguesHubElements& argElements) { argElements.parts.leaderboard->PlayerRow().ShowName(); });
}

// --- Leaving ---

void QDZLeaguesHubController::Close() {
    if (Leave()) PlayTap();
}

void QDZLeaguesHubController::PlayNextGame() {
    if (!Leave()) return;
    PlayTap();
    offersToResume ? Leagues().ResumeGame() : Leagues().DealNextLeaguesGame();
}

bool QDZLeaguesHubController::Leave() {
    if (!Dismiss()) return false;
    if (offersToResume) return true;  // if that game has ended since, its points are still to be shown
    Leagues().UpdatePreviousPoints();
    Leagues().UpdatePreviousRanks();
    Leagues().RefreshIsPromoting();
    return true;
}

// --- After a game ---

void QDZLeaguesHubController::HandleEndGameLeaguesHubAnimation(QDZLeaguesPointsTallyBadge& argBadge) {
    pointsBadge = &argBadge;
    CurrentlyDisplayedElement()->HandleEndGameLeaguesHubAnimation(Leagues(), argBadge);
}

void QDZLeaguesHubController::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    const QDZLeaguesHubElements* shown = CurrentlyDisplayedElement();
    const bool wasAnimating = shown && shown->IsAnimating();
    if (wasAnimating) EndAnimations();
    KRTPopup::HandleLayoutChanged(argCurrentLayout);
    if (!IsActiveAndEnabled()) return;
    wasAnimating ? SkipToFinalState() : RefreshHub(true, false);
}

// A tap skips the animations.
void QDZLeaguesHubController::HandleTouchEnded(Vec2) {
    if (!std::exchange(isTouchedWhileAnimating, false) || !IsActiveAndEnabled()) return;
    if (KRTInputManager::instance->IsCurrentTouchADrag() || !CurrentlyDisplayedElement()->IsAnimating()) return;
    EndAnimations();
    SkipToFinalState();
}

// Also shows what would have followed the animation: the promotion, or the explanation of the leagues.
void QDZLeaguesHubController::SkipToFinalState() {
    RefreshHub(true, false);
    Leagues().CheckForMissedPromotionFlow();
    if (KRTUIManager::instance->GetTopDisplayedView() == this) Leagues().ShowLeaguesInfoPopupIfNeeded();
}

void QDZLeaguesHubController::EndAnimations() const {
    if (pointsBadge) pointsBadge->CancelTransitionAnimation();
    ForEachLayout([](QDZLeaguesHubElements& argElements) { argElements.CancelAllLeaderboardHubAnimations(); });
}

// --- Showing and closing ---

void QDZLeaguesHubController::ViewWillBeShown() {
    ForEachLayout([](QDZLeaguesHubElements& argElements) { argElements.parts.leaderboard->ScrollToPlayer(Leagues()); });
}

void QDZLeaguesHubController::ViewWillBeDismissed() {
    EndAnimations();
}

void QDZLeaguesHubController::ViewWasDismissed() {
    SetFlashing(false);
    KRTPopup::ViewWasDismissed();
}

void QDZLeaguesHubController::SetFlashing(bool argIsFlashing) const {
    ForEachLayout([&](QDZLeaguesHubElements& argElements) { argElements.parts.nextGame->SetFlashing(argIsFlashing); });
}

}  // namespace QDZ
