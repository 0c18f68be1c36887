/*
 * Resets whatever can be reset on an object, or on the members of a group; one that throws a
 * standard exception doesn't stop the others.
 */
#include "game/levels/checkpoints/ResetableList.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game::Util {

void ResetComponentsOf(const SceneObject& object) {
    const std::vector<Ref<IResetable>> all = object.GetAll<IResetable>();
    if (all.empty()) return Log::Error(object.Name() + " not have IResetable Interface");
    for (const Ref<IResetable>& resetable : all) {
        if (!resetable) continue;
        // Read before the reset, which may destroy the component and leave nothing to ask for its
        // path.
        const std::string path = resetable.As<Component>()->Path();
        try {
            resetable->ResetState();
        } catch (const std::exception& error) {
            Log::Error("还原物体报错:" + path + ": " + error.what());
        }
    }
}

COMPONENT_FIELDS(ResetableList) { FIELD(list, "list"); }

void ResetableList::ResetState() {
    for (const Ref<Transform>& member : list)
        if (member) ResetComponentsOf(member->Object());
}

} // namespace game::Util
