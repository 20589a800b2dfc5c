#pragma once

#include <concepts>
#include <cstddef>
#include <functional>
#include <memory>
#include <typeindex>
#include <unordered_map>
#include <utility>
#include <vector>

// Plain objects that are made and dropped with every shot are kept for reuse.
//
// They are shared: rules, views, callbacks and later commands may all still hold
// one when its owner returns it. Ref counts the holders. A pool hands an object
// out again only when nobody else holds it any more; one that is still held is
// let go and lives as long as its last holder.
namespace Pool {

class PoolInfo {
public:
    PoolInfo() = default;
    PoolInfo(const PoolInfo&) = delete;
    PoolInfo& operator=(const PoolInfo&) = delete;
    virtual ~PoolInfo() = default;

    bool InPool = false;

private:
    template <class T>
    friend class Ref;
    int holders_ = 0;
};

// Shares ownership of a pooled object. Main thread only. Keep a Ref in fields and
// containers; pass T* or T& for the length of a call, and make a Ref of it to keep it.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object_(object) { Hold(); }
    Ref(const Ref& other) : Ref(other.object_) {}
    Ref(Ref&& other) noexcept : object_(std::exchange(other.object_, nullptr)) {}
    template <class U>
    requires std::convertible_to<U*, T*> Ref(const Ref<U>& other) : Ref(other.Get()) {}
    ~Ref() { Drop(); }

    Ref& operator=(Ref other) noexcept {
        std::swap(object_, other.object_);
        return *this;
    }

    T* Get() const { return object_; }
    operator T*() const { return object_; }
    T* operator->() const { return object_; }
    T& operator*() const { return *object_; }
    bool IsShared() const { return object_ && Count() > 1; }

private:
    int& Count() const { return static_cast<PoolInfo*>(object_)->holders_; }
    void Hold() {
        if (object_) ++Count();
    }
    void Drop() {
        if (object_ && --Count() == 0) delete object_;
    }
    T* object_ = nullptr;
};

template <class T, class... Args>
Ref<T> Make(Args&&... args) {
    return Ref<T>(new T(std::forward<Args>(args)...));
}

// One stack of free objects; refuses an object that it already holds.
template <class T>
class InfoPool {
public:
    explicit InfoPool(int capacity = 0) { free_.reserve(capacity); }

    void Push(Ref<T> object) {
        if (!object || object->InPool) return;
        object->InPool = true;
        free_.push_back(std::move(object));
    }

    // None when there is no free object; the caller then makes a new one.
    Ref<T> Pop() {
        while (!free_.empty()) {
            Ref<T> object = std::move(free_.back());
            free_.pop_back();
            object->InPool = false;
            if (!object.IsShared()) return object;
        }
        return nullptr;
    }

    int Count() const { return static_cast<int>(free_.size()); }
    void RemoveGc(int leave) {
        if (Count() > leave) free_.resize(leave);
    }

private:
    std::vector<Ref<T>> free_;
};

// Free objects kept apart by their class.
template <class T>
class TypePool {
public:
    explicit TypePool(int stackCapacity = 32) : stackCapacity_(stackCapacity) {}

    void Push(Ref<T> object) {
        if (!object) return;
        T& value = *object;
        auto [entry, isNew] = free_.try_emplace(typeid(value), stackCapacity_);
        entry->second.Push(std::move(object));
    }

    template <std::derived_from<T> Wanted>
    Ref<Wanted> Pop() {
        auto entry = free_.find(typeid(Wanted));
        if (entry == free_.end()) return nullptr;
        return static_cast<Wanted*>(entry->second.Pop().Get());
    }

private:
    int stackCapacity_;
    std::unordered_map<std::type_index, InfoPool<T>> free_;
};

}  // namespace Pool

template <class T>
struct std::hash<Pool::Ref<T>> {
    std::size_t operator()(const Pool::Ref<T>& ref) const { return std::hash<T*>{}(ref.Get()); }
};
