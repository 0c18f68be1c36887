/*
 * Answers casts and overlap queries against the current simulation, and passes the frame's step
 * calls on to it. Each cast becomes a Sweep, a ball or a box with a unit direction and a capped
 * length. Search collects the colliders it meets, unordered, in shared storage; First or Fill then
 * picks the nearest and turns them into CastHits. An overlap query is a cast without length. For
 * the frame, BeginStep comes before Step, and EndSteps after the steps.
 */
#include "engine/physics/Physics.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Maths.h"
#include "engine/physics/Simulation.h"
#include "engine/physics/Sweep.h"
#include "engine/run/Clock.h"

namespace engine {

using namespace physics;

namespace {

// Ball and Box cap lengths to this, so an infinite length still gives finite bounds to search.
constexpr float kLongest = 1e5f; // a cast without end

struct Found {
    LiveCollider* collider;
    SweepHit hit;
};

// Equal distances are decided by id, so the order does not depend on how the tree returned the
// candidates.
bool IsNearer(const Found& a, const Found& b) {
    if (a.hit.distance != b.hit.distance) return a.hit.distance < b.hit.distance;
    return a.collider->Component().Id() < b.collider->Component().Id();
}

// One sum tests all four numbers, since an infinity or NaN in any of them makes it not finite. A
// NaN length passes std::min unchanged and fails the comparison here.
bool IsPossible(const Sweep& sweep) {
    const Rect way = sweep.Bounds();
    return sweep.length >= 0 && std::isfinite(way.min.x + way.min.y + way.size.x + way.size.y);
}

// Goes by the layer of the collider's own object, which may differ from its body's.
bool Passes(const LiveCollider& collider, const QueryFilter& filter) {
    return filter.layers.Has(collider.Object().Layer());
}

// Solids join solids, and triggers join triggers.
class Alike final : public Neighbours {
public:
    // Keeps references only, so the list must stay unchanged while Meet runs.
    Alike(const LiveCollider& own, const std::vector<LiveCollider*>& near) : m_Own(own), m_Near(near) {}
    bool Cover(Vector2 point) const override {
        return std::ranges::any_of(m_Near, [&](const LiveCollider* other) {
            // The collider itself is left out, or it would cover points of its own outline.
            return other != &m_Own && other->IsTrigger() == m_Own.IsTrigger() &&
                   other->WorldOutline().Contains(point);
        });
    }

private:
    const LiveCollider& m_Own;
    const std::vector<LiveCollider*>& m_Near;
};

// In no order. Valid until the next search.
std::vector<Found>& Search(const Sweep& sweep, const QueryFilter& filter) {
    // Kept between calls to reuse their memory. Callers must turn the result into CastHits before
    // anything searches again.
    static std::vector<LiveCollider*> candidates;
    static std::vector<Found> found;
    candidates.clear();
    found.clear();
    if (!IsPossible(sweep)) return found;

    Simulation& simulation = Simulation::Current();
    // Comes before the tree is read, so that the search sees changes made since the last step.
    simulation.Settle();
    simulation.Tree().Find(sweep.Bounds(), false, candidates);
    if (filter.triggers) simulation.Tree().Find(sweep.Bounds(), true, candidates);
    // Must precede the loop: Alike looks at this list, and a collider on a layer that was not
    // asked for must not cover part of one that was.
    std::erase_if(candidates, [&](const LiveCollider* collider) { return !Passes(*collider, filter); });
    for (LiveCollider* collider : candidates) {
        // A cheap test before the exact one. Whatever is skipped here stays in candidates and can
        // still cover its neighbours.
        if (!sweep.MayMeet(collider->Bounds())) continue;
        const auto hit = Meet(sweep, collider->WorldOutline(), Alike(*collider, candidates));
        if (hit && (filter.startInside || !hit->inside)) found.push_back({collider, *hit});
    }
    return found;
}

CastHit Report(const Found& found, const Sweep& sweep) {
    const SweepHit& hit = found.hit;
    const Vector2 start = sweep.block.centre;
    CastHit report;
    report.collider = found.collider->Component();
    report.object = found.collider->Owner();
    if (found.collider->Body()) report.body = found.collider->Body()->Component();
    // A cast that began inside has no point of entry, so the start and the reversed direction
    // stand in.
    report.point = hit.inside ? start : hit.point;
    report.normal = hit.inside ? -sweep.direction : hit.normal;
    report.distance = hit.distance;
    // Uses the capped length: an endless ray that hits at 50 reports 50 / 100000 = 0.0005. A cast
    // without length gives 0 instead of dividing by it.
    report.fraction = sweep.length > 0 ? hit.distance / sweep.length : 0;
    report.centroid = start + sweep.direction * hit.distance;
    return report;
}

// One pass finds the nearest, without sorting. When nothing was found the empty CastHit tests
// false.
CastHit First(const Sweep& sweep, const QueryFilter& filter) {
    const std::vector<Found>& found = Search(sweep, filter);
    const auto nearest = std::ranges::min_element(found, IsNearer);
    return nearest == found.end() ? CastHit() : Report(*nearest, sweep);
}

// The nearest that fit, in order.
int Fill(std::span<CastHit> buffer, std::vector<Found>& found, const Sweep& sweep) {
    // With five found and room for three, only the nearest three are sorted and reported. An empty
    // buffer gives 0.
    const size_t count = std::min(found.size(), buffer.size());
    std::ranges::partial_sort(found, found.begin() + count, IsNearer);
    for (size_t i = 0; i < count; ++i) buffer[i] = Report(found[i], sweep);
    return int(count);
}

std::vector<CastHit> All(const Sweep& sweep, const QueryFilter& filter) {
    std::vector<Found>& found = Search(sweep, filter);
    // Room for every hit, so Fill sorts them all and drops none.
    std::vector<CastHit> hits(found.size());
    Fill(hits, found, sweep);
    return hits;
}

// With radius 0 this is a ray. A negative radius counts as its positive value.
Sweep Ball(Vector2 centre, float radius, Vector2 direction, float length) {
    return {true, {centre, {}, {}}, std::abs(radius), direction.Normalised(), std::min(length, kLongest)};
}

Sweep Box(Vector2 centre, Vector2 size, float angle, Vector2 direction, float length) {
    const Pose turned({}, angle * kDegToRad);
    // Half sides, turned by the angle. A size of (4, 2) at 90 degrees gives u = (0, 2) and v =
    // (-1, 0).
    const Block block{centre, turned.Direction({size.x / 2, 0}), turned.Direction({0, size.y / 2})};
    return {false, block, 0, direction.Normalised(), std::min(length, kLongest)};
}

} // namespace

CastHit Physics::RayCast(Vector2 origin, Vector2 direction, float length, const QueryFilter& filter) {
    return First(Ball(origin, 0, direction, length), filter);
}
std::vector<CastHit> Physics::RayCastAll(Vector2 origin, Vector2 direction, float length,
                                         const QueryFilter& filter) {
    return All(Ball(origin, 0, direction, length), filter);
}
int Physics::RayCastAll(Vector2 origin, Vector2 direction, float length, std::span<CastHit> buffer,
                        const QueryFilter& filter) {
    // Named because both the search and the reports need the same sweep.
    const Sweep sweep = Ball(origin, 0, direction, length);
    return Fill(buffer, Search(sweep, filter), sweep);
}
std::vector<CastHit> Physics::LineCastAll(Vector2 start, Vector2 end, const QueryFilter& filter) {
    // The length is the distance between the ends, so fraction runs from 0 at start to 1 at end,
    // unless the cap shortens it.
    return All(Ball(start, 0, end - start, Distance(start, end)), filter);
}

CastHit Physics::BoxCast(Vector2 centre, Vector2 size, float angle, Vector2 direction, float length,
                         const QueryFilter& filter) {
    return First(Box(centre, size, angle, direction, length), filter);
}
std::vector<CastHit> Physics::BoxCastAll(Vector2 centre, Vector2 size, float angle, Vector2 direction,
                                         float length, const QueryFilter& filter) {
    return All(Box(centre, size, angle, direction, length), filter);
}
int Physics::BoxCastAll(Vector2 centre, Vector2 size, float angle, Vector2 direction, float length,
                        std::span<CastHit> buffer, const QueryFilter& filter) {
    const Sweep sweep = Box(centre, size, angle, direction, length);
    return Fill(buffer, Search(sweep, filter), sweep);
}

CastHit Physics::CircleCast(Vector2 centre, float radius, Vector2 direction, float length,
                            const QueryFilter& filter) {
    return First(Ball(centre, radius, direction, length), filter);
}
std::vector<CastHit> Physics::CircleCastAll(Vector2 centre, float radius, Vector2 direction, float length,
                                            const QueryFilter& filter) {
    return All(Ball(centre, radius, direction, length), filter);
}
int Physics::CircleCastAll(Vector2 centre, float radius, Vector2 direction, float length,
                           std::span<CastHit> buffer, const QueryFilter& filter) {
    const Sweep sweep = Ball(centre, radius, direction, length);
    return Fill(buffer, Search(sweep, filter), sweep);
}

std::vector<Ref<Collider>> Physics::OverlapCircle(Vector2 centre, float radius, const QueryFilter& filter) {
    std::vector<Ref<Collider>> colliders;
    // Hits that began inside all have distance 0, so ids decide their order. A filter with
    // startInside off drops them.
    for (const CastHit& hit : All(Ball(centre, radius, {}, 0), filter)) colliders.push_back(hit.collider);
    return colliders;
}

std::vector<Ref<Collider>> Physics::Colliders(LayerMask layers) {
    Simulation::Current().Settle();
    std::vector<Ref<Collider>> colliders;
    for (LiveCollider* collider : Simulation::Current().Colliders())
        if (layers.Has(collider->Object().Layer())) colliders.push_back(collider->Component());
    // The simulation's own order is not relied on; sorting by identity gives the promised one.
    std::ranges::sort(colliders, ByIdentity());
    return colliders;
}

void Physics::Ignore(const Ref<Collider>& a, const Ref<Collider>& b, bool on) {
    // Asking one side is enough, because both sets are always changed together below. Leaving
    // early when nothing changes also spares the refiltering.
    if (!a || !b || a == b || a->Ignores(*b) == on) return;
    for (const auto& [one, other] : {std::pair(a, b), std::pair(b, a)}) {
        if (on)
            one->m_Ignored.insert(other.Id());
        else
            one->m_Ignored.erase(other.Id());
        // A collider outside the world has no live part to refilter; its set is kept all the same.
        if (one->m_Live) one->m_Live->Refilter();
    }
}

void physics::BeginStep() { Simulation::Current().ShowTruth(); }
void physics::Step() { Simulation::Current().Step(); }
void physics::EndSteps() {
    // Game time beyond the last whole step. If a step were 0.02 s, then after 50 steps at time
    // 1.015 this is 0.015, and bodies are shown 0.75 of the way. Doubles keep the small difference
    // exact enough late in a long run.
    const double since = Clock::GameTime() - double(Clock::StepNumber()) * Clock::kStepTime;
    Simulation::Current().ShowBetween(Clamp01(float(since / Clock::kStepTime)));
}
void physics::EndFrame() { Simulation::Current().DeliverEnds(); }

} // namespace engine
