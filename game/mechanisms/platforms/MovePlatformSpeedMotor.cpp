/*
 * Drives a carrier that gathers speed, cruises and brakes between way points, pushed or held by
 * wind. Drive sets the speed by _state, and Travel turns it into a step and handles the arrival.
 * When it needs a rider, StartMove waits until OnFrame finds one aboard, and Drive turns the
 * carrier round if the hero is left behind. StandAt puts it to rest at a way point for a reset, a
 * return and a restored checkpoint alike. The components at the end change its speed or its
 * response to wind from outside.
 */
#include "game/mechanisms/platforms/MovePlatformSpeedMotor.h"

#include "engine/message/Messages.h"
#include "engine/physics/TouchEvents.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/maths/MathTool.h"
#include "game/frame/GlobalData.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/interactives/areas/EffectArea.h"

namespace game {

constexpr float kCarrierCrawl = 0.2f;                             // units a second: it is never slower
constexpr float kCarrierArrival = 0.1f;                           // from a way point
constexpr float kCarrierEdge = 0.25f;                             // beside it, where he still stands on it
constexpr float kCarrierCameraDelay = 2, kCarrierResumeDelay = 3; // s

COMPONENT_FIELDS(MovePlatformSpeedMotor) {
    FIELD(platformRoot, "platformRoot");
    FIELD(movePoints, "movePoints");
    FIELD(waitTime, "waitTime");
    FIELD(isLoop, "isLoop");
    FIELD(isAutoStart, "isAutoStart");
    FIELD(speed, "speed");
    FIELD(needKeepingSpeed, "needKeepingSpeed");
    FIELD(keepingSpeed, "keepingSpeed");
    FIELD(keepSpeedAcc, "keepSpeedAcc");
    FIELD(isLocalMove, "isLocalMove");
    FIELD(NeedsRider, "NeedsRider");
    FIELD(OnReturn, "OnReturn");
    FIELD(DestroyCkp, "DestroyCkp");
    FIELD(Send, "Send");
    FIELD(windEffectFactor, "windEffectFactor");
    FIELD(SaveDelta, "SaveDelta");
    FIELD(IsBroken, "IsBroken");
    FIELD(SpeedAreaInfluence, "SpeedAreaInfluence");
    FIELD(InitHide, "InitHide");
    FIELD(EndHide, "EndHide");
    CALL(DoAction);
    CALL(StartMove);
    CALL(StopMove);
}

void MovePlatformSpeedMotor::CheckFields(ContentReader& reader) const {
    if (movePoints.size() < 2) reader.Error("a carrier needs two movePoints or more");
    if (keepSpeedAcc <= 0) reader.Error("keepSpeedAcc has to be more than 0");
}

void MovePlatformSpeedMotor::OnCreated() {
    Messages::Add("MSG_MASK_SHOWN", Bind<&MovePlatformSpeedMotor::CkpDestroy>(*this));
}

void MovePlatformSpeedMotor::OnEnabled() {
    // Every enabling moves the target on by one, up to the last point. StandAt allows for this
    // when the object is inactive.
    toPointIndex = std::min(toPointIndex + 1, LastPoint());
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&MovePlatformSpeedMotor::DoAction>(*this));
    if (isAutoStart) StartSoon();
    // Braking distance v * v / (2 * a): from 6 units a second with a keepSpeedAcc of 3 it is 36 /
    // 6 = 6 units.
    _stopDist = keepingSpeed * keepingSpeed / (2 * keepSpeedAcc);
}

void MovePlatformSpeedMotor::OnDisabled() {
    Messages::RemoveFrom(*this, "MSG_ACTIVATE", Bind<&MovePlatformSpeedMotor::DoAction>(*this));
    PlayTravelSound(false);
}

void MovePlatformSpeedMotor::OnDestroyed() {
    if (m_HasCamera) GiveCameraBack();
}

// Starting and stopping

void MovePlatformSpeedMotor::DoAction(bool isActive) {
    if (!isActive) return StopMove(false);
    _hasStarted ? StartMove() : StartSoon();
}

void MovePlatformSpeedMotor::StartSoon() {
    m_HadRider |= bool(Rider());
    if (!_startTp.IsPending()) _startTp.Start(waitTime, Bind<&MovePlatformSpeedMotor::StartMove>(*this));
}

void MovePlatformSpeedMotor::StartMove() {
    // Halt clears m_HadRider, so it is copied first. It tells a rider who got off during the delay
    // from one who was never there.
    const bool hadRider = m_HadRider;
    Halt();
    m_AwaitsRider = NeedsRider && !Rider();
    if (m_AwaitsRider) {
        if (!_hasStarted && hadRider) OnReturn.Invoke(); // he got off before it left
        return;
    }
    _state = MoveState::Start;
    _isMoving = _hasStarted = true;
    if (!IsActive()) return;
    PlayTravelSound(true);
    m_TakeCamera.Start(kCarrierCameraDelay, {*this, [this] { m_TakesCamera = true; }});
}

void MovePlatformSpeedMotor::Halt() {
    // Speed, _state and the way points are left as they are, so a later StartMove accelerates from
    // the speed it had.
    _isMoving = m_AwaitsRider = m_HadRider = false;
    for (PendingCall* const call : {&_startTp, &m_NextLeg, &m_TakeCamera}) call->Cancel();
}

void MovePlatformSpeedMotor::StopMove(bool isDestruct) {
    Halt();
    if (!IsActive()) return;
    if (EndHide) return Object().SetActive(false);
    GiveCameraBack();
    PlayTravelSound(false);
    if (!isDestruct) Util::AudioTool::Instance().PostSound(Object(), Util::CarrierAudioType::trainArrive);
}

void MovePlatformSpeedMotor::StopMoveAndResume() {
    _isMoving = false;
    m_NextLeg.Cancel();
    _startTp.Start(kCarrierResumeDelay, Bind<&MovePlatformSpeedMotor::StartMove>(*this));
}

void MovePlatformSpeedMotor::SwitchToBroken() {
    // The sound is stopped before the flag changes, because PlayTrainMoveSound is given IsBroken
    // and has to stop the kind that it started.
    PlayTravelSound(false);
    IsBroken = true;
}

void MovePlatformSpeedMotor::SwitchToIntact() {
    PlayTravelSound(false);
    IsBroken = false;
}

void MovePlatformSpeedMotor::GiveCameraBack() {
    m_TakesCamera = m_HasCamera = false;
    GameCameraManager::Instance().SwitchCameraToPlayer();
}

void MovePlatformSpeedMotor::PlayTravelSound(bool isPlay) {
    if (std::exchange(m_IsHeard, isPlay) != isPlay)
        Util::AudioTool::Instance().PlayTrainMoveSound(Object(), isPlay, IsBroken);
}

// Its rider

bool MovePlatformSpeedMotor::IsAboard(const CharacterController& character) const {
    const Vector2 feet(character.GetTransform().Position());
    return std::ranges::any_of(platformRoot->GetAllBelow<Collider>(), [&](const Ref<Collider>& part) {
        const Rect bounds = part->Bounds();
        // There is no upper limit: whoever is above a solid part counts as aboard, even in a jump.
        // For a part from x = 2 to 6 the feet may be between 1.75 and 6.25.
        return !part->Trigger() && feet.y > bounds.min.y && feet.x > bounds.min.x - kCarrierEdge &&
               feet.x < bounds.Max().x + kCarrierEdge;
    });
}

Ref<CharacterController> MovePlatformSpeedMotor::Rider() const {
    const Ref<CharacterController> player = Player();
    return player && IsAboard(*player) ? player : nullptr;
}

void MovePlatformSpeedMotor::OnFrame() {
    // The camera is wanted while a rider is aboard, or at any time if none is needed. FollowRider
    // flips m_HasCamera, so it may be called only when wish and state differ.
    if (m_TakesCamera && m_HasCamera != (!NeedsRider || Rider())) FollowRider();
    if (m_AwaitsRider && Rider()) {
        m_AwaitsRider = false;
        StartSoon();
    }
    Motorised::OnFrame();
}

void MovePlatformSpeedMotor::FollowRider() {
    GameCameraManager& camera = GameCameraManager::Instance();
    m_HasCamera = !m_HasCamera;
    if (!m_HasCamera) return camera.SwitchCameraToPlayer();
    camera.SwitchCameraTarget(GetTransform(), false, false, true, 0);
}

// Whoever is in the air may come down on it yet.
bool MovePlatformSpeedMotor::HasLeftHimBehind() const {
    const Ref<CharacterController> player = Robot();
    if (!NeedsRider || m_IsReturning || !player || player->IsDie()) return false;
    if (!player->m_Motor2D->IsGrounded() || IsAboard(*player)) return false;
    const Vector3 place = GetTransform().Position();
    const Vector3 ahead = movePoints.at(toPointIndex) - Vehicle().Place();
    // Negative when he is on the side away from the next point. With the carrier at x = 10 and the
    // point at 20, a hero at 7 gives -3 * 10 = -30 and it turns; one at 12 gives 20 and it goes
    // on.
    return Dot(player->GetTransform().Position() - place, ahead) < 0;
}

// It brakes first: until its speed is above 0 again it rolls on.
void MovePlatformSpeedMotor::TurnBack() {
    // Keeps HasLeftHimBehind from turning it again, and makes Travel end in BeBack instead of a
    // next leg.
    m_IsReturning = true;
    std::swap(curPointIndex, toPointIndex);
    // From 4 it becomes -4; with a keepSpeedAcc of 2, Accelerate needs 2 s to bring it to 0 and
    // then gathers speed for the way back.
    speed = -speed;
    _state = MoveState::Start;
}

void MovePlatformSpeedMotor::BeBack() {
    StandAt(toPointIndex);
    // Has to follow StandAt, whose Halt clears it.
    m_AwaitsRider = true;
    OnReturn.Invoke(); // a reset of its own among them ends the waiting
}

// On its way

void MovePlatformSpeedMotor::SetWindAreaInfo(bool, float curWindSpeed, int windDir) {
    m_WindVelocity = curWindSpeed * float(windDir);
}

void MovePlatformSpeedMotor::Drive(float dt) {
    if (!_isMoving || _state == MoveState::Null) return;
    if (HasLeftHimBehind()) TurnBack();
    // On the way back it may never reach its cruising speed, so braking depends on the present
    // speed and not on _stopDist.
    if (m_IsReturning && IsToBrake()) _state = MoveState::Stop;
    if (_state == MoveState::Start) {
        if (!Accelerate(dt)) return;
    } else if (_state == MoveState::Cruise) {
        Cruise(dt);
    } else {
        // The crawl keeps it from coming to a stand short of the way point.
        speed = std::max(speed - keepSpeedAcc * dt, kCarrierCrawl);
    }
    Travel(dt);
}

// False in the step in which it comes to its cruising speed.
bool MovePlatformSpeedMotor::Accelerate(float dt) {
    speed += keepSpeedAcc * dt;
    if (speed <= keepingSpeed) return true;
    speed = keepingSpeed;
    _state = MoveState::Cruise;
    return false;
}

void MovePlatformSpeedMotor::Cruise(float dt) {
    if (needKeepingSpeed && speed < keepingSpeed) speed = std::min(speed + keepSpeedAcc * dt, keepingSpeed);
    if (Distance(Vehicle().Place(), movePoints.at(toPointIndex)) <= _stopDist) _state = MoveState::Stop;
}

bool MovePlatformSpeedMotor::IsToBrake() const {
    const float way = Distance(Vehicle().Place(), movePoints.at(toPointIndex));
    // The square hides the sign: at -4 it would still give a distance, and the braking in Drive
    // would lift the speed to the crawl at once. Hence the test for a speed above 0.
    return speed > 0 && way <= speed * speed / (2 * keepSpeedAcc);
}

void MovePlatformSpeedMotor::Travel(float dt) {
    const Vector3 place = Vehicle().Place();
    if (speed < 0)
        return Vehicle().TravelTo(Util::MathTool::toLine(place, movePoints.at(curPointIndex), speed * dt));
    const Vector3 target = movePoints.at(toPointIndex);
    // At speed 5, a wind of -3 with a factor of 0.5 leaves 3.5. A wind of -20 would give -5, but
    // the crawl keeps it going forwards.
    const float realSpeed = std::max(speed + m_WindVelocity * windEffectFactor, kCarrierCrawl);
    // Depth is left out of the distance, and the carrier stays where it is within the 0.1, without
    // being put on the point.
    if (Vector2(target - place).Length() >= kCarrierArrival)
        return Vehicle().TravelTo(Util::MathTool::toLine(place, target, realSpeed * dt));
    Send.Send_ACTIVATE(false);
    speed = 0;
    _isMoving = false;
    if (m_IsReturning) return BeBack();
    if (isLoop || toPointIndex < LastPoint())
        m_NextLeg.Start(waitTime, Bind<&MovePlatformSpeedMotor::StartLeg>(*this));
}

void MovePlatformSpeedMotor::StartLeg() {
    _isMoving = true;
    curPointIndex = toPointIndex;
    toPointIndex = toPointIndex < LastPoint() ? toPointIndex + 1 : 0;
}

// Checkpoints

void MovePlatformSpeedMotor::StandAt(int point) {
    Halt();
    _state = MoveState::Null;
    _hasStarted = m_IsReturning = false;
    speed = 0;
    // A saved step may lie outside the path: with five points, step 7 and a SaveDelta of 2 give 5,
    // which becomes 4.
    curPointIndex = std::clamp(point, 0, LastPoint());
    toPointIndex = IsActive() ? std::min(curPointIndex + 1, LastPoint()) : curPointIndex; // showing it adds 1
    Vehicle().PutAt(movePoints.at(curPointIndex));
}

void MovePlatformSpeedMotor::ResetState() {
    PlayTravelSound(false);
    GiveCameraBack();
    // Hidden before StandAt, which then leaves the target at point 0 for OnEnabled to move on to
    // 1. The other way round, showing it would make the target 2 on a longer path.
    if (InitHide) Object().SetActive(false);
    StandAt(0);
}

void MovePlatformSpeedMotor::RestoreToSavedStatus(int _lastStep) {
    isAutoStart = false;
    StandAt(_lastStep - SaveDelta);
}

void MovePlatformSpeedMotor::CkpDestroy() {
    // With a DestroyCkp of 0 or less the carrier is kept at every checkpoint.
    if (DestroyCkp <= 0 || DestroyCkp != Util::GlobalData().CurCheckPoint) return;
    Halt();
    GiveCameraBack();
    Destroy(Object());
}

// Zones that change its speed

// In it a carrier keeps the speed that it has; after it, it gathers speed again.
class MovePlatformSpeedArea final : public EffectArea<MovePlatformSpeedMotor> {
    COMPONENT(MovePlatformSpeedArea, Component)
protected:
    void Enter(MovePlatformSpeedMotor& motor) override { Set(motor, false, areaSpeed); }
    void Leave(MovePlatformSpeedMotor& motor) override { Set(motor, true, originalSpeed); }

private:
    static void Set(MovePlatformSpeedMotor& motor, bool keepsUp, float speed) {
        if (!motor.SpeedAreaInfluence) return;
        // In Cruise the speed then stays as it is. A carrier still in Start is capped by
        // Accelerate instead: at 5, an areaSpeed of 2 brings it down to 2.
        motor.needKeepingSpeed = keepsUp;
        motor.keepingSpeed = speed;
    }

    float originalSpeed = 0, areaSpeed = 0;
};

COMPONENT_FIELDS(MovePlatformSpeedArea) {
    FIELD(originalSpeed, "originalSpeed");
    FIELD(areaSpeed, "areaSpeed");
}

// Sets the speed of the first carrier that comes.
class MovePlatdormSpeedTrigger final : public EffectArea<MovePlatformSpeedMotor> {
    COMPONENT(MovePlatdormSpeedTrigger, Component)
protected:
    void Enter(MovePlatformSpeedMotor& motor) override {
        // Only the present speed is set; keepingSpeed stays, so a slowed carrier in Cruise with
        // needKeepingSpeed gathers speed again.
        if (!std::exchange(hasTriggered, true)) motor.speed = targetSpeed;
    }

private:
    float targetSpeed = 0;
    bool hasTriggered = false;
};
COMPONENT_FIELDS(MovePlatdormSpeedTrigger) { FIELD(targetSpeed, "targetSpeed"); }

// Once a character has been in the one trigger, a carrier that enters the other feels the wind differently.
class MovePlatformFactorChanger final : public Component {
    COMPONENT(MovePlatformFactorChanger, Component)
protected:
    void OnStart() override {
        TouchEvents::Of(PlayerTrigger->Object())
            .OnTrigger(TouchEvents::Enter, Bind<&MovePlatformFactorChanger::Arm>(*this));
        TouchEvents::Of(MovePlatformTrigger->Object())
            .OnTrigger(TouchEvents::Enter, Bind<&MovePlatformFactorChanger::Change>(*this));
    }

private:
    // Once set it stays set, whatever else enters later.
    void Arm(Collider& other) { m_IsArmed |= other.Object().Layer() == LayerMgr::Detect(); }
    void Change(Collider& other) {
        const auto motor = OwnerOn<MovePlatformSpeedMotor>(LayerMgr::SceneObject(), other);
        // Asked only when a carrier enters, so one that is already inside when the character comes
        // keeps its factor.
        if (m_IsArmed && motor) motor->ForceSetWindEffectFactor(WindEffectFactor);
    }

    Ref<Transform> PlayerTrigger, MovePlatformTrigger;
    float WindEffectFactor = 0;
    bool m_IsArmed = false;
};

COMPONENT_FIELDS(MovePlatformFactorChanger) {
    FIELD(PlayerTrigger, "PlayerTrigger");
    FIELD(MovePlatformTrigger, "MovePlatformTrigger");
    FIELD(WindEffectFactor, "WindEffectFactor");
}

} // namespace game
