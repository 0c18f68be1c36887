#pragma once

#include "game/foundation/Flags.h"

namespace game {

// Which skill one is; as a set, the skill modules that a character has been given.
enum class SkillType {
    Null = 0,
    Magnetic = 1,
    Exchange = 2,
    Propeller = 4,
    Jetpack = 8,
    Hook = 16,
    Scan = 32,
    AlertCheck = 64,
    PatrolScan = 128,
    CloseAttack = 256,
    PunctureAttack = 512,
    Shoot = 1024,
    UltrasonicWeapon = 2048,
    Toss = 4096,
    ShootStinger = 8192,
    ElectricAttack = 16384,
    CounterAttack = 32768,
    SelfDestruct = 65536,
};
template <>
inline constexpr bool kIsFlagSet<SkillType> = true;

} // namespace game
