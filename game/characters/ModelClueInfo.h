#pragma once

#include "game/characters/CharacterActionInfo.h"
#include "game/characters/CharacterController.h"

namespace game {

class CharacterBody;

// The base of a character's modules: brain, states, skills, abilities, senses, model.
class ModelClueInfo : public Component {
    COMPONENT(ModelClueInfo, Component)
public:
    Ref<CharacterController> m_Character;
    bool IsInit = false;

    // The controller calls them: InitModule on all, then GetModule on all, then Updata in each step.
    virtual void InitModule(CharacterController& character); // overrides call the base
    virtual void GetModule() {}                              // the siblings are there: look them up here
    virtual void ModelReset() {}                             // an item goes back to how it began
    virtual void Updata(float) {}

    // The owner and its modules. They throw when one is missing: where that may be, ask Character()'s fields.
    CharacterController& Character() const { return *m_Character; }
    CharacterData& Data() const;
    CharacterBrain& Brain() const;
    StateManager& States() const;
    SkillManager& Skills() const;
    AbilityManager& Abilities() const;
    CharacterMotor2D& Motor() const;
    CharacterBody& Body() const; // the motor's
    RigidBody& Rig() const;
    Detection& Senses() const;
    Interact& Interaction() const;
    ModelController& Model() const;
    SpriteAnimators& Animat() const;
    CharacterGraphics& Graphics() const;

    const CharacterActionInfo& Actions() const; // of this step; none without a brain
    float UpdateDeltaTime_Character() const { return Character().StepTime(); }

protected:
    // One flag or several: constexpr Locked kLocks = Locked::Move | Locked::Jump;
    void Lock(Locked locks) const { Character().Lock(locks, true); }
    void Unlock(Locked locks) const { Character().Lock(locks, false); }
    bool IsLock(Locked locks) const { return Character().IsLock(locks); }
};

} // namespace game
