#pragma once

#include "services/privacy/feature_user_data_rights_manager.h"

#include <string>

namespace QDZ {

// Gives players the rights of a law, and writes down which of them they want.
class SampleDataRights : public QDZUserDataRightsManager {
public:
    explicit SampleDataRights(UserDataRightsDesignation argDesignation) : designation(argDesignation) {}

    UserDataRightsDesignation CurrentDesignation() const override { return designation; }
    void BeginPortabilityRequestFlow() override { wanted += "copy "; }
    void BeginDeleteMyDataFlow() override { wanted += "delete "; }
    void BeginRevocationRequestFlow() override { wanted += "revoke "; }
    void ShowCaliforniaRightsPopup() override { wanted += "choose "; }

    bool HasUserOptedOut() const override { return false; }
    void RegisterUserDataIdentifierProvider(const IdentifierProvider&) override {}
    void Initialize(Callback<void(bool)>) override {}
    void LoadMyData(KRTIStorageReader&) override {}
    void SaveMyData(KRTIStorageWriter&) override {}

    UserDataRightsDesignation designation;
    std::string wanted;
};

}  // namespace QDZ
