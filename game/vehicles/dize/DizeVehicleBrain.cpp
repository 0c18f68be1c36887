/*
 * Decides what the walker does in each step, from the player's input or for a tree, and runs its
 * lookout and attacks. UpdateInput scans first, then lets a navigation action, the pilot's lock or
 * the ordinary input fill the actions. A sighting starts an examination, a routine over several
 * frames that ends in the Spotted state or arms the lookout again. Attacks lock moving and turning
 * until the skill reports back, so each way out of them has to release that lock. The controller
 * holds the AI state, and the colour of the lights follows it.
 */
#include "game/vehicles/dize/DizeVehicleBrain.h"

#include "engine/animation/SpriteMeshInstance.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/lights/Light2D.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/ai/AIUtil.h"
#include "game/ai/ScanTool.h"
#include "game/ai/ZephAIConfig.h"
#include "game/ai/navigation/AirNavActions.h"
#include "game/characters/CharacterMgr.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/audio/AudioTool.h"
#include "game/skills/SkillManager.h"
#include "game/skills/attacks/CounterAttackSkill.h"
#include "game/skills/attacks/ShootStingerSkill.h"
#include "game/skills/attacks/UltrasonicWeaponSkill.h"
#include "game/states/hero/ZephScenarioState.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"
#include "game/vehicles/dize/DizeVehicleController.h"

namespace game {

// Both are squares, to be compared without a root: 9 is a reach of 3 units, 0.5 a height of about
// 0.71.
constexpr float kRoarReachSqr = 9, kStompHeightSqr = 0.5f;

COMPONENT_FIELDS(DizeVehicleBrain) {
    FIELD(targetIdArray, "targetIdArray");
    FIELD(scanLight, "scanLight");
    FIELD(spriteMeshLights, "spriteMeshLights");
    FIELD(spriteLights, "spriteLights");
    FIELD(chairLight, "chairLight");
    CALL(Attack);
    CALL(DetectEnemy);
}

DizeVehicleController& DizeVehicleBrain::Vehicle() const { return *m_Character.As<DizeVehicleController>(); }

void DizeVehicleBrain::UpdateInput(float dt) {
    ScanEnemy();
    Interaction().UpdateCurrentInteractObj();
    // A running action replaces the whole ordinary input step, attack buttons included. The scan
    // above still goes on.
    if (IsAI() && _curNavAction) return Navigate(dt);
    const Ref<CharacterController>& pilot = Vehicle().m_Zephrin;
    if (!IsAI() && pilot && pilot->IsLock(Locked::Input)) return ResetActions(); // he cannot steer it then
    CharacterPlayerBrain::UpdateInput(dt);
    if (!IsAI() && IsAttackAsked()) Attack();
}

// For trees

void DizeVehicleBrain::StartNavAction(std::shared_ptr<AbstractNavAction> action) {
    // The old action is stopped before it is let go. Passing null only stops it.
    if (_curNavAction) _curNavAction->Stop();
    _curNavAction = std::move(action);
}

void DizeVehicleBrain::Navigate(float dt) {
    // The local copy keeps the action alive while it executes, even if StartNavAction drops the
    // member meanwhile.
    const std::shared_ptr<AbstractNavAction> action = _curNavAction; // its report may replace it
    ResetActions();
    action->Execute(dt);
    // If the report has started another action, clearing the member here would lose the new one.
    if (!action->IsFinished() || action != _curNavAction) return;
    debug::log("Nav Finish");
    _curNavAction = nullptr;
}

void DizeVehicleBrain::JumpTo(std::vector<Vector3> pathPoint, float duration, Done jumpCallback) {
    States().SwitchState(StateType::DizeVehicleAIJump);
    _jumpCallback = std::move(jumpCallback);
    // The action itself gets an empty callback, because LandAttack makes the report from
    // _jumpCallback.
    StartNavAction(std::make_shared<DizeJumpNavAction>(duration, std::move(pathPoint), *this, Done()));
}

void DizeVehicleBrain::CallOff() {
    if (!_curNavAction) return;
    StartNavAction(nullptr);
    // The callback is dropped without a call, so whoever asked for the jump hears nothing.
    _jumpCallback = nullptr;
    Motor().Teleport(Character().Position());
}

void DizeVehicleBrain::PlayScenarioAnima(ScenarioType type, const Util::BagData& data,
                                         Callback<void()> callback) {
    // Its skills stand still in a scene, and the stinger would hang in the air.
    if (const auto stinger = Skills().FinAbility<ShootStingerSkill>(SkillType::ShootStinger))
        stinger->InitSkill();
    States().FinState<ZephScenarioState>(StateType::Scenario)->Begin(type, data, std::move(callback));
}

// Looking

void DizeVehicleBrain::DetectEnemy(bool isStart) {
    _isStarted = isStart;
    // The flag only governs the start of an examination; one that already runs goes on.
    if (isStart) FindTargetIfNeeds();
    Vehicle().SetPolitExpression(ExpressionId::Idle);
}

Ref<CharacterController> DizeVehicleBrain::FindPlayerEnemy() const {
    const auto wayTo = [this](const CharacterController& enemy) {
        return Distance(enemy.Position(), Character().Position());
    };
    Ref<CharacterController> nearest;
    for (const int id : targetIdArray) {
        const Ref<CharacterController> enemy = CharacterMgr::Instance().Find(id);
        // Ids without a character are skipped. With equal distances the earlier id wins, as only a
        // shorter way replaces the one found.
        if (enemy && (!nearest || wayTo(*enemy) < wayTo(*nearest))) nearest = enemy;
    }
    return nearest;
}

Ref<CharacterController> DizeVehicleBrain::GetTargetInRange(float xRangeSqr, float yRangeSqr) const {
    const Ref<CharacterController> enemy = FindPlayerEnemy();
    if (!enemy) return {};
    const Vector3 way = enemy->Position() - Character().Position();
    // The range is a box with squared limits. With 9 and 0.5, an enemy 2 across and 0.6 up is
    // inside (4 and 0.36), but at 0.8 up it is outside (0.64). Only the nearest enemy is tested; a
    // farther one is not tried in its place.
    return way.x * way.x <= xRangeSqr && way.y * way.y <= yRangeSqr ? enemy : nullptr;
}

void DizeVehicleBrain::FindTargetIfNeeds() {
    // A target once found is kept, even when another enemy comes nearer.
    if (_scanTarget) return;
    if (const Ref<CharacterController> enemy = FindPlayerEnemy()) _scanTarget = enemy->Object();
}

void DizeVehicleBrain::ScanEnemy() {
    FindTargetIfNeeds();
    if (!_isStarted || !DoScan(_scanTarget)) return;
    // Disarms the lookout, so that the next steps do not start a second examination. StrartExam
    // arms it again if it loses the target; after a spotting that takes DetectEnemy.
    _isStarted = false;
    if (m_Exam.IsDone()) m_Exam = StartRoutine(StrartExam(Vehicle().GetExamTime()));
}

bool DizeVehicleBrain::DoScan(const Ref<SceneObject>& target) const {
    return target && Util::ScanTool::DoScan(*target, scanLight->GetTransform(), *Vehicle().aiConfig);
}

// Sight must hold in each frame. With examTime 1 and frames of 0.25, the share goes 0.25, 0.5,
// 0.75, 1, and the frame after that spots the enemy. The time is local, so a broken examination
// starts again from zero.
Routine DizeVehicleBrain::StrartExam(float examTime) {
    for (float time = 0; time < examTime;) {
        if (!DoScan(_scanTarget)) {
            _isStarted = true;
            // Takes back the partial colour, but a walker that had already spotted somebody keeps
            // the full one.
            co_return ShowSuspicion(Vehicle().GetAIState() == AIState::Spotted ? 1 : 0);
        }
        time += Clock::FrameTime();
        Vehicle().SetPolitExpression(ExpressionId::Alerted);
        ShowSuspicion(time / examTime);
        co_await NextFrame();
    }
    Vehicle().SetAIState(AIState::Spotted);
    // SetAIState returns early when the state was Spotted already, and the loop has left the face
    // on Alerted, so it is set here too.
    Vehicle().SetPolitExpression(ExpressionId::Angry);
}

void DizeVehicleBrain::ShowSuspicion(float share) {
    using enum AIUtil::AiLight;
    SetLightColor(Lerp(AIUtil::GetLightColor(Normarl), AIUtil::GetLightColor(Spotted), share));
}

// Attacks

bool DizeVehicleBrain::IsAttackAsked() const {
    const Ref<GameUI> hud = UIManager::Instance().GetUI<GameUI>();
    // Without a HUD only the Interact action counts.
    const bool isPressed = (hud && hud->IsVehicleAttackPressed()) || Actions().Interact;
    return isPressed && !Character().isInjured && Motor().IsGrounded();
}

void DizeVehicleBrain::SetAttacking(bool isAttacking) {
    _isAttacking = isAttacking;
    if (!m_Character) return; // its skills answer when it goes
    Character().Lock(Locked::Move | Locked::Rotate, isAttacking);
    if (!isAttacking) return;
    // What was asked for before the attack and the speed left from it would otherwise carry the
    // walker on.
    ResetActions();
    Motor().ResetVelocity();
}

void DizeVehicleBrain::Attack() {
    // The check for a running attack is made only here; AttackPlayerEnemy starts one regardless.
    if (!_isAttacking) AttackPlayerEnemy();
}

void DizeVehicleBrain::AttackPlayerEnemy() {
    const Ref<CharacterController> enemy = FindPlayerEnemy();
    if (!enemy) return;
    SetAttacking(true);
    // Frees the walker whatever the result. The lock is set before the skill gets this, so even an
    // immediate answer finds it in place.
    const Done release{*this, [this](bool) { SetAttacking(false); }};
    const float way = enemy->Position().x - Character().Position().x;
    // Only the horizontal way counts: 3 units to either side still give the roar, 3.1 (9.61) the
    // stinger.
    if (way * way <= kRoarReachSqr)
        return Skills()
            .FinAbility<UltrasonicWeaponSkill>(SkillType::UltrasonicWeapon)
            ->UseWeapon(enemy->Object(), true, release);
    const auto stinger = Skills().FinAbility<ShootStingerSkill>(SkillType::ShootStinger);
    // Without the skill nobody else would call release, and the walker would stay locked.
    stinger ? stinger->Shoot(enemy->Object(), release) : release(false);
}

void DizeVehicleBrain::CounterAttack(Ref<SceneObject> target, Done callback) {
    const auto skill = Skills().FinAbility<CounterAttackSkill>(SkillType::CounterAttack);
    // Leaves before the lock, so there is nothing to release and no injury follows.
    if (!skill) return callback(false);
    SetAttacking(true);
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::dizeCounterAttack);
    // The lock goes before the callback, which may therefore give new orders. The injury follows
    // success and failure alike, and its conditions are checked after the callback so that they
    // see what it changed.
    skill->Shoot(std::move(target), {*this, [this, callback](bool isSuccess) {
                                         SetAttacking(false);
                                         callback(isSuccess);
                                         if (IsActive() && !IsPilotDead()) EndCounterAttack();
                                     }});
}

// A death breaks the counter-attack off; the walker has to get here again, and needs its jump.
bool DizeVehicleBrain::IsPilotDead() const { return Vehicle().m_Zephrin && Vehicle().m_Zephrin->IsDie(); }

void DizeVehicleBrain::EndCounterAttack() {
    Vehicle().SetInjuredState(true);
    Vehicle().needSendAIEvent = true;
    Lock(Locked::Jump);
    Vehicle().SetAIState(AIState::Idle);
}

void DizeVehicleBrain::LandAttack() {
    debug::log("Land Attack");
    // The member is emptied before the call, so a new jump begun in the callback keeps its own.
    std::exchange(_jumpCallback, nullptr)(true);
    const auto enemy = GetTargetInRange(kRoarReachSqr, kStompHeightSqr).As<ZephrinCharacterController>();
    if (!enemy) return;
    enemy->FallDown();
    // The target passed the same horizontal limit as the roar, so this attack does not turn to the
    // stinger while the enemy stays there.
    Attack();
}

// Lights

void DizeVehicleBrain::SetLightColor(Colour colour) {
    for (const Ref<SpriteMeshInstance>& mesh : spriteMeshLights) mesh->SetColour(colour);
    for (const Ref<SpriteRenderer>& sprite : spriteLights) sprite->SetColour(colour);
    Vehicle().SetPolitColor(colour);
    scanLight->SetColour(colour);
}

void DizeVehicleBrain::EnableScanLight(bool isEnable) { scanLight->SetEnabled(isEnable); }
void DizeVehicleBrain::EnableChairLight(bool isEnable) { chairLight->SetActive(isEnable); }

void DizeVehicleBrain::EnableBodyLight(bool isEnable) {
    // Only the mesh lights change. Switched on they are white, until SetLightColor gives them the
    // colour of a state again.
    for (const Ref<SpriteMeshInstance>& mesh : spriteMeshLights)
        mesh->SetColour(isEnable ? Colour::White : Colour::Black);
}

} // namespace game
