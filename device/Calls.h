#pragma once

#include <fmt/format.h>

#include <cstdint>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

// How the game reaches the phone's own libraries: by the name of a class and of
// a method, with arguments of a few plain kinds and at most one result.
//
//   auto uuid = Device::Call<std::string>("com.varnholt.orvik.analytics.GameAnalytics", "getUUID");
//
// Whole numbers and floats may be narrower than the method wants. Calling what
// does not exist, or with other kinds, throws a CallError that names it.
// Answers that take time come as messages, see Messages.h.
namespace Device {

class CallError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

class PhoneObject;
using ObjectRef = std::shared_ptr<PhoneObject>;
using TextArray = std::vector<std::string>;
using Value = std::variant<std::monostate, bool, std::int32_t, std::int64_t, float, double, std::string, TextArray, ObjectRef>;

// Methods and fields by name: those of a class, or of one object.
class PhoneObject {
public:
    explicit PhoneObject(std::string name) : name_(std::move(name)) {}

    template <class Result = void, class... Args>
    Result Call(std::string_view method, const Args&... args) {
        return To<Result>(Invoke(method, {From(args)...}), method);
    }
    template <class T>
    T Field(std::string_view name) {
        return Call<T>(name);
    }
    Value Invoke(std::string_view method, std::vector<Value> arguments);

    // For the libraries: a lambda with the argument types of the method. A field is a method without arguments.
    template <class Function>
    PhoneObject& On(std::string method, Function function) {
        return Add(std::move(method), std::function(std::move(function)));
    }

private:
    static Value From(const char* text) { return std::string(text); }
    static Value From(std::string_view text) { return std::string(text); }
    static Value From(const std::string& text) { return text; }
    template <class T>
    static Value From(const T& value) {
        return value;
    }

    template <class Wanted>
    Wanted To(const Value& value, std::string_view method) const {
        if constexpr (std::is_void_v<Wanted>) {
            return;
        } else if constexpr (std::is_same_v<Wanted, Value>) {
            return value;
        } else {
            return std::visit(
                [&](const auto& held) -> Wanted {
                    using Held = std::remove_cvref_t<decltype(held)>;
                    constexpr bool widens = std::is_arithmetic_v<Held> && std::is_arithmetic_v<Wanted> &&
                                            !std::is_same_v<Held, bool> && !std::is_same_v<Wanted, bool> &&
                                            sizeof(Wanted) >= sizeof(Held) &&
                                            (std::is_integral_v<Held> || std::is_floating_point_v<Wanted>);
                    if constexpr (std::is_same_v<Held, Wanted>) return held;
                    else if constexpr (widens) return static_cast<Wanted>(held);
                    else throw CallError(fmt::format("{}.{}: a value has another kind", name_, method));
                },
                value);
        }
    }

    template <class Result, class... Args>
    PhoneObject& Add(std::string method, std::function<Result(Args...)> function) {
        methods_[method] = [this, method, function = std::move(function)](const std::vector<Value>& arguments) -> Value {
            if (arguments.size() != sizeof...(Args)) {
                throw CallError(
                    fmt::format("{}.{} takes {} arguments, not {}", name_, method, sizeof...(Args), arguments.size()));
            }
            return [&]<std::size_t... I>(std::index_sequence<I...>)->Value {
                if constexpr (std::is_void_v<Result>) {
                    function(To<std::remove_cvref_t<Args>>(arguments[I], method)...);
                    return {};
                } else {
                    return function(To<std::remove_cvref_t<Args>>(arguments[I], method)...);
                }
            }
            (std::index_sequence_for<Args...>());
        };
        return *this;
    }

    std::string name_;
    std::map<std::string, std::function<Value(const std::vector<Value>&)>, std::less<>> methods_;
};

// Every class the phone has. Main thread only.
class Calls {
public:
    static PhoneObject& Class(std::string_view name);       // throws when there is none
    static bool HasClass(std::string_view name);            // false while the phone is off: rules are tested without one
    static PhoneObject& AddClass(const std::string& name);  // a new one, or the one that is there
    static void Clear();

    struct Record {
        std::string where;  // class or object
        std::string method;
        std::vector<Value> arguments;
    };
    // The last thousand calls, for tests.
    static const std::deque<Record>& Recorded();
    static void ForgetRecorded();
};

template <class Result = void, class... Args>
Result Call(std::string_view className, std::string_view method, const Args&... args) {
    return Calls::Class(className).Call<Result>(method, args...);
}

template <class T>
T Field(std::string_view className, std::string_view name) {
    return Calls::Class(className).Field<T>(name);
}

ObjectRef CurrentActivity();

}  // namespace Device
