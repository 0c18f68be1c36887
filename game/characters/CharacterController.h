#pragma once

#include <initializer_list>

#include "engine/object/SceneObject.h"
#include "game/foundation/Names.h"

namespace game {

// What a character may not do at present.
enum class Locked {
    Null = 1,
    Move = 2,
    Rotate = 4,
    Animat = 8,
    Interact = 16,
    Gravity = 32,
    Jump = 64,
    Physics = 128,
    Ability = 256,
    Input = 512,
    Skill = 1024,
    Collide = 2048,
    State = 4096,
};

// Skills, also as what a character has been given.
enum class SkillType { Magnetic = 1, Exchange = 2, Propeller = 4, Jetpack = 8, Hook = 16 };

// The base of every character: the robot, the human, enemies and vehicles.
class CharacterController : public Component {
    COMPONENT(CharacterController, Component)
public:
    Ref<Component> m_ModelController; // of its model
    Ref<Transform> m_transform;

    virtual bool IsBoss() const { return false; } // an enemy that is one

    bool IsZephCom(SkillType skill) const; // it has this skill

    void Lock(bool lock, std::initializer_list<Locked> flags);
};

} // namespace game
