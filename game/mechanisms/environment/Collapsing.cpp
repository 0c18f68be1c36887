// Scenery that comes down through the robot's doing, stands again after a reset, and is down in a
// saved step.
#include "engine/base/Log.h"
#include "engine/message/Messages.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/input/InputMgr.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/foundation/objects/ObjectTool.h"
#include "game/interactives/core/RobotsBody.h"
#include "game/interactives/items/Destructibles.h"

namespace game {

constexpr Vector2 kBranchPush{0, -10};
constexpr float kLegs = 0.3f;         // above his feet, and above any ground that he stands on
constexpr float kRockingStick = 0.5f; // beyond this the stick is held to a side

static void PutBackAtRest(RigidBody& body, const Util::SaveTransformInfo& pose) {
    pose.Restore();
    body.SetVelocity({});
    body.SetAngularVelocity(0);
}

// Its roof falls when any of the pillars below its object breaks.
class Temple final : public Component, public IResetable, public IRestoreBase {
    COMPONENT(Temple, Component)
public:
    void Destruct() { rooftop->SetFreeze(BodyFreeze::None); }
    void ResetState() override {
        if (!save.tf) return; // it was never switched on
        PutBackAtRest(*rooftop, save);
        rooftop->SetFreeze(BodyFreeze::All);
        for (const Ref<PillarDestruct>& pillar : resetables) pillar->ResetState();
    }
    void RestoreToSavedStatus(int) override { // the roof lies where the pillars stood
        for (const Ref<PillarDestruct>& pillar : resetables) pillar->Object().SetActive(false);
        rooftop->GetTransform().SetLocalPosition({});
    }

protected:
    void OnCreated() override {
        resetables = GetAllBelow<PillarDestruct>();
        save.Save(rooftop->GetTransform());
        for (const Ref<PillarDestruct>& pillar : resetables)
            pillar->DestructEv = Bind<&Temple::Destruct>(*this);
        rooftop->SetFreeze(BodyFreeze::All);
    }
    void OnStep() override {
        IgnoreRobotsBody(*rooftop);
        const Ref<CharacterController> robot = Robot();
        if (!robot || robot->IsDie()) return;
        const Vector2 legs = Vector2(robot->Position()) + Vector2(0, kLegs);
        if (rooftop->Get<Collider>()->Contains(legs)) robot->Die(DieType::Press); // it has come down on him
    }

private:
    Ref<RigidBody> rooftop;
    Util::SaveTransformInfo save;
    std::vector<Ref<PillarDestruct>> resetables;
};
COMPONENT_FIELDS(Temple) { FIELD(rooftop, "rooftop"); }

// Breaks off when he touches its trigger.
class TreeBranch final : public Component, public IResetable, public IRestoreBase {
    COMPONENT(TreeBranch, Component)
public:
    void ResetState() override {
        rig->SetType(BodyType::Kinematic);
        PutBackAtRest(*rig, save);
    }
    void RestoreToSavedStatus(int) override { rig->SetType(BodyType::Dynamic); }

protected:
    void OnCreated() override { save.Save(GetTransform()); }
    void OnStep() override { IgnoreRobotsBody(*rig); }
    void OnTriggerEnter(Collider& other) override {
        if (!Util::ExtendTool::IsPlayer(other)) return;
        rig->SetType(BodyType::Dynamic);
        rig->AddForceAt(kBranchPush, Vector2(other.GetTransform().Position()));
        GameLogicFuncs::SetJoyStickVibration(1, 1);
    }

private:
    Ref<RigidBody> rig;
    Util::SaveTransformInfo save;
};
COMPONENT_FIELDS(TreeBranch) { FIELD(rig, "rig"); }

// A hanging box that the player rocks by holding right and left in turn. Once its trigger has left something,
// it breaks on the next thing that it meets, and tells a script.
class SwingBoxBroken final : public Component, public IResetable, public IRestoreBase {
    COMPONENT(SwingBoxBroken, Component)
public:
    void OnEventActivate(bool isOn) { IsInit = isOn; }
    void ResetState() override {
        PutBackAtRest(*rig, save);
        state = -1;
        state2 = Phase::Hanging;
        ctime = 0;
        isAddForce = true;
        IsInit = false;
    }
    void RestoreToSavedStatus(int) override {
        state2 = Phase::Broken;
        Messages::SendTo(Object(), " MSG_RESTORE");
    }

protected:
    void OnCreated() override {
        save.Save(GetTransform());
        Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&SwingBoxBroken::OnEventActivate>(*this));
    }
    void OnFrame() override {
        if (IsInit && state2 == Phase::Hanging && state != 0)
            Rock(InputModule::InputMgr::Instance().GetAxis(InputModule::InputAxisType::Move).x);
    }
    void OnTriggerExit(Collider&) override {
        if (state2 == Phase::Hanging) state2 = Phase::SwungOut;
    }
    void OnTriggerEnter(Collider&) override {
        if (state2 != Phase::SwungOut) return;
        state2 = Phase::Broken;
        Log::Note("破碎");
        send.Send_Fsm();
    }

private:
    enum class Phase { Hanging, SwungOut, Broken };

    void Rock(float dir) {
        if (dir * float(-state) <= kRockingStick) {
            ctime = 0;
            isAddForce = true;
            return;
        }
        ctime -= float(state) * Clock::FrameTime();
        if (ctime * float(-state) <= lt) return;
        state = -state;
        if (std::exchange(isAddForce, false)) rig->AddForce(state == 1 ? LForce : RForce);
    }

    Vector2 LForce, RForce; // after a hold to the right; to the left
    bool IsInit = false;    // it hears the stick
    Ref<RigidBody> rig;
    float ctime = 0; // s of this hold, negative to the left
    float lt = 1;    // s that a hold takes
    int state = 0;   // the side of the last hold; with 0 it waits for a reset
    bool isAddForce = true;
    Phase state2 = Phase::Hanging;
    Util::SaveTransformInfo save;
    Util::SendFSmEvent send;
};
COMPONENT_FIELDS(SwingBoxBroken) {
    FIELD(LForce, "LForce");
    FIELD(RForce, "RForce");
    FIELD(IsInit, "IsInit");
    FIELD(rig, "rig");
    FIELD(lt, "lt");
    FIELD(state, "state");
    FIELD(send, "send");
}

} // namespace game
