#pragma once

#include "platform/scene/component.h"

namespace gallery {

// Prints the texts of a page that are larger than their place, shrunk to less than four fifths, or beyond the left or
// right edge of the screen. This finds problems of languages with longer words than English. Runs once, in the given
// frame.
class TextReport : public engine::UpdatedComponent {
public:
    explicit TextReport(int argFrame) : frame(argFrame) {}

protected:
    void Update() override;

private:
    int frame;
};

}  // namespace gallery
