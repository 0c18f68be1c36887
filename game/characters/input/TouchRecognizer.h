#pragma once

#include <vector>

#include "engine/input/Touches.h"
#include "game/characters/input/InputMgr.h"

namespace game {
class GameUI;
}

namespace game::InputModule {

class PressButton;

// What the fingers on the screen mean: a stick that begins where a thumb goes down in the lower left of the
// screen, and the buttons of the HUD.
class TouchRecognizer {
public:
    void Update();                                         // in each frame
    bool IsTouching() const { return !_dataDict.empty(); } // a finger steers
    Vector2 GetAxis(InputAxisType axisType) const;         // -1 to 1
    Vector2 GetAxisRaw(InputAxisType axisType) const;      // pixels of drag
    Vector2 GetTouchPos() const;                           // of the first finger
    Vector2 GetDpad() const;                               // of the HUD's arrows

    // Of the HUD: Jump, Interact, Select and Select2.
    bool GetButton(InputBtnType btnType) const;
    bool GetButtonDown(InputBtnType btnType) const;
    bool GetButtonUp(InputBtnType btnType) const;
    // Whether this place of the screen is at the magnet's button, or at that of the exchange arm.
    bool IsInSelect1Range(Vector2 pos) const;
    bool IsInSelect2Range(Vector2 pos) const;

private:
    struct TouchData {
        int finger;
        Vector2 StartPosition, Position, Offset; // pixels
        bool IsLeft;                             // it went down in the left half
    };
    void Process(const Touch& touch);
    void FindOffsets();
    Ref<GameUI> Hud() const;

    std::vector<TouchData> _dataDict; // in the order in which they came
    Vector2 _offsetFirst, _offsetSecond;
    mutable Ref<GameUI> _gameUI;
};

} // namespace game::InputModule
