#pragma once

#include "game/characters/CharacterBrain.h"

namespace game {

// The brain of a vehicle that uses consoles: who asks it for a button or a stick gets its driver's.
class RiderBrain final : public CharacterBrain {
    COMPONENT(RiderBrain, CharacterBrain)
public:
    Vector2 GetAxis(InputAxisType axis) override { return Ask(&CharacterBrain::GetAxis, axis); }
    Vector2 GetAxisRaw(InputAxisType axis) override { return Ask(&CharacterBrain::GetAxisRaw, axis); }
    bool GetButton(InputBtnType button) override { return Ask(&CharacterBrain::GetButton, button); }
    bool GetButtonDown(InputBtnType button) override { return Ask(&CharacterBrain::GetButtonDown, button); }
    bool GetButtonUp(InputBtnType button) override { return Ask(&CharacterBrain::GetButtonUp, button); }

private:
    Ref<CharacterBrain> Driver() const; // empty while the vehicle obeys nobody

    template <class Answer, class Which>
    Answer Ask(Answer (CharacterBrain::*question)(Which), Which which) const {
        const Ref<CharacterBrain> driver = Driver();
        return driver ? ((*driver).*question)(which) : Answer{};
    }
};

} // namespace game
