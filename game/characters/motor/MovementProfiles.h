#pragma once

#include "engine/base/Layers.h"
#include "engine/object/Component.h"
#include "engine/type/Asset.h"
#include "game/foundation/Names.h"

// Assets that characters share. Nobody writes to them: what a character changes, it keeps for itself.
namespace game {

class CharacterMotorLayersProfile final : public Asset {
    ASSET(CharacterMotorLayersProfile, Asset)
public:
    LayerMask obstacles;
    LayerMask dynamicGround;   // ground on these layers carries who stands on it
    LayerMask oneWayPlatforms; // solid from above only
};

class HorizontalMovementProfile final : public Asset {
    ASSET(HorizontalMovementProfile, Asset)
public:
    float walkSpeed = 5;        // nothing reads it: "maxWalkSpeed" of ZephHorizontalMove counts
    float startDuration = 0.2f; // s, of the smoothing
    float stopDuration = 0.2f;  // nothing reads it
    float airControl = 0.7f;
    float entrySpeedMultiplier = 1; // on entering a movement area
    float airSpeedDamp = 0.9f;      // the share of its speed that an unsteered flight loses in a second
    float airWalkSpeed = 5;
};

class VerticalMovementProfile final : public Asset {
    ASSET(VerticalMovementProfile, Asset)
public:
    // Nothing reads these two: the jump is "jumpForce" of ZephVerticalMove.
    float jumpDuration = 0.4f;
    float jumpHeight = 2.5f;
    float entrySpeedMultiplier = 1; // on entering a movement area
    float descendingGravityMultiplier = 10;
};

class CharacterMovementProfile final : public Asset {
    ASSET(CharacterMovementProfile, Asset)
public:
    Ref<HorizontalMovementProfile> horizontalMovementData; // either may be empty
    Ref<VerticalMovementProfile> verticalMovementData;
};

// A trigger inside which characters move by other profiles.
class MovementArea final : public Component {
    COMPONENT(MovementArea, Component)
public:
    Ref<CharacterMovementProfile> CharacterMovementData() const { return m_Data; }

protected:
    void OnCreated() override;

private:
    Ref<CharacterMovementProfile> m_Data;
};

} // namespace game
