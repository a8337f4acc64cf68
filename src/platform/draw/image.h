#pragma once

#include "platform/draw/graphic.h"
#include "platform/draw/sprite.h"
#include "platform/scene/layout.h"

#include <memory>
#include <optional>

namespace engine {

// Shows a sprite in its node's rectangle; without one, the plain colour.
class Image : public Graphic, public LayoutSource {
public:
    enum class Kind {
        Simple,  // stretched
        Sliced,  // corners keep their size; they shrink when the rectangle is smaller than both
        Tiled,   // repeated from the lower left at its own size, the borders around it
        Filled,  // stretched, but only a part of it shows
    };
    enum class Fill {
        FromLeft,
        FromRight,
        FromBottom,
        FromTop,
        Clockwise,         // from noon
        CounterClockwise,  // likewise
    };

    // For templates: panel.Put<Image>("crown", Center({96, 96}), {.sprite = "crown"}).
    struct Parts {
        Picture sprite = {};
        Color color = {};
        std::optional<Kind> kind = {};  // none given: sliced where the sprite has borders
        bool preservesAspect = false;
        bool catchesTouches = true;
        Fill fill = Fill::FromLeft;
        float fillAmount = 1.0f;
    };

    Image() = default;
    explicit Image(const Parts& argParts)
        : kind(argParts.kind.value_or(HasBorders(argParts.sprite.sprite.get()) ? Kind::Sliced : Kind::Simple)),
          fill(argParts.fill),
          fillAmount(argParts.fillAmount),
          preservesAspect(argParts.preservesAspect),
          sprite(argParts.sprite.sprite) {
        SetColor(argParts.color);
        catchesTouches = argParts.catchesTouches;
    }
    explicit Image(std::shared_ptr<const Sprite> argSprite, Kind argKind = Kind::Simple)
        : kind(argKind), sprite(std::move(argSprite)) {}

    Kind kind = Kind::Simple;
    Fill fill = Fill::FromLeft;
    float fillAmount = 1.0f;       // 0 to 1
    bool preservesAspect = false;  // fits into the middle of the rectangle instead; simple and filled ones
    bool drawsCenter = true;       // sliced and tiled ones

    const std::shared_ptr<const Sprite>& GetSprite() const { return sprite; }
    void SetSprite(std::shared_ptr<const Sprite> argSprite);
    void ShowOrHide(std::shared_ptr<const Sprite> argSprite);  // its node is off where there is no sprite
    // Shown instead of the sprite as long as it is set: a button's states.
    const std::shared_ptr<const Sprite>& GetOverrideSprite() const { return overrideSprite; }
    void SetOverrideSprite(std::shared_ptr<const Sprite> argSprite) { overrideSprite = std::move(argSprite); }
    const std::shared_ptr<const Sprite>& ShownSprite() const { return overrideSprite ? overrideSprite : sprite; }

    void TakeSpriteSize();  // gives the rectangle the sprite's own size

    void Draw(DrawList& argList, Color argColor) override;

    // In a group: the sprite's size, of which sliced ones can do with their borders.
    LayoutSize Measure(Axis argAxis) const override;

private:
    void DrawFilled(DrawList& argList, const Texture* argTexture, const Rect& argPlace, const Rect& argUv,
                    Color argColor) const;
    static bool HasBorders(const Sprite* argSprite) { return argSprite && argSprite->borders != Edges(); }

    std::shared_ptr<const Sprite> sprite;
    std::shared_ptr<const Sprite> overrideSprite;
};

}  // namespace engine
