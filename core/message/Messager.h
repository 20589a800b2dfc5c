#pragma once

#include <memory>
#include <stdexcept>
#include <tuple>
#include <type_traits>
#include <typeindex>
#include <vector>

#include "core/message/MessageCmd.h"
#include "engine/base/Delegate.h"

// The message bus. Rules and data post, pages and views listen, so that rules
// never call a page:
//
//   Messager::Add(MessageCmd::OnMoveChanged, this, &MovePanel::ShowMoves);
//   Messager::Dispatch(MessageCmd::OnMoveChanged, left);
//
// Dispatch calls every listener at once, in the order of subscription. A listener
// added or removed meanwhile counts from the next dispatch. All listeners of one
// message take the same argument types, and a poster must use exactly these:
// anything else throws. Values of text travel as std::string.
namespace Message {

class TypeError : public std::logic_error {
public:
    using std::logic_error::logic_error;
};

class Messager {
public:
    template <class T, class Base, class... Args>
    static void Add(MessageCmd cmd, T* target, void (Base::*function)(Args...)) {
        AddListener(cmd, Engine::Delegate<void(std::decay_t<Args>...)>(Adapt(target, function)));
    }
    template <class... Args>
    static void Add(MessageCmd cmd, Engine::Delegate<void(Args...)> listener) {
        AddListener(cmd, std::move(listener));
    }

    // Takes out the last equal listener, if there is one.
    template <class T, class Base, class... Args>
    static void Remove(MessageCmd cmd, T* target, void (Base::*function)(Args...)) {
        RemoveListener(cmd, Engine::Delegate<void(std::decay_t<Args>...)>(Adapt(target, function)));
    }
    template <class... Args>
    static void Remove(MessageCmd cmd, const Engine::Delegate<void(Args...)>& listener) {
        RemoveListener(cmd, listener);
    }

    template <class... Args>
    static void Dispatch(MessageCmd cmd, Args&&... args) {
        using Listener = Engine::Delegate<void(Sent<Args>...)>;
        std::shared_ptr<const ListBase> list = lists_[static_cast<int>(cmd)];
        if (!list || list->IsEmpty()) return;
        if (list->type != typeid(Listener)) ThrowTypeError(cmd);
        for (const Listener& listener : static_cast<const List<Listener>&>(*list).listeners) listener(args...);
    }

    // Forgets every listener. For tests.
    static void Clear();

private:
    // String literals arrive as text.
    template <class T>
    using Sent = std::conditional_t<std::is_convertible_v<T, const char*> && !std::is_same_v<std::decay_t<T>, std::nullptr_t>,
                                    std::string, std::decay_t<T>>;

    struct ListBase {
        explicit ListBase(std::type_index type) : type(type) {}
        virtual ~ListBase() = default;
        virtual bool IsEmpty() const = 0;
        std::type_index type;
    };
    template <class Listener>
    struct List : ListBase {
        List() : ListBase(typeid(Listener)) {}
        bool IsEmpty() const override { return listeners.empty(); }
        std::vector<Listener> listeners;
    };

    // Whoever posts sends values, so a listener takes them as values.
    template <class T, class Base, class... Args>
    static auto Adapt(T* target, void (Base::*function)(Args...)) {
        static_assert((std::is_same_v<Args, std::decay_t<Args>> && ...),
                      "A listener takes its arguments by value: void OnMoved(int), not const int&");
        return Engine::Delegate<void(Args...)>(target, function);
    }

    template <class Listener>
    static void AddListener(MessageCmd cmd, Listener listener) {
        auto changed = std::make_shared<List<Listener>>(Current<Listener>(cmd));
        changed->listeners.push_back(std::move(listener));
        lists_[static_cast<int>(cmd)] = std::move(changed);
    }

    template <class Listener>
    static void RemoveListener(MessageCmd cmd, const Listener& listener) {
        const auto& list = lists_[static_cast<int>(cmd)];
        if (!list || list->type != typeid(Listener)) return;
        auto changed = std::make_shared<List<Listener>>(Current<Listener>(cmd));
        auto& all = changed->listeners;
        for (auto last = all.end(); last != all.begin();) {
            if (*--last != listener) continue;
            all.erase(last);
            lists_[static_cast<int>(cmd)] = std::move(changed);
            return;
        }
    }

    template <class Listener>
    static List<Listener> Current(MessageCmd cmd) {
        const auto& list = lists_[static_cast<int>(cmd)];
        if (!list || list->IsEmpty()) return {};
        if (list->type != typeid(Listener)) ThrowTypeError(cmd);
        return static_cast<const List<Listener>&>(*list);
    }

    [[noreturn]] static void ThrowTypeError(MessageCmd cmd);

    static std::shared_ptr<const ListBase> lists_[static_cast<int>(MessageCmd::Count)];
};

}  // namespace Message
