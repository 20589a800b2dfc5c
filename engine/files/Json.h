#pragma once

#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

// A JSON text as a tree. Values keep their exact kind, members their order.
//
//   Json answer = Json::Parse(text);           // throws JsonError
//   if (const Json* code = answer.Find("code")) ...
//
// Classes that list their members are read and written whole: see JsonFields.h.
namespace Engine {

class JsonError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

class Json {
public:
    using List = std::vector<Json>;
    using Members = std::vector<std::pair<std::string, Json>>;
    using Value = std::variant<std::nullptr_t, bool, std::int32_t, std::int64_t, float, double, std::string, List, Members>;

    Json() = default;
    template <class T>
    requires(!std::same_as<std::remove_cvref_t<T>, Json> && std::constructible_from<Value, T>) Json(T&& value)
        : value_(std::forward<T>(value)) {}

    static Json Parse(std::string_view text);
    std::string Text() const;

    bool IsNull() const { return Is<std::nullptr_t>(); }
    template <class Kind>
    bool Is() const {
        return std::holds_alternative<Kind>(value_);
    }
    template <class Kind>
    const Kind* As() const {
        return std::get_if<Kind>(&value_);
    }
    template <class Kind>
    Kind* As() {
        return std::get_if<Kind>(&value_);
    }
    const Value& Get() const { return value_; }

    // A member by name; none when it is missing or this is no object.
    const Json* Find(std::string_view name) const;
    Json* Find(std::string_view name) { return const_cast<Json*>(std::as_const(*this).Find(name)); }
    // Sets a member, turning anything else into an object first.
    void Set(std::string_view name, Json value);
    bool Remove(std::string_view name);

    // What is written there, whatever its kind: a text as it stands, anything else as JSON.
    std::string ToText() const;

private:
    Value value_ = nullptr;
};

}  // namespace Engine
