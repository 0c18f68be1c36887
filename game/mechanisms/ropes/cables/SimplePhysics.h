#pragma once

#include <vector>

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

struct SPParticle {
    Vector3 oldPos, curPos;
    bool isFree = true; // else it is pinned
};

// Five particles on a string of their own, at fixed places of the world. One end is drawn up and to the left.
class SimplePhysics final : public Component {
    COMPONENT(SimplePhysics, Component)
public:
    std::vector<SPParticle> _testParticles;

    void VerletIntergrate(float dt);
    void SolveConstrain();
    static void SolveDistance(SPParticle& p1, SPParticle& p2);
    bool EndPointCanMove() const;

protected:
    void OnStart() override;
    void OnStep() override;

private:
    std::vector<Ref<SceneObject>> showParticles; // each may be missing
    Vector3 _forceDir{0, -1, 0};
};

} // namespace game
