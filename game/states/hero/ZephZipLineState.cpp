/*
 * Carries the hero along a zipline by its own steps while physics and rotation are locked.
 * StartState takes the line from the current interaction object and pulls his attach point onto
 * it, StateUpdate speeds him up and checks whether the ride goes on, and EndState hands his
 * position and speed back to the motor. The lines ridden are remembered beyond the ride, until he
 * lands.
 */
#include "game/states/hero/ZephZipLineState.h"

#include <algorithm>

#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/ExpressionController.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/audio/AudioTool.h"
#include "game/mechanisms/ropes/ZpZipline.h"
#include "game/skills/SkillManager.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"

namespace game {

constexpr Locked kZipLocks = Locked::Physics | Locked::Rotate;
constexpr float kZipGripHeight = 0.7f; // of his height
constexpr float kZipGlideDelay = 0.5f; // s until it is heard
constexpr float kZipRumblesFrom = 0.5f, kZipRumble = 0.1f;
constexpr float kZipLetGoDistance = 1;

COMPONENT_FIELDS(ZephZipLineState) {}

// The handler stays bound after the ride, which is how Land hears of the landing that follows it.
void ZephZipLineState::GetModule() { Motor().OnGroundCollision.Add(Bind<&ZephZipLineState::Land>(*this)); }

void ZephZipLineState::StartState() {
    // Cleared before the check for a line, because EndState gives the motor this speed even when
    // no ride came about.
    _speed = 0;
    _zipLine = Interaction().curInteractObj.As<ZpZipline>();
    if (!_zipLine) return SwitchState(StateType::Idle);
    m_Ridden.push_back(_zipLine);
    m_Direction = _zipLine->GetLinearNLine();
    Motor().Look(m_Direction.x >= 0);
    Skills().Interrupt();
    Lock(kZipLocks);
    Util::AudioTool::Instance().PostSound(Character().Object(), Util::CharacterAudioType::zephGrabStrop);
    After(kZipGlideDelay, [this] {
        Util::AudioTool::Instance().PostSound(Character().Object(), Util::CharacterAudioType::zephStropGlide);
    });
    Animat().SetAnimatorState(AnimaStateId::ZipLine);
    // The attach point has a fixed offset from his position, so moving the body by the gap puts
    // that point on the line.
    MoveBy(_zipLine->GetClosestPointOnZipline(GetAttachPoint()) - GetAttachPoint());
    ShowRide(true);
}

void ZephZipLineState::StateUpdate(float dt) {
    if (_zipLine) {
        m_Direction = _zipLine->GetLinearNLine();
        // With an acceleration of 4, a maxSpeed of 5 and steps of half a second the speed goes 2,
        // 4, 5 and then stays at 5.
        _speed = std::min(_speed + _zipLine->acceleration * dt, _zipLine->maxSpeed);
        const bool isFree = MoveBy(m_Direction * (_speed * dt));
        if (_speed > kZipRumblesFrom) GameLogicFuncs::SetJoyStickVibration(kZipRumble);
        // The ride lasts while nothing blocks him, the line is active and his attach point is
        // within 1 unit of it. Past the end, the closest point stays behind and the distance grows
        // until he lets go.
        if (isFree && _zipLine->isActive &&
            _zipLine->GetDistToClosestPointOnZipline(GetAttachPoint()) <= kZipLetGoDistance)
            return;
    }
    SwitchState(StateType::Idle);
    Data().IsFromZipLine = true;
}

void ZephZipLineState::EndState() {
    Unlock(kZipLocks);
    Motor().Teleport(Character().Position());
    Motor().ResetGroundedState(); // he may have walked into the line
    Motor().HangHighFallings();
    // He keeps his momentum: a level line to the right at speed 5 releases him with a velocity of
    // (5, 0).
    Motor().SetVelocity(Vector2(m_Direction * _speed));
    for (const auto sound :
         {Util::CharacterAudioType::zephGrabStrop, Util::CharacterAudioType::zephStropGlide})
        Util::AudioTool::Instance().PostSound(Character().Object(), sound, false);
    GameLogicFuncs::SetJoyStickVibration(0);
    ShowRide(false);
}

Vector3 ZephZipLineState::GetAttachPoint() const {
    return Character().Position() + Character().GetTransform().Up() * (Body().height * kZipGripHeight);
}

// A line that he still touches takes him again when he has left it.
void ZephZipLineState::Land() {
    if (IsCurrent()) return; // his step ends the ride
    // The list is emptied before the lines are dropped from Interacts, so IsFallingFrom is false
    // for them from here on.
    for (const Ref<ZpZipline>& line : std::exchange(m_Ridden, {})) std::erase(Interaction().Interacts, line);
}

bool ZephZipLineState::IsFallingFrom(const Ref<IInteractive>& line) const {
    return std::ranges::count(m_Ridden, line) > 0;
}

// False when something solid stops him.
bool ZephZipLineState::MoveBy(Vector3 way) const {
    const Vector3 end = Motor().Position() + way;
    Motor().SetVelocityY(way.y); // by this it knows what he passes from below
    Motor().Move(way, false, false);
    // The end point was worked out before the move, so whatever is missing now was blocked. Gaps
    // below minimumMovement count as a free way.
    return Distance(Motor().Position(), end) < CharacterMotor::minimumMovement;
}

void ZephZipLineState::ShowRide(bool isRiding) const {
    if (const Ref<ExpressionController> face = Model().expressionCtr)
        face->SetExpression(isRiding ? ExpressionId::Fear : ExpressionId::Idle);
    if (const Ref<GameUI> hud = UIManager::Instance().GetUI<GameUI>()) hud->ShowButtonsAlone(!isRiding);
}

} // namespace game
