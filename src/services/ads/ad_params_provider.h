#pragma once

#include "foundation/json.h"
#include "platform/base/callback.h"
#include "platform/device/bridge.h"
#include "platform/files/asset_folder.h"
#include "services/ads/waiting_callbacks.h"

#include <memory>
#include <string>
#include <vector>

namespace Brisvane::Engine::Revlane2 {
class Revlane;
}

namespace KRT {

// Source of the remote parameters, which the publisher can change without an update. Returns the default until they
// have arrived, and for parameters that are not set. For the main thread only.
class KRTAdParamsProvider : public Tracked {
public:
    virtual std::string GetString(const std::string& argKey, const std::string& argDefault = {}) const = 0;
    virtual int GetInt(const std::string& argKey, int argDefault = 0) const = 0;
    virtual bool GetBool(const std::string& argKey, bool argDefault = false) const = 0;
    virtual std::vector<std::string> GetArray(const std::string& argKey) const = 0;

    // Adds a callback that is called once when the parameters arrive, or at once if they already have.
    virtual void SetOnAdParamsReadyCB(const Action& argCallback);
    bool AdParamsReceived() const { return adParamsReceived; }

    // Parses a list of the form {"arraydata": ["a", "b"]}.
    static std::vector<std::string> AdParamArrayWrapperStringToArray(const std::string& argArrayString);

protected:
    // Returns a function to be called, on any thread, when the parameters have arrived.
    Action MakeReadyCallback();
    void OnAdParamsReady();

private:
    KRTWaitingCallbacks onAdParamsReady;
    bool adParamsReceived = false;
};

// Parameters from the advertising library, which must outlive this object.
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

// Parameters from the small library that is part of builds without ads.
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

// Parameters from a file in the resource folder BuiltInAdparams: {"Params": {"name": value, ...}}.
class KRTBuiltInAdParams final : public KRTAdParamsProvider {
public:
    explicit KRTBuiltInAdParams(const std::string& argAdParamsFilepath, const AssetFolder& argFolder = Resources());

    std::string GetString(const std::string& argKey, const std::string& argDefault) const override;
    int GetInt(const std::string& argKey, int argDefault) const override;  // also converts texts and fractions
    bool GetBool(const std::string& argKey, bool argDefault) const override;
    std::vector<std::string> GetArray(const std::string& argKey) const override;

private:
    Json parameters = Json::MakeObject();
};

// For games without remote parameters: returns the defaults, which are available at once.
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
