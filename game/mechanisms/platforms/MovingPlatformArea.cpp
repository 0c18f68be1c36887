#include "game/mechanisms/platforms/MovingPlatformArea.h"

#include "engine/physics/Contact.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/type/Fields.h"
#include "game/foundation/callbacks/SendEvent.h"

namespace game {

constexpr float kPassingReach = 0.05f; // further than it gets in this step
constexpr float kOnDeck = 0.1f;        // what stands on the ground may be so far below its top

COMPONENT_FIELDS(MovingPlatformArea) {}

static bool IsClearOf(const Rect& deck, const Rect& thing) {
    return thing.min.y >= deck.Max().y - kOnDeck || thing.Max().y < deck.min.y;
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
    mList.Invoke(moves ? Ref<Transform>(GetTransform()) : nullptr, Vector2(Velocity));
}

// Ground is only an outline: what it pressed halfway in would fall out of the world.
void MovingPlatformArea::PassWhatIsBelow() {
    const Ref<Collider> deck = Get<Collider>();
    if (!deck || deck->Trigger() || (Velocity.y >= 0 && m_Passed.empty())) return;
    const Rect own = deck->Bounds();
    std::erase_if(m_Passed, [&](const Ref<Collider>& thing) {
        if (thing && !IsClearOf(own, thing->Bounds())) return false;
        Physics::Ignore(deck, thing, false);
        return true;
    });
    if (Velocity.y >= 0) return;
    const Vector2 before = own.Centre() - Vector2(0, Velocity.y); // a press may take two frames in a step
    for (const CastHit& hit : Physics::BoxCastAll(before, own.size, 0, Vector2::Down,
                                                  kPassingReach - 2 * Velocity.y, {Layers::kAll, false})) {
        if (!hit.body || deck->Ignores(*hit.collider)) continue;
        if (hit.collider->Bounds().Centre().y > own.min.y - Velocity.y) continue;
        Physics::Ignore(deck, hit.collider, true);
        m_Passed.push_back(hit.collider);
    }
}

bool MovingPlatformArea::IsPassing(const Ref<RigidBody>& body) const {
    return std::ranges::any_of(m_Passed, [&](const auto& thing) { return thing && thing->Body() == body; });
}

void MovingPlatformArea::OnIsMove(bool moving) {
    for (const Ref<IFollow>& rider : std::vector(tfList))
        if (rider) rider->Follow(moving ? FollowState::Follow : FollowState::Str, GetTransform());
}

// A box has a trigger too, which is wider than itself; a hulk has nothing else.
static Ref<IFollow> RiderIn(const Collider& collider) {
    const auto isSolid = [](const Ref<Collider>& one) { return !one->Trigger(); };
    if (collider.Trigger() && std::ranges::any_of(collider.GetAll<Collider>(), isSolid)) return {};
    return collider.Get<IFollow>();
}

void MovingPlatformArea::OnTriggerEnter(Collider& other) {
    const Ref<IFollow> rider = RiderIn(other);
    if (!rider) return;
    rider->Follow(GetTransform(), Vector2());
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

static Ref<IFollow> RiderIn(const Contact& contact) {
    return contact.other ? contact.other->Get<IFollow>() : nullptr;
}

void MovingPlatformArea::OnContactBegin(const Contact& contact) {
    std::erase(tfList, nullptr);
    const Ref<IFollow> rider = RiderIn(contact);
    if (rider && std::ranges::find(tfList, rider) == tfList.end()) tfList.push_back(rider);
}

void MovingPlatformArea::OnContactEnd(const Contact& contact) { std::erase(tfList, RiderIn(contact)); }

} // namespace game
