#include "platform/text/rich_text.h"

#include "platform/base/plain_text.h"

#include <algorithm>
#include <array>
#include <utility>

namespace engine {

namespace {

using plain_text::EqualsIgnoreCase;

// Colour names stand for the colours of the house, which match each other and are readable on its panels.
std::optional<Color> ReadColor(std::string_view argText) {
    constexpr std::array<std::pair<std::string_view, unsigned>, 15> kNames{{
        {"white", 0xFFFAEC},
        {"black", 0x2A1C13},
        {"gray", 0x6A5642},
        {"grey", 0x6A5642},
        {"red", 0xA23B27},
        {"green", 0x286E43},
        {"blue", 0x295C8F},
        {"yellow", 0xFFD36B},
        {"honey", 0xFFD36B},
        {"gold", 0xDFA93C},
        {"brass", 0xB07C2C},
        {"lime", 0xB5EE7C},
        {"orange", 0xD9772E},
        {"purple", 0x74508C},
        {"brown", 0x6E4429},
    }};
    for (const auto& [name, rgb] : kNames) {
        if (EqualsIgnoreCase(argText, name)) return Color::Hex(rgb);
    }
    Color color;
    return plain_text::ReadColor(argText, color) ? std::optional(color) : std::nullopt;
}

}  // namespace

void RichText::Read(std::string_view argText, bool argHasTags) {
    plain.clear();
    runs.clear();
    links.clear();
    sprites.clear();
    open.clear();
    runs.push_back({0, {}});
    while (!argText.empty()) {
        const std::size_t tag = argHasTags ? argText.find('<') : std::string_view::npos;
        plain += argText.substr(0, tag);
        if (tag == std::string_view::npos) break;
        argText.remove_prefix(tag);
        std::size_t length = ReadTag(argText);
        if (length == 0) plain += argText[length++];
        argText.remove_prefix(length);
    }
}

std::size_t RichText::ReadTag(std::string_view argText) {
    const std::size_t end = argText.find('>');
    if (end == std::string_view::npos) return 0;
    std::string_view inside = argText.substr(1, end - 1);
    if (!inside.empty() && inside[0] == '/') return End(inside.substr(1)) ? end + 1 : 0;

    std::string_view value;
    const std::size_t equals = inside.find('=');
    if (equals != std::string_view::npos) {
        value = inside.substr(equals + 1);
        inside = inside.substr(0, equals);
        if (value.size() >= 2 && value.front() == value.back() && (value[0] == '"' || value[0] == '\''))
            value = value.substr(1, value.size() - 2);
        if (value.empty()) return 0;
    }
    return Begin(inside, value) ? end + 1 : 0;
}

bool RichText::Begin(std::string_view argName, std::string_view argValue) {
    if (EqualsIgnoreCase(argName, "sprite") && !argValue.empty()) {
        AddSprite(argValue);
        return true;
    }
    Open tag{Tag::Bold, {}};
    if (EqualsIgnoreCase(argName, "b") && argValue.empty()) {
        tag.value.bold = true;
    } else if (EqualsIgnoreCase(argName, "u") && argValue.empty()) {
        tag = {Tag::Underline, {}};
        tag.value.underlined = true;
    } else if (EqualsIgnoreCase(argName, "size")) {
        const bool isShare = !argValue.empty() && argValue.back() == '%';
        if (isShare) argValue.remove_suffix(1);
        float size = 0.0f;
        if (!plain_text::ReadNumber(argValue, size) || !(size > 0.0f && size < 10000.0f)) return false;
        tag = {Tag::Size, {}};
        (isShare ? tag.value.sizeFactor : tag.value.size) = isShare ? size / 100.0f : size;
    } else if (EqualsIgnoreCase(argName, "color")) {
        tag = {Tag::Color, {}};
        tag.value.color = ReadColor(argValue);
        if (!tag.value.color) return false;
    } else if (EqualsIgnoreCase(argName, "link") && !argValue.empty()) {
        tag = {Tag::Link, {}};
        tag.value.link = static_cast<int>(links.size());
        links.emplace_back(argValue);
    } else {
        return false;
    }
    open.push_back(std::move(tag));
    BeginRun(Style());
    return true;
}

bool RichText::End(std::string_view argName) {
    constexpr std::array<std::pair<std::string_view, Tag>, 5> kNames{
        {{"size", Tag::Size}, {"color", Tag::Color}, {"b", Tag::Bold}, {"u", Tag::Underline}, {"link", Tag::Link}}};
    for (const auto& [name, tag] : kNames) {
        if (!EqualsIgnoreCase(argName, name)) continue;
        const auto found =
            std::find_if(open.rbegin(), open.rend(), [tag = tag](const Open& argOpen) { return argOpen.tag == tag; });
        if (found == open.rend()) return false;
        open.erase(std::next(found).base());
        BeginRun(Style());
        return true;
    }
    return false;
}

void RichText::AddSprite(std::string_view argName) {
    TextStyle style = Style();
    style.sprite = static_cast<int>(sprites.size());
    sprites.emplace_back(argName);
    BeginRun(style);
    plain += "\uFFFC";  // the character that represents an object; line breaking supports it
    BeginRun(Style());
}

TextStyle RichText::Style() const {
    TextStyle style;
    for (const Open& tag : open) {
        if (tag.tag == Tag::Size && tag.value.size > 0.0f) {
            style.size = tag.value.size;
            style.sizeFactor = 1.0f;
        } else if (tag.tag == Tag::Size) {
            style.sizeFactor *= tag.value.sizeFactor;
        }
        if (tag.tag == Tag::Color) style.color = tag.value.color;
        if (tag.tag == Tag::Bold) style.bold = true;
        if (tag.tag == Tag::Underline) style.underlined = true;
        if (tag.tag == Tag::Link) style.link = tag.value.link;
    }
    return style;
}

void RichText::BeginRun(const TextStyle& argStyle) {
    if (runs.back().start == plain.size()) runs.pop_back();
    runs.push_back({plain.size(), argStyle});
}

}  // namespace engine
