/*
 * Creates objects at a parent's place, and clears trails or starts particle systems throughout a
 * sub-tree.
 */
#include "game/foundation/objects/ObjectTool.h"

#include "engine/picture/lines/TrailRenderer.h"
#include "engine/picture/scenery/ParticleSystem.h"

namespace game::Util {

SceneObject& ExtendTool::CreateNewObj(const std::string& name, const Ref<Transform>& _parent) {
    SceneObject& made = SceneObject::Create(name);
    if (!_parent) return made;
    made.GetTransform().SetParent(_parent);
    // SetParent keeps the place in the world, so position and rotation are zeroed after it. The
    // scale isn't touched, which leaves it at 1 in the world.
    made.GetTransform().SetLocalPosition({});
    made.GetTransform().SetLocalRotation({});
    return made;
}

void ExtendTool::ClearTrailRenderPoint(const Ref<SceneObject>& obj) {
    if (!obj) return;
    for (const Ref<TrailRenderer>& trail : obj->GetAllBelow<TrailRenderer>()) trail->Clear();
}

void ExtendTool::ParticleSystemPlay(const SceneObject& go) {
    for (const Ref<ParticleSystem>& system : go.GetAllBelow<ParticleSystem>()) system->Play();
}

} // namespace game::Util
