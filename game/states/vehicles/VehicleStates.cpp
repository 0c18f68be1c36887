/*
 * Gives the states of the mecha and the car typed access to their own machine and its rider.
 * InitModule casts the character once, and the helpers then use the stored references without
 * testing them, so it has to run before anything else here.
 */
#include "game/states/vehicles/VehicleStates.h"

#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/type/Fields.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/audio/AudioTool.h"
#include "game/vehicles/car/CarController.h"
#include "game/vehicles/mecha/MechaController.h"
#include "game/vehicles/mecha/MechaDetection.h"

namespace game {

COMPONENT_FIELDS(MechaState) {}

void MechaState::InitModule(CharacterController& character) {
    State::InitModule(character);
    m_Mecha = m_Character.As<MechaController>();
    m_MechaDetection = character.m_Detection.As<MechaDetection>();
}

// Asked of the machine at each call, not stored, so that a change of rider shows at once.
Ref<CharacterController> MechaState::m_Zephrin() const { return m_Mecha->m_Zephrin; }

void MechaState::FaceAxis() const {
    // A centred axis leaves him facing as he was.
    if (Actions().AxisMove.x != 0) Motor().Look(Actions().AxisMove.x > 0);
}

void MechaState::ShowOnGround(AnimaStateId animation) const {
    Show(Motor().IsGrounded() ? animation : AnimaStateId::InTheAir);
}

void MechaState::Sound(Util::AiAudioType sound) const {
    Util::AudioTool::Instance().PostSound(Object(), sound);
}

void MechaState::RaiseDust() const {
    // A template that fails to load just means no dust.
    if (const Ref<Template> dust = Resources::Load<Template>("Prefabs/Effect/Dize_Grounding_Effect"))
        Instantiate(*dust, GetTransform().Position());
}

COMPONENT_FIELDS(CarState) {}

void CarState::InitModule(CharacterController& character) {
    State::InitModule(character);
    m_Car = m_Character.As<CarController>();
}

Ref<CharacterController> CarState::m_Zephrin() const { return m_Car->m_Zephrin; }

} // namespace game
