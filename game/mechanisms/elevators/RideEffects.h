#pragma once

#include "engine/object/Transform.h"
#include "game/foundation/time/PendingCall.h"

// What all kinds of elevators do to camera and ears during a ride.
namespace game {

class RideCamera {
public:
    void FixOn(const Ref<Transform>& target, float offsetY); // without a target nothing happens
    void GiveBackSoon(Component& owner);                     // the owner of this
    void GiveBack();

private:
    bool m_HasCamera = false;
    PendingCall m_Return;
};

void PlayRideStart(SceneObject& emitter, int movingSound);
void PlayRideStop(SceneObject& emitter, int movingSound);
void PlayElevatorLever(SceneObject& emitter);

} // namespace game
