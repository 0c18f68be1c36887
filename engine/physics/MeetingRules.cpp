/*
 * Decides whether two colliders may meet, from one bit mask per layer, their owners and what they
 * ignore, and whether a joint links their boxes.
 */
#include "engine/physics/MeetingRules.h"

#include <box2d/b2_body.h>
#include <box2d/b2_joint.h>

#include "engine/base/Layers.h"
#include "engine/physics/LayerMeetings.h"
#include "engine/physics/LiveCollider.h"
#include "engine/physics/Simulation.h"
#include "engine/resource/Resources.h"

namespace engine::physics {

LayerTable::LayerTable() {
    m_Masks.fill(0xffffffff);
    const auto table = Resources::Load<LayerMeetings>("Configs/LayerMeetings");
    if (!table) return;
    for (const auto& [a, b] : table->NeverMeet()) SetNeverMeet(Layers::Number(a), Layers::Number(b));
}

void LayerTable::SetNeverMeet(int a, int b) {
    // Both masks change, because DoMeet() reads only the first layer's: for 2 and 5, mask 2 loses
    // bit 5 and mask 5 loses bit 2. Numbers must lie in 0 to 31.
    m_Masks[a] &= ~(1u << b);
    m_Masks[b] &= ~(1u << a);
}

bool MayMeet(const LiveCollider& a, const LiveCollider& b) {
    return &a.Owner() != &b.Owner() && Simulation::Current().GetLayerTable().DoMeet(a.Layer(), b.Layer());
}

bool MayTouch(const LiveCollider& a, const LiveCollider& b) {
    return MayMeet(a, b) && !a.Component().Ignores(b.Component());
}

bool AreJoined(const LiveCollider& a, const LiveCollider& b) {
    // Box2D lists a joint at both of its bodies, so one list is enough.
    for (const b2JointEdge* edge = a.Box().GetJointList(); edge; edge = edge->next)
        if (edge->other == &b.Box()) return true;
    return false;
}

} // namespace engine::physics
