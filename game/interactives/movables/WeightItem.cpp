/*
 * Changes a character's pressLv as contact begins and ends, and makes the item's body kinematic
 * while the hero touches it.
 */
#include "game/interactives/movables/WeightItem.h"

#include <algorithm>

#include "engine/physics/RigidBody.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(WeightItem) {}

void WeightItem::StartTrigger(InteractiveType contact, Sender sender) {
    const bool comes = contact == InteractiveType::TriggerStr;
    if (!sender || (!comes && contact != InteractiveType::TriggerEnd)) return;
    if (sender->m_Type == CharacterType::Zephrin)
        return Rig().SetType(comes ? BodyType::Kinematic : BodyType::Dynamic);
    if (comes) Rig().SetType(BodyType::Dynamic);
    // Lv1 is the floor: an end of contact at that level changes nothing.
    sender->pressLv = std::max(PressLv::Lv1, PressLv(int(sender->pressLv) + (comes ? 1 : -1)));
}

} // namespace game
