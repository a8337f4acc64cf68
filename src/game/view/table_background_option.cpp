#include "game/view/table_background_option.h"

#include "game/view/style_list.h"
#include "platform/files/settings.h"

namespace Tessaron {

namespace {

const Setting kBackground{"table.background", "felt_petrol"};

void Read(ConfigReader& argBackground, BackgroundOption& argOption) {
    std::string picture, thumbnail;
    argBackground.Read("background", picture);
    argBackground.Read("thumbnail", thumbnail);
    argOption.background.SetAssetPath(std::move(picture));
    argOption.thumbnail.SetAssetPath(std::move(thumbnail));
    using Option = QDZBackgroundOption;
    argBackground.Read("scaleMode", argOption.scaleMode,
                       {{"Crop", Option::BgScaleMode::Crop},
                        {"ScaleToFit", Option::BgScaleMode::ScaleToFit},
                        {"QuadFit", Option::BgScaleMode::QuadFit}});
    argBackground.Read("rotationMode", argOption.rotationMode,
                       {{"DontRotate", Option::BgRotationMode::DontRotate},
                        {"RotateInLandscape", Option::BgRotationMode::RotateInLandscape}});
    argBackground.Read("portraitCropMode", argOption.portraitCropMode,
                       {{"Center", Option::BgPortraitCropMode::Center},
                        {"Left", Option::BgPortraitCropMode::Left},
                        {"Right", Option::BgPortraitCropMode::Right}});
    argBackground.Read("landscapeCropMode", argOption.landscapeCropMode,
                       {{"Bottom", Option::BgLandscapeCropMode::Bottom},
                        {"Center", Option::BgLandscapeCropMode::Center},
                        {"Top", Option::BgLandscapeCropMode::Top}});
}

}  // namespace

std::shared_ptr<const BackgroundOption> BackgroundOption::Chosen() {
    return Find(kBackground.Get());
}

std::shared_ptr<const BackgroundOption> BackgroundOption::Find(const std::string& argName) {
    static const StyleList<BackgroundOption> backgrounds("config/backgrounds", Read);
    return backgrounds.Find(argName);
}

}  // namespace Tessaron
