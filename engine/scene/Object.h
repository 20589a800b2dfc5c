#pragma once

#include <cstddef>
#include <cstdint>
#include <type_traits>

// Everything that lives in the scene and can be destroyed while others still
// look at it. An object carries an id that is never used twice; a handle keeps
// that id and finds nothing once the object is destroyed.
namespace Engine {

struct ObjectId {
    std::uint32_t slot = 0;
    std::uint32_t generation = 0;  // 0: no object
    friend constexpr bool operator==(ObjectId, ObjectId) = default;
};

class Object {
public:
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    ObjectId Id() const { return id_; }
    static bool IsAlive(ObjectId id) { return id.generation != 0 && generations_[id.slot] == id.generation; }

protected:
    Object();
    // Every handle reads none from here on; the memory stays until the frame ends.
    void ExpireHandles();

private:
    friend class Copying;
    static std::uint32_t* generations_;  // by slot; moves on when the object there expires, so old ids match nothing

    ObjectId id_;
    Object* copy_ = nullptr;  // while this object is being copied
};

// Looks at a node or component without owning it. Test it before use, every time.
template <class T>
class Handle {
public:
    Handle() = default;
    Handle(std::nullptr_t) {}
    Handle(T* object) : object_(object), id_(object ? object->Id() : ObjectId{}) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Handle(const Handle<U>& other) : Handle(static_cast<T*>(other.Get())) {}

    T* Get() const { return object_ && Object::IsAlive(id_) ? object_ : nullptr; }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get() != nullptr; }
    friend bool operator==(const Handle& a, const Handle& b) { return a.Get() == b.Get(); }

private:
    T* object_ = nullptr;
    ObjectId id_;
};

}  // namespace Engine
