#pragma once

#include "app/singleton.h"
#include "services/abtests/ab_test.h"

#include <memory>
#include <string>
#include <vector>

namespace KRT {

// Assigns players to the groups of running A/B tests. When the publisher ends a test, by a remote parameter or a link,
// it moves them to the chosen group.
class KRTABTestManager : public KRTSingletonManagerBehaviour<KRTABTestManager> {
public:
    // Returns an error message, or an empty text on success.
    std::string ReadFile(const std::string& argPath);
    void AddTest(KRTABTestScriptableObject argDefinition);

    const KRTABTest* GetTestByName(const std::string& argName) const;  // null if there is none
    const std::vector<std::unique_ptr<KRTABTest>>& GetActiveABTests() const { return activeABTests; }
    bool IsUserInTest(const std::string& argName) const;
    void SetUserBucketForTest(const std::string& argName, int argBucketID);

    virtual void InitializeTests(bool argIsNewUser);
    virtual void HandleLaunchUrl(const std::string& argTestName, const std::string& argBucketName);

    // Adds the player's groups to an event for the data warehouse.
    virtual void PopulateTreasureDataParameters(Json& argParameters) const;

    void DoFirstUpdate() override;
    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

private:
    void HandleAdParams();
    bool CollapseByLink(KRTABTest& argTest, const std::string& argBucketName);

    std::vector<std::unique_ptr<KRTABTest>> activeABTests;
    std::string pendingLinkCollapseTest, pendingLinkCollapseBucket;  // of a link that was opened before loading
    bool hasLoadedData = false;
};

}  // namespace KRT
