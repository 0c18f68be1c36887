/*
 * Carries the robot in a swinging pod and lets the player rock it with the stick. PutPlayerIn
 * takes him captive as a child of the pod and starts Wake, which after a delay sets _playerActive;
 * from then on OnStep turns the stick into pushes and plays the creaking. PutPlayerOut and the
 * robot's death both end in Detach, which clears _player, and nearly everything else depends on
 * that reference being set.
 */
#include "game/interactives/items/PlayerBirthCabin.h"

#include "engine/message/Messages.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/run/Tween.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/motor/CharacterGraphics.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/audio/AudioTool.h"
#include "game/skills/attacks/Captive.h"

namespace game {

constexpr int kHangingPodLayer = 13, kReleasedPodLayer = 15;
constexpr float kPodWakingTime = 1, kRightingTime = 1; // s
constexpr float kPodDeadZone = 0.5f;
constexpr float kCreakingSpeed = 0.01f; // degrees a second

Ref<PlayerBirthCabin> PlayerBirthCabin::_instance;

COMPONENT_FIELDS(PlayerBirthCabin) {
    FIELD(playerPos, "playerPos");
    FIELD(initPos, "initPos");
    FIELD(LForce, "LForce");
    FIELD(RForce, "RForce");
    FIELD(pressTime, "pressTime");
    CALL(InTest);
    CALL(OutTest);
    CALL(ResetTest);
}

void PlayerBirthCabin::OnCreated() {
    _instance = *this;
    _r2d = Get<RigidBody>();
    Messages::Add("MSG_PLAYER_DIE", Bind<&PlayerBirthCabin::OnPlayerDie>(*this));
}

void PlayerBirthCabin::PutPlayerIn(float activeTime) {
    _player = Robot();
    if (!_player) return;
    Captive::Wrest(*_player);
    _player->m_StateManager->SwitchState(StateType::PlayerInBirthCabin);
    _player->SetParent(GetTransform());
    _player->GetTransform().SetLocalPosition(playerPos);
    _player->GetTransform().SetLocalRotation({});
    StartRoutine(Wake(activeTime));
}

Routine PlayerBirthCabin::Wake(float activeTime) {
    co_await Seconds(activeTime);
    Messages::Send("MSG_PlAYER_IN_CABIN_ACTIVE");
    co_await Seconds(kPodWakingTime);
    _playerActive = true;
}

// The released layer stays on the pod until ResetState hangs it up again.
void PlayerBirthCabin::PutPlayerOut() {
    if (!_player) return;
    Object().SetLayer(kReleasedPodLayer);
    _player->m_StateManager->SwitchState(StateType::FallDown);
    if (const Ref<CharacterGraphics> graphics = _player->m_CharacterGraphics())
        Tween::Rotate(graphics->GetTransform(), Quaternion::Euler(0, 1, 0), kRightingTime);
    Detach();
}

// _player is emptied first, so OnStep finds nobody to rock for. It must be set on entry, as both
// callers check. The motor is teleported to where he already is, because the pod and not the motor
// has moved him, and the high fall is reset so that the ride does not count as one.
void PlayerBirthCabin::Detach() {
    const Ref<CharacterController> robot = std::exchange(_player, nullptr);
    robot->SetParent({});
    robot->m_Motor2D->Teleport(robot->Position());
    robot->GetTransform().SetUp(Vector3::Up);
    robot->m_Motor2D->ResetHighFalling();
}

// Else he would swing with it at the checkpoint, and go with its room.
void PlayerBirthCabin::OnPlayerDie(bool isDead) {
    if (isDead && _player) Detach();
}

void PlayerBirthCabin::OnStep() {
    if (!_player || !_playerActive) return PlaySound(false);
    Rock(InputModule::InputMgr::Instance().GetAxis(InputModule::InputAxisType::Move).x);
    PlaySound(!_isMuted && std::abs(_r2d->AngularVelocity()) > kCreakingSpeed);
}

// A push lasts until pressTime is used up; only letting go or changing direction starts the time
// anew, so holding the stick cannot drive the pod for ever. With the stick at 0.8 the direction is
// -1 and the force -LForce; at 0.4 it is inside the dead zone and nothing pushes.
void PlayerBirthCabin::Rock(float stick) {
    const int direction = std::abs(stick) > kPodDeadZone ? -int(Sign(stick)) : 0;
    if (std::exchange(_preDir, direction) != direction) _pressedTime = 0;
    if (direction == 0 || (_pressedTime += Clock::StepTime()) >= pressTime) return;
    const float force = direction < 0 ? -LForce : RForce;
    _r2d->AddForce(Vector2(GetTransform().Right()) * (force * Clock::StepTime()));
}

// Posts only when the state changes, so OnStep may call it at every step without starting the loop
// again.
void PlayerBirthCabin::PlaySound(bool isPlay) {
    if (std::exchange(_isPlayingSound, isPlay) != isPlay)
        Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::cabinRotateLoop, isPlay);
}

void PlayerBirthCabin::MuteSound() {
    _isMuted = true;
    PlaySound(false);
}

// Stopping the routines keeps a pending Wake from activating the player after the reset. Muting is
// left as it is.
void PlayerBirthCabin::ResetState() {
    StopAllRoutines();
    Object().SetLayer(kHangingPodLayer);
    GetTransform().SetRotation({});
    GetTransform().SetPosition(initPos->Position());
    _r2d->SetVelocity({});
    _r2d->SetAngularVelocity(0);
    _playerActive = false;
}

void PlayerBirthCabin::ResetTest() {
    ResetState();
    _isMuted = false;
}

} // namespace game
