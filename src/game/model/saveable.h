#pragma once

#include "foundation/json.h"

namespace Tessaron {

// Whatever goes into the saved game writes itself into an object of a JSON tree.
class ISaveable {
public:
    virtual ~ISaveable() = default;
    virtual void SaveData(Json& argData) const = 0;
};

class ILoadable {
public:
    virtual ~ILoadable() = default;
    virtual bool LoadData(const Json& argData) = 0;  // after false, throw the object away
};

}  // namespace Tessaron
