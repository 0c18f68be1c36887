/*
 * Moves the picture of a gust across the zone and turns its fog and particles with the wind.
 * DoShow sets the values of a run and starts its clock, m_curTime; OnStep then sweeps in for
 * StartTime, rests for m_stayTime, sweeps out for m_endTime and hides it through Stopped. DoStop
 * sets the clock forward to the sweep out.
 */
#include "game/mechanisms/environment/WindVfx.h"

#include "engine/animation/Animator.h"
#include "engine/picture/scenery/FogSprite.h"
#include "engine/picture/scenery/ParticleSystem.h"
#include "engine/type/Fields.h"
#include "game/foundation/time/SlowMotion.h"

namespace game {

constexpr float kSweepsInFrom = 100; // units to the side

COMPONENT_FIELDS(WindVfx) {
    FIELD(Move, "Move");
    FIELD(StartSpeed, "StartSpeed");
    FIELD(StartTime, "StartTime");
    FIELD(StayTime, "StayTime");
    FIELD(EndSpeed, "EndSpeed");
    FIELD(EndTime, "EndTime");
}

void WindVfx::DoShow(int windDir, float duration) {
    const bool toLeft = windDir < 1;
    const float side = toLeft ? -1 : 1;
    m_startSpeed = StartSpeed * side;
    // A gust of 10 s stays 8.5 s when it blows to the left and 9 s to the right.
    m_stayTime = duration - (toLeft ? 1.5f : 1);
    m_endSpeed = EndSpeed * side;
    m_endTime = toLeft ? EndTime : EndTime * 3;
    // It begins upwind: at 100 for wind to the left, at -100 for wind to the right.
    Move->SetLocalPosition({-kSweepsInFrom * side, 0, 0});
    DoShow();
    TurnFog(windDir);
}

void WindVfx::DoShow() {
    Move->Object().SetActive(true);
    m_startMove = true;
    m_forceStop = m_isStopping = false;
    m_curTime = 0;
}

// Fog with a positive speed drifts to the left.
void WindVfx::TurnFog(int windDir) const {
    const std::vector<Ref<FogSprite>> fogs = Move->GetAllBelow<FogSprite>();
    // The first fog decides for all. With windDir 1 a speed of 3 becomes -3, and one of -3 stays.
    const float factor = float(!fogs.empty() && fogs.front()->HorizontalSpeed() < 0 ? windDir : -windDir);
    for (const Ref<FogSprite>& fog : fogs) fog->SetHorizontalSpeed(fog->HorizontalSpeed() * factor);
    if (const Ref<Animator> animator = Move->GetBelow<Animator>()) animator->SetFloat("speed", factor);
}

void WindVfx::OnStep() {
    if (!m_startMove && !m_forceStop) return;
    const float dt = SlowedStepTime();
    m_curTime += dt;
    if (m_startMove && m_curTime <= StartTime) Move->Translate(Vector3::Right * (m_startSpeed * dt));
    // Negative while it sweeps in or stays. With a StartTime of 1 and a stay of 8.5, a clock of 10
    // gives 0.5.
    const float sweptOutFor = m_curTime - StartTime - m_stayTime;
    if (sweptOutFor >= m_endTime) return Stopped();
    if (sweptOutFor < 0) return;
    Stopping();
    Move->Translate(Vector3::Right * (m_endSpeed * dt));
}

void WindVfx::DoStop() {
    if (!m_startMove || m_isStopping) return;
    m_forceStop = true;
    m_startMove = false;
    // Never short of the sweep out. If StayTime is 3 and this run's stay is 2, the first second of
    // the sweep is skipped.
    m_curTime = StartTime + std::max(StayTime, m_stayTime);
}

void WindVfx::Stopped() {
    Move->Object().SetActive(false);
    m_forceStop = m_startMove = m_isStopping = false;
}

void WindVfx::StopAct() {
    // m_startMove stays set through a normal run, its sweep out included; DoStop clears it.
    if (!m_startMove) Stopped();
}

COMPONENT_FIELDS(WindEffect) {
    FIELD(Dust1, "Dust1");
    FIELD(Dust2, "Dust2");
    FIELD(Embers, "Embers");
}

void WindEffect::SetSpeed(int windDir, float min, float max, float dur) {
    for (const Ref<ParticleSystem>& particles : {Dust1, Dust2, Embers}) {
        particles->SetDuration(dur);
        // With windDir -1, a min of 2 and a max of 5 become -2 and -5.
        particles->SetForceX(float(windDir) * min, float(windDir) * max);
    }
}

void WindEffect::SetSpeed(int windDir, const Curve& curve, float multiplier, float dur) {
    for (const Ref<ParticleSystem>& particles : {Dust1, Dust2, Embers}) {
        particles->SetDuration(dur);
        particles->SetForceX(curve, float(windDir) * multiplier);
    }
}

} // namespace game
