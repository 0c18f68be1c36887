/*
 * Simulates a short string by Verlet integration. OnStep moves the free particles, corrects
 * distances and collisions once, draws the last particle onward while no link is too long, and
 * then copies the positions to the objects that show them. Speed is not stored: it is the
 * difference between curPos and oldPos, so whatever writes one of them also changes the motion.
 */
#include "game/mechanisms/ropes/cables/SimplePhysics.h"

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

namespace game {

constexpr int kParticles = 5;
constexpr float kRestDistance = 2, kMostStretched = 2.2f;
constexpr float kParticleFloor = -10;
constexpr Vector3 kObstacle{1, 3, 0};
constexpr float kObstacleRadius = 1.5f;
constexpr Vector3 kEndVelocity{-10, 10, 0};

COMPONENT_FIELDS(SimplePhysics) {
    FIELD(showParticles, "showParticles");
    FIELD(_forceDir, "_forceDir");
}

void SimplePhysics::OnStart() {
    for (int i = 0; i < kParticles; ++i) {
        // The particles start at x = 0, 2, 4, 6 and 8. Equal old and current places mean that they
        // start at rest, and both ends are pinned.
        const Vector3 place{kRestDistance * float(i), 0, 0};
        _testParticles.push_back({place, place, i > 0 && i < kParticles - 1});
    }
}

void SimplePhysics::OnStep() {
    VerletIntergrate(Clock::StepTime());
    SolveConstrain();
    if (EndPointCanMove()) _testParticles.back().curPos += kEndVelocity * Clock::StepTime();
    for (size_t i = 0; i < std::min(showParticles.size(), _testParticles.size()); ++i)
        if (showParticles[i]) showParticles[i]->GetTransform().SetPosition(_testParticles[i].curPos);
}

void SimplePhysics::VerletIntergrate(float dt) {
    // The new place is computed before exchange writes, so it still sees the old oldPos, which
    // then receives the former curPos.
    for (auto& [oldPos, curPos, isFree] : _testParticles)
        if (isFree) oldPos = std::exchange(curPos, curPos + (curPos - oldPos) + _forceDir * (dt * dt));
}

void SimplePhysics::SolveConstrain() {
    for (size_t i = 1; i < _testParticles.size(); ++i)
        SolveDistance(_testParticles[i - 1], _testParticles[i]);
    // For a free particle this takes back the step and also stops it, since its two places are now
    // equal.
    for (SPParticle& particle : _testParticles)
        if (particle.curPos.y < kParticleFloor || Distance(particle.curPos, kObstacle) < kObstacleRadius)
            particle.curPos = particle.oldPos;
}

void SimplePhysics::SolveDistance(SPParticle& p1, SPParticle& p2) {
    const Vector3 delta = p2.curPos - p1.curPos;
    const float distance = delta.Length();
    if (distance == 0) return; // there is no direction in which to part them
    // At a distance of 2.2 the excess is 0.2: two free particles move 0.1 each, and one beside a
    // pinned end moves the full 0.2. Below 2 the factor is negative and parts them.
    const Vector3 way = delta * ((distance - kRestDistance) / distance * (p1.isFree && p2.isFree ? 0.5f : 1));
    if (p1.isFree) p1.curPos += way;
    if (p2.isFree) p2.curPos -= way;
}

bool SimplePhysics::EndPointCanMove() const {
    for (size_t i = 1; i < _testParticles.size(); ++i)
        if (Distance(_testParticles[i - 1].curPos, _testParticles[i].curPos) > kMostStretched) return false;
    return true;
}

} // namespace game
