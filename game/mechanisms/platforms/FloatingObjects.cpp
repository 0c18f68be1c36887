/*
 * Holds two movers that MSG_ACTIVATE switches on. The first is moved by tweens alone: a glide to
 * its end point and an endless bob, of which one is killed before the other starts. The second is
 * moved in steps to a point and from there on pushed as a dynamic body, and it throws the player
 * who touches it. Its two flags tell whether it is switched on and whether it has already become
 * such a body; ResetState clears both and puts it back at its start.
 */
#include "engine/message/Messages.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/run/Tween.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterController.h"
#include "game/characters/CharacterData.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/objects/ObjectTool.h"
#include "game/foundation/time/SlowMotion.h"
#include "game/frame/areas/SimpleTriggerBase.h"
#include "game/interactives/areas/EffectArea.h"
#include "game/mechanisms/environment/Knockback.h"

namespace game {

// Bobs up and down. Switched on, or when the player comes, it glides to another place.
class FloatObject final : public SimpleTriggerBase {
    COMPONENT(FloatObject, SimpleTriggerBase)
public:
    // Switched off, it stops where it is and does not go back.
    void EventHandler(bool isActive) { isActive ? DoMove() : Freeze(); }
    void DoMove() {
        // A bob that went on during the glide would move the same object.
        Freeze();
        m_tween = Tween::Move(*Obj, EndPos->Position(), MoveDuration).SetEase(EaseType);
        if (!StopFloat) m_tween.OnEnd(Bind<&FloatObject::StartFloat>(*this));
    }
    void StartFloat() {
        // Read anew at each start, so that after a glide it bobs from the new height. With low at
        // 2 and Yinterval 0.5 it rises to 2.5, waits, sinks to 2, waits, and begins again.
        const float low = Obj->LocalPosition().y;
        const auto to = [this](float y) { return Tween::MoveLocal(*Obj, &Vector3::y, y, FloatDuration); };
        // StartFloat can also be called by itself, while an earlier bob is still running.
        m_seq.Kill();
        m_seq = Tween::Sequence(
                    {to(low + Yinterval), Tween::Hold(WaitInterval), to(low), Tween::Hold(WaitInterval)})
                    .Loop(Tween::kEndless);
    }

protected:
    void OnStart() override {
        if (AutoFloat) StartFloat();
        Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&FloatObject::EventHandler>(*this));
    }
    // The bob has no end of its own, and Obj may be another object that outlives this one.
    void OnDestroyed() override { Freeze(); }
    void EnterTriggerAct(Collider&) override {
        if (IsTrigger) DoMove();
    }

private:
    void Freeze() const {
        m_tween.Kill();
        m_seq.Kill();
    }

    Ref<Transform> Obj, EndPos;
    float Yinterval = 0;                                         // the height of a bob
    float FloatDuration = 0, WaitInterval = 0, MoveDuration = 0; // s: up or down, at either end, of the glide
    Ease EaseType = Ease::Linear;
    bool AutoFloat = false, IsTrigger = false, StopFloat = false;
    Tween m_tween, m_seq;
};

COMPONENT_FIELDS(FloatObject) {
    FIELD(Obj, "Obj");
    FIELD(EndPos, "EndPos");
    FIELD(Yinterval, "Yinterval");
    FIELD(FloatDuration, "FloatDuration");
    FIELD(WaitInterval, "WaitInterval");
    FIELD(MoveDuration, "MoveDuration");
    FIELD(EaseType, "EaseType");
    FIELD(AutoFloat, "AutoFloat");
    FIELD(IsTrigger, "IsTrigger");
    FIELD(StopFloat, "StopFloat");
    CALL(DoMove);
    CALL(StartFloat);
}

// Switched on, it flies to a point and is driven on from there as a body. It throws the player whom it hits.
class FlyingObject final : public EffectArea<CharacterController>, public IResetable {
    COMPONENT(FlyingObject, Component)
public:
    // A message with false does not stop it; the flag stays set until ResetState.
    void EventHandler(bool isActive) { _isActive |= isActive; }
    void ActiveObject();
    void ResetState() override;

protected:
    void OnCreated() override { _r2d = Get<RigidBody>(); }
    void OnStart() override;
    void OnStep() override;
    void OnFrame() override;
    void OnDisabled() override;
    Ref<CharacterController> VisitorOf(Collider& other) const override;
    void Enter(CharacterController& player) override;

private:
    void StopDead() const;

    Ref<Transform> initPos, moveToPos;
    float moveSpeed = 5;
    Vector2 initForce, effectVelocity; // on itself; for the player
    float availableRangle = 50;        // from its start

    Ref<RigidBody> _r2d;
    bool _isActive = false, _hasActiveObj = false;
    float _t = 0; // s since it last looked how far it is
    Knockback m_Knockback;
};

COMPONENT_FIELDS(FlyingObject) {
    FIELD(initPos, "initPos");
    FIELD(moveToPos, "moveToPos");
    FIELD(moveSpeed, "moveSpeed");
    FIELD(initForce, "initForce");
    FIELD(effectVelocity, "effectVelocity");
    FIELD(availableRangle, "availableRangle");
}

void FlyingObject::OnStart() {
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&FlyingObject::EventHandler>(*this));
    GetTransform().SetPosition(initPos->Position());
}

void FlyingObject::OnStep() {
    constexpr float kArrival = 0.2f;
    // Comes before the test of _isActive, because Enter throws the player whether or not the
    // object is switched on.
    m_Knockback.Watch();
    if (!_isActive) return;
    const Vector3 place = GetTransform().Position(), target = moveToPos->Position();
    // Once it has arrived, the flag keeps it on this branch even when the body has left the point.
    // The force is thus applied anew in each step, and not as a single push.
    if (_hasActiveObj || Distance(place, target) <= kArrival) return ActiveObject();
    // At a moveSpeed of 5, a step of 0.02 s that is not slowed covers 0.1 units. MoveTowards does
    // not pass the target.
    GetTransform().SetPosition(MoveTowards(place, target, moveSpeed * SlowedStepTime()));
}

void FlyingObject::ActiveObject() {
    _r2d->SetType(BodyType::Dynamic);
    _r2d->SetSimulated(true);
    _r2d->AddForce(initForce);
    _hasActiveObj = true;
}

void FlyingObject::OnFrame() {
    if (!_isActive) return;
    // The distance is measured about once a second: frames add up their time until _t reaches 1,
    // and the next frame measures and starts again from 0.
    if (_t < 1) {
        _t += Clock::FrameTime();
        return;
    }
    _t = 0;
    if (Vector2(GetTransform().Position() - initPos->Position()).Length() >= availableRangle) StopDead();
}

void FlyingObject::StopDead() const {
    // No velocity of this flight may be left over when ActiveObject simulates the body again.
    _r2d->SetVelocity({});
    _r2d->SetType(BodyType::Kinematic);
    _r2d->SetSimulated(false);
}

void FlyingObject::ResetState() {
    StopDead();
    m_Knockback.Free();
    // With _hasActiveObj still set, the next switching on would skip the flight and push the body
    // right from its start.
    _hasActiveObj = _isActive = false;
    GetTransform().SetPosition(initPos->Position());
}

// Enter makes no check of its own and throws whoever it is given, so the choice of the player
// falls here.
Ref<CharacterController> FlyingObject::VisitorOf(Collider& other) const { return PlayerIn(other); }

void FlyingObject::Enter(CharacterController& player) { m_Knockback.Throw(player, effectVelocity); }

void FlyingObject::OnDisabled() {
    EffectArea::OnDisabled();
    // Watch is called from OnStep, so a throw still under way is let go here and not left to later
    // steps.
    m_Knockback.Free();
}

} // namespace game
