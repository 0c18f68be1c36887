#pragma once

#include "game/foundation/Flags.h"

namespace game {

// Characters, and the things that behave like them.
enum class CharacterType {
    Zephrin,
    EnergyCube,
    PowerConsole,
    Indicator,
    MagneticLamp,
    Mecha,
    Box,
    Car,
    FragileWalls,
    FragileGround,
    ElevatorControlPanel,
    AI,
    Handle,
    CabinDoor,
    RotateIndicator,
    Bracket,
    Seesaw,
    MaxBox,
    PushSwitch,
    RotateGround,
    DamageZeph,
    Platform,
    CarHangWeight = Platform, // content calls it "Platform"
    Plug,
    Ragdoll,
    Socket,
};

// What a character skips at present. Locks are not counted: one release undoes any number of sets.
enum class Locked {
    Null = 1, // always set
    Move = 2,
    Rotate = 4, // turning round
    Animat = 8,
    Interact = 16,
    Gravity = 32,
    Jump = 64,
    Physics = 128, // the motor's step
    Ability = 256,
    Input = 512, // the actions are cleared instead
    Skill = 1024,
    Collide = 2048,
    State = 4096, // the state machine's step and every switch
};

enum class Environment {
    Ordinary = 1,
    Indoor = 2,
    Water = 4,
    Space = 8,
    Car = 16,
    MovePlatform = 32,
    Hang = 64,
    Wind = 128,
};

enum class CharacterAttributeType { Magnetic = 1, Exchange = 2 };

template <>
inline constexpr bool kIsFlagSet<Locked> = true;
template <>
inline constexpr bool kIsFlagSet<Environment> = true;
template <>
inline constexpr bool kIsFlagSet<CharacterAttributeType> = true;

// A weight. Sums go beyond Lv9.
enum class PressLv { Lv0, Lv1, Lv2, Lv3, Lv4, Lv5, Lv6, Lv7, Lv8, Lv9 };

// When a character takes its step: with the physics, in the frame, or late in the frame.
enum class UpdateType { FixedUpdate, Update, LateUpdate };

enum class DieType {
    Tumble,
    ElectricShock,
    Seize,
    DirArea,
    Press,
    Collide,
    Drowning,
    Punctured,
    Burning,
    Steamed,
    Dismember,
    Shot,
    Ultrasonic,
};

enum class MovementState { Normal, WallSlide, Dash, JetPack };
enum class PoseState { Normal, Crouch };

// Holds the present one of such states, and the one before.
template <class T>
class StateMachineController {
public:
    T CurrentState() const { return currentState; }
    T PreviousState() const { return previousState; }
    bool isCurrentlyOnState(T state) const { return currentState == state; }
    void SetState(T state) {
        previousState = currentState;
        currentState = state;
    }

private:
    T currentState{}, previousState{};
};

} // namespace game
