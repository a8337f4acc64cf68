#pragma once

#include "foundation/bezier_curve.h"

#include <optional>
#include <string>
#include <vector>

namespace KRT {

// Converts the first path of an SVG drawing to Bezier curves, with the y axis pointing up. Supports the commands M, L,
// H, V, C, S, Q and T and their relative forms.
class KRTBezierPathSVGParser {
public:
    KRTBezierPathSVGParser() = delete;

    // Returns the commands and numbers of the path. Logs an error and returns nullopt if the text is not an SVG drawing
    // with a path.
    static std::optional<std::vector<std::string>> ParsePathPoints(const std::string& argSvg);
    // Logs an error and stops at a number that follows none of these commands.
    static KRTBezierPath CreateBezierPathFromPathPoints(const std::vector<std::string>& argPathPoints, float argScale);
    static std::optional<KRTBezierPath> CreateBezierPathFromTextAsset(const std::string& argSvg, float argScale);
};

}  // namespace KRT
