/*
 * Five independent components that turn things or act on what turns; they share no state. The
 * hinged plank, the gear and the tilting ground work in the physics step, the stepwise turner
 * works in the frame, and the launcher acts only when its visitor leaves. The plank is moved by
 * forces and left to its hinge, while the others that turn set their rotation directly. Only the
 * plank and the gear return to a starting pose at a reset.
 */
#include "engine/message/Messages.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterController.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/foundation/maths/MathTool.h"
#include "game/foundation/objects/ObjectTool.h"
#include "game/interactives/areas/EffectArea.h"
#include "game/interactives/core/RobotsBody.h"

namespace game {

// A plank on a hinge that tips under the robot, and faster while he walks outwards.
class FixedRotatePlatform final : public EffectArea<CharacterController>, public IResetable {
    COMPONENT(FixedRotatePlatform, Component)
public:
    // OnCreated sets only the hinge limits, so a changed AngularDrag reaches the body when this is
    // called; the same goes for G.
    void SetAngularDrag() { chain->SetAngularDrag(AngularDrag); }
    void SetG() { chain->SetGravityScale(G); }
    void ResetState() override {
        chain->GetTransform().SetRotation({});
        // Without this the levelled plank would go on turning with the speed it had before the
        // reset.
        chain->SetAngularVelocity(0);
    }

protected:
    void OnCreated() override {
        const Ref<HingeJoint> hinge = chain ? chain->Get<HingeJoint>() : nullptr;
        if (!hinge) return;
        hinge->SetUseLimits(true);
        // The same angle to both sides: 30 lets it tip from -30 to 30 degrees.
        hinge->SetLimits({-MaxAngle, MaxAngle});
    }
    Ref<CharacterController> VisitorOf(Collider& other) const override { return PlayerIn(other); }
    void OnTriggerEnter(Collider& other) override {
        IgnoreRobotsBody(*chain);
        IgnoreBody(*chain, RobotIn(other)); // a copy would tear it off its hinge
        EffectArea::OnTriggerEnter(other);
    }
    void OnStep() override {
        for (const Ref<CharacterController>& player : m_Inside.All()) Bear(Vector2(player->Position()));
    }

private:
    // Pushes down at the player's place, so his distance counts twice: in the size of the force
    // and in its lever arm. On a plank 4 wide, at 2 from the middle, leverage is 2 / 4 * 0.5 =
    // 0.25, and AddDowForce of 80 gives 20.
    void Bear(Vector2 place) const {
        const Transform& plank = chain->GetTransform();
        const float width = box->Size().x, arm = place.x - plank.Position().x;
        const Vector2 leverage = Vector2::Down * (std::abs(arm) / width * 0.5f);
        chain->AddForceAt(leverage * AddDowForce, place);

        const float steering = InputModule::InputMgr::Instance().GetAxis(InputModule::InputAxisType::Move).x;
        // The second push needs him to stand outside the middle and steer away from it, so that
        // steering and arm have the same sign. On a level plank 4 wide the middle reaches 0.4 to
        // each side; it narrows as the plank tilts, because Right().x shrinks.
        if (std::abs(arm) <= plank.Right().x * 0.1f * width || steering * arm <= 0) return;
        // The product is positive while his side rises. At arm 2 and an angular velocity of 1.5 it
        // is 1.5, so AddDowForceup applies; at 0.5, or when his side sinks, it is AddDowForcedow.
        const bool turnsAgainstHim = chain->AngularVelocity() * Sign(arm) >= 1;
        chain->AddForceAt(leverage * (turnsAgainstHim ? AddDowForceup : AddDowForcedow), place);
    }

    Ref<BoxCollider> box;
    Ref<RigidBody> chain; // the plank
    float MaxAngle = 30;  // degrees
    float AngularDrag = 0.3f, G = 0.3f;
    float AddDowForce = 80, AddDowForcedow = 300, AddDowForceup = 80;
};

COMPONENT_FIELDS(FixedRotatePlatform) {
    FIELD(box, "box");
    FIELD(chain, "chain");
    FIELD(MaxAngle, "MaxAngle");
    FIELD(AngularDrag, "AngularDrag");
    FIELD(G, "G");
    FIELD(AddDowForce, "AddDowForce");
    FIELD(AddDowForcedow, "AddDowForcedow");
    FIELD(AddDowForceup, "AddDowForceup");
    CALL(SetAngularDrag);
    CALL(SetG);
}

// Turns while it is on, and comes to its speed gradually.
class RotateGear final : public Component, public IResetable {
    COMPONENT(RotateGear, Component)
public:
    void OnActivate(bool turns) { Activate = turns; }
    void CWRotate() { MaxSpeed = CWSpeed; }
    void CCWRotate() { MaxSpeed = CCWSpeed; }
    void ResetState() override {
        // Before OnStart there is no pose to go back to, and the reset leaves everything as it is.
        if (!baseRotate) return;
        CWRotate();
        CurSpeed = 0;
        Axis->SetEulerAngles(*baseRotate);
        Activate = baseActivate;
    }

protected:
    void OnStart() override {
        // MaxSpeed takes its value from the CWSpeed field here; a gear that is not told otherwise
        // turns that way.
        CWRotate();
        Util::ExtendTool::AddActivateEvent(*this, Bind<&RotateGear::OnActivate>(*this));
        baseRotate = Axis->EulerAngles();
        baseActivate = Activate;
    }
    void OnStep() override {
        // CurSpeed is kept while it is off: the gear stops at once, and goes on at its old speed
        // when it is turned on again.
        if (!Activate) return;
        // From rest to 2 at AddSpeed 1 takes two seconds. A change from 2 to -2 takes four, and
        // the gear slows through zero before it turns back.
        CurSpeed = Util::MathTool::toLine(CurSpeed, MaxSpeed, AddSpeed * Clock::StepTime());
        Axis->Rotate(Vector3::Forward * (CurSpeed * Clock::StepTime()));
    }

private:
    bool Activate = false;
    float CWSpeed = 2, CCWSpeed = -2, AddSpeed = 1; // degrees a second; and each second
    Ref<Transform> Axis;

    float MaxSpeed = 2, CurSpeed = 0;
    std::optional<Vector3> baseRotate; // from its start on
    bool baseActivate = false;
};

COMPONENT_FIELDS(RotateGear) {
    FIELD(Activate, "Activate");
    FIELD(CWSpeed, "CWSpeed");
    FIELD(CCWSpeed, "CCWSpeed");
    FIELD(AddSpeed, "AddSpeed");
    FIELD(Axis, "Axis");
    CALL(CWRotate);
    CALL(CCWRotate);
}

// Ground that tilts, within a second, while "MSG_SWITCH" is on.
class RotateGround : public Component {
    COMPONENT(RotateGround, Component)
public:
    // Sets only the goal; OnStep brings the ground there, so a switch halfway turns it back from
    // where it is, without a jump.
    virtual void SetPos(bool isTilted) { m_sv = isTilted ? 1 : 0; }

protected:
    void OnStart() override { Messages::AddTo(*this, "MSG_SWITCH", Bind<&RotateGround::SetPos>(*this)); }
    void OnStep() override {
        // m_v is a share of the angle and changes by 1 a second, so the full tilt takes one second
        // however large m_angle is.
        m_v = MoveTowards(m_v, m_sv, Clock::StepTime());
        const Vector3 angles = m_Crane->LocalEulerAngles();
        // Only z is replaced. With m_angle 25 and m_v 0.5 the ground stands at 12.5 degrees.
        m_Crane->SetLocalEulerAngles({angles.x, angles.y, m_angle * m_v});
    }

private:
    Ref<Transform> m_Crane;
    float m_angle = 25;      // degrees
    float m_v = 0, m_sv = 0; // of that: now, and wanted
};

COMPONENT_FIELDS(RotateGround) {
    FIELD(m_Crane, "m_Crane");
    FIELD(m_angle, "m_angle");
}

// On something that turns: flings the robot outwards as he leaves it.
class RotatePlaformLauncher final : public EffectArea<CharacterMotor2D> {
    COMPONENT(RotatePlaformLauncher, Component)
protected:
    Ref<CharacterMotor2D> VisitorOf(Collider& other) const override {
        return Util::ExtendTool::IsPlayer(other) ? other.Get<CharacterMotor2D>() : nullptr;
    }
    void Leave(CharacterMotor2D& motor) override {
        if (!IsActive()) return; // it goes, not he
        // The direction runs from the centre through this object, not through the robot, and its
        // length is made 1, so the distance to the centre doesn't change the throw.
        const Vector3 outwards = (GetTransform().Position() - center->Position()).Normalised();
        // Added to the speed he has already: a rotateSpeed of 50 gives 5 more.
        motor.AddVelocity(Vector2(outwards) * (rotateSpeed * 0.1f));
    }

private:
    Ref<Transform> center;
    float rotateSpeed = 0;
};

COMPONENT_FIELDS(RotatePlaformLauncher) {
    FIELD(center, "center");
    FIELD(rotateSpeed, "rotateSpeed");
}

// Turns about its upright axis in equal steps.
class StepRotation final : public Component {
    COMPONENT(StepRotation, Component)
protected:
    void OnFrame() override {
        const float dt = Clock::FrameTime();
        // Each frame covers dt * 10 of the way that is left, a sixth of it at 60 frames a second,
        // so a step begins fast and settles slowly.
        GetTransform().SetRotation(SlerpUnclamped(GetTransform().Rotation(), targetRotation, dt * 10));
        if ((t += dt) < delay) return;
        t = 0;
        // Four segments give 0.25, 0.5, 0.75 and then 0 again, which is 90, 180, 270 and 0
        // degrees. The lower bound of 1 keeps a segments of 0 from dividing by zero; one segment
        // leads back to 0 each time.
        i = Repeat(i + 1 / float(std::max(segments, 1)), 1);
        targetRotation = Quaternion::Euler(0, i * 360, 0);
    }

private:
    int segments = 4;    // of a whole turn
    float delay = 0.25f; // s for each
    float i = 0, t = 0;  // of a whole turn; s since the last step
    Quaternion targetRotation;
};

COMPONENT_FIELDS(StepRotation) {
    FIELD(segments, "segments");
    FIELD(delay, "delay");
}

} // namespace game
