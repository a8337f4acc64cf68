#include "app/input_manager.h"

#include "platform/device/profile.h"
#include "platform/device/screen.h"
#include "platform/input/input.h"
#include "support/fresh_stage.h"

namespace KRT {
namespace {

class InputManagerTest : public FreshStage {
protected:
    ~InputManagerTest() override { TheDevice() = DeviceProfile(); }
};

TEST_F(InputManagerTest, DistinguishesTapsFromDrags) {
    struct Case {
        float density, way;
        bool isDrag;
    };
    for (const Case& row : {Case{163.0f, 15.0f, false}, Case{163.0f, 16.0f, true}, Case{326.0f, 30.0f, false},
                            Case{326.0f, 31.0f, true}}) {
        TheDevice().density = row.density;
        TheScreen().Show(ScreenOrientation::Portrait, TheDevice().width, TheDevice().height, TheDevice());
        TheInput() = Input();
        Node& node = root.AddChild("input");
        auto& input = node.Add<KRTInputManager>();
        std::string told;
        input.onTouchStarted += [&](Vec2) { told += "down "; };
        input.onTouchHappening += [&](Vec2) { told += "is "; };
        input.onTouchBecameDrag += [&] { told += "drag "; };
        input.onTouchEnded += [&](Vec2) { told += input.IsCurrentTouchADrag() ? "dragged" : "tapped"; };
        const auto frame = [&](TouchPhase argPhase, Vec2 argAt) {
            TheInput().AddTouch(0, argPhase, argAt);
            TheInput().AddTouch(1, argPhase, {500.0f, 500.0f});  // another finger changes nothing
            TheInput().Sample();
            input.DoUpdate(KRTTimeVals::ZERO);
        };
        frame(TouchPhase::Began, {100.0f, 100.0f});
        frame(TouchPhase::Moved, {100.0f + row.way, 100.0f});
        frame(TouchPhase::Moved, {100.0f, 100.0f});
        frame(TouchPhase::Ended, {100.0f, 100.0f});
        EXPECT_EQ(told, row.isDrag ? "down is drag is is dragged" : "down is is is tapped") << row.way;
        node.Destroy();
    }
}

}  // namespace
}  // namespace KRT
