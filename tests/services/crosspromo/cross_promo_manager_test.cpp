#include "services/crosspromo/cross_promo_manager.h"

#include "app/dictionary_storage.h"
#include "app/timer_manager.h"
#include "foundation/text_format.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"
#include "platform/net/http.h"
#include "platform/net/http_server.h"
#include "platform/scene/build.h"
#include "platform/scene/stage.h"
#include "services/ads/settings_ad_services.h"
#include "services/crosspromo/promotion_button.h"
#include "services/net/networking_manager.h"
#include "support/expected_log.h"
#include "support/scratch_folder.h"
#include "support/wait_until.h"

#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <mutex>

namespace QDZ {
namespace {

Json Spot(const std::string& argName) {
    return Json::Object{{"titleText", argName},           {"imageUrl", "/" + argName + ".png"},
                        {"androidStoreUrl", "https://s"}, {"iOsStoreId", "1"},
                        {"kochavaAttribution", "k"},      {"androidBundleId", argName},
                        {"clientSortWhenInstalled", true}};
}

Json Burst(const std::string& argId, const char* argStart = "2024-03-01", const char* argEnd = "2024-03-31T18:00") {
    return Json::Object{{"getXId", argId},           {"titleText", argId},      {"descriptionText", "d"},
                        {"startDate", argStart},     {"endDate", argEnd},       {"imageUrl", "/" + argId + ".png"},
                        {"kochavaAttribution", "k"}, {"analyticsAppName", "a"}, {"androidStoreUrl", "https://s"},
                        {"bundleId", argId}};
}

// Starts the manager with a local server, and restarts it with the values it has saved.
class CrossPromoTest : public testing::Test {
protected:
    CrossPromoTest() {
        files::SetDataDirectory(folder.Path());
        TheSettings().Set("servers.address", server.Address());
        TheSettings().Set("remote.CpxEndpointUrl", server.Address() +
                                                       "/config?id=[configValidationId]&size=[trayImageSize]"
                                                       "&bvGlobalId=[bvGlobalId]");
        TheSettings().Set("remote.CpxTrayResults", "true");
    }
    ~CrossPromoTest() override {
        http::Stop();
        ResetStage();
        for (const char* name : {"remote.CpxEndpointUrl", "remote.CpxTrayResults", "device.installedPackages"}) {
            TheSettings().Set(name, "");
        }
    }

    HttpServerResponse Answer(const HttpServerRequest& argRequest) {
        const std::lock_guard guard(lock);
        if (argRequest.path == "/identity/token") return {.body = R"({"token":"t","expiresAt":"2099-01-01"})"};
        if (argRequest.path == "/config") {
            lastQuery = argRequest.query;
            return config;
        }
        if (argRequest.path == "/gone.png") return {.code = 404};
        const std::vector<std::byte> png = Bitmap(2, 2).EncodePng();
        return {.body = {reinterpret_cast<const char*>(png.data()), png.size()}};
    }
    void Offer(const Json::Array& argBursts, const Json::Array& argTray, const Json::Array& argResults) {
        // Addresses of pictures must be complete.
        const auto complete = [&](Json::Array argPromotions) {
            for (Json& promotion : argPromotions) {
                promotion.Set("imageUrl", server.Address() + promotion["imageUrl"].AsString());
            }
            return argPromotions;
        };
        const std::lock_guard guard(lock);
        config = {.body = Json(Json::Object{{"validationId", "v1"},
                                            {"getx", complete(argBursts)},
                                            {"tray", Json::Object{{"promotions", complete(argTray)}}},
                                            {"resultscreen", Json::Object{{"promotions", complete(argResults)},
                                                                          {"resetIndexId", rotation}}}})
                              .Write()};
    }
    void OfferOnly(HttpServerResponse argAnswer) {
        const std::lock_guard guard(lock);
        config = std::move(argAnswer);
    }

    // Waits until the reply has been processed and the buttons show argExpected. Returns the names of the games by tag.
    std::string Start(const std::string& argExpected = "",
                      const QDZCrossPromoManager::Settings& argSettings = {
                          .crossPromoAdTags = {"a", "b", "results-a", "results-b"}}) {
        http::Stop();  // requests end with the program that sent them
        ResetStage();
        Node& root = TheStage().Root();
        root.Add<KRTSettingsAdServices>();
        root.Add<KRTNetworkingManager>();
        root.Add<KRTTimerManager>();
        manager = &root.Add<QDZCrossPromoManager>(argSettings);
        manager->LoadMyData(storage);
        manager->DoFirstUpdate();
        manager->Initialize("td");
        const std::string unused = folder / "xpromo/images/unused";  // deleted after every reply
        if (!TheSettings().Text("remote.CpxEndpointUrl").empty()) files::Replace(unused, "");
        WaitUntil([&] { return !files::Exists(unused) && (argExpected.empty() || Shown() == argExpected); });
        return Shown();
    }
    // Waits, because the pictures are downloaded in any order. An empty id stands for no promotion.
    bool Presents(const std::string& argId, DateTime argDate) {
        return WaitUntil([&] {
            const QDZCrossPromoGetXData* found = manager->GetValidGetXPromoForDate(argDate);
            return (found ? found->id : "") == argId;
        });
    }
    std::string Shown() const {
        std::string shown;
        for (const std::string& tag : manager->settings.crossPromoAdTags) {
            const std::string title = manager->GetCrossPromoButtonText(tag);
            shown += (shown.empty() ? "" : " ") + (title.empty() ? "-" : title);
            EXPECT_EQ(manager->GetCrossPromoSpotImage(tag) != nullptr, !title.empty());
        }
        return shown;
    }
    void Save() {
        storage.DeleteAll();
        manager->SaveMyData(storage);
    }

    ScratchFolder folder;
    std::mutex lock;
    HttpServerResponse config;
    std::string rotation = "spring";
    HttpServerRequest::Pairs lastQuery;
    HttpServer server{[this](const HttpServerRequest& argRequest) { return Answer(argRequest); }};
    KRTDictionaryStorage storage;
    QDZCrossPromoManager* manager = nullptr;
};

TEST_F(CrossPromoTest, AssignsDifferentGamesWithInstalledOnesLast) {
    TheSettings().Set("device.installedPackages", "cards");
    Offer({}, {Spot("cards"), Spot("fish"), Spot("boats")}, {Spot("cards"), Spot("words")});
    EXPECT_EQ(Start("fish boats words cards"), "fish boats words cards");
    EXPECT_EQ(manager->GetNumberOfHighPriorityPromos(), 2);
    Offer({}, {Spot("fish")}, {});
    EXPECT_EQ(Start("fish - - -"), "fish - - -");
}

TEST_F(CrossPromoTest, ShortensNamesThatDoNotFitOnTwoLines) {
    struct Case {
        const char* name;
        int lines;
        bool isWhole;
    };
    for (const Case& row :
         {Case{"Patience", 1, true}, Case{"Lanterns over the Lake", 2, true},
          Case{"The Crossword Kingdom of a Thousand Wonders", 2, false}, Case{"Busybumblebeehivehoney", 2, true}}) {
        Json game = Spot("game");
        game.Set("titleText", row.name);
        Offer({}, {game}, {});
        Start(std::string(row.name) + " - - -");
        const Build place(TheStage().Root().AddRectChild("game"));
        const auto name =
            place.Text("name", Center({324.0f, 120.0f}), {.size = 64.0f, .breaksWords = true, .smallestSize = 44.0f});
        const auto picture = place.Put<RawImage>("picture", Fill());
        place
            .Attach<QDZCrossPromoButton>({.crossPromoTag = "a",
                                          .button = place.Attach<KRTTMPButton>({.button = {}, .label = name}),
                                          .image = picture,
                                          .buttonImageTransform = picture})
            ->Init();
        EXPECT_EQ(name->Text() == row.name, row.isWhole) << name->Text();
        EXPECT_EQ(name->Text().ends_with("…"), !row.isWhole) << name->Text();
        EXPECT_EQ(name->LineCount(), row.lines) << name->Text();
        EXPECT_LE(name->TextBounds().width, 324.5f) << name->Text();
    }
}

TEST_F(CrossPromoTest, RotatesGamesOnASingleButtonBelowResults) {
    TheSettings().Set("device.installedPackages", "cards");
    const QDZCrossPromoManager::Settings single{.crossPromoAdTags = {"result"}, .resultsScreenTrayEnabled = false};
    const Json::Array games{Spot("cards"), Spot("fish"), Spot("gone"), Spot("words")};
    Offer({}, {}, games);
    EXPECT_EQ(Start("fish", single), "fish");
    for (const char* next : {"words", "fish", "words"}) {
        manager->CrossPromoSpotImpression("result");
        manager->ReloadCrossPromoAd("result");
        EXPECT_EQ(Shown(), next);
    }
    Save();
    EXPECT_EQ(Start("words", single), "words") << "the rotation continues";
    storage.SetInt("ResultPromoIndex", 7);
    EXPECT_EQ(Start("fish", single), "fish") << "the saved index can be too large";
    Save();
    storage.SetInt("ResultPromoIndex", 2);
    rotation = "summer";
    Offer({}, {}, games);
    EXPECT_EQ(Start("fish", single), "fish") << "the servers have started a new rotation";
}

TEST_F(CrossPromoTest, KeepsTheLastGamesIfTheServersFail) {
    Offer({Burst("regatta")}, {Spot("fish")}, {Spot("words")});
    Start();
    Save();
    const DateTime day(2024, 3, 7);
    EXPECT_EQ(manager->GetValidGetXPromoForDate(day), nullptr) << "the promotion is available from the next start on";
    for (const HttpServerResponse& answer :
         {HttpServerResponse{.code = 204}, HttpServerResponse{.code = 500}, HttpServerResponse{.body = "\x01{"},
          HttpServerResponse{.body = "[1]"}, HttpServerResponse{.body = ""}}) {
        OfferOnly(answer);
        EXPECT_EQ(Start("fish - words -"), "fish - words -") << answer.code << answer.body;
        EXPECT_TRUE(Presents("regatta", day));
        EXPECT_EQ(lastQuery.at(0).second, "v1");
        EXPECT_EQ(lastQuery.size(), 2u) << "the parameter is omitted without a global id";
        Save();
    }
}

TEST_F(CrossPromoTest, DeletesItsDataWhenDisabledRemotely) {
    Offer({Burst("regatta")}, {Spot("fish")}, {});
    Start();
    TheSettings().Set("remote.CpxEndpointUrl", "");
    Save();
    Start();
    Save();
    Start();
    EXPECT_FALSE(manager->IsCpxBurstConfigured());
    EXPECT_EQ(files::List(folder / "xpromo"), std::vector<std::string>{"images/"});
    EXPECT_TRUE(files::List(folder / "xpromo/images").empty());
}

TEST_F(CrossPromoTest, IgnoresAConfigurationThatWasModifiedOnDisk) {
    Offer({Burst("regatta")}, {Spot("fish")}, {});
    Start();
    Save();
    files::Replace(folder / "xpromo/xpromoconfig.json", R"({"getx":[]})");
    OfferOnly({.code = 500});
    EXPECT_EQ(Start("- - - -"), "- - - -");
    EXPECT_FALSE(manager->IsCpxBurstConfigured());
}

TEST_F(CrossPromoTest, DownloadsAnInvalidPictureAgain) {
    Offer({}, {Spot("fish")}, {});
    Start("fish - - -");
    Save();
    const std::string picture = folder / "xpromo/images/fish.png";
    files::Replace(picture, "<html>Please log in to this network");
    // Textures are cached by the time of their file, and both files may have been written at the same time.
    std::filesystem::last_write_time(picture, std::filesystem::last_write_time(picture) + std::chrono::seconds(1));
    expected_log::Expect("Not a picture that can be shown");
    EXPECT_EQ(Start("- - - -"), "- - - -");
    Save();
    EXPECT_EQ(Start("fish - - -"), "fish - - -");
}

TEST_F(CrossPromoTest, SelectsTheFirstPromotionForTheDate) {
    TheSettings().Set("device.installedPackages", "cards");
    Json neverSeen = Burst("boats");  // would always be new, because its id contains the separator of saved ids
    neverSeen.Set("getXId", "boats\x02");
    Offer({Burst("cards"), Burst("early", "2024-02-01", "2/29/2024"), Burst("odd", "soon", "31/3/2024"), neverSeen,
           Burst("fish"), Burst("words", "2024-03-01", "2024-04-01")},
          {}, {});
    Start();
    Save();
    Start();
    struct Case {
        DateTime date;
        std::string id;
    };
    for (const Case& row : {Case{DateTime(2024, 2, 29), "early"}, Case{DateTime(2024, 2, 29, 0, 0, 1), ""},
                            Case{DateTime(2024, 3, 1), "fish"}, Case{DateTime(2024, 3, 31, 18), "fish"},
                            Case{DateTime(2024, 3, 31, 18, 0, 1), "words"}, Case{DateTime(2024, 4, 1, 0, 0, 1), ""}}) {
        EXPECT_TRUE(Presents(row.id, row.date)) << row.id;
    }
    storage.SetString("SeenGetXPromos", "fish\x02");
    Start();
    EXPECT_TRUE(Presents("words", DateTime(2024, 3, 7)));
}

}  // namespace
}  // namespace QDZ
