/*
 * Turns the player's input into the hero's actions, or walks him to a point when a script has
 * taken over. UpdateInput picks one source per step: nothing during a flashback, the walk under
 * UseAI, otherwise the input unless the screen is dark. A walk is set up by MoveTo, advanced by
 * AIUpdate and closed by EndNavigation, which reports whether he arrived. Apart from this, the
 * alert state and the escape area together decide on a speed buff, of which only a weak pointer is
 * kept here.
 */
#include "game/characters/CharacterPlayerBrain.h"

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/hero/Buffs.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/debugging/debug.h"
#include "game/levels/flashbacks/FlashbackMgr.h"
#include "game/skills/attacks/Captive.h"
#include "game/ui/windows/UIManager.h"

ENUM_NAMES(game::PlayerAlertState, 0, 1);

namespace game {

using InputModule::InputMgr;

constexpr float kAxisThreshold = 0.8f;              // beyond it the stick gives a direction
constexpr float kPatience = 1.5f, kLeastWay = 0.1f; // s in which a walk has to get that much further

COMPONENT_FIELDS(CharacterPlayerBrain) {
    CALL(UseAI);
    CALL(LookAt);
    CALL(SetPlayerAlertState);
}

// The order matters: a flashback also halts a scripted walk, which goes on afterwards because its
// state is kept, whereas darkness stops only the player's input.
void CharacterPlayerBrain::UpdateInput(float) {
    if (FlashbackMgr::Instance().IsRunning()) return ResetActions(); // its pictures cover the room
    if (_isAI) return AIUpdate();
    UIManager::Instance().IsDark() ? ResetActions() : ReadInput(); // nobody can steer what he doesn't see
}

// The player's input

void CharacterPlayerBrain::ReadInput() {
    CharacterActionInfo& action = characterAction;
    action.AxisMove = GetAxisRaw(InputAxisType::Move);
    // The four directions need more than the threshold on their own axis: a stick at (0.7, 0.7)
    // sets none of them, though AxisMove still carries the value.
    action.right = action.AxisMove.x > kAxisThreshold;
    action.left = action.AxisMove.x < -kAxisThreshold;
    action.up = action.AxisMove.y > kAxisThreshold;
    action.down = action.AxisMove.y < -kAxisThreshold;
    action.jumpPressed = GetButtonDown(InputBtnType::Jump);
    action.jumpReleased = GetButtonUp(InputBtnType::Jump);
    // On a rope jumpPressed still reports the press; only jumpAction stays false.
    action.jumpAction = IsJumpAction();
    action.Interact = GetButton(InputBtnType::Interact);
    action.Hold = GetButton(InputBtnType::Hold);
    action.Pause = GetButton(InputBtnType::Pause);
    action.Select = GetButton(InputBtnType::Select);
    action.Select2 = GetButton(InputBtnType::Select2);
}

Vector2 CharacterPlayerBrain::GetAxis(InputAxisType axisType) {
    return InputMgr::Instance().GetAxis(axisType);
}
Vector2 CharacterPlayerBrain::GetAxisRaw(InputAxisType axisType) {
    return InputMgr::Instance().GetAxisRaw(axisType);
}
Vector2 CharacterPlayerBrain::GetInputSecondary() { return InputMgr::Instance().GetInputSecondary(); }
bool CharacterPlayerBrain::GetButton(InputBtnType btnType) { return InputMgr::Instance().GetButton(btnType); }
bool CharacterPlayerBrain::GetButtonUp(InputBtnType btnType) {
    return InputMgr::Instance().GetButtonUp(btnType);
}

bool CharacterPlayerBrain::GetButtonDown(InputBtnType btnType) {
    const bool isDown = InputMgr::Instance().GetButtonDown(btnType);
    // Any query that finds the jump button going down renews the time, not just the one in
    // ReadInput.
    if (isDown && btnType == InputBtnType::Jump) lastPressJumpTime = Clock::RealTime();
    return isDown;
}

bool CharacterPlayerBrain::IsJumpAction() {
    for (const StateType onRope : {StateType::OnRope, StateType::OnChain, StateType::JumpFromRope})
        if (States().IsIn(onRope)) return false;
    return GetButtonDown(InputBtnType::Jump);
}

// Walking by itself

void CharacterPlayerBrain::UseAI(bool use) {
    // Clearing on both changes keeps the last actions of one source from lasting into the other. A
    // walk is not ended here: one set up before UseAI(true) waits for it.
    ResetActions();
    _isAI = use;
}

// The distance is squared, so to stop within 0.5 pass 0.25. The largest float as the way left
// makes the first measurement in IsBlocked count as progress, which starts the patience afresh for
// each walk.
void CharacterPlayerBrain::MoveTo(Vector2 target, float distSqr, CharacterController::Done callback) {
    _target = target;
    _distSqr = distSqr;
    _callback = std::move(callback);
    _startNav = true;
    m_WayLeft = std::numeric_limits<float>::max();
}

void CharacterPlayerBrain::StopAIMove() {
    if (_startNav) SetDirAction(false, false); // nothing else would let go of it
    EndNavigation(false);
}

void CharacterPlayerBrain::AIUpdate() {
    if (!_startNav) return;
    // Last step's direction is dropped first, so the step that arrives leaves him standing.
    ResetActions();
    const Vector2 way = _target - Vector2(GetTransform().Position());
    if (way.LengthSquared() > _distSqr) {
        // After the jump the walk is still on; the next step measures the way again and ends it as
        // an ordinary arrival.
        if (std::abs(way.x) > way.y && IsBlocked(std::abs(way.x))) return JumpAhead();
        return SetDirAction(way.x >= 0, way.x < 0);
    }
    debug::log("Stop nav");
    EndNavigation(true);
}

// Compares with the last mark, not the last step, so slow progress adds up. With a mark of 5, a
// way of 4.95 is no progress and only asks whether the patience is over; 4.85 becomes the new mark
// and restarts it. Walking away never moves the mark.
bool CharacterPlayerBrain::IsBlocked(float way) {
    if (way > m_WayLeft - kLeastWay) return m_Patience.IsOver();
    m_WayLeft = way;
    m_Patience.Start(kPatience);
    return false;
}

// A box that the player has left there must not end the scene.
void CharacterPlayerBrain::JumpAhead() { TeleportTo(Vector3(_target)); }

void CharacterPlayerBrain::EndNavigation(bool arrived) {
    // The flag is cleared and the callback taken out before the call, so a MoveTo made inside it
    // is not overwritten afterwards.
    _startNav = false;
    std::exchange(_callback, nullptr)(arrived); // it may begin the next walk
}

void CharacterPlayerBrain::TeleportTo(Vector3 position) {
    Captive::Wrest(Character());
    CharacterBrain::TeleportTo(position);
}

void CharacterPlayerBrain::LookAt(bool isRight) { Motor().Look(isRight); }

void CharacterPlayerBrain::PlayScenarioAnima(ScenarioType scenarioType, const Util::BagData& data,
                                             ExpressionId expId, Callback<void()> callback) {
    // Works only for a ZephrinCharacterController, as the result of the cast is used directly.
    m_Character.As<ZephrinCharacterController>()->Scenario(scenarioType, data, expId, std::move(callback));
}

// Escaping

void CharacterPlayerBrain::SetPlayerAlertState(PlayerAlertState state) {
    // The state must be set first, because AddEscapeSpeedBuff checks it. Outside an escape area an
    // alert adds nothing, so entering one later takes another call to AddEscapeSpeedBuff.
    AlertState = state;
    state == PlayerAlertState::Alert ? AddEscapeSpeedBuff() : RemoveEscapeSpeedBuff();
}

void CharacterPlayerBrain::AddEscapeSpeedBuff() {
    // While the earlier buff lives no second one is added, so repeated alerts don't stack.
    if (AlertState != PlayerAlertState::Alert || !Data().IsInEscapeArea() || !_escapeSpeedBuff.expired())
        return;
    const auto buff = std::make_shared<SpeedBuff>(Data().EscapeSpeedFactor, 0.0f, false);
    _escapeSpeedBuff = buff;
    Data().AddBuff(buff);
}

void CharacterPlayerBrain::RemoveEscapeSpeedBuff() {
    // When the buffs are already gone the lock yields null and nothing is left to remove.
    if (const std::shared_ptr<BuffBase> buff = _escapeSpeedBuff.lock()) Data().RemoveBuff(buff);
}

} // namespace game
