/*
 * Picks the horizontal speed that the walk aims for in the air.
 */
#include "game/vehicles/dize/DizeHorizontalMove.h"

#include "engine/type/Fields.h"
#include "game/characters/motor/CharacterMotor2D.h"

namespace game {

COMPONENT_FIELDS(DizeHorizontalMove) {}

float DizeHorizontalMove::TargetInAir(float side) const {
    const float speed = Motor().Velocity().x;
    const bool steers = side != 0 && !lockAirMove && Motor().IsFacingRight() == (side > 0);
    // Facing left with side -1 and airWalkSpeed 5, a speed of -3 gives -5, while -7 is only
    // damped.
    if (steers && side * speed < m_Profile->airWalkSpeed) return side * m_Profile->airWalkSpeed;
    return speed * m_Profile->airSpeedDamp;
}

} // namespace game
