#pragma once

#include <vector>

#include "engine/physics/Collider.h"
#include "engine/physics/Outline.h"

class b2Body;
class b2Fixture;

namespace engine::physics {

class LiveBody;
class Simulation;
struct MeetingLink;

// A collider while it is in the world.
class LiveCollider {
public:
    LiveCollider(Collider& component, Simulation& simulation);
    ~LiveCollider(); // ends its meetings
    LiveCollider(const LiveCollider&) = delete;

    Collider& Component() const { return m_Component; }
    SceneObject& Object() const { return m_Component.Object(); }
    LiveBody* Body() const { return m_Body; } // null: fixed
    SceneObject& Owner() const;               // the body's object, else the own one
    bool IsTrigger() const { return m_IsTrigger; }
    int Layer() const { return m_Layer; }
    const Outline& LocalOutline() const { return m_Local; } // seen from the body
    const Outline& WorldOutline() const { return m_World; }
    const Rect& Bounds() const { return m_Bounds; }
    b2Body& Box() const { return *m_Box; }
    std::vector<MeetingLink>& Meetings() { return m_Meetings; }

    void SetBody(LiveBody* body);
    void Follow(); // takes everything over anew: place, shape, settings
    void Carry();  // the body has moved
    void Refilter();
    void RebuildFixtures(); // the body's type changed

    bool m_IsChanged = false; // listed by the simulation for the next look at who meets whom

private:
    void LeaveBox();
    void WakeNeighbours(); // sleepers do not notice what changes beside them
    void TakeLayer();
    void TakeKind();
    void TakeOutline();
    void TakeMaterial();

    Collider& m_Component;
    Simulation& m_Simulation;
    LiveBody* m_Body = nullptr;
    b2Body* m_Box = nullptr; // the body's, or a fixed one of its own
    std::vector<b2Fixture*> m_Fixtures;
    std::vector<MeetingLink> m_Meetings;

    Pose m_Pose; // of an own box
    Outline m_Local, m_World;
    Rect m_Bounds;
    bool m_IsTrigger = false;
    int m_Layer = -1;
    int m_Entry = -1; // in the tree
};

} // namespace engine::physics
