#pragma once

#include "game/characters/CharacterController.h"

namespace game {

// While another character rides on this one, pushes from outside move both alike.
class CharacterPressController final : public Component {
    COMPONENT(CharacterPressController, Component)
public:
    float height = 0.5f; // a rider is higher than this above it

protected:
    void OnCreated() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnDisabled() override { LetGo(); } // who stands on it may outlive it

private:
    void LetGo();

    Ref<CharacterController> character, otherCharacter;
    float originalExternalFactor = 1, otherOriginalExternalFactor = 1;
};

} // namespace game
