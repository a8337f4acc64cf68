#include "foundation/config_reader.h"

#include "support/expected_log.h"
#include "support/scratch_folder.h"

#include <gtest/gtest.h>

namespace KRT {

namespace {

struct Lamp {
    std::string name = "none";
    int watts = 40;
    float height = 1.5f;
    bool isOn = true;
    Color color;
};

std::string ReadLamps(const std::string& argText, std::vector<Lamp>& argLamps) {
    const Json tree = *Json::Parse(argText);
    std::string error;
    {
        ConfigReader reader(tree, "lamps.json", error);
        reader.ForEach("lamps", [&](ConfigReader& argLamp) {
            Lamp& lamp = argLamps.emplace_back();
            argLamp.Read("name", lamp.name);
            ConfigReader details = argLamp.Object("details");
            details.Read("watts", lamp.watts);
            details.Read("height", lamp.height);
            details.Read("color", lamp.color);
            details.Read("isOn", lamp.isOn, {{"on", true}, {"off", false}});
        });
    }
    return error;
}

TEST(ConfigReader, KeepsDefaultsOfMissingFields) {
    std::vector<Lamp> lamps;
    EXPECT_EQ(
        ReadLamps(R"({"lamps":[{"name":"a","details":{"height":2,"isOn":"off","color":"#0080FF33"}},{}]})", lamps), "");
    ASSERT_EQ(lamps.size(), 2u);
    EXPECT_EQ(lamps[0].name, "a");
    EXPECT_EQ(lamps[0].watts, 40);
    EXPECT_EQ(lamps[0].height, 2.0f);
    EXPECT_FALSE(lamps[0].isOn);
    EXPECT_EQ(lamps[0].color, Color::Hex(0x0080FF, 0.2f));
    EXPECT_EQ(lamps[1].name, "none");
}

TEST(ConfigReader, NamesTheFirstFieldThatIsWrong) {
    const std::pair<std::string, std::string> cases[] = {
        {R"([])", "lamps.json: an object is expected"},
        {R"({"lamps":{}})", "lamps.json: lamps: a list is expected"},
        {R"({"lamps":[{},{"name":3}]})", "lamps.json: lamps.1.name: a text is expected"},
        {R"({"lamps":[{"details":{"watts":4.5}}]})", "lamps.json: lamps.0.details.watts: a whole number is expected"},
        {R"({"lamps":[{"details":{"watt":4}}]})", "lamps.json: lamps.0.details.watt: this field is not known"},
        {R"({"lamps":[{"details":{"color":"#FFD3"}}]})",
         "lamps.json: lamps.0.details.color: a colour like #FFD36B is expected"},
        {R"({"lamps":[{"details":{"isOn":"dim"}}]})", "lamps.json: lamps.0.details.isOn: \"dim\" is not known"},
    };
    for (const auto& [text, expected] : cases) {
        std::vector<Lamp> lamps;
        EXPECT_EQ(ReadLamps(text, lamps), expected);
    }
}

TEST(ConfigReader, KeepsOldValuesAndLogsAnErrorIfAFileIsWrong) {
    const ScratchFolder folder;
    const auto read = [&](const char* argText, Lamp& argLamp) {
        EXPECT_TRUE(files::Replace(folder / "lamp.json", argText));
        return ReadConfigFile(folder / "lamp.json", argLamp, [](ConfigReader& argFile, Lamp& argRead) {
            argFile.Read("name", argRead.name);
            argFile.Read("watts", argRead.watts);
        });
    };
    Lamp lamp;
    EXPECT_TRUE(CheckConfig(read(R"({"name":"hall","watts":60})", lamp)));
    expected_log::Expect("It is dark: lamp.json: watts: a whole number is expected");
    EXPECT_FALSE(CheckConfig(read(R"({"name":"door","watts":"many"})", lamp), "It is dark"));
    EXPECT_EQ(lamp.name, "hall");
}

}  // namespace

}  // namespace KRT
