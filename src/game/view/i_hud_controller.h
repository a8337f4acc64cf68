#pragma once

#include "game/model/player.h"
#include "game/view/hud_score_text.h"
#include "platform/scene/rect_node.h"

#include <vector>

namespace Tessaron {

struct ScoreTextPlayfieldPositionData;

// Gives the table and its animations access to the score cards and the numbers around them. The game's screens set
// `instance` when they are created. Without it, the table shows no numbers.
class IHUDController {
public:
    enum HUDPlayerPosition { Bottom = 0, Top = 1 };  // the human, the opponent

    static inline Ref<IHUDController> instance;

    virtual ~IHUDController() = default;

    // --- Score cards ---
    virtual Rect GetPlayersHUDRect(HUDPlayerPosition argPosition) const = 0;  // the local rectangle, in canvas units
    virtual Vec3 GetPlayerHUDPosition(const Player& argPlayer) const = 0;     // in world space
    virtual RectNode* GetScoreLabelTransformForPlayer(const Player& argPlayer) const = 0;
    virtual float GetPlayerElementScoreLabelSize() const = 0;
    virtual void SetPlayerScore(const Player& argPlayer, int argScore) = 0;
    virtual void AddToPlayerScore(const Player& argPlayer, int argPoints) = 0;  // to the score shown on the card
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

    // Moves the text to the first possible place where it covers no other text, and returns this place in the
    // interface's world space. If there is none, returns the fallback position and does not move the text.
    virtual Vec3 GetValidScoringAssistanceCanvasPosition(const ScoreTextPlayfieldPositionData& argData) const = 0;
};

}  // namespace Tessaron
