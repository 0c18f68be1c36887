#pragma once

#include "engine/base/Layers.h"
#include "game/characters/motor/CollisionInfo.h"

namespace game {

class CharacterBody;

enum class CardinalCollisionType { Up, Down, Left, Right };

// Asks the level what lies around a character's body. Casts that lead out of the body start at the inside of
// its skin: the free way is their distance less the skin's width.
class CharacterCollisions final : public Component {
    COMPONENT(CharacterCollisions, Component)
public:
    // Along the body's axes, to the side of delta's sign. What the body is in already does not stop them.
    CollisionHitInfo HorizontalNotGroundedCollision(float delta, LayerMask mask) const;
    CollisionHitInfo VerticalNotGroundedCollision(float delta, LayerMask mask) const;

    // Down from the step offset to "clamping" below the base: the gap is the distance less the step offset.
    CollisionHitInfo ProbeGroundCollision(float clamping, LayerMask mask) const;
    // With the part of the body above the step offset; "positive": its right side leads.
    CollisionHitInfo HorizontalGroundedCollision(Vector2 direction, bool positive, float amount,
                                                 LayerMask mask) const;

    // Across the body, to its right side or its top when "positive". Distance 0: something reaches across.
    CollisionHitInfo HorizontalDepenetrationCollision(bool grounded, bool positive, LayerMask mask) const;
    CollisionHitInfo VerticalDepenetrationCollision(bool positive, LayerMask mask) const;

    // One ray from "skin" inside the middle of a side.
    CollisionHitInfo CardinalCollision(CardinalCollisionType type, float skin, float extraDistance,
                                       LayerMask mask) const;
    // Two rays down from "skin" above the bottom corners. Empty when one of them meets an upright face.
    GroundAlignmentResult GroundRaysCollisions(float skin, float extraDistance, float maxSlopeAngle,
                                               LayerMask mask) const;

    // Whether the part of the body above the step offset is in something, deeper than its skin.
    bool IsEmbedded(LayerMask mask) const;

private:
    const CharacterBody& Body() const;

    mutable Ref<CharacterBody> m_Body;
};

} // namespace game
