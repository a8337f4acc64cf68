#pragma once

#include "platform/base/listeners.h"
#include "platform/draw/mesh_renderer.h"
#include "platform/scene/camera.h"
#include "platform/scene/rect_node.h"

#include <optional>

namespace KRT {

// Scales its node to fit into the parent, and keeps the aspect ratio.
class KRTAspectRatioScaler : public UpdatedComponent {
protected:
    void Enable() override;
    void Update() override;

private:
    Vec2 initialSize;  // when it was enabled
};

// Keeps the panel of a popup on the screen, whatever the length of its texts and the size of the window. A panel that
// is too large is scaled down. It is in the middle of its parent, moved up by `rise` as far as there is room.
class KRTPanelFit : public Component {
public:
    struct Parts {
        float scale = 1.0f;  // if there is enough room
        float lip = 0.0f;    // added by its picture at the right and at the bottom
        float rise = 0.0f;   // distance above the middle, before scaling
    };

    explicit KRTPanelFit(const Parts& argParts) : parts(argParts) { SetUpdatesEnabled(true); }

    // Sets the width of the panel, which is reduced if the screen is too narrow.
    void SetPreferredWidth(float argWidth) { preferredWidth = argWidth; }
    // Keeps this height at the top free, because something else covers it.
    void ReserveTop(float argHeight) { reservedTop = argHeight; }

protected:
    void Enable() override { Fit(); }
    void LateUpdate() override { Fit(); }  // the height depends on texts, which may change at any time

private:
    void Fit();

    const Parts parts;
    float preferredWidth = 0.0f, reservedTop = 0.0f;
};

// Scales a world object in the UI with the rectangle on its node.
class KRTRectScaledWorldSpaceObject : public Component {
public:
    struct Parts {
        Vec2 referenceSize{100.0f, 100.0f};  // size at which the scale is 1
        bool forceUniformScale = false;      // uses the smaller scale for both axes
    };

    explicit KRTRectScaledWorldSpaceObject(const Parts& argParts) : parts(argParts) {}

protected:
    void RectChanged() override;

private:
    Parts parts;
};

// Moves a world object to a position on the screen whenever it is enabled.
class KRTAnchorWorldObjectToScreen : public Component {
public:
    struct Parts {
        Ref<Camera> cameraReference = {};          // by default the main camera
        float xPosition = 0.0f, yPosition = 0.0f;  // fractions of the screen
        float xOffset = 0.0f, yOffset = 0.0f;      // in pixels
        Ref<Node> objectTransform = {};            // by default its own node
    };

    explicit KRTAnchorWorldObjectToScreen(const Parts& argParts) : parts(argParts) {}

    void PositionElement();

protected:
    void Enable() override { PositionElement(); }

private:
    Parts parts;
};

// Stretches a sprite in the world over the whole view of the main camera. Both must be at x = 0 and y = 0.
class KRTFullscreenSpriteScaler : public Component {
public:
    struct Parts {
        Ref<MeshRenderer> spriteRenderer = {};
    };

    explicit KRTFullscreenSpriteScaler(const Parts& argParts) : parts(argParts) {}

    void SetSpriteFullscreen();

private:
    Parts parts;
};

// Reports changes between portrait and landscape, and the orientation at the start.
class KRTOrientationChangeEvent : public Component {
public:
    struct Parts {
        Ref<Camera> mainCamera = {};  // by default the main camera
    };

    KRTOrientationChangeEvent() = default;
    explicit KRTOrientationChangeEvent(const Parts& argParts) : parts(argParts) {}

    Listeners<> changedToLandscape;
    Listeners<> changedToPortrait;

    int ViewWidth() const;  // in pixels; 0 without a camera
    int ViewHeight() const;
    bool IsLandscape() const { return isLandscape.value_or(false); }

protected:
    void RectChanged() override;

private:
    const Camera* ActiveCamera() const;

    Parts parts;
    std::optional<bool> isLandscape;
};

// Sets different anchors for portrait and landscape, and optionally for tablets.
class KRTOrientationAnchors : public Component {
public:
    struct Anchors {
        Vec2 min = {}, max{1.0f, 1.0f};
    };
    struct Parts {
        Anchors portrait = {}, landscape = {};
        std::optional<Anchors> tabletPortrait = {}, tabletLandscape = {};
        Ref<KRTOrientationChangeEvent> orientationReference = {};  // reports the changes
    };

    explicit KRTOrientationAnchors(const Parts& argParts) : parts(argParts) {}

    void UpdateOrientationAnchors();
    void SetLandscapeOrientation() { Apply(parts.landscape, parts.tabletLandscape); }
    void SetPortraitOrientation() { Apply(parts.portrait, parts.tabletPortrait); }

protected:
    void Wake() override;
    void Enable() override { UpdateOrientationAnchors(); }

private:
    void Apply(const Anchors& argUsual, const std::optional<Anchors>& argOnTablet);

    Parts parts;
};

}  // namespace KRT
