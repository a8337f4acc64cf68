#pragma once

#include "app/string_backed_asset.h"
#include "assets/asset.h"
#include "meta/customization/customization_option.h"
#include "platform/base/vectors.h"

namespace engine {
class Node;
class Texture;
}  // namespace engine

namespace QDZ {

// A picture for the background, and how it is fitted to the screen.
struct QDZBackgroundOption : QDZCustomizationOption {
    enum class BgScaleMode { Crop, ScaleToFit, QuadFit };  // QuadFit: twice in each direction, mirrored
    enum class BgRotationMode { DontRotate, RotateInLandscape };
    enum class BgPortraitCropMode { Center, Left, Right };
    enum class BgLandscapeCropMode { Bottom, Center, Top };

    BgScaleMode scaleMode = BgScaleMode::Crop;
    BgRotationMode rotationMode = BgRotationMode::DontRotate;
    BgPortraitCropMode portraitCropMode = BgPortraitCropMode::Center;
    BgLandscapeCropMode landscapeCropMode = BgLandscapeCropMode::Center;

    // Both return null if the picture cannot be loaded.
    virtual KRTAssetPtr<Texture> LoadBackground() const = 0;
    virtual KRTAssetPtr<Texture> LoadThumbnail() const = 0;

    // These return the part of the picture that fills an area. For cropping, the picture must be square.
    Rect GetUVRectForBackground(BgScaleMode argScaleMode, float argTargetWidth, float argTargetHeight) const;
    virtual Rect GetUVRectForBackground(float argTargetWidth, float argTargetHeight) const;
    virtual Rect GetUVRectForThumbnails(float argTargetWidth, float argTargetHeight) const;

    // Rotates the node if this picture is rotated on a landscape screen. Returns true if so; the caller then has to
    // swap width and height.
    bool RotateBackgroundIfNeeded(float argWidth, float argHeight, Node* argNode) const;

private:
    float GetPortraitCropOffset() const;
    float GetLandscapeCropOffset() const;
};

// A background whose pictures are resources of the program.
struct QDZResourcesBackgroundOption : QDZBackgroundOption {
    KRTStringBackedTextureAsset background;
    KRTStringBackedTextureAsset thumbnail;

    KRTAssetPtr<Texture> LoadBackground() const override;
    KRTAssetPtr<Texture> LoadThumbnail() const override;
};

}  // namespace QDZ
