/*
 * Turns an axis at its own speed, and faster for a while after each report of wind; a reset puts
 * back the first angle and state, and resets the platforms below it.
 */
#include "game/mechanisms/environment/Windmill.h"

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/foundation/time/SlowMotion.h"
#include "game/mechanisms/platforms/FragilePlatforms.h"

namespace game {

COMPONENT_FIELDS(Windmill) {
    FIELD(Activate, "Activate");
    FIELD(Speed, "Speed");
    FIELD(AddSpeedTime, "AddSpeedTime");
    FIELD(Axis, "Axis");
    CALL(DoStop);
}

void Windmill::OnStart() {
    m_HasStarted = true;
    AxisAngle = Axis->EulerAngles();
    BaseActivate = Activate;
    _resetables = GetAllBelow<FragilePlatformBearingInteractive>();
    Util::ExtendTool::AddActivateEvent(*this, Bind<&Windmill::OnActivate>(*this));
}

void Windmill::OnAddSpeed(float windSpeed) {
    m_Boost = windSpeed;
    // Set anew and not added up, so the boost ends AddSpeedTime after the last call.
    m_BoostTimeLeft = AddSpeedTime;
}

void Windmill::OnStep() {
    // A Speed of 20 with a boost of 10 turns it at 30.
    const float speed = Speed + (m_BoostTimeLeft > 0 ? m_Boost : 0);
    m_BoostTimeLeft = std::max(m_BoostTimeLeft - Clock::StepTime(), 0.0f);
    if (Activate) Axis->Rotate(Vector3::Forward * (speed * SlowedStepTime()));
}

void Windmill::ResetState() {
    // Before OnStart there is no first angle or state to go back to.
    if (!m_HasStarted) return;
    Activate = BaseActivate;
    m_BoostTimeLeft = 0;
    Axis->SetEulerAngles(AxisAngle);
    for (const auto& platform : _resetables)
        if (platform) platform->ResetState();
}

} // namespace game
