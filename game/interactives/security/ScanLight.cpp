/*
 * Runs a patrolling light that swings between two angles, looks for the robot or a driven mech,
 * and kills the robot in a timed routine. OnFrame() drives it: Watch() scans and sweeps until it
 * starts Shoot(), which sets _isInShooting; from then on the sweep rests and Aim() turns the head
 * each frame. Shoot() gives up if it loses him early, otherwise it hands over to Fire(). _isActive
 * decides only whether it watches, so a running shot outlives switching off; CallOff() is what
 * breaks one off.
 */
#include "game/interactives/security/ScanLight.h"

#include "engine/animation/Animator.h"
#include "engine/message/Messages.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/lights/Light2D.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/ai/AIUtil.h"
#include "game/ai/ScanTool.h"
#include "game/characters/hero/Robot.h"
#include "game/frame/audio/AudioTool.h"
#include "game/vehicles/mecha/MechaController.h"

namespace game {

using Util::ObjectAudioType;

// Only the first of the three can be escaped. From sight to death it takes about 0.5 + 0.2 + 0.5 =
// 1.2 s, and nothing looks for him after the first 0.5.
constexpr float kExamTime = 0.5f, kLoadTime = 0.2f, kBurstTime = 0.5f; // s, one after the other
constexpr Vector3 kHitOffset{0, 0.6f};                                 // from his feet

COMPONENT_FIELDS(ScanLight) {
    FIELD(lightTrans, "lightTrans");
    FIELD(fromAngle, "fromAngle");
    FIELD(toAngle, "toAngle");
    FIELD(speed, "speed");
    FIELD(waitTime, "waitTime");
    FIELD(weaponRange, "weaponRange");
    FIELD(weaponAngle, "weaponAngle");
    FIELD(animator, "animator");
    FIELD(lightObject, "lightObject");
    FIELD(detectMask, "detectMask");
    FIELD(obstacleMask, "obstacleMask");
    FIELD(isAutoStart, "isAutoStart");
    FIELD(needRotate, "needRotate");
    FIELD(line1, "line1");
    FIELD(line2, "line2");
    FIELD(shootPos1, "shootPos1");
    FIELD(shootPos2, "shootPos2");
    FIELD(hitEffect, "hitEffect");
    CALL(TurnOn);
    CALL(TurnOff);
    CALL(Destruct);
}

// Switching

// It listens from its creation on: a room's restore may come before its first frame.
void ScanLight::OnCreated() {
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&ScanLight::MsgHandle>(*this));
    Messages::Add("MSG_CHECK_POINT_RESET", Callback<void(int)>(*this, [this](int) {
                      if (_isInShooting) CallOff(); // he may come back where no checkpoint lists it
                  }));
    lightTrans->SetEulerAngles({0, 0, fromAngle});
    Tint(0);
    HideBeams();
    // Set directly and not through MsgHandle(), so lightObject keeps the state it has in the
    // scene. OnStart() begins the hum from whatever this flag is by then.
    _isActive = isAutoStart;
}

void ScanLight::MsgHandle(bool isActive) {
    lightObject->SetActive(isActive);
    _isActive = isActive && lightTrans->Object().ActiveSelf(); // broken, it would shoot unseen
    _isTo = false;
    Begin(RotateState::Forward);
    Hum(_isActive);
}

void ScanLight::Destruct() {
    _isActive = false;
    lightTrans->Object().SetActive(false);
    Hum(false);
}

// The head has to be switched on before MsgHandle(), which reads its ActiveSelf() and would
// otherwise leave a broken light off. Without isAutoStart, a light that was on stays on, but one
// that Destruct() put out comes back whole and switched off.
void ScanLight::ResetState() {
    CallOff();
    lightTrans->Object().SetActive(true);
    _rotateSoundPlayed = false;
    MsgHandle(isAutoStart || _isActive);
}

void ScanLight::CallOff() {
    m_Shot.Stop();
    HideBeams();
    Tint(0);
    lightTrans->SetEulerAngles({0, 0, fromAngle});
    _isInShooting = false;
}

// Watching

void ScanLight::OnFrame() {
    if (!Robot()) return;
    if (_isActive && !_isInShooting) Watch();
    if (_isInShooting) Aim();
}

void ScanLight::Watch() {
    if (Robot()->beAttackable() && DoScan()) {
        Post(ObjectAudioType::cameraFind);
        m_Shot = StartRoutine(Shoot());
        return;
    }
    const Ref<MechaController> mech = MechaController::ins;
    if (mech && mech->IsDrive() && Sees(mech->Object())) m_Shot = StartRoutine(Shoot());
    if (needRotate) Sweep();
}

bool ScanLight::DoScan() const {
    const Ref<ZephrinCharacterController> hero = Robot();
    return hero && Sees(hero->Object());
}

bool ScanLight::Sees(const SceneObject& target) const {
    return Util::ScanTool::DoScan(target, lightTrans->Position(), -lightTrans->Up(), weaponRange, weaponAngle,
                                  detectMask, obstacleMask);
}

// Each state counts its own _rotateTime. From 0 to 60 degrees at speed 10 a sweep takes 6 s; after
// 1.5 s part is 0.25, which gives 15 degrees going forward and 45 going back. The cap at 1 makes
// it end exactly on the angle. With equal angles duration is 0, and part is taken as 1 instead of
// dividing by it.
void ScanLight::Sweep() {
    _rotateTime += Clock::FrameTime();
    if (_rotateState == RotateState::Wait) {
        // Cleared while waiting so that the next sweep posts its sound again, once.
        _rotateSoundPlayed = false;
        if (_rotateTime <= waitTime) return;
        _isTo = !_isTo;
        return Begin(_isTo ? RotateState::Back : RotateState::Forward);
    }
    if (!std::exchange(_rotateSoundPlayed, true)) Post(ObjectAudioType::cameraRotate);
    const float duration = std::abs(toAngle - fromAngle) / speed;
    const float part = duration > 0 ? std::min(_rotateTime / duration, 1.0f) : 1;
    lightTrans->SetRotation(Slerp(Quaternion::Euler(0, 0, fromAngle), Quaternion::Euler(0, 0, toAngle),
                                  _rotateState == RotateState::Forward ? part : 1 - part));
    if (part >= 1) Begin(RotateState::Wait);
}

void ScanLight::Begin(RotateState state) {
    _rotateState = state;
    _rotateTime = 0;
}

// Shooting

Routine ScanLight::Shoot() {
    _isInShooting = true;
    // Taken before the first Aim(), so that a light that loses him returns to the angle its sweep
    // had reached.
    const Quaternion before = lightTrans->Rotation();
    Aim();
    for (float time = 0; time < kExamTime;) {
        if (!DoScan()) {
            _isInShooting = false;
            Tint(0);
            lightTrans->SetRotation(before);
            co_return;
        }
        time += Clock::FrameTime();
        Tint(time / kExamTime);
        co_await EndOfFrame();
    }
    co_await Seconds(kLoadTime);
    // _isInShooting stays true after this, which keeps the light from watching and shooting again
    // until CallOff().
    co_await Fire();
}

Routine ScanLight::Fire() {
    Post(ObjectAudioType::cameraShoot);
    const Ref<ZephrinCharacterController> hero = Robot();
    for (float time = 0; hero && time < kBurstTime;) {
        time += Clock::FrameTime();
        ShowBeams(hero->Position() + kHitOffset);
        co_await EndOfFrame();
    }
    if (hero) hero->Die(DieType::Punctured);
    if (animator) animator->Play("Idle");
    HideBeams();
}

// Up points away from him because the head looks along its negative up axis, as in Sees(): with
// the head at (0, 5) and him at (3, 1), up runs along (-3, 4) and the view along (3, -4). It needs
// a robot, which OnFrame() checks first.
void ScanLight::Aim() { lightTrans->SetUp(lightTrans->Position() - Robot()->Position()); }

// What is seen and heard

void ScanLight::ShowBeams(Vector3 target) {
    for (const auto& [line, muzzle] : {std::pair(line1, shootPos1), std::pair(line2, shootPos2)}) {
        if (!line) continue;
        line->SetEnabled(true);
        line->SetPoints({muzzle->GetTransform().Position(), target});
    }
    if (!hitEffect) return;
    hitEffect->GetTransform().SetPosition(target);
    hitEffect->SetActive(true);
}

void ScanLight::HideBeams() {
    for (const Ref<LineRenderer>& line : {line1, line2})
        if (line) line->SetEnabled(false);
    if (!hitEffect) return;
    hitEffect->SetActive(false);
    hitEffect->GetTransform().SetLocalPosition({});
}

void ScanLight::Tint(float alarm) {
    const Colour colour = Lerp(AIUtil::GetLightColor(AIUtil::AiLight::Alerted),
                               AIUtil::GetLightColor(AIUtil::AiLight::Spotted), alarm);
    lightObject->Get<Light2D>()->SetColour(colour);
    for (const Ref<SpriteRenderer>& glow : lightObject->GetAllBelow<SpriteRenderer>(true))
        glow->SetColour(colour.WithAlpha(glow->GetColour().a));
}

// It is stopped first, so that it never hums twice.
void ScanLight::Hum(bool isOn) {
    Post(ObjectAudioType::cameraScan, false);
    if (isOn) return Post(ObjectAudioType::cameraScan);
    if (std::exchange(_rotateSoundPlayed, false)) Post(ObjectAudioType::cameraRotate, false);
}

void ScanLight::Post(ObjectAudioType sound, bool isPlay) {
    Util::AudioTool::Instance().PostSound(Object(), sound, isPlay);
}

} // namespace game
