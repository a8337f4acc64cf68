#include "platform/device/bridge.h"

#include "platform/base/main_thread.h"
#include "platform/files/settings.h"

#include <gtest/gtest.h>

#include <thread>

namespace engine {

namespace {

TEST(Bridge, ValuesConvertOnlyToWiderTypes) {
    EXPECT_EQ(BridgeValue(7).AsLong(), 7);
    EXPECT_EQ(BridgeValue(7).AsDouble(), 7.0);
    EXPECT_EQ(BridgeValue(33).AsText(), "33");
    EXPECT_EQ(BridgeValue().AsText(), "");
    EXPECT_EQ(BridgeValue().AsObject(), nullptr);
    EXPECT_THROW(BridgeValue(std::int64_t{7}).AsInt(), BridgeFailure);
    EXPECT_THROW(BridgeValue(1.5).AsLong(), BridgeFailure);
    EXPECT_THROW(BridgeValue(1).AsBool(), BridgeFailure);
    EXPECT_THROW(BridgeValue().AsInt(), BridgeFailure);
}

TEST(Bridge, FailuresReachTheCaller) {
    EXPECT_EQ(bridge::CallStatic("com.example.lib.KRTUtils", "GetUserCountryCode", {true}).AsText(), "US");
    EXPECT_THROW(bridge::CallStatic("KRTNothing", "Get"), BridgeFailure);
    EXPECT_THROW(bridge::CallStatic("KRTUtils", "GetNothing"), BridgeFailure);
    TheSettings().Set("fail.KRTUtils.GetUserCountryCode", "no answer");
    EXPECT_THROW(bridge::CallStatic("com.example.lib.KRTUtils", "GetUserCountryCode", {true}), BridgeFailure);
    TheSettings().Set("fail.KRTUtils.GetUserCountryCode", "");
}

TEST(Bridge, ListenersCanBeCalledFromAnyThread) {
    bridge::RegisterClass("Courier").On("new", [](const BridgeArguments& argArguments) {
        auto courier = std::make_shared<BridgeObject>("Courier");
        courier->On("Send", [listener = argArguments.at(0).AsObject()](const BridgeArguments&) {
            std::thread([listener] { listener->Call("OnArrived", {"parcel"}); }).join();
            return BridgeValue();
        });
        return BridgeValue(courier);
    });
    std::string arrived;
    auto listener = std::make_shared<BridgeObject>("Listener");
    listener->On("OnArrived", [&](const BridgeArguments& argArguments) {
        arrived = argArguments.at(0).AsText();
        return BridgeValue();
    });
    bridge::Construct("com.example.Courier", {listener})->Call("Send");
    EXPECT_EQ(arrived, "parcel");
}

TEST(Bridge, MessagesArriveLaterAndWaitForTheirListener) {
    std::vector<std::string> heard;
    bridge::CallStatic("KRTUtils", "RequestDeviceAdvertisingId");
    main_thread::RunPosted();
    bridge::ListenForMessage("OnDeviceAdvertisingId", [&](const std::string& argText) { heard.push_back(argText); });
    EXPECT_TRUE(heard.empty());
    main_thread::RunPosted();
    EXPECT_EQ(heard, std::vector<std::string>{""});
    bridge::ListenForMessage("OnDeviceAdvertisingId", nullptr);
}

}  // namespace

}  // namespace engine
