#include "app/dictionary_storage.h"
#include "platform/files/files.h"
#include "services/abtests/ab_test_manager.h"
#include "support/expected_log.h"
#include "support/fresh_stage.h"
#include "support/scratch_folder.h"

namespace KRT {
namespace {

using Source = KRTABTest::CollapseSource;

class ManagedTrials : public FreshStage {};

KRTABTestScriptableObject Trial() {
    KRTABTestScriptableObject trial;
    trial.testName = "Colour";
    trial.buckets = {{0, 1.0f, "Red", "red"}, {1, 3.0f, "Blue", "blue"}};
    trial.testCollapseConfig = {{1, 0}, {2, 1, false, true}};
    return trial;
}

TEST(Trials, ChooseGroupsByTheirWeights) {
    const KRTABTest trial(Trial());
    for (const auto& [chance, name] : {std::pair{0.2, "Red"}, {0.25, "Blue"}, {0.99, "Blue"}, {1.0, "Red"}}) {
        EXPECT_EQ(trial.PickBucket(chance)->name, name) << chance;
    }
}

// The player is in group 1 when the test collapses to group 0.
TEST(Trials, MovePlayersWhenTheTestCollapses) {
    struct Case {
        bool onlyNew, atOnce;
        bool isMovedNow, isMovedNext;
    };
    for (const Case& row : {Case{false, true, true, true}, {false, false, false, true}, {true, false, false, false}}) {
        KRTDictionaryStorage save;
        KRTABTest trial(Trial());
        trial.LoadMyData(save);
        trial.Init(true, trial.GetBucketWithID(1));
        trial.CollapseToBucket(0, row.onlyNew, row.atOnce, Source::AdParams);
        trial.LaunchURLCollapse(1, true);  // too late, ignored
        EXPECT_EQ(trial.GetActiveBucket()->id, row.isMovedNow ? 0 : 1);

        trial.SaveMyData(save);
        KRTABTest next(Trial());
        next.LoadMyData(save);
        next.Init(false);
        EXPECT_EQ(next.GetActiveBucket()->id, row.isMovedNext ? 0 : 1);
    }
}

TEST(Trials, NeverAddPlayersWhoWereLeftOut) {
    KRTABTestScriptableObject definition = Trial();
    definition.targetedUserTypes = KRTABTestScriptableObject::UserTypes::New;
    KRTDictionaryStorage save;
    for (const bool isNew : {false, true}) {
        KRTABTest trial(definition);
        trial.LoadMyData(save);
        trial.Init(isNew);
        EXPECT_FALSE(trial.IsUserInTest());
        trial.CollapseToBucket(1, false, true, Source::AdParams);
        EXPECT_FALSE(trial.GetActiveBucket());
        trial.SaveMyData(save);
    }
}

TEST_F(ManagedTrials, IncludeOnlyTargetedPlayers) {
    const ScratchFolder folder;
    auto& manager = root.Add<KRTABTestManager>();
    for (const std::string platform : {"ios", "android", "all"}) {
        files::Replace(folder / platform, R"({"trials": [{"name": ")" + platform + R"(", "platforms": ")" + platform +
                                              R"(", "groups": [{"name": "a"}, {"name": "b"}]}]})");
        EXPECT_EQ(manager.ReadFile(folder / platform), "");
    }
    for (const bool isWanted : {false, true}) {
        KRTABTestScriptableObject chosen = Trial();
        chosen.testName = isWanted ? "wanted" : "unwanted";
        chosen.targetedUserAdditionalCheck = [isWanted] { return isWanted; };
        manager.AddTest(chosen);
    }
    KRTDictionaryStorage save;
    manager.LoadMyData(save);
    manager.InitializeTests(true);
    std::string isIn;
    for (const auto& trial : manager.GetActiveABTests()) isIn += trial->IsUserInTest() ? trial->TestName() + " " : "";
    EXPECT_EQ(isIn, "android all wanted ");
}

TEST_F(ManagedTrials, CanCollapseBeforeTheyAreInitialised) {
    auto& manager = root.Add<KRTABTestManager>();
    manager.AddTest(Trial());
    manager.HandleLaunchUrl("abteststate", "BLUE");
    KRTDictionaryStorage save;
    manager.LoadMyData(save);
    manager.InitializeTests(true);
    EXPECT_EQ(manager.GetTestByName("Colour")->GetActiveBucketName(), "Blue");
    Json columns = Json::MakeObject();
    manager.PopulateTreasureDataParameters(columns);
    EXPECT_EQ(columns["abtest_bucket"].AsString(), "blue");
    manager.SetUserBucketForTest("Colour", 0);
    EXPECT_EQ(manager.GetTestByName("Colour")->GetOriginalBucket()->name, "Red");
}

}  // namespace
}  // namespace KRT
