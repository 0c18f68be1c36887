/*
 * Replaces the motor's horizontal speed, frame by frame, with its slide speed while the slope is
 * steeper than a limit.
 */
#include "game/characters/motor/AutoSliderMotor.h"

#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(AutoSliderMotor) {
    FIELD(enableMotor, "enableMotor");
    FIELD(m_Motor, "_motor");
    FIELD(m_MaxSlopeAngle, "maxSlopeAngle");
}

void AutoSliderMotor::OnFrame() {
    // A slope of exactly the limit doesn't slide yet.
    if (!enableMotor || m_Motor->VerticalSlopeAngle() <= m_MaxSlopeAngle) return;
    m_Motor->SetVelocityX(-m_Motor->VerticalSlopeAngleSign() * m_Motor->slideSettings.speed);
}

} // namespace game
