#include "app/save_text.h"
#include "app/player_prefs.h"

#include "platform/base/random.h"
#include "platform/files/settings.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

#include <limits>
#include <stdexcept>
#include <string>

namespace KRT {

namespace {

TEST(SaveText, HasTheFormatOfEarlierSaves) {
    TheSettings().Set("save.key", "ABCDEFGH");
    KRTPlayerPrefs store("");
    store.SetInt("k", 42);
    EXPECT_EQ(store.Serialize(), "k : 42 : System.Int32");
    KRTPlayerPrefs earlier("");
    EXPECT_TRUE(earlier.DecryptAndDeserialize("QW95f9ftyz34K6zjlbURnYZnd3pQctIh"));
    EXPECT_EQ(earlier.Serialize(), store.Serialize());
    store.SetBool("b", true);
    store.SetFloat("f", 0.5f);
    store.SetString("a;b", "\\ : ");
    EXPECT_EQ(store.Serialize(),
              "k : 42 : System.Int32 ; b : True : System.Boolean ; f : 0.5 : System.Single ; a\\;b : \\\\ \\:  : "
              "System.String");
}

TEST(SaveText, RestoresEveryValue) {
    Random random(3);
    const auto anyText = [&] {
        constexpr std::string_view kLetters = ";:\\ ;: ax\n\xC3\xA9";
        std::string text;
        for (int length = random.NextInt(8); length > 0; --length) {
            text += kLetters[static_cast<std::size_t>(random.NextInt(static_cast<int>(kLetters.size())))];
        }
        return text;
    };
    KRTPlayerPrefs store("");
    store.SetString("", "");
    store.SetFloat("tiny", std::numeric_limits<float>::denorm_min());
    store.SetFloat("endless", -std::numeric_limits<float>::infinity());
    store.SetLong("least", std::numeric_limits<std::int64_t>::min());
    store.SetULong("most", std::numeric_limits<std::uint64_t>::max());
    for (int i = 0; i < 5000; ++i) store.SetString(anyText(), anyText());

    KRTPlayerPrefs loaded("");
    loaded.Deserialize(store.Serialize());
    EXPECT_EQ(loaded.Serialize(), store.Serialize());
    EXPECT_EQ(loaded.GetFloat("tiny", 0.0f), std::numeric_limits<float>::denorm_min());
}

TEST(SaveText, SkipsInvalidRecordsAndKeepsTheRest) {
    KRTPlayerPrefs store("");
    expected_log::Expect("has 2 elements | String: cut : half of a secret a | Index: 1 | LastKey: a");
    expected_log::Expect("Unsupported type: System.Char");
    store.Deserialize(
        "a : 1 : System.Int32 ; cut : half of a secret and more ; c : x : System.Char ; b :  TRUE  : System.Boolean");
    EXPECT_EQ(store.GetInt("a", 0), 1);
    EXPECT_TRUE(store.GetBool("b", false));
    EXPECT_TRUE(store.HasKey("c"));
    EXPECT_EQ(store.GetString("c", "default"), "");
}

TEST(SaveText, RejectsATextWithAnInvalidValueOrDuplicateKey) {
    for (const char* text :
         {"a : 1x : System.Int32", "a :  : System.Single", "a : 3000000000 : System.Int32", "a : -1 : System.UInt32",
          "a : yes : System.Boolean", "a : 1 : System.Int32 ; a : 1 : System.Int32"}) {
        EXPECT_THROW(KRTPlayerPrefs("").Deserialize(text), std::invalid_argument) << text;
    }
}

}  // namespace

}  // namespace KRT
