#include "app/player_prefs.h"
#include "app/save_text.h"
#include "platform/files/asset_folder.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"

#include <cstdio>
#include <exception>

using namespace KRT;

namespace {

constexpr const char* kHelp =
    "Prints the content of a save, one line per value.\n\n"
    "print_save         prints the player's newest save\n"
    "print_save FILE    prints the save in this file\n";

}  // namespace

int main(int argCount, char** argValues) {
    if (argCount > 2 || (argCount == 2 && argValues[1] == std::string_view("--help"))) {
        std::fputs(kHelp, argCount > 2 ? stderr : stdout);
        return argCount > 2 ? 2 : 0;
    }
    TheSettings().ReadFile(Resources().Find("config/settings"));
    TheSettings().ReadFile(files::Join(files::DataDirectory(), "settings.txt"));
    KRTPlayerPrefs store(files::DataDirectory());
    try {
        std::string content;
        if (argCount < 2) {
            store.LoadPrefs();
            if (store.Serialize().empty()) {
                std::fprintf(stderr, "There is no saved game in %s\n", files::DataDirectory().c_str());
                return 1;
            }
        } else if (!files::Read(argValues[1], content) || !store.DecryptAndDeserialize(content)) {
            std::fprintf(stderr, "%s is not a saved game\n", argValues[1]);
            return 1;
        }
    } catch (const std::exception& failure) {
        std::fprintf(stderr, "%s\n", failure.what());
        return 1;
    }
    const std::string text = store.Serialize();
    for (const std::string_view record : save_text::SafeSplit(text, save_text::PARAMETERS_SEPERATOR, true)) {
        std::printf("%.*s\n", static_cast<int>(record.size()), record.data());
    }
}
