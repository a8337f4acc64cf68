#pragma once

#include "platform/draw/image.h"
#include "platform/scene/pin.h"
#include "platform/scene/template.h"
#include "platform/text/label.h"

#include <optional>
#include <string_view>

namespace KRT {

// On what wears a badge: how it shall look there.
class KRTBadgeOptions;

// The small mark with a number that says: there is something new in here.
//
//   KRTBadge::Attach(QDZStandardUIManager::QdzInstance()->BadgePrefab(), &button->GetNode());
class KRTBadge : public Component {
public:
    // A corner, edge or the middle of what it is attached to.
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

    // In place of any that is there. None without a target.
    static Ref<KRTBadge> Attach(const Template<KRTBadge>& argTemplate, Node* argTarget);
    static void Remove(Node* argTarget);  // on the target and on everything below it

    void SetContent(std::string_view argText);
    void SetTextComponentVisible(bool argVisible);
    void SetImageComponentColor(Color argColor);
    void SetImageComponentAlpha(float argAlpha);
    void SetTextComponentAlpha(float argAlpha);
    void SetScale(float argScale);
    void SetPosition(Location argLocation, Pin argPivot, Vec2 argOffset);
    // Beside the letters of a label, however many there are.
    void SetPosition(const Label& argLabel, Location argLocation, Pin argPivot, Vec2 argOffset);
    void ApplyOptions(const KRTBadgeOptions& argOptions);

    static Pin GetAnchorPresetForLocation(Location argLocation);
    static Vec2 GetOffsetFactorForLocation(Location argLocation);  // from the middle: -1, 0 or 1 along each side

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
