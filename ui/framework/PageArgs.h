#pragma once

#include <any>
#include <concepts>
#include <cstddef>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

namespace UI {

using Action = std::function<void()>;

// What a page is opened with; each page tells what it takes, and in which order:
//
//   OpenPage(UIType::CommonMsg, {UIType::FeedBack, "46", "47", [this] { Send(); }});
//
// Words are kept as std::string, functions without arguments as Action, all else as what it is.
class PageArgs {
public:
    class Value {
    public:
        template <class T>
        requires(!std::same_as<std::remove_cvref_t<T>, Value> && !std::same_as<std::remove_cvref_t<T>, PageArgs> &&
                 !std::same_as<std::remove_cvref_t<T>, std::nullptr_t>) Value(T&& value) {
            using Given = std::remove_cvref_t<T>;
            if constexpr (std::is_convertible_v<T, std::string_view>) any_ = std::string(std::string_view(value));
            else if constexpr (std::invocable<Given&>) any_ = Action(std::forward<T>(value));
            else any_ = Given(std::forward<T>(value));
        }
        Value(std::nullptr_t) {}  // left out, though others follow

    private:
        friend class PageArgs;
        std::any any_;
    };

    PageArgs() = default;
    PageArgs(std::initializer_list<Value> values) : values_(values) {}

    std::size_t Count() const { return values_.size(); }
    PageArgs From(std::size_t index) const {  // what is left without those before it
        PageArgs rest;
        if (index < Count()) rest.values_.assign(values_.begin() + static_cast<std::ptrdiff_t>(index), values_.end());
        return rest;
    }
    // `otherwise` when there are fewer. Also when it is something else, which is a mistake of the caller and logged.
    template <class T>
    T Get(std::size_t index, T otherwise = {}) const {
        if (index >= values_.size() || !values_[index].any_.has_value()) return otherwise;
        if (const T* value = std::any_cast<T>(&values_[index].any_)) return *value;
        LogOtherType(index, typeid(T));
        return otherwise;
    }

private:
    void LogOtherType(std::size_t index, const std::type_info& wanted) const;

    std::vector<Value> values_;
};

}  // namespace UI
