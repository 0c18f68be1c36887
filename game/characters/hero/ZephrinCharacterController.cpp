/*
 * Builds the hero's data and modules, drives them in each step and adapts the general controller's
 * reactions to him. UpdateBehaviour goes from data and brain over states, skills and abilities to
 * motor and model, so each part works with what those before it have just set. Deaths, falls and
 * scenes all go through the state manager. Locks and environment flags stay with the base class,
 * while this one adds their side effects, such as colliders, arms and the saved environment.
 */
#include "game/characters/hero/ZephrinCharacterController.h"

#include "engine/message/Messages.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/Material.h"
#include "engine/type/Fields.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/CharacterAssembly.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/hero/ZephHorizontalMove.h"
#include "game/characters/hero/ZephrinCharacterData.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/ArmAppearanceCtr.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterGraphics.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/levels/flow/LevelManager.h"
#include "game/skills/SkillManager.h"
#include "game/skills/effects/SkillCameEffect.h"
#include "game/states/hero/ZephScenarioState.h"

namespace game {

using Util::AudioTool;
using Util::SaveMgr;

constexpr float kStandingReach = 0.15f; // with ground this near below his feet he counts as standing

COMPONENT_FIELDS(ZephrinCharacterController) {
    FIELD(interactCollider, "interactCollider");
    FIELD(injuredMoveFactor, "injuredMoveFactor");
    FIELD(_collider2Ds, "_collider2Ds");
    CALL(ActM);
    CALL(ActE);
    CALL(TextUseDie);
    CALL(FallDown);
    CALL(BackToIdle);
}

// His making

void ZephrinCharacterController::InitData() {
    SkillCameEffect::Instance(); // it is there from now on
    auto data = std::make_unique<ZephrinCharacterData>(*this);
    // A typed view of the object that Data will own. It must be taken before the move, which
    // leaves the local pointer empty.
    _zephrinData = *data;
    Data = std::move(data);
    // Takes up the flags that SetEnvironment saved when it was last called for the car.
    m_Environment = Environment(SaveMgr::Instance().GetInt(SaveMgr::SaveKey::Environment));
}

void ZephrinCharacterController::ModuleAddInit() {
    AddWalkerModules(*this);
    m_Detection = Object().GetOrAdd<ZephDetection>();
    InitModules();
    InitModelAndMotor(*this, infos);
    _horizontalMove = m_AbilityManager->FinAbility<ZephHorizontalMove>(AbilityType::HorizontalMove);
}

void ZephrinCharacterController::StartModule() {
    // These are the colliders that Lock switches. If content lists none, all those that GetAll
    // finds are taken.
    if (_collider2Ds.empty()) _collider2Ds = GetAll<BoxCollider>();
    CharacterController::StartModule();
    Announce();
}

void ZephrinCharacterController::Announce() { Messages::Send("MSG_PLAYER_INIT"); }

// His step

void ZephrinCharacterController::UpdateBehaviour(float dt) {
    Data->Update(dt);
    StepBrain(dt);
    StepStates(dt);
    StepSkills(dt);
    StepAbilities(dt);
    StepMotor(dt);
    StepModel(dt);
    m_Detection->UpGroundHeight(kStandingReach);
    UpdateWalkSpeed();
    const Vector3 position = Position();
    Material::SetGlobal("PlayerPosition", Vector4{position.x, position.y, position.z, 0});
}

void ZephrinCharacterController::UpdateWalkSpeed() {
    // Takes effect only when ReCalculateBuffs runs, at the latest in the data's next update, so an
    // injury slows him one step later.
    _zephrinData->speedFactor = isInjured ? injuredMoveFactor : 1;
}

// Flags

void ZephrinCharacterController::Lock(Locked locked, bool set) {
    // A locked arm takes no steps: one that is at work would keep time slow, or him in the air. It goes
    // first, as it frees locks.
    if (set && HasFlags(locked, Locked::Skill) && m_skill) m_skill->PutArmsAway();
    CharacterController::Lock(locked, set);
    if (HasFlags(locked, Locked::Collide)) EnableSolidColliders(_collider2Ds, !set);
}

void ZephrinCharacterController::LockNoAll() {
    CharacterController::LockNoAll();
    // The colliders hold their own state apart from the flags: without this they would stay off
    // after a Collide lock was cleared here.
    EnableSolidColliders(_collider2Ds, true);
}

void ZephrinCharacterController::SetEnvironment(Environment environment, bool set) {
    // Returns before the base class sees the call, so the water flag is neither set nor saved
    // here. Leaving water goes the normal way.
    if (set && HasFlags(environment, Environment::Water)) return Die(DieType::Drowning);
    CharacterController::SetEnvironment(environment, set);
    if (HasFlags(environment, Environment::Car))
        SaveMgr::Instance().SaveInt(SaveMgr::SaveKey::Environment, int(m_Environment));
}

void ZephrinCharacterController::SetZephCom(SkillType skillType, bool set) {
    CharacterController::SetZephCom(skillType, set);
    if (m_ModelController && m_ModelController->appearanceCtr)
        m_ModelController->appearanceCtr->SetArmAppearanceState(skillType, set);
}

// What others do to him

void ZephrinCharacterController::AddExternalVelocity(Vector3 v) {
    if (!m_Detection->IsGround()) return;
    // He must leave the ground first, as ZephVerticalMove sets the vertical speed to 0 in each
    // step in which the motor is grounded.
    m_Motor2D->ForceNotGroundedState();
    m_Motor2D->ResetGroundedState();
    m_Motor2D->AddVelocity(Vector2(v) * externalVeclocityFactor);
}

void ZephrinCharacterController::SetParent(Ref<Transform> parent) {
    CharacterController::SetParent(parent);
    // The rest is only for when he is let go: it takes back what being held has changed about him.
    if (parent) return;
    KeepAcrossScenes(Object());
    GetTransform().SetLocalScale(Vector3::One); // an enemy's grip mirrors him, and takes his smoothing away
    if (m_Motor2D) m_Motor2D->Interpolation();
}

void ZephrinCharacterController::EnableGraphicRoll(bool enable) {
    if (const Ref<CharacterGraphics> graphics = m_CharacterGraphics()) graphics->EnableRoll(enable);
}

// Before InitData there is no data, and he counts as alive.
bool ZephrinCharacterController::IsDie() const { return Data && Data->IsDies; }

void ZephrinCharacterController::Die(DieType dieType) {
    // A death is complete only when flag and state agree. With the flag alone, a further call
    // tries the switch again, and its type replaces the earlier one.
    if (IsDie() && m_StateManager->IsIn(StateType::Die)) return;
    Data->dieType = dieType;
    Data->IsDies = true;
    if (!LevelManager::Instance().IsLeaving())
        Lock(Locked::State, false); // or he would be neither dead nor alive
    m_StateManager->SwitchState(StateType::Die);
}

bool ZephrinCharacterController::IsHelpless() const {
    const StateType type = m_StateManager->CurType();
    return type == StateType::Die || type == StateType::Catched || type == StateType::Steer;
}

bool ZephrinCharacterController::beAttackable() const {
    // isInit stands first, as the tests after it go through the state manager.
    return isInit && _canBeAttackable && !IsHelpless() && !m_StateManager->IsIn(StateType::FallDown);
}

void ZephrinCharacterController::FallDown() { m_StateManager->SwitchState(StateType::FallDown); }
void ZephrinCharacterController::BackToIdle() { m_StateManager->SwitchState(StateType::Idle); }

void ZephrinCharacterController::Scenario(ScenarioType scenarioType, const Util::BagData& data,
                                          ExpressionId expId, Callback<void()> callback) {
    ZephScenarioState& scene = *m_StateManager->FinState<ZephScenarioState>(StateType::Scenario);
    // Set before Begin, so that it is in place when the scene starts.
    scene.expressionId = expId;
    scene.Begin(scenarioType, data, std::move(callback));
}

// Footsteps

void ZephrinCharacterController::PlayWalkSound(bool isPlay, Util::GroundType groundType) {
    // Injured, he has one slow sound for every ground, so a change of ground restarts nothing.
    // Healthy, the same change stops the old sound and starts the new one.
    const bool isSameSound = isInjured == _playingInjured && (isInjured || groundType == _playingGoundType);
    if (isPlay == _isPlaying && isSameSound) return;
    // Must come before the fields below are overwritten: PostFootsteps picks the sound by them,
    // and would otherwise stop the new sound and leave the old one running.
    if (_isPlaying) PostFootsteps(false);
    _isPlaying = isPlay;
    _playingInjured = isInjured;
    _playingGoundType = groundType;
    if (isPlay) PostFootsteps(true);
}

void ZephrinCharacterController::PostFootsteps(bool isPlay) {
    AudioTool& audio = AudioTool::Instance();
    if (_playingInjured)
        audio.PostSound(Object(), Util::CharacterAudioType::zephMoveSlow, isPlay);
    else
        audio.PlayCharacterMoveSound(Object(), isPlay, _playingGoundType);
}

} // namespace game
