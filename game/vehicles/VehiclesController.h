#pragma once

#include "game/characters/items/ItemController.h"

namespace game {

enum class VehiclesState { Null = 1, Activate = 2, Drive = 4, Platform = 8 };
template <>
inline constexpr bool kIsFlagSet<VehiclesState> = true;

// What the robot can ride. It starts inert: activating gives it physics, gravity and animation, a rider gives
// it moving, turning and jumping. While he drives, its brain holds a copy of his actions.
class VehiclesController : public ItemController {
    COMPONENT(VehiclesController, ItemController)
public:
    static constexpr int FrameOrder = ItemController::FrameOrder + 1; // after who drives has read the input

    Ref<CharacterController> m_Zephrin; // who last got in or out

    // None of them depends on another.
    bool IsActivate() const { return HasFlags(m_State, VehiclesState::Activate); }
    bool IsDrive() const { return HasFlags(m_State, VehiclesState::Drive); }
    bool IsPlatform() const { return HasFlags(m_State, VehiclesState::Platform); }

    void Activate(bool isActivate);
    void EActivate() { Activate(true); }
    void Platform(bool islock) { SetFlags(m_State, VehiclesState::Platform, islock); }
    // Seating the rider, showing him and switching his state are left to the derived classes.
    virtual void Drive(bool isActivate, Ref<CharacterController> character);

    // The one that he sits in, or whose lift he stands on. Empty on foot.
    static Ref<VehiclesController> Around(const CharacterController& rider);
    // Whatever takes him away, a scene or an enemy, does this first, as the end of his state Steer does. He
    // stays where he is, and so does what he drove.
    static void LetGoOf(CharacterController& rider);

    Ref<CharacterBrain> DriversBrain() const; // empty without a driver, and under Locked::Input
    void UpdateBehaviour(float dt) override;

protected:
    void StartModule() override;
    virtual void LoseRider() {} // vacates the seat, whatever the vehicle is doing
    // For those that a motor moves. Nothing happens when there is no ground within 4 units below.
    void StandOnGround(Vector3 position);

    VehiclesState m_State = VehiclesState::Null;
};

} // namespace game
