#pragma once

#include "platform/scene/build.h"

#include <functional>
#include <string>

// Pages that show a part of the game by itself, for developers. A page is a file in this folder, called
// something_page.cpp, with one or more of these:
//
//   const gallery::Page kWidgets("widgets", [](Build argAt) { argAt.Put<Button>("play", Center({560, 256})); });
//
// argAt is a canvas over felt. Objects on the table can be added below TheStage().Root().
namespace gallery {

class Page {
public:
    using Builder = std::function<void(engine::Build)>;
    Page(std::string argName, Builder argBuilder);
};

}  // namespace gallery
