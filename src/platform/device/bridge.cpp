#include "platform/device/bridge.h"

#include "platform/base/main_thread.h"
#include "platform/device/desktop_phone.h"
#include "platform/files/settings.h"

#include <mutex>
#include <type_traits>

namespace engine {

namespace {

// Returns the value as T. A number may be converted to a wider type.
template <typename T, typename Variant>
T Read(const Variant& argValue, const char* argKind) {
    return std::visit(
        [&](const auto& argHeld) -> T {
            using Held = std::decay_t<decltype(argHeld)>;
            constexpr bool isNumber = std::is_arithmetic_v<Held> && !std::is_same_v<Held, bool>;
            constexpr bool widens = isNumber && std::is_arithmetic_v<T> && !std::is_same_v<T, bool> &&
                                    sizeof(Held) <= sizeof(T) &&
                                    (std::is_floating_point_v<T> || std::is_integral_v<Held>);
            if constexpr (std::is_same_v<Held, T> || widens) return static_cast<T>(argHeld);
            throw BridgeFailure(std::string("a value has the wrong type where ") + argKind + " is expected");
        },
        argValue);
}

std::string ShortName(std::string_view argClass) {
    return std::string(argClass.substr(argClass.rfind('.') + 1));
}

// Has a lock, because listeners are called on any thread and may look up classes there.
struct Registry {
    std::mutex lock;
    std::map<std::string, std::shared_ptr<BridgeObject>, std::less<>> classes;

    Registry() {
        for (auto& phoneClass : MakeDesktopPhone()) classes[phoneClass->ClassName()] = phoneClass;
    }

    std::shared_ptr<BridgeObject> Find(std::string_view argClass) {
        const std::lock_guard guard(lock);
        auto found = classes.find(argClass);
        if (found == classes.end()) found = classes.find(ShortName(argClass));
        if (found == classes.end()) throw BridgeFailure("there is no class " + std::string(argClass));
        return found->second;
    }
};

Registry& Classes() {
    static Registry registry;
    return registry;
}

}  // namespace

bool BridgeValue::AsBool() const {
    return Read<bool>(value, "true or false");
}
std::int32_t BridgeValue::AsInt() const {
    return Read<std::int32_t>(value, "a whole number");
}
std::int64_t BridgeValue::AsLong() const {
    return Read<std::int64_t>(value, "a long whole number");
}
double BridgeValue::AsDouble() const {
    return Read<double>(value, "a number");
}
std::string BridgeValue::AsText() const {
    if (const auto* number = std::get_if<std::int32_t>(&value)) return std::to_string(*number);
    if (const auto* number = std::get_if<std::int64_t>(&value)) return std::to_string(*number);
    return IsNull() ? std::string() : Read<std::string>(value, "a text");
}
BridgeBytes BridgeValue::AsBytes() const {
    return IsNull() ? BridgeBytes() : Read<BridgeBytes>(value, "bytes");
}
BridgeValue::Object BridgeValue::AsObject() const {
    return IsNull() ? nullptr : Read<Object>(value, "an object");
}

BridgeObject& BridgeObject::On(std::string argMethod, Method argAnswer) {
    methods[std::move(argMethod)] = std::move(argAnswer);
    return *this;
}

BridgeObject& BridgeObject::Has(std::string argField, Reader argAnswer) {
    fields[std::move(argField)] = std::move(argAnswer);
    return *this;
}

namespace {

const PrefixedSettings kFailures{"fail."};  // fail.CLASS.METHOD is the error message for the caller

// Returns the entry of a method or field. Throws if it is missing or a setting makes it fail.
template <typename Entries>
const auto& Entry(const Entries& argEntries, const std::string& argClass, std::string_view argName) {
    const std::string name = ShortName(argClass) + "." + std::string(argName);
    const std::string failure = kFailures.Text(name);
    if (!failure.empty()) throw BridgeFailure(name + ": " + failure);
    const auto found = argEntries.find(argName);
    if (found == argEntries.end()) throw BridgeFailure("there is no " + name);
    return found->second;
}

}  // namespace

BridgeValue BridgeObject::Call(std::string_view argMethod, const BridgeArguments& argArguments) const {
    return Entry(methods, className, argMethod)(argArguments);
}

BridgeValue BridgeObject::Field(std::string_view argField) const {
    return Entry(fields, className, argField)();
}

namespace bridge {

BridgeObject& RegisterClass(std::string argName) {
    const std::lock_guard guard(Classes().lock);
    auto& entry = Classes().classes[argName];
    entry = std::make_shared<BridgeObject>(argName);
    return *entry;
}

std::shared_ptr<BridgeObject> Construct(std::string_view argClass, const BridgeArguments& argArguments) {
    return CallStatic(argClass, "new", argArguments).AsObject();
}

BridgeValue CallStatic(std::string_view argClass, std::string_view argMethod, const BridgeArguments& argArguments) {
    return Classes().Find(argClass)->Call(argMethod, argArguments);
}

BridgeValue StaticField(std::string_view argClass, std::string_view argField) {
    return Classes().Find(argClass)->Field(argField);
}

std::shared_ptr<BridgeObject> CurrentActivity() {
    return StaticField("EnginePlayer", "currentActivity").AsObject();
}

namespace {

struct Mailbox {
    Callback<void(const std::string&)> listener;
    std::vector<std::string> waiting;
};

std::map<std::string, Mailbox>& Messages() {
    static std::map<std::string, Mailbox> messages;
    return messages;
}

void Deliver(const std::string& argName, const std::string& argText) {
    Mailbox& box = Messages()[argName];
    if (!box.listener || box.listener.IsOwnerGone()) {
        box.waiting.push_back(argText);
    } else {
        box.listener(argText);
    }
}

}  // namespace

void ListenForMessage(const std::string& argName, Callback<void(const std::string&)> argListener) {
    Mailbox& box = Messages()[argName];
    box.listener = std::move(argListener);
    for (const std::string& text : std::exchange(box.waiting, {})) SendMessage(argName, text);
}

void SendMessage(const std::string& argName, const std::string& argText) {
    main_thread::Post([argName, argText] { Deliver(argName, argText); });
}

}  // namespace bridge

}  // namespace engine
