#include "tools/servers/other_games.h"

#include "foundation/digest.h"
#include "foundation/json.h"
#include "foundation/text_format.h"
#include "platform/draw/cut_out.h"
#include "platform/draw/sprite.h"
#include "platform/files/asset_folder.h"
#include "platform/files/settings.h"

#include <algorithm>
#include <array>

namespace other_games {

namespace {

using namespace KRT;

struct Game {
    const char *id, *title;
};

constexpr std::array<Game, 8> kGames{{{"cards", "Patience"},
                                      {"squares", "Patchwork"},
                                      {"words", "Letters"},
                                      {"hexagons", "Busy Hive"},
                                      {"marbles", "Marbles"},
                                      {"lanterns", "Lanterns"},
                                      {"fish", "Koi Pond"},
                                      {"boats", "Regatta"}}};

// The texts about the games, in the player's language or, if there are none, in English.
class Words {
public:
    explicit Words(std::string_view argLanguage = {}) {
        const bool isCode = std::ranges::all_of(
            argLanguage, [](char letter) { return letter == '-' || (letter >= 'A' && letter <= 'Z'); });
        std::string path;
        if (isCode) path = Resources().Find("pages/" + std::string(argLanguage) + "/games");
        texts.ReadFile(path.empty() ? Resources().Find("pages/games") : path);
    }
    std::string operator[](const char* argName) const { return texts.Text(argName); }

private:
    Settings texts;
};

Json Spot(const Game& argGame, const std::string& argAddress, std::string_view argPlace) {
    const std::string id = argGame.id;
    const auto tracker = [&](const char* argWhat) {
        return text::Format("{0}/trackers/{1}?game={2}&place={3}", argAddress, argWhat, id, argPlace);
    };
    return Json::Object{{"titleText", argGame.title},
                        {"imageUrl", argAddress + "/pictures/app_" + id + ".png"},
                        {"androidBundleId", "com.example." + id},
                        {"androidStoreUrl", argAddress + "/store/" + id},
                        {"iOsStoreId", "1000"},
                        {"kochavaAttribution", "tessaron-" + id},
                        {"bvxImpressionTracker", tracker("impression")},
                        {"bvxClickTracker", tracker("click")},
                        {"analyticsAppName", argGame.title},
                        {"clientSortWhenInstalled", true}};
}

Json Spots(const std::string& argAddress, std::string_view argPlace) {
    Json spots = Json::MakeArray();
    for (const Game& game : kGames) spots.Add(Spot(game, argAddress, argPlace));
    return spots;
}

Json Burst(const Game& argGame, const std::string& argAddress, const Words& argWords) {
    const std::string id = argGame.id;
    const std::string tracker = argAddress + "/trackers/burst/";
    return Json::Object{{"getXId", "burst-" + id},
                        {"titleText", argGame.title},
                        {"descriptionText", argWords[argGame.id] + " " + argWords["makers"]},
                        {"startDate", "2024-01-01"},
                        {"endDate", "2099-12-31"},
                        {"imageUrl", argAddress + "/pictures/app_" + id + "_wide.png"},
                        {"bundleId", "com.example." + id},
                        {"kochavaAttribution", "tessaron-" + id},
                        {"androidStoreUrl", argAddress + "/store/" + id},
                        {"analyticsAppName", argGame.title},
                        {"bvxDismissTracker", tracker + "dismiss?game=" + id},
                        {"bvxImpressionTracker", tracker + "impression?game=" + id},
                        {"bvxClickTracker", tracker + "click?game=" + id}};
}

}  // namespace

std::string Promotions(const std::string& argAddress, std::string_view argLanguage) {
    const Words words(argLanguage);
    Json bursts = Json::MakeArray();
    // Only one: each is shown once, at a start or after a game, so with eight, every start would show one for days.
    bursts.Add(Burst(kGames.front(), argAddress, words));
    Json all = Json::Object{
        {"getx", bursts},
        {"tray", Json::Object{{"badgeId", "winter"},
                              {"bvxTrayOpenTracker", argAddress + "/trackers/tray"},
                              {"promotions", Spots(argAddress, "tray")}}},
        {"resultscreen", Json::Object{{"resetIndexId", "winter"}, {"promotions", Spots(argAddress, "results")}}}};
    all.Set("validationId", KRTUtil::CalcMD5(all.Write()));
    return all.Write();
}

std::string StorePage(std::string_view argGame) {
    const auto* game = std::ranges::find(kGames, argGame, &Game::id);
    if (game == kGames.end()) return "";
    return text::Format(
        "<!doctype html><meta charset=utf-8><meta name=viewport content='width=device-width'><title>{1}</title>"
        "<style>body{{margin:0;min-height:100vh;display:grid;place-items:center;background:#1D525B;font:20px "
        "sans-serif}}"
        "main{{max-width:480px;padding:32px;border-radius:32px;background:#FFFAEC;color:#2A1C13;text-align:center}}"
        "img{{width:100%}}</style><main><img src='/pictures/app_{0}_wide.png' alt=''><h1>{1}</h1><p>{2}</p></main>",
        game->id, game->title, Words()[game->id]);
}

std::string Picture(std::string_view argName) {
    if (!argName.starts_with("app_") || !pictures::Has(argName)) return "";
    const std::vector<std::byte> png = CutOut(*pictures::Find(argName)).EncodePng();
    return {reinterpret_cast<const char*>(png.data()), png.size()};
}

}  // namespace other_games
