#include "fuzz/fuzz.h"

#include "app/player_prefs.h"
#include "platform/files/settings.h"

#include <stdexcept>

namespace {

using KRT::KRTPlayerPrefs;

std::string Sample() {
    KRTPlayerPrefs store("");
    store.SetDateTime("FreshInstallTime", KRT::DateTime(2024, 3, 7, 12, 0, 0, KRT::DateTime::Kind::Local));
    store.SetString("LastAppVersionRan", "1.0.0");
    store.SetBool("Settings.Sound", true);
    store.SetFloat("KRTStat.AverageScore", 12.5f);
    store.SetULong("KRTStat.Points", 18446744073709551615u);
    store.SetUInt("Progression.Level", 7);
    store.SetString("Player : Name;", "A\\B ; \xC3\xA9");
    store.SetString("", "");
    return store.Serialize();
}

const fuzz::Register saveText([] {
    return fuzz::Target{"save_text",
                        {Sample()},
                        {" ; ", " : ", "\\", "\\;", ";", "System.Int32", "System.Single", "System.Boolean",
                         "System.DateTime", "1e999", "-0", "NaN", "\n"},
                        [](const std::string& argText) {
                            KRTPlayerPrefs store("");
                            try {
                                store.Deserialize(argText);
                            } catch (const std::invalid_argument&) {
                                return;
                            }
                            KRTPlayerPrefs again("");
                            again.Deserialize(store.Serialize());
                            fuzz::Require(again.Serialize() == store.Serialize(),
                                          "Data is unchanged after it is saved and loaded again");
                        }};
});

const fuzz::Register saveFile([] {
    KRT::TheSettings().Set("save.key", "ABCDEFGH");
    KRTPlayerPrefs store("");
    store.Deserialize(Sample());
    return fuzz::Target{
        "save_file", {store.SerializeAndEncrypt()}, {"=", "\n", "AAAA", "+/"}, [](const std::string& argText) {
            try {
                KRTPlayerPrefs("").DecryptAndDeserialize(argText);
            } catch (const std::invalid_argument&) {
            }
        }};
});

}  // namespace
