/*
 * Holds a particle system's settings, its playing flag and its list of particles. Stop only lowers
 * the flag, so particles already there stay until Clear. The force along x is set either as a
 * range or as a curve with a factor, and each setter zeroes the other's numbers.
 */
#include "engine/picture/ParticleSystem.h"

#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "engine/type/Fields.h"

namespace engine {

ENUM_NAMES(ParticleSystem::AtEnd, 0, 2);

COMPONENT_FIELDS(ParticleSystem) {
    FIELD(m_StartColour, "StartColour");
    FIELD(m_StartRotation, "StartRotation");
    FIELD(m_MostParticles, "MostParticles");
    FIELD(m_Rate, "Rate");
    FIELD(m_Duration, "Duration");
    FIELD(m_Loop, "Loop");
    FIELD(m_PlayWhenEnabled, "PlayWhenEnabled");
    FIELD(m_AtEnd, "AtEnd");
    FIELD(m_ShapeScale, "ShapeScale");
    CALL(Play);
    CALL(Stop);
}

void ParticleSystem::Play() { NotBuilt("ParticleSystem::Play"); }
void ParticleSystem::Stop() { m_Playing = false; }
void ParticleSystem::Clear() { m_Particles.clear(); }

void ParticleSystem::SetForceX(float min, float max) {
    m_ForceMin = min;
    m_ForceMax = max;
    // The old curve stays stored; only its factor is cleared.
    m_ForceFactor = 0;
}

void ParticleSystem::SetForceX(const Curve& curve, float factor) {
    m_ForceCurve = curve;
    m_ForceFactor = factor;
    m_ForceMin = m_ForceMax = 0;
}

// Without size, as the base class asks of a renderer that shows nothing.
Bounds ParticleSystem::WorldBounds() const { return {GetTransform().Position(), {}}; }

void ParticleSystem::OnEnabled() {
    if (m_PlayWhenEnabled) Play();
}
void ParticleSystem::OnFrame() {
    if (m_Playing) NotBuilt("ParticleSystem::OnFrame");
}
void ParticleSystem::Paint(Painter&) { NotBuilt("ParticleSystem::Paint"); }

} // namespace engine
