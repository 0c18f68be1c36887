/*
 * Moves the hostile copy by setting its transform and its motor together, so that neither keeps
 * the old position.
 */
#include "game/ai/ZephrinEnemyAIBrain.h"

#include "engine/type/Fields.h"
#include "game/characters/motor/CharacterMotor2D.h"

namespace game {

COMPONENT_FIELDS(ZephrinEnemyAIBrain) {}

void ZephrinEnemyAIBrain::TeleportTo(Vector3 position) {
    GetTransform().SetPosition(position);
    Motor().Teleport(position);
    Motor().ResetHighFalling();
}

} // namespace game
