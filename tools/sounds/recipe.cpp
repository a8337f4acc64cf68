#include "tools/sounds/recipe.h"

#include "foundation/json.h"

#include <functional>
#include <stdexcept>

namespace sounds {

namespace {

using KRT::Json;

// Reads the members of one object by name; what nobody knows is a mistake.
class Reader {
public:
    Reader(std::string argPlace, const Json& argObject) : place(std::move(argPlace)), object(argObject) {
        if (!object.IsObject()) Fail("is no object");
    }

    Reader& Read(const char* argName, float& argValue) {
        return With(argName, [&](const Json& argJson) { argValue = Number(argName, argJson); });
    }
    Reader& Read(const char* argName, int& argValue) {
        return With(argName, [&](const Json& argJson) { argValue = static_cast<int>(Number(argName, argJson)); });
    }
    Reader& Read(const char* argName, bool& argValue) {
        return With(argName, [&](const Json& argJson) { argValue = argJson.AsBool(); });
    }
    Reader& Read(const char* argName, std::string& argValue) {
        return With(argName, [&](const Json& argJson) { argValue = argJson.AsString(); });
    }
    Reader& Read(const char* argName, Range& argValue) {
        return With(argName, [&](const Json& argJson) {
            argValue = argJson.IsArray() ? Range(Item(argName, argJson, 0), Item(argName, argJson, 1))
                                         : Range(Number(argName, argJson));
        });
    }
    Reader& ReadPair(const char* argName, float& argFirst, float& argSecond) {
        return With(argName, [&](const Json& argJson) {
            argFirst = Item(argName, argJson, 0);
            argSecond = Item(argName, argJson, 1);
        });
    }
    Reader& ReadEach(const char* argName, const std::function<void(const std::string&, const Json&)>& argRead) {
        return With(argName, [&](const Json& argJson) {
            int number = 0;
            for (const Json& item : argJson.Items())
                argRead(place + "." + argName + "." + std::to_string(++number), item);
        });
    }
    bool Has(const char* argName) const { return object.Find(argName) != nullptr; }

    void End() const {
        if (known != object.Size()) Fail("has a field that is unknown here");
    }
    [[noreturn]] void Fail(const std::string& argFault) const { throw std::runtime_error(place + " " + argFault); }

private:
    Reader& With(const char* argName, const std::function<void(const Json&)>& argRead) {
        if (const Json* value = object.Find(argName)) {
            ++known;
            argRead(*value);
        }
        return *this;
    }
    float Number(const char* argName, const Json& argJson) const {
        if (!argJson.IsNumber()) Fail(std::string("has no number for ") + argName);
        return argJson.AsFloat();
    }
    float Item(const char* argName, const Json& argJson, std::size_t argIndex) const {
        return Number(argName, argJson[argIndex]);
    }

    std::string place;
    const Json& object;
    std::size_t known = 0;
};

Body ReadBody(const std::string& argPlace, const Json& argJson) {
    Body body;
    Reader reader(argPlace, argJson);
    std::string about;
    reader.Read("about", about);
    reader.ReadEach("partials", [&](const std::string& argPartial, const Json& argValues) {
        const Json::Array& values = argValues.Items();
        if (values.size() != 3) throw std::runtime_error(argPartial + " wants hertz, milliseconds and decibels");
        body.partials.push_back({values[0].AsFloat(), values[1].AsFloat(), values[2].AsFloat()});
    });
    reader.Read("contact", body.contact).Read("loose", body.loose).Read("beat", body.beat);
    reader.Read("noiseDb", body.noiseDb).Read("noiseMs", body.noiseMs);
    reader.ReadPair("noiseBand", body.noiseLow, body.noiseHigh).End();
    return body;
}

Layer ReadLayer(const std::string& argPlace, const Json& argJson, const Cookbook& argBook) {
    Layer layer;
    Reader reader(argPlace, argJson);
    reader.Read("strike", layer.body).Read("brush", layer.ms);
    if (reader.Has("strike") == reader.Has("brush")) reader.Fail("must either strike or brush");
    if (reader.Has("strike") && !argBook.bodies.contains(layer.body)) reader.Fail("strikes an unknown " + layer.body);
    reader.Read("times", layer.times).Read("every", layer.every).Read("at", layer.at).Read("db", layer.db);
    reader.Read("pitch", layer.pitch).Read("note", layer.note).Read("ring", layer.ring).Read("soft", layer.soft);
    reader.Read("peak", layer.peak).ReadPair("band", layer.low, layer.high);
    layer.lowEnd = layer.low;
    layer.highEnd = layer.high;
    reader.ReadPair("bandEnd", layer.lowEnd, layer.highEnd).End();
    return layer;
}

Recipe ReadRecipe(const std::string& argPlace, const Json& argJson, const Cookbook& argBook) {
    Recipe recipe;
    Reader reader(argPlace, argJson);
    std::string about;
    reader.Read("about", about).Read("level", recipe.level).Read("ms", recipe.ms).Read("variants", recipe.variants);
    reader.Read("rise", recipe.rise).Read("loops", recipe.loops);
    reader.ReadEach("layers", [&](const std::string& argLayer, const Json& argValue) {
        recipe.layers.push_back(ReadLayer(argLayer, argValue, argBook));
    });
    reader.End();
    if (recipe.layers.empty()) reader.Fail("has no layers");
    if (recipe.ms <= 0.0f || recipe.ms > 10000.0f) reader.Fail("must last between 0 and 10000 ms");
    return recipe;
}

}  // namespace

Cookbook ReadCookbook(const std::string& argPath) {
    std::string error;
    const auto json = Json::ReadFile(argPath, &error);
    if (!json) throw std::runtime_error(argPath + ": " + error);
    Cookbook book;
    for (const auto& [name, body] : (*json)["bodies"].Members()) {
        book.bodies[name] = ReadBody(argPath + ": " + name, body);
    }
    for (const auto& [name, recipe] : (*json)["sounds"].Members()) {
        book.recipes[name] = ReadRecipe(argPath + ": " + name, recipe, book);
    }
    return book;
}

}  // namespace sounds
