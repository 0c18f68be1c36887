/*
 * Turns off collisions between a thing's colliders and a character's BoxCollider, doing nothing if
 * either side has none yet.
 */
#include "game/interactives/core/RobotsBody.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "game/characters/hero/Robot.h"

namespace game {

void IgnoreRobotsBody(const Component& thing) { IgnoreBody(thing, Player()); }

void IgnoreBody(const Component& thing, const Ref<CharacterController>& whose) {
    const Ref<Collider> his = whose ? whose->Get<BoxCollider>() : nullptr;
    const Ref<Collider> first = thing.GetBelow<Collider>();
    // The first collider stands for all of them: once it ignores him the loop is skipped, which
    // keeps repeated calls cheap.
    if (!his || !first || first->Ignores(*his)) return;
    for (const Ref<Collider>& own : thing.GetAllBelow<Collider>()) Physics::Ignore(own, his, true);
}

} // namespace game
