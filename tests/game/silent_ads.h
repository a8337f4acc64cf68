#pragma once

#include "services/ads/ad_manager.h"

namespace KRT {

// An ad manager that never has an ad; tests change what they are about.
struct SilentAds : KRTAdManager {
    void InitializeAds(bool) override {}
    void SetAdAudioEnabled(bool) override {}
    void DisplayAd(Action, Action, Action argOnNoAd) override { argOnNoAd(); }
    std::string GetAdParamString(const std::string&, const std::string& argDefault) const override {
        return argDefault;
    }
    int GetAdParamInt(const std::string&, int argDefault) const override { return argDefault; }
    bool GetAdParamBool(const std::string&, bool argDefault) const override { return argDefault; }
    void RegisterOnAdParamsReadyCB(const Action&) override {}
    bool IsShowingAd() const override { return false; }
    std::string GetBVXID() override { return ""; }
    void DoFirstUpdate() override {}
    void DoUpdate(KRTTimeVals) override {}
    void LoadMyData(KRTIStorageReader&) override {}
    void SaveMyData(KRTIStorageWriter&) override {}
};

}  // namespace KRT
