#include "meta/leagues/screens/hub_next_game.h"

#include "localization/loc_key.h"
#include "meta/leagues/leagues_manager.h"
#include "tween/widget_tweeners.h"

namespace QDZ {

namespace {

constexpr float kFlashIntensity = 0.8f;
constexpr float kFlashCycleSeconds = 1.5f;
constexpr float kFlashFullTime = 0.2f;

}  // namespace

void QDZLeaguesHubNextGameView::Populate(const QDZLeaguesManager& argLeagues, bool argOffersToResume) {
    parts.playerAvatar->SetSprite(argLeagues.GetHumanPlayerParticipantData()->avatar);
    int place = 0;
    for (const Ref<Image>& avatar : parts.leagueOpponents) {
        const LeaguesParticipant opponent = argLeagues.GetActiveLeaguesPlayer(++place);
        avatar->GetNode().SetActive(opponent != nullptr);
        if (opponent) avatar->SetSprite(opponent->avatar);
    }
    offersToResume = argOffersToResume;
    parts.buttonPlay->label->SetText(offersToResume
                                         ? LocStringExtentions::Get(argLeagues.Configuration().nextGameResumeButtonText)
                                         : LocStringExtentions::Get(LocKey::QDZ_PLAY));
    SetIsWaiting(argLeagues, false);
}

void QDZLeaguesHubNextGameView::SetIsWaiting(const QDZLeaguesManager& argLeagues, bool argIsWaiting) {
    const QDZLeaguesConfiguration& texts = argLeagues.Configuration();
    parts.leagueGameStatusLabel->SetText(LocStringExtentions::Get(argIsWaiting     ? texts.nextGameWaitingStatusText
                                                                  : offersToResume ? texts.nextGameResumeStatusText
                                                                                   : texts.nextGameReadyStatusText));
    parts.buttonPlay->SetInteractable(!argIsWaiting);
    Pose(argIsWaiting ? 0.0f : 1.0f);
}

KRTTweenerPtr QDZLeaguesHubNextGameView::EntryTween(float argDelay, Action argOnBegin, Action argThen) {
    const auto tweener = KRTEngineAnimationTweener::Create(parts.contentAnimationComponent.Get(),
                                                           parts.contentInAnimation, parts.contentInAnimation->Length(),
                                                           argDelay, KRTTweenEasing::CubeOut, std::move(argThen));
    tweener->onTweenBegan.Add(std::move(argOnBegin));
    return tweener;
}

void QDZLeaguesHubNextGameView::Pose(float argProgress) const {
    parts.contentInAnimation->Pose(parts.contentAnimationComponent->GetNode(),
                                   parts.contentInAnimation->Length() * argProgress);
}

void QDZLeaguesHubNextGameView::SetFlashing(bool argIsFlashing) const {
    parts.nextDealFlasher->SetFlashing(argIsFlashing, kFlashIntensity, kFlashCycleSeconds, kFlashFullTime, true);
}

}  // namespace QDZ
