/*
 * Four independent movers: one shuttles between two points, one goes a point further for each
 * visit of the player, one cycles through heights, and one sends a group of things along a line in
 * bursts. The shuttle and the triggered platform advance in the frame, the rail platform through a
 * tween and the stream in the physics step. Each keeps its own target and progress, and the two
 * with looping travel sounds also stop those when they are destroyed.
 */
#include "engine/base/Maths.h"
#include "engine/message/Messages.h"
#include "engine/physics/Collider.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/run/Tween.h"
#include "engine/type/Fields.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/maths/MathTool.h"
#include "game/foundation/objects/ObjectTool.h"
#include "game/foundation/time/PendingCall.h"
#include "game/frame/audio/AudioTool.h"
#include "game/mechanisms/platforms/Carriage.h"

namespace game {

// Goes to and fro between two points for ever, with a rest at each.
class AutoMovePlatform final : public Component, public IResetable {
    COMPONENT(AutoMovePlatform, Component)
public:
    void NextRound() {
        _isMoving = false;
        Post(Util::ObjectAudioType::susPlatformMove, false);
        Post(Util::ObjectAudioType::susPlatformStop, true);
        // The indices change only after the rest, so until then curPointIndex is the point at
        // which it stands.
        _waitTp.Start(waitTime, {*this, [this] {
                                     std::swap(curPointIndex, toPointIndex);
                                     SetOff();
                                 }});
    }
    // Point 0 becomes both its place and its goal. If it was under way, the next frame finds it
    // arrived and begins a rest; if it was resting, the running wait swaps the indices. Either way
    // it leaves for point 1 next.
    void ResetState() override {
        curPointIndex = 0;
        toPointIndex = 1;
        Platform().PutAt(movePoints.at(0));
    }
    void CheckFields(ContentReader& reader) const {
        if (movePoints.size() < 2) reader.Error("it goes between two movePoints");
    }

protected:
    // The first ride goes to point 0, from wherever the platform was placed.
    void OnStart() override { SetOff(); }
    void OnFrame() override {
        if (!_isMoving) return;
        const Vector3 target = movePoints.at(curPointIndex);
        Platform().TravelTo(
            Util::MathTool::toLine(Platform().Place(), target, moveSpeed * Clock::FrameTime()));
        // The exact comparison needs toLine to end on the target itself; a place merely close to
        // it would never end the ride.
        if (Platform().Place() == target) NextRound();
    }
    void OnDestroyed() override { Post(Util::ObjectAudioType::susPlatformMove, false); }

private:
    void SetOff() {
        _isMoving = true;
        Post(Util::ObjectAudioType::susPlatformStart, true);
        Post(Util::ObjectAudioType::susPlatformMove, true);
    }
    void Post(Util::ObjectAudioType sound, bool isPlay) const {
        Util::AudioTool::Instance().PostSound(Object(), sound, isPlay);
    }
    Carriage Platform() const { return {platformRoot, isLocalMove}; }

    Ref<SceneObject> platformRoot;
    std::vector<Vector3> movePoints;
    float moveSpeed = 3, waitTime = 3; // units a second; s
    bool isLocalMove = false;

    int curPointIndex = 0, toPointIndex = 1; // where it heads, and the other end
    bool _isMoving = false;
    PendingCall _waitTp;
};

COMPONENT_FIELDS(AutoMovePlatform) {
    FIELD(platformRoot, "platformRoot");
    FIELD(movePoints, "movePoints");
    FIELD(moveSpeed, "moveSpeed");
    FIELD(isLocalMove, "isLocalMove");
    FIELD(waitTime, "waitTime");
}

// Goes on by one point each time the player comes in. The global "MSG_ACTIVATE" with its id allows that.
class AutoTriggerPlatform final : public Component {
    COMPONENT(AutoTriggerPlatform, Component)
public:
    void DoActive(int targetId, bool isActive) {
        // The message reaches all who listen for it, so the id picks the platform that is meant.
        if (targetId == id) hasActive = isActive;
    }
    void CheckFields(ContentReader& reader) const {
        if (movePoints.size() < 2) reader.Error("it needs two movePoints or more");
    }

protected:
    void OnStart() override { Messages::Add("MSG_ACTIVATE", Bind<&AutoTriggerPlatform::DoActive>(*this)); }
    void OnTriggerEnter(Collider& other) override {
        // An entry during a ride, or while it isn't allowed, is not remembered: the player has to
        // come in again.
        if (_isMoving || !hasActive || !Util::ExtendTool::IsPlayer(other)) return;
        // With three points the goals are 1, 2 and then 2 again. At the last point a further entry
        // runs through the whole time without moving it.
        toPointIndex = std::min(toPointIndex + 1, int(movePoints.size()) - 1);
        _takeTime = 0;
        _isMoving = true;
    }
    void OnFrame() override {
        // _takeTime counts the delay too, and only while a ride is on, because the first condition
        // ends the line before the addition.
        if (!_isMoving || (_takeTime += Clock::FrameTime()) <= startDelay) return;
        // With a delay of 2 and a duration of 10, 7 seconds after the entry the share is 0.5.
        const float share = (_takeTime - startDelay) / moveDuration;
        platformRoot->GetTransform().SetPosition(
            Lerp(movePoints.at(curPointIndex), movePoints.at(toPointIndex), share));
        if (share < 1) return;
        _isMoving = false;
        // The start of the ride has to stay fixed until the end, as each place is reckoned from it
        // and not from the last place.
        curPointIndex = toPointIndex;
    }

private:
    int id = 0;
    Ref<SceneObject> platformRoot;
    std::vector<Vector3> movePoints;         // in the world
    float moveDuration = 10, startDelay = 2; // s
    bool hasActive = false;

    int curPointIndex = 0, toPointIndex = 0;
    bool _isMoving = false;
    float _takeTime = 0;
};

COMPONENT_FIELDS(AutoTriggerPlatform) {
    FIELD(id, "id");
    FIELD(platformRoot, "platformRoot");
    FIELD(movePoints, "movePoints");
    FIELD(moveDuration, "moveDuration");
    FIELD(hasActive, "hasActive");
    FIELD(startDelay, "startDelay");
}

// Each SwitchMove sends it to its next height, and from the last one to the first.
class RailPlatform final : public Component, public IResetable {
    COMPONENT(RailPlatform, Component)
public:
    void SwitchMove() { DoMove(); }
    void DoMove() {
        // Ends a tween that is still running, so that two don't pull at the height; the new one
        // sets out from where the platform is.
        Halt();
        _toPointIndex = (_toPointIndex + 1) % int(moveYs.size());
        const float height = moveYs[_toPointIndex];
        // The way is measured in lengths of the first stretch, which keeps the pace even. With
        // heights 6, 2 and 0, the way from 2 to 0 is 0.5 and that from 0 back to 6 is 1.5. Equal
        // first heights would divide by zero, which CheckFields reports.
        const float lengths = std::abs((GetTransform().LocalPosition().y - height) / (moveYs[0] - moveYs[1]));
        Post(Util::ObjectAudioType::railPlatformMove, true);
        _tween = Tween::MoveLocal(GetTransform(), &Vector3::y, height,
                                  lengths * (_toPointIndex > 0 ? downDuration : upDuration))
                     .SetEase(easeType)
                     .InStep()
                     .OnEnd(Bind<&RailPlatform::Arrive>(*this));
    }
    void ResetState() override {
        Halt();
        const Vector3 place = GetTransform().LocalPosition();
        // Only the height is reset; x and z stay as they are. With index 0 the next SwitchMove
        // leads to the second height.
        Carriage(Object(), true).PutAt({place.x, moveYs.at(0), place.z});
        _toPointIndex = 0;
    }
    void CheckFields(ContentReader& reader) const {
        if (moveYs.size() < 2 || moveYs[0] == moveYs[1])
            reader.Error("moveYs has to begin with two different heights");
    }

protected:
    void OnDestroyed() override { Halt(); }

private:
    void Arrive() {
        Post(Util::ObjectAudioType::railPlatformArrive, true);
        // The tween is over by now; this is for the travel sound, which would go on otherwise.
        Halt();
    }
    void Halt() {
        _tween.Kill();
        Post(Util::ObjectAudioType::railPlatformMove, false);
    }
    void Post(Util::ObjectAudioType sound, bool isPlay) const {
        // The sound comes from audPos if there is one, otherwise from the platform.
        Util::AudioTool::Instance().PostSound(audPos ? *audPos : Object(), sound, isPlay);
    }

    std::vector<float> moveYs;
    float downDuration = 0, upDuration = 0; // s for the way between the first two: onwards, and back
    Ease easeType = Ease::Linear;
    Ref<SceneObject> audPos;

    int _toPointIndex = 0;
    Tween _tween;
};

COMPONENT_FIELDS(RailPlatform) {
    FIELD(moveYs, "moveYs");
    FIELD(downDuration, "downDuration");
    FIELD(upDuration, "upDuration");
    FIELD(easeType, "easeType");
    FIELD(audPos, "audPos");
    CALL(SwitchMove);
    CALL(DoMove);
}

// Things stream from one point to another in bursts, and begin again there.
class StreamlineMove final : public Component {
    COMPONENT(StreamlineMove, Component)
public:
    void TurnOn() { _isStart = true; }
    void TurnOff() { _isStart = false; }

protected:
    void OnCreated() override { _isStart = autoStart; }
    void OnStep() override {
        // While it is off, the clock and the phase stand still too, so a burst that was cut short
        // goes on for its remaining time.
        if (!_isStart) return;
        for (const Ref<Transform>& item : transforms)
            if (item && _isRunning) Advance(*item);
        // One clock serves both phases. _isRunning begins as false, so the first burst comes after
        // a waitInterval. With 2 seconds of moving and 1 of waiting, a round takes about 3.
        if ((m_Time += Clock::StepTime()) <= (_isRunning ? moveDuration : waitInterval)) return;
        m_Time = 0;
        _isRunning = !_isRunning;
    }

private:
    void Advance(Transform& item) const {
        constexpr float kAtEndSquared = 0.01f;
        // The limit is a squared distance, so 0.01 means within 0.1 of the end; z is left out. The
        // check comes before the move, so a thing that arrives stays there until the next step of
        // a burst.
        if (Vector2(item.LocalPosition() - endPoint).LengthSquared() >= kAtEndSquared)
            return item.SetLocalPosition(
                Util::MathTool::toLine(item.LocalPosition(), endPoint, speed * Clock::StepTime()));
        Carriage(item.Object(), true).PutAt(startPoint);
        // The body on the other end of a hinge goes to the start as well, or the joint would be
        // stretched over the whole way.
        if (const Ref<HingeJoint> joint = item.GetBelow<HingeJoint>(); joint && joint->ConnectedBody())
            joint->ConnectedBody()->GetTransform().SetLocalPosition(startPoint);
    }

    Vector3 startPoint, endPoint;
    float speed = 0;
    std::vector<Ref<Transform>> transforms;
    float moveDuration = 0, waitInterval = 0; // s
    bool autoStart = false;

    bool _isStart = false, _isRunning = false;
    float m_Time = 0; // s of this burst or pause
};

COMPONENT_FIELDS(StreamlineMove) {
    FIELD(startPoint, "startPoint");
    FIELD(endPoint, "endPoint");
    FIELD(speed, "speed");
    FIELD(transforms, "transforms");
    FIELD(moveDuration, "moveDuration");
    FIELD(waitInterval, "waitInterval");
    FIELD(autoStart, "autoStart");
    CALL(TurnOn);
    CALL(TurnOff);
}

} // namespace game
