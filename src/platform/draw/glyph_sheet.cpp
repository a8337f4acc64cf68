#include "platform/draw/glyph_sheet.h"

#include "platform/draw/graphics_device.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cstring>

namespace engine {

namespace {

constexpr int kFirstHeight = 1024;
constexpr int kLargestHeight = 8192;

}  // namespace

std::optional<GlyphSheet::Place> GlyphSheet::Add(int argWidth, int argHeight, const std::uint8_t* argTexels) {
    const auto fits = [&](const Row& argRow) {
        return argRow.height >= argHeight && argRow.height <= argHeight + argHeight / 8 + 4 &&
               argRow.used + argWidth <= kWidth;
    };
    auto row = std::find_if(rows.begin(), rows.end(), fits);
    if (row == rows.end()) {
        // Rounded up, so that letters of slightly different heights share a row.
        const Row fresh{rows.empty() ? 0 : rows.back().y + rows.back().height, (argHeight + 7) / 8 * 8, 0};
        int height = std::max(Height(), kFirstHeight);
        while (fresh.y + fresh.height > height) height *= 2;
        if (height > kLargestHeight || argWidth > kWidth) return {};
        texels.resize(static_cast<std::size_t>(height) * kWidth);
        row = rows.insert(rows.end(), fresh);
    }
    const Place place{row->used, row->y};
    for (int y = 0; y < argHeight; ++y) {
        std::memcpy(texels.data() + static_cast<std::size_t>(place.y + y) * kWidth + place.x,
                    argTexels + static_cast<std::size_t>(y) * argWidth, static_cast<std::size_t>(argWidth));
    }
    row->used += argWidth;
    if (changedFrom == changedTo) changedFrom = changedTo = place.y;
    changedFrom = std::min(changedFrom, place.y);
    changedTo = std::max(changedTo, place.y + argHeight);
    return place;
}

unsigned GlyphSheet::Handle() {
    if (deviceGeneration != device::Generation()) handle = 0;
    deviceGeneration = device::Generation();
    if (!handle) {
        glGenTextures(1, &handle);
        glBindTexture(GL_TEXTURE_2D, handle);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
        uploadedHeight = 0;
    }
    if (uploadedHeight != Height()) {
        glBindTexture(GL_TEXTURE_2D, handle);
        glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, kWidth, Height(), 0, GL_RED, GL_UNSIGNED_BYTE, texels.data());
        uploadedHeight = Height();
    } else if (changedFrom < changedTo) {
        glBindTexture(GL_TEXTURE_2D, handle);
        glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, changedFrom, kWidth, changedTo - changedFrom, GL_RED, GL_UNSIGNED_BYTE,
                        texels.data() + static_cast<std::size_t>(changedFrom) * kWidth);
    }
    changedFrom = changedTo = 0;
    return handle;
}

GlyphSheet& Glyphs() {
    static GlyphSheet glyphs;
    return glyphs;
}

}  // namespace engine
