/*
 * Turns a light, looks for the robot along it and shoots him if he stays in view. Updata either
 * follows him while locked on, or looks for him and sweeps on if he is not seen. Sight starts
 * ExamineAndShoot in its own handle, m_Shot, apart from the routine of the scan; that is why
 * stopping the scan leaves a shot running, and why InitSkill and OnDisabled stop it themselves.
 * The callback of the scan is answered from Shoot, once the bullet's flight is over.
 */
#include "game/skills/boss/BossLandScanSkill.h"

#include "engine/picture/lights/Light2D.h"
#include "engine/picture/lights/LightBeam.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/ai/AIBlackBoard.h"
#include "game/ai/AIUtil.h"
#include "game/ai/ScanTool.h"
#include "game/ai/enemies/BossLandAIController.h"
#include "game/characters/hero/Robot.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

using AIUtil::AiLight;
using AIUtil::GetLightColor;

constexpr float kLightFadeTime = 0.5f; // s
constexpr int kLightOnSound = 1;
// Squared, so about 0.71 from his feet. kBulletAim lies 0.6 above them, which is 0.36 squared, so
// a bullet that has reached its aim counts as a hit.
constexpr float kBulletHitDistSqr = 0.5f;
constexpr Vector3 kBulletAim{0, 0.6f}; // from his feet

COMPONENT_FIELDS(BossLandScanSkill) {
    FIELD(lightTrans, "lightTrans");
    FIELD(scanlight, "scanlight");
    FIELD(detectMask, "detectMask");
    FIELD(obstacleMask, "obstacleMask");
    FIELD(weaponRange, "weaponRange");
    FIELD(weaponAngle, "weaponAngle");
    FIELD(bulletSpeed, "bulletSpeed");
    FIELD(bulletTemplate, "bulletTemplate");
    FIELD(impactTemplate, "impactTemplate");
    FIELD(fireEffect, "fireEffect");
}

void BossLandScanSkill::InitModule(CharacterController& character) {
    EnemySkill::InitModule(character);
    _bossController = m_Character.As<BossLandAIController>();
}

void BossLandScanSkill::InitSkill() {
    EnemySkill::InitSkill();
    m_Shot.Stop();
    m_Fade.Stop();
    RemoveBullet();
    _isInShooting = false;
    SetLightColour(GetLightColor(AiLight::Alerted));
    StopUseSkill();
}

void BossLandScanSkill::OnDisabled() {
    EnemySkill::OnDisabled();
    m_Shot.Stop();
    RemoveBullet();
}

// Starting and stopping

void BossLandScanSkill::StartUseSkill(float from, float to, float duraiton, float waitT, float delayTime,
                                      float examTime, Done callback) {
    // Withdraws the scan under way first, so that the new one can take its place.
    Abandon();
    if (!Accept(std::move(callback))) return;
    _examTime = examTime;
    Perform(StartSweep(from, to, duraiton, waitT, delayTime));
}

Routine BossLandScanSkill::StartSweep(float from, float to, float duration, float waitT, float delayTime) {
    // The fields of the sweep are written only after the delay. Until then an active light goes on
    // with the old ones.
    if (delayTime > 0) co_await Seconds(delayTime);
    fromAngle = from;
    toAngle = to;
    _duration = duration;
    waitTime = waitT;
    _isTo = false;
    _rotateTime = 0;
    _rotateState = RotateState::Forward;
    BeginScan(from, true);
}

void BossLandScanSkill::StartUseSkill(float rotation, Done callback) {
    Abandon();
    if (Accept(std::move(callback))) BeginScan(rotation, false);
}

void BossLandScanSkill::BeginScan(float rotation, bool needRotate) {
    scanlight->Object().SetActive(true);
    lightTrans->SetLocalEulerAngles({0, 0, rotation});
    _isActive = true;
    _needRotate = needRotate;
    // A finished shot leaves the flag set and the light still follows him; this is where it is
    // cleared. If the bullet is still flying, the new scan starts locked on and begins no second
    // exam.
    _isInShooting = !m_Shot.IsDone(); // one bullet at a time
}

void BossLandScanSkill::StopUseSkill() {
    Abandon();
    TurnOffScanLight();
    _isActive = false;
    lightTrans->SetLocalRotation({});
}

void BossLandScanSkill::Pause() {
    // This does not end a lock: Updata asks for _isInShooting before _isActive, and the exam runs
    // in its own routine.
    _isActive = false;
    TurnOffScanLight();
}

void BossLandScanSkill::Resume() {
    _isActive = true;
    TurnOnScanLight();
}

// Looking

void BossLandScanSkill::Updata(float) {
    if (_isInShooting) return FollowHero();
    if (!_isActive) return;
    if (!_player) _player = Robot();
    if (!_player) return;
    if (SeesHero())
        m_Shot = StartRoutine(ExamineAndShoot());
    else if (_needRotate)
        Sweep(Clock::FrameTime());
}

// One clock serves both the legs and the rests, so it is set back to 0 at each change. After a
// rest the next leg starts with the following update.
void BossLandScanSkill::Sweep(float dt) {
    _rotateTime += dt;
    if (_rotateState == RotateState::Wait) {
        if (_rotateTime <= waitTime) return;
        _isTo = !_isTo;
        _rotateTime = 0;
        _rotateState = _isTo ? RotateState::Back : RotateState::Forward;
        return;
    }
    // With a duration of 2, 0.5 s gives 0.25: a quarter of the way on the leg forward, and 0.75 on
    // the leg back, which is the same path in reverse. A duration of 0 gives 1 without dividing,
    // so the light jumps to the end.
    const float part = _rotateTime < _duration ? _rotateTime / _duration : 1;
    lightTrans->SetLocalRotation(Slerp(Quaternion::Euler(0, 0, fromAngle), Quaternion::Euler(0, 0, toAngle),
                                       _rotateState == RotateState::Forward ? part : 1 - part));
    if (part < 1) return;
    _rotateTime = 0;
    _rotateState = RotateState::Wait;
}

// The sign that makes the right axis of the light point where it looks: against the axis while the
// boss faces right, along it otherwise. DoScan and FollowHero have to share it, or the light would
// follow him with its back.
float BossLandScanSkill::Facing() const { return _bossController->IsFaceRight() ? -1.0f : 1.0f; }

bool BossLandScanSkill::DoScan() const {
    return _player &&
           Util::ScanTool::DoScan(_player->Object(), lightTrans->Position(), lightTrans->Right() * Facing(),
                                  weaponRange, weaponAngle, detectMask, obstacleMask);
}

// Asked only to begin an exam. After that DoScan alone decides, so being hidden or not attackable
// does not by itself break the exam off.
bool BossLandScanSkill::SeesHero() {
    return _player->beAttackable() && !AIBlackBoard::IsPlayerHidden && DoScan();
}

void BossLandScanSkill::FollowHero() {
    if (_player) lightTrans->SetRight((_player->Position() - lightTrans->Position()) * Facing());
}

// The shot

Routine BossLandScanSkill::ExamineAndShoot() {
    _isInShooting = true;
    m_Fade.Stop();
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::bossSmallLaser);
    // Kept for the case that he gets away, since a light that stands still has no sweep to turn it
    // back.
    const Vector3 before = lightTrans->Right();
    FollowHero();
    float time = 0;
    // With an exam time of 0 the loop is skipped, nothing is divided by it, and the shot follows
    // at once.
    while (time < _examTime && DoScan()) {
        time += Clock::FrameTime();
        SetLightColour(
            Lerp(GetLightColor(AiLight::Alerted), GetLightColor(AiLight::Spotted), time / _examTime));
        co_await EndOfFrame();
    }
    // The loop ends by time or by losing him, and the time decides which it was. Once it is full
    // he is shot at, even if he has just slipped out of view.
    if (time >= _examTime) {
        co_await Shoot();
        co_return;
    }
    _isInShooting = false;
    SetLightColour(GetLightColor(AiLight::Alerted));
    lightTrans->SetRight(before);
}

Routine BossLandScanSkill::Shoot() {
    SetLightColour(GetLightColor(AiLight::Spotted));
    m_Bullet = Instantiate(*bulletTemplate, lightTrans->Position());
    if (fireEffect) fireEffect->SetActive(true);
    // Ends on a hit, or when he or the bullet is gone. The distance is measured before each move,
    // so a bullet that starts close enough hits without flying.
    while (_player && m_Bullet) {
        Transform& bullet = m_Bullet->GetTransform();
        if (Vector2(_player->Position() - bullet.Position()).LengthSquared() <= kBulletHitDistSqr) break;
        const Vector3 aim =
            _player->Position() + kBulletAim; // near enough for a hit, so it never swings past
        bullet.LookAt(aim);
        bullet.SetPosition(MoveTowards(bullet.Position(), aim, bulletSpeed * Clock::FrameTime()));
        co_await EndOfFrame();
    }
    // Has to be read before RemoveBullet, which empties m_Bullet.
    const bool isHit = _player && m_Bullet;
    RemoveBullet();
    _isActive = false;
    Answer(isHit); // first, since his death withdraws the scan
    if (!isHit) co_return;
    Instantiate(*impactTemplate, _player->Position());
    _player->Die(DieType::Punctured);
}

void BossLandScanSkill::RemoveBullet() {
    // The member is emptied before the bullet is destroyed, so a second call finds nothing to
    // destroy.
    if (const Ref<SceneObject> bullet = std::exchange(m_Bullet, nullptr)) Destroy(*bullet);
    if (fireEffect) fireEffect->SetActive(false);
}

// The light

void BossLandScanSkill::TurnOnScanLight() {
    Util::AudioTool::Instance().PlayLightOnSound(Object(), kLightOnSound);
    scanlight->Object().SetActive(true);
    // Two fades at once would both set the colour. ExamineAndShoot stops the fade for the same
    // reason.
    m_Fade.Stop();
    m_Fade = StartRoutine(FadeToAlerted());
}

void BossLandScanSkill::TurnOffScanLight() { scanlight->Object().SetActive(false); }

Routine BossLandScanSkill::FadeToAlerted() {
    for (float time = 0; time < kLightFadeTime; time += Clock::FrameTime()) {
        SetLightColour(
            Lerp(GetLightColor(AiLight::Normarl), GetLightColor(AiLight::Alerted), time / kLightFadeTime));
        co_await NextFrame();
    }
    // The loop stops short of a full part, so the exact colour is set here.
    SetLightColour(GetLightColor(AiLight::Alerted));
}

void BossLandScanSkill::SetLightColour(Colour colour) {
    scanlight->SetColour(colour);
    if (const Ref<LightBeam> beam = scanlight->GetBelow<LightBeam>(true)) beam->SetColour(colour);
}

} // namespace game
