/*
 * Each physics step takes the distance the platform has gone since the last one and hands it, with
 * the platform's transform, to the riders in its trigger. While it sinks, it also stops colliding
 * with bodies beneath it, and collides with them again once they are clear. Riders in the trigger
 * are moved step by step, while those in contact are only told when the activate event arrives.
 * OnStep has to measure first, since both the search below and the carrying use that distance.
 */
#include "game/mechanisms/platforms/MovingPlatformArea.h"

#include "engine/physics/Contact.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/type/Fields.h"
#include "game/foundation/callbacks/SendEvent.h"

namespace game {

constexpr float kPassingReach = 0.05f; // further than it gets
constexpr float kOnDeck = 0.1f;        // what stands on the ground may be so far below its top

COMPONENT_FIELDS(MovingPlatformArea) {}

// A thing is clear when it stands on the deck, lies wholly below it or is beside it. With the
// deck's top at 5, an underside at 4.9 still counts as standing on it.
static bool IsClearOf(const Rect& deck, const Rect& thing) {
    return thing.min.y >= deck.Max().y - kOnDeck || thing.Max().y < deck.min.y ||
           thing.min.x > deck.Max().x || thing.Max().x < deck.min.x;
}

void MovingPlatformArea::OnStart() {
    Util::ExtendTool::AddActivateEvent(*this, Bind<&MovingPlatformArea::OnIsMove>(*this));
}

void MovingPlatformArea::MeasureFromHere() { uppos = GetTransform().Position(); }

void MovingPlatformArea::OnStep() {
    Velocity = GetTransform().Position() - uppos;
    MeasureFromHere();
    PassWhatIsBelow();
    const bool moves = Velocity.x != 0 || Velocity.y != 0;
    // Movement along z alone counts as standing still, and the riders then get no carrier.
    mList.Invoke(moves ? Ref<Transform>(GetTransform()) : nullptr, Vector2(Velocity));
}

// Ground is only an outline: what it pressed halfway in would fall out of the world.
void MovingPlatformArea::PassWhatIsBelow() {
    const Ref<Collider> deck = Get<Collider>();
    // A platform that rises or rests goes on while m_Passed has entries, or those pairs would stay
    // without collision.
    if (!deck || deck->Trigger() || (Velocity.y >= 0 && m_Passed.empty())) return;
    const Rect own = deck->Bounds();
    std::erase_if(m_Passed, [&](const Ref<Collider>& thing) {
        if (thing && !IsClearOf(own, thing->Bounds())) return false;
        Physics::Ignore(deck, thing, false);
        return true;
    });
    if (Velocity.y >= 0) return;
    const float sunk = -Velocity.y; // since the last step; it may sink as far again before it looks next
    // The cast starts where the deck was a step ago. Having sunk 0.2, it starts 0.2 higher and
    // goes 0.45 down, to 0.25 below the present place.
    for (const CastHit& hit : Physics::BoxCastAll(own.Centre() + Vector2(0, sunk), own.size, 0, Vector2::Down,
                                                  2 * sunk + kPassingReach, {Layers::kAll, false})) {
        if (!hit.body || deck->Ignores(*hit.collider)) continue;
        // Compared with the underside of a step ago: what has its centre above that is not below
        // the deck and stays solid to it.
        if (hit.collider->Bounds().Centre().y > own.min.y + sunk) continue;
        Physics::Ignore(deck, hit.collider, true);
        m_Passed.push_back(hit.collider);
    }
}

bool MovingPlatformArea::IsPassing(const Ref<RigidBody>& body) const {
    return std::ranges::any_of(m_Passed, [&](const auto& thing) { return thing && thing->Body() == body; });
}

void MovingPlatformArea::OnIsMove(bool moving) {
    // The loop walks a copy, so it stays valid if Follow leads to a change of tfList.
    for (const Ref<IFollow>& rider : std::vector(tfList))
        if (rider) rider->Follow(moving ? FollowState::Follow : FollowState::Str, GetTransform());
}

// Only its solid parts count: the triggers of boxes are wider than they are, and would touch a deck's side.
static Ref<IFollow> RiderIn(const Collider& thing) {
    const Ref<RigidBody> body = thing.Body();
    return body && !thing.Trigger() ? body->Get<IFollow>() : nullptr;
}

void MovingPlatformArea::OnTriggerEnter(Collider& other) {
    const Ref<IFollow> rider = RiderIn(other);
    if (!rider) return;
    rider->Follow(GetTransform(), Vector2());
    // The body is kept for the check in each step: a rider that the deck is just passing must not
    // be dragged down with it.
    mList.Add(rider, [this, rider, body = other.Body()](const Ref<Transform>& carrier, Vector2 way) {
        if (rider && !IsPassing(body)) rider->Follow(carrier, way);
    });
}

void MovingPlatformArea::OnTriggerExit(Collider& other) {
    const Ref<IFollow> rider = RiderIn(other);
    if (!rider) return;
    mList.Remove(rider);
    rider->Follow(nullptr, Vector2());
}

void MovingPlatformArea::OnContactBegin(const Contact& contact) {
    std::erase(tfList, nullptr);
    const Ref<IFollow> rider = RiderIn(*contact.other);
    if (rider && std::ranges::find(tfList, rider) == tfList.end()) tfList.push_back(rider);
}

void MovingPlatformArea::OnContactEnd(const Contact& contact) { std::erase(tfList, RiderIn(*contact.other)); }

} // namespace game
