/*
 * Changes chosen coordinates of a node's position by reading the whole vector, editing it and
 * writing it back. The setters differ only in the small function they give to Change, and Apply
 * decides between replacing and adding.
 */
#pragma once

#include "engine/scene/Node.h"

namespace Utils {

// Sets single coordinates of a node, or adds to them, and keeps the others.
class TransformExtension {
public:
    static void SetPositionX(Engine::Node& target, float x, bool isLocal, bool isAdd = false) {
        Change(target, isLocal, [&](Engine::Vec3& place) { Apply(place.x, x, isAdd); });
    }
    static void SetPositionY(Engine::Node& target, float y, bool isLocal, bool isAdd = false) {
        Change(target, isLocal, [&](Engine::Vec3& place) { Apply(place.y, y, isAdd); });
    }
    static void SetPositionZ(Engine::Node& target, float z, bool isLocal, bool isAdd = false) {
        Change(target, isLocal, [&](Engine::Vec3& place) { Apply(place.z, z, isAdd); });
    }
    static void SetPositionXY(Engine::Node& target, float x, float y, bool isLocal, bool isAdd = false) {
        Change(target, isLocal, [&](Engine::Vec3& place) {
            Apply(place.x, x, isAdd);
            Apply(place.y, y, isAdd);
        });
    }
    // Works on the local scale only and always replaces; z is read back so that it stays.
    static void SetScaleXY(Engine::Node& target, float x, float y) { target.SetLocalScale({x, y, target.LocalScale().z}); }

private:
    // With a coordinate of 5 and a value of 2, adding gives 7 and setting gives 2.
    static void Apply(float& coordinate, float value, bool isAdd) { coordinate = isAdd ? coordinate + value : value; }

    template <class Function>
    static void Change(Engine::Node& target, bool isLocal, Function function) {
        // The same flag picks the space for reading and for writing. Mixing them would move the
        // untouched coordinates as well whenever the parent is not at the origin.
        Engine::Vec3 place = isLocal ? target.LocalPosition() : target.Position();
        function(place);
        isLocal ? target.SetLocalPosition(place) : target.SetPosition(place);
    }
};

}  // namespace Utils
