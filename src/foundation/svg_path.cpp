#include "foundation/svg_path.h"

#include "foundation/logger.h"
#include "foundation/text_functions.h"
#include "foundation/xml.h"

#include <stdexcept>
#include <string_view>

namespace KRT {

namespace {

bool IsLetter(char argLetter) {
    return argLetter >= 'A' && argLetter <= 'z';
}
bool IsDigit(char argLetter) {
    return argLetter >= '0' && argLetter <= '9';
}

// Splits a text into words and decimal numbers. All other characters are separators.
std::vector<std::string> Tokens(std::string_view argData) {
    std::vector<std::string> tokens;
    const auto skip = [&](std::size_t argFrom, auto argIsPart) {
        while (argFrom < argData.size() && argIsPart(argData[argFrom])) ++argFrom;
        return argFrom;
    };
    for (std::size_t i = 0; i < argData.size();) {
        std::size_t end = skip(i, IsLetter);
        if (end == i) {
            const std::size_t digits = i + (argData[i] == '-' ? 1 : 0);
            end = skip(digits, IsDigit);
            if (end == digits) {
                ++i;
                continue;
            }
            if (end < argData.size() && argData[end] == '.') end = skip(end + 1, IsDigit);
        }
        tokens.emplace_back(argData.substr(i, end - i));
        i = end;
    }
    return tokens;
}

class PathReader {
public:
    PathReader(const std::vector<std::string>& argTokens, float argScale) : tokens(argTokens), scale(argScale) {}

    KRTBezierPath Read() {
        while (SkipEmpty()) {
            const std::string& token = tokens[next];
            if (IsLetter(token[0])) {
                ++next;
                isRelative = token[0] >= 'a';
                command = token;
                for (char& letter : command) {
                    if (letter >= 'a' && letter <= 'z') letter = static_cast<char>(letter - 'a' + 'A');
                }
            }
            const std::size_t before = next;
            ApplyCommand();
            if (next == before && SkipEmpty() && !IsLetter(tokens[next][0])) {
                KRTLogger::LogErrorFormat("Error parsing SVG Path: {0}",
                                          "\"" + tokens[next] + "\" follows no known command");
                break;
            }
        }
        return std::move(path);
    }

private:
    bool SkipEmpty() {
        while (next < tokens.size() && tokens[next].empty()) ++next;
        return next < tokens.size();
    }

    float NextNumber() { return SkipEmpty() ? StringExtensions::ToFloat(tokens[next++], 0.0f) * scale : 0.0f; }

    Vec3 NextPoint() {
        const float x = NextNumber() + (isRelative ? current.x : 0.0f);
        return {x, (isRelative ? current.y : 0.0f) - NextNumber()};
    }

    void LineTo(Vec3 argEnd) {
        path.AddBezierCurve({current, argEnd});
        current = argEnd;
    }
    void QuadraticTo(Vec3 argControl, Vec3 argEnd) {
        path.AddBezierCurve({current, argControl, argEnd});
        control = argControl;
        current = argEnd;
    }
    void CubicTo(Vec3 argControlA, Vec3 argControlB, Vec3 argEnd) {
        path.AddBezierCurve({current, argControlA, argControlB, argEnd});
        control = argControlB;
        current = argEnd;
    }

    void ApplyCommand() {
        const Vec3 mirrored = current * 2.0f - control;
        if (command == "M") {
            current = NextPoint();
            command = "L";
        } else if (command == "L") {
            LineTo(NextPoint());
        } else if (command == "H") {
            LineTo({NextNumber() + (isRelative ? current.x : 0.0f), current.y});
        } else if (command == "V") {
            LineTo({current.x, (isRelative ? current.y : 0.0f) - NextNumber()});
        } else if (command == "C") {
            const Vec3 first = NextPoint();
            const Vec3 second = NextPoint();
            CubicTo(first, second, NextPoint());
        } else if (command == "S") {
            const Vec3 second = NextPoint();
            CubicTo(mirrored, second, NextPoint());
        } else if (command == "Q") {
            const Vec3 first = NextPoint();
            QuadraticTo(first, NextPoint());
        } else if (command == "T") {
            QuadraticTo(mirrored, NextPoint());
        }
    }

    const std::vector<std::string>& tokens;
    float scale;
    std::size_t next = 0;
    KRTBezierPath path;
    std::string command;
    bool isRelative = false;
    Vec3 current;
    Vec3 control;
};

}  // namespace

std::optional<std::vector<std::string>> KRTBezierPathSVGParser::ParsePathPoints(const std::string& argSvg) {
    constexpr std::string_view kSvg = "http://www.w3.org/2000/svg";
    try {
        const XmlDocument document(argSvg);
        const XmlElement root = document.Root();
        if (root.Name() != "svg" || root.Namespace() != kSvg) throw std::runtime_error("It is not an SVG drawing");
        const std::optional<XmlElement> path = root.FirstChild("path", kSvg);
        const std::optional<std::string> data = path ? path->Attribute("d") : std::nullopt;
        if (!data) throw std::runtime_error("It has no path");
        return Tokens(*data);
    } catch (const std::exception& failure) {
        KRTLogger::LogErrorFormat("Error parsing SVG Path: {0}", failure.what());
        return std::nullopt;
    }
}

KRTBezierPath KRTBezierPathSVGParser::CreateBezierPathFromPathPoints(const std::vector<std::string>& argPathPoints,
                                                                     float argScale) {
    return PathReader(argPathPoints, argScale).Read();
}

std::optional<KRTBezierPath> KRTBezierPathSVGParser::CreateBezierPathFromTextAsset(const std::string& argSvg,
                                                                                   float argScale) {
    const std::optional<std::vector<std::string>> points = ParsePathPoints(argSvg);
    return points ? std::optional(CreateBezierPathFromPathPoints(*points, argScale)) : std::nullopt;
}

}  // namespace KRT
