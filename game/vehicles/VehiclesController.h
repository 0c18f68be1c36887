#pragma once

#include "game/characters/CharacterController.h"

namespace game {

// What the robot can ride.
class VehiclesController : public CharacterController {
    COMPONENT(VehiclesController, CharacterController)
public:
    Ref<CharacterController> m_Zephrin; // who last got in or out

protected:
    void ModuleAddInit() override;
};

} // namespace game
