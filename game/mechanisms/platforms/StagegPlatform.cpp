/*
 * Carries a platform through a row of places and then hands it to physics. The first contact of
 * the right kind calls Drop, which opens the next stage; OnStep moves Root there and calls Drop
 * again on arrival, until idpos reaches dropId. That one index picks both the place and the speed.
 * ResetState takes the platform back to its start and lets it be touched anew.
 */
#include "engine/base/Maths.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/type/CallList.h"
#include "engine/type/Fields.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/interactives/core/InteractiveItem.h"

namespace game {

// Once touched, it gives way from place to place, and at last falls. Scripts hear of each stage.
class StagegPlatform final : public InteractiveItem {
    COMPONENT(StagegPlatform, InteractiveItem)
public:
    void StartTrigger(InteractiveType contact, Sender) override {
        // The exchange runs only for TriggerStr, so other contacts do not use up the one start.
        if (contact == InteractiveType::TriggerStr && !std::exchange(zephDrop, true)) Drop();
    }
    void Drop(); // on to the next stage
    void ResetState() override;
    void CheckFields(ContentReader& reader) const;

protected:
    void OnStart() override { Root->SetPosition(pos.at(0)->Position()); }
    void OnStep() override;

private:
    std::vector<Ref<Transform>> pos; // the first is its start
    std::vector<float> speed;        // towards each
    int dropId = 1;                  // the stage at which it falls
    Ref<RigidBody> rig;
    Ref<Transform> Root;
    Util::SendFSmEvent SendStage, SendDrop, SendResetState;
    CallList tfDrop, tfResetState;

    int idpos = 0;
    bool zephDrop = false, isMove = false, isDrop = false;
};

COMPONENT_FIELDS(StagegPlatform) {
    FIELD(speed, "speed");
    FIELD(pos, "pos");
    FIELD(dropId, "dropId");
    FIELD(rig, "rig");
    FIELD(Root, "Root");
    FIELD(SendStage, "SendStage");
    FIELD(SendDrop, "SendDrop");
    FIELD(SendResetState, "SendResetState");
    FIELD(tfDrop, "tfDrop");
    FIELD(tfResetState, "tfResetState");
    CALL(Drop);
}

void StagegPlatform::CheckFields(ContentReader& reader) const {
    // With dropId 3 the platform moves to pos[1] and pos[2], then falls as idpos becomes 3. Both
    // lists thus need three entries, though speed[0] is not read.
    if (dropId < 1 || dropId > std::ssize(pos))
        reader.Error("dropId has to lie between 1 and the length of pos");
    if (dropId > 1 && dropId > std::ssize(speed)) reader.Error("each stage before dropId needs a speed");
}

void StagegPlatform::Drop() {
    if (isDrop) return;
    SendStage.Send_FsmSetValue(++idpos);
    isDrop = idpos == dropId;
    isMove = !isDrop;
    if (!isDrop) return;
    SendDrop.Send_Fsm();
    rig->SetType(BodyType::Dynamic);
    tfDrop.Invoke();
}

void StagegPlatform::OnStep() {
    if (!isMove) return;
    const Vector3 stage = pos.at(idpos)->Position();
    Root->SetPosition(MoveTowards(Root->Position(), stage, speed.at(idpos) * Clock::StepTime()));
    // The exact comparison relies on MoveTowards ending on the target itself.
    if (Root->Position() == stage) Drop();
}

void StagegPlatform::ResetState() {
    // Kinematic before OnStart places Root, so that gravity does not pull it off again.
    rig->SetType(BodyType::Kinematic);
    isDrop = zephDrop = isMove = false;
    idpos = 0;
    OnStart();
    SendResetState.Send_Fsm();
    tfResetState.Invoke();
}

} // namespace game
