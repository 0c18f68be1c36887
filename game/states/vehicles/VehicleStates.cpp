#include "game/states/vehicles/VehicleStates.h"

#include "engine/type/Fields.h"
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

Ref<CharacterController> MechaState::m_Zephrin() const { return m_Mecha->m_Zephrin; }

COMPONENT_FIELDS(CarState) {}

void CarState::InitModule(CharacterController& character) {
    State::InitModule(character);
    m_Car = m_Character.As<CarController>();
}

Ref<CharacterController> CarState::m_Zephrin() const { return m_Car->m_Zephrin; }

} // namespace game
