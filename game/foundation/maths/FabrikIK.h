#pragma once

#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace game::Util {

// Moves a chain of objects so that its last one reaches a target, after the animators. The first one stays
// where it was at the start, and so do the distances between them.
class FabrikIK final : public Component {
    COMPONENT(FabrikIK, Component)
public:
    bool applyIK = false;
    Ref<Transform> ikPos; // the target
    std::vector<Ref<Transform>> controlPoints;
    std::vector<Ref<Transform>> limbs; // each is laid between two neighbours; may be empty
    int iterateTimes = 1;              // a frame

protected:
    void OnStart() override;
    void OnLateFrame() override;

private:
    void ForwadIteration();
    void BackwardIteration();
    void LimbsUpdate();
    void Place(size_t joint, size_t neighbour, float distance); // on the line between them

    std::vector<float> m_Dists;
    Vector3 m_RootPos;
};

} // namespace game::Util
