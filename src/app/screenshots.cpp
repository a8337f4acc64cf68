#include "app/screenshots.h"

#include "foundation/logger.h"
#include "platform/program/program.h"
#include "platform/scene/camera.h"
#include "platform/scene/stage.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <utility>
#include <vector>

namespace KRT::KRTUtil {

bool TakeScreenshot(const std::string& argFileName, int argSuperSize) {
    return TheProgram().TakePicture(argSuperSize).SavePng(argFileName);
}

bool TakeScreenshot(Camera& argScreenshotCamera, const std::string& argFileName) {
    const std::vector<Camera*> running = TheStage().Cameras();
    const bool wasEnabled = argScreenshotCamera.IsEnabled();  // a camera that is used only for pictures is disabled
    for (Camera* camera : running) camera->SetEnabled(camera == &argScreenshotCamera);
    argScreenshotCamera.SetEnabled(true);
    const bool saved = TakeScreenshot(argFileName);
    argScreenshotCamera.SetEnabled(wasEnabled);
    for (Camera* camera : running) camera->SetEnabled(true);
    return saved;
}

Bitmap CreateScaledTexture(const Bitmap& argSource, int argNewWidth, int argNewHeight) {
    // The two source pixels next to a position, and the weight of the second one.
    struct Between {
        int first, second;
        float share;
    };
    const auto between = [](float argPlace, int argCount) {
        const float place =
            std::clamp(argPlace * static_cast<float>(argCount) - 0.5f, 0.0f, static_cast<float>(argCount - 1));
        const int first = static_cast<int>(place);
        return Between{first, std::min(first + 1, argCount - 1), place - static_cast<float>(first)};
    };
    Bitmap scaled(argNewWidth, argNewHeight);
    if (argSource.pixels.empty()) return scaled;
    for (int y = 0; y < argNewHeight; ++y) {
        // Each pixel takes the colour at its lower left corner.
        const Between row = between(static_cast<float>(y + 1) / static_cast<float>(argNewHeight), argSource.height);
        for (int x = 0; x < argNewWidth; ++x) {
            const Between column = between(static_cast<float>(x) / static_cast<float>(argNewWidth), argSource.width);
            for (int channel = 0; channel < 4; ++channel) {
                const auto across = [&](int argRow) {
                    return std::lerp(static_cast<float>(argSource.At(column.first, argRow)[channel]),
                                     static_cast<float>(argSource.At(column.second, argRow)[channel]), column.share);
                };
                const float value = std::lerp(across(row.first), across(row.second), row.share);
                scaled.At(x, y)[channel] = static_cast<std::uint8_t>(std::lround(value));
            }
        }
    }
    return scaled;
}

void SaveOutImage(const std::string& argImagePath, KRTImageFormats argFormat, const Bitmap& argImageToSave,
                  const Callback<void(bool)>& argOnSaveCB) {
    constexpr int kBestQuality = 100;
    std::filesystem::path path = argImagePath;
    bool saved = false;
    if (argFormat == KRTImageFormats::PNG) {
        saved = argImageToSave.SavePng(path.replace_extension(".png"));
    } else if (argFormat == KRTImageFormats::JPG) {
        saved = argImageToSave.SaveJpeg(path.replace_extension(".jpg"), kBestQuality);
    }
    if (!saved) KRTLogger::LogErrorFormat("The picture {0} cannot be written", path.string());
    argOnSaveCB(saved);
}

}  // namespace KRT::KRTUtil
