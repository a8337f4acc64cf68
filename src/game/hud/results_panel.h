#pragma once

#include "game/hud/results_score_box.h"
#include "ui/screen_layout.h"

#include <array>

// Parts that the results of a round and those of a game have in common.
namespace Tessaron {

// The ivory panel, with a league badge on its upper edge. It is centred in the available space, and scaled down if it
// does not fit.
class ResultsPanel : public Component {
public:
    struct Parts {
        Ref<RectNode> panel;
        float scale = 1.0f;  // used if there is enough space
    };

    explicit ResultsPanel(const Parts& argParts) : parts(argParts) {}

protected:
    void Enable() override { RectChanged(); }
    void RectChanged() override;

private:
    const Parts parts;
};

namespace results {

inline constexpr float kEdge = 96.0f;  // margin inside the panel
inline constexpr float kGap = 76.0f;   // between boxes and buttons
inline constexpr float kPortraitWidth = 1830.0f, kLandscapeWidth = 2776.0f;

Build Panel(const Build& argScreen, const KRTLayout& argLayout, Vec2 argSize);
// Shrinks a full-screen popup to leave space at its upper and lower edge.
void LeaveRoom(RectNode& argPopup, float argTop, float argBottom);

Place OnPanel(float argLeft, float argTop, Vec2 argSize);  // from its upper left corner

// The scores of a round, below a line and the headings of their columns. On a wide panel, the boxes are side by side.
struct Scores {
    Ref<ResultsScoreBox> player, opponent;
    std::array<Ref<RectNode>, 2> spots;  // positions of the first and the second box
};
Scores ScoresOfRound(const Build& argPanel, float argWidth, float argTop);

}  // namespace results

}  // namespace Tessaron
