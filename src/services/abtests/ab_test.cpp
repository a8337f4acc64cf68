#include "services/abtests/ab_test.h"

#include "app/app_screen_manager.h"
#include "app/platform_scheme_strings.h"
#include "foundation/logger.h"
#include "platform/base/random.h"

#include <algorithm>

namespace KRT {

namespace {

constexpr const char* INITIAL_TEST_PLACEMENT_KEY = "InitialTestPlacement";
constexpr const char* IS_USER_IN_TEST_KEY = "IsUserInTest";
constexpr const char* USER_BUCKET_ID_KEY = "UserBucketID";
constexpr const char* IS_COLLAPSED_KEY = "IsCollapsed";
constexpr const char* COLLAPSE_SOURCE_KEY = "CollapseSource";
constexpr const char* COLLAPSED_BUCKET_KEY = "CollapsedBucket";
constexpr const char* COLLAPSE_FOR_FUTURE_USERS_ONLY = "CollapseForFutureUsersOnly";

template <typename Flags>
bool Includes(Flags argTargeted, Flags argUser) {
    return static_cast<int>(argTargeted) & static_cast<int>(argUser);
}

}  // namespace

void KRTABTestScriptableObject::Read(ConfigReader& argTrial) {
    argTrial.Read("name", testName);
    argTrial.Read("players", targetedUserTypes,
                  {{"all", UserTypes::All}, {"new", UserTypes::New}, {"existing", UserTypes::Existing}});
    argTrial.Read("platforms", targetedUserPlatforms,
                  {{"all", UserPlatforms::All}, {"ios", UserPlatforms::iOS}, {"android", UserPlatforms::Android}});
    argTrial.Read("devices", targetedUserDevices,
                  {{"all", UserDevices::All}, {"phone", UserDevices::Phone}, {"tablet", UserDevices::Tablet}});
    argTrial.ForEach("groups", [&](ConfigReader& argGroup) {
        Bucket bucket{.id = static_cast<int>(buckets.size())};
        argGroup.Read("name", bucket.name);
        argGroup.Read("weight", bucket.weight);
        bucket.nameForAnalytics = bucket.name;
        argGroup.Read("countedAs", bucket.nameForAnalytics);
        buckets.push_back(std::move(bucket));
    });
    argTrial.Read("endsByParameter", adParamToCollapse);
    argTrial.Read("endsByLink", shouldCollapseViaLaunchUrl);
    argTrial.ForEach("ends", [&](ConfigReader& argEnd) {
        CollapseConfig end;
        argEnd.Read("value", end.adParamValue);
        argEnd.Read("group", end.bucketToCollapseTo);
        argEnd.Read("onlyNewPlayers", end.futureUsersOnly);
        argEnd.Read("atOnce", end.collapseImmediately);
        if (end.bucketToCollapseTo < 0 || end.bucketToCollapseTo >= static_cast<int>(buckets.size())) {
            argEnd.Refuse("group", "there is no such group");
        }
        testCollapseConfig.push_back(end);
    });
    argTrial.Read("toldTo", selectedAnalyticsServices,
                  {{"flurry", AnalyticsServices::Flurry},
                   {"treasureData", AnalyticsServices::TreasureData},
                   {"both", AnalyticsServices::FlurryAndTD}});
    argTrial.Read("event", bucketSelectedAnalyticEvent);
    argTrial.Read("endEvent", testCollapsedAnalyticEvent);
}

KRTABTest::KRTABTest(KRTABTestScriptableObject argDefinition) : definition(std::move(argDefinition)) {
    isValid = true;
    const auto refuse = [&](bool argIsWrong, const char* argReason) {
        if (!argIsWrong) return;
        KRTLogger::LogError(std::string("KRTABTest() initialized with ") + argReason);
        isValid = false;
    };
    refuse(definition.testName.empty(), "invalid test name");
    refuse(definition.buckets.size() < 2, "invalid number of buckets");
    refuse(definition.targetedUserTypes == KRTABTestScriptableObject::UserTypes::Invalid ||
               definition.targetedUserPlatforms == KRTABTestScriptableObject::UserPlatforms::Invalid ||
               definition.targetedUserDevices == KRTABTestScriptableObject::UserDevices::Invalid,
           "invalid targeted users");
}

const KRTABTest::Bucket* KRTABTest::GetActiveBucket() const {
    if (isCollapsed && collapsedBucket) return collapsedBucket;
    return isUserInTest ? userBucket : nullptr;
}

std::string KRTABTest::GetActiveBucketName() const {
    const Bucket* bucket = GetActiveBucket();
    if (bucket && !bucket->name.empty()) return bucket->name;
    KRTLogger::LogError("AB Test Bucket is null or has an empty name string");
    return {};
}

const KRTABTest::Bucket* KRTABTest::GetBucketWithID(int argBucketID) const {
    const auto found = std::ranges::find(definition.buckets, argBucketID, &Bucket::id);
    return found == definition.buckets.end() ? nullptr : &*found;
}

bool KRTABTest::ShouldUserBeInTest(bool argIsNewUser) const {
    using Definition = KRTABTestScriptableObject;
    const bool isTablet = KRTAppScreenManager::instance && KRTAppScreenManager::instance->IsTablet();
    constexpr bool kIsiOS = KRTUtil::GetCompiledPlatform() == KRTPlatform::iOS;
    const bool isLetIn = !definition.targetedUserAdditionalCheck || definition.targetedUserAdditionalCheck();
    return isLetIn &&
           Includes(definition.targetedUserTypes,
                    argIsNewUser ? Definition::UserTypes::New : Definition::UserTypes::Existing) &&
           Includes(definition.targetedUserPlatforms,
                    kIsiOS ? Definition::UserPlatforms::iOS : Definition::UserPlatforms::Android) &&
           Includes(definition.targetedUserDevices,
                    isTablet ? Definition::UserDevices::Tablet : Definition::UserDevices::Phone);
}

const KRTABTest::Bucket* KRTABTest::PickBucket(double argChance) const {
    double total = 0.0;
    for (const Bucket& bucket : definition.buckets) total += bucket.weight;
    double left = argChance * total;
    for (const Bucket& bucket : definition.buckets) {
        if (left < bucket.weight) return &bucket;
        left -= bucket.weight;
    }
    return &definition.buckets.front();
}

void KRTABTest::Init(bool argIsNewUser, const Bucket* argForcedBucket) {
    if (!isValid || isInitialized) return;
    if (!isLoaded) return KRTLogger::LogError("KRTABTest().Init() called without LoadMyData() being called");
    if (!initialTestPlacementHappened) {
        isUserInTest = ShouldUserBeInTest(argIsNewUser);
        if (isUserInTest && collapsedBucket) {
            isCollapsed = true;
        } else if (isUserInTest && !userBucket) {
            userBucket = argForcedBucket ? argForcedBucket : PickBucket(SharedRandom().NextReal());
            onUserBucketAssignedDelegate(*userBucket);
        }
        initialTestPlacementHappened = true;
    } else if (isUserInTest && !isCollapsed && collapsedBucket && !collapseForFutureUsersOnly) {
        Collapse();
    }
    isInitialized = true;
}

void KRTABTest::Collapse() {
    isCollapsed = true;
    if (collapsedBucket && collapsedBucket != userBucket) onTestCollapsedDelegate(*collapsedBucket);
}

void KRTABTest::CollapseToBucket(int argBucketID, bool argFutureUsersOnly, bool argCollapseImmediately,
                                 CollapseSource argSource) {
    collapsedBucket = GetBucketWithID(argBucketID);
    collapseSource = argSource;
    collapseForFutureUsersOnly = argFutureUsersOnly;
    if (argCollapseImmediately && isUserInTest && !isCollapsed) Collapse();
}

void KRTABTest::LaunchURLCollapse(int argBucketID, bool argCollapseImmediately) {
    if (collapseSource == CollapseSource::AdParams) return;  // a remote parameter has priority over links
    CollapseToBucket(argBucketID, false, argCollapseImmediately && isInitialized, CollapseSource::LaunchURL);
}

void KRTABTest::LoadMyData(KRTIStorageReader& argReader) {
    const auto bucket = [&](const char* argKey) -> const Bucket* {
        const std::string key = GetUniqueKey(argKey);
        return argReader.HasKey(key) ? GetBucketWithID(argReader.GetInt(key, 0)) : nullptr;
    };
    initialTestPlacementHappened = argReader.GetBool(GetUniqueKey(INITIAL_TEST_PLACEMENT_KEY), false);
    isUserInTest = argReader.GetBool(GetUniqueKey(IS_USER_IN_TEST_KEY), false);
    userBucket = bucket(USER_BUCKET_ID_KEY);
    isCollapsed = argReader.GetBool(GetUniqueKey(IS_COLLAPSED_KEY), false);
    collapseSource =
        static_cast<CollapseSource>(std::clamp(argReader.GetInt(GetUniqueKey(COLLAPSE_SOURCE_KEY), 0), 0, 3));
    collapsedBucket = bucket(COLLAPSED_BUCKET_KEY);
    collapseForFutureUsersOnly =
        collapsedBucket && argReader.GetBool(GetUniqueKey(COLLAPSE_FOR_FUTURE_USERS_ONLY), false);
    isLoaded = true;
}

void KRTABTest::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetBool(GetUniqueKey(INITIAL_TEST_PLACEMENT_KEY), initialTestPlacementHappened);
    argWriter.SetBool(GetUniqueKey(IS_USER_IN_TEST_KEY), isUserInTest);
    if (isUserInTest && userBucket) argWriter.SetInt(GetUniqueKey(USER_BUCKET_ID_KEY), userBucket->id);
    argWriter.SetBool(GetUniqueKey(IS_COLLAPSED_KEY), isCollapsed);
    argWriter.SetInt(GetUniqueKey(COLLAPSE_SOURCE_KEY), static_cast<int>(collapseSource));
    if (!collapsedBucket) return;
    argWriter.SetInt(GetUniqueKey(COLLAPSED_BUCKET_KEY), collapsedBucket->id);
    argWriter.SetBool(GetUniqueKey(COLLAPSE_FOR_FUTURE_USERS_ONLY), collapseForFutureUsersOnly);
}

}  // namespace KRT
