#pragma once

#include "engine/object/SceneObject.h"
#include "game/foundation/IResetable.h"

namespace game::Util {

// Resets all components of the object that can be. One that fails is logged, and so is an object without any.
void ResetComponentsOf(const SceneObject& object);

// A group that a checkpoint resets through one listed object.
class ResetableList final : public Component, public IResetable {
    COMPONENT(ResetableList, Component)
public:
    void ResetState() override;

private:
    std::vector<Ref<Transform>> list;
};

} // namespace game::Util
