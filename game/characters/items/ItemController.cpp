/*
 * Sets up and steps an object that is run as a character. GetCom says which components it gets;
 * ModuleAddInit fetches them before it initialises the modules. UpdateBehaviour then runs the
 * parts in a fixed order, and ResetState puts the data and the modules back.
 */
#include "game/characters/items/ItemController.h"

#include "engine/base/Log.h"
#include "engine/physics/BoxCollider.h"
#include "engine/type/Fields.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/LayerModel.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/senses/Detection.h"
#include "game/characters/states/StateManager.h"
#include "game/skills/SkillManager.h"

FLAG_NAMES(game::ControllerCom, 9);

namespace game {

COMPONENT_FIELDS(ItemController) {
    FIELD(GetCom, "GetCom");
    CALL(ResetState);
}
COMPONENT_FIELDS(PowerConsoleController) {}

void ItemController::InitData() { Data = std::make_unique<ItemCharacterData>(*this); }

void ItemController::ModuleAddInit() {
    GetComs();
    InitModules();
}

void ItemController::GetComs() {
    const auto fetch = [&]<class T>(ControllerCom flag, Ref<T>& component) {
        if (HasFlags(GetCom, flag)) component = Object().GetOrAdd<T>();
    };
    if (HasFlags(GetCom, ControllerCom::Modle)) m_ModelController = GetBelow<ModelController>();
    // Without the Physics flag a body that the object already has is still used; with it, a
    // missing one is added below.
    m_rigidbody = Get<RigidBody>();
    if (HasFlags(GetCom, ControllerCom::Physics)) {
        m_Motor2D = Object().GetOrAdd<CharacterMotor2D>();
        Object().GetOrAdd<BoxCollider>();
        m_rigidbody = Object().GetOrAdd<RigidBody>();
        // Init gets this controller, so the collider and the body are put in place first.
        m_Motor2D->Init(*this);
    }
    fetch(ControllerCom::Interact, m_Interact);
    fetch(ControllerCom::AbilityManager, m_AbilityManager);
    fetch(ControllerCom::StateManager, m_StateManager);
    fetch(ControllerCom::Inpt, m_Input);
    fetch(ControllerCom::LayerModel, m_layerModel);
    fetch(ControllerCom::Detection, m_Detection);
    fetch(ControllerCom::Skill, m_skill);
    m_IInteractive = Get<IInteractive>();
}

void ItemController::UpdateBehaviour(float dt) {
    // Input goes first, so that states, skills and abilities work with this step's input; the
    // motor goes last and can move by what they decided.
    if (m_Input) m_Input->UpdateInput(dt); // also under Locked::Input
    StepStates(dt);
    StepSkills(dt);
    StepAbilities(dt);
    StepMotor(dt);
}

void ItemController::ResetState() {
    if (!Data) return Log::Warning("Item infos is null " + Object().Name());
    // Data goes first, so that a module that reads it in ModelReset finds the reset values.
    Data->ResetData();
    for (const Ref<ModelClueInfo>& module : infos)
        if (module) module->ModelReset();
}

} // namespace game
