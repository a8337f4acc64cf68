#pragma once

#include "platform/base/callback.h"
#include "platform/base/vectors.h"

#include <memory>
#include <string>

namespace engine {
class Texture;
}

namespace KRT {

// The content of a message box, for KRTUIManager::ShowMessageBox. All fields except button1Text are optional. A
// press on a button starts to close the box, then calls the button's action.
//
//   KRTUIManager::instance->ShowMessageBox({.headerText = LocStringExtentions::Get(LocKey::QDZ_RESET),
//                                           .button1Text = LocStringExtentions::Get(LocKey::QDZ_YES),
//                                           .button1Color = message_box::kRed,
//                                           .button1Action = reset,
//                                           .button2Text = LocStringExtentions::Get(LocKey::QDZ_NO),
//                                           .button2Color = message_box::kBlue});
struct KRTMessageBoxConfig {
    std::string headerText = {};
    std::string bodyText = {};
    std::string iconResourceName = {};          // a message picture, such as "img_messagebox_wifi"
    std::shared_ptr<Texture> iconTexture = {};  // used instead of iconResourceName

    // Use the colours in message_box; any other colour becomes grey. Without button2Text there is no second button.
    std::string button1Text = {};
    Color button1Color{0.0f, 0.0f, 0.0f, 0.0f};
    Action button1Action = {};
    std::string button2Text = {};
    Color button2Color{0.0f, 0.0f, 0.0f, 0.0f};
    Action button2Action = {};

    bool canBeCanceled = true;          // by the back key; otherwise the key is ignored while the box is in front
    Action cancelAction = {};           // called before the back key closes the box
    Action dismissAction = {};          // called when the box begins to close
    Action dismissCompleteAction = {};  // called when the box has closed
};

namespace message_box {

inline constexpr Color kBlue{0.0f, 0.0f, 1.0f, 1.0f};
inline constexpr Color kGreen{0.0f, 1.0f, 0.0f, 1.0f};
inline constexpr Color kRed{1.0f, 0.0f, 0.0f, 1.0f};
inline constexpr Color kGrey{0.5f, 0.5f, 0.5f, 1.0f};
inline constexpr Color kGold{1.0f, 235.0f / 255.0f, 4.0f / 255.0f, 1.0f};

}  // namespace message_box

}  // namespace KRT
