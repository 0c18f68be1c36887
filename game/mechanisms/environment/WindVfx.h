#pragma once

#include "engine/base/Colour.h"
#include "engine/base/Curve.h"
#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace engine {
class ParticleSystem;
}

namespace game {

// The argument of "MSG_ADJUST_WIND", which changes the fog of the weather.
struct WindObject {
    float Size = 0, HoriSpd = 0, Density = 0;
    Colour Col;
    float LerpTime = 0, Duration = 0, RandomRange = 0;
};

// What is seen of a gust: dust sweeps in from its side, stays, and sweeps out at the other.
class WindVfx final : public Component {
    COMPONENT(WindVfx, Component)
public:
    void DoShow(int windDir, float duration);
    void DoShow(); // with the times of the last run
    void DoStop(); // sweeps out now
    void Stopping() { m_isStopping = true; }
    void Stopped();
    void StopAct(); // hides it, unless it is in its normal run

protected:
    void OnStep() override;

private:
    void TurnFog(int windDir) const;

    Ref<Transform> Move;
    float StartSpeed = 0, StartTime = 0, StayTime = 0, EndSpeed = 0, EndTime = 0; // units a second, s

    float m_curTime = 0;
    bool m_startMove = false, m_isStopping = false, m_forceStop = false;
    float m_startSpeed = 0, m_stayTime = 0, m_endSpeed = 0, m_endTime = 0; // of this run
};

// Dust and embers that drift with a wind.
class WindEffect final : public Component {
    COMPONENT(WindEffect, Component)
public:
    void SetSpeed(int windDir, float min, float max, float dur);
    void SetSpeed(int windDir, const Curve& curve, float multiplier, float dur);

private:
    Ref<ParticleSystem> Dust1, Dust2, Embers;
};

} // namespace game
