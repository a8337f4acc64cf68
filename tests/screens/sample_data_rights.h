#pragma once

#include "app/user_data_rights.h"
#include "platform/scene/component.h"

#include <string>

namespace QDZ {

// Provides the data rights of a law, and records the player's requests.
class SampleDataRights : public Component, public KRTIUserDataRights {
public:
    explicit SampleDataRights(UserDataRightsDesignation argDesignation) : designation(argDesignation) {
        instance = this;
    }

    UserDataRightsDesignation CurrentDesignation() const override { return designation; }
    bool HasUserConsented() const override { return true; }
    void BeginPortabilityRequestFlow() override { wanted += "copy "; }
    void BeginDeleteMyDataFlow() override { wanted += "delete "; }
    void BeginRevocationRequestFlow() override { wanted += "revoke "; }
    void ShowCaliforniaRightsPopup() override { wanted += "choose "; }

    UserDataRightsDesignation designation;
    std::string wanted;
};

}  // namespace QDZ
