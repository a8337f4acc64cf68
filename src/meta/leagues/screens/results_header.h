#pragma once

#include "meta/leagues/screens/leagues_badge.h"
#include "ui/tmp_button.h"

#include <string_view>

namespace QDZ {

// The header of the results of a round or a game: the league, a title, and optional arrows to switch between two pages.
// The league is only shown for leagues games.
//
//   const auto header = LeaguesResultsHeaderTemplate(panel, true);
//   header->Populate({this, [this](bool argIsLeft) { ShowPage(argIsLeft ? 0 : 1); }});
//   header->SetHeaderLabel("You won!");
class QDZLeaguesResultsHeaderView : public Component {
public:
    using ArrowAction = Callback<void(bool)>;  // true for the left arrow

    struct Parts {
        Ref<QDZLeaguesBadge> leaguesBadge;
        Ref<Label> leaguesHeaderLabel;  // name of the league
        Ref<Label> headerLabel;
        Ref<KRTTMPButton> leftArrowButton = {}, rightArrowButton = {};
    };
    explicit QDZLeaguesResultsHeaderView(const Parts& argParts) : parts(argParts) {}

    void Populate(ArrowAction argOnArrowDown = nullptr);  // shows only the left arrow
    void SetHeaderLabel(std::string_view argText) const { parts.headerLabel->SetText(argText); }
    void SetArrowButtonInteraction(bool argWasLeftPressed) const;  // shows only the other arrow
    // Does the same as a click on an arrow.
    void ControllerSwitchPage(bool argIsLeftPressed) const { onArrowDownAction(argIsLeftPressed); }

protected:
    void Wake() override;

private:
    const Parts parts;
    ArrowAction onArrowDownAction;
};

// Adds the header to a popup's panel, 448 units high. The badge extends beyond the panel's upper edge.
Ref<QDZLeaguesResultsHeaderView> LeaguesResultsHeaderTemplate(const Build& argPanel, bool argHasArrows);

}  // namespace QDZ
