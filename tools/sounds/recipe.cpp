#include "tools/sounds/recipe.h"

#include "foundation/config_reader.h"

#include <stdexcept>

namespace sounds {

namespace {

using KRT::ConfigReader;
using KRT::Json;

// Returns false unless the list has exactly this many numbers.
bool ReadNumbers(const Json& argList, std::initializer_list<float*> argResults) {
    if (argList.Items().size() != argResults.size()) return false;
    std::size_t next = 0;
    for (float* result : argResults) {
        const Json& number = argList[next++];
        if (!number.IsNumber()) return false;
        *result = number.AsFloat();
    }
    return true;
}

void Read(ConfigReader& argFrom, std::string_view argName, Range& argRange) {
    const Json& found = argFrom.Take(argName);
    if (found.IsNumber()) {
        argRange = found.AsFloat();
    } else if (argFrom.Has(argName) && !ReadNumbers(found, {&argRange.from, &argRange.to})) {
        argFrom.Refuse(argName, "one or two numbers are expected");
    }
}

void ReadBand(ConfigReader& argFrom, std::string_view argName, float& argLow, float& argHigh) {
    const Json& found = argFrom.Take(argName);
    if (argFrom.Has(argName) && !ReadNumbers(found, {&argLow, &argHigh})) {
        argFrom.Refuse(argName, "two numbers are expected");
    }
}

Body ReadBody(ConfigReader argFrom) {
    Body body;
    std::string about;  // a note for authors, not used here
    argFrom.Read("about", about);
    for (const Json& partial : argFrom.Take("partials").Items()) {
        auto& [hertz, ms, db] = body.partials.emplace_back();
        if (ReadNumbers(partial, {&hertz, &ms, &db})) continue;
        argFrom.Refuse("partials", "hertz, milliseconds and decibels are expected");
    }
    argFrom.Read("contact", body.contact);
    argFrom.Read("loose", body.loose);
    argFrom.Read("beat", body.beat);
    argFrom.Read("noiseDb", body.noiseDb);
    argFrom.Read("noiseMs", body.noiseMs);
    ReadBand(argFrom, "noiseBand", body.noiseLow, body.noiseHigh);
    return body;
}

Layer ReadLayer(ConfigReader& argFrom, const Cookbook& argBook) {
    Layer layer;
    argFrom.Read("strike", layer.body);
    Read(argFrom, "brush", layer.ms);
    if (argFrom.Has("strike") == argFrom.Has("brush")) argFrom.Refuse("strike", "either this or brush is expected");
    if (argFrom.Has("strike") && !argBook.bodies.contains(layer.body)) argFrom.Refuse("strike", "no such body");
    argFrom.Read("times", layer.times);
    Read(argFrom, "every", layer.every);
    Read(argFrom, "at", layer.at);
    Read(argFrom, "db", layer.db);
    Read(argFrom, "pitch", layer.pitch);
    Read(argFrom, "note", layer.note);
    argFrom.Read("ring", layer.ring);
    argFrom.Read("soft", layer.soft);
    argFrom.Read("peak", layer.peak);
    ReadBand(argFrom, "band", layer.low, layer.high);
    layer.lowEnd = layer.low;
    layer.highEnd = layer.high;
    ReadBand(argFrom, "bandEnd", layer.lowEnd, layer.highEnd);
    return layer;
}

Recipe ReadRecipe(ConfigReader argFrom, const Cookbook& argBook) {
    Recipe recipe;
    std::string about;  // a note for authors, not used here
    argFrom.Read("about", about);
    argFrom.Read("level", recipe.level);
    argFrom.Read("ms", recipe.ms);
    argFrom.Read("variants", recipe.variants);
    argFrom.Read("rise", recipe.rise);
    argFrom.Read("loops", recipe.loops);
    argFrom.ForEach("layers", [&](ConfigReader& argLayer) { recipe.layers.push_back(ReadLayer(argLayer, argBook)); });
    if (recipe.layers.empty()) argFrom.Refuse("layers", "at least one is expected");
    if (recipe.ms <= 0.0f || recipe.ms > 10000.0f) argFrom.Refuse("ms", "a time between 0 and 10000 is expected");
    return recipe;
}

}  // namespace

Cookbook ReadCookbook(const std::string& argPath) {
    Cookbook book;
    const std::string error = KRT::ReadConfigFile(argPath, [&](ConfigReader& argFile) {
        ConfigReader bodies = argFile.Object("bodies"), recipes = argFile.Object("sounds");
        for (const auto& [name, body] : argFile.Take("bodies").Members()) {
            book.bodies[name] = ReadBody(bodies.Object(name));
        }
        for (const auto& [name, recipe] : argFile.Take("sounds").Members()) {
            book.recipes[name] = ReadRecipe(recipes.Object(name), book);
        }
    });
    if (!error.empty()) throw std::runtime_error(error);
    return book;
}

}  // namespace sounds
