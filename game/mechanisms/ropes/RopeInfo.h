#pragma once

#include "engine/base/Curve.h"
#include "engine/type/Asset.h"
#include "game/foundation/Names.h"

namespace game {

enum class RopeType { Ordinary, Crane, ChainLamp, DropChainLamp, RopeBox };
enum class RopeTexture { Ordinary, Chain };

// What a rope and its preset both have.
struct RopeSettings {
    RopeType ropeType = RopeType::Ordinary;
    RopeTexture Texture = RopeTexture::Ordinary; // chooses its sounds
    bool isMultiNode = true;                     // a lamp hangs on a full chain; a preset does not change it
    float Length = 6, Density = 1;               // units: of all of it, and from link to link
    bool isInteractionLayer = true;

    // Of each link, while nobody hangs.
    float mass = 1, drag = 0.1f, angularDrag = 0, gravityScale = 1;
    // While somebody does. Up and x: the held link and those above; Dow and y: those below.
    float HangUpMass = 3, HangDowTotalMass = 1;
    Vector2 HangAngularDrag{0, 5}, HangGravityScale{1, 3};

    Curve addAngleAni, AddForceAni; // by the held link's vid: degrees up to which input drives; its factor
    Curve AngleAddForceAni,
        AngleSpeedAni; // by the swing's degrees: the force's factor; damping at a new peak
    float addForce = 10, addMaxForce = 25; // the force's growth a second, and its limit

    template <class Self>
    static void DescribeSettings(TypeBuilder<Self>& type); // for the preset and the rope
};

// One tuning for many ropes.
class RopeInfo final : public Asset, public RopeSettings {
    ASSET(RopeInfo, Asset)
public:
    RopeInfo();
    void SetRope(RopeSettings& rope) const;
};

} // namespace game
