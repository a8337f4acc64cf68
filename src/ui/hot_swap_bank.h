#pragma once

#include "localization/loc_string.h"
#include "platform/draw/sprite.h"

#include <cstddef>
#include <memory>
#include <utility>
#include <vector>

namespace KRT {

struct KRTTextGraphicDefinition {
    Picture sprite;
    LocString text;

    const std::string& Text() const { return LocStringExtentions::Get(text); }
};

// Alternatives of which one is shown at a time, such as the icons for different states.
template <typename HotSwappedType>
class KRTHotSwapBank {
public:
    KRTHotSwapBank() = default;
    KRTHotSwapBank(std::vector<HotSwappedType> argItems) : items(std::move(argItems)) {}

    void Initialize(int argSize) { items.assign(static_cast<std::size_t>(argSize), HotSwappedType()); }

    const HotSwappedType& operator[](int argIndex) const { return items.at(static_cast<std::size_t>(argIndex)); }
    int Count() const { return static_cast<int>(items.size()); }

    std::vector<HotSwappedType> items;
};

using KRTHotSwapImageBank = KRTHotSwapBank<Picture>;
using KRTHotSwapTextureBank = KRTHotSwapBank<std::shared_ptr<Texture>>;
using KRTHotSwapTextGraphicDefinitionBank = KRTHotSwapBank<KRTTextGraphicDefinition>;

// A bank with one entry for each value of an enumeration, whose last value is kLast.
template <typename Bank, typename EnumType, EnumType kLast>
class KRTTypedHotSwapBank : public Bank {
public:
    KRTTypedHotSwapBank() { Initialize(); }
    using Bank::Bank;

    using Bank::Initialize;
    void Initialize() { Bank::Initialize(static_cast<int>(kLast) + 1); }

    using Bank::operator[];
    const auto& operator[](EnumType argValue) const { return Bank::operator[](static_cast<int>(argValue)); }
};

template <typename EnumType, EnumType kLast>
using KRTTypedHotSwapImageBank = KRTTypedHotSwapBank<KRTHotSwapImageBank, EnumType, kLast>;
template <typename EnumType, EnumType kLast>
using KRTTypedHotSwapTextureBank = KRTTypedHotSwapBank<KRTHotSwapTextureBank, EnumType, kLast>;
template <typename EnumType, EnumType kLast>
using KRTTypedHotSwapTextGraphicDefinitionBank =
    KRTTypedHotSwapBank<KRTHotSwapTextGraphicDefinitionBank, EnumType, kLast>;

}  // namespace KRT
