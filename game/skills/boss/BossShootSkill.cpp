/*
 * Fires a laser with a routine for its timing and Updata for the beam. Both kinds of shot call
 * Prepare, wind up, wait in AwaitReady for the clip's event and then call Fire, which sets
 * isShoot. From then on each update draws the beam along shootPos, casts a circle down it and
 * strikes what it meets. A sweep only turns shootPos, and the beam follows because it is read anew
 * each time. StopShoot begins the fade, and PutOut gives the head and the clip back.
 */
#include "game/skills/boss/BossShootSkill.h"

#include "engine/animation/BoneIk.h"
#include "engine/base/Log.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/ai/enemies/BossLandAIController.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/objects/ObjectTool.h"
#include "game/foundation/playback/AnimationRelays.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/items/DestructableObj.h"

namespace game {

constexpr float kWindUpTime = 1, kReadyPause = 0.1f, kSettleRealTime = 0.5f; // s
constexpr float kAimWeight = 0.8f;
constexpr float kBeamRadius = 0.5f, kBeamFeltWithin = 15;

COMPONENT_FIELDS(BossShootSkill) {
    FIELD(shootRenderStartPos, "shootRenderStartPos");
    FIELD(laserDisplayUpdateInterval, "laserDisplayUpdateInterval");
    FIELD(animationEvents, "animationEvents");
}

void BossShootSkill::InitModule(CharacterController& character) {
    LaserSkill::InitModule(character);
    _bossController = m_Character.As<BossLandAIController>();
    // The event only raises a flag, and the shot goes on when AwaitReady next looks at it.
    animationEvents->AddMonitorEvent("attack_ready_finish",
                                     Bind<&BossShootSkill::OnAttackReadyFinish>(*this));
}

// Winding up

void BossShootSkill::FixDirShoot(float shootPosRotation, bool isTriggered) {
    if (!Accept(nullptr)) return;
    Prepare(shootPosRotation, isTriggered);
    Perform(ShootFixed());
}

void BossShootSkill::RotateDirShoot(float from, float to, float duration, float waitTime,
                                    bool isTriggerDestruct, Callback<void()> callback) {
    // The wrapper drops the verdict, so the caller learns that the sweep is over but not how it
    // ended.
    if (!Accept([callback](bool) { callback(); })) return;
    Prepare(from, isTriggerDestruct);
    Perform(ShootSweeping(from, to, duration, waitTime));
}

void BossShootSkill::Prepare(float rotation, bool isTriggerDestroy) {
    StopFade();
    _isTriggerDestroy = isTriggerDestroy;
    // Lowered before the clip is shown. Left up from the last shot, it would let AwaitReady
    // through at once.
    _attackReadyAnimaFinish = false;
    shootPos->SetLocalEulerAngles({0, 0, rotation});
    preShootEffect->GetTransform().SetPosition(shootRenderStartPos->Position());
    preShootEffect->SetActive(true);
}

Routine BossShootSkill::ShootFixed() {
    _bossController->Show(AnimaStateId::AttackReady_G);
    co_await AwaitReady();
    AimHead(kAimWeight);
    Fire();
    // The answer comes half a second after firing, but the beam burns on until StopShoot. From
    // then on its drawn start is renewed only at intervals.
    co_await RealSeconds(kSettleRealTime);
    _startRotate = false;
    Answer(true);
}

Routine BossShootSkill::ShootSweeping(float from, float to, float duration, float waitTime) {
    debug::log("Start Shoot");
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::bossPreLaser);
    for (float time = 0; time < kWindUpTime; time += Character().StepTime()) {
        _bossController->Show(AnimaStateId::AttackReady_G);
        // The head leans in step by step: halfway through the 1 s wind-up the weight is 0.8 * 0.5
        // = 0.4. The fixed shot sets the full 0.8 at once, after its wait.
        AimHead(kAimWeight * time / kWindUpTime);
        preShootEffect->GetTransform().SetPosition(shootRenderStartPos->Position());
        co_await NextStep();
    }
    co_await AwaitReady();
    debug::log("Start Shoot ReadyFinish");
    Fire();
    // The time grows before the turn, so the last step stands at the end angle or past it. With a
    // duration of 0 there is no turn, and the beam stays at the angle that Prepare set.
    for (float time = 0; time < duration;) {
        time += Character().StepTime();
        shootPos->SetLocalRotation(
            Lerp(Quaternion::Euler(0, 0, from), Quaternion::Euler(0, 0, to), time / duration));
        co_await NextStep();
    }
    _startRotate = false;
    for (float time = 0; time < waitTime; time += Character().StepTime()) co_await NextStep();
    StopShoot();
    Answer(true);
}

Routine BossShootSkill::AwaitReady() {
    // Only the event ends this wait, so the clip has to be brought back if the boss has fallen
    // into Idle; otherwise the event might not come.
    while (!_attackReadyAnimaFinish) {
        // Another animation has cut the wind-up.
        if (_bossController->Shows(AnimaStateId::Idle)) _bossController->Show(AnimaStateId::AttackReady_G);
        preShootEffect->GetTransform().SetPosition(shootRenderStartPos->Position());
        co_await NextStep();
    }
    _bossController->Show(AnimaStateId::Attacking_G);
    PlayHitSound(true);
    co_await Seconds(kReadyPause);
}

void BossShootSkill::AimHead(float weight) {
    _bossController->StopGaze();
    BoneIk& aim = *_bossController->headIk;
    aim.SetEnabled(true);
    aim.SetWeight(weight);
    // The aim starts from its own zero place. Once the beam burns, Updata moves it to the far end
    // of the beam.
    aim.GetTransform().SetLocalPosition({});
}

void BossShootSkill::Fire() {
    DropFade(); // of a stop in the wind-up
    isShoot = _startRotate = true;
    // Counts as a full interval, so the start is due to be drawn at the first update.
    _updateIntevalTime = laserDisplayUpdateInterval;
}

// The beam

void BossShootSkill::Updata(float dt) {
    if (!isShoot) return;
    ShowBeam();
    // While the start follows, it is drawn at each update. Afterwards it waits for the counter,
    // with an interval of 0.5 about twice a second.
    if (_startRotate || _updateIntevalTime >= laserDisplayUpdateInterval) {
        DrawStart(BeamStart());
        _updateIntevalTime = 0;
    } else {
        _updateIntevalTime += dt;
    }
    // The head looks to the full range even if a hit cuts the beam short, so it does not jerk as
    // things cross the beam.
    const Vector3 reach = shootPos->Position() + shootPos->Up() * weaponRange;
    _bossController->headIk->GetTransform().SetPosition(reach);

    // The beam is as thick as this circle: things up to half a unit beside its axis are struck
    // too.
    const CastHit hit = Physics::CircleCast(Vector2(shootPos->Position()), kBeamRadius,
                                            Vector2(shootPos->Up()), weaponRange, detectLayerMask);
    DrawEnd(hit ? Vector3(hit.point) : reach, bool(hit));
    if (hit) Strike(hit);
}

void BossShootSkill::Strike(const CastHit& hit) {
    Vibration(hit.point);
    if (Util::ExtendTool::IsPlayer(*hit.collider)) {
        Log::Note("Dead");
        // The beam stops on any collider that counts as the player's, even if no robot is found in
        // it to kill.
        if (const auto hero = RobotIn(*hit.collider)) hero->Die(DieType::Punctured);
        return StopShoot();
    }
    if (!_isTriggerDestroy || hit.collider->Object().Tag() != "Attackable") return;
    if (const auto thing = hit.object->Get<DestructableObj>()) thing->Destruct(hit.point);
}

void BossShootSkill::Vibration(Vector3 hitPos) const {
    const Ref<ZephrinCharacterController> hero = Robot();
    if (!hero) return;
    // Only the sideways distance counts: a hit 3 units from him gives 1 - 3 / 15 = 0.8, and from
    // 15 units on he feels nothing.
    GameLogicFuncs::SetJoyStickVibration(
        std::max(0.0f, 1 - std::abs(hitPos.x - hero->Position().x) / kBeamFeltWithin));
}

// Stopping

void BossShootSkill::StopShoot() {
    debug::log("StopShoot");
    StartFade();
}

void BossShootSkill::PutOut() {
    LaserSkill::PutOut();
    if (_bossController->Shows(AnimaStateId::AttackReady_G) ||
        _bossController->Shows(AnimaStateId::Attacking_G))
        _bossController->Show(AnimaStateId::Idle); // else a state has taken over meanwhile
    _bossController->StopGaze();
    _bossController->headIk->SetWeight(0);
    shootPos->SetLocalRotation({});
}

void BossShootSkill::Silence() {
    // Asked before the base falls silent, while the flag still tells whether this beam was
    // sounding.
    if (_isPlayingHitSound) GameLogicFuncs::SetJoyStickVibration(0);
    LaserSkill::Silence();
}

} // namespace game
