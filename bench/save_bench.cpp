#include "app/player_prefs.h"

#include "platform/files/files.h"
#include "platform/files/preferences.h"
#include "platform/files/settings.h"

#include <benchmark/benchmark.h>

#include <filesystem>
#include <string>

namespace KRT {

namespace {

constexpr int kKeys = 2000;

// Adds values like those of the managers: names of two words, mostly numbers, some texts.
void Fill(KRTPlayerPrefs& argStore) {
    for (int i = 0; i < kKeys; ++i) {
        const std::string key = "Statistics.GamesPlayed" + std::to_string(i);
        if (i % 4 == 0) {
            argStore.SetString(key, "A line of text; with a name: " + std::to_string(i));
        } else if (i % 4 == 1) {
            argStore.SetFloat(key, static_cast<float>(i) * 0.1f);
        } else {
            argStore.SetInt(key, i);
        }
    }
}

struct Folder {
    Folder() : path((std::filesystem::temp_directory_path() / "tessaron-bench").string()) {
        TheSettings().Set("save.key", "ABCDEFGH");
        files::SetDataDirectory(path);
        ResetPreferences();
    }
    ~Folder() {
        ResetPreferences();  // waits until they are written
        std::filesystem::remove_all(path);
    }
    std::string path;
};

// The main thread's part of a save, without writing it to the disk.
void SaveTextOf2000Keys(benchmark::State& argState) {
    const Folder folder;
    KRTPlayerPrefs store(folder.path);
    for (auto _ : argState) {
        store.DeleteAll();
        Fill(store);
        benchmark::DoNotOptimize(store.SerializeAndEncrypt());
    }
}
BENCHMARK(SaveTextOf2000Keys)->Unit(benchmark::kMillisecond);

// A whole save, until it is on the disk.
void SaveOf2000Keys(benchmark::State& argState) {
    const Folder folder;
    KRTPlayerPrefs store(folder.path);
    for (auto _ : argState) {
        store.DeleteAll();
        Fill(store);
        store.SavePrefs();
    }
}
BENCHMARK(SaveOf2000Keys)->Unit(benchmark::kMillisecond)->UseRealTime();

void LoadOf2000Keys(benchmark::State& argState) {
    const Folder folder;
    KRTPlayerPrefs store(folder.path);
    Fill(store);
    store.SavePrefs();
    for (auto _ : argState) store.LoadPrefs();
}
BENCHMARK(LoadOf2000Keys)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace KRT
