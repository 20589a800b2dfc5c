/*
 * Converts between C++ values and Json trees, choosing a branch by type at compile time.
 * Writer::Make and Reader::Read call themselves for what lies inside optionals, owners, lists and
 * maps. For a class, each passes a small visitor to its Fields method, so that one listing of the
 * members serves both directions. WriteJson and ReadJson put the step from and to text around
 * ToJson and FromJson. A value of the wrong kind ends in a JsonError, to which each enclosing
 * member adds its name on the way out.
 */
#pragma once

#include <fmt/format.h>

#include <charconv>
#include <limits>
#include <optional>
#include <type_traits>

#include "engine/base/Enum.h"
#include "engine/base/OrderedMap.h"
#include "engine/files/Json.h"
#include "engine/time/DateTime.h"

// Reads and writes every class that lists its members:
//
//   struct Settings {
//       bool IsSoundOn = true;
//       std::optional<std::vector<int>> Marks;   // may be absent
//       template <class V> void Fields(V& v) { v("IsSoundOn", IsSoundOn); v("Marks", Marks); }
//   };
//   std::string text = WriteJson(settings);
//   ReadJson(text, settings);                    // throws JsonError, which names the member
//
// Reading: unknown members are ignored, a missing or null one keeps its value, and
// an object inside starts from its declared values. Enumerations are numbers, but
// names as keys of a map; dates are ISO texts.
namespace Engine {

struct JsonOptions {
    bool writeAbsent = false;     // absent texts, lists and maps as null; otherwise left out
    bool ignoreNameCase = false;  // when reading
};

namespace JsonDetail {

// Takes any member and does nothing; HasFields needs it to ask whether a class has a Fields method
// that accepts a visitor.
struct AnyVisitor {
    template <class T>
    void operator()(std::string_view, T&) {}
};

template <class T>
concept HasFields = requires(T& object, AnyVisitor& visitor) {
    object.Fields(visitor);
};
// unique_ptr, Pool::Ref and the like.
template <class T>
concept Owner = requires(T& owner) {
    // Called by name, so that raw pointers do not qualify: they have no such member.
    owner.operator->();
    owner = T(nullptr);
    // Read makes a new object for every value that is not null, so the object must be
    // constructible without arguments.
    T(new std::remove_reference_t<decltype(*owner)>());
};

template <class T>
struct IsOptional : std::false_type {};
template <class T>
struct IsOptional<std::optional<T>> : std::true_type {};
template <class T>
struct IsList : std::false_type {};
template <class T>
struct IsList<std::vector<T>> : std::true_type {};
template <class T>
struct IsMap : std::false_type {};
template <class Key, class Item, class Hash>
struct IsMap<OrderedMap<Key, Item, Hash>> : std::true_type {};

template <class Key>
std::string KeyText(const Key& key) {
    if constexpr (std::is_same_v<Key, std::string>) {
        return key;
    } else if constexpr (Enumeration<Key>) {
        std::string_view name = EnumName(key);
        // A value without a name is written as its number, which ReadKey accepts in turn, so it
        // survives the way out and back.
        return name.empty() ? std::to_string(static_cast<int>(key)) : std::string(name);
    } else {
        return std::to_string(key);
    }
}

// False for a name or number that means nothing here, such as a member of a later version.
template <class Key>
bool ReadKey(const std::string& text, Key& key) {
    if constexpr (std::is_same_v<Key, std::string>) {
        key = text;
        return true;
    } else if constexpr (Enumeration<Key>) {
        key = EnumValue<Key>(text);
        std::underlying_type_t<Key> number;
        // The value found counts only if its own name is the text again. Otherwise the text may
        // still be a number, as KeyText writes it for a value without a name.
        if (EnumName(key) == text) return true;
        bool isNumber = ReadKey(text, number);
        if (isNumber) key = static_cast<Key>(number);
        return isNumber;
    } else {
        auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), key);
        // The whole text has to be used up: "12x" stops at the x and is refused, as is an empty
        // text.
        return error == std::errc() && end == text.data() + text.size();
    }
}

class Writer {
public:
    explicit Writer(JsonOptions options) : options_(options) {}

    template <class T>
    Json Make(const T& value) const {
        if constexpr (std::is_same_v<T, Json> || std::is_same_v<T, bool> || std::is_same_v<T, std::string> ||
                      std::is_floating_point_v<T>) {
            return value;
        } else if constexpr (Enumeration<T>) {
            return Make(static_cast<std::underlying_type_t<T>>(value));
        } else if constexpr (std::is_integral_v<T>) {
            // Small integers all become int32, the kind the parser also gives them. A uint32_t
            // goes to int64, since 3000000000 fits in no int32.
            if constexpr (sizeof(T) < 4 || std::is_same_v<T, std::int32_t>) return static_cast<std::int32_t>(value);
            else return static_cast<std::int64_t>(value);
        } else if constexpr (std::is_same_v<T, DateTime>) {
            return value.ToIso();
        } else if constexpr (IsOptional<T>::value || Owner<T>) {
            // An empty one becomes null. As a member it is then left out unless writeAbsent is
            // set; within a list it stays as null, so the other items keep their places.
            return value ? Make(*value) : Json();
        } else if constexpr (IsList<T>::value) {
            Json::List list;
            list.reserve(value.size());
            // The type is named because the items of a std::vector<bool> are proxies, for which
            // Make would otherwise look for a Fields method.
            for (const auto& item : value) list.push_back(Make<typename T::value_type>(item));
            return list;
        } else if constexpr (IsMap<T>::value) {
            Json::Members members;
            members.reserve(value.Count());
            for (const auto& [key, item] : value) members.emplace_back(KeyText(key), Make(item));
            return members;
        } else {
            Members visitor{*this, {}};
            const_cast<T&>(value).Fields(visitor);  // listing the members changes none
            // Returning a part of a local object copies it unless it is moved explicitly.
            return std::move(visitor.members);
        }
    }

private:
    struct Members {
        const Writer& writer;
        Json::Members members;

        template <class T>
        void operator()(std::string_view name, T& value) {
            // A member may arrive as const, and the type comparisons in Make would not recognize a
            // const type.
            Json made = writer.Make<std::remove_const_t<T>>(value);
            // Only null counts as absent: an empty list that is no optional is still written, as
            // [].
            if (!made.IsNull() || writer.options_.writeAbsent) members.emplace_back(name, std::move(made));
        }
    };
    JsonOptions options_;
};

class Reader {
public:
    explicit Reader(JsonOptions options) : options_(options) {}

    template <class T>
    void Read(const Json& json, T& value) const {
        if constexpr (std::is_same_v<T, Json>) {
            value = json;
        } else if constexpr (IsOptional<T>::value) {
            // The content is built anew from its declared values; nothing of an earlier one shows
            // through where the JSON lacks a member.
            if (json.IsNull()) value.reset();
            else Read(json, value.emplace());
        } else if constexpr (Owner<T>) {
            // The owner always gets a new object or none, so whoever still points to the former
            // one does not see the new values.
            value = T(json.IsNull() ? nullptr : new std::remove_reference_t<decltype(*value)>());
            if (value) Read(json, *value);
        } else if (json.IsNull()) {
            // The kinds handled above give null a meaning of their own. For all the others it
            // leaves the value alone, so this test has to stand between the two groups.
            return;
        } else if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, std::string>) {
            value = Expect<T>(json, std::is_same_v<T, bool> ? "true or false" : "a text");
        } else if constexpr (Enumeration<T>) {
            // Goes through the underlying type, which brings its range check along. Whether the
            // number has a name in the enumeration is not asked.
            std::underlying_type_t<T> number = 0;
            Read(json, number);
            value = static_cast<T>(number);
        } else if constexpr (std::is_arithmetic_v<T>) {
            value = Number<T>(json);
        } else if constexpr (std::is_same_v<T, DateTime>) {
            auto date = DateTime::Parse(Expect<std::string>(json, "a date"));
            if (!date) throw JsonError("expected a date");
            value = *date;
        } else if constexpr (IsList<T>::value) {
            const auto& items = Expect<Json::List>(json, "a list");
            // The list read replaces the old one rather than adding to it.
            value.clear();
            value.reserve(items.size());
            for (const Json& item : items) value.push_back(Made<typename T::value_type>(item));
        } else if constexpr (IsMap<T>::value) {
            using Entry = typename T::Entry;
            const auto& members = Expect<Json::Members>(json, "an object");
            value.Clear();
            value.Reserve(static_cast<int>(members.size()));
            for (const auto& [name, item] : members) {
                decltype(Entry::key) key{};
                // An entry whose key is not understood is skipped without an error. A null item
                // still makes an entry, with a default value.
                if (ReadKey(name, key)) value.Set(key, Named<decltype(Entry::value)>(name, item));
            }
        } else {
            // Called only for its exception; Reader::Find relies on having an object.
            Expect<Json::Members>(json, "an object");
            Members visitor{*this, json};
            // Members are assigned one after the other, so an error in a later one leaves the
            // earlier ones already changed.
            value.Fields(visitor);
        }
    }

private:
    struct Members {
        const Reader& reader;
        const Json& json;

        template <class T>
        void operator()(std::string_view name, T& value) {
            const Json* member = reader.Find(json, name);
            // Null reaches only optionals and owners, which it empties. The new value is complete
            // before it is assigned, so an error inside it leaves this member as it was.
            if (member && (!member->IsNull() || IsOptional<T>::value || Owner<T>)) value = reader.Named<T>(name, *member);
        }
    };

    template <class T>
    T Made(const Json& json) const {
        T value{};
        Read(json, value);
        return value;
    }

    template <class T>
    T Named(std::string_view name, const Json& json) const {
        try {
            return Made<T>(json);
        } catch (const JsonError& error) {
            // Each level puts its name in front, which makes a path: "Player: Marks: expected a
            // list". Items of a list add nothing, as they are read through Made.
            throw JsonError(fmt::format("{}: {}", name, error.what()));
        }
    }

    template <class Kind>
    static const Kind& Expect(const Json& json, const char* what) {
        if (const Kind* found = json.As<Kind>()) return *found;
        throw JsonError(fmt::format("expected {}", what));
    }

    template <class T>
    static T Number(const Json& json) {
        if constexpr (std::is_floating_point_v<T>) {
            // A real number also accepts an integer, through the lines below, so 3 can be read
            // into a double. The reverse fails: 3.0 for an int is "expected a number".
            if (const auto* real = json.As<double>()) return static_cast<T>(*real);
            if (const auto* real = json.As<float>()) return static_cast<T>(*real);
        }
        const auto* small = json.As<std::int32_t>();
        std::int64_t number = small ? *small : Expect<std::int64_t>(json, "a number");
        if constexpr (std::is_integral_v<T>) {
            // std::in_range compares without converting signs: 300 for a uint8_t and -1 for an
            // unsigned type both throw.
            if (!std::in_range<T>(number)) throw JsonError("the number is too large");
        }
        return static_cast<T>(number);
    }

    const Json* Find(const Json& json, std::string_view name) const;

    JsonOptions options_;
};

}  // namespace JsonDetail

template <class T>
Json ToJson(const T& value, JsonOptions options = {}) {
    return JsonDetail::Writer(options).Make(value);
}
template <class T>
void FromJson(const Json& json, T& value, JsonOptions options = {}) {
    JsonDetail::Reader(options).Read(json, value);
}

template <class T>
std::string WriteJson(const T& value, JsonOptions options = {}) {
    return ToJson(value, options).Text();
}
template <class T>
void ReadJson(std::string_view text, T& value, JsonOptions options = {}) {
    // The text is parsed in full first, so broken JSON leaves the value untouched; a wrong kind
    // found later may leave it partly read.
    FromJson(Json::Parse(text), value, options);
}

}  // namespace Engine
