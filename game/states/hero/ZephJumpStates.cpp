/*
 * Covers the hero in flight, in a jump that fails and on being knocked down. The flight shows its
 * animation until the motor reports a landing or plain ground, or a zip line comes within reach.
 * The failed jump runs for a fixed time, during which a buff slows him and the way behind him is
 * barred. The knock-down has no update of its own: it takes its locks and its face on starting and
 * returns both on ending.
 */
#include "game/states/hero/ZephJumpStates.h"

#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/hero/Buffs.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/hero/ZephHorizontalMove.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/model/ExpressionController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/audio/AudioTool.h"
#include "game/skills/SkillManager.h"

namespace game {

COMPONENT_FIELDS(ZephJumpState) {}

void ZephJumpState::StartState() {
    zephDetection->HideButtons();
    GraspChains();
    Util::AudioTool::Instance().PlayCharacterJumpSound(Character().Object(), true, GroundUnderfoot());
    Show(AnimaStateId::Jump);
}

void ZephJumpState::StateUpdate(float) {
    const CharacterMotor2D& motor = Motor();
    // A landing is asked for before plain ground, which would otherwise send him to Idle or Move
    // first.
    if (motor.IsGrounding()) return SwitchState(StateType::Grounding);
    if (motor.IsGrounded())
        return SwitchState(HasMoveInput() && motor.IsSliding() ? StateType::Move : StateType::Idle);
    Show(AnimaStateId::InTheAir);
    if (FindsZipLine()) SwitchState(StateType::ZipLine);
}

COMPONENT_FIELDS(ZephJumpFailState) { FIELD(m_SpeedFactor, "speedMutiplier"); }

void ZephJumpFailState::StartState() {
    _takeTime = 0;
    GraspChains();
    Lock(Locked::Rotate);
    // Facing right bars the left side and the other way round. Rotate is locked as well, so he
    // cannot turn to get past this.
    if (IsFacingRight())
        zeph->_horizontalMove->LockMoveLeft(true);
    else
        zeph->_horizontalMove->LockMoveRight(true);

    const auto slowness = std::make_shared<SpeedBuff>(m_SpeedFactor, 0.0f, false);
    Data().AddBuff(slowness);
    // The callback shares the pointer, so the very buff that was added is handed back for removal.
    AtEnd([this, slowness] { Data().RemoveBuff(slowness); });

    if (!Motor().IsGrounded()) return Show(AnimaStateId::InTheAir);
    Util::AudioTool::Instance().PostSound(Character().Object(), Util::CharacterAudioType::zephJumpFail);
    Show(AnimaStateId::JumpFail);
}

void ZephJumpFailState::StateUpdate(float dt) {
    if (!Motor().IsGrounded()) Show(AnimaStateId::InTheAir);
    // With the constructor's 0.55 s and updates of 0.1 s, the sixth update reaches 0.6 and ends
    // the state.
    if ((_takeTime += dt) > stateDuration) return WalkOrStand();
    Animat().SetBlendValue(HasMoveInput() ? 0.5f : 0);
}

void ZephJumpFailState::EndState() {
    Unlock(Locked::Rotate);
    // Both sides are released, because which one was barred depended on his facing at the start
    // and is not stored.
    zeph->_horizontalMove->LockMoveLeft(false);
    zeph->_horizontalMove->LockMoveRight(false);
}

COMPONENT_FIELDS(ZephFallDownState) {}

void ZephFallDownState::StartState() {
    zephDetection->HideButtons();
    Skills().Interrupt();
    Lock(Locked::Input | Locked::Interact);
    Show(AnimaStateId::FallDown);
    ShowFace(ExpressionId::Fall);
    Util::AudioTool::Instance().PostSound(Character().Object(), Util::CharacterAudioType::zephDown);
}

void ZephFallDownState::EndState() {
    Unlock(Locked::Input | Locked::Interact);
    ShowFace(ExpressionId::Idle);
}

} // namespace game
