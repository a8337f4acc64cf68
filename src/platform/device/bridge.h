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

// Thrown to the caller if a call cannot be answered: a class, method or field is missing, an argument has the wrong
// type, or the called code has failed.
class BridgeFailure : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

// An argument or result of a call. Reading it as another type throws a BridgeFailure, with these exceptions: an empty
// value can be read as an empty text, no bytes or a null object, and a number as a wider type or, if it is a whole
// number, as text.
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

    bool IsNull() const { return std::holds_alternative<std::monostate>(value); }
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

// An object with named methods and fields, of the phone or of the game. A listener is an object of the game that is
// passed to the phone, which may call it at any time and on any thread. Therefore its closures own what they use, or
// refer to it by Ref.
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

// Calls the phone's system and its native libraries by the names of their classes and methods. On the desktop they are
// simulated: see desktop_phone.h. A setting "fail.CLASS.METHOD" makes a call fail with its text.
namespace bridge {

// Returns the object through which the phone's system is called.
std::shared_ptr<BridgeObject> CurrentActivity();

// Adds a class, or replaces the one with this name. A class that is registered without a package is found with any
// package before its name.
BridgeObject& RegisterClass(std::string argName);

std::shared_ptr<BridgeObject> Construct(std::string_view argClass, const BridgeArguments& argArguments = {});  // "new"
BridgeValue CallStatic(std::string_view argClass, std::string_view argMethod, const BridgeArguments& argArguments = {});
BridgeValue StaticField(std::string_view argClass, std::string_view argField);

// Messages that the native libraries send by name. The listener is called later, on the main thread. Messages without a
// listener are kept until there is one. Sending is thread-safe.
void ListenForMessage(const std::string& argName, Callback<void(const std::string&)> argListener);
void SendMessage(const std::string& argName, const std::string& argText);

}  // namespace bridge

}  // namespace engine
