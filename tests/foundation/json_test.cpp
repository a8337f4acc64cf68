#include "foundation/json.h"

#include <gtest/gtest.h>

namespace KRT {

namespace {

TEST(Json, KeepsOrderAndDistinguishesIntegersFromReals) {
    const std::string text = R"({"b":1,"a":[0.5,-3,true,null,"x\"\n"],"c":{}})";
    const std::optional<Json> tree = Json::Parse(text);
    ASSERT_TRUE(tree);
    EXPECT_EQ(tree->Write(), text);
    EXPECT_TRUE((*tree)["b"].IsInteger());
    EXPECT_FALSE((*tree)["a"][std::size_t{0}].IsInteger());
    EXPECT_EQ(Json(-1.0f).Write(), "-1");
    EXPECT_EQ(Json(0.1f).Write(), "0.1");
}

TEST(Json, ReturnsDefaultsForMissingValuesAndOtherTypes) {
    const Json tree = *Json::Parse(R"({"text":"5","huge":1e30,"low":-3000000000,"real":2.75})");
    EXPECT_EQ(tree["text"].AsInt(4), 4);
    EXPECT_EQ(tree["huge"].AsInt(4), 4);
    EXPECT_EQ(tree["low"].AsInt(4), 4);
    EXPECT_EQ(tree["real"].AsInt(), 2);
    EXPECT_EQ(tree["none"]["deeper"].AsString(), "");
}

TEST(Json, LoopMayUseTheMembersOfATemporary) {
    std::string names;
    for (const auto& [name, member] : Json(Json::Object{{"a long name for one", 1}, {" and another", 2}}).Members()) {
        names += name;
    }
    EXPECT_EQ(names, "a long name for one and another");
}

TEST(Json, ReplacesInvalidUtf8AndClampsHugeNumbers) {
    struct Case {
        const char* text;
        const char* read;
    };
    for (const Case& row : {Case{"[1,9223372036854775808,-1e999]", "[1,9223372036854775807,-1.7976931348623157e+308]"},
                            Case{"[-9223372036854775809]", "[-9223372036854775808]"},
                            Case{"[\"a\xFF\xC3\"]", "[\"a\xEF\xBF\xBD\xEF\xBF\xBD\"]"},
                            Case{R"(["\ud83d!\ud83d\ude00\udc00"])", "[\"\xEF\xBF\xBD!\xF0\x9F\x98\x80\xEF\xBF\xBD\"]"},
                            Case{"\xEF\xBB\xBF{}", "{}"}}) {
        const std::optional<Json> tree = Json::Parse(row.text);
        ASSERT_TRUE(tree) << row.text;
        EXPECT_EQ(tree->Write(), row.read);
    }
    for (const Json& odd : {Json("\xFF"), Json(2e20), Json(1.5e19), Json(-2.0e20)}) {
        const std::optional<Json> tree = Json::Parse(odd.Write());
        ASSERT_TRUE(tree) << odd.Write();
        EXPECT_EQ(tree->AsReal(), odd.AsReal());
    }
}

TEST(Json, RefusesInvalidTextAndReportsTheLine) {
    std::string error;
    EXPECT_FALSE(Json::Parse("{\"a\":\n 1,}", &error));
    EXPECT_NE(error.find("line 2"), std::string::npos) << error;
    EXPECT_FALSE(Json::Parse(std::string(100000, '['), &error));
}

}  // namespace

}  // namespace KRT
