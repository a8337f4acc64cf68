#pragma once

#include "platform/device/bridge.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace engine {

// An ad library that returns the given answers and records each call with its arguments, such as "displayAd gold".
class ScriptedLibrary {
public:
    ScriptedLibrary() {
        const auto nothing = [](const BridgeArguments&) { return BridgeValue(); };
        bridge::RegisterClass("Revlane2").On("setBuildType", nothing).On("getBVXGlobalID", [this](const auto&) {
            return BridgeValue(globalId);
        });
        bridge::RegisterClass("EngineRevlane").On("setActivity", nothing).On("new", [this](const auto& argArguments) {
            listener = argArguments.at(1).AsObject();
            paramsName = argArguments.at(2).AsText();
            return BridgeValue(client);
        });
        bridge::RegisterClass("BVAdNetController$AdTypes").Has("NATIVE", [] { return BridgeValue("NATIVE"); });
        for (const char* method : {"allowDemographicAds", "setSound", "activateRewardedAd", "clearBanner", "showBanner",
                                   "setBannerExactPosition", "setListenerTimeout", "requestNativeAd", "clickOnNativeAd",
                                   "clickOnNativePrivacy", "readyToDisplayNativeAd", "optOutCCPA", "optInCCPA"}) {
            Answer(method, {});
        }
        for (const char* method : {"displayAd", "isAdDisplaying", "displayRewardedAdWithTierName",
                                   "displayInternalRewardedAd", "isNativeAdReady", "isNativeAdError"}) {
            Answer(method, false);
        }
        for (const char* method : {"getLastDisplayAdNetworkName", "getRewardedTierNames", "getVersion",
                                   "getNativeAdAttribute", "engineAdNetName"}) {
            Answer(method, "");
        }
    }

    void Answer(const std::string& argMethod, const BridgeValue& argAnswer) {
        client->On(argMethod, [=, this](const BridgeArguments& argArguments) {
            std::string call = argMethod;
            for (const BridgeValue& argument : argArguments) call += " " + InWords(argument);
            calls.push_back(call);
            const auto special = answersTo.find(call);
            return special == answersTo.end() ? argAnswer : special->second;
        });
    }
    void Tell(const char* argEvent, const BridgeArguments& argArguments = {}) const {
        listener->Call(argEvent, argArguments);
    }

    std::vector<std::string> calls;
    std::map<std::string, BridgeValue> answersTo;  // answers to single calls, by the recorded text
    std::string globalId;
    std::string paramsName;  // the name of the remote parameters

private:
    static std::string InWords(const BridgeValue& argValue) {
        try {
            return argValue.AsText();
        } catch (const BridgeFailure&) {
            return argValue.AsBool() ? "true" : "false";
        }
    }

    std::shared_ptr<BridgeObject> client = std::make_shared<BridgeObject>("EngineRevlane");
    std::shared_ptr<BridgeObject> listener;
};

}  // namespace engine
