/*
 * Lets the suspension of a fragile platform give way in two stages. A TriggerStr contact sets a
 * flag, after which the steps move the connected anchor of one hinge towards a target point; the
 * drop then disables the other hinge and ends the sagging. A reset enables that hinge again.
 */
#include "game/mechanisms/ropes/RopeSuspendedFragilePlatform.h"

#include "engine/physics/HingeJoint.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/maths/MathTool.h"

namespace game {

constexpr float kSagRate = 0.05f; // units a second, at speed 1

COMPONENT_FIELDS(RopeSuspendedFragilePlatform) {
    FIELD(root, "root");
    FIELD(HingeJoint2D, "HingeJoint2D");
    FIELD(enpos, "enpos");
    FIELD(speed, "speed");
}

void RopeSuspendedFragilePlatform::StartTrigger(InteractiveType contact, Sender sender) {
    FragilePlatformInteractive::StartTrigger(contact, sender);
    if (contact == InteractiveType::TriggerStr) m_IsSagging = true;
}

void RopeSuspendedFragilePlatform::OnStep() {
    if (!m_IsSagging || !root) return;
    // At the default speed of 4 this makes 0.2 units a second, whatever the step time.
    const float step = speed * kSagRate * Clock::StepTime();
    root->SetConnectedAnchor(Util::MathTool::toLine(root->ConnectedAnchor(), enpos, step));
}

void RopeSuspendedFragilePlatform::Drop() {
    if (HingeJoint2D) HingeJoint2D->SetEnabled(false);
    FragilePlatformInteractive::Drop();
    m_IsSagging = false;
}

void RopeSuspendedFragilePlatform::ResetState() {
    FragilePlatformInteractive::ResetState();
    if (HingeJoint2D) HingeJoint2D->SetEnabled(true);
}

} // namespace game
