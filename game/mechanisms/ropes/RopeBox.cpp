/*
 * Each frame it measures how far the box is below the rope; beyond Length it disables the end
 * joint and activates the links, and isDrop prevents a repeat.
 */
#include "game/mechanisms/ropes/RopeBox.h"

#include "engine/physics/HingeJoint.h"
#include "engine/type/Fields.h"
#include "game/interactives/movables/BoxInteractive.h"

namespace game {

COMPONENT_FIELDS(RopeBox) {
    FIELD(box, "box");
    FIELD(EndChain, "EndChain");
}

void RopeBox::OnFrame() {
    RopeScript::OnFrame();
    if (isDrop || !box || GetTransform().Position().y - box->GetTransform().Position().y <= Length) return;
    EndChain->_joint2D->SetEnabled(false);
    isDrop = true;
    Activate(true);
}

} // namespace game
