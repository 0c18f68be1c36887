/*
 * Builds boxes, with or without a body, and reads places back in two dimensions; AddBody rests on
 * AddBox, so the collider is there before the body is added.
 */
#pragma once

#include "engine/object/Transform.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"

// Boxes for the tests of physics.
namespace engine {

inline Vector2 PlaceOf(const Component& component) { return Vector2(component.GetTransform().Position()); }

inline SceneObject& AddBox(Vector2 place, Vector2 size, SceneObject* parent = nullptr) {
    SceneObject& object = SceneObject::Create("Box", parent);
    // Placed in the world even below a parent, and before the collider is added.
    object.GetTransform().SetPosition(place);
    object.Add<BoxCollider>([&](BoxCollider& box) { box.SetSize(size); });
    return object;
}

inline RigidBody& AddBody(Vector2 place, BodyType type = BodyType::Dynamic, SceneObject* parent = nullptr) {
    return AddBox(place, {1, 1}, parent).Add<RigidBody>([&](RigidBody& body) { body.SetType(type); });
}

} // namespace engine
