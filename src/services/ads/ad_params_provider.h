#pragma once

#include "foundation/json.h"
#include "platform/base/callback.h"
#include "platform/device/bridge.h"
#include "platform/files/asset_folder.h"

#include <memory>
#include <string>
#include <vector>

namespace Brisvane::Engine::Revlane2 {
class Revlane;
}

namespace KRT {

// Where the values that the makers change from afar come from. Until they have arrived, and for those that are not set,
// the answer is the default. Main thread only, wherever the values arrive.
class KRTAdParamsProvider : public Tracked {
public:
    virtual std::string GetString(const std::string& argKey, const std::string& argDefault = {}) const = 0;
    virtual int GetInt(const std::string& argKey, int argDefault = 0) const = 0;
    virtual bool GetBool(const std::string& argKey, bool argDefault = false) const = 0;
    virtual std::vector<std::string> GetArray(const std::string& argKey) const = 0;

    // At once when they have arrived, else whenever they do.
    virtual void SetOnAdParamsReadyCB(const Action& argCallback);
    bool AdParamsReceived() const { return adParamsReceived; }

    // Lists travel as {"arraydata": ["a", "b"]}.
    static std::vector<std::string> AdParamArrayWrapperStringToArray(const std::string& argArrayString);

protected:
    // Call it from any thread when they have arrived.
    Action TellInNextFrame();
    void OnAdParamsReady();

private:
    Action onAdParamsReady;
    bool adParamsReceived = false;
};

// From the advertising library, which must outlive it.
class KRTRL2AdParams final : public KRTAdParamsProvider {
public:
    explicit KRTRL2AdParams(Brisvane::Engine::Revlane2::Revlane& argLibraryClient);

    std::string GetString(const std::string& argKey, const std::string& argDefault) const override;
    int GetInt(const std::string& argKey, int argDefault) const override;
    bool GetBool(const std::string& argKey, bool argDefault) const override;
    std::vector<std::string> GetArray(const std::string& argKey) const override;

private:
    Brisvane::Engine::Revlane2::Revlane& libraryClient;
};

// From the small library that comes with builds without ads.
class KRTAndroidAdParamsLite final : public KRTAdParamsProvider {
public:
    explicit KRTAndroidAdParamsLite(const std::string& argAdParamsFileName);

    std::string GetString(const std::string& argKey, const std::string& argDefault) const override;
    int GetInt(const std::string& argKey, int argDefault) const override;
    bool GetBool(const std::string& argKey, bool argDefault) const override;
    std::vector<std::string> GetArray(const std::string& argKey) const override;

private:
    std::shared_ptr<BridgeObject> androidLiteParams;
};

// From a file that comes with the game: {"Params": {"name": value, ...}} in the resources' folder BuiltInAdparams.
class KRTBuiltInAdParams final : public KRTAdParamsProvider {
public:
    explicit KRTBuiltInAdParams(const std::string& argAdParamsFilepath, const AssetFolder& argFolder = Resources());

    std::string GetString(const std::string& argKey, const std::string& argDefault) const override;
    int GetInt(const std::string& argKey, int argDefault) const override;  // texts and fractions, too
    bool GetBool(const std::string& argKey, bool argDefault) const override;
    std::vector<std::string> GetArray(const std::string& argKey) const override;

private:
    Json parameters = Json::MakeObject();
};

// For a game that nobody changes from afar: all defaults, and at once.
class KRTDummyAdParams final : public KRTAdParamsProvider {
public:
    std::string GetString(const std::string&, const std::string& argDefault) const override { return argDefault; }
    int GetInt(const std::string&, int argDefault) const override { return argDefault; }
    bool GetBool(const std::string&, bool argDefault) const override { return argDefault; }
    std::vector<std::string> GetArray(const std::string&) const override { return {}; }

    void SetOnAdParamsReadyCB(const Action& argCallback) override {
        KRTAdParamsProvider::SetOnAdParamsReadyCB(argCallback);
        OnAdParamsReady();
    }
};

}  // namespace KRT
