/*
 * Bends a chain by two alternating sweeps: from the target back to the first joint, then from the
 * remembered root out to the last. OnStart has to run first, because it measures the root and the
 * gaps that Place restores in both sweeps.
 */
#include "game/foundation/maths/FabrikIK.h"

#include "engine/type/Fields.h"

namespace game::Util {

constexpr float kNear = 0.1f; // a target at this distance counts as reached

COMPONENT_FIELDS(FabrikIK) {
    FIELD(applyIK, "applyIK");
    FIELD(ikPos, "ikPos");
    FIELD(controlPoints, "controlPoints");
    FIELD(limbs, "limbs");
    FIELD(iterateTimes, "iterateTimes");
}

void FabrikIK::OnStart() {
    m_RootPos = controlPoints.at(0)->Position();
    // Entry i - 1 is the gap between joints i - 1 and i: three joints give two entries.
    for (size_t i = 1; i < controlPoints.size(); ++i)
        m_Dists.push_back(Distance(controlPoints[i - 1]->Position(), controlPoints[i]->Position()));
}

void FabrikIK::OnLateFrame() {
    if (!applyIK || controlPoints.empty()) return;
    for (int i = 0; i < iterateTimes; ++i) {
        if (Distance(controlPoints.back()->Position(), ikPos->Position()) <= kNear) return;
        ForwadIteration();
        BackwardIteration();
        LimbsUpdate();
    }
}

void FabrikIK::ForwadIteration() {
    controlPoints.back()->SetPosition(ikPos->Position());
    // The test comes before the decrement, so the unsigned index ends at 0 without wrapping.
    for (size_t i = controlPoints.size() - 1; i-- > 0;) Place(i, i + 1, m_Dists.at(i));
}
void FabrikIK::BackwardIteration() {
    // This sweep runs last so that the root ends in its place; the tip may then miss the target,
    // hence the repeats.
    controlPoints.front()->SetPosition(m_RootPos);
    for (size_t i = 1; i < controlPoints.size(); ++i) Place(i, i - 1, m_Dists.at(i - 1));
}
void FabrikIK::Place(size_t joint, size_t neighbour, float distance) {
    const Vector3 from = controlPoints[neighbour]->Position();
    const Vector3 way = (controlPoints[joint]->Position() - from).Normalised();
    controlPoints[joint]->SetPosition(from + way * distance);
}

void FabrikIK::LimbsUpdate() {
    for (size_t i = 0; i < limbs.size(); ++i) {
        if (!limbs[i]) continue;
        const Vector3 from = controlPoints.at(i)->Position(), to = controlPoints.at(i + 1)->Position();
        limbs[i]->SetPosition((from + to) * 0.5f);
        limbs[i]->SetRight((to - from).Normalised());
    }
}

} // namespace game::Util
