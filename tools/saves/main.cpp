// Prints the content of a save, one line per value.
//   build/bin/print_save          the player's newest save
//   build/bin/print_save FILE     the save in this file

#include "app/player_prefs.h"
#include "app/save_text.h"
#include "platform/files/asset_folder.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"

#include <cstdio>
#include <exception>

using namespace KRT;

int main(int argCount, char** argValues) {
    TheSettings().ReadFile(Resources().Find("config/settings"));
    TheSettings().ReadFile(files::Join(files::DataDirectory(), "settings.txt"));
    KRTPlayerPrefs store(files::DataDirectory());
    try {
        std::string content;
        if (argCount < 2) {
            store.LoadPrefs();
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
