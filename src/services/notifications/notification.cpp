#include "services/notifications/notification.h"

namespace KRT {

TimeSpan KRTNotification::GetRepeatIntervalAsTimeSpan() const {
    switch (interval) {
        case RepeatInterval::Day:
            return TimeSpan::FromDays(1);
        case RepeatInterval::Hour:
            return TimeSpan::FromHours(1);
        case RepeatInterval::Minute:
            return TimeSpan::FromMinutes(1);
        case RepeatInterval::Second:
            return TimeSpan::FromSeconds(1);
        case RepeatInterval::Week:
            return TimeSpan::FromDays(7);
        case RepeatInterval::NoRepeat:
            break;
    }
    return {};
}

std::int64_t KRTNotification::RepeatIntervalToMilliseconds() const {
    return static_cast<std::int64_t>(GetRepeatIntervalAsTimeSpan().TotalMilliseconds());
}

}  // namespace KRT
