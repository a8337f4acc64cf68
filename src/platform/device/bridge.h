#pragma once

#include "platform/base/callback.h"

#include <cstddef>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace engine {

class BridgeObject;
using BridgeBytes = std::vector<std::byte>;

// A call that the other side could not answer: a class, method or field that is missing, an argument of another kind,
// or a failure over there. It reaches the caller.
class BridgeFailure : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

// What crosses the bridge. Asked for as another kind it throws a BridgeFailure, except that nothing reads as the empty
// text, no bytes or a null object, and that a number reads as any wider one and as text.
class BridgeValue {
public:
    using Object = std::shared_ptr<BridgeObject>;

    BridgeValue() = default;
    BridgeValue(bool argValue) : value(argValue) {}
    BridgeValue(std::int32_t argValue) : value(argValue) {}
    BridgeValue(std::int64_t argValue) : value(argValue) {}
    BridgeValue(double argValue) : value(argValue) {}
    BridgeValue(const char* argValue) : value(std::string(argValue)) {}
    BridgeValue(std::string argValue) : value(std::move(argValue)) {}
    BridgeValue(BridgeBytes argValue) : value(std::move(argValue)) {}
    BridgeValue(Object argValue) {
        if (argValue) value = std::move(argValue);
    }

    bool IsNothing() const { return std::holds_alternative<std::monostate>(value); }
    bool AsBool() const;
    std::int32_t AsInt() const;
    std::int64_t AsLong() const;
    double AsDouble() const;
    std::string AsText() const;
    BridgeBytes AsBytes() const;
    Object AsObject() const;

private:
    std::variant<std::monostate, bool, std::int32_t, std::int64_t, double, std::string, BridgeBytes, Object> value;
};

using BridgeArguments = std::vector<BridgeValue>;

// An object on either side: named calls and fields. A listener is one that we hand over; its calls may then come from
// any thread. What must outlive the call that made it is held by the closures.
class BridgeObject {
public:
    using Method = std::function<BridgeValue(const BridgeArguments&)>;
    using Reader = std::function<BridgeValue()>;

    explicit BridgeObject(std::string argClass) : className(std::move(argClass)) {}

    BridgeObject& On(std::string argMethod, Method argAnswer);
    BridgeObject& Has(std::string argField, Reader argAnswer);

    BridgeValue Call(std::string_view argMethod, const BridgeArguments& argArguments = {}) const;
    BridgeValue Field(std::string_view argField) const;
    const std::string& ClassName() const { return className; }

private:
    std::string className;
    std::map<std::string, Method, std::less<>> methods;
    std::map<std::string, Reader, std::less<>> fields;
};

// The phone's system and its native libraries, by class and method name as a phone has them. On the desktop small
// objects answer, visibly: see desktop_phone.h. A setting "fail.CLASS.METHOD" with a text makes that call fail.
namespace bridge {

// What every call to the phone's system starts from.
std::shared_ptr<BridgeObject> CurrentActivity();

// A class is found by its name alone, whatever package the caller puts before it, unless a package was registered too.
// Registering a name again replaces it.
BridgeObject& RegisterClass(std::string argName);

std::shared_ptr<BridgeObject> Construct(std::string_view argClass, const BridgeArguments& argArguments = {});  // "new"
BridgeValue CallStatic(std::string_view argClass, std::string_view argMethod, const BridgeArguments& argArguments = {});
BridgeValue StaticField(std::string_view argClass, std::string_view argField);

// Answers that the native libraries give by a name, later and on the main thread. One that comes before somebody
// listens waits for that. Sending works from any thread.
void ListenForMessage(const std::string& argName, Callback<void(const std::string&)> argListener);
void SendMessage(const std::string& argName, const std::string& argText);

}  // namespace bridge

}  // namespace engine
