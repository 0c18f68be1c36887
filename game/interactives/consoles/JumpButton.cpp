/*
 * Catches a jump press of the robot in the trigger and plays it out as a bump of the button.
 * OnTriggerEnter remembers the robot, OnStep turns its press into _jumpKeyPressed, and OnFrame
 * lets Travel move the button up and back. jumpEvent goes out once on the way, and no new press is
 * taken until the button is back.
 */
#include "game/interactives/consoles/JumpButton.h"

#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

COMPONENT_FIELDS(JumpButton) {
    FIELD(detectMask, "detectMask");
    FIELD(buttonTrans, "buttonTrans");
    FIELD(buttonSprite, "buttonSprite");
    FIELD(jumpEvent, "jumpEvent");
    FIELD(activeColor, "activeColor");
    FIELD(inactiveColor, "inactiveColor");
    FIELD(keyOffset, "keyOffset");
    FIELD(keyMoveTime, "keyMoveTime");
    FIELD(isActive, "isActive");
    CALL(Activate);
}

void JumpButton::OnStart() {
    if (buttonTrans) _buttonOriginalPos = buttonTrans->LocalPosition();
    Activate(isActive);
}

void JumpButton::Activate(bool active) {
    isActive = active;
    if (buttonSprite) buttonSprite->SetColour(active ? activeColor : inactiveColor);
}

void JumpButton::OnTriggerEnter(Collider& other) {
    if (!detectMask.Has(other.Object().Layer())) return;
    if (const auto robot = RobotIn(other)) _charactor = robot;
}

void JumpButton::OnTriggerExit(Collider& other) {
    if (detectMask.Has(other.Object().Layer())) _charactor = nullptr;
}

// A press lasts one step, which a slow frame would miss.
void JumpButton::OnStep() {
    if (!_charactor || !isActive || _jumpKeyPressed) return;
    if (!_charactor->m_Input->characterAction.jumpPressed) return;
    if (_charactor->m_StateManager->IsIn(StateType::RotateSwitch)) return;
    _jumpKeyPressed = true;
    _pressedTime = 0;
    _hasSendEvent = false;
}

void JumpButton::OnFrame() {
    if (_charactor && isActive && _jumpKeyPressed) Travel(Clock::FrameTime());
}

void JumpButton::Travel(float dt) {
    _pressedTime += dt;
    if (_pressedTime >= 2 * keyMoveTime) {
        _jumpKeyPressed = false;
        // The frames' moves up and down rarely cancel out, so the button is put exactly where
        // OnStart found it.
        return buttonTrans->SetLocalPosition(_buttonOriginalPos);
    }
    // With an offset of 0.1 and 0.5 s each way it moves 0.2 a second, up until 0.5 s and down
    // until 1 s.
    const float way = keyOffset / keyMoveTime * dt;
    buttonTrans->Translate({0, _pressedTime < keyMoveTime ? way : -way, 0});
    // The event is due halfway up, at 0.25 s of 0.5. The flag is not touched before that, and once
    // set it stops the later frames here.
    if (_pressedTime < keyMoveTime / 2 || std::exchange(_hasSendEvent, true)) return;
    Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::headButton);
    jumpEvent.Invoke();
}

} // namespace game
