#pragma once

#include "screens/standard_ui_manager.h"
#include "screens/toolbar_controller.h"
#include "ui/kit.h"

#include <string>
#include <utility>

// Buttons that start something at once which the game only does at certain times.
namespace gallery {

inline void PutOnToolbar(QDZ::QDZToolbarButtonSlot argSlot, const std::string& argPicture, const char* argName,
                         QDZ::Action argPress) {
    QDZ::QDZStandardUIManager::QdzInstance()->Toolbar()->SetButton(argSlot, {argPicture, argPicture + "_pressed"},
                                                                   argName, std::move(argPress));
}

// Buttons in two columns, filled row by row.
class TwoColumns {
public:
    explicit TwoColumns(const engine::Build& argAt)
        : both(argAt.Group(engine::Flow::Row, "shortcuts", engine::Center(), {.spacing = 64.0f})),
          left(both.Group(engine::Flow::Column, "left", engine::Flowing(), {.spacing = 64.0f})),
          right(both.Group(engine::Flow::Column, "right", engine::Flowing(), {.spacing = 64.0f})) {}

    void Add(const char* argName, KRT::kit::ButtonColor argColor, const QDZ::Action& argPress) const {
        const bool isLeft = left.GetNode().ChildCount() <= right.GetNode().ChildCount();
        KRT::kit::TextButton(isLeft ? left : right, argName, engine::Flowing(880.0f, KRT::kit::kButtonHeight), argColor,
                             argName)
            ->onClick.Add(argPress);
    }

    const engine::Build both;

private:
    const engine::Build left, right;
};

}  // namespace gallery
