#include "platform/files/files.h"
#include "platform/files/settings.h"
#include "services/ads/ads_test.h"
#include "support/expected_log.h"

namespace KRT {
namespace {

class AdParamsTest : public AdsTest {};

TEST_F(AdParamsTest, CallEachWaitingListenerOnce) {
    const Action waiting = Note("a");
    ads->RegisterOnAdParamsReadyCB(waiting);
    ads->RegisterOnAdParamsReadyCB(Note("b"));
    ads->RegisterOnAdParamsReadyCB(waiting);
    library.Answer("getAdparamInt", 7);
    EXPECT_EQ(ads->GetAdParamInt("key", 3), 3) << "the library has not been started";
    StartLibrary();
    run.Step();
    EXPECT_EQ(TakeJournal(), "");
    library.Tell("adParamsReady");
    library.Tell("adParamsReady");
    run.Step();
    EXPECT_EQ(TakeJournal(), "ba");
    ads->RegisterOnAdParamsReadyCB(Note("c"));
    EXPECT_EQ(TakeJournal(), "c") << "called at once";
}

// The library may have its parameters before anything has registered a callback.
TEST_F(AdParamsTest, AreReportedOnceToEachListener) {
    Revlane early("params", RevlanePlatforms::Android, false, false);
    library.Tell("adParamsReady");
    KRTRL2AdParams params(early);
    KRTDummyAdParams dummy;
    for (const char* name : {"a", "b"}) {
        params.SetOnAdParamsReadyCB(Note(name));
        dummy.SetOnAdParamsReadyCB(Note(name));
    }
    EXPECT_EQ(TakeJournal(), "ab") << "the defaults are available at once";
    run.Step();
    EXPECT_EQ(TakeJournal(), "ab");
}

TEST_F(AdParamsTest, HaveTheNameThatTheGameHasSet) {
    ads->adParamsName = {{.value = "cards"}};
    StartLibrary();
    EXPECT_EQ(library.paramsName, "cards");
}

TEST_F(AdParamsTest, ReadListsAndReturnDefaultsAfterFailures) {
    StartLibrary();
    library.Answer("getAdparamArray", "");
    EXPECT_TRUE(ads->GetAdParamArray("list").empty());
    library.Answer("getAdparamArray", R"({"arraydata": ["one", "two"]})");
    EXPECT_EQ(ads->GetAdParamArray("list"), (std::vector<std::string>{"one", "two"}));
    library.Answer("getAdparamArray", R"(["one"])");
    EXPECT_TRUE(ads->GetAdParamArray("list").empty());
    library.Answer("getAdparamArray", "one");
    expected_log::Expect("A remote list cannot be read");
    EXPECT_TRUE(ads->GetAdParamArray("list").empty());
    expected_log::Expect("getAdparamInt");
    EXPECT_EQ(ads->GetAdParamInt("number", 5), 5) << "the library does not have this method";
}

TEST_F(AdParamsTest, CanBeBuiltIntoTheGame) {
    const TemporaryDirectory resources;
    files::MakeDirectory(files::Join(resources.Path(), "BuiltInAdparams"));
    files::Replace(files::Join(resources.Path(), "BuiltInAdparams/shop.json"),
                   R"({"Params": {"a": "5", "b": 2.6, "c": true, "d": ["x"]}})");
    const KRTBuiltInAdParams params("shop", *AssetFolder::Open(resources.Path()));
    EXPECT_EQ(params.GetInt("a", 0), 5);
    EXPECT_EQ(params.GetInt("b", 0), 3);
    EXPECT_EQ(params.GetInt("c", 0), 1);
    EXPECT_EQ(params.GetInt("d", 8), 8);
    EXPECT_EQ(params.GetString("b", "default"), "default");
    EXPECT_FALSE(params.AdParamsReceived());
    run.Step();
    EXPECT_TRUE(params.AdParamsReceived());
}

}  // namespace
}  // namespace KRT
