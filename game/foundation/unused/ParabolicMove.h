#pragma once

#include "engine/object/Callback.h"
#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace game {

// Flies its object to a place in an arc, calls back there and is gone. Call InitSet right after adding it.
class ParabolicMove final : public Component {
    COMPONENT(ParabolicMove, Component)
public:
    void InitSet(Vector3 _endPos, Callback<void()> action, float _speed);

protected:
    void OnFrame() override;

private:
    Vector3 m_endPos;
    float speed = 10; // units a second
    float distanceToTarget = 0;
    Callback<void()> curAction;
};

} // namespace game
