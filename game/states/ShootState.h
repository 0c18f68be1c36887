#pragma once

#include "game/characters/states/State.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/time/PendingCall.h"

namespace game {

// One shot of a laser at the target of the character's AI brain, drawn by the LineRenderer beside it. The
// state lasts no longer than its start.
class ShootState final : public State {
    COMPONENT(ShootState, State)
public:
    ShootState() : State(StateType::Shoot) {}

    void StartState() override;
    void Shoot(const Transform& target);

private:
    void ShootEffect(Vector3 from, Vector3 to);

    float weaponRange = 0;
    Vector3 shootOffset; // from the character to the muzzle
    PendingCall m_Afterglow;
};

} // namespace game
