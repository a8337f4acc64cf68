#pragma once

#include "platform/files/files.h"

// An empty folder that is deleted with this object. `folder / "name"` is the path of a file in it.
class ScratchFolder : public engine::TemporaryDirectory {
public:
    std::string operator/(std::string_view argName) const { return engine::files::Join(Path(), argName); }
};
