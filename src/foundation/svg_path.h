#pragma once

#include "foundation/bezier_curve.h"

#include <optional>
#include <string>
#include <vector>

namespace KRT {

// Curves from the first path of an SVG drawing, y turned upward. Reads M, L, H, V, C, S, Q and T and their relative
// forms.
class KRTBezierPathSVGParser {
public:
    KRTBezierPathSVGParser() = delete;

    // The letters and numbers of the path; none, with an error line, where the drawing has no path.
    static std::optional<std::vector<std::string>> ParsePathPoints(const std::string& argSvg);
    // Ends, with an error line, at a number that belongs to none of these commands.
    static KRTBezierPath CreateBezierPathFromPathPoints(const std::vector<std::string>& argPathPoints, float argScale);
    static std::optional<KRTBezierPath> CreateBezierPathFromTextAsset(const std::string& argSvg, float argScale);
};

}  // namespace KRT
