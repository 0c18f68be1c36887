/*
 * Starts and stops a group of particle systems together, and separately runs a fade value for
 * others to read. After lucency, OnFrame moves cur by the frame's share of tiems, whose sign gives
 * the direction, until it leaves the range 0 to 1.
 */
#include "game/effects/decorations/ListParticleEffects.h"

#include "engine/base/Maths.h"
#include "engine/picture/scenery/ParticleSystem.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(ListParticleEffects) {
    FIELD(m_Particles, "_Particles");
    FIELD(tiems, "tiems");
    CALL(play);
    CALL(plays);
    CALL(stop);
}

void ListParticleEffects::OnCreated() {
    if (m_Particles.empty()) m_Particles = GetAllBelow<ParticleSystem>();
}

void ListParticleEffects::play() {
    stop();
    plays();
}

void ListParticleEffects::plays() {
    for (const Ref<ParticleSystem>& system : m_Particles)
        if (system) system->Play();
}

void ListParticleEffects::stop() {
    for (const Ref<ParticleSystem>& system : m_Particles)
        if (system) system->Stop();
}

void ListParticleEffects::lucency(bool isMax) {
    if (isMax)
        cur = 1;
    else
        tiems = -std::abs(tiems);
    isTransf = true;
}

void ListParticleEffects::OnFrame() {
    // With a tiems of 0, a frame without time would divide 0 by 0 and put a NaN into cur.
    if (!isTransf || Clock::FrameTime() == 0) return;
    const float next = cur + Clock::FrameTime() / tiems; // a fade without a length ends at once
    cur = Clamp01(next);
    // The fade goes on until clamping changes the value, so landing exactly on 0 or 1 takes one
    // more frame to end it.
    isTransf = cur == next;
}

} // namespace game
