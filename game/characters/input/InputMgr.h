#pragma once

#include <map>

#include "engine/base/Vector.h"
#include "engine/input/Input.h"
#include "engine/input/InputPlayer.h"
#include "game/foundation/Singleton.h"

namespace game::InputModule {

class TouchRecognizer;

enum class InputAxisType { Move, Secondary };

enum class InputBtnType {
    Jump = 2,
    Interact = 4,
    Hold = 8,
    Pull = 16, // no player presses it
    Pause = 32,
    Select = 64,
    JoystickSelect = 128,
    SwitchRight = 256,
    SwitchLeft = 512,
    Select2 = 1024,
    Quit = 2048,
    Confirm = 4096,
    Screenshot = 8192,
};

// The player's input from keyboard, pads and touch screen. Asked inside a physics step, a press counts in one
// step; elsewhere in its whole frame.
class InputMgr : public Singleton<InputMgr> {
public:
    InputMgr();
    ~InputMgr();

    bool init = false; // false: all answers are zero and false

    void Init(Callback<void()> callback); // which comes some frames later
    void Update();                        // in each frame

    Vector2 GetAxis(InputAxisType axisType);    // x to the right, y up; devices add up
    Vector2 GetAxisRaw(InputAxisType axisType); // without smoothing
    Vector2 GetInputSecondary() { return GetAxis(InputAxisType::Secondary); }
    bool GetButton(InputBtnType btnType);
    bool GetButtonDown(InputBtnType btnType);
    bool GetButtonUp(InputBtnType btnType);

    void SetVibration(float motorLevel, float duration); // seconds
    void SetVibration(float motorLevel);                 // until changed
    void ShowCursor(bool isShow);

private:
    void Start(const Callback<void()>& callback);
    void ResetKeysOnce();
    void ListenToPads();
    void FollowDevice();
    Vector2 AddTouch(InputAxisType axisType, Vector2 axis);
    int ButtonId(InputBtnType btnType) const;

    Ref<InputPlayer> m_PlayerInput;
    InputDevice m_Device{};                              // that the pictures are for
    int m_Pad = 0;                                       // the id of the one that was used last
    std::map<InputAxisType, std::pair<int, int>> AxisId; // horizontal, vertical
    std::map<InputBtnType, int> BtnID;
    std::unique_ptr<TouchRecognizer> _touchRecoginzer;
};

} // namespace game::InputModule

namespace game::GameLogicFuncs {

// Nothing when the player has switched vibration off.
void SetJoyStickVibration(float level, float duration);
void SetJoyStickVibration(float level);

} // namespace game::GameLogicFuncs
