#pragma once

#include <span>
#include <vector>

#include "engine/base/Curve.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/Sprite.h"

namespace engine {

struct Particle {
    Vector3 position; // in the world
    Vector3 velocity; // units per second
    Colour colour;    // as it is shown now
    float size = 0.1f;
    float rotation = 0; // degrees
    float age = 0, life = 1;
    Colour startColour = {};
    float startSize = 0.1f, force = 0; // along x
};

// Seeded: the same run shows the same particles.
class ParticleSystem final : public Renderer {
    COMPONENT(ParticleSystem, Renderer)
public:
    enum class AtEnd { Nothing, Deactivate, Destroy }; // what happens to the object after the last particle
    enum class Shape { Point, Box, Circle, Cone };     // where particles begin; a cone opens upwards

    // Both also for the systems below.
    void Play(); // nothing while it plays
    void Stop(); // living particles live out; Play starts over
    bool IsPlaying() const { return m_Playing; }
    void Clear();

    // At run time these count for the particles to come.
    void SetStartColour(Colour colour) { m_StartColour = colour; }
    Colour StartColour() const { return m_StartColour; }
    void SetStartRotation(float radians) { m_StartRotation = radians; }
    void SetMostParticles(int count) { m_MostParticles = count; }
    int MostParticles() const { return m_MostParticles; }
    void SetRate(float perSecond) { m_Rate = perSecond; }
    float Rate() const { return m_Rate; }
    void SetDuration(float seconds) { m_Duration = seconds; }
    void SetShapeScale(Vector3 scale) { m_ShapeScale = scale; }
    // Force along x over a particle's life: a random value between two, or a curve times a factor.
    void SetForceX(float min, float max);
    void SetForceX(const Curve& curve, float factor);

    std::span<Particle> Particles() { return m_Particles; } // the living ones, to read and write

    Bounds WorldBounds() const override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;
    void Paint(Painter& painter) override;
    Material& DefaultMaterial() const override { return m_Sprite ? Plain() : WithShader("SoftDot"); }

private:
    // Alike in every run; the game's random numbers are not used up.
    float Chance(float from, float to);
    void Emit();
    void EmitDue(float seconds);
    void Age(float seconds);
    bool IsOver() const; // no particle lives or will come, here and below
    void Finish();
    Colour ColourAt(const Particle& particle) const;
    float SizeAt(const Particle& particle) const;

    Ref<Sprite> m_Sprite; // none: a soft dot
    Colour m_StartColour;
    Gradient m_ColourOverLife; // times the start colour
    std::pair<float, float> m_StartLife{1, 1}, m_StartSpeed{1, 1},
        m_StartSize{0.1f, 0.1f}; // random between these
    Curve m_SizeOverLife;        // a factor; without keys 1
    float m_StartRotation = 0;   // radians
    float m_Gravity = 0;         // units per second, each second
    int m_MostParticles = 100;
    float m_Rate = 10; // particles per second
    int m_Burst = 0;   // particles at the start
    float m_Duration = 5;
    bool m_Loop = true, m_PlayWhenEnabled = true;
    bool m_RealTime = false; // keeps its pace in slow motion, but stands still with time
    AtEnd m_AtEnd = AtEnd::Nothing;
    Shape m_Shape = Shape::Point;
    float m_Angle = 25; // degrees to either side, of a cone
    Vector3 m_ShapeScale{1, 1, 1};
    float m_ForceMin = 0, m_ForceMax = 0;
    Curve m_ForceCurve;
    float m_ForceFactor = 0;

    bool m_Playing = false, m_Finished = true;
    float m_Time = 0, m_Due = 0; // seconds of emission; particles that are due, with fractions
    uint32_t m_Seed = 1;
    std::vector<Particle> m_Particles;
};

} // namespace engine
