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
        Sliced,  // corners keep their size, but shrink if the rectangle is too small for them
        Tiled,   // repeated at its own size from the lower left, within its borders
        Filled,  // stretched, but only partly visible
    };
    enum class Fill {
        FromLeft,
        FromRight,
        FromBottom,
        FromTop,
        Clockwise,         // from 12 o'clock
        CounterClockwise,  // likewise
    };

    // For templates: panel.Put<Image>("crown", Center({96, 96}), {.sprite = "crown"}).
    struct Parts {
        Picture sprite = {};
        Color color = {};
        std::optional<Kind> kind = {};  // by default Sliced if the sprite has borders, otherwise Simple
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
    bool preservesAspect = false;  // fitted into the centre of the rectangle; only for Simple and Filled
    bool drawsCenter = true;       // only for Sliced and Tiled

    const std::shared_ptr<const Sprite>& GetSprite() const { return sprite; }
    void SetSprite(std::shared_ptr<const Sprite> argSprite);
    void ShowOrHide(std::shared_ptr<const Sprite> argSprite);  // deactivates its node if argSprite is null
    // Shown instead of the sprite while it is set. Buttons use it to show their states.
    const std::shared_ptr<const Sprite>& GetOverrideSprite() const { return overrideSprite; }
    void SetOverrideSprite(std::shared_ptr<const Sprite> argSprite) { overrideSprite = std::move(argSprite); }
    const std::shared_ptr<const Sprite>& ShownSprite() const { return overrideSprite ? overrideSprite : sprite; }

    void UseSpriteSize();  // gives the rectangle the sprite's own size

    void Draw(DrawList& argList, Color argColor) override;

    // For layout groups. The sprite's size is preferred; the minimum is 0, or the size of the borders for Sliced.
    LayoutSize Measure(Axis argAxis) const override;

private:
    void DrawFilled(DrawList& argList, const Texture* argTexture, const Rect& argPlace, const Rect& argUv,
                    Color argColor) const;
    static bool HasBorders(const Sprite* argSprite) { return argSprite && argSprite->borders != Edges(); }

    std::shared_ptr<const Sprite> sprite;
    std::shared_ptr<const Sprite> overrideSprite;
};

}  // namespace engine
