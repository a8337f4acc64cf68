#include "foundation/json.h"

#include <gtest/gtest.h>

namespace KRT {

namespace {

TEST(Json, KeepsOrderAndTellsIntegersFromReals) {
    const std::string text = R"({"b":1,"a":[0.5,-3,true,null,"x\"\n"],"c":{}})";
    const std::optional<Json> tree = Json::Parse(text);
    ASSERT_TRUE(tree);
    EXPECT_EQ(tree->Write(), text);
    EXPECT_TRUE((*tree)["b"].IsInteger());
    EXPECT_FALSE((*tree)["a"][std::size_t{0}].IsInteger());
    EXPECT_EQ(Json(-1.0f).Write(), "-1");
    EXPECT_EQ(Json(0.1f).Write(), "0.1");
}

TEST(Json, ReadsWhatIsMissingOrOfAnotherKindAsTheDefault) {
    const Json tree = *Json::Parse(R"({"text":"5","huge":1e30,"real":2.75})");
    EXPECT_EQ(tree["text"].AsInt(4), 4);
    EXPECT_EQ(tree["huge"].AsInt(4), 4);
    EXPECT_EQ(tree["real"].AsInt(), 2);
    EXPECT_EQ(tree["none"]["deeper"].AsString(), "");
}

TEST(Json, RefusesWhatIsBrokenAndSaysWhere) {
    std::string error;
    EXPECT_FALSE(Json::Parse("{\"a\":\n 1,}", &error));
    EXPECT_NE(error.find("line 2"), std::string::npos) << error;
    EXPECT_FALSE(Json::Parse(std::string(100000, '['), &error));
}

}  // namespace

}  // namespace KRT
