#pragma once

#include "engine/base/Vector.h"
#include "game/foundation/Names.h"

namespace game {

// What a character wants to do in this step. States, abilities and skills read this, never the devices.
struct CharacterActionInfo {
    bool right = false, left = false, up = false, down = false;
    bool jumpPressed = false, jumpReleased = false; // in this step
    bool jumpAction = false;                        // the press, unless jumping is withheld
    bool dashPressed = false, dashReleased = false, jetPack = false;
    Vector2 AxisMove = {}; // without smoothing

    // Buttons that are held.
    bool Interact = false, Hold = false, Pause = false, Select = false, JoystickSelect = false;
    bool SwitchRight = false, SwitchLeft = false, Select2 = false;

    void Reset() { *this = {}; }
    bool isEmpty() const { // of moves; the axis and the held buttons do not count
        return !(right || left || up || down || jumpPressed || jumpReleased || dashPressed || dashReleased ||
                 jetPack);
    }
};

} // namespace game
