#pragma once

#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace game {

class CharacterController;
class Ragdoll;
class ZephrinCharacterController;

// The robot in an enemy's grip. He is a child of what holds him, so whoever owns that lets him go before it
// is reset or destroyed.
namespace Captive {

// Takes him from whatever has him: a vehicle, a hook, a board, a rope, what he pushes or works, his own arm;
// not from an enemy. Seize does so too; who grips, carries or teleports him otherwise begins here.
void Wrest(CharacterController& hero);

void Seize(ZephrinCharacterController& hero, Transform& grip);  // he keeps his place in the world
Ref<ZephrinCharacterController> In(const Ref<Transform>& grip); // empty when it doesn't hold him

// Each leaves him where he hangs, upright and nobody's child.
void LetGo(ZephrinCharacterController& hero);    // to the player
void HandOver(ZephrinCharacterController& hero); // to a scene, which has to unlock his input
void Kill(ZephrinCharacterController& hero);

// A limp copy of him, for scenes. Dropped, it stays in its carrier's room.
Ragdoll& HangCopy(CharacterController& carrier, Transform& grip);
void DropCopy(CharacterController& carrier, Ragdoll& copy);

} // namespace Captive
} // namespace game
