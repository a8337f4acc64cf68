#pragma once

#include "features/events/event_definition.h"
#include "platform/draw/image.h"
#include "platform/scene/canvas_group.h"
#include "platform/scene/template.h"
#include "platform/text/label.h"

#include <memory>
#include <string>
#include <string_view>

namespace QDZ {

struct QDZWeeklyEventsWeekArchive;

// The badge of an event: a picture in a frame that shows the rank, with the year on its plate. On a button it shows the
// remaining time instead of the year.
class QDZEventBadgeWidget : public Component {
public:
    static constexpr float kSize = 400.0f;  // in canvas units, including the frame

    struct Parts {
        Ref<Image> badgeImage;
        Ref<Image> badgeBorderImage = {};
        Ref<CanvasGroup> badgeCanvasGroup = {};
        Ref<Label> yearLabel = {};
        Ref<Label> timerLabel = {};
        Ref<Node> timerContainer = {};
    };

    explicit QDZEventBadgeWidget(const Parts& argParts) : parts(argParts) {}

    virtual void SetEvent(std::shared_ptr<const Sprite> argBadge, QDZWeeklyEventBadgeStatus argStatus,
                          std::string_view argYear);
    void SetEvent(const QDZWeeklyEventDefinition& argEvent);  // the current event, with its year
    void SetImage(std::shared_ptr<const Sprite> argPicture);  // without a year
    virtual void SetColorVersionForStatus(QDZWeeklyEventBadgeStatus argStatus);
    void SetColorForBorder(QDZWeeklyEventBadgeStatus argStatus);
    virtual void ToggleGleamEffect(bool argShowGleamEffect);
    void SetTimerText(std::string_view argText) { parts.timerLabel->SetText(argText); }
    void DisplayTimerContainer(bool argIsShown) { parts.timerContainer->SetActive(argIsShown); }
    void SetAlpha(float argAlpha) { parts.badgeCanvasGroup->SetAlpha(argAlpha); }

    const Parts parts;
};

// Creates a badge of kSize. Scale its node to change the size.
Built<QDZEventBadgeWidget> EventBadge(const Build& argAt, std::string argName, Vec2 argFromMiddle = {});

extern const Template<QDZEventBadgeWidget> kEventBadgeTemplate;

// A week in the list of badges: its badge, location and date.
class QDZEventBadgeTile : public Component {
public:
    struct Parts {
        Ref<QDZEventBadgeWidget> badgeWidget;
        Ref<Label> eventNameText, dateText;
    };

    explicit QDZEventBadgeTile(const Parts& argParts) : parts(argParts) {}

    virtual void SetEvent(const QDZWeeklyEventsWeekArchive& argWeek);
    void ToggleGleamEffect(bool argShowGleamEffect) { parts.badgeWidget->ToggleGleamEffect(argShowGleamEffect); }

private:
    Parts parts;
};

}  // namespace QDZ
