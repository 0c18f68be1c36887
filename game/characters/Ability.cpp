/*
 * Gives abilities a default data record, an on and off switch, and button queries that the
 * character's brain answers.
 */
#include "game/characters/Ability.h"

#include "engine/type/Fields.h"

ENUM_NAMES(game::AbilityType, 0, 8);

namespace game {

COMPONENT_FIELDS(Ability) {
    FIELD(m_abilityType, "m_abilityType");
    FIELD(isEnabled, "isEnabled");
}

void Ability::InitData() { m_AbilityData = std::make_unique<AbilityData>(); }

void Ability::SetEnabled(bool value) {
    isEnabled = value;
    // The flag is already off here, so an override of ResetState sees the ability as disabled.
    if (!value) ResetState();
}

bool Ability::InputOrButton(std::initializer_list<InputBtnType> buttons) const {
    return Brain().InputOrButton(buttons);
}
bool Ability::InputAndButton(std::initializer_list<InputBtnType> buttons) const {
    return Brain().InputAndButton(buttons);
}

} // namespace game
