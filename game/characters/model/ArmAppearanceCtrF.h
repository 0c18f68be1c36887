#pragma once

#include <vector>

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace engine {
class SpriteMesh;
class SpriteMeshInstance;
} // namespace engine

namespace game {

class CharacterController;

// The arms of a model that stands in for the robot in a scripted scene: they get the looks of his skills, and
// keep them.
class ArmAppearanceCtrF final : public Component {
    COMPONENT(ArmAppearanceCtrF, Component)
public:
    // Called by clips.
    void ActivateArm();
    void InActivateArm();
    void ActivateExArm();
    void InActivateExArm();

protected:
    void OnFrame() override;

private:
    std::vector<Ref<SpriteMeshInstance>> spriteMeshInstances, spriteMeshInstancesEx;
    // One for each instance
    std::vector<Ref<SpriteMesh>> originalSpriteMeshes, magSpriteMeshes, originalSpriteMeshesEx,
        exSpriteMeshes;
    Ref<SpriteMesh> acitveArm, exAcitveArm; // for the first instance
    Ref<SceneObject> frontHooks, frontHooksMag, frontHooksExOri, frontHooksExActive;

    Ref<CharacterController> _character;
    bool _isMagAppearance = false, _isExAppearance = false;
};

} // namespace game
