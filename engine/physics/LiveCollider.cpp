/*
 * Keeps one collider's fixtures, world outline and tree entry in step with its component.
 * SetBody() has to come first, since it supplies the box that Follow() puts fixtures on. Follow()
 * then takes over place, kind, layer, outline and material and ends in Carry(), which is enough
 * alone when just the body has moved. An emptied m_Local is the sign between the methods that
 * fixtures must be built anew.
 */
#include "engine/physics/LiveCollider.h"

#include <box2d/b2_body.h>
#include <box2d/b2_contact.h>
#include <box2d/b2_fixture.h>
#include <box2d/b2_world.h>

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "engine/physics/Convert.h"
#include "engine/physics/Fixtures.h"
#include "engine/physics/LiveBody.h"
#include "engine/physics/Simulation.h"
#include "engine/physics/Sweep.h"

namespace engine::physics {

namespace {

bool IsNear(const Outline& a, const Outline& b) {
    // Points closer than half of kTouch count as equal. They are compared in order, so the same
    // path begun at another corner counts as changed.
    const auto near = [](Vector2 p, Vector2 q) { return (p - q).LengthSquared() < kTouch * kTouch / 4; };
    if (a.kind != b.kind || std::abs(a.radius - b.radius) > kTouch / 2) return false;
    if (!near(a.block.centre, b.block.centre) || !near(a.block.u, b.block.u) || !near(a.block.v, b.block.v))
        return false;
    return std::ranges::equal(a.paths, b.paths,
                              [&](const auto& p, const auto& q) { return std::ranges::equal(p, q, near); });
}

bool IsBearable(const Outline& outline) {
    if (outline.kind == Outline::Kind::Nothing) return true;
    const Rect bounds = outline.Bounds();
    return IsInReach(bounds.min) && IsInReach(bounds.Max());
}

// The tree stretches bounds ahead of what travels, and they stay so while it rests: a jump is no travel.
Vector2 Travel(Vector2 way) {
    // (0.3, 0.3) has the squared length 0.18, within 0.25, and is passed on; (0.5, 0.5) has 0.5
    // and becomes zero.
    constexpr float kLongestStride = 0.5f; // units a step
    return way.LengthSquared() <= kLongestStride * kLongestStride ? way : Vector2();
}

} // namespace

LiveCollider::LiveCollider(Collider& component, Simulation& simulation)
    : m_Component(component), m_Simulation(simulation) {}

LiveCollider::~LiveCollider() {
    m_Simulation.Forget(*this);
    WakeNeighbours();
    LeaveBox();
    if (m_Entry >= 0) m_Simulation.Tree().Remove(m_Entry, m_IsTrigger);
}

SceneObject& LiveCollider::Owner() const { return m_Body ? m_Body->Component().Object() : Object(); }

void LiveCollider::SetBody(LiveBody* body) {
    // A null body equals m_Body on the first call too; the test of m_Box lets the fixed box be
    // made then.
    if (m_Box && body == m_Body) return;
    LeaveBox();
    m_Body = body;
    m_Local = {};
    if (body) {
        m_Box = &body->Box();
        body->Colliders().push_back(this);
    } else {
        const b2BodyDef fixed;
        m_Box = m_Simulation.Box().CreateBody(&fixed);
    }
}

void LiveCollider::LeaveBox() {
    if (!m_Box) return;
    for (b2Fixture* fixture : m_Fixtures) m_Box->DestroyFixture(fixture);
    m_Fixtures.clear();
    if (m_Body) {
        std::erase(m_Body->Colliders(), this);
        m_Simulation.WeighLater(*m_Body, true);
    } else {
        m_Simulation.Box().DestroyBody(m_Box);
    }
    m_Body = nullptr;
    m_Box = nullptr;
}

void LiveCollider::Follow() {
    const Transform& transform = m_Component.GetTransform();
    // Woken here at the old bounds and at the end at the new ones: things may have rested on the
    // collider where it was. One that turns into a trigger wakes them only here.
    WakeNeighbours();
    if (!m_Body && ReadPose(transform, m_Pose)) m_Box->SetTransform(ToBox(m_Pose.position), m_Pose.angle);
    TakeKind();
    TakeLayer();
    TakeOutline();
    TakeMaterial();
    Carry();
    WakeNeighbours();
}

void LiveCollider::WakeNeighbours() {
    if (!m_IsTrigger && m_Entry >= 0) m_Simulation.WakeAround(m_Bounds);
}

void LiveCollider::TakeKind() {
    if (m_IsTrigger == m_Component.m_Trigger) return;
    // The tree needs the old m_IsTrigger to remove the entry, so this precedes the change of the
    // flag; Carry() adds it again.
    if (m_Entry >= 0) m_Simulation.Tree().Remove(m_Entry, m_IsTrigger);
    m_Entry = -1;
    m_IsTrigger = m_Component.m_Trigger;
    m_Local = {}; // so that fixtures come or go
}

void LiveCollider::TakeLayer() {
    const int before = std::exchange(m_Layer, Object().Layer());
    if (before != m_Layer) Refilter();
}

void LiveCollider::TakeOutline() {
    // The transform goes with the shown pose, so it is measured from there. With the body shown at
    // 4.5 but truly at 5, and the collider at 5.5, the local place is 1, and Carry() puts it at 6.
    const Pose& shown = m_Body ? m_Body->ShownPose() : m_Pose;
    Outline outline = m_Component.Trace(Mapping::ToWorld(m_Component.GetTransform()).SeenFrom(shown));
    if (outline.kind == Outline::Kind::Nothing)
        Log::Error(Object(), "its collider has no three real corners, and so is empty");
    if (IsNear(outline, m_Local)) return;
    if (!IsBearable(outline))
        return Log::Once(
            LogKind::Error,
            Object().Path() + ": its collider is too large or not finite, and keeps its last shape");
    m_Local = std::move(outline);
    RebuildFixtures();
}

void LiveCollider::RebuildFixtures() {
    const bool fixed = !m_Body || m_Body->Component().Type() == BodyType::Static;
    // A trigger gets an empty outline and so no fixtures; its meetings come from the tree.
    Fit(m_Fixtures, *m_Box, m_IsTrigger ? Outline() : m_Local, fixed, this);
    if (m_Body) m_Simulation.WeighLater(*m_Body, true);
}

void LiveCollider::TakeMaterial() {
    for (b2Fixture* fixture : m_Fixtures) {
        if (fixture->GetFriction() == m_Component.m_Friction &&
            fixture->GetRestitution() == m_Component.m_Bounce)
            continue;
        fixture->SetFriction(m_Component.m_Friction);
        fixture->SetRestitution(m_Component.m_Bounce);
        // Box2D mixes these values when a contact is made and keeps them, so existing contacts
        // must mix again.
        for (b2ContactEdge* edge = m_Box->GetContactList(); edge; edge = edge->next) {
            edge->contact->ResetFriction();
            edge->contact->ResetRestitution();
        }
    }
}

void LiveCollider::Carry() {
    // Comes before the early return, so that a collider that lost its shape is listed too and its
    // meetings can end.
    m_Simulation.Changed(*this);
    if (m_Local.kind == Outline::Kind::Nothing) {
        m_World = {};
        if (m_Entry >= 0) m_Simulation.Tree().Remove(m_Entry, m_IsTrigger);
        m_Entry = -1;
        return;
    }
    const Vector2 before = m_Bounds.min;
    m_World = m_Local.Placed(m_Body ? m_Body->GetPose() : m_Pose);
    m_Bounds = m_World.Bounds();
    if (m_Entry < 0)
        m_Entry = m_Simulation.Tree().Add(*this, m_Bounds, m_IsTrigger);
    else
        m_Simulation.Tree().Move(m_Entry, m_Bounds, Travel(m_Bounds.min - before), m_IsTrigger);
}

void LiveCollider::Refilter() {
    for (b2Fixture* fixture : m_Fixtures) fixture->Refilter();
    m_Simulation.Changed(*this);
}

} // namespace engine::physics
