#include "gallery/text_report.h"

#include "platform/scene/canvas.h"
#include "platform/scene/rect_node.h"
#include "platform/text/label.h"

#include <algorithm>
#include <cstdio>
#include <string>

using namespace engine;

namespace gallery {

namespace {

constexpr float kSmallest = 0.8f;  // of the intended size

std::string PathOf(const Node& argNode) {
    return argNode.Parent() ? PathOf(*argNode.Parent()) + "/" + argNode.Name() : "";
}

bool IsOffScreen(const Label& argLabel) {
    const Canvas* canvas = argLabel.GetNode().GetInParents<Canvas>();
    if (!canvas) return false;
    const Rect screen = canvas->GetRect().LocalRect(), text = argLabel.TextBounds();
    for (const Vec2 corner : {text.Min(), text.Max()}) {
        const Vec3 world = argLabel.GetNode().ToWorldPoint({corner.x, corner.y, 0.0f});
        const Vec3 place = canvas->GetNode().ToLocalPoint(world);
        if (place.x < screen.x - 1.0f || place.x > screen.XMax() + 1.0f) return true;
    }
    return false;
}

void Check(const Label& argLabel) {
    const auto print = [&](const char* argWhat, float argFraction) {
        std::string text = argLabel.Text();
        std::replace(text.begin(), text.end(), '\n', ' ');
        std::printf("%s: %s, %.0f %%: %s\n", PathOf(argLabel.GetNode()).c_str(), argWhat, argFraction * 100.0f,
                    text.c_str());
    };
    const Vec2 place = argLabel.GetRect().Size(), text = argLabel.TextBounds().Size();
    const Edges margins = argLabel.Margins();
    const float width = place.x - margins.left - margins.right, height = place.y - margins.bottom - margins.top;
    const float size = argLabel.FontSize() / argLabel.LargestSize();
    if (width > 0.0f && text.x > width * 1.01f + 1.0f) print("too wide", text.x / width);
    if (height > 0.0f && text.y > height * 1.01f + 1.0f) print("too high", text.y / height);
    if (argLabel.AutoSizes() && size < kSmallest) print("shrunk", size);
    if (IsOffScreen(argLabel)) print("beyond the screen", 1.0f);
}

}  // namespace

void TextReport::Update() {
    if (--frame != 0) return;
    for (const Label* label : GetNode().GetAllInChildren<Label>()) {
        if (!label->Text().empty() && label->IsActiveAndEnabled()) Check(*label);
    }
}

}  // namespace gallery
