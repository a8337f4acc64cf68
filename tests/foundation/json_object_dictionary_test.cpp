#include "foundation/json_object_dictionary.h"

#include <gtest/gtest.h>

namespace KRT::KRTUtil {

namespace {

template <typename Function>
std::string ReasonOf(Function argFunction) {
    try {
        argFunction();
    } catch (const std::exception& exception) {
        return exception.what();
    }
    return "nothing was thrown";
}

TEST(JSonObjectDictionary, ReturnsTheDefaultOrThrowsWithTheReason) {
    const auto data = DeserializeJSonStringToDictionary(
        R"({"a":3,"b":2.5,"c":null,"d":[],"e":[1,"x"],"big":4294967298,"ints":[4,5],"day":"3/7/2024","inner":{"f":true}})");
    ASSERT_TRUE(data);
    EXPECT_EQ(data->TryGetInt("a", true), 3);
    EXPECT_EQ(data->TryGetInt("big", true), 2);
    EXPECT_EQ(data->TryGetInt("b", false, 7), 7);
    EXPECT_EQ(data->TryGetObject("c", false, "none").AsString(), "none");
    EXPECT_EQ(data->TryGetListOfInt("ints", true), std::vector({4, 5}));
    EXPECT_EQ(data->TryGetListOfInt("e", false, {8, 9}), std::vector({8, 9}));
    EXPECT_EQ(data->TryGetDate("day", true), DateTime(2024, 3, 7));
    EXPECT_EQ(data->TryGetDate("none", false, DateTime(2020, 1, 2, 13)), DateTime(2020, 1, 2));
    EXPECT_TRUE(data->TryGetObjectDictionary("inner", true).TryGetBool("f", true));

    EXPECT_EQ(ReasonOf([&] { data->TryGetInt("", true); }), "Null or empty key used");
    EXPECT_EQ(ReasonOf([&] { data->TryGetInt("z", true); }), "Key 'z' is not in dictionary");
    EXPECT_EQ(ReasonOf([&] { data->TryGetInt("b", true); }),
              "Dictionary value for 'b' is of type 'Double', not of type 'Int64'");
    EXPECT_EQ(ReasonOf([&] { data->TryGetListOfInt("d", true); }), "List for 'd' is empty or null");
    EXPECT_EQ(ReasonOf([&] { data->TryGetListOfInt("e", true); }), "List for 'e' has an item of an incorrect type");
}

TEST(JSonObjectDictionary, IsNullUnlessTheTextIsAnObject) {
    for (const char* text : {"", "[1]", "{\"a\":"}) EXPECT_FALSE(DeserializeJSonStringToDictionary(text)) << text;
}

}  // namespace

}  // namespace KRT::KRTUtil
