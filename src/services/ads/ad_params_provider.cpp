#include "services/ads/ad_params_provider.h"

#include "foundation/logger.h"
#include "foundation/text_functions.h"
#include "platform/base/main_thread.h"
#include "services/ads/revlane/revlane.h"

#include <cmath>
#include <limits>
#include <utility>

namespace KRT {

void KRTAdParamsProvider::SetOnAdParamsReadyCB(const Action& argCallback) {
    if (adParamsReceived) return argCallback();
    onAdParamsReady.Add(argCallback);
}

Action KRTAdParamsProvider::MakeReadyCallback() {
    return [provider = Ref(this)] {
        main_thread::Post([provider] {
            if (provider) provider->OnAdParamsReady();
        });
    };
}

void KRTAdParamsProvider::OnAdParamsReady() {
    adParamsReceived = true;
    onAdParamsReady.CallAll();
}

std::vector<std::string> KRTAdParamsProvider::AdParamArrayWrapperStringToArray(const std::string& argArrayString) {
    if (argArrayString.empty()) return {};
    std::string error;
    const std::optional<Json> wrapper = Json::Parse(argArrayString, &error);
    if (!wrapper) {
        KRTLogger::LogErrorFormat("A remote list cannot be read and counts as empty: {0}", error);
        return {};
    }
    return (*wrapper)["arraydata"].Texts();
}

// --- The advertising library ---

KRTRL2AdParams::KRTRL2AdParams(Revlane& argLibraryClient) : libraryClient(argLibraryClient) {
    const Action tell = MakeReadyCallback();
    libraryClient.adParamsReady += tell;
    if (libraryClient.AreAdParamsReady()) tell();
}

std::string KRTRL2AdParams::GetString(const std::string& argKey, const std::string& argDefault) const {
    return libraryClient.getAdparamString(argKey, argDefault);
}
int KRTRL2AdParams::GetInt(const std::string& argKey, int argDefault) const {
    return libraryClient.getAdparamInt(argKey, argDefault);
}
bool KRTRL2AdParams::GetBool(const std::string& argKey, bool argDefault) const {
    return libraryClient.getAdparamBool(argKey, argDefault);
}
std::vector<std::string> KRTRL2AdParams::GetArray(const std::string& argKey) const {
    return AdParamArrayWrapperStringToArray(libraryClient.getAdparamArray(argKey, ""));
}

// --- The small library ---

KRTAndroidAdParamsLite::KRTAndroidAdParamsLite(const std::string& argAdParamsFileName) {
    auto callback = std::make_shared<BridgeObject>("KRTAdParamsLiteCallback");
    callback->On("OnAdParamsReady", [tell = MakeReadyCallback()](const BridgeArguments&) {
        tell();
        return BridgeValue();
    });
    androidLiteParams = bridge::Construct("KRTAdParamsLite", {argAdParamsFileName, callback});
}

std::string KRTAndroidAdParamsLite::GetString(const std::string& argKey, const std::string& argDefault) const {
    return androidLiteParams->Call("GetAdParamLiteString", {argKey, argDefault}).AsText();
}
int KRTAndroidAdParamsLite::GetInt(const std::string& argKey, int argDefault) const {
    return androidLiteParams->Call("GetAdParamLiteInt", {argKey, argDefault}).AsInt();
}
bool KRTAndroidAdParamsLite::GetBool(const std::string& argKey, bool argDefault) const {
    return androidLiteParams->Call("GetAdParamLiteBool", {argKey, argDefault}).AsBool();
}
std::vector<std::string> KRTAndroidAdParamsLite::GetArray(const std::string& argKey) const {
    return AdParamArrayWrapperStringToArray(androidLiteParams->Call("GetAdParamLiteArray", {argKey, ""}).AsText());
}

// --- A file of the game ---

KRTBuiltInAdParams::KRTBuiltInAdParams(const std::string& argAdParamsFilepath, const AssetFolder& argFolder) {
    const std::string path = "BuiltInAdparams/" + argAdParamsFilepath;
    const std::string file = argFolder.Find(path);
    if (file.empty()) {
        KRTLogger::LogErrorFormat("Could not find adparams at path: \"{0}\"", path);
    } else if (const std::optional<Json> content = Json::ReadFile(file); content && (*content)["Params"].IsObject()) {
        parameters = (*content)["Params"];
    } else {
        KRTLogger::LogErrorFormat("Unable to parse ad params from file: \"{0}\"", path);
    }
    MakeReadyCallback()();
}

std::string KRTBuiltInAdParams::GetString(const std::string& argKey, const std::string& argDefault) const {
    const Json& value = parameters[argKey];
    return value.IsString() ? value.AsString() : argDefault;
}

int KRTBuiltInAdParams::GetInt(const std::string& argKey, int argDefault) const {
    const Json& value = parameters[argKey];
    if (value.IsString()) return StringExtensions::ToInt32(value.AsString(), argDefault);
    if (value.IsBool()) return value.AsBool() ? 1 : 0;
    return value.IsNumber() ? Json(std::nearbyint(value.AsReal())).AsInt(argDefault) : argDefault;
}

bool KRTBuiltInAdParams::GetBool(const std::string& argKey, bool argDefault) const {
    return parameters[argKey].AsBool(argDefault);
}

std::vector<std::string> KRTBuiltInAdParams::GetArray(const std::string& argKey) const {
    return parameters[argKey].Texts();
}

}  // namespace KRT
