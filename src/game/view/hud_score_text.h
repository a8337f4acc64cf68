#pragma once

#include "platform/draw/particles.h"
#include "platform/scene/canvas_group.h"
#include "platform/text/label.h"

#include <string_view>

namespace Tessaron {

// A number above the table, such as the board's score after a possible move, or points on their way to a score card. It
// is positioned in world space, and hidden only by its alpha.
class HUDScoreText : public Component {
public:
    struct Parts {
        Ref<Label> textLabel;
        Ref<CanvasGroup> textCanvasGroup;
        Ref<ParticleEffect> starParticles = {}, ringParticles = {};
    };

    explicit HUDScoreText(const Parts& argParts) : parts(argParts) {}

    void SetTextVisibility(bool argVisible) { SetTextCanvasGroupAlpha(argVisible ? 1.0f : 0.0f); }
    void SetTextCanvasGroupAlpha(float argAlpha) { parts.textCanvasGroup->SetAlpha(argAlpha); }
    float GetTextCanvasGroupAlpha() const { return parts.textCanvasGroup->Alpha(); }

    void SetScoreText(std::string_view argText) { parts.textLabel->SetText(argText); }
    void SetLabelFontSize(float argSize);  // also resizes its rectangle
    void SetLabelColor(Color argColor) { parts.textLabel->SetColor(argColor); }
    void SetTextPosition(Vec3 argWorldPoint);  // keeps its z coordinate
    void ShowScoreAtPosition(Vec3 argWorldPoint, std::string_view argText);
    void PlayAllFivesScoringParticles();

    RectNode& GetRectTransform() const { return GetRect(); }
    CanvasGroup& GetTextCanvasGroup() const { return *parts.textCanvasGroup; }
    Label& GetTextLabel() const { return *parts.textLabel; }
    Rect GetTextLabelBounds() const {
        return parts.textLabel->TextBounds();
    }  // around the digits, in the label's space

private:
    Parts parts;
};

}  // namespace Tessaron
