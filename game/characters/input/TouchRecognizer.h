#pragma once

#include "engine/base/Vector.h"
#include "game/characters/input/InputMgr.h"

namespace game::InputModule {

// What the fingers on the screen mean: a stick that begins where the thumb goes down, and the buttons of the
// HUD.
class TouchRecognizer {
public:
    void Update();
    bool IsTouching() const;                       // a finger steers
    Vector2 GetAxis(InputAxisType axisType) const; // -1 to 1
    bool GetButton(InputBtnType btnType) const;
    bool GetButtonDown(InputBtnType btnType) const;
    Vector2 GetDpad() const; // of the HUD
};

} // namespace game::InputModule
