#pragma once

#include "platform/base/families.h"

#include <functional>
#include <string>
#include <utility>

namespace KRT {

// A named constant. Unlike an enum, a subclass can add further ones. CompareTo compares only the numbers.
class KRTEnumeration {
public:
    KRTEnumeration(int argId, std::string argName) : id(argId), name(std::move(argName)) {}

    int Id() const { return id; }
    const std::string& ToString() const { return name; }
    int CompareTo(const KRTEnumeration& argOther) const { return (id > argOther.id) - (id < argOther.id); }
    bool operator==(const KRTEnumeration&) const = default;
    std::size_t GetHashCode() const { return std::hash<std::string>()(name) ^ static_cast<std::size_t>(id); }

private:
    int id;
    std::string name;
};

}  // namespace KRT
