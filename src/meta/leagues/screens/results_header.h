#pragma once

#include "meta/leagues/screens/leagues_badge.h"
#include "ui/tmp_button.h"

#include <string_view>

namespace QDZ {

// The head of the results, of a round or of a game: the league in which it was played, a title, and arrows between two
// pages where there are any. Without leagues the title stands alone.
//
//   const auto header = LeaguesResultsHeaderTemplate(panel, true);
//   header->Populate({this, [this](bool argIsLeft) { ShowPage(argIsLeft ? 0 : 1); }});
//   header->SetHeaderLabel("You won!");
class QDZLeaguesResultsHeaderView : public Component {
public:
    using ArrowAction = Callback<void(bool)>;  // was it the left one?

    struct Parts {
        Ref<QDZLeaguesBadge> leaguesBadge;
        Ref<Label> leaguesHeaderLabel;  // the league
        Ref<Label> headerLabel;
        Ref<KRTTMPButton> leftArrowButton = {}, rightArrowButton = {};
    };
    explicit QDZLeaguesResultsHeaderView(const Parts& argParts) : parts(argParts) {}

    void Populate(ArrowAction argOnArrowDown = nullptr);  // only the left arrow shows
    void SetHeaderLabel(std::string_view argText) const { parts.headerLabel->SetText(argText); }
    void SetArrowButtonInteraction(bool argWasLeftPressed) const;  // the other one shows

protected:
    void Wake() override;

private:
    const Parts parts;
    ArrowAction onArrowDownAction;
};

// At the head of a popup's panel, 448 of its units high; the badge stands out above the panel's edge.
Ref<QDZLeaguesResultsHeaderView> LeaguesResultsHeaderTemplate(const Build& argPanel, bool argHasArrows);

}  // namespace QDZ
