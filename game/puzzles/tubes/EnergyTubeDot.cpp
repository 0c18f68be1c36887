/*
 * Steers an orb through the panels by the velocity of its body. Each step asks the tube for the
 * stick, sets velocity and sound from it, then lets the orb's position decide which panel is
 * current. Init has to run before the orb is made active, because the step reads the tube. Arrival
 * latches isOver, which only ResetState clears, so the tube hears of it once.
 */
#include "game/puzzles/tubes/EnergyTubeDot.h"

#include <algorithm>

#include "engine/physics/CircleCollider.h"
#include "engine/physics/Physics.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/puzzles/PuzzleTools.h"
#include "game/puzzles/tubes/EnergyTube.h"
#include "game/puzzles/tubes/EnergyTubePanel.h"

namespace game::Puzzle {

constexpr float kOrbSpeedFactor = 8;
constexpr float kAudibleStick = 0.1f;
constexpr float kOrbProbeGap = 0.1f;
constexpr float kOrbArrival = 0.5f; // from the end point

COMPONENT_FIELDS(EnergyTubeDot) {
    FIELD(boundary, "boundary");
    FIELD(Strpos, "Strpos");
    FIELD(Endpos, "Endpos");
}

void EnergyTubeDot::init() { dis = Get<CircleCollider>()->Radius(); }

void EnergyTubeDot::Init(EnergyTube& tube) {
    m_et = tube;
    ResetState();
}

void EnergyTubeDot::ResetState() {
    GetTransform().SetPosition(Strpos->Position());
    Stop();
    isOver = false;
    state = DerrickState::L;
}

void EnergyTubeDot::SetActive(bool isActive) {
    _isActive = isActive;
    if (!isActive) Stop();
}

void EnergyTubeDot::Stop() {
    Get<RigidBody>()->SetVelocity({});
    IsMoving = false;
    SoundMoving(false);
}

void EnergyTubeDot::SoundMoving(bool isMoving) {
    // The flag is stored before the comparison, so a repeated value plays nothing and Change may
    // call this at every step.
    if (std::exchange(ispuzzle1OrbMove, isMoving) != isMoving)
        PlaySound(*this, PuzzleAudioType::puzzle1OrbMove, isMoving);
}

void EnergyTubeDot::OnStep() {
    if (!_isActive || IsPaused()) return;
    const Vector2 stick = m_et->OrbStick();
    if (stick == Vector2::Zero) return Stop();
    IsMoving = true;
    Change(stick.x, stick.y);
}

void EnergyTubeDot::Change(float x, float y) {
    state = isOver ? DerrickState::Stop : DerrickState::L;
    if (isOver) return;
    SoundMoving(std::max(std::abs(x), std::abs(y)) > kAudibleStick);
    const Vector2 dir = Vector2(x, y).Normalised();
    Get<RigidBody>()->SetVelocity(dir * Clock::StepTime() * RotateSpeed * kOrbSpeedFactor);
    if (Distance(GetTransform().Position(), Endpos->Position()) < kOrbArrival) {
        // Latched and brought to rest before the tube is told, so ReachEndPoint already finds the
        // orb finished.
        isOver = true;
        Stop();
        return m_et->ReachEndPoint();
    }
    if (!IsBlocked(dir)) CrossSeams(dir);
    ExistPanel();
}

bool EnergyTubeDot::IsBlocked(Vector2 dir) const {
    // With radius 1 and boundary 1 the ray runs from 1.1 to 2.1 ahead of the centre.
    const Vector2 ahead = Vector2(GetTransform().Position()) + dir * (dis + kOrbProbeGap);
    return std::ranges::any_of(Physics::RayCastAll(ahead, dir, boundary),
                               [&](const CastHit& hit) { return hit.object.Get() != &Object(); });
}

void EnergyTubeDot::CrossSeams(Vector2 dir) {
    const Vector3 place = GetTransform().Position();
    for (size_t i = 1; i < m_et->Panel.size() && dir.x != 0; ++i) {
        const float seam = m_et->Panel[i]->GetTransform().Position().x;
        if (std::abs(place.x - seam) < boundary)
            GetTransform().SetPosition({seam + dir.x * boundary, place.y, place.z});
    }
}

void EnergyTubeDot::ExistPanel() {
    const auto& panels = m_et->Panel;
    const float x = GetTransform().Position().x;
    const float first = panels.at(0)->GetTransform().Position().x;
    const float second = panels.at(1)->GetTransform().Position().x;
    // With edges at 0 and 10, x = 4 gives 1 + 0, the middle panel. Exactly on an edge the orb
    // keeps the panel it had.
    const int region = x == first || x == second ? curPanelId : (x > first) + (x > second);
    m_et->curPanel = panels.at(size_t(region));
    m_et->curPanel->Select(true);
    // The selection above is renewed at every call, but the animations play only when the orb
    // changes panels.
    if (region == curPanelId) return;
    panels[std::exchange(curPanelId, region)]->DotSelect(false);
    m_et->curPanel->DotSelect(true);
}

} // namespace game::Puzzle
