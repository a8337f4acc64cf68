#include "meta/leagues/screens/leagues_ui_manager.h"

#include "meta/leagues/leagues_manager.h"
#include "meta/leagues/screens/leagues_info.h"
#include "ui/ui_manager.h"

namespace QDZ {

namespace {

KRTUIManager& UI() {
    return *KRTUIManager::instance;
}

}  // namespace

void QDZLeaguesUIManager::InitUI() {
    if (leaguesHubController) return;
    leaguesHubController = UI().InstantiateMultiLayoutUI(kLeaguesHubTemplate);
    leaguesPointsTallyBadge = PointsTallyBadgeTemplate(Build(UI().GetUiRoot()));
    UI().onLayoutChanged.Resubscribe({this, &QDZLeaguesUIManager::HandleLayoutChanged});
}

// --- The hub ---

void QDZLeaguesUIManager::ShowPointsTally(const Image& argOrigin, int argPoints) {
    if (!leaguesPointsTallyBadge) return;
    leaguesPointsTallyBadge->InitiateBadgeTransitionWithOriginImage(&argOrigin);
    leaguesPointsTallyBadge->SetPointsTallyBadgePoints(argPoints);
}

void QDZLeaguesUIManager::ShowLeaguesHubUI(bool argEndGameFlowAnimations) {
    if (!leaguesHubController || UI().IsViewDisplayed(leaguesHubController.Get())) return;
    QDZLeaguesManager& leagues = *QDZLeaguesManager::instance;
    RefreshHubUI(false, argEndGameFlowAnimations);
    UI().ShowView(leaguesHubController, {.onShown = {this, [&leagues, argEndGameFlowAnimations] {
                                                         if (!argEndGameFlowAnimations)
                                                             leagues.ShowLeaguesInfoPopupIfNeeded();
                                                     }}});
    leagues.LogLeaguesHubUIShown();
    leagues.PlayAudio(LeaguesAudioType::HubWindowAppear);
    if (!argEndGameFlowAnimations) return leagues.CheckForMissedPromotionFlow();
    leaguesHubController->HandleEndGameLeaguesHubAnimation(*leaguesPointsTallyBadge);
    leaguesPointsTallyBadge->ForcePointsTallyBadgeToTop();
}

void QDZLeaguesUIManager::RefreshHubUI(bool argShouldScrollToPlayer, bool argNeedsToPlayRankAnimation) {
    if (leaguesHubController) leaguesHubController->RefreshHub(argShouldScrollToPlayer, argNeedsToPlayRankAnimation);
}

void QDZLeaguesUIManager::UpdateLeaguesAvatarUINickname(const std::string&) {
    if (leaguesHubController) leaguesHubController->UpdatePlayersNicknameInHubs();
}

// --- Popups ---

void QDZLeaguesUIManager::ShowLeaguesInfoPopup() {
    UI().ShowView(UI().InstantiateMultiLayoutUI(kLeaguesInfoTemplate));
    QDZLeaguesManager::instance->LogLeaguesFTUEShown();
}

void QDZLeaguesUIManager::ShowLeaguesPromotedPopup() {
    if (leaguesPromotedController) leaguesPromotedController->GetNode().Destroy();
    QDZLeaguesManager::instance->LogLeaguesPromoted();
    leaguesPromotedController = UI().InstantiateMultiLayoutUI(kLeaguesPromotionTemplate);
    leaguesPromotedController->onLeaving = {this, &QDZLeaguesUIManager::HandlePromotionSeen};
    UI().SetBackgroundDimmerColor({0.0f, 0.0f, 0.0f, 0.9f});  // so dark that the old badge is invisible
    UI().ShowView(leaguesPromotedController);
}

// Until now, the hub may have shown the previous league.
void QDZLeaguesUIManager::HandlePromotionSeen() {
    UI().ResetBackgroundDimmerColor();
    RefreshHubUI(true, false);
    if (UI().IsViewDisplayed(leaguesHubController.Get())) leaguesHubController->SetupCurrentLayoutNextGameAnimation();
}

}  // namespace QDZ
