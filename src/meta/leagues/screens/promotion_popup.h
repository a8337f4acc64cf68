#pragma once

#include "meta/leagues/screens/leagues_badge.h"
#include "platform/draw/particles.h"
#include "platform/scene/template.h"
#include "ui/popup.h"
#include "ui/tmp_button.h"

namespace QDZ {

class QDZLeaguesPromotionElement : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<QDZLeaguesBadge> leaguesBadge;
        Ref<Label> newTierLabel, leagueInfoLabel;
        std::vector<Ref<ParticleEffect>> confettiParticles;
        Ref<KRTTMPButton> nextButton;
    };
    explicit QDZLeaguesPromotionElement(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    const Parts parts;
};

// Celebrates the league that the player has reached.
class QDZLeaguesPromotionController : public KRTPopup<QDZLeaguesPromotionElement> {
public:
    explicit QDZLeaguesPromotionController(Parts argParts) : KRTPopup(std::move(argParts), {.closesByDimmer = true}) {}

    void ViewWillBeShown() override;

    Action onLeaving;  // called once, when the popup starts to close

    void ViewWillBeDismissed() override { std::exchange(onLeaving, nullptr)(); }

protected:
    void SetUpElements(QDZLeaguesPromotionElement& argElement) override;
};

extern const Template<QDZLeaguesPromotionController> kLeaguesPromotionTemplate;

}  // namespace QDZ
