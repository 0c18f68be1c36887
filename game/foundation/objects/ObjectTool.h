#pragma once

#include <string>

#include "engine/object/SceneObject.h"
#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace game {

class SaveBase;

namespace Util::ExtendTool {

// At the parent's place. Its scale is 1 in the world, whatever the parent's is.
SceneObject& CreateNewObj(const std::string& name, const Ref<Transform>& _parent);

// On the object, its first child, that one's first child and so on; other children don't count.
template <class T>
Ref<T> FindCompInSelfAndChildern(const Transform& parent) {
    const Transform* node = &parent;
    Ref<T> found = node->Get<T>();
    while (!found && node->ChildCount() > 0) {
        node = &node->Child(0);
        found = node->Get<T>();
    }
    return found;
}

// Of the object and the active ones below it. Nothing for a missing one.
void ClearTrailRenderPoint(const Ref<SceneObject>& obj);
void ParticleSystemPlay(const SceneObject& go);

// Saves the progress that the object marks. Include the class.
template <std::same_as<SaveBase> Marker = SaveBase>
void DoSelfSave(const SceneObject& obj) {
    for (const Ref<Marker>& marker : obj.GetAll<Marker>()) marker->DoSave();
}

// What came into a trigger, by its object's tag.
inline bool IsPower(const Component& collider) { return collider.Object().Tag() == "Power"; }
inline bool IsPlayer(const Component& collider) { return collider.Object().Tag() == "Player"; }
inline bool IsBox(const Component& collider) { return collider.Object().Tag() == "Box"; }
inline bool IsAI(const Component& collider) { return collider.Object().Tag() == "AI"; }

} // namespace Util::ExtendTool
} // namespace game
