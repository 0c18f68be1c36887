/*
 * Steps a character's motor through the base class, then records its speed and displacement for
 * that step.
 */
#include "game/characters/motor/CharacterMotor2D.h"

#include "engine/type/Fields.h"
#include "game/characters/CharacterController.h"
#include "game/foundation/maths/MathTool.h"

namespace game {

COMPONENT_FIELDS(CharacterMotor2D) {}

void CharacterMotor2D::Init(CharacterController& character) {
    m_Character = character;
    // Starting from the present position keeps the first step from measuring a jump.
    m_StepEnd = GetTransform().Position();
    Init();
}

void CharacterMotor2D::UpdateBehaviour(float dt) {
    CharacterMotor::UpdateBehaviour(dt);
    m_Speed = Util::MathTool::toRound(Velocity().LengthSquared(), 2);
    const Vector3 position = GetTransform().Position();
    // Old minus new: going from x 2 to x 5 gives -3.
    RealSpeed = std::exchange(m_StepEnd, position) - position;
}

} // namespace game
