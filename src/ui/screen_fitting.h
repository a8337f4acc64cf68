#pragma once

#include "platform/base/listeners.h"
#include "platform/draw/mesh_renderer.h"
#include "platform/scene/camera.h"
#include "platform/scene/rect_node.h"

#include <optional>

namespace KRT {

// Scales what is on its node so that it fits into the rectangle above, keeping its shape.
class KRTAspectRatioScaler : public UpdatedComponent {
protected:
    void Enable() override;
    void Update() override;

private:
    Vec2 ourSize;  // when it was enabled
};

// Holds a popup's panel on the screen, however long its texts and however low its window: one that is too large
// shrinks. It stands in the middle of the rectangle above, or as near to its place as there is room.
class KRTPanelFit : public Component {
public:
    struct Parts {
        float scale = 1.0f;  // where there is room
        float lip = 0.0f;    // which its picture adds at the right and below
        float rise = 0.0f;   // of its place above the middle, before scaling
    };

    explicit KRTPanelFit(const Parts& argParts) : parts(argParts) { AskForUpdates(true); }

    // It is that wide where there is room, and otherwise as wide as the screen lets it be.
    void SetWidest(float argWidth) { widest = argWidth; }
    // Something lies over the upper edge and reaches that far down.
    void KeepBelow(float argTaken) { taken = argTaken; }

protected:
    void Enable() override { Fit(); }
    void LateUpdate() override { Fit(); }  // its height follows from its texts, which may change at any time

private:
    void Fit();

    const Parts parts;
    float widest = 0.0f, taken = 0.0f;
};

// Something of the world that stands in the interface and grows with the rectangle it stands in.
class KRTRectScaledWorldSpaceObject : public Component {
public:
    struct Parts {
        Vec2 referenceSize{100.0f, 100.0f};  // at which its scale is 1
        bool forceUniformScale = false;      // the smaller one along both sides
    };

    explicit KRTRectScaledWorldSpaceObject(const Parts& argParts) : parts(argParts) {}

protected:
    void RectChanged() override;

private:
    Parts parts;
};

// Puts something of the world at a place of the screen whenever it is enabled.
class KRTAnchorWorldObjectToScreen : public Component {
public:
    struct Parts {
        Ref<Camera> cameraReference = {};          // none given: the one that shows the table
        float xPosition = 0.0f, yPosition = 0.0f;  // fractions of the screen
        float xOffset = 0.0f, yOffset = 0.0f;      // pixels
        Ref<Node> objectTransform = {};            // none given: its own node
    };

    explicit KRTAnchorWorldObjectToScreen(const Parts& argParts) : parts(argParts) {}

    void PositionElement();

protected:
    void Enable() override { PositionElement(); }

private:
    Parts parts;
};

// Stretches a picture of the world over all that the main camera shows. Both stand at the middle of the world.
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

// Tells when the interface turns between upright and lying; also once when it first shows.
class KRTOrientationChangeEvent : public Component {
public:
    struct Parts {
        Ref<Camera> mainCamera = {};  // none given: the one that shows the table
    };

    KRTOrientationChangeEvent() = default;
    explicit KRTOrientationChangeEvent(const Parts& argParts) : parts(argParts) {}

    Listeners<> changedToLandscape;
    Listeners<> changedToPortrait;

    int ViewWidth() const;  // pixels; 0 without a camera
    int ViewHeight() const;
    bool IsLandscape() const { return isLandscape.value_or(false); }

protected:
    void RectChanged() override;

private:
    const Camera* ActiveCamera() const;

    Parts parts;
    std::optional<bool> isLandscape;
};

// Anchors that change with the orientation, and may be others on tablets.
class KRTOrientationAnchors : public Component {
public:
    struct Anchors {
        Vec2 min = {}, max{1.0f, 1.0f};
    };
    struct Parts {
        Anchors portrait = {}, landscape = {};
        std::optional<Anchors> tabletPortrait = {}, tabletLandscape = {};
        Ref<KRTOrientationChangeEvent> orientationReference = {};  // is followed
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
