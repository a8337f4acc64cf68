#include "meta/leagues/screens/results_header.h"

#include "meta/leagues/leagues_manager.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

constexpr float kBadge = 380.0f;
constexpr float kBadgeMiddle = -20.0f;  // measured down from the panel's upper edge, like the next ones
constexpr float kLeagueMiddle = 244.0f, kTitleMiddle = 364.0f, kArrowMiddle = 320.0f;
constexpr float kArrowFromSide = 96.0f;
constexpr float kTitleWidth = 1600.0f, kTitleBetweenArrows = 1100.0f;

Place At(float argMiddle, Vec2 argSize, float argAcross = 0.0f) {
    return Pinned(Pin::Top, argSize, {argAcross, argMiddle - argSize.y / 2.0f});
}

}  // namespace

void QDZLeaguesResultsHeaderView::Wake() {
    if (!parts.leftArrowButton || !parts.rightArrowButton) return;
    Listen(parts.leftArrowButton->onClick, [this] { ControllerSwitchPage(true); });
    Listen(parts.rightArrowButton->onClick, [this] { ControllerSwitchPage(false); });
}

void QDZLeaguesResultsHeaderView::Populate(ArrowAction argOnArrowDown) {
    onArrowDownAction = std::move(argOnArrowDown);
    const QDZLeaguesManager* leagues =
        QDZLeaguesManager::IsLeaguesEnabled() ? QDZLeaguesManager::instance.Get() : nullptr;
    const bool isLeaguesDeal = leagues && leagues->IsCurrentDealLeaguesGame();
    parts.leaguesBadge->GetNode().SetActive(isLeaguesDeal);
    parts.leaguesHeaderLabel->GetNode().SetActive(isLeaguesDeal);
    if (isLeaguesDeal) {
        const QDZLeaguesTierDefinition& tier = leagues->GetTier(leagues->GetLastSeenLeagueTier());
        parts.leaguesBadge->SetUpLeagueBadgeIcon(tier);
        parts.leaguesHeaderLabel->SetText(LocStringExtentions::Get(tier.tierTitle));
    }
    SetArrowButtonInteraction(false);
}

void QDZLeaguesResultsHeaderView::SetArrowButtonInteraction(bool argWasLeftPressed) const {
    if (!parts.leftArrowButton || !parts.rightArrowButton) return;
    parts.leftArrowButton->GetNode().SetActive(!argWasLeftPressed);
    parts.rightArrowButton->GetNode().SetActive(argWasLeftPressed);
}

Ref<QDZLeaguesResultsHeaderView> LeaguesResultsHeaderTemplate(const Build& argPanel, bool argHasArrows) {
    const float width = argHasArrows ? kTitleBetweenArrows : kTitleWidth;
    const Build root = argPanel.Add("header", Strip(Edge::Top, 448.0f));
    const auto badge = LeaguesBadgeTemplate(root, At(kBadgeMiddle, {kBadge, kBadge}));
    const auto league = root.Text("league", At(kLeagueMiddle, {width, 100.0f}), kit::Text({}, kit::kSoftInk));
    auto titleText = kit::Title();
    titleText.wraps = false;
    titleText.smallestSize = kit::kTitleSize * 0.7f;
    const auto title = root.Text("title", At(kTitleMiddle, {width, 168.0f}), titleText);
    QDZLeaguesResultsHeaderView::Parts parts{.leaguesBadge = badge, .leaguesHeaderLabel = league, .headerLabel = title};
    if (argHasArrows) {
        const auto arrow = [&](const char* argName, Pin argCorner, const char* argPicture) {
            const Vec2 inwards{kArrowFromSide, kArrowMiddle - kit::kDiscSize / 2.0f};
            return kit::DiscButton(root, argName, Pinned(argCorner, {kit::kDiscSize, kit::kDiscSize}, inwards),
                                   argPicture);
        };
        parts.leftArrowButton = arrow("left", Pin::TopLeft, "disc_back");
        parts.rightArrowButton = arrow("right", Pin::TopRight, "disc_next");
    }
    return root.Attach<QDZLeaguesResultsHeaderView>(parts);
}

}  // namespace QDZ
