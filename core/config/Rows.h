#pragma once

#include <memory>
#include <utility>

#include "engine/base/OrderedMap.h"

// The rows of one table by id, in the order in which they came. A row stays where it is
// until it is removed. All tables share one kind of map, and only a thin layer knows
// the class of the rows: a map of its own for each of them is slow to compile.
namespace Config {

class AnyRows {
public:
    struct Deleter {
        void (*destroy)(void*);
        void operator()(void* row) const { destroy(row); }
    };
    using Owned = std::unique_ptr<void, Deleter>;

    AnyRows();
    ~AnyRows();

    int Count() const { return rows_.Count(); }
    bool IsEmpty() const { return rows_.IsEmpty(); }
    bool Has(int id) const { return FindAny(id) != nullptr; }

    void Put(int id, Owned row);  // in the place of one with this id
    void Remove(int id);
    void Reserve(int count);
    void Clear();

protected:
    using Map = Engine::OrderedMap<int, Owned>;

    void* FindAny(int id) const;

    Map rows_;
};

template <class Row>
class Rows : public AnyRows {
public:
    class Walk {
    public:
        explicit Walk(Map::const_iterator at) : at_(at) {}
        std::pair<int, const Row&> operator*() const { return {at_->key, *static_cast<const Row*>(at_->value.get())}; }
        void operator++() { ++at_; }
        bool operator==(const Walk&) const = default;

    private:
        Map::const_iterator at_;
    };
    Walk begin() const { return Walk(rows_.begin()); }
    Walk end() const { return Walk(rows_.end()); }

    static Owned NewRow() {
        return Owned(new Row(), {[](void* row) { delete static_cast<Row*>(row); }});
    }

    Row* Find(int id) const { return static_cast<Row*>(FindAny(id)); }  // none when there is no such row
    Row& operator[](int id) {                                           // made when absent
        if (!Has(id)) Put(id, NewRow());
        return *Find(id);
    }
    void Set(int id, Row row) { (*this)[id] = std::move(row); }
};

}  // namespace Config
