#pragma once

#include "platform/base/vectors.h"

#include <array>
#include <cstddef>

namespace engine::phone {

// The advertised products, all of which are invented.
struct Advert {
    const char* picture;
    Color ground, ink, button;
    const char* title;
    const char* words;
    const char* callToAction;
};

inline const std::array<Advert, 4> kAdverts{{
    {"ad_tea", Color::Hex(0xF3E3C3), Color::Hex(0x5A2A1E), Color::Hex(0xB8442F), "Quillbrook Tea", "Put the kettle on.",
     "Have a cup"},
    {"ad_regatta", Color::Hex(0xBFE0E4), Color::Hex(0x17495A), Color::Hex(0x2A6A7C), "Puddlewick Regatta",
     "Fold a boat. Win the pond.", "Join in"},
    {"ad_wool", Color::Hex(0xC9D8E2), Color::Hex(0x3A2B4C), Color::Hex(0xB8442F), "Thimblewool",
     "Winter is coming. So are mittens.", "Warm up"},
    {"ad_hotel", Color::Hex(0x22365A), Color::Hex(0xFFF3CF), Color::Hex(0xC94F37), "Hotel Gullshead",
     "Every room sees the sea.", "Stay a night"},
}};

inline const Advert& AdvertAt(std::size_t argIndex) {
    return kAdverts[argIndex % kAdverts.size()];
}

}  // namespace engine::phone
