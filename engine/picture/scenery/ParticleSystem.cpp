/*
 * Emits, moves and draws particles as squares that face the viewer. Each late frame Age moves the
 * living ones and removes the dead, EmitDue adds those that are due, and then IsOver decides
 * whether Finish carries out the end action. Play starts the systems below as well, and the end
 * waits for the active ones among them. Random values come from m_Seed through Chance, so adding
 * or reordering Chance calls changes every later particle.
 */
#include "engine/picture/scenery/ParticleSystem.h"

#include <algorithm>

#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/picture/drawing/Painter.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

ENUM_NAMES(engine::ParticleSystem::AtEnd, 0, 2);
ENUM_NAMES(engine::ParticleSystem::Shape, 0, 3);

namespace engine {

COMPONENT_FIELDS(ParticleSystem) {
    FIELD(m_StartColour, "StartColour");
    FIELD(m_Sprite, "Sprite");
    FIELD(m_ColourOverLife, "ColourOverLife");
    FIELD(m_StartLife, "StartLife");
    FIELD(m_StartSpeed, "StartSpeed");
    FIELD(m_StartSize, "StartSize");
    FIELD(m_SizeOverLife, "SizeOverLife");
    FIELD(m_StartRotation, "StartRotation");
    FIELD(m_Gravity, "Gravity");
    FIELD(m_Burst, "Burst");
    FIELD(m_Shape, "Shape");
    FIELD(m_Angle, "Angle");
    FIELD(m_MostParticles, "MostParticles");
    FIELD(m_Rate, "Rate");
    FIELD(m_Duration, "Duration");
    FIELD(m_Loop, "Loop");
    FIELD(m_PlayWhenEnabled, "PlayWhenEnabled");
    FIELD(m_RealTime, "RealTime");
    FIELD(m_AtEnd, "AtEnd");
    FIELD(m_ShapeScale, "ShapeScale");
    CALL(Play);
    CALL(Stop);
}

void ParticleSystem::Play() {
    // This also leaves the systems below alone. A system that is reached again by a nested call
    // returns here, since m_Playing is set before going down.
    if (m_Playing) return;
    m_Playing = true;
    m_Finished = false;
    m_Time = 0;
    // The burst joins the due count and comes out in the next EmitDue: a burst of 20 at rate 10
    // makes 21.5 due after 0.15 s, so 21 are emitted and 0.5 is carried on.
    m_Due = float(m_Burst);
    for (const Ref<ParticleSystem>& below : GetAllBelow<ParticleSystem>()) below->Play();
}

void ParticleSystem::Stop() {
    // m_Finished stays as it is, so the end action still follows when the last particle has died.
    for (const Ref<ParticleSystem>& below : GetAllBelow<ParticleSystem>()) below->m_Playing = false;
    m_Playing = false; // also on an inactive object
}
void ParticleSystem::Clear() { m_Particles.clear(); }

void ParticleSystem::SetForceX(float min, float max) {
    m_ForceMin = min;
    m_ForceMax = max;
    // 0 selects the random range in Age. Each particle draws its force in Emit, so a new range
    // leaves living particles as they are.
    m_ForceFactor = 0;
}

// Unlike the range, a curve with a factor other than 0 acts on living particles too, because Age
// reads it for each of them.
void ParticleSystem::SetForceX(const Curve& curve, float factor) {
    m_ForceCurve = curve;
    m_ForceFactor = factor;
    m_ForceMin = m_ForceMax = 0;
}

Bounds ParticleSystem::WorldBounds() const {
    if (m_Particles.empty()) return {GetTransform().Position(), {}};
    Bounds bounds{m_Particles.front().position, {}};
    float largest = 0;
    for (const Particle& particle : m_Particles) {
        bounds.Include(particle.position);
        largest = std::max(largest, particle.size);
    }
    // A corner lies at most 0.71 of the size from the centre, so the full size leaves room for
    // every rotation.
    bounds.extents += Vector3(largest, largest, 0);
    return bounds;
}

void ParticleSystem::OnEnabled() {
    if (m_PlayWhenEnabled) Play();
}

// An effect that is shown again elsewhere begins anew.
void ParticleSystem::OnDisabled() {
    m_Playing = false;
    // Without this, the next late frame after enabling could run the end action although Play was
    // not called.
    m_Finished = true;
    Clear();
}

void ParticleSystem::OnLateFrame() {
    // Real time is used only while the clock runs, so a pause holds these particles too.
    const float seconds = m_RealTime && !Clock::StandsStill() ? Clock::RealFrameTime() : Clock::FrameTime();
    // Ageing comes before emission, so new particles are first seen at age 0 and at their starting
    // place.
    Age(seconds);
    if (m_Playing) EmitDue(seconds);
    if (!m_Finished && IsOver()) Finish();
}

bool ParticleSystem::IsOver() const {
    if (m_Playing || !m_Particles.empty()) return false;
    return std::ranges::none_of(GetAllBelow<ParticleSystem>(), [](const Ref<ParticleSystem>& one) {
        return one->IsActive() && (one->m_Playing || !one->m_Particles.empty());
    });
}

void ParticleSystem::EmitDue(float seconds) {
    m_Time += seconds;
    m_Due += m_Rate * seconds;
    // The fraction stays for later frames: rate 10 at 0.016 s adds 0.16, so the first particle
    // comes in the 7th frame. At the limit, due particles are dropped and not made up for later.
    for (; m_Due >= 1; --m_Due)
        if (int(m_Particles.size()) < m_MostParticles) Emit();
    // Checked after emission, so even a duration of 0 lets the burst out.
    if (!m_Loop && m_Time >= m_Duration) m_Playing = false;
}

void ParticleSystem::Finish() {
    // Set before the action, so that it runs once for each Play.
    m_Finished = true;
    if (m_AtEnd == AtEnd::Deactivate) Object().SetActive(false);
    if (m_AtEnd == AtEnd::Destroy) engine::Destroy(Object());
}

float ParticleSystem::Chance(float from, float to) {
    m_Seed = m_Seed * 1664525 + 1013904223;
    // The upper 24 bits fit a float exactly and, divided by their largest value, give 0 to 1 with
    // both ends included. The seed wraps around on overflow, as unsigned numbers do.
    return Lerp(from, to, float(m_Seed >> 8) / float((1 << 24) - 1));
}

void ParticleSystem::Emit() {
    const auto between = [&](const std::pair<float, float>& range) {
        return Chance(range.first, range.second);
    };
    // A point keeps both of these values, a box changes only the place and a cone only the
    // direction.
    Vector2 place, direction = Vector2::Up;
    if (m_Shape == Shape::Box) place = {Chance(-0.5f, 0.5f), Chance(-0.5f, 0.5f)};
    if (m_Shape == Shape::Circle) {
        direction = Rotate(Vector2::Up, Chance(0, 360));
        // Place and direction agree, so particles fly outwards from the centre. An even spread of
        // the radius packs them closer towards the middle.
        place = direction * Chance(0, 1);
    }
    if (m_Shape == Shape::Cone) direction = Rotate(Vector2::Up, Chance(-m_Angle, m_Angle));

    Particle particle;
    particle.position = GetTransform().ToWorld(place * Vector2(m_ShapeScale));
    particle.velocity = GetTransform().DirectionToWorld(direction) * between(m_StartSpeed);
    particle.rotation = m_StartRotation * kRadToDeg;
    // The lower limit keeps age / life from dividing by zero.
    particle.life = std::max(between(m_StartLife), 0.001f);
    particle.startSize = between(m_StartSize);
    // SizeAt and ColourAt read life and the start values, so those must be set first.
    particle.size = SizeAt(particle);
    particle.startColour = m_StartColour;
    particle.colour = ColourAt(particle);
    particle.force = Chance(m_ForceMin, m_ForceMax);
    m_Particles.push_back(particle);
}

Colour ParticleSystem::ColourAt(const Particle& particle) const {
    return particle.startColour * m_ColourOverLife.At(particle.age / particle.life);
}

float ParticleSystem::SizeAt(const Particle& particle) const {
    return particle.startSize *
           (m_SizeOverLife.Keys().empty() ? 1 : m_SizeOverLife.At(particle.age / particle.life));
}

void ParticleSystem::Age(float seconds) {
    for (Particle& particle : m_Particles) {
        particle.age += seconds;
        const float part = particle.age / particle.life;
        const float force = m_ForceFactor != 0 ? m_ForceCurve.At(part) * m_ForceFactor : particle.force;
        // The new velocity already counts for this step: from rest, gravity 10 over 0.1 s gives -1
        // and moves the particle by -0.1.
        particle.velocity += Vector3(force, -m_Gravity) * seconds;
        particle.position += particle.velocity * seconds;
        particle.colour = ColourAt(particle);
        particle.size = SizeAt(particle);
    }
    std::erase_if(m_Particles, [](const Particle& particle) { return particle.age >= particle.life; });
}

void ParticleSystem::Paint(Painter& painter) {
    const Texture* texture = m_Sprite ? m_Sprite->GetTexture().Get() : nullptr;
    // Without a texture the coordinates span 0 to 1, for the soft dot's shader.
    const Rect part = texture ? m_Sprite->Part() : Rect{{0, 0}, {1, 1}};
    const Vector2 high = part.Max();
    const Matrix4& viewer = painter.ViewerToWorld();
    painter.Use(Shown(), texture);
    for (const Particle& particle : m_Particles) {
        // From the centre to one corner; b is the same turned by 90 degrees. Size 2 without
        // rotation gives a = (1, 1) and b = (-1, 1), and adding or subtracting them reaches all
        // four corners.
        const Vector2 half = Rotate(Vector2(particle.size / 2, particle.size / 2), particle.rotation);
        const Vector3 a = viewer.Direction(half), b = viewer.Direction({-half.y, half.x});
        const Colour32 colour = particle.colour;
        painter.Quad({{particle.position - a, part.min, colour},
                      {particle.position - b, {high.x, part.min.y}, colour},
                      {particle.position + a, high, colour},
                      {particle.position + b, {part.min.x, high.y}, colour}});
    }
}

} // namespace engine
