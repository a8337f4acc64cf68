#pragma once

#include "platform/base/callback.h"
#include "platform/base/vectors.h"

#include <memory>
#include <string>

namespace engine {
class Texture;
}

namespace KRT {

// What a message box says and offers. Fill in what you need and hand it to KRTUIManager::ShowMessageBox; a press on a
// button closes the box and then runs the button's action.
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
    std::string iconResourceName = {};          // one of the message pictures: "img_messagebox_wifi"
    std::shared_ptr<Texture> iconTexture = {};  // comes before the name

    // The colours of message_box; any other is shown as grey. Without a text there is no second button.
    std::string button1Text = {};
    Color button1Color{0.0f, 0.0f, 0.0f, 0.0f};
    Action button1Action = {};
    std::string button2Text = {};
    Color button2Color{0.0f, 0.0f, 0.0f, 0.0f};
    Action button2Action = {};

    bool canBeCanceled = true;          // by the back key, which otherwise does nothing while the box is in front
    Action cancelAction = {};           // before it closes by the back key
    Action dismissAction = {};          // as it begins to close
    Action dismissCompleteAction = {};  // when it has closed
};

namespace message_box {

inline constexpr Color kBlue{0.0f, 0.0f, 1.0f, 1.0f};
inline constexpr Color kGreen{0.0f, 1.0f, 0.0f, 1.0f};
inline constexpr Color kRed{1.0f, 0.0f, 0.0f, 1.0f};
inline constexpr Color kGrey{0.5f, 0.5f, 0.5f, 1.0f};
inline constexpr Color kGold{1.0f, 235.0f / 255.0f, 4.0f / 255.0f, 1.0f};

}  // namespace message_box

}  // namespace KRT
