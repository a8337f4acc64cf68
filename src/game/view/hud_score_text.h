#pragma once

#include "platform/draw/particles.h"
#include "platform/scene/canvas_group.h"
#include "platform/text/label.h"

#include <string_view>

namespace Tessaron {

// A number over the table: what a move would count, points on their way to a card. It is moved in world space, and
// hidden by its alpha alone.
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
    void SetLabelFontSize(float argSize);  // its rectangle grows with it
    void SetLabelColor(Color argColor) { parts.textLabel->SetColor(argColor); }
    void SetTextPosition(Vec3 argWorldPoint);  // keeps its depth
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
