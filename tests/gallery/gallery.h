#pragma once

#include "platform/scene/build.h"

#include <functional>
#include <string>

// Pages that show a part of the game by itself, for the people who build it. A page is a file of its own beside this
// one, called something_page.cpp, with one or more of these:
//
//   const gallery::Page kWidgets("widgets", [](Build argAt) { argAt.Put<Button>("play", Center({560, 256})); });
//
// It stands on a canvas over felt; what lies on the table may go below TheStage().Root().
namespace gallery {

class Page {
public:
    using Builder = std::function<void(engine::Build)>;
    Page(std::string argName, Builder argBuilder);
};

}  // namespace gallery
