/*
 * Fills the character's actions either from named input or from simple decisions that hold for a
 * while. Each update first checks that the chosen source is there, then reads the input or, once
 * the wait has run out, takes the next step of the sequence or looks at the target again. Between
 * decisions the directions stay as they were.
 */
#include "game/characters/CharacterHybridBrain.h"

#include "engine/base/Log.h"
#include "engine/input/InputPlayer.h"
#include "engine/type/Fields.h"

ENUM_NAMES(game::CharacterHybridBrain::Behaviour, 0, 1);

namespace game {

RECORD_FIELDS(InputData) {
    FIELD(player, "player");
    FIELD(horizontal, "horizontal");
    FIELD(vertical, "vertical");
    FIELD(jump, "jump");
}
RECORD_FIELDS(CharacterHybridBrain::TimedAction) {
    FIELD(duration, "duration");
    FIELD(right, "right");
    FIELD(left, "left");
    FIELD(jump, "jump");
}
COMPONENT_FIELDS(CharacterHybridBrain) {
    FIELD(m_IsAI, "isAI");
    FIELD(m_InputData, "inputData");
    FIELD(m_Behaviour, "behaviour");
    FIELD(m_Sequence, "sequence");
    FIELD(m_Target, "target");
    FIELD(m_ReachDistance, "reachDistance");
    FIELD(m_RefreshTime, "refreshTime");
    CALL(SetBrainType);
}

// Returns the reason why this kind of brain cannot run, or null. ReadInput, PlaySequence and
// Follow use their data without a check of their own and rely on this one.
const char* CharacterHybridBrain::Missing(bool ai) const {
    if (!ai) return m_InputData ? nullptr : "The input data field is null";
    if (m_Behaviour == Behaviour::Follow) return m_Target ? nullptr : "Follow behaviour is null";
    return m_Sequence.empty() ? "Sequence behaviour is null" : nullptr;
}

void CharacterHybridBrain::SetBrainType(bool ai) {
    if (const char* missing = Missing(ai)) return Log::Warning(missing);
    m_IsAI = ai;
    // The sequence begins anew, and without a wait the next update decides at once.
    m_Next = 0;
    m_Wait = 0;
    ResetActions();
}

void CharacterHybridBrain::UpdateInput(float dt) {
    if (Missing(m_IsAI)) return ResetActions();
    if (!m_IsAI) return ReadInput();
    // A jump lasts one update, while directions last until the next decision. A duration of 1 with
    // steps of 0.25 holds for four updates; the fifth decides again.
    characterAction.jumpPressed = characterAction.jumpAction = false;
    if (m_Wait <= 0) m_Behaviour == Behaviour::Follow ? Follow() : PlaySequence();
    m_Wait -= dt;
}

void CharacterHybridBrain::ReadInput() {
    const Ref<InputPlayer> player = InputPlayer::Find(m_InputData->player);
    if (!player) return ResetActions();
    const Vector2 axis =
        player->AxisRaw(player->ActionId(m_InputData->horizontal), player->ActionId(m_InputData->vertical));
    const int jump = player->ActionId(m_InputData->jump);
    // The whole record is replaced, so actions not named here fall back to their defaults.
    characterAction = {.right = axis.x > 0,
                       .left = axis.x<0, .up = axis.y> 0,
                       .down = axis.y < 0,
                       .jumpPressed = player->WentDown(jump),
                       .jumpReleased = player->WentUp(jump),
                       .jumpAction = player->WentDown(jump),
                       .AxisMove = axis};
}

void CharacterHybridBrain::PlaySequence() {
    // The counter runs on and the remainder wraps it: three entries play as 0, 1, 2, 0.
    const TimedAction& action = m_Sequence[m_Next++ % m_Sequence.size()];
    SetDirAction(action.right, action.left);
    characterAction.jumpPressed = characterAction.jumpAction = action.jump;
    m_Wait = action.duration;
}

void CharacterHybridBrain::Follow() {
    // The distance counts both axes, but the walk is only sideways: a target straight above gives
    // no direction, however far it is.
    const Vector2 way(m_Target->Position() - Character().Position());
    const bool isFar = way.Length() > m_ReachDistance;
    SetDirAction(isFar && way.x > 0, isFar && way.x < 0);
    m_Wait = m_RefreshTime;
}

} // namespace game
