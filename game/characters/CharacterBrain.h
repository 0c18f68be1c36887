#pragma once

#include <initializer_list>

#include "game/characters/ModelClueInfo.h"

namespace game {

namespace InputModule {
enum class InputAxisType;
enum class InputBtnType;
} // namespace InputModule
using InputModule::InputAxisType;
using InputModule::InputBtnType;

// Decides what the character wants to do in this step. This one wants nothing but what others set.
class CharacterBrain : public ModelClueInfo {
    COMPONENT(CharacterBrain, ModelClueInfo)
public:
    CharacterActionInfo characterAction;
    bool assistJump = false; // a jump on the player's behalf, pressed just before a landing ended
    bool assistJumpReleased = false;
    bool isFear = false; // the vehicle walks frightened

    virtual bool IsAI() const { return false; }
    virtual void UpdateInput(float) {}
    virtual void TeleportTo(Vector3 position);

    virtual Vector2 GetAxis(InputAxisType) { return {}; }
    virtual Vector2 GetAxisRaw(InputAxisType) { return {}; }
    virtual Vector2 GetInputSecondary() { return {}; }
    virtual bool GetButton(InputBtnType) { return false; }
    virtual bool GetButtonDown(InputBtnType) { return false; }
    virtual bool GetButtonUp(InputBtnType) { return false; }
    bool InputOrButton(std::initializer_list<InputBtnType> buttons);  // one is held
    bool InputAndButton(std::initializer_list<InputBtnType> buttons); // all are

    CharacterActionInfo CharacterAction() const { return characterAction; }
    void ResetActions() { characterAction.Reset(); }
    void SetAction(const CharacterActionInfo& action) { characterAction = action; }
    void SetDirAction(bool isRight, bool isLeft);
    void SetInteractAction(bool value) { characterAction.Interact = value; }
    void SetUpAction(bool value) { characterAction.up = value; }

protected:
    void OnDisabled() override { ResetActions(); }
};

} // namespace game
