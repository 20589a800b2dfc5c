#pragma once

#include <algorithm>
#include <cstddef>
#include <functional>
#include <initializer_list>
#include <utility>
#include <vector>

// Map and set with a fixed walk order, the same on every machine: entries are
// walked by slot, removal leaves the others in place, and the next insertion
// takes the slot that was freed last. Rules that draw random numbers while
// walking rely on it.
//
// Walking survives changes: removed entries are skipped, entries added behind
// the walk are not met. A reference to a value lasts until the next insertion.
namespace Engine {

template <class Key, class Value, class Hash = std::hash<Key>>
class OrderedMap {
public:
    struct Entry {
        Key key{};
        Value value{};
    };

    template <class Map, class Item>
    class Walk {
    public:
        Walk(Map* map, int slot) : map_(map), slot_(slot), end_(static_cast<int>(map->slots_.size())) { SkipFree(); }
        Item& operator*() const { return map_->slots_[slot_].entry; }
        Item* operator->() const { return &**this; }
        Walk& operator++() {
            ++slot_;
            SkipFree();
            return *this;
        }
        bool operator==(const Walk& other) const { return slot_ == other.slot_; }

    private:
        void SkipFree() {
            int end = std::min(end_, static_cast<int>(map_->slots_.size()));
            while (slot_ < end && !map_->slots_[slot_].used) ++slot_;
            if (slot_ >= end) slot_ = -1;  // over, wherever it was to end
        }
        Map* map_;
        int slot_;
        int end_;  // as the map was when the walk began
    };
    using iterator = Walk<OrderedMap, Entry>;
    using const_iterator = Walk<const OrderedMap, const Entry>;

    iterator begin() { return {this, 0}; }
    iterator end() { return {this, static_cast<int>(slots_.size())}; }
    const_iterator begin() const { return {this, 0}; }
    const_iterator end() const { return {this, static_cast<int>(slots_.size())}; }

    int Count() const { return count_; }
    bool IsEmpty() const { return count_ == 0; }
    bool Has(const Key& key) const { return SlotOf(key) >= 0; }

    // None when the key is absent.
    Value* Find(const Key& key) {
        int slot = SlotOf(key);
        return slot < 0 ? nullptr : &slots_[slot].entry.value;
    }
    const Value* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    Value Get(const Key& key, Value otherwise = {}) const {
        const Value* value = Find(key);
        return value ? *value : otherwise;
    }

    // The entry of the key, made with a default value when absent.
    Value& operator[](const Key& key) {
        int slot = SlotOf(key);
        return slots_[slot < 0 ? Insert(key) : slot].entry.value;
    }

    // Stores under the key, replacing an earlier value in its place. True when the key is new.
    bool Set(const Key& key, Value value) {
        int count = count_;
        (*this)[key] = std::move(value);
        return count_ != count;
    }

    bool Remove(const Key& key) {
        if (buckets_.empty()) return false;
        int* link = &buckets_[BucketOf(key)];
        while (*link >= 0) {
            int slot = *link;
            if (slots_[slot].entry.key == key) {
                *link = slots_[slot].next;
                slots_[slot] = Slot{.next = free_};
                free_ = slot;
                --count_;
                return true;
            }
            link = &slots_[slot].next;
        }
        return false;
    }

    void Clear() {
        slots_.clear();
        buckets_.assign(buckets_.size(), -1);
        free_ = -1;
        count_ = 0;
    }

    void Reserve(int count) {
        slots_.reserve(count);
        if (static_cast<int>(buckets_.size()) < count) Rebucket(count);
    }

private:
    struct Slot {
        Entry entry{};
        int next = -1;  // in the bucket while used, in the list of free slots otherwise
        bool used = false;
    };

    std::size_t BucketOf(const Key& key) const {
        // Spread the bits: keys are often small numbers or addresses.
        std::size_t hash = Hash{}(key)*0x9E3779B97F4A7C15ull;
        return (hash >> 32) & (buckets_.size() - 1);
    }

    int SlotOf(const Key& key) const {
        if (buckets_.empty()) return -1;
        int slot = buckets_[BucketOf(key)];
        while (slot >= 0 && !(slots_[slot].entry.key == key)) slot = slots_[slot].next;
        return slot;
    }

    int Insert(const Key& key) {
        if (count_ >= static_cast<int>(buckets_.size())) Rebucket(count_ + 1);
        int slot = free_;
        if (slot >= 0) {
            free_ = slots_[slot].next;
        } else {
            slot = static_cast<int>(slots_.size());
            slots_.emplace_back();
        }
        int& bucket = buckets_[BucketOf(key)];
        slots_[slot].entry.key = key;
        slots_[slot].used = true;
        slots_[slot].next = bucket;
        bucket = slot;
        ++count_;
        return slot;
    }

    void Rebucket(int atLeast) {
        std::size_t size = 4;
        while (static_cast<int>(size) < atLeast) size *= 2;
        buckets_.assign(size, -1);
        for (int slot = 0; slot < static_cast<int>(slots_.size()); ++slot) {
            if (!slots_[slot].used) continue;
            int& bucket = buckets_[BucketOf(slots_[slot].entry.key)];
            slots_[slot].next = bucket;
            bucket = slot;
        }
    }

    std::vector<Slot> slots_;
    std::vector<int> buckets_;
    int free_ = -1;
    int count_ = 0;
};

template <class Key, class Hash = std::hash<Key>>
class OrderedSet {
    struct Nothing {};
    using Map = OrderedMap<Key, Nothing, Hash>;

public:
    class const_iterator {
    public:
        explicit const_iterator(typename Map::const_iterator at) : at_(at) {}
        const Key& operator*() const { return at_->key; }
        const_iterator& operator++() {
            ++at_;
            return *this;
        }
        bool operator==(const const_iterator& other) const { return at_ == other.at_; }

    private:
        typename Map::const_iterator at_;
    };

    OrderedSet() = default;
    OrderedSet(std::initializer_list<Key> keys) {
        for (const Key& key : keys) Add(key);
    }

    const_iterator begin() const { return const_iterator(keys_.begin()); }
    const_iterator end() const { return const_iterator(keys_.end()); }
    int Count() const { return keys_.Count(); }
    bool IsEmpty() const { return keys_.IsEmpty(); }
    bool Has(const Key& key) const { return keys_.Has(key); }
    bool Add(const Key& key) { return keys_.Set(key, {}); }  // false when already there
    bool Remove(const Key& key) { return keys_.Remove(key); }
    void Clear() { keys_.Clear(); }

private:
    Map keys_;
};

}  // namespace Engine
