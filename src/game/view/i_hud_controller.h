#pragma once

#include "game/model/player.h"
#include "game/view/hud_score_text.h"
#include "platform/scene/rect_node.h"

#include <vector>

namespace Tessaron {

struct ScoreTextPlayfieldPositionData;

// What the table and its motion ask of the score cards and the numbers around them. The game's screen lives above the
// table and hands them over when it has made them; a table without them shows no numbers.
class IHUDController {
public:
    enum HUDPlayerPosition { Bottom = 0, Top = 1 };  // the human, the opponent

    static inline Ref<IHUDController> instance;

    virtual ~IHUDController() = default;

    // --- Score cards ---
    virtual Rect GetPlayersHUDRect(HUDPlayerPosition argPosition) const = 0;  // its own rectangle, in canvas units
    virtual Vec3 GetPlayerHUDPosition(const Player& argPlayer) const = 0;     // world
    virtual RectNode* GetScoreLabelTransformForPlayer(const Player& argPlayer) const = 0;
    virtual float GetPlayerElementScoreLabelSize() const = 0;
    virtual void SetPlayerScore(const Player& argPlayer, int argScore) = 0;
    virtual void AddToPlayerScore(const Player& argPlayer, int argPoints) = 0;  // to what its card shows
    virtual void SetPlayerScoreTextGold(const Player& argPlayer) = 0;
    virtual void PlayConfettiParticles(const Player& argPlayer) = 0;
    virtual void PlayAllFivesScoringParticles(const Player& argPlayer) = 0;

    // --- Numbers over the table ---
    virtual HUDScoreText* GetScoringAnimationText() const = 0;
    virtual HUDScoreText* GetPrimaryWinningScoreText() const = 0;
    virtual HUDScoreText* GetSubtractionWinningScoreText() const = 0;
    virtual const std::vector<Ref<HUDScoreText>>& GetScoringAssistanceTexts() const = 0;
    virtual const std::vector<Ref<HUDScoreText>>& GetTutorialScoringTexts() const = 0;
    virtual void ResetScoringAnimationText() = 0;
    virtual void ResetWinningScoreTexts() = 0;
    virtual void ResetAllScoringAssistance() = 0;
    virtual void ResetAllTutorialScoringTexts() = 0;

    // The first place where the text covers no other, in the interface's world; it stands there already unless that is
    // the fallback.
    virtual Vec3 GetValidScoringAssistanceCanvasPosition(const ScoreTextPlayfieldPositionData& argData) const = 0;
};

}  // namespace Tessaron
