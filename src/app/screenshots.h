#pragma once

#include "platform/base/callback.h"
#include "platform/draw/bitmap.h"

#include <string>

namespace engine {
class Camera;
}

namespace KRT::KRTUtil {

enum class KRTImageFormats { JPG, PNG, EXR };

// Both save a PNG file and return false if that fails. argSuperSize multiplies the width and height of the picture.
bool TakeScreenshot(const std::string& argFileName, int argSuperSize = 1);
bool TakeScreenshot(Camera& argScreenshotCamera, const std::string& argFileName);  // only what this camera shows

Bitmap CreateScaledTexture(const Bitmap& argSource, int argNewWidth, int argNewHeight);

// Replaces the file extension of argImagePath by that of the format. Then calls argOnSaveCB with true if the file was
// written, otherwise with false.
void SaveOutImage(const std::string& argImagePath, KRTImageFormats argFormat, const Bitmap& argImageToSave,
                  const Callback<void(bool)>& argOnSaveCB = {});

}  // namespace KRT::KRTUtil
