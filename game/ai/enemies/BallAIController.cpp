/*
 * Runs the ball enemy: it hovers, flies, turns its eye to a target, appears, dissolves, attacks
 * and dies. ModuleAddInit finds and wires the parts, StartModule then readies states and skills,
 * and UpdateBehaviour steps states, brain and skills before it moves the model and the eye.
 * Flights go through the brain, looks through the model and attacks through the skills. The steps
 * are steered by needHover, eyeIsGaze and the stored callbacks, which CallOff resets.
 */
#include "game/ai/enemies/BallAIController.h"

#include <cmath>
#include <numbers>

#include "engine/message/Messages.h"
#include "engine/picture/lights/Light2D.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/ai/AIComponent.h"
#include "game/ai/enemies/BallAIBrain.h"
#include "game/ai/enemies/BallAIModelController.h"
#include "game/characters/CharacterMgr.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/playback/AnimationRelays.h"
#include "game/frame/DataDefine.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioTool.h"
#include "game/skills/SkillManager.h"
#include "game/skills/attacks/ElectricAttackSkill.h"
#include "game/skills/attacks/SelfDestructSkill.h"

namespace game {

constexpr float kBallScale = 0.4f;
constexpr Vector3 kEyeAhead{0, 0, 216}; // and down
constexpr int kBallDeadActionState = 10;

COMPONENT_FIELDS(BallAIController) {
    FIELD(hoverMoveOffset, "hoverMoveOffset");
    FIELD(isDebug, "isDebug");
    FIELD(animationEvents, "animationEvents");
    CALL(ActiveArm);
    CALL(FaceRight);
    CALL(FaceLeft);
    CALL(ImmediatelyDisappear);
}

// Its making and its step

void BallAIController::ModuleAddInit() {
    // Only the state manager is added when it is absent; the other parts are fetched and used
    // directly, so they have to be on the object already.
    m_StateManager = Object().GetOrAdd<StateManager>();
    m_StateManager->InitModule(*this);
    // Both members hold the same brain: m_Input for the general step, _aiBrain for what only a
    // ball can do.
    m_Input = _aiBrain = Get<BallAIBrain>();
    m_Input->InitModule(*this);
    m_skill = Get<SkillManager>();
    m_skill->InitModule(*this);
    m_aiComp = Get<AIComponent>();
    m_ModelController = GetBelow<ModelController>();
    m_ModelController->InitModule(*this);
    _aiModel = m_ModelController.As<BallAIModelController>();
    Messages::Add("MSG_PLAYER_DIE", Bind<&BallAIController::PlayerDieEventHandler>(*this));
    animationEvents->AddMonitorEvent("Catch", Bind<&BallAIController::OnCatch>(*this));
    if (isDebug) CharacterMgr::Instance().Add(Util::DataDefine::BallAI, *this);
}

void BallAIController::StartModule() {
    m_StateManager->GetModule();
    m_skill->GetModule();
    for (const Ref<Skill>& skill : m_skill->m_Slots) skill->InitSkill();
    needHover = true;
}

void BallAIController::UpdateBehaviour(float dt) {
    m_StateManager->Updata(dt);
    m_Input->UpdateInput(dt);
    m_skill->Updata(dt);
    needHover ? Hover(dt) : HoverBack(dt);
    if (eyeIsGaze && _gazeTarget) UpdateGaze(dt);
}

void BallAIController::CallOff() {
    // The routines are stopped before the callbacks are dropped, so none runs on with an emptied
    // one. The callbacks are cleared without being called: whoever waited for a gaze or a
    // disappearance hears nothing.
    LetGo();
    m_LookAhead.Stop();
    m_Dissolving.Stop();
    _gazeCallback = _disappearCallback = nullptr;
    eyeIsGaze = false;
    needHover = true;
    _aiModel->Mend();
    EnableScanLight(true);
    PlayAnimation(AnimaStateId::Idle);
}

// In the air

void BallAIController::Hover(float dt) {
    _hoverMoveTime += dt;
    // One swing takes 2 s: the model is at +hoverMoveOffset after 0.5 s, back at 0 after 1 s and
    // at -hoverMoveOffset after 1.5 s.
    const float height = std::sin(std::numbers::pi_v<float> * _hoverMoveTime) * hoverMoveOffset;
    _aiModel->GetTransform().SetLocalPosition({0, height, 0});
}

void BallAIController::HoverBack(float dt) {
    if (_hoverBackTime >= 1) return;
    _hoverBackTime = std::min(_hoverBackTime + dt, 1.0f);
    Transform& model = _aiModel->GetTransform();
    // Each step starts from where the model is now, so it closes in faster than the time suggests:
    // with steps of 0.1 s, 90% of the offset is left after the first and 72% after the second. At
    // 1 the factor puts it exactly at zero, and later calls return early.
    model.SetLocalPosition(Lerp(model.LocalPosition(), Vector3(), _hoverBackTime));
}

void BallAIController::FlyTo(Vector3 target, float speed, float rotateSpeed, float distSqr, float startDelay,
                             bool isSuspension, bool autoRotate, float rotationAngle, Done callback) {
    // Resting comes before the callback, so that a state which the callback enters is not
    // overwritten by Idle. This holds for a flight that failed, too.
    const auto arrive = [this, callback](bool arrived) {
        Rest();
        callback(arrived);
    };
    // What it gazed at last may lie behind it now, and then its light would shine backwards.
    if (autoRotate && !eyeIsGaze && std::exchange(_gazeTarget, nullptr))
        m_LookAhead = StartRoutine(LookAhead());
    _aiBrain->FlyTo(target, speed, rotateSpeed, distSqr, startDelay, isSuspension, autoRotate, rotationAngle,
                    {*this, arrive});
}

void BallAIController::Rest() { m_StateManager->SwitchState(StateType::Idle); }

// Looks

void BallAIController::Face(bool isRight) {
    _isFaceRight = isRight;
    // At a positive x scale the model faces left, so facing right mirrors it. UpdateGaze has to
    // allow for that.
    _aiModel->GetTransform().SetLocalScale({isRight ? -kBallScale : kBallScale, kBallScale, 1});
}

Transform& BallAIController::Eye() const { return _aiModel->eye->GetTransform(); }

void BallAIController::GazeAt(bool isGaze, Target target, float moveToTime, Call callback) {
    // Ending a gaze leaves _gazeTarget set. FlyTo takes that as the sign that the eye still has to
    // be brought round to look ahead.
    eyeIsGaze = isGaze;
    if (!isGaze) return;
    _gazeMoveToTime = moveToTime;
    _gazeMoveToTakeTime = 0;
    _gazeTarget = std::move(target);
    _gazeCallback = std::move(callback);
    _originalEyeDir = Eye().Right();
    // MoveTo is chosen only for a time above zero, because UpdateGaze divides by it. Otherwise the
    // callback runs at once, and the next update turns the eye.
    _gazeState = moveToTime > 0 ? GazeState::MoveTo : GazeState::Gaze;
    if (_gazeState == GazeState::Gaze) std::exchange(_gazeCallback, nullptr)();
}

void BallAIController::UpdateGaze(float dt) {
    Vector3 way = _gazeTarget->GetTransform().Position() - Eye().Position();
    if (_isFaceRight) way = -way; // the model is mirrored
    const bool isTurning = _gazeState == GazeState::MoveTo;
    // With a turn of 2 s, turned is 0.25 after 0.5 s, which mixes three quarters of the old
    // direction with one quarter of the way to the target. Once the turn is over it stays 1, and
    // the eye follows the target directly.
    const float turned = isTurning ? (_gazeMoveToTakeTime += dt) / _gazeMoveToTime : 1;
    way = Lerp(_originalEyeDir, way, Clamp01(turned));
    Eye().SetEulerAngles({0, 0, SignedAngle(Vector2(1, 0), Vector2(way))}); // it stays in the picture's plane
    if (!isTurning || turned < 1) return;
    // The state changes before the callback runs, so a new gaze started from there keeps its own
    // state.
    _gazeState = GazeState::Gaze;
    std::exchange(_gazeCallback, nullptr)();
}

void BallAIController::SetLigthColor(AIUtil::AiLight lightState) { _aiModel->SetLightColor(lightState); }
void BallAIController::EnableScanLight(bool isEnable) { _aiModel->scanLight->Object().SetActive(isEnable); }
void BallAIController::PlayAnimation(AnimaStateId stateId) { m_Animators()->SetAnimatorState(stateId); }

// Coming and going

void BallAIController::Appear(bool isImmediately, Call callback) {
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::ballShowHide);
    // A dissolve still waiting for the eye to turn would otherwise hide the ball after it has
    // appeared.
    m_Dissolving.Stop();
    if (isImmediately) {
        _aiModel->ImmediatelyAppear();
        return callback();
    }
    _aiModel->Appear({*this, [this, callback] {
                          Rest();
                          callback();
                      }});
}

void BallAIController::Disappear(bool isImmediately, Call callback) {
    // The callback is stored first, because both ways of disappearing take it from the member.
    _disappearCallback = std::move(callback);
    m_StateManager->SwitchState(StateType::Disappear);
    // The gaze has to end before the routine starts, since LookAhead turns the eye only while
    // there is none.
    eyeIsGaze = false;
    m_Dissolving.Stop();
    if (isImmediately) return ImmediatelyDisappear();
    m_Dissolving = StartRoutine(LookAheadAndDissolve());
}

void BallAIController::ImmediatelyDisappear() {
    Eye().SetLocalEulerAngles(kEyeAhead);
    _aiModel->ImmediatelyDisappear();
    std::exchange(_disappearCallback, nullptr)();
}

// The dissolve is one picture, which has the eye at this angle.
Routine BallAIController::LookAheadAndDissolve() {
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::ballShowHide);
    // This takes about a second. A gaze that starts meanwhile ends the turn early, and the
    // dissolve then follows at once.
    co_await LookAhead();
    _aiModel->Disappear(std::exchange(_disappearCallback, nullptr));
}

Routine BallAIController::LookAhead() {
    const Quaternion ahead = Quaternion::Euler(kEyeAhead);
    // The frame times add up to 1, so the turn lasts one second and its last step, with a factor
    // of 1, lands exactly on the angle. It gives way to a new gaze, or both would set the eye's
    // rotation.
    for (float t = 0; t < 1 && !eyeIsGaze;) {
        t = std::min(t + Clock::FrameTime(), 1.0f);
        Eye().SetLocalRotation(Slerp(Eye().LocalRotation(), ahead, t));
        co_await NextFrame();
    }
}

// Attacks and deaths

void BallAIController::ElectricAttack(Target target, Vector3 inAttackOffset, Vector3 outAttackOffset,
                                      float attackTime, bool isScenarioAttack, bool isImmediately, bool isRed,
                                      Call callback) {
    m_skill->FinAbility<ElectricAttackSkill>(SkillType::ElectricAttack)
        ->Attack(std::move(target), inAttackOffset, outAttackOffset, attackTime, isScenarioAttack,
                 isImmediately, isRed, std::move(callback));
}

void BallAIController::SelfDestruct(Call callback) {
    LetGo();
    m_skill->FinAbility<SelfDestructSkill>(SkillType::SelfDestruct)->StartDestruct(std::move(callback));
}

void BallAIController::Die() {
    m_aiComp->SetAIActionState(kBallDeadActionState);
    _aiBrain->StopMove(); // the end of a flight would wake it
    m_LookAhead.Stop();
    m_Dissolving.Stop();
    LetGo();
    // The hover's offset is dropped at once, so that HoverBack has nothing left to ease once
    // needHover is false.
    _aiModel->GetTransform().SetLocalPosition({});
    // The skill is tested for here, so a ball without an electric attack can die as well.
    if (const auto attack = m_skill->FinAbility<ElectricAttackSkill>(SkillType::ElectricAttack))
        attack->StopAttackImmediately();
    EnableScanLight(false);
    m_StateManager->SwitchState(StateType::Die);
    needHover = false; // last: leaving the flight sets it
}

void BallAIController::PlayerDieEventHandler(bool isDie) {
    if (!isDie) return;
    // His death puts back only those of his checkpoint: any other would hang where it stops.
    if (m_aiComp->ckpId == Util::GlobalData().CurCheckPoint) _aiBrain->StopMove();
    // This is asked before LetGo, so that it sees the catch as it stood when he died.
    if (m_Caught || !m_Arms.IsDone()) PlayAnimation(AnimaStateId::InactiveArm);
    LetGo();
}

void BallAIController::OnDisabled() {
    CharacterAIController::OnDisabled();
    // Disabling goes through LetGo as CallOff, SelfDestruct, Die and the player's death do, so a
    // catch is not left open.
    LetGo();
}

} // namespace game
