/*
 * Ties the members of the movement assets and of the movement area to the names of their fields.
 * The layer, horizontal and vertical profiles hold plain values, a character profile refers to one
 * horizontal and one vertical profile, and an area refers to one character profile.
 */
#include "game/characters/motor/MovementProfiles.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

ASSET_FIELDS(CharacterMotorLayersProfile) {
    FIELD(obstacles, "obstacles");
    FIELD(dynamicGround, "dynamicGround");
    FIELD(oneWayPlatforms, "oneWayPlatforms");
}

ASSET_FIELDS(HorizontalMovementProfile) {
    FIELD(walkSpeed, "walkSpeed");
    FIELD(startDuration, "startDuration");
    FIELD(stopDuration, "stopDuration");
    FIELD(airControl, "airControl");
    FIELD(entrySpeedMultiplier, "entrySpeedMultiplier");
    FIELD(airSpeedDamp, "airSpeedDamp");
    FIELD(airWalkSpeed, "airWalkSpeed");
}

ASSET_FIELDS(VerticalMovementProfile) {
    FIELD(jumpDuration, "jumpDuration");
    FIELD(jumpHeight, "jumpHeight");
    FIELD(entrySpeedMultiplier, "entrySpeedMultiplier");
    FIELD(descendingGravityMultiplier, "descendingGravityMultiplier");
}

ASSET_FIELDS(CharacterMovementProfile) {
    FIELD(horizontalMovementData, "horizontalMovementData");
    FIELD(verticalMovementData, "verticalMovementData");
}

COMPONENT_FIELDS(MovementArea) { FIELD(m_Data, "characterMovementData"); }

void MovementArea::OnCreated() {
    // Only notes the gap: the area stays in use, and CharacterMovementData() then gives an empty
    // reference, which its callers must expect.
    if (!m_Data) Log::Note("The movement data of " + Object().Path() + " is not assigned");
}

} // namespace game
