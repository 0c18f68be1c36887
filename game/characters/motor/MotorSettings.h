#pragma once

#include "engine/base/Curve.h"
#include "engine/object/Transform.h"
#include "game/characters/motor/MovementProfiles.h"

// What content tells a motor. Angles are degrees.
namespace game {

struct LayerMaskSettings {
    RECORD(LayerMaskSettings)
    Ref<CharacterMotorLayersProfile> profile;
    // Copied from the profile at the motor's start. Changing them changes this character only.
    LayerMask obstacles, dynamicGround, oneWayPlatforms;

    LayerMask Solid() const { return obstacles | oneWayPlatforms; }
};

struct GroundSettings {
    RECORD(GroundSettings)
    bool alwaysNotGrounded = false;
    float maxSlopeAngle = 55;            // on steeper ground the character slides
    float groundClampingDistance = 0.2f; // it stays on ground that drops by no more than this in a step
    float groundAnimaThreshold = 4;      // the drop from which a fall is a high one, at full gravity
    float groundAnimaAjustFactor = 1;    // how much low gravity raises the limits of drops
};

enum class VerticalAlignmentMode { World, Local, Object };

// Where "up" is.
struct VerticalAlignmentSettings {
    RECORD(VerticalAlignmentSettings)
    VerticalAlignmentMode mode = VerticalAlignmentMode::World;
    Vector3 worldVerticalDirection = Vector3::Up;
    Ref<Transform> verticalReferenceObject;
    bool towardsTheReference = true;
};

struct SlideSettings {
    RECORD(SlideSettings)
    float speed = 7;
    bool isAffectedBySlope = true;
    Curve influenceCurve = Curve::Line(0, 0.5f, 1, 1); // from the steepest walkable slope to a wall
};

// The body leans with the ground.
struct GroundAlignmentSettings {
    RECORD(GroundAlignmentSettings)
    bool isEnabled = false;
    float detectionDistance = 1;
    bool canAlignWithOneRay = true;
};

struct DynamicGroundSettings {
    RECORD(DynamicGroundSettings)
    bool isEnabled = true;
};

// Whether the velocity outlasts a change of footing.
struct VelocitySettings {
    RECORD(VelocitySettings)
    bool groundedToNotGroundedContinuity = true;
    bool unstableToStableContinuity = false;
    bool unstableToNotGroundedContinuity = true;
};

struct DepenetrationSettings {
    RECORD(DepenetrationSettings)
    bool isEnabled = true;
};

} // namespace game
