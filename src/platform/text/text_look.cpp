#include "platform/text/text_look.h"

namespace engine::looks {

namespace {

constexpr Color kIvory = Color::Hex(0xFFFAEC);
constexpr Color kFeltShade = Color::Hex(0x0C2A30);
constexpr Color kShadow{0.0f, 0.0f, 0.0f, 0.55f};

std::shared_ptr<const TextLook> Make(const TextLook& argLook) {
    return std::make_shared<const TextLook>(argLook);
}

}  // namespace

const std::shared_ptr<const TextLook>& Outlined() {
    static const auto look = Make({.top = kIvory, .bottom = kIvory, .outline = kFeltShade, .outlineWidth = 0.075f});
    return look;
}

const std::shared_ptr<const TextLook>& Gold() {
    static const auto look = Make({.top = Color::Hex(0xFFE6A8), .bottom = Color::Hex(0xD79A35)});
    return look;
}

const std::shared_ptr<const TextLook>& GoldTitle() {
    static const auto look = Make({.top = Color::Hex(0xFFF0C2),
                                   .bottom = Color::Hex(0xD79A35),
                                   .outline = Color::Hex(0x4C2D1A),
                                   .outlineWidth = 0.05f,
                                   .shadow = kShadow,
                                   .shadowOffset = {0.03f, -0.04f},
                                   .shadowSoftness = 0.05f});
    return look;
}

const std::shared_ptr<const TextLook>& BlueTitle() {
    static const auto look = Make({.top = Color::Hex(0xDDF0FF),
                                   .bottom = Color::Hex(0x5E9FD3),
                                   .outline = Color::Hex(0x163857),
                                   .outlineWidth = 0.05f,
                                   .shadow = kShadow,
                                   .shadowOffset = {0.03f, -0.04f},
                                   .shadowSoftness = 0.05f});
    return look;
}

}  // namespace engine::looks
