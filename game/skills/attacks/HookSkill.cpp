#include "game/skills/attacks/HookSkill.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(HookSkill) {}

void HookSkill::Launch(Ref<SceneObject>, bool, Done) { NotBuilt("HookSkill::Launch"); }
bool HookSkill::CanLuanchHook() const {
    NotBuilt("HookSkill::CanLuanchHook");
    return false;
}
void HookSkill::ActiveHook(Callback<void()>, float) { NotBuilt("HookSkill::ActiveHook"); }
void HookSkill::InActiveHook(Callback<void()>, float) { NotBuilt("HookSkill::InActiveHook"); }
void HookSkill::SetViewSortingLayer(const std::string&) { NotBuilt("HookSkill::SetViewSortingLayer"); }

} // namespace game
