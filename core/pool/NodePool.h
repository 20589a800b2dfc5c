#pragma once

#include <functional>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/scene/Node.h"

// Scene objects that are shown and hidden all the time wait here instead of being
// destroyed. The one parked last is handed out first; one that was destroyed
// meanwhile is passed over.
namespace Pool {

template <class T>
class HandleStack {
public:
    void Push(T* object) { free_.push_back(object); }
    T* Pop() {
        while (!free_.empty()) {
            T* object = free_.back().Get();
            free_.pop_back();
            if (object) return object;
        }
        return nullptr;
    }
    int Count() const { return static_cast<int>(free_.size()); }

    // Takes out those above the first so many.
    std::vector<T*> TakeAbove(int leave) {
        std::vector<T*> taken;
        while (Count() > leave) {
            if (T* object = Pop()) taken.push_back(object);
        }
        return taken;
    }

private:
    std::vector<Engine::Handle<T>> free_;
};

// Components by name; their nodes stay as they are.
template <class T>
class ObjectPool {
public:
    void Push(const std::string& key, T* object) {
        if (object && !key.empty()) free_[key].Push(object);
    }
    T* Pop(const std::string& key) {
        auto stack = free_.find(key);
        return stack == free_.end() ? nullptr : stack->second.Pop();
    }
    void RemoveGc(int leave) {
        for (auto& [key, stack] : free_) {
            for (T* object : stack.TakeAbove(leave)) object->GetNode().Destroy();
        }
    }

private:
    std::unordered_map<std::string, HandleStack<T>> free_;
};

// Nodes by key, hidden while they wait.
template <class Key>
class NodePool {
public:
    void Push(const Key& key, Engine::Node* node) {
        if (!node) return;
        if constexpr (requires { key.empty(); }) {
            if (key.empty()) return;
        }
        node->SetActive(false);
        free_[key].Push(node);
    }
    Engine::Node* Pop(const Key& key) {
        auto stack = free_.find(key);
        Engine::Node* node = stack == free_.end() ? nullptr : stack->second.Pop();
        if (node) node->SetActive(true);
        return node;
    }
    int Count(const Key& key) const {
        auto stack = free_.find(key);
        return stack == free_.end() ? 0 : stack->second.Count();
    }
    // Takes out those above each key's limit, or above the common one; the caller destroys them.
    std::vector<Engine::Node*> RemoveGc(const std::unordered_map<Key, int>& limits, int otherwise) {
        std::vector<Engine::Node*> removed;
        for (auto& [key, stack] : free_) {
            auto limit = limits.find(key);
            auto taken = stack.TakeAbove(limit == limits.end() ? otherwise : limit->second);
            removed.insert(removed.end(), taken.begin(), taken.end());
        }
        return removed;
    }

private:
    std::unordered_map<Key, HandleStack<Engine::Node>> free_;
};

using EntivoPool = NodePool<std::string>;
using EntivoIntPool = NodePool<int>;

}  // namespace Pool

namespace Utils {

// Nodes of one sort, seen by their component. Makes what it does not have.
template <class T>
class ItemCache {
public:
    using Load = std::function<Engine::Node*(Engine::Node* parent)>;

    ItemCache(Load load, Engine::Node* parent, int capacity) : load_(std::move(load)), parent_(parent), capacity_(capacity) {}

    T* Pop() {
        T* item = free_.Pop();
        if (!item) item = load_(parent_.Get())->template Get<T>();
        item->GetNode().SetActive(true);
        return item;
    }
    void Push(T* item) {
        if (hidePosition_) item->GetNode().SetPosition(*hidePosition_);
        item->GetNode().SetActive(false);
        free_.Push(item);
    }
    void Preload() {
        std::vector<T*> items;
        for (int i = 0; i < capacity_; ++i) items.push_back(Pop());
        for (T* item : items) Push(item);
    }
    void RemoveGc(int leave) {
        for (T* item : free_.TakeAbove(leave)) item->GetNode().Destroy();
    }

protected:
    std::optional<Engine::Vec3> hidePosition_;  // where items wait; otherwise where they are

private:
    Load load_;
    Engine::Handle<Engine::Node> parent_;
    int capacity_;
    ::Pool::HandleStack<T> free_;
};

// For views of the board: they wait far outside the picture.
template <class T>
class ViewCache : public ItemCache<T> {
public:
    static constexpr Engine::Vec3 HidePosition{0, 10000, 0};

    ViewCache(ItemCache<T>::Load load, Engine::Node* parent, int capacity) : ItemCache<T>(std::move(load), parent, capacity) {
        this->hidePosition_ = HidePosition;
    }
};

}  // namespace Utils
