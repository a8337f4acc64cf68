#pragma once

#include "app/singleton.h"
#include "services/abtests/ab_test.h"

#include <memory>
#include <string>
#include <vector>

namespace KRT {

// Puts players into the groups of running trials, and moves them when the makers end one, by a remote parameter or a
// link.
class KRTABTestManager : public KRTSingletonManagerBehaviour<KRTABTestManager> {
public:
    // Answers what is wrong with the file, empty where all is well.
    std::string ReadFile(const std::string& argPath);
    void AddTest(KRTABTestScriptableObject argDefinition);

    const KRTABTest* GetTestByName(const std::string& argName) const;  // null for none
    const std::vector<std::unique_ptr<KRTABTest>>& GetActiveABTests() const { return activeABTests; }
    bool IsUserInTest(const std::string& argName) const;
    void SetUserBucketForTest(const std::string& argName, int argBucketID);

    virtual void InitializeTests(bool argIsNewUser);
    virtual void HandleLaunchUrl(const std::string& argTestName, const std::string& argBucketName);

    // The player's groups, for the data warehouse.
    virtual void PopulateTreasureDataParameters(Json& argParameters) const;

    void DoFirstUpdate() override;
    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

private:
    void HandleAdParams();
    bool CollapseByLink(KRTABTest& argTest, const std::string& argBucketName);

    std::vector<std::unique_ptr<KRTABTest>> activeABTests;
    std::string pendingLinkCollapseTest, pendingLinkCollapseBucket;  // of a link from before the saved state
    bool hasLoadedData = false;
};

}  // namespace KRT
