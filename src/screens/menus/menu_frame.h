#pragma once

#include "platform/scene/build.h"
#include "services/ads/banner_ad.h"
#include "ui/multi_layout_element.h"

#include <string>

namespace QDZ {

// The frame of a list menu. On phones in portrait it fills the whole screen, with rails at the same places as those of
// the table. On other screens it is a panel, and the table stays visible beside it.
struct QDZMenuFrame {
    Build screen;   // attach the elements here
    Build title;    // the rail, or the head of the panel
    Build sheet;    // the list's parent
    Place rows;     // place of the list, whose scroll bar is at the panel's edge
    Build buttons;  // a row for buttons
    KRTMultiLayoutElementBase::Parts parts;
    Ref<KRTBannerAd> bannerAd = {};  // above the title; null if there is no space for it

    static constexpr float kPanelWidth = 1830.0f;  // width of the panel's face
    static constexpr float kPadding = 96.0f;       // from the panel's edge to its content

    static QDZMenuFrame Full(const Build& argAt, const std::string& argName);
    static QDZMenuFrame Panel(const Build& argAt, const std::string& argName, float argWidth = kPanelWidth);
};

}  // namespace QDZ
