#pragma once

#include <vector>

#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace game {

// A platform with an upper and a lower place. Any "MSG_ACTIVATE" sends it to the other one.
class ObjectMoveComp final : public Component {
    COMPONENT(ObjectMoveComp, Component)
public:
    void MoveUp() { MoveTo(0); }
    void MoveDown() { MoveTo(1); }
    void LockCar();
    void UnlockCar();

protected:
    void OnCreated() override;

private:
    void Toggle(bool);
    void MoveTo(size_t point); // nothing when there is no such point

    std::vector<Vector3> movePoints; // below its parent: up, down
    float moveDuration = 0.5f;       // s
    bool _move = false;              // the last message sent it down
};

} // namespace game
