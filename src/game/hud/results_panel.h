#pragma once

#include "game/hud/results_score_box.h"
#include "ui/screen_layout.h"

#include <array>

// What the results of a round and those of a game have in common.
namespace Tessaron {

// The ivory panel, with a league's badge on its upper edge. It stands in the middle of the room that the screen has,
// and shrinks where that is low.
class ResultsPanel : public Component {
public:
    struct Parts {
        Ref<RectNode> panel;
        float scale = 1.0f;  // where there is room
    };

    explicit ResultsPanel(const Parts& argParts) : parts(argParts) {}

protected:
    void Enable() override { RectChanged(); }
    void RectChanged() override;

private:
    const Parts parts;
};

namespace results {

inline constexpr float kEdge = 96.0f;  // of the panel
inline constexpr float kGap = 76.0f;   // between boxes and buttons
inline constexpr float kUprightWidth = 1830.0f, kAcrossWidth = 2776.0f;

Build Panel(const Build& argScreen, const KRTLayout& argLayout, Vec2 argSize);
// A popup that fills the screen keeps out of what lies along its upper and lower edge.
void LeaveRoom(RectNode& argPopup, float argTop, float argBottom);

Place OnPanel(float argLeft, float argTop, Vec2 argSize);  // from its upper left corner

// The scores of a round, below a line and the names of their columns. On a wide panel the boxes stand side by side.
struct Scores {
    Ref<ResultsScoreBox> player, opponent;
    std::array<Ref<RectNode>, 2> spots;  // where the first and the second one lie
    float foot;                          // from the panel's upper edge
};
Scores ScoresOfRound(const Build& argPanel, float argWidth, float argTop);

}  // namespace results

}  // namespace Tessaron
