#include "tools/servers/other_games.h"

#include "foundation/digest.h"
#include "foundation/json.h"
#include "foundation/text_format.h"
#include "platform/draw/cut_out.h"
#include "platform/draw/sprite.h"

#include <algorithm>
#include <array>

namespace other_games {

namespace {

using namespace KRT;

struct Game {
    const char *id, *title, *description;
};

constexpr std::array<Game, 8> kGames{{
    {"cards", "Patience", "One deck, one lamp, and all the time in the world."},
    {"squares", "Patchwork", "Sew every patch into the quilt, and leave no corner bare."},
    {"words", "Letters", "Seven letters lie on the table. How many words are in them?"},
    {"hexagons", "Busy Hive", "Fill the comb, cell by cell, before the rain comes."},
    {"marbles", "Marbles", "A flick of the finger, a click, and the lane is clear."},
    {"lanterns", "Lanterns", "Light the whole street with as few matches as you can."},
    {"fish", "Koi Pond", "Lead each fish home between the lily pads."},
    {"boats", "Regatta", "Read the wind, trim the sail, and be first around the buoy."},
}};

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

Json Burst(const Game& argGame, const std::string& argAddress) {
    const std::string id = argGame.id;
    const std::string tracker = argAddress + "/trackers/burst/";
    return Json::Object{{"getXId", "burst-" + id},
                        {"titleText", argGame.title},
                        {"descriptionText", std::string(argGame.description) + " From the makers of <!GameName!>."},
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

std::string Promotions(const std::string& argAddress) {
    Json bursts = Json::MakeArray();
    for (const Game& game : kGames) bursts.Add(Burst(game, argAddress));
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
        game->id, game->title, game->description);
}

std::string Picture(std::string_view argName) {
    if (!argName.starts_with("app_") || !pictures::Has(argName)) return "";
    const std::vector<std::byte> png = CutOut(*pictures::Find(argName)).EncodePng();
    return {reinterpret_cast<const char*>(png.data()), png.size()};
}

}  // namespace other_games
