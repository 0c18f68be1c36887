#pragma once

#include "game/effects/decorations/EffectLine.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class Selects;

// The exchange arm's aim: of its four lines two crackle and two are straight.
class ExchangeSelectEffectLin final : public EffectLine, public Crackle {
    COMPONENT(ExchangeSelectEffectLin, EffectLine)
public:
    void SetPos(Vector3 start, Vector3 end) override;
};

// Sets and clears all effect lines below it together.
class ComEffectLine final : public Component {
    COMPONENT(ComEffectLine, Component)
public:
    void ResetTrail();
    void SetPos(Vector3 start, Vector3 end);

protected:
    void OnStart() override { lines = GetAllBelow<EffectLine>(); }

private:
    std::vector<Ref<EffectLine>> lines;
};

// The lightning behind the exchange arm's ball.
class ExchangeMoveLin final : public Component, public Crackle {
    COMPONENT(ExchangeMoveLin, Component)
public:
    void ResetTrail();
    void SetPoss(Vector3 start, Vector3 end);

protected:
    void OnCreated() override; // it is drawn in the frame in which it is first shown

private:
    std::vector<Ref<LineRenderer>> lines;
};

// Particles that are stretched from the arm to the aim point.
class MagneticLineEffectCtr final : public Component {
    COMPONENT(MagneticLineEffectCtr, Component)
public:
    void SetPos(const Selects& selects);
    void Stop();

private:
    Ref<SceneObject> effectsRoot, linesRoot; // 2 long at scale 1
    Ref<ParticleSystem> mainPs, subPs1, subPs2;
};

} // namespace game
