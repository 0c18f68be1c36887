#pragma once

#include "engine/physics/Joint.h"

namespace engine {

// Two bodies turn about a common point. To hang things in the air, connect a static body.
class HingeJoint final : public Joint {
    COMPONENT(HingeJoint, Joint)
public:
    // The common point, in the coordinates of the joint's object and of the connected body's. Both may be
    // rewritten in every step.
    Vector2 Anchor() const { return m_Anchor; }
    void SetAnchor(Vector2 anchor);
    Vector2 ConnectedAnchor() const { return m_ConnectedAnchor; }
    void SetConnectedAnchor(Vector2 anchor);
    // On: whenever the joint connects, the connected anchor is set so that the points meet. Off: it keeps its
    // last value.
    bool AutoConnectedAnchor() const { return m_AutoConnectedAnchor; }
    void SetAutoConnectedAnchor(bool automatic);

    // The connected body's turn against the own one, in degrees; 0 is how they stood when first connected.
    bool UseLimits() const { return m_UseLimits; }
    void SetUseLimits(bool use);
    Vector2 Limits() const { return m_Limits; } // lower, upper
    void SetLimits(Vector2 limits);             // throws Error when the lower one is above the upper one

private:
    b2Joint* Connect(b2World& world, physics::LiveBody& own, physics::LiveBody& other) override;
    void Apply(physics::LiveBody& own, physics::LiveBody& other) override;

    Vector2 m_Anchor;
    Vector2 m_ConnectedAnchor;
    bool m_AutoConnectedAnchor = true;
    bool m_UseLimits = false;
    Vector2 m_Limits;

    // How the bodies stood to each other, in radians, when this one was first connected.
    uint64_t m_FirstBody = 0;
    float m_Zero = 0;
};

} // namespace engine
