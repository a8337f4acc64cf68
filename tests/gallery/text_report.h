#pragma once

#include "platform/scene/component.h"

namespace gallery {

// Prints, in one frame of a page, which of its texts are larger than their place, shrunk to less than four fifths or
// beyond the edge of the screen: longer languages show there what English hides.
class TextReport : public engine::UpdatedComponent {
public:
    explicit TextReport(int argFrame) : frame(argFrame) {}

protected:
    void Update() override;

private:
    int frame;
};

}  // namespace gallery
