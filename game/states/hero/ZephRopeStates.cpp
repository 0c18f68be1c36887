/*
 * Hangs the hero on a link of a rope, lets him climb and swing, and sends him off with the rope's
 * speed. An anchor below the current link marks his grip: climbing slides it to the neighbouring
 * link and then makes it that link's child. Without wind FollowAnchor places his body by it; with
 * wind OnFrame places the model instead. What StartState changes is undone by calls registered
 * with AtEnd, Unhook among them. Break leads to the second state, which waits for the ground.
 */
#include "game/states/hero/ZephRopeStates.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/type/Fields.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/hero/ZephVerticalMove.h"
#include "game/characters/hero/ZephrinCharacterData.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/model/IKManager.h"
#include "game/characters/model/PlayerModelController.h"
#include "game/characters/motor/CharacterGraphics.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/playback/AnimationRelays.h"
#include "game/frame/LayerMgr.h"
#include "game/mechanisms/ropes/RopeScript.h"
#include "game/ui/hud/GameUI.h"

namespace game {

constexpr Locked kHangingLocks = Locked::Ability | Locked::Gravity;
constexpr float kWindTakesModelTime = 0.1f; // s
constexpr float kFallClearTime = 0.5f;      // s after letting go in which he is not solid
constexpr float kRopeDeadZone = 0.1f;
constexpr float kMainlyVertical = 0.8f; // the stick's x stays below this share of its y
constexpr Vector3 kClawGrip{0.8f, 0.5f, 0};

static bool CanBeHeld(const Ref<ChainObject>& link) { return link && link->isInteraction(); }

COMPONENT_FIELDS(ZephOnChainState) {
    FIELD(jumpSpeedX, "jumpSpeedX");
    FIELD(jumpSpeedY, "jumpSpeedY");
    FIELD(climbSpeed, "climbSpeed");
    FIELD(xOffset, "xOffset");
    FIELD(yOffset, "yOffset");
    FIELD(animationEvents, "animationEvents");
}

void ZephOnChainState::StartState() {
    _currentChainObject = Interaction().interactChainObj;
    _targetNode = nullptr;
    // Leaves before anything is locked or registered, so there is nothing to undo.
    if (!_currentChainObject) return Break();
    Show(AnimaStateId::HoldRope);
    Lock(kHangingLocks);
    LayerMask& obstacles = Motor().layerMaskSettings.obstacles;
    // The mask is copied before the next line changes it, and the copy is put back when the state
    // ends.
    AtEnd([this, before = obstacles] { Motor().layerMaskSettings.obstacles = before; });
    obstacles.bits &= ~Layers::Mask({"Building"}).bits;
    Motor().ResetVelocity();
    Character().m_AbilityManager->FinAbility<ZephVerticalMove>(AbilityType::VerticalMove)->EndRise();
    Hook();
    Motor().HangHighFallings();
    OnAnimationEvent(animationEvents, "climb", [this] {
        if (_currentChainObject) _currentChainObject->rope->RopeClimbSoundAudio(Character().Object());
    });
    if (const Ref<GameUI> hud = GetGameUIIfNeeds()) hud->SwitchToDropIcon();
    AtEnd([this] { Unhook(); });
}

void ZephOnChainState::Hook() {
    ChainObject& link = *_currentChainObject;
    InState = bool(link.rope->wind);
    if (InState) After(kWindTakesModelTime, [this] { SetModelFollowsBody(false); });
    link.rope->Hang(link, Character(), true);
    // If he let go less than 0.5 s ago, the pending call would make him solid while he hangs here.
    m_TurnsSolid.Cancel();
    Character().Get<BoxCollider>()->SetTrigger(true);

    // 1 when he is to the right of the link, otherwise -1. He turns to face the rope, and the
    // offset keeps him on the side he came from.
    const float side = Character().Position().x > link.Position().x ? 1 : -1;
    Motor().Look(side < 0);
    // As a child of the link it swings along with it.
    _anchor = SceneObject::Create("anchor", &link.Object()).GetTransform();
    offset = {xOffset * side, yOffset, 0};
    if (const Ref<RopeClawHook> claw = link.rope->clawHook)
        HoldClawHook({claw->offset.x * side, claw->offset.y});
}

void ZephOnChainState::HoldClawHook(Vector2 grip) {
    // Replaces the offset set in Hook, since the claw brings its own.
    offset = {grip.x, grip.y, 0};
    for (const IKType hand : {IKType::Left, IKType::Right}) {
        Model().m_ikMgr->SetIkAct(hand, true);
        Model().m_ikMgr->SetIkLocalPos(hand, kClawGrip);
        AtEnd([this, hand] { Model().m_ikMgr->SetIkAct(hand, false); });
    }
}

void ZephOnChainState::StateUpdate(float dt) {
    if (!_currentChainObject || !_currentChainObject->IsActive()) return Break(); // unloaded, or being reset
    const Vector2 axis = Actions().AxisMove;
    if (std::abs(axis.x) < kRopeDeadZone && std::abs(axis.y) < kRopeDeadZone)
        _currentChainObject->rope->AddForces(0);
    if (Actions().jumpPressed || UDWall()) return Break();
    ClimbUpdate(dt);
    // ClimbUpdate lets go at the lower end of the rope, and then the rest must not run.
    if (!IsCurrent()) return;
    if (zephdata->HangIn) Swing();
    ShowHold();
    if (!InState) FollowAnchor(dt);
}

// The rope is simulated after this step: he goes to where it will be, or his hands would trail behind it.
void ZephOnChainState::FollowAnchor(float dt) {
    // At 3 units a second and a step of 0.02 s he is placed 0.06 ahead.
    const Vector2 lead = _currentChainObject->rig->Velocity() * dt;
    const Vector3 place = _anchor->Position() + offset + Vector3(lead.x, lead.y, 0);
    Character().GetTransform().SetPosition(place);
    Motor().Teleport(place);
}

void ZephOnChainState::OnFrame() {
    if (!InState || !_anchor) return;
    const float angle = _anchor->EulerAngles().z;
    // The offset turns with the rope, so his hands stay on it: at 90 degrees (0.5, -0.6) becomes
    // (0.6, 0.5).
    model->SetPosAndRotate(_anchor->Position() + Quaternion::Euler(0, 0, angle) * offset, angle);
}

// While this is off, OnFrame alone places the model; Unhook turns it on again.
void ZephOnChainState::SetModelFollowsBody(bool follows) const {
    Graphics().EnableRoll(follows);
    Graphics().EnablePos(follows);
}

void ZephOnChainState::ShowHold() const {
    const CharacterActionInfo& actions = Actions();
    const ChainObject& link = *_currentChainObject;
    if (actions.right || actions.left)
        return Show(actions.right == IsFacingRight() ? AnimaStateId::RopeFront : AnimaStateId::RopeRear);
    const bool climbs =
        link.isInteraction() && ((actions.up && CanBeHeld(link.preNode)) || (actions.down && link.nextNode));
    Show(climbs ? AnimaStateId::RopeUp : AnimaStateId::HoldRope);
}

// Climbing

bool ZephOnChainState::UDWall() const {
    constexpr float kReach = 0.1f;
    const Vector2 feet = _currentChainObject->Position() + Vector2(offset);
    // Starts 0.1 above his feet and ends at them, so he lets go once the ground is that close.
    return bool(Physics::RayCast(feet + Vector2(0, kReach), Vector2::Down, kReach, LayerMgr::Ground2Mask()));
}

void ZephOnChainState::ClimbUpdate(float dt) {
    const CharacterActionInfo& actions = Actions();
    // A stick at (0.5, 1) climbs, one at (0.9, 1) does not. A stick at rest returns here too,
    // since 0 >= 0, and so a climb pauses between two links.
    if (std::abs(actions.AxisMove.x) >= kMainlyVertical * std::abs(actions.AxisMove.y)) return;
    // A climb once begun goes on to its target even if up changes to down. On arrival SwitchNode
    // empties the target, and the next link can be chosen in the same update.
    if (_targetNode) Climb(dt);
    if (_targetNode || !(actions.up || actions.down)) return;
    const Ref<ChainObject> next = actions.up ? _currentChainObject->preNode : _currentChainObject->nextNode;
    // Going down, he lets go where no further link can be held; going up, he just stays at the
    // top.
    if (CanBeHeld(next))
        _targetNode = next;
    else if (!actions.up)
        Break();
}

void ZephOnChainState::Climb(float dt) {
    // The faster his body moves, the larger the step: a speed of 3 makes it nine times as long.
    // Speeds below 1 count as 1, and from 10 on the factor stays at 100.
    const float way = climbSpeed * dt * Clamp(Rig().Velocity().LengthSquared(), 1, 100);
    const Vector3 target = _targetNode->GetTransform().Position();
    const Vector3 place = MoveTowards(_anchor->Position(), target, way);
    // MoveTowards gives the target itself once it is within reach, so the exact comparison holds.
    // The anchor is then placed by its new parent instead.
    if (place == target) return SwitchNode();
    _anchor->SetPosition(place);
}

void ZephOnChainState::SwitchNode() {
    _currentChainObject = std::exchange(_targetNode, nullptr);
    _currentChainObject->rope->SwitchNode(*_currentChainObject);
    _anchor->SetParent(_currentChainObject->GetTransform(), KeepPlace::Reset);
    GameLogicFuncs::SetJoyStickVibration(0.1f, 0.1f);
}

// Swinging

void ZephOnChainState::Swing() {
    RopeScript& rope = *_currentChainObject->rope;
    // Only the direction is kept: a speed of -2.5 gives (-1, 0).
    const Vector2 way = Vector2(_currentChainObject->rig->Velocity().x, 0).Normalised();
    if (IsWallTowards(way))
        rope.Wall(way);
    else
        rope.Swing(Character());
}

bool ZephOnChainState::IsWallTowards(Vector2 way) const {
    // He needs more room behind him than in front.
    const float reach = (way.x > 0) == IsFacingRight() ? 0.3f : 0.4f;
    const Vector2 head(Model().head()->Position());
    // All three heights around his head must hit, so an edge or a gap does not count as a wall.
    return std::ranges::all_of(std::array{0.0f, 0.3f, -0.4f}, [&](float height) {
        return bool(Physics::RayCast(head + Vector2(0, height), way, reach, LayerMgr::Ground2Mask()));
    });
}

// Letting go

void ZephOnChainState::Unhook() {
    Motor().HangHighFallings();
    if (_currentChainObject) _currentChainObject->rope->Hang(_currentChainObject, Character(), false);
    zephdata->HangIn = false; // also when the rope is gone
    if (_anchor) Destroy(_anchor->Object());
    // Until then he passes through what he has just left. Hook cancels this call if he takes hold
    // again sooner.
    m_TurnsSolid.Start(kFallClearTime,
                       {*this, [this] { Character().Get<BoxCollider>()->SetTrigger(false); }});
    Motor().Teleport(Character().Position());
    Motor().SetVelocity(LetGoSpeed());
    Unlock(kHangingLocks);
    // The model is handed back only if wind had been moving it, and the flag is cleared for the
    // next rope.
    if (std::exchange(InState, false)) SetModelFollowsBody(true);
    if (const Ref<GameUI> hud = GetGameUIIfNeeds()) hud->SwitchToJumpIcon();
}

Vector2 ZephOnChainState::LetGoSpeed() const {
    const Vector2 swing = _currentChainObject ? _currentChainObject->rig->Velocity() : Vector2::Zero;
    const float dir = Actions().left ? -1 : Actions().right ? 1 : 0;
    const float x = dir == 0 ? swing.x / 2 : swing.x + jumpSpeedX * dir;
    // With a swing of 2 and right held, x is 2 + 3 = 5, cut to 4.5; with neither side held it is
    // 1. The vertical speed has no limit here.
    return {Clamp(x, -1.5f * jumpSpeedX, 1.5f * jumpSpeedX), swing.y + jumpSpeedY};
}

COMPONENT_FIELDS(ZephJumpFromRopeState) {}

void ZephJumpFromRopeState::StartState() { Show(AnimaStateId::InTheAir); }

void ZephJumpFromRopeState::StateUpdate(float) {
    const CharacterMotor2D& motor = Motor();
    if (!motor.IsGrounded()) return;
    // Asked first, so a landing that needs the Grounding state is not cut short by Move or Idle.
    if (motor.IsGrounding()) return SwitchState(StateType::Grounding);
    SwitchState(HasMoveInput() && motor.IsSliding() ? StateType::Move : StateType::Idle);
}

} // namespace game
