#include "foundation/byte_reader.h"
#include "foundation/country.h"
#include "foundation/digest.h"
#include "foundation/encoding.h"
#include "foundation/list_text.h"
#include "foundation/text_functions.h"

#include "platform/files/files.h"
#include "support/expected_log.h"
#include "support/scratch_folder.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace KRT {

namespace {

TEST(Digest, TreatsNonAsciiLettersAsQuestionMarks) {
    EXPECT_EQ(KRTUtil::CalcMD5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(KRTUtil::CalcMD5("\xC3\xA9"), "d1457b72c3fb323a2671125aef3eab5d");
    EXPECT_EQ(KRTUtil::CalcMD5("a\xE4\xB8\xAD"), KRTUtil::CalcMD5("a?"));
    const ScratchFolder folder;
    files::Replace(folder / "f", "\xC3\xA9");
    EXPECT_NE(KRTUtil::CalcMD5FromFile(folder / "f"), KRTUtil::CalcMD5("?"));
    EXPECT_EQ(KRTUtil::CalcMD5FromFile(folder / "missing"), "");
}

TEST(Encoding, DecodesItsOwnOutputAndRefusesDamagedTexts) {
    for (const std::string& text :
         {std::string(), std::string("a"), std::string(100000, 'x'), std::string("\0\xFF;\n", 4)}) {
        EXPECT_EQ(KRTUtil::DecompressStringFromBase64String(KRTUtil::CompressStringToBase64String(text)), text);
        EXPECT_EQ(KRTUtil::DecodeStringFromAndroidJava(*KRTUtil::EncodeStringForAndroidJava(text)), text);
        EXPECT_EQ(KRTUtil::DESDecryptFromBase64(KRTUtil::DESEncryptToBase64(text, "ABCDEFGH"), "ABCDEFGH"), text);
    }
    EXPECT_EQ(KRTUtil::CompressStringToBase64String("abc"), "S0xKBgA=");  // without a header

    for (const char* damaged : {"no base64!", "S0xK", "////"}) {
        expected_log::Expect("The compressed text");
        EXPECT_EQ(KRTUtil::DecompressStringFromBase64String(damaged), "");
    }
    expected_log::Expect("Exception while attempting to decode string: =");
    EXPECT_EQ(KRTUtil::DecodeStringFromAndroidJava("="), std::nullopt);

    expected_log::Expect("There was an error decoding the Base64 ciphertext.");
    EXPECT_EQ(KRTUtil::DESDecryptFromBase64("?", "ABCDEFGH"), std::nullopt);
    const std::string cipherText = KRTUtil::DESEncryptToBase64("text", "ABCDEFGH");
    for (const char* key : {"ABCDEFGX", "short"}) {
        expected_log::Expect("Unable to decrypt string: ");
        EXPECT_EQ(KRTUtil::DESDecryptFromBase64(cipherText, key), "");
    }
    expected_log::Expect("Unable to encrypt string: ");
    EXPECT_EQ(KRTUtil::DESEncryptToBase64("text", "short"), "");
}

TEST(Country, IsInTheEuIfEuropeanPrivacyRulesApply) {
    for (const auto& [code, isEuropean] :
         {std::pair{"fr", true}, {"FR-xx", true}, {"DE", true}, {"IS", true}, {"US", false}}) {
        EXPECT_EQ(KRTUtil::IsCountryInEU(code, false), isEuropean) << code;
    }
    EXPECT_TRUE(KRTUtil::IsCountryInEU("", true));
    EXPECT_FALSE(KRTUtil::IsCountryInEU("", false));
}

TEST(ListText, ParsesItsOwnOutputAndInvalidNumbersAsZero) {
    EXPECT_EQ(KRTUtil::SerializeBoolArrayToString({true, false, true}), "101");
    EXPECT_EQ(KRTUtil::DeserializeStringToBoolArray("1x0"), (std::vector{true, false, false}));
    EXPECT_EQ(KRTUtil::SerializeIntArrayToString(std::vector{1, -2, 30}), "1 -2 30 ");
    EXPECT_EQ(KRTUtil::DeserializeStringToIntArray("4  x 5"), (std::vector{4, 0, 5}));
    EXPECT_EQ(KRTUtil::ParseListOfIntArraysFromString("1,2,,3,4", 2, ','),
              (std::vector<std::vector<int>>{{1, 2}, {3, 4}}));
    EXPECT_TRUE(KRTUtil::ParseListOfIntArraysFromString("1,2,3,4", 3, ',').empty());
    EXPECT_TRUE(KRTUtil::ParseListOfIntArraysFromString("1,2", 0, ',').empty());
    EXPECT_EQ(KRTUtil::ParseListOfLongsFromString("5000000000,z", ','), (std::vector<std::int64_t>{5000000000, 0}));
}

TEST(TextFunctions, ParseWholeNumbersOnly) {
    struct Case {
        const char* text;
        int number;
    };
    for (const Case& row :
         {Case{"-7", -7}, Case{" +12 ", 12}, Case{"12a", 99}, Case{"", 99}, Case{"3000000000", 99}, Case{"+-1", 99}}) {
        EXPECT_EQ(StringExtensions::ToInt32(row.text, 99), row.number) << row.text;
    }
}

TEST(TextFunctions, CountCharactersRatherThanBytes) {
    EXPECT_EQ(StringExtensions::Truncate("abcdef", 4, ".."), "ab..");
    EXPECT_EQ(StringExtensions::Truncate("\xC3\xA9\xC3\xA9\xC3\xA9", 3, ".."), "\xC3\xA9\xC3\xA9\xC3\xA9");
    EXPECT_EQ(StringExtensions::Truncate("\xC3\xA9\xC3\xA9\xC3\xA9", 2, "."), "\xC3\xA9.");
    EXPECT_EQ(StringExtensions::Reverse("a\xC3\xA9z"),
              "z\xC3\xA9"
              "a");
    EXPECT_EQ(StringExtensions::RemoveEmojis("1\xF0\x9F\x98\x80 #\xE2\x9C\x85\xC3\xA9"), "1 #\xC3\xA9");
    EXPECT_EQ(StringExtensions::IndexOf("aab", "ab", 0, false), 1);
    EXPECT_EQ(StringExtensions::IndexOf("xxAB", "ab", 0, true), 2);
    EXPECT_EQ(StringExtensions::IndexOf("xxab", "abc", 0, false), -1);
    EXPECT_EQ(StringExtensions::AllIndicesOf("aaaa", "aa"), (std::vector{0, 2}));
}

TEST(ByteReader, NeverReadsBeyondTheEnd) {
    ByteReader reader(std::string_view("\x01\x02\0\0\0\xFF", 6));
    EXPECT_TRUE(reader.ReadBooleanSafe(false));
    EXPECT_EQ(reader.ReadInt32Safe(0), 2);
    EXPECT_EQ(reader.ReadDoubleSafe(0.5), 0.5);
    EXPECT_EQ(reader.ReadBytesSafe(2, 7), (std::vector<std::uint32_t>{255, 7}));
}

TEST(RomanNumeral, WritesEveryThousandAsM) {
    for (const auto& [number, text] :
         {std::pair{0, ""}, {1994, "MCMXCIV"}, {4000, "MMMM"}, {-14, "-XIV"}, {888, "DCCCLXXXVIII"}}) {
        EXPECT_EQ(IntExtensions::ToRomanNumeral(number), text);
    }
}

}  // namespace

}  // namespace KRT
