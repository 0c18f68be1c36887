#pragma once

#include <vector>

#include "engine/base/Quaternion.h"
#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace engine {
class LineRenderer;
}

namespace game {

// How a line crackles.
struct Crackle {
    float dis = 0.5f;                           // the furthest that a point strays to either side
    float density = 1;                          // pieces for each unit of the squared length
    Quaternion q = Quaternion::Euler(0, 0, 90); // from along the line to across it

    std::vector<Vector3> Points(Vector3 start, Vector3 end) const; // others each time
};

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
