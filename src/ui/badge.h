#pragma once

#include "platform/draw/image.h"
#include "platform/scene/pin.h"
#include "platform/scene/template.h"
#include "platform/text/label.h"

#include <optional>
#include <string_view>

namespace KRT {

// Added to the target of a badge to change the badge's appearance.
class KRTBadgeOptions;

// A small mark with a number on a button or the like, which shows that there is something new.
//
//   KRTBadge::Attach(QDZStandardUIManager::QdzInstance()->BadgePrefab(), &button->GetNode());
class KRTBadge : public Component {
public:
    // The position on the target.
    enum class Location {
        TopRight = 0,
        TopCenter,
        TopLeft,
        MiddleLeft,
        MiddleCenter,
        MiddleRight,
        BottomRight,
        BottomCenter,
        BottomLeft
    };
    struct Parts {
        Ref<Label> textComponent;
        Ref<Image> imageComponent;
    };
    static constexpr std::string_view DEFAULT_BADGE_TEXT = "1";

    explicit KRTBadge(const Parts& argParts) : parts(argParts) {}

    // Replaces all badges on the target and the nodes below it. Returns null if argTarget is null.
    static Ref<KRTBadge> Attach(const Template<KRTBadge>& argTemplate, Node* argTarget);
    static void Remove(Node* argTarget);  // from the target and all nodes below it

    void SetContent(std::string_view argText);
    void SetTextComponentVisible(bool argVisible);
    void SetImageComponentColor(Color argColor);
    void SetImageComponentAlpha(float argAlpha);
    void SetTextComponentAlpha(float argAlpha);
    void SetScale(float argScale);
    void SetPosition(Location argLocation, Pin argPivot, Vec2 argOffset);
    // Positions the badge relative to the visible text of a label, whatever its length.
    void SetPosition(const Label& argLabel, Location argLocation, Pin argPivot, Vec2 argOffset);
    void ApplyOptions(const KRTBadgeOptions& argOptions);

    static Pin GetAnchorPresetForLocation(Location argLocation);
    static Vec2 GetOffsetFactorForLocation(Location argLocation);  // -1, 0 or 1 along each axis, from the middle

private:
    Parts parts;
};

struct KRTButtonBadgeOptions {
    float scale = 1.0f;
    Vec2 offset = {};
    KRTBadge::Location badgeLocation = KRTBadge::Location::BottomRight;
    Pin pivot = Pin::Center;
    bool textVisible = true;
    std::optional<Color> customColor = {};
};

class KRTBadgeOptions : public Component {
public:
    using Parts = KRTButtonBadgeOptions;

    explicit KRTBadgeOptions(const Parts& argParts) : badgeOptions(argParts) {}

    const KRTButtonBadgeOptions badgeOptions;
};

}  // namespace KRT
