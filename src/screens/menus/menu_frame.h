#pragma once

#include "platform/scene/build.h"
#include "services/ads/banner_ad.h"
#include "ui/multi_layout_element.h"

#include <string>

namespace QDZ {

// What a list stands in. On a phone held upright it takes the whole screen, between rails that lie where the table has
// its own; every other screen has room for the table beside a panel.
struct QDZMenuFrame {
    Build screen;   // attach the elements here
    Build title;    // the rail or the head of the panel
    Build sheet;    // the list's parent
    Place rows;     // where it goes; its bar ends right beside the paper's edge
    Build buttons;  // a row
    KRTMultiLayoutElementBase::Parts parts;
    Ref<KRTBannerAd> bannerAd = {};  // above the title, where there is such a strip

    static constexpr float kPanelWidth = 1830.0f;  // its face
    static constexpr float kPadding = 96.0f;       // from the paper's edge to what is on it

    static QDZMenuFrame Full(const Build& argAt, const std::string& argName);
    static QDZMenuFrame Panel(const Build& argAt, const std::string& argName, float argWidth = kPanelWidth);
};

}  // namespace QDZ
