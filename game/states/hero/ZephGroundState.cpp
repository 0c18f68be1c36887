/*
 * Holds what the hero's states on the ground share: tests of wind, danger and things to use, the
 * start of a jump, and the look and sound of sliding and of pushing a wall. Two values last from
 * call to call, the slide sound now playing and the time spent pushing. EndState clears both, so
 * the next visit starts afresh.
 */
#include "game/states/hero/ZephGroundState.h"

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/CharacterPlayerBrain.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/hero/ZephEffectsController.h"
#include "game/characters/model/ExpressionController.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/store/SdkManager.h"

namespace game {

namespace {
constexpr float kWallTouchTime = 0.01f, kWallLeanTime = 0.5f; // s
}

COMPONENT_FIELDS(ZephGroundState) {}

void ZephGroundState::EndState() {
    SetSliding(false, Util::GroundType::Ground);
    m_PushWallTime = 0;
}

bool ZephGroundState::IsInStrongWind() const {
    return Data().IsInWindArea() && Data().WindSpeedIsLargeThanThreshold();
}

bool ZephGroundState::IsEscaping() const {
    const Ref<CharacterPlayerBrain> player = Character().m_Input.As<CharacterPlayerBrain>();
    return player && player->AlertState == PlayerAlertState::Alert && Data().IsInEscapeArea();
}

// His copies stand and walk as he does, but use nothing.
bool ZephGroundState::FindsSomethingToUse(bool needCheckGround) const {
    return States().FinState<State>(StateType::PrepareInteract) &&
           zephDetection->IsInPrepareInteractState(needCheckGround);
}

bool ZephGroundState::IsTooHeavyToJump() { return Util::GlobalData().GravityPercent() >= 1; }

void ZephGroundState::StartJump(Util::GroundType ground) {
    if (ground == Util::GroundType::Sand) AchievementUtil::UnlockJumpOnSandAchievement();
    if (Motor().IsSliding()) Lock(Locked::Rotate); // until the jump ends
    SwitchState(StateType::Jump);
}

void ZephGroundState::SetExpression() const {
    ShowFace(IsEscaping() ? ExpressionId::Afraid : ExpressionId::Idle);
}

void ZephGroundState::ShowWindWalk() const {
    Show(SpriteAnimators::GetWindAreaMoveAnimaId(Motor(), Data()));
    ShowFace(ExpressionId::Afraid);
}

// May be called again and again: m_SlideSound remembers what is playing, and the audio is touched
// only on a change. Whatever is not Sand counts as Ground. Sliding from Ground onto Sand stops the
// first sound by its own type and then starts the other.
void ZephGroundState::SetSliding(bool isSliding, Util::GroundType ground) {
    using enum Util::GroundType;
    if (Model().ModelEffects) Model().ModelEffects->PlaySlidingEffect(isSliding, ground);
    const auto sound = isSliding ? std::optional(ground == Sand ? Sand : Ground) : std::nullopt;
    if (sound == m_SlideSound) return;
    Util::AudioTool& audio = Util::AudioTool::Instance();
    if (m_SlideSound) audio.PlayCharacterSlideSound(Character().Object(), false, *m_SlideSound);
    if (sound) audio.PlayCharacterSlideSound(Character().Object(), true, *sound);
    m_SlideSound = sound;
}

// Empty means that no pushing is to be shown. The time grows by one step a call: with steps of
// 0.004 s the first two only sync the position, and the third, at 0.012 s, gives PushWall. From
// about 0.5 s on it is PushWallLoop.
std::optional<AnimaStateId> ZephGroundState::PushWall() {
    if (zephDetection->isSkill() || !zephDetection->IsWall(Character().Dir())) return {};
    m_PushWallTime += Clock::StepTime();
    if (m_PushWallTime >= kWallTouchTime)
        return Clock::HasCome(m_PushWallTime, kWallLeanTime) ? AnimaStateId::PushWallLoop
                                                             : AnimaStateId::PushWall;
    zephDetection->SyncPos();
    return {};
}

} // namespace game
