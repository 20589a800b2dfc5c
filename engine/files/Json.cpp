/*
 * Turns text into a Json tree and a tree back into text. Parsing runs the event parser of
 * nlohmann::json, whose callbacks let Builder grow the tree in place through a stack of pointers
 * to the containers still open. Writing visits the variants recursively and appends everything to
 * one string. Objects are vectors of pairs, so looking up a member is a linear search.
 */
#include "engine/files/Json.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <nlohmann/json.hpp>

#include "engine/base/Unicode.h"

namespace Engine {
namespace {

constexpr std::size_t DeepestNesting = 100;  // beyond it a hostile text would exhaust the stack

// Builds the tree from the parser's events.
class Builder : public nlohmann::json_sax<nlohmann::json> {
public:
    // The root stays at the bottom of the stack, since each Close takes away only what an Open put
    // there; back() is therefore valid throughout.
    explicit Builder(Json& root) { open_.push_back(&root); }

    bool null() override { return Put(nullptr); }
    bool boolean(bool value) override { return Put(value); }
    bool number_integer(number_integer_t value) override {
        // The cast wraps a value that does not fit, and the comparison then fails: 5 becomes an
        // int32, 3000000000 an int64.
        auto small = static_cast<std::int32_t>(value);
        return small == value ? Put(small) : Put(std::int64_t{value});
    }
    bool number_unsigned(number_unsigned_t value) override {
        // No integer kind holds more than INT64_MAX, so such a number becomes a double and may
        // lose its last digits.
        if (value > static_cast<number_unsigned_t>(INT64_MAX)) return Put(static_cast<double>(value));
        return number_integer(static_cast<number_integer_t>(value));
    }
    bool number_float(number_float_t value, const string_t&) override { return Put(value); }
    bool string(string_t& value) override { return Put(std::move(value)); }
    bool binary(binary_t&) override { return false; }
    bool start_object(std::size_t) override { return Open(Json::Members()); }
    bool end_object() override { return Close(); }
    bool start_array(std::size_t) override { return Open(Json::List()); }
    bool end_array() override { return Close(); }
    bool key(string_t& name) override {
        // Adds the member with a null value, which Next hands out when the value itself arrives. A
        // name that occurs twice gives two members, and Find returns the first.
        open_.back()->As<Json::Members>()->emplace_back().first = std::move(name);
        return true;
    }
    bool parse_error(std::size_t position, const std::string&, const nlohmann::detail::exception& error) override {
        // Only the reason: the parser also repeats what it read, which may be long or private.
        std::string_view reason = error.what();
        // From "... column 5: syntax error ...; last read: ..." only the part that starts at
        // "syntax error" remains.
        reason = reason.substr(0, reason.find("; last read"));
        reason.remove_prefix(std::min(reason.size(), reason.find(": ") + 2));
        throw JsonError(fmt::format("no JSON at byte {}: {}", position, reason));
    }

private:
    // Where the next value belongs: the root, the end of the open list, or behind the last key.
    Json& Next() {
        if (auto* list = open_.back()->As<Json::List>()) return list->emplace_back();
        if (auto* members = open_.back()->As<Json::Members>()) return members->back().second;
        return *open_.back();
    }
    bool Put(Json value) {
        Next() = std::move(value);
        return true;
    }
    bool Open(Json value) {
        // The root takes one place on the stack: after 100 open containers the size is 101, so the
        // 101st level throws.
        if (open_.size() > DeepestNesting) throw JsonError("nested too deeply");
        Json& place = Next();
        place = std::move(value);
        // The pointer stays valid while it is on the stack: the vector around this place only
        // grows again once this container is closed.
        open_.push_back(&place);
        return true;
    }
    bool Close() {
        open_.pop_back();
        return true;
    }

    std::vector<Json*> open_;
};

std::string Escaped(char letter) {
    switch (letter) {
        case '"': return "\\\"";
        case '\\': return "\\\\";
        case '\n': return "\\n";
        case '\r': return "\\r";
        case '\t': return "\\t";
        default: return fmt::format("\\u{:04x}", letter);
    }
}

void WriteText(std::string& out, std::string_view text) {
    auto isSpecial = [](char letter) { return static_cast<unsigned char>(letter) < 0x20 || letter == '"' || letter == '\\'; };
    // One byte that is no UTF-8 would make the whole file unreadable.
    std::string mended;
    // Plain ASCII skips the round trip through UTF-16. The mended text is declared outside the
    // condition because the view points into it from here on.
    if (std::ranges::any_of(text, [](unsigned char letter) { return letter >= 0x80; })) text = mended = ToUtf8(ToUtf16(text));
    out += '"';
    // Ordinary letters are copied in runs up to the next special one: a"b goes out as a, then \",
    // then b.
    for (auto at = text.begin(); at != text.end();) {
        auto special = std::find_if(at, text.end(), isSpecial);
        out.append(at, special);
        at = special;
        if (at != text.end()) out += Escaped(*at++);
    }
    out += '"';
}

template <class Integer>
void WriteInteger(std::string& out, Integer value) {
    // The longest 64-bit number, -9223372036854775808, takes 20 characters, so to_chars cannot run
    // out of room.
    char digits[24];
    out.append(digits, std::to_chars(digits, digits + sizeof digits, value).ptr);
}

struct Writer {
    std::string& out;

    void operator()(std::nullptr_t) const { out += "null"; }
    void operator()(bool value) const { out += value ? "true" : "false"; }
    void operator()(std::int32_t value) const { WriteInteger(out, value); }
    void operator()(std::int64_t value) const { WriteInteger(out, value); }
    void operator()(float value) const { Real(value); }
    void operator()(double value) const { Real(value); }
    void operator()(const std::string& value) const { WriteText(out, value); }
    void operator()(const Json::List& list) const {
        out += '[';
        for (const Json& item : list) {
            // Comparing addresses finds the first item, the only one without a comma before it. An
            // empty list never gets here, so front() is not asked of it.
            if (&item != &list.front()) out += ',';
            std::visit(*this, item.Get());
        }
        out += ']';
    }
    void operator()(const Json::Members& members) const {
        out += '{';
        for (const auto& member : members) {
            if (&member != &members.front()) out += ',';
            WriteText(out, member.first);
            out += ':';
            std::visit(*this, member.second.Get());
        }
        out += '}';
    }

private:
    // The shortest form that reads back as the same value, with a point so that it stays a real number.
    template <class T>
    void Real(T value) const {
        // JSON has no spelling for infinity or NaN.
        if (!std::isfinite(value)) {
            out += "null";
            return;
        }
        std::size_t start = out.size();
        fmt::format_to(std::back_inserter(out), "{}", value);
        // Looks only at the digits just added, as earlier output may hold a point of its own. 3.0
        // is formatted as "3" and becomes "3.0"; 1e+20 stays as it is.
        if (out.find_first_of(".e", start) == out.npos) out += ".0";
    }
};

}  // namespace

Json Json::Parse(std::string_view text) {
    Json root;
    Builder builder(root);
    // The result needs no check: parse_error throws, so a broken text never gets as far as the
    // return.
    nlohmann::json::sax_parse(text.begin(), text.end(), &builder);
    return root;
}

std::string Json::Text() const {
    std::string out;
    std::visit(Writer{out}, value_);
    return out;
}

std::string Json::ToText() const {
    const auto* text = As<std::string>();
    return text ? *text : Text();
}

const Json* Json::Find(std::string_view name) const {
    const auto* members = As<Members>();
    if (!members) return nullptr;
    auto found = std::ranges::find(*members, name, &Members::value_type::first);
    return found == members->end() ? nullptr : &found->second;
}

void Json::Set(std::string_view name, Json value) {
    // An existing member is replaced where it stands and keeps its place in the order; a new one
    // goes to the end.
    if (Json* member = Find(name)) {
        *member = std::move(value);
        return;
    }
    if (!Is<Members>()) value_ = Members();
    As<Members>()->emplace_back(name, std::move(value));
}

bool Json::Remove(std::string_view name) {
    auto* members = As<Members>();
    // Takes out every member of that name, so a duplicate does not come to light after the first
    // is gone.
    return members && std::erase_if(*members, [&](const auto& member) { return member.first == name; }) > 0;
}

}  // namespace Engine
