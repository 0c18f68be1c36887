/*
 * Waits for the robot, then puts the skill meshes on this model's own instances, once for each of
 * the two skills that he has. The methods for clips touch only the first instance of an arm and
 * swap the two hook objects that go with it. As the dressing is not repeated, it does not
 * overwrite in a later frame what a clip has set.
 */
#include "game/characters/model/ArmAppearanceCtrF.h"

#include <utility>

#include "engine/animation/SpriteMeshInstance.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterController.h"
#include "game/characters/hero/Robot.h"

namespace game {

static void Dress(const std::vector<Ref<SpriteMeshInstance>>& instances,
                  const std::vector<Ref<SpriteMesh>>& meshes) {
    // Meshes pair with instances by index. With fewer meshes than instances at() throws; surplus
    // meshes are ignored.
    for (size_t i = 0; i < instances.size(); ++i) instances[i]->SetSpriteMesh(meshes.at(i));
}

static void SwapHand(SpriteMeshInstance& arm, Ref<SpriteMesh> mesh, SceneObject& hidden, SceneObject& shown) {
    arm.SetSpriteMesh(std::move(mesh));
    hidden.SetActive(false);
    shown.SetActive(true);
}

COMPONENT_FIELDS(ArmAppearanceCtrF) {
    FIELD(spriteMeshInstances, "spriteMeshInstances");
    FIELD(originalSpriteMeshes, "originalSpriteMeshes");
    FIELD(magSpriteMeshes, "magSpriteMeshes");
    FIELD(acitveArm, "acitveArm");
    FIELD(frontHooks, "frontHooks");
    FIELD(frontHooksMag, "frontHooksMag");
    FIELD(spriteMeshInstancesEx, "spriteMeshInstancesEx");
    FIELD(originalSpriteMeshesEx, "originalSpriteMeshesEx");
    FIELD(exSpriteMeshes, "exSpriteMeshes");
    FIELD(exAcitveArm, "exAcitveArm");
    FIELD(frontHooksExOri, "frontHooksExOri");
    FIELD(frontHooksExActive, "frontHooksExActive");
    CALL(ActivateArm);
    CALL(InActivateArm);
    CALL(ActivateExArm);
    CALL(InActivateExArm);
}

void ArmAppearanceCtrF::OnFrame() {
    // The robot may not be there yet, so the search repeats in each frame until it finds him, and
    // his skills are read only once he is initialised.
    if (!_character) _character = Robot();
    if (!_character || !_character->isInit) return;
    // The order of the two tests matters: the flag is set only when he has the skill, so one
    // gained later in the scene still gets its dressing.
    if (_character->IsZephCom(SkillType::Magnetic) && !std::exchange(_isMagAppearance, true))
        Dress(spriteMeshInstances, magSpriteMeshes);
    if (_character->IsZephCom(SkillType::Exchange) && !std::exchange(_isExAppearance, true))
        Dress(spriteMeshInstancesEx, exSpriteMeshes);
}

void ArmAppearanceCtrF::ActivateArm() {
    SwapHand(*spriteMeshInstances.at(0), acitveArm, *frontHooks, *frontHooksMag);
}

void ArmAppearanceCtrF::InActivateArm() {
    SwapHand(*spriteMeshInstances.at(0), originalSpriteMeshes.at(0), *frontHooksMag, *frontHooks);
}

void ArmAppearanceCtrF::ActivateExArm() {
    SwapHand(*spriteMeshInstancesEx.at(0), exAcitveArm, *frontHooksExOri, *frontHooksExActive);
}

void ArmAppearanceCtrF::InActivateExArm() {
    SwapHand(*spriteMeshInstancesEx.at(0), originalSpriteMeshesEx.at(0), *frontHooksExActive,
             *frontHooksExOri);
}

} // namespace game
