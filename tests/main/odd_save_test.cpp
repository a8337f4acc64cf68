#include "app/player_prefs.h"
#include "app/save_files.h"
#include "app/save_text.h"
#include "foundation/encoding.h"
#include "main/whole_game.h"
#include "support/expected_log.h"

#include <array>

namespace Tessaron {
namespace {

std::string errors;
void RecordError(const std::string& argLine) {
    errors += argLine + "\n";
}

// A save in which many values have the wrong type or are out of range, as after damage, from another version, or edited
// by the player.
class OddSaveTest : public WholeGameTest {
protected:
    OddSaveTest() { KRTLogger::onErrorLogged += RecordError; }
    ~OddSaveTest() override { KRTLogger::onErrorLogged -= RecordError; }

    void Prepare() override {
        if (!random) return;
        constexpr std::array kOddValues{" : System.String",
                                        "x : System.String",
                                        "{} : System.String",
                                        "[1,2] : System.String",
                                        "-1 : System.Int32",
                                        "0 : System.Int32",
                                        "7 : System.Int32",
                                        "2147483647 : System.Int32",
                                        "-2147483648 : System.Int32",
                                        "-1 : System.Int64",
                                        "4611686018427387903 : System.Int64",
                                        "638453664000000000 : System.Int64",
                                        "NaN : System.Single",
                                        "True : System.Boolean",
                                        "False : System.Boolean",
                                        "x : System.Char"};
        KRTPlayerPrefs store(files::DataDirectory());
        store.LoadPrefs();
        const std::string saved = store.Serialize();
        std::string odd;
        for (std::string_view record : save_text::SafeSplit(saved, save_text::PARAMETERS_SEPERATOR, true)) {
            if (!odd.empty()) odd += save_text::PARAMETERS_SEPERATOR;
            const bool isOdd = random->NextInt(4) == 0;
            if (isOdd) record = record.substr(0, record.find(save_text::KEY_VALUE_SEPERATOR) + 3);
            odd += record;
            if (isOdd) odd += kOddValues[static_cast<std::size_t>(random->NextInt(kOddValues.size()))];
        }
        files::Replace(KRTFileSaveLoad::GetLastFileSavedPath(), KRTUtil::DESEncryptToBase64(odd, "ABCDEFGH"));
    }

    std::optional<Random> random;
};

TEST_F(OddSaveTest, CanBePlayedAndIsRepaired) {
    expected_log::IgnoreAll();
    for (std::uint64_t seed = 0; seed < 8; ++seed) {
        SCOPED_TRACE(seed);
        StartGame("phone", false, GameType::AllFives, seed);
        for (std::uint64_t steps = 0; steps < 3 * seed; ++steps) player->PlayStep();
        random.emplace(seed);
        Restart();
        if (HasFailure()) return;
        for (int steps = 0; steps < 20; ++steps) player->PlayStep();
        EXPECT_EQ(errors.find("exception in"), std::string::npos) << errors;

        random.reset();
        Restart();  // the damaged file is still read until it is the older one and replaced
        errors.clear();
        Restart();
        EXPECT_EQ(errors, "");
    }
}

}  // namespace
}  // namespace Tessaron
