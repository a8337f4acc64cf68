#pragma once

#include "app/storage.h"
#include "foundation/config_reader.h"
#include "platform/base/callback.h"

#include <string>
#include <vector>

namespace KRT {

// Definition of an A/B test: which players take part, their groups ("buckets"), and how the test ends.
struct KRTABTestScriptableObject {
    enum class UserTypes { Invalid = 0, New = 1, Existing = 2, All = 0x0FFFFFFF };
    enum class UserPlatforms { Invalid = 0, iOS = 1, Android = 2, All = 0x0FFFFFFF };
    enum class UserDevices { Invalid = 0, Phone = 1, Tablet = 2, All = 0x0FFFFFFF };
    enum class AnalyticsServices { Flurry, TreasureData, FlurryAndTD };

    struct Bucket {
        int id = 0;
        float weight = 0.5f;  // relative to the sum of all weights
        std::string name = {};
        std::string nameForAnalytics = {};
    };
    // A value of the remote parameter that ends ("collapses") the test: its players, or only future ones, then move to
    // one group.
    struct CollapseConfig {
        int adParamValue = 0;
        int bucketToCollapseTo = 0;
        bool futureUsersOnly = false;
        bool collapseImmediately = false;  // otherwise at the next start
    };

    void Read(ConfigReader& argTrial);

    std::string testName;
    UserTypes targetedUserTypes = UserTypes::All;
    UserPlatforms targetedUserPlatforms = UserPlatforms::All;
    UserDevices targetedUserDevices = UserDevices::All;
    Callback<bool()> targetedUserAdditionalCheck;  // an additional condition of the game; may be null
    std::vector<Bucket> buckets;
    bool shouldCollapseViaAdParams = true;
    bool shouldCollapseViaLaunchUrl = true;
    std::string adParamToCollapse = "ABTestState";
    std::vector<CollapseConfig> testCollapseConfig;
    AnalyticsServices selectedAnalyticsServices = AnalyticsServices::TreasureData;
    std::string bucketSelectedAnalyticEvent;
    std::string testCollapsedAnalyticEvent;
};

// The player's part in an A/B test. Players stay in their group until the test collapses. Players who were left out at
// first are never added later.
class KRTABTest : public KRTISaveable {
public:
    using Bucket = KRTABTestScriptableObject::Bucket;
    enum class CollapseSource { NotCollapsed, Debug, AdParams, LaunchURL };

    explicit KRTABTest(KRTABTestScriptableObject argDefinition);
    bool IsValid() const { return isValid; }
    const KRTABTestScriptableObject& Definition() const { return definition; }
    const std::string& TestName() const { return definition.testName; }

    bool IsUserInTest() const { return isUserInTest; }
    bool IsCollapsed() const { return isCollapsed; }
    bool HasInitialTestPlacementHappened() const { return initialTestPlacementHappened; }
    const Bucket* GetActiveBucket() const;  // null if the player is in no group
    std::string GetActiveBucketName() const;
    const Bucket* GetBucketCollapsedTo() const { return isCollapsed ? collapsedBucket : nullptr; }
    const Bucket* GetOriginalBucket() const { return isUserInTest ? userBucket : nullptr; }
    const Bucket* GetBucketWithID(int argBucketID) const;
    void SetUserBucket(int argBucketID) { userBucket = GetBucketWithID(argBucketID); }

    // A player without a group gets argForcedBucket, which must be a group of this test, or a random group if it is
    // null.
    void Init(bool argIsNewUser, const Bucket* argForcedBucket = nullptr);
    void CollapseToBucket(int argBucketID, bool argFutureUsersOnly, bool argCollapseImmediately,
                          CollapseSource argSource);
    void LaunchURLCollapse(int argBucketID, bool argCollapseImmediately);

    // Selects a group by a random number from 0 to 1, both included.
    const Bucket* PickBucket(double argChance) const;

    Callback<void(const Bucket&)> onUserBucketAssignedDelegate;
    Callback<void(const Bucket&)> onTestCollapsedDelegate;  // called when the player moves to another group

    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

private:
    bool ShouldUserBeInTest(bool argIsNewUser) const;
    void Collapse();
    std::string GetUniqueKey(const char* argKey) const { return definition.testName + "." + argKey; }

    const KRTABTestScriptableObject definition;
    bool isValid = false;
    bool isLoaded = false;
    bool isInitialized = false;
    bool initialTestPlacementHappened = false;
    bool isUserInTest = false;
    const Bucket* userBucket = nullptr;
    bool isCollapsed = false;
    CollapseSource collapseSource = CollapseSource::NotCollapsed;
    const Bucket* collapsedBucket = nullptr;
    bool collapseForFutureUsersOnly = false;
};

}  // namespace KRT
