#include "game/mechanisms/platforms/MovingPlatformArea.h"

#include "engine/physics/Contact.h"
#include "engine/type/Fields.h"
#include "game/foundation/callbacks/SendEvent.h"

namespace game {

COMPONENT_FIELDS(MovingPlatformArea) {}

void MovingPlatformArea::OnStart() {
    Util::ExtendTool::AddActivateEvent(*this, Bind<&MovingPlatformArea::OnIsMove>(*this));
}

void MovingPlatformArea::MeasureFromHere() { uppos = GetTransform().Position(); }

void MovingPlatformArea::OnStep() {
    Velocity = GetTransform().Position() - uppos;
    MeasureFromHere();
    const bool moves = Velocity.x != 0 || Velocity.y != 0;
    mList.Invoke(moves ? Ref<Transform>(GetTransform()) : nullptr, Vector2(Velocity));
}

void MovingPlatformArea::OnIsMove(bool moving) {
    for (const Ref<IFollow>& rider : std::vector(tfList))
        if (rider) rider->Follow(moving ? FollowState::Follow : FollowState::Str, GetTransform());
}

void MovingPlatformArea::OnTriggerEnter(Collider& other) {
    const Ref<IFollow> rider = other.Get<IFollow>();
    if (!rider) return;
    rider->Follow(GetTransform(), Vector2());
    mList.Add(rider, [rider](const Ref<Transform>& carrier, Vector2 way) {
        if (rider) rider->Follow(carrier, way);
    });
}

void MovingPlatformArea::OnTriggerExit(Collider& other) {
    const Ref<IFollow> rider = other.Get<IFollow>();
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
