#include "services/abtests/ab_test_manager.h"

#include "app/ad_services.h"
#include "app/analytics_event.h"
#include "platform/base/plain_text.h"

#include <algorithm>

namespace KRT {

namespace {

using Services = KRTABTestScriptableObject::AnalyticsServices;

void SendEventToAnalytics(Services argServices, const std::string& argName) {
    switch (argServices) {
        case Services::Flurry:
            return KRTIEventLog::Log<KRTFlurryEventBase>(argName);
        case Services::TreasureData:
            return KRTIEventLog::Log<KRTTreasureDataEventBase>(argName);
        case Services::FlurryAndTD:
            return KRTIEventLog::Log<KRTFlurryTdEventBase>(argName);
    }
}

}  // namespace

std::string KRTABTestManager::ReadFile(const std::string& argPath) {
    std::vector<KRTABTestScriptableObject> trials;
    const std::string error = ReadConfigFile(argPath, [&](ConfigReader& argFile) {
        argFile.ForEach("trials", [&](ConfigReader& argTrial) { trials.emplace_back().Read(argTrial); });
    });
    if (!error.empty()) return error;
    for (KRTABTestScriptableObject& trial : trials) AddTest(std::move(trial));
    return {};
}

void KRTABTestManager::AddTest(KRTABTestScriptableObject argDefinition) {
    if (GetTestByName(argDefinition.testName)) {
        return KRTLogger::LogError("Trying to override existing A/B test: " + argDefinition.testName);
    }
    auto made = std::make_unique<KRTABTest>(std::move(argDefinition));
    if (!made->IsValid()) return;
    KRTABTest& test = *activeABTests.emplace_back(std::move(made));
    const auto eventLogger = [&](std::string KRTABTestScriptableObject::*argEvent) {
        return Callback<void(const KRTABTest::Bucket&)>(this, [&test, argEvent](const KRTABTest::Bucket&) {
            SendEventToAnalytics(test.Definition().selectedAnalyticsServices, test.Definition().*argEvent);
        });
    };
    test.onUserBucketAssignedDelegate = eventLogger(&KRTABTestScriptableObject::bucketSelectedAnalyticEvent);
    test.onTestCollapsedDelegate = eventLogger(&KRTABTestScriptableObject::testCollapsedAnalyticEvent);
}

const KRTABTest* KRTABTestManager::GetTestByName(const std::string& argName) const {
    const auto found = std::ranges::find(activeABTests, argName, [](const auto& test) { return test->TestName(); });
    return found == activeABTests.end() ? nullptr : found->get();
}

bool KRTABTestManager::IsUserInTest(const std::string& argName) const {
    const KRTABTest* test = GetTestByName(argName);
    return test && test->IsUserInTest();
}

void KRTABTestManager::SetUserBucketForTest(const std::string& argName, int argBucketID) {
    for (const auto& test : activeABTests) {
        if (test->TestName() == argName) test->SetUserBucket(argBucketID);
    }
}

void KRTABTestManager::DoFirstUpdate() {
    KRTIAdServices::WhenParamsReady({this, &KRTABTestManager::HandleAdParams});
}

void KRTABTestManager::InitializeTests(bool argIsNewUser) {
    HandleLaunchUrl(pendingLinkCollapseTest, pendingLinkCollapseBucket);
    for (const auto& test : activeABTests) test->Init(argIsNewUser);
}

void KRTABTestManager::HandleAdParams() {
    for (const auto& test : activeABTests) {
        const KRTABTestScriptableObject& definition = test->Definition();
        if (!definition.shouldCollapseViaAdParams) continue;
        const int value = KRTIAdServices::ParamInt(definition.adParamToCollapse, 0);
        const auto end = std::ranges::find(definition.testCollapseConfig, value,
                                           &KRTABTestScriptableObject::CollapseConfig::adParamValue);
        if (value == 0 || end == definition.testCollapseConfig.end()) continue;
        test->CollapseToBucket(end->bucketToCollapseTo, end->futureUsersOnly, end->collapseImmediately,
                               KRTABTest::CollapseSource::AdParams);
    }
}

void KRTABTestManager::HandleLaunchUrl(const std::string& argTestName, const std::string& argBucketName) {
    if (argTestName.empty() || argBucketName.empty()) return;
    if (!hasLoadedData) {
        pendingLinkCollapseTest = argTestName;
        pendingLinkCollapseBucket = argBucketName;
        return;
    }
    for (const auto& test : activeABTests) {
        const KRTABTestScriptableObject& definition = test->Definition();
        if (!plain_text::EqualsIgnoreCase(definition.testCollapsedAnalyticEvent, argTestName) &&
            !plain_text::EqualsIgnoreCase(definition.adParamToCollapse, argTestName)) {
            continue;
        }
        // Before the first placement, it is unknown whether the player will be in the test. The link is then accepted,
        // and takes effect if they are.
        const bool isOut = test->HasInitialTestPlacementHappened() && !test->IsUserInTest();
        if (isOut || !definition.shouldCollapseViaLaunchUrl || CollapseByLink(*test, argBucketName)) return;
    }
}

bool KRTABTestManager::CollapseByLink(KRTABTest& argTest, const std::string& argBucketName) {
    for (const auto& end : argTest.Definition().testCollapseConfig) {
        const KRTABTest::Bucket* bucket = argTest.GetBucketWithID(end.bucketToCollapseTo);
        if (!bucket || (!plain_text::EqualsIgnoreCase(bucket->nameForAnalytics, argBucketName) &&
                        !plain_text::EqualsIgnoreCase(bucket->name, argBucketName))) {
            continue;
        }
        argTest.LaunchURLCollapse(end.bucketToCollapseTo, end.collapseImmediately);
        return true;
    }
    return false;
}

void KRTABTestManager::PopulateTreasureDataParameters(Json& argParameters) const {
    std::string names;
    bool isInAny = false;
    for (const auto& test : activeABTests) {
        const KRTABTest::Bucket* bucket = test->GetActiveBucket();
        if (!bucket) continue;
        names += (isInAny ? "," : "") + bucket->nameForAnalytics;
        isInAny = true;
    }
    if (isInAny) argParameters.Set("abtest_bucket", names);
}

void KRTABTestManager::LoadMyData(KRTIStorageReader& argReader) {
    for (const auto& test : activeABTests) test->LoadMyData(argReader);
    hasLoadedData = true;
}

void KRTABTestManager::SaveMyData(KRTIStorageWriter& argWriter) {
    for (const auto& test : activeABTests) test->SaveMyData(argWriter);
}

}  // namespace KRT
