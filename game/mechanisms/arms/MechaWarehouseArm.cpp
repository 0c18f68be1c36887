#include "game/mechanisms/arms/MechaWarehouseArm.h"

#include "engine/animation/Animator.h"
#include "engine/message/Messages.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/RigidBody.h"
#include "engine/type/Fields.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/time/Timer.h"
#include "game/vehicles/mecha/MechaController.h"

namespace game {

constexpr float kLoweringTime = 3.5f;  // s
constexpr float kMechHoverTime = 0.8f; // s from letting go to its drop

COMPONENT_FIELDS(MechaWarehouseArm) {
    FIELD(Mecha, "_Mecha");
    FIELD(Hinge, "_Hinge");
    FIELD(Playables, "Playables");
}

void MechaWarehouseArm::OnStart() {
    if (!Mecha) return; // the room was loaded again, and the level has its mech already
    const Ref<RigidBody> body = Mecha->Get<RigidBody>();
    Hinge->SetConnectedBody(body);
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&MechaWarehouseArm::Activate>(*this));
    body->SetType(BodyType::Dynamic);
}

// A start at a later checkpoint wakes the mech and puts it elsewhere.
void MechaWarehouseArm::OnStep() {
    if (m_HasBegun || !Mecha || !Mecha->IsActivate()) return;
    m_HasBegun = true;
    Hinge->SetConnectedBody({});
}

// Left behind it would fall for ever, and the arm would be empty when its room comes again.
void MechaWarehouseArm::OnDestroyed() {
    if (Mecha && Mecha == MechaController::ins && !Mecha->Rider()) MechaController::GameDestroy();
}

// Once: a second time would stop the mech wherever it walks by then.
void MechaWarehouseArm::Activate(bool isOn) {
    if (!isOn || std::exchange(m_HasBegun, true)) return;
    Playables->Play("MechaWarehouseArm");
    Timer::Adds(kLoweringTime, Bind<&MechaWarehouseArm::LetGo>(*this));
}

void MechaWarehouseArm::LetGo() {
    if (!Mecha) return;
    Mecha->Lock(Locked::Animat, false);
    Hinge->SetConnectedBody({});
    Mecha->Lock(Locked::Physics, false);
    Mecha->m_Motor2D->Teleport(Mecha->Position());
    Mecha->m_Animators()->SetAnimatorState(AnimaStateId::HangActivate);
    Timer::Adds(kMechHoverTime, {*Mecha, [mech = Mecha] { mech->Lock(Locked::Gravity, false); }});
}

} // namespace game
