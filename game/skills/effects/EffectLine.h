#pragma once

#include <vector>

#include "engine/base/Vector.h"
#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace engine {
class LineRenderer;
}

namespace game {

// Draws all lines below it straight from one point to another.
class EffectLine : public Component {
    COMPONENT(EffectLine, Component)
public:
    virtual void ResetTrail();
    virtual void SetPos(Vector3 start, Vector3 end);

protected:
    void OnStart() override;

    std::vector<Ref<LineRenderer>> lines; // those that were active at the start
};

} // namespace game
