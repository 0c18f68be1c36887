/*
 * Set-up shared by walking characters: stores the parts of the object in the controller, then
 * brings in the model and starts the motor. AddWalkerModules has to come before InitModelAndMotor,
 * which uses m_Motor2D without a test.
 */
#include "game/characters/CharacterAssembly.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/LayerModel.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/skills/SkillManager.h"

namespace game {

void AddWalkerModules(CharacterController& character) {
    SceneObject& object = character.Object();
    character.m_rigidbody = object.GetOrAdd<RigidBody>();
    character.m_Motor2D = object.GetOrAdd<CharacterMotor2D>();
    character.m_Interact = object.GetOrAdd<Interact>();
    character.m_AbilityManager = object.GetOrAdd<AbilityManager>();
    character.m_StateManager = object.GetOrAdd<StateManager>();
    character.m_Input = object.GetOrAdd<CharacterBrain>();
    character.m_skill = object.GetOrAdd<SkillManager>();
    character.m_layerModel = object.GetOrAdd<LayerModel>();
    // Looked up but not added, so a character without a model keeps an empty reference here.
    character.m_ModelController = object.GetBelow<ModelController>();
}

void InitModelAndMotor(CharacterController& character, std::vector<Ref<ModelClueInfo>>& modules) {
    if (character.m_ModelController) {
        // The model may sit on a child object, where a search of the character's own object does
        // not reach it. Being in the list also gets it the later GetModule call when the caller
        // passes infos.
        modules.push_back(character.m_ModelController);
        character.m_ModelController->InitModule(character);
    }
    character.m_Motor2D->Init(character);
}

void EnableSolidColliders(const std::vector<Ref<BoxCollider>>& colliders, bool enable) {
    for (const Ref<BoxCollider>& collider : colliders)
        if (collider && !collider->Trigger()) collider->SetEnabled(enable);
}

} // namespace game
