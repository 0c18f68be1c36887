#pragma once

#include "engine/object/Transform.h"
#include "game/foundation/IResetable.h"

namespace game {

class FragilePlatformBearingInteractive;

// A wheel that turns, faster in a gust. It may carry fragile platforms.
class Windmill final : public Component, public IResetable {
    COMPONENT(Windmill, Component)
public:
    static constexpr int FrameOrder = -1; // before the platforms that follow it

    void OnAddSpeed(float windSpeed);
    void OnActivate(bool turns) { Activate = turns; }
    void DoStop() { Activate = false; }
    void ResetState() override;

protected:
    void OnStart() override;
    void OnStep() override;

private:
    bool Activate = false;
    float Speed = 2;        // degrees a second
    float AddSpeedTime = 5; // s that a gust's boost outlasts it
    Ref<Transform> Axis;

    bool m_HasStarted = false, BaseActivate = false;
    Vector3 AxisAngle;
    float m_Boost = 0, m_BoostTimeLeft = 0;
    std::vector<Ref<FragilePlatformBearingInteractive>> _resetables;
};

} // namespace game
