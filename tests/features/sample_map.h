#pragma once

#include "features/saga/map_template.h"
#include "features/saga/screen_controller.h"
#include "localization/loc_key.h"
#include "platform/base/clock.h"

#include <memory>
#include <vector>

namespace QDZ {

// A map without an event: only its levels, a blocker and a location.
class SampleMap : public UpdatedComponent {
public:
    static SampleMap& Build(Node& argRoot, int argLevels, int argCurrentLevel, int argBlockerDistance = 0,
                            std::vector<Ref<Camera>> argGameCameras = {}) {
        SampleMap& sample = argRoot.AddChild("sampleMap").Add<SampleMap>();
        sample.definitions = SagaMapDefinitions();
        sample.definitions->blockerLevelsDistance = argBlockerDistance;
        sample.map = AddSagaMap(argRoot, sample.definitions, std::move(argGameCameras));
        sample.event.locationName = LocKey::QDZ_EVENT_LOCATION_MATTERHORN_TITLE;
        sample.event.mapTheme = Theme(Color::Hex(0x1D525B));
        sample.level = argCurrentLevel;
        sample.config.totalNumLevels = argLevels;
        sample.config.weeklyEventDefinition = &sample.event;
        return sample;
    }

    static QDZEventMapTheme Theme(Color argGround) {
        QDZEventMapTheme theme;
        theme.mapBackground = "map_felt";
        theme.mapBackgroundColor = argGround;
        theme.mapPathColor = Color::Hex(0x0F363E);
        theme.mapPathFilledColor = theme.nodeOutlineFilledColor = Color::Hex(0xE2B050);
        theme.StartColor = theme.nodeOuterCircleColor = Color::Hex(0xFFD36B);
        theme.nodeBaseColor = Color::Hex(0x5C3923);
        theme.nodeDarkColor = Color::Hex(0x2A170D);
        theme.nodeOutlineColor = theme.decorationNodeIconLockedColor = Color::Hex(0x9C7238);
        theme.decorationNodeIconUnlockedColor = Color::Hex(0x8A6E42);
        return theme;
    }

    void Configure() {
        map->Configure(level, config, {this, [this](int argLevel) { clicked.push_back(argLevel); }});
    }
    // Shows the map without its screen.
    void Show() {
        map->LookAtMap(true);
        map->ShowSagaMapElements(true);
    }

    Ref<QDZSagaMapWorldSpaceController> map;
    std::shared_ptr<QDZSagaMapDefinitions> definitions;
    QDZWeeklyEventDefinition event;
    QDZSagaMapWeeklyEventsConfigData config;
    int level = 1;
    std::vector<int> clicked;
    bool isDriven = true;  // otherwise the test updates the map

protected:
    void Update() override {
        if (!isDriven) return;
        const float seconds = Clock().RealDelta();
        map->DoUpdate({seconds, seconds});
    }
};

}  // namespace QDZ
