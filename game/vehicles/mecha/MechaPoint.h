#pragma once

#include <vector>

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// Where the mech waits when the player starts at one of these checkpoints or comes back to it.
class MechaPoint final : public Component {
    COMPONENT(MechaPoint, Component)
protected:
    void OnCreated() override;

private:
    void OnSceneInit();
    void OnReset(int checkPoint);
    bool Serves(int checkPoint) const;
    void Park() const;

    std::vector<int> CheckPoints;
    bool isFirst = false; // here he meets it, wherever he started
    bool isFaceToLeft = false;
    bool isUnderArm = false; // which has to set it down the first time
};

} // namespace game
