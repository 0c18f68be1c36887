/*
 * Runs the land boss by handing each request to the part that carries it out: arm attacks and
 * acted animations become state switches, scans and laser shots go to skills, and lights go to the
 * brain. ModuleAddInit collects these parts, StartModule readies the skills and gives the brain
 * its controller, and UpdateBehaviour then steps states, input and skills in that order. The
 * head's gaze is handled here, by a routine that raises the weight of headIk and reports through
 * m_OnGaze. The two skills are looked up on demand and kept.
 */
#include "game/ai/enemies/BossLandAIController.h"

#include "engine/animation/Animator.h"
#include "engine/animation/BoneIk.h"
#include "engine/animation/SpriteMeshInstance.h"
#include "engine/message/Messages.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/SortingGroup.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/ai/AIComponent.h"
#include "game/ai/enemies/BossLandAIBrain.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/skills/SkillManager.h"
#include "game/skills/boss/BossLandScanSkill.h"
#include "game/skills/boss/BossShootSkill.h"

namespace game {

constexpr float kBossScale = 1.5f;
constexpr float kGazeWeight = 0.8f;

COMPONENT_FIELDS(BossLandAIController) {
    FIELD(enableFootAttack, "enableFootAttack");
    FIELD(headIk, "headIk");
    FIELD(bodyDeadAreas, "bodyDeadAreas");
    FIELD(bottomPos, "bottomPos");
    FIELD(bodySpriteInstance, "bodySpriteInstance");
    FIELD(bodyLightSpriteInstance, "bodyLightSpriteInstance");
    FIELD(headSortingGroup, "headSortingGroup");
    FIELD(leftArmSortingGroup, "leftArmSortingGroup");
    FIELD(rightArmSortingGroup, "rightArmSortingGroup");
    FIELD(leftLegSortingGroup, "leftLegSortingGroup");
    FIELD(rightLegSortingGroup, "rightLegSortingGroup");
    FIELD(electrifiedEffect, "electrifiedEffect");
    FIELD(electrifiedEffect2, "electrifiedEffect2");
}

// Its making and its step

void BossLandAIController::ModuleAddInit() {
    m_StateManager = Object().GetOrAdd<StateManager>();
    animator = Get<Animator>();
    // One brain fills three roles: the input that UpdateBehaviour steps, the general AI brain and
    // the boss's own.
    m_Input = _aiBrain = _bossBrain = Get<BossLandAIBrain>();
    m_skill = Get<SkillManager>();
    m_aiComp = Get<AIComponent>();
    // Same convention as in Face: a negative x scale means facing right.
    _isFaceRight = GetTransform().LocalScale().x < 0; // or the searchlight would look behind it
    InitModules();
    Messages::Add("MSG_PLAYER_DIE", Bind<&BossLandAIController::PlayerDieEventHandler>(*this));
}

void BossLandAIController::StartModule() {
    CharacterController::StartModule();
    for (const Ref<Skill>& skill : m_skill->m_Slots) skill->InitSkill();
    // The brain's MoveTo and CallOff use the controller, so they depend on this call.
    _bossBrain->Init(*this);
}

void BossLandAIController::UpdateBehaviour(float dt) {
    m_StateManager->Updata(dt);
    m_Input->UpdateInput(dt);
    m_skill->Updata(dt);
}

// Only a death matters here. The boss stops, its dead areas are disabled and it goes idle; a call
// with false doesn't turn the areas on again.
void BossLandAIController::PlayerDieEventHandler(bool isDie) {
    if (!isDie) return;
    StopMove();
    EnableBodyDeadArea(false);
    m_StateManager->SwitchState(StateType::Idle);
}

void BossLandAIController::Face(bool isRight) {
    // Facing right gives a scale of (-1.5, 1.5, 1), facing left (1.5, 1.5, 1). The size is written
    // anew each time, so any other scale on the object is lost at the first turn.
    GetTransform().SetLocalScale({isRight ? -kBossScale : kBossScale, kBossScale, 1});
    _isFaceRight = isRight;
}

// Its arms and its acting

void BossLandAIController::RightPunch() { m_StateManager->SwitchState(StateType::BossRightPunchAttack); }
void BossLandAIController::RightCatch() { m_StateManager->SwitchState(StateType::BossRightCatch); }
void BossLandAIController::ParterreCatch() { m_StateManager->SwitchState(StateType::BossParterreCatch); }

void BossLandAIController::PlayAnimation(AnimaStateId animaStateId, float animationTime, bool playSound,
                                         Util::AiAudioType audioType) {
    // The request is stored before the switch, so that the Scenario state finds the new values and
    // not those of the previous animation.
    playAnimationId = animaStateId;
    playAnimationTime = animationTime;
    needPlayAnimaSound = playSound;
    playAniamaionSound = audioType;
    m_StateManager->SwitchState(StateType::Scenario);
}

void BossLandAIController::Show(AnimaStateId id) const { animator->SetInt("StateId", int(id)); }
bool BossLandAIController::Shows(AnimaStateId id) const { return animator->GetInt("StateId") == int(id); }

void BossLandAIController::GazeAt(bool isGaze, Target target, float moveToTime, Callback<void()> callback) {
    // An earlier gaze is ended first, and its waiting callback is run before the new one is
    // stored.
    StopGaze();
    if (!isGaze) return;
    if (!target) return callback(); // nobody is left to look at
    // With no weight the head stays where it is while the goal jumps to the target; the routine
    // then turns it gradually. The position is copied once, so the head doesn't follow a target
    // that walks on.
    headIk->SetWeight(0);
    headIk->GetTransform().SetPosition(target->GetTransform().Position());
    headIk->SetEnabled(true);
    m_OnGaze = std::move(callback);
    m_Gaze = StartRoutine(ChangeIkWeight(kGazeWeight, moveToTime));
}

void BossLandAIController::StopGaze() {
    m_Gaze.Stop();
    headIk->SetEnabled(false);
    // The member is emptied before the call, so the callback runs once and a new gaze that it
    // begins keeps its own callback.
    std::exchange(m_OnGaze, nullptr)();
}

// Raises the weight evenly from 0. For 0.8 over 2 s, a frame of 0.1 s adds 0.04. A duration of 0
// skips the loop, and with it the division, and the weight is set without waiting.
Routine BossLandAIController::ChangeIkWeight(float weight, float duration) {
    for (float current = 0; duration > 0 && current < weight;) {
        current += weight / duration * Clock::FrameTime();
        headIk->SetWeight(current);
        co_await NextFrame();
    }
    // Frame steps rarely add up to the exact weight, so it is set once more before the report.
    headIk->SetWeight(weight);
    std::exchange(m_OnGaze, nullptr)();
}

// Its searchlight

Ref<BossLandScanSkill> BossLandAIController::FindScan() {
    // Only a found skill is kept; as long as there is none, each call searches again.
    if (!_scanSkill) _scanSkill = m_skill->FinAbility<BossLandScanSkill>(SkillType::Scan);
    return _scanSkill;
}

void BossLandAIController::StartScan(float from, float to, float duration, float waitTime, float delayTime,
                                     float examTime, Done callback) {
    if (!FindScan()) return callback(false);
    _scanSkill->StartUseSkill(from, to, duration, waitTime, delayTime, examTime, std::move(callback));
}

void BossLandAIController::StartScan(float rotation, Done callback) {
    if (!FindScan()) return callback(false);
    _scanSkill->StartUseSkill(rotation, std::move(callback));
}

void BossLandAIController::StopScanRotate(float to, float duraion) {
    // This and the next three calls use the kept skill without a search: if none has been looked
    // up yet, no scan was started through this controller.
    if (_scanSkill) _scanSkill->StopRotate(to, duraion);
}
void BossLandAIController::StopScan() {
    if (_scanSkill) _scanSkill->Stop();
}
void BossLandAIController::PauseScan() {
    if (_scanSkill) _scanSkill->Pause();
}
void BossLandAIController::ResumeScan() {
    if (_scanSkill) _scanSkill->Resume();
}
void BossLandAIController::TurnOnScanLight() {
    // The light may be wanted before the first scan, so here the skill is looked up.
    if (FindScan()) _scanSkill->TurnOnScanLight();
}
void BossLandAIController::TurnOffScanLight() {
    if (FindScan()) _scanSkill->TurnOffScanLight();
}
bool BossLandAIController::IsInScanShooting() { return FindScan() && _scanSkill->isShooting(); }

// Its laser

BossShootSkill& BossLandAIController::Laser() {
    if (!_shootSkill) _shootSkill = m_skill->FinAbility<BossShootSkill>(SkillType::Shoot);
    return *_shootSkill;
}

void BossLandAIController::FixShoot(float rotation, bool isTriggerDestruct) {
    Laser().FixDirShoot(rotation, isTriggerDestruct);
}
void BossLandAIController::RotateShoot(float from, float to, float duration, float waitTime,
                                       bool isTriggerDestruct, Callback<void()> callback) {
    Laser().RotateDirShoot(from, to, duration, waitTime, isTriggerDestruct, std::move(callback));
}
void BossLandAIController::StopShooting() { Laser().StopShoot(); }

// Its body

void BossLandAIController::EnableHeadLights(bool isOn) { _bossBrain->EnableHeadLights(isOn); }
void BossLandAIController::EnableBodyLights(bool isOn) { _bossBrain->EnbaleBodyLights(isOn); }

void BossLandAIController::EnableBodyDeadArea(bool isOn) {
    for (const Ref<BoxCollider>& area : bodyDeadAreas) area->SetEnabled(isOn);
}

void BossLandAIController::EnableElectrifiedEffect(bool isEnable) {
    electrifiedEffect->SetActive(isEnable);
    electrifiedEffect2->SetActive(isEnable);
}

// Moves the arms along with the rest, so a layer set for one arm by SetArmSortingLayer has to be
// set again afterwards.
void BossLandAIController::SetSortingLayer(int layerId) {
    bodySpriteInstance->SetSortingLayer(layerId);
    bodyLightSpriteInstance->SetSortingLayer(layerId);
    for (const Ref<SortingGroup>& group : {headSortingGroup, leftArmSortingGroup, rightArmSortingGroup,
                                           leftLegSortingGroup, rightLegSortingGroup})
        group->SetSortingLayer(layerId);
}

void BossLandAIController::SetArmSortingLayer(bool isLeft, int layerId) {
    (isLeft ? leftArmSortingGroup : rightArmSortingGroup)->SetSortingLayer(layerId);
}

} // namespace game
