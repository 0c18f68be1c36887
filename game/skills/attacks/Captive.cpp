/*
 * Frees the hero from whatever holds him, hangs him on a grip as its child, and sets him down
 * again. Seize begins with Wrest, so that nothing else still pulls at him when the grip takes
 * over, and then locks his physics. LetGo, HandOver and Kill share SetDown, which undoes the
 * parenting and that lock, and differ in what becomes of his state and input. Whether a grip holds
 * him is stored nowhere: In reads it from the hierarchy.
 */
#include "game/skills/attacks/Captive.h"

#include <algorithm>

#include "engine/message/Messages.h"
#include "engine/physics/RigidBody.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/model/Ragdoll.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/objects/Physics2Dt.h"
#include "game/mechanisms/arms/RobotHook.h"
#include "game/skills/SkillManager.h"
#include "game/states/hero/ZephHazardStates.h"
#include "game/vehicles/VehiclesController.h"

namespace game::Captive {

// Whoever uses something in these states is put back to it, in each step or at their end.
constexpr StateType kTiedTo[] = {StateType::OnChain,   StateType::ZipLine,  StateType::PullAndPush,
                                 StateType::UseHandle, StateType::Interact, StateType::RotateSwitch,
                                 StateType::Take,      StateType::Put,      StateType::Propeller};

// A hooked hero is a child of the hook; no parent, or one without a RobotHook, gives an empty
// result.
static Ref<RobotHook> HookOf(const CharacterController& hero) {
    const Ref<Transform> holder = hero.GetTransform().Parent();
    return holder ? holder->Get<RobotHook>() : nullptr;
}

void Wrest(CharacterController& hero) {
    VehiclesController::LetGoOf(hero);
    if (const Ref<RobotHook> hook = HookOf(hero)) hook->Unhook();
    if (Player() == hero) Messages::Send("MSG_PLAYER_SEIZED"); // a board lets go of him
    if (hero.m_skill) hero.m_skill->PutArmsAway();
    StateManager& states = *hero.m_StateManager;
    if (std::ranges::count(kTiedTo, states.CurType())) states.SwitchState(StateType::Idle);
}

void Seize(ZephrinCharacterController& hero, Transform& grip) {
    Wrest(hero);
    hero.m_StateManager->SwitchState(StateType::Catched);
    // The switch can be refused, so the state is asked for afterwards instead of being taken for
    // granted.
    if (!hero.m_StateManager->IsIn(StateType::Catched)) hero.EnableGraphicRoll(false); // dragged all the same
    hero.Lock(Locked::Physics, true);
    hero.m_rigidbody->SetInterpolate(false); // or his body would keep him where the last step left it
    hero.SetParent(grip);
}

Ref<ZephrinCharacterController> In(const Ref<Transform>& grip) {
    return grip ? grip->GetBelow<ZephrinCharacterController>(true) : nullptr;
}

// The grip may have turned him.
static void SetDown(ZephrinCharacterController& hero) {
    CharacterMotor2D& motor = *hero.m_Motor2D;
    // Comes first, so that the rotation and position set below are no longer relative to the grip.
    hero.SetParent(nullptr);
    hero.GetTransform().SetRotation(motor.Rotation());
    // Gives the motor the place where he hangs now, before Physics is unlocked at the end.
    motor.Teleport(hero.Position());
    motor.ResetGroundedState();
    motor.ResetHighFalling();
    hero.EnableGraphicRoll(true);
    hero.Lock(Locked::Physics, false);
}

void LetGo(ZephrinCharacterController& hero) {
    SetDown(hero);
    // If the switch to Catched was refused, he is in some other state, which is left alone.
    if (hero.m_StateManager->IsIn(StateType::Catched)) hero.BackToIdle();
}

void HandOver(ZephrinCharacterController& hero) {
    ZephCatchedState::DoLock(hero, false);
    // Locked after DoLock has lifted the locks of the caught state, so that it can't be undone by
    // that.
    hero.Lock(Locked::Input, true);
    SetDown(hero);
}

void Kill(ZephrinCharacterController& hero) {
    SetDown(hero);
    hero.Lock(Locked::State, false); // what kept him from being caught would keep him from dying
    hero.Die(DieType::Seize);
}

Ragdoll& HangCopy(CharacterController& carrier, Transform& grip) {
    Ragdoll& copy = *Ragdoll::Create(Ragdoll::RagdollType::Player2);
    copy.ColliderActivate(false);
    for (const Ref<RigidBody>& piece : copy.AllRig) piece->SetInterpolate(false);
    copy.GetTransform().SetParent(grip, KeepPlace::Reset);
    // Set although the colliders are off, because DropCopy turns them on while the copy still
    // overlaps its carrier. Nothing here ends it.
    Util::Physics2Dt::toIgnoreCollision2D(copy.GetTransform(), carrier.GetTransform(), true);
    return copy;
}

void DropCopy(CharacterController& carrier, Ragdoll& copy) {
    // Leaves the grip before the colliders come back, so the pieces no longer move with it once
    // they can collide.
    copy.GetTransform().SetParent(carrier.GetTransform().Parent());
    for (const Ref<RigidBody>& piece : copy.AllRig) piece->SetInterpolate(true);
    copy.ColliderActivate(true);
}

} // namespace game::Captive
