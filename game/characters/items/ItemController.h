#pragma once

#include "game/characters/CharacterController.h"
#include "game/characters/CharacterData.h"

namespace game {

// The components that an item fetches, or adds when they are missing.
enum class ControllerCom {
    Physics = 1, // motor, box collider and rigid body
    Interact = 2,
    AbilityManager = 4,
    StateManager = 8,
    Inpt = 16,      // a brain
    Animators = 32, // fetches nothing
    LayerModel = 64,
    Detection = 128,
    Modle = 256, // the model controller below it; never added
    Skill = 512,
};
template <>
inline constexpr bool kIsFlagSet<ControllerCom> = true;

class ItemCharacterData : public CharacterData {
public:
    using CharacterData::CharacterData;

    bool isBurning = false;

    void Burning() { isBurning = true; }
    void ResetData() override { isBurning = false; }
};

// A thing that behaves like a small character: a box, a weight, an energy cube.
class ItemController : public CharacterController {
    COMPONENT(ItemController, CharacterController)
public:
    ControllerCom GetCom{};
    Listeners<Vector3> OnAddExternalVelocity; // whoever moves the item listens

    void UpdateBehaviour(float dt) override;
    void AddExternalVelocity(Vector3 v) override { OnAddExternalVelocity.Call(v); }
    virtual void ResetState(); // its data and all its modules
    void UpdataCom() { GetComs(); }

protected:
    void InitData() override;
    void ModuleAddInit() override;
    virtual void GetComs();
};

// Lets those who carry an energy cube tell a console by its type.
class PowerConsoleController final : public CharacterController {
    COMPONENT(PowerConsoleController, CharacterController)
protected:
    void ModuleAddInit() override { InitModules(); }
};

} // namespace game
