/*
 * Describes the settings that a rope and its preset share, and copies a preset onto a rope. One
 * template lists the fields for both types, so a field added there is known to both.
 * RopeScript::Init calls SetRope before it reads the settings.
 */
#include "game/mechanisms/ropes/RopeInfo.h"

#include "engine/type/Fields.h"
#include "game/mechanisms/ropes/RopeScript.h"

ENUM_NAMES(game::RopeType, 0, 4);
ENUM_NAMES(game::RopeTexture, 0, 1);

namespace game {

template <class Self>
void RopeSettings::DescribeSettings(TypeBuilder<Self>& type) {
    FIELD(ropeType, "ropeType");
    FIELD(Texture, "Texture");
    FIELD(isMultiNode, "isMultiNode");
    FIELD(Length, "Length");
    FIELD(Density, "Density");
    FIELD(mass, "mass");
    FIELD(drag, "drag");
    FIELD(angularDrag, "angularDrag");
    FIELD(gravityScale, "gravityScale");
    FIELD(HangUpMass, "HangUpMass");
    FIELD(HangDowTotalMass, "HangDowTotalMass");
    FIELD(HangAngularDrag, "HangAngularDrag");
    FIELD(HangGravityScale, "HangGravityScale");
    FIELD(isInteractionLayer, "isInteractionLayer");
    FIELD(addAngleAni, "addAngleAni");
    FIELD(AddForceAni, "AddForceAni");
    FIELD(AngleAddForceAni, "AngleAddForceAni");
    FIELD(AngleSpeedAni, "AngleSpeedAni");
    FIELD(addForce, "addForce");
    FIELD(addMaxForce, "addMaxForce");
}

// The template's body is visible only here, so the instance that RopeScript needs must be made
// here.
template void RopeSettings::DescribeSettings(TypeBuilder<RopeScript>& type);

ASSET_FIELDS(RopeInfo) { DescribeSettings(type); }

RopeInfo::RopeInfo() {
    addAngleAni = Curve({{0, 15}, {0.5f, 2}});
    AddForceAni = Curve({{0, 1}, {0.5f, 0.2f}});
    // Keys are input and value: the force's factor falls from 1 at 0 degrees to 0.1 at 30.
    AngleAddForceAni = Curve({{0, 1}, {30, 0.1f}});
    AngleSpeedAni = Curve({{30, 0}, {60, 10}});
}

void RopeInfo::SetRope(RopeSettings& rope) const {
    // The assignment overwrites all the shared settings, ropeType and Length included, so the
    // rope's own form is kept aside and put back.
    const bool ownForm = rope.isMultiNode;
    rope = *this;
    rope.isMultiNode = ownForm;
}

} // namespace game
