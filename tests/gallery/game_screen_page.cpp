#include "gallery/gallery.h"

#include "game/hud/particles.h"
#include "game/hud/ui_manager.h"
#include "ui/kit.h"

// The score cards by themselves: tap one to let that player play, the number in it to score.

namespace {

using namespace Tessaron;

const gallery::Page kScoreCards("score_cards", [](Build argAt) {
    const Ref<HUDController> hud = kHUDTemplate.Instantiate(argAt.GetNode());
    const KRTLayout layout{KRTLayout::Phone, KRTLayout::Portrait};
    hud->Init(layout, layout);
    hud->SetPlayerElementsEnabled(true);
    hud->SetPassButtonEnabled(true);
    const HUDElements& shown = *hud->CurrentlyDisplayedElement();
    const char* avatars[] = {"avatar_tomas", "avatar_marta"};
    for (const auto position : {HUDElements::Bottom, HUDElements::Top}) {
        HUDPlayerElements& card = *shown.GetPlayerElements(position);
        card.SetAvatarImage(pictures::Find(avatars[position]));
        card.SetScore(position == HUDElements::Bottom ? 85 : 70);
        card.SetHighlightEnabled(position == HUDElements::Bottom);
        card.GetRect().SetAnchoredPosition({0.0f, position == HUDElements::Bottom ? -400.0f : 400.0f});
        card.PlayAllFivesScoringParticles();
        if (position == HUDElements::Top) card.PlayConfettiParticles();
    }
});

}  // namespace
