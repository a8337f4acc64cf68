#include "platform/base/log_sink.h"
#include "platform/draw/sprite.h"
#include "platform/draw/texture.h"
#include "platform/files/asset_folder.h"

#include <jansson.h>

#include <functional>
#include <map>
#include <set>

namespace engine {

namespace pictures {

namespace {

struct Atlas {
    std::map<std::string, std::shared_ptr<const Sprite>, std::less<>> sprites;
    std::set<std::string, std::less<>> missing;
    // A transparent sprite, which Picture uses instead of missing ones.
    std::shared_ptr<const Sprite> clear =
        Sprite::From(std::make_shared<Texture>(Bitmap(1, 1), Texture::Options{.keepPixels = true}));
    bool isOpen = false;
};

Atlas& TheAtlas() {
    static Atlas atlas;
    return atlas;
}

using Document = std::unique_ptr<json_t, decltype(&json_decref)>;

float Number(const json_t* argArray, std::size_t argIndex) {
    return static_cast<float>(json_number_value(json_array_get(argArray, argIndex)));
}

Edges ReadEdges(const json_t* argArray) {
    return {Number(argArray, 0), Number(argArray, 1), Number(argArray, 2), Number(argArray, 3)};
}

int Whole(const json_t* argObject, const char* argName) {
    return static_cast<int>(json_integer_value(json_object_get(argObject, argName)));
}

// Returns null if the entry is not valid.
std::shared_ptr<Texture> ReadPage(const std::string& argPath, const json_t* argEntry) {
    const int width = Whole(argEntry, "width"), height = Whole(argEntry, "height"), levels = Whole(argEntry, "levels");
    constexpr int kLongestSide = 1 << 14, kMaxLevels = 15;
    const auto isWithin = [](int argValue, int argMax) { return argValue > 0 && argValue <= argMax; };
    if (!isWithin(width, kLongestSide) || !isWithin(height, kLongestSide) || !isWithin(levels, kMaxLevels)) {
        return nullptr;
    }
    const auto offset = static_cast<std::size_t>(json_integer_value(json_object_get(argEntry, "offset")));
    return Texture::AtlasPage(argPath, offset, width, height, levels);
}

// Returns null if the sprite is not within its page or has no size.
std::shared_ptr<const Sprite> ReadSprite(const char* argName, const json_t* argEntry,
                                         const std::vector<std::shared_ptr<Texture>>& argPages) {
    const auto page = static_cast<std::size_t>(Whole(argEntry, "page"));
    if (page >= argPages.size() || !argPages[page]) return nullptr;
    auto sprite = std::make_shared<Sprite>();
    sprite->name = argName;
    sprite->texture = argPages[page];
    const auto width = static_cast<float>(sprite->texture->Width()),
               height = static_cast<float>(sprite->texture->Height());
    const json_t* rect = json_object_get(argEntry, "rect");
    const Rect texels{Number(rect, 0), Number(rect, 1), Number(rect, 2), Number(rect, 3)};
    const bool isOnPage = texels.x >= 0.0f && texels.y >= 0.0f && texels.XMax() <= width && texels.YMax() <= height;
    sprite->uv = {texels.x / width, 1.0f - texels.YMax() / height, texels.width / width, texels.height / height};
    const json_t* size = json_object_get(argEntry, "size");
    sprite->size = {Number(size, 0), Number(size, 1)};
    if (!isOnPage || sprite->size.x <= 0.0f || sprite->size.y <= 0.0f) return nullptr;
    sprite->margin = ReadEdges(json_object_get(argEntry, "margin"));
    sprite->borders = ReadEdges(json_object_get(argEntry, "border"));
    return sprite;
}

Atlas& Opened() {
    if (!TheAtlas().isOpen) Open(Resources().Path());
    return TheAtlas();
}

}  // namespace

bool Open(const std::string& argFolder) {
    Atlas& atlas = TheAtlas();
    atlas = Atlas();
    atlas.isOpen = true;
    const std::string path = argFolder + "/pictures.json";
    json_error_t error{};
    const Document table(json_load_file(path.c_str(), 0, &error), json_decref);
    std::vector<std::shared_ptr<Texture>> pages;
    std::size_t index = 0;
    json_t* entry = nullptr;
    json_array_foreach(json_object_get(table.get(), "pages"), index, entry) {
        pages.push_back(ReadPage(argFolder + "/pictures.atlas", entry));
    }
    const char* name = nullptr;
    json_object_foreach(json_object_get(table.get(), "pictures"), name, entry) {
        if (auto sprite = ReadSprite(name, entry, pages)) atlas.sprites.emplace(name, std::move(sprite));
    }
    if (!atlas.sprites.empty()) return true;
    log_sink::Write(LogLevel::Error, "This installation is damaged, as there are no pictures in " + path +
                                         (table ? "" : ", line " + std::to_string(error.line) + ": " + error.text));
    return false;
}

std::shared_ptr<const Sprite> Find(std::string_view argName) {
    Atlas& atlas = Opened();
    const auto found = atlas.sprites.find(argName);
    if (found != atlas.sprites.end()) return found->second;
    if (atlas.missing.emplace(argName).second) Warn("No picture is called " + std::string(argName));
    return nullptr;
}

bool Has(std::string_view argName) {
    return Opened().sprites.contains(argName);
}

std::vector<std::string> Names() {
    std::vector<std::string> names;
    for (const auto& [name, sprite] : Opened().sprites) names.push_back(name);
    return names;
}

}  // namespace pictures

Picture::Picture(std::string_view argName) {
    if (argName.empty()) return;
    sprite = pictures::Find(argName);
    if (!sprite) sprite = pictures::TheAtlas().clear;
}

}  // namespace engine
