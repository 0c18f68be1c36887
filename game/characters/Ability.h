#pragma once

#include <memory>
#include <string>

#include "game/characters/CharacterBrain.h"

namespace game {

enum class AbilityType {
    Null,
    Move,
    HorizontalMove,
    VerticalMove,
    FacingDirection,
    EnviromentEffect,
    Loading,
    Filth,
    WallAlignment,
};

using CharacterAbilityEvent = Listeners<>;

// An ability may keep a richer record: see Ability::InitData.
struct AbilityData : Referable {
    AbilityType m_AbilityType = AbilityType::Null;
};

// A way to move that works in every step, whatever the state. It lies below the character's child "Ability".
class Ability : public ModelClueInfo {
    COMPONENT(Ability, ModelClueInfo)
public:
    explicit Ability(AbilityType type = AbilityType::Null) : m_abilityType(type) {}

    AbilityType m_abilityType; // each once on a character
    std::unique_ptr<AbilityData> m_AbilityData;

    virtual void InitData();     // after InitModule: makes m_AbilityData
    virtual void GetAbility() {} // the siblings are there: look them up here
    virtual bool IsApplicable() const { return isEnabled; }
    virtual void Process(float) {} // in each step in which it is applicable
    virtual void ResetState() { isEnabled = false; }
    virtual std::string GetInfo() const { return {}; }

    bool IsEnabled() const { return isEnabled; }
    void SetEnabled(bool value); // off also resets it; the component itself stays on

protected:
    bool InputBtn(InputBtnType button) const { return Brain().GetButton(button); }
    bool InputOrButton(std::initializer_list<InputBtnType> buttons) const;
    bool InputAndButton(std::initializer_list<InputBtnType> buttons) const;
    StateMachineController<MovementState>& movementController() const {
        return Character().movementController;
    }
    StateMachineController<PoseState>& poseController() const { return Character().poseController; }

    bool isEnabled = true;
};

} // namespace game
