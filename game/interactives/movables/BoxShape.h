#pragma once

#include <optional>

#include "engine/physics/Physics.h"
#include "game/foundation/Names.h"

namespace game {

class Detection;

// A square box of any size as it stands at this moment, whichever face it lies on. Sides are -1 for left and
// 1 for right.
class BoxShape {
public:
    BoxShape(const Detection& senses, float width);

    Vector2 Face(Vector2 outwards) const { return m_Centre + Turned(outwards) * (m_Width / 2); } // its middle
    Vector2 Corner(float side) const { return Face({side, -1}); } // a lower one
    Vector2 Turned(Vector2 direction) const;
    CastHit GroundUnder(float side) const; // under that corner

    // Where somebody stands who holds that side; "gap" counts while the box is about level and no wall is
    // nearer.
    std::optional<Vector2> StandingPlace(float side, float gap, Vector2 feet, Vector2 down) const;
    Vector2 HandHold(float side) const;

    // Over a crest or through a trough the body is kept going and its corners are pressed down, with this
    // force for each unit that they hover. Gives the share of its speed that is left.
    float HugGround(RigidBody& body, Vector2 direction, float force, bool isPulledDown) const;
    // As much of the way as it can go without entering a wall, a kerb or a beam.
    Vector2 FreeWay(Vector2 way) const;

private:
    float Room(float side, float most) const; // beside it, up to the next wall or box

    Ref<SceneObject> m_Object;
    Vector2 m_Centre;
    float m_Roll; // degrees from the nearest quarter turn
    float m_Width;
};

} // namespace game
