/*
 * Converts joint settings from object coordinates to body coordinates, moves anchors inside Box2D
 * joints, and works out the mass that a spring acts on.
 */
#include "engine/physics/JointSupport.h"

#include <box2d/b2_body.h>
#include <box2d/b2_joint.h>

#include "engine/physics/Convert.h"
#include "engine/physics/LiveBody.h"

namespace engine::physics {

Vector2 AnchorOn(const LiveBody& body, const Transform& transform, Vector2 point) {
    // The transform holds the shown pose, which can lag behind the true one. Measured against the
    // true pose, the anchor would wander by that gap.
    return Mapping::ToWorld(transform).SeenFrom(body.ShownPose()).Point(point);
}
Vector2 DirectionOn(const LiveBody& body, const Transform& transform, Vector2 direction) {
    return Mapping::ToWorld(transform).SeenFrom(body.ShownPose()).Direction(direction);
}

void MoveAnchor(b2Joint& joint, b2Vec2& anchor, Vector2 place) {
    // A place that is not finite is ignored, and an unchanged one lets resting bodies sleep.
    if (anchor == ToBox(place) || !ToBox(place).IsValid()) return;
    anchor = ToBox(place);
    joint.GetBodyA()->SetAwake(true);
    joint.GetBodyB()->SetAwake(true);
}

float SpringMass(const LiveBody& a, const LiveBody& b) {
    const float first = a.Component().Mass(), second = b.Component().Mass();
    if (!a.IsDynamic()) return second;
    if (!b.IsDynamic()) return first;
    // Two free ends move towards each other, so the effective mass is below either one: 2 and 6
    // give 12 / 8 = 1.5.
    return first * second / (first + second);
}

} // namespace engine::physics
