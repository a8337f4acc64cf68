#include "foundation/bezier_curve.h"
#include "foundation/shuffle.h"
#include "foundation/svg_path.h"
#include "foundation/xml.h"

#include "platform/base/random.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace KRT {

namespace {

std::optional<KRTBezierPath> FromSvg(const std::string& argData) {
    return KRTBezierPathSVGParser::CreateBezierPathFromTextAsset(
        "<svg xmlns='http://www.w3.org/2000/svg'><title/><path d='" + argData + "'/></svg>", 1.0f);
}

TEST(BezierCurve, CalculatesPointsTangentsAndLength) {
    const KRTBezierCurve curve({0, 0}, {1, 1}, {2, 0});
    EXPECT_NEAR(curve.GetLengthOfCurve(), 2.2932f, 0.0001f);
    EXPECT_EQ(curve.GetPointAlongCurve(0.5f), Vec3(1.0f, 0.5f));
    EXPECT_EQ(curve.GetTangentAlongCurve(0.5f), Vec3(2.0f, 0.0f));
    EXPECT_EQ(curve[1.5f], Vec3(2.0f, 0.0f));
    EXPECT_NE(curve.GetPointAlongCurve(1.5f), Vec3(2.0f, 0.0f));
    const KRTBezierCurve cubic({0, 0}, {0, 1}, {1, 1}, {1, 0});
    EXPECT_EQ(cubic.GetPointAlongCurve(0.5f), Vec3(0.5f, 0.75f));
    EXPECT_EQ(cubic.GetTangentAlongCurve(0.5f), Vec3(1.5f, 0.0f));
}

TEST(BezierPath, FindsPointsByFractionOfTheLength) {
    const KRTBezierPath path({{{0, 0}, {0, 0}}, {{0, 0}, {1, 0}}, {{1, 0}, {1, 3}}});
    EXPECT_EQ(path.GetPointOnPath(0.0f), Vec3(0, 0));
    EXPECT_EQ(path.GetPointOnPath(0.5f), Vec3(1, 1));
    EXPECT_EQ(path.GetPointOnPath(2.0f), Vec3(1, 3));
    EXPECT_EQ(path.GetPointOnPath(-1.0f), Vec3(0, 0));
    Vec3 point, tangent;
    path.GetPointAndTanAlongPath(2.0f, point, tangent);
    EXPECT_EQ(point, Vec3(1, 7));
    EXPECT_EQ(tangent, Vec3(0, 3));
    EXPECT_THROW(KRTBezierPath().GetPointOnPath(0.5f), std::out_of_range);
}

TEST(SvgPath, ReadsEveryCommandAndFlipsY) {
    struct Case {
        const char* data;
        int curves;
        Vec3 end;
    };
    for (const Case& row :
         {Case{"M 0 0 L 10 0 l 0 10", 2, {10, -10}}, Case{"m 1 1 2 2", 1, {3, -3}}, Case{"M1,1H5V7h-1v1", 4, {4, -8}},
          Case{"M0 0C0 1 1 1 1 0S2-1 2 0", 2, {2, 0}}, Case{"M0 0q1 1 2 0t2 0z", 2, {4, 0}}}) {
        const KRTBezierPath path = *FromSvg(row.data);
        ASSERT_EQ(path.TotalCurves(), row.curves) << row.data;
        EXPECT_EQ(path.BezierCurves().back().GetEndPoint(), row.end) << row.data;
    }
    // The second curve begins in the direction in which the first one ends.
    const KRTBezierPath smooth = *FromSvg("M0 0C0 1 1 1 1 0S2-1 2 0");
    EXPECT_EQ(smooth.BezierCurves()[1].GetTangentAlongCurve(0.0f), smooth.BezierCurves()[0].GetTangentAlongCurve(1.0f));
}

TEST(SvgPath, TerminatesForAnyTokens) {
    for (const char* data : {"1 2", "M0 0A5 5 0 0 1 9 9", "M0 0L1 1Z 4"}) {
        expected_log::Expect("Error parsing SVG Path: ");
        EXPECT_TRUE(FromSvg(data)) << data;
    }
    for (const char* text : {"", "<svg/>", "<svg xmlns='http://www.w3.org/2000/svg'><path/></svg>", "<a><b></a>"}) {
        expected_log::Expect("Error parsing SVG Path: ");
        EXPECT_FALSE(KRTBezierPathSVGParser::CreateBezierPathFromTextAsset(text, 1.0f)) << text;
    }
    expected_log::IgnoreAll();
    const std::vector<std::string> any{"M", "l", "C", "s", "Q", "t", "H", "v", "Z", "A", "e", "1", "-2.5", "", "1e9"};
    Random random(11);
    for (int round = 0; round < 3000; ++round) {
        std::vector<std::string> tokens;
        for (int i = random.NextInt(12); i > 0; --i) tokens.push_back(ListExtensions::SelectRandom(any, random));
        EXPECT_LE(KRTBezierPathSVGParser::CreateBezierPathFromPathPoints(tokens, 1.0f).TotalCurves(), 12);
    }
}

TEST(Xml, LoadsNoExternalEntitiesAndLimitsExpansion) {
    EXPECT_EQ(XmlDocument("<!DOCTYPE a [<!ENTITY b 'inside'>]><a>&b;</a>").Root().Text(), "inside");
    EXPECT_EQ(XmlDocument("<!DOCTYPE a [<!ENTITY b SYSTEM 'file:///etc/passwd'>]><a>&b;</a>").Root().Text(), "");
    std::string bomb = "<!DOCTYPE a [<!ENTITY e0 'ha'>";
    for (int i = 1; i < 30; ++i) {
        const std::string inner = "&e" + std::to_string(i - 1) + ";";
        bomb += "<!ENTITY e" + std::to_string(i) + " '" + inner + inner + inner + "'>";
    }
    EXPECT_THROW(XmlDocument(bomb + "]><a>&e29;</a>"), std::runtime_error);
}

}  // namespace

}  // namespace KRT
