#pragma once

#include "platform/files/files.h"

// An empty folder that goes with the test; its files are folder / "name".
class ScratchFolder : public engine::TemporaryDirectory {
public:
    std::string operator/(std::string_view argName) const { return engine::files::Join(Path(), argName); }
};
