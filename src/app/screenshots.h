#pragma once

#include "platform/base/callback.h"
#include "platform/draw/bitmap.h"

#include <string>

namespace engine {
class Camera;
}

namespace KRT::KRTUtil {

enum class KRTImageFormats { JPG, PNG, EXR };

// As PNG files; false where one cannot be written. A larger picture has so many times the pixels along each side.
bool TakeScreenshot(const std::string& argFileName, int argSuperSize = 1);
bool TakeScreenshot(Camera& argScreenshotCamera, const std::string& argFileName);  // only what this one shows

Bitmap CreateScaledTexture(const Bitmap& argSource, int argNewWidth, int argNewHeight);

// Under the name that the format asks for, whatever extension is given. Then tells whether that worked.
void SaveOutImage(const std::string& argImagePath, KRTImageFormats argFormat, const Bitmap& argImageToSave,
                  const Callback<void(bool)>& argOnSaveCB = {});

}  // namespace KRT::KRTUtil
