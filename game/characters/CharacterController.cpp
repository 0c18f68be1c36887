/*
 * Builds a character out of its modules, steps it, and keeps its flags and the weight it carries.
 * Init makes the data, lets the derived class collect and initialise the modules, has them look
 * each other up, and then opens the way for Tick. Tick hands the step time to the derived
 * UpdateBehaviour, which calls the Step parts in its own order. Locks are tested in each part, so
 * a lock set by an earlier part already holds for the later ones of the same step.
 */
#include "game/characters/CharacterController.h"

#include <algorithm>

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/CharacterData.h"
#include "game/characters/model/LayerModel.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterGraphics.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/senses/Detection.h"
#include "game/characters/states/StateManager.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/time/SlowMotion.h"
#include "game/frame/GameSystemManager.h"
#include "game/skills/SkillManager.h"

namespace game {

COMPONENT_FIELDS(CharacterController) {
    FIELD(IsAuto, "IsAuto");
    FIELD(m_Type, "m_Type");
    FIELD(m_layerModel, "m_layerModel");
    FIELD(m_Detection, "m_Detection");
    FIELD(m_ModelController, "m_ModelController");
    FIELD(pressLv, "pressLv");
    FIELD(isInjured, "isInjured");
    FIELD(Volume, "Volume");
    FIELD(PrepareInteract, "PrepareInteract");
    FIELD(externalVeclocityFactor, "externalVeclocityFactor");
    FIELD(isActive, "isActive");
    FIELD(updateType, "updateType");
    FIELD(m_AttributeType, "m_AttributeType");
    FIELD(m_ZephCom, "m_ZephCom");
    FIELD(m_Environment, "m_Environment");
    CALL(Init);
    CALL(Die);
    CALL(SetZephCom);
}

CharacterController::CharacterController() : sole(debug::Sole()) {}
CharacterController::~CharacterController() = default;

// Its making and its end

void CharacterController::OnCreated() {
    m_transform = GetTransform();
    if (IsAuto) Init();
}

void CharacterController::Init() {
    if (isInit) return;
    m_transform = GetTransform();
    // Comes before the modules, so that their InitModule can already read Data.
    InitData();
    ModuleAddInit();
    StartModule();
    Data->Start();
    // Set last: until then Tick passes the character over and OnDestroyed leaves the model alone.
    // A module must not call Init during its own set-up, since the guard at the top tests this
    // flag.
    isInit = true;
}

void CharacterController::InitData() { Data = std::make_unique<CharacterData>(*this); }

void CharacterController::InitModules() {
    // Replaces the whole list, so modules from other objects, such as the model, have to be
    // appended after this call.
    infos = GetAll<ModelClueInfo>();
    for (const Ref<ModelClueInfo>& module : infos)
        if (module) module->InitModule(*this);
}

void CharacterController::StartModule() {
    for (const Ref<ModelClueInfo>& module : infos)
        if (module) module->GetModule();
}

// A model with graphics has left the character's object, and would stay behind.
void CharacterController::OnDestroyed() {
    if (isInit && m_ModelController) Destroy(m_ModelController->Object());
}

// Steps

float CharacterController::StepTime() const {
    // Characters on Update and on LateUpdate both get the frame time.
    return updateType == UpdateType::FixedUpdate ? SlowedStepTime() : Clock::FrameTime();
}

void CharacterController::Tick(UpdateType moment) {
    // Each character hears all three moments and steps in the one that matches its updateType.
    if (moment != updateType || !isInit || !isActive || GameSystemManager::Instance().IsPause) return;
    if (const float dt = StepTime(); dt > 0) UpdateBehaviour(dt); // modules divide by it
}

void CharacterController::StepBrain(float dt) {
    // Clearing matters because UpdateInput does not run under the lock: a direction held when the
    // lock came would otherwise stay set and keep the character walking.
    if (m_Input) IsLock(Locked::Input) ? m_Input->ResetActions() : m_Input->UpdateInput(dt);
}
void CharacterController::StepStates(float dt) {
    if (m_StateManager && !IsLock(Locked::State)) m_StateManager->Updata(dt);
}
void CharacterController::StepSkills(float dt) {
    if (m_skill && !IsLock(Locked::Skill)) m_skill->Updata(dt);
}
void CharacterController::StepAbilities(float dt) {
    if (m_AbilityManager && !IsLock(Locked::Ability)) m_AbilityManager->Updata(dt);
}
void CharacterController::StepMotor(float dt) {
    if (m_Motor2D && !IsLock(Locked::Physics)) m_Motor2D->UpdateBehaviour(dt);
}
void CharacterController::StepModel(float dt) {
    // No lock is tested here, so graphics and model go on while the other parts stand still.
    if (const Ref<CharacterGraphics> graphics = m_CharacterGraphics()) graphics->Updata(dt);
    if (m_ModelController) m_ModelController->Updata(dt);
}

// What it is like

Ref<SpriteAnimators> CharacterController::m_Animators() const {
    return m_ModelController ? m_ModelController->m_Animats : nullptr;
}
Ref<CharacterGraphics> CharacterController::m_CharacterGraphics() const {
    return m_ModelController ? m_ModelController->characterGraphics : nullptr;
}

Vector3 CharacterController::Dir() const {
    // Without a motor the character counts as facing right. The direction follows the rotation of
    // the transform: with a right axis of (0, 1, 0), facing left gives (0, -1, 0).
    const bool facesLeft = m_Motor2D && !m_Motor2D->IsFacingRight();
    return facesLeft ? -GetTransform().Right() : GetTransform().Right();
}

void CharacterController::SetParent(Ref<Transform> parent) { GetTransform().SetParent(std::move(parent)); }

// Flags

void CharacterController::Lock(Locked locked, bool set) { SetFlags(m_Locked, locked, set); }
void CharacterController::Lock(bool set, std::initializer_list<Locked> flags) {
    for (const Locked flag : flags) Lock(flag, set);
}
// Writes the flags directly, so an override of Lock does not hear of it; a class that reacts to
// locks has to override this as well.
void CharacterController::LockNoAll() { m_Locked = Locked::Null; }
void CharacterController::SetEnvironment(Environment environment, bool set) {
    SetFlags(m_Environment, environment, set);
}
void CharacterController::SetZephCom(SkillType skillType, bool set) { SetFlags(m_ZephCom, skillType, set); }

// Weight

void CharacterController::UpdatePressLv() {
    // With an own weight of 1 and two characters of 1 and 2 on top, this gives 4. Those that carry
    // this character keep their old pressLv until they are updated too, and PressLvChangeAction is
    // left to the caller.
    pressLv = PressLv(Data->basePressLv + GetPressLvCharacterPressLv(PressLvCharacter));
}

int CharacterController::GetPressLvCharacterPressLv(const std::vector<Ref<CharacterController>>& list) {
    // A walk with its own stack instead of recursion. The list of counted characters adds each one
    // once and ends the loop even if characters stand on each other in a ring. Example: A of
    // weight 1 and B of weight 2 both carry C of weight 3; C is reached twice but the sum is 6,
    // not 9.
    std::vector<Ref<CharacterController>> open = list, counted;
    int sum = 0;
    while (!open.empty()) {
        const Ref<CharacterController> next = std::move(open.back());
        open.pop_back();
        // A character that has no Data yet is skipped together with all that stands on it, unless
        // those are reached by another way.
        if (!next || !next->Data || std::ranges::find(counted, next) != counted.end()) continue;
        counted.push_back(next);
        sum += next->Data->basePressLv;
        open.insert(open.end(), next->PressLvCharacter.begin(), next->PressLvCharacter.end());
    }
    return sum;
}

// Scripted moves

void CharacterController::MoveTo(Vector2, float, float, Done) {}
void CharacterController::FlyTo(Vector3, float, float, float, float, bool, bool, float, Done) {}
void CharacterController::FlyWithCurve(float, const std::vector<Vector3>&, Done) {}
void CharacterController::Land(Callback<void()>) {}

} // namespace game
