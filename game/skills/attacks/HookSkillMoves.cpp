// Raising and lowering the hook, and what scenes do with it.
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/model/Ragdoll.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/maths/Bezier.h"
#include "game/skills/attacks/Captive.h"
#include "game/skills/attacks/Hook.h"
#include "game/skills/attacks/HookSkill.h"
#include "game/states/hero/ZephHazardStates.h"

namespace game {

constexpr float kLoweredHook = 0.02f; // of the chain
constexpr float kModelSwingWay = 4;
constexpr float kModelDropPause = 0.5f, kModelSwingOnTime = 1, kHeroSwingTime = 2; // s
constexpr float kHeroSwingSpeed = -4;

// Puts everything back to the lowered hook without a move. EndMove comes last so that the
// callbacks it runs find the hook already reset.
void HookSkill::InitHook() {
    _isActiveHook = false;
    if (_hookModel) Destroy(std::exchange(_hookModel, nullptr)->Object());
    hook->SetBackParent();
    chain->EndAt(hook->origin->GetTransform());
    HangAt(kLoweredHook, 1);
    EndMove();
}

// The percentage is stored first because GetChainTangent reads it from the chain. A facing of -1
// turns the hook against the direction of the curve.
void HookSkill::HangAt(float percent, float facing) {
    chain->percent = percent;
    hook->GetTransform().SetPosition(chain->bezier->GetPoint(percent));
    hook->GetTransform().SetRight(GetChainTangent() * facing);
}

float HookSkill::Facing() const { return Motor().IsFacingRight() ? 1 : -1; }
Vector3 HookSkill::GetChainTangent() const { return chain->bezier->GetTangent(chain->percent); }

void HookSkill::SetViewSortingLayer(const std::string& layerName) {
    hook->SetSortingLayer(layerName);
    chain->SetSortingLayer(layerName);
}

// One move at a time

void HookSkill::Move(Routine motion, Callback<void()> whenOver) {
    m_Move.Stop();
    const std::vector<Callback<void()>> displaced = std::exchange(m_WhenMoved, {std::move(whenOver)});
    m_IsRising = false;
    const RoutineHandle started = StartRoutine(std::move(motion));
    if (!started.IsDone()) m_Move = started;
    for (const Callback<void()>& callback : displaced) callback();
}

// The list and the handle are taken out before the callbacks run, so a callback can begin a new
// move without having it stopped or its own callback lost.
void HookSkill::EndMove() {
    const std::vector<Callback<void()>> waiting = std::exchange(m_WhenMoved, {});
    m_IsRising = false;
    std::exchange(m_Move, {}).Stop();
    for (const Callback<void()>& callback : waiting) callback();
}

// Up and down

void HookSkill::ActiveHook(Callback<void()> callback, float speed) {
    if (_isActiveHook) return callback();
    _activeSpeed = speed;
    m_IsRising ? m_WhenMoved.push_back(std::move(callback)) : Move(Raise(), std::move(callback));
}

// From 0.02 at a speed of 0.5 this takes about 1.96 s. The flag is set before EndMove so that the
// callbacks find the hook raised and can launch it.
Routine HookSkill::Raise() {
    m_IsRising = true;
    while (chain->percent < 1) {
        HangAt(std::min(chain->percent + _activeSpeed * Clock::FrameTime(), 1.0f), Facing());
        if (chain->percent < 1) co_await NextFrame();
    }
    _isActiveHook = true;
    chain->EndAt(hook->GetTransform());
    hook->GetTransform().SetRotation({});
    EndMove();
}

void HookSkill::InActiveHook(Callback<void()> callback, float speed) {
    // A hook that isn't fully up answers at once, and a raise still under way goes on.
    if (!std::exchange(_isActiveHook, false)) return callback();
    Move(Lower(speed, 1), std::move(callback));
}

// The facing is handed in rather than read each frame, so a turn of the owner doesn't flip the
// hook halfway down.
Routine HookSkill::Lower(float speed, float facing) {
    chain->EndAt(hook->origin->GetTransform());
    while (chain->percent > kLoweredHook) {
        HangAt(chain->percent - speed * Clock::FrameTime(), facing);
        co_await NextFrame();
    }
    EndMove();
}

// Scenes

void HookSkill::CatchZephrinModel() {
    if (chain->percent < 1) HangAt(1, Facing());
    // With a copy already hanging, a second call adds none.
    if (!_hookModel) _hookModel = Captive::HangCopy(Character(), *hook->hookPos);
}

void HookSkill::DropZephrinModel(float dropSpeed, float backSpeed) {
    if (_hookModel) Move(DropModel(dropSpeed, backSpeed));
}

void HookSkill::DropPlayer() {
    // Clearing the flag stops the steps of the launch, which would compete with the swing for the
    // hook.
    _isActiveHook = false;
    Move(DropHero());
}

void HookSkill::DoLock(ZephrinCharacterController& controller, bool isLock) {
    ZephCatchedState::DoLock(controller, isLock);
}

// Moves the hook along its own right axis, off the curve, with the chain's end tied to it; a
// negative speed goes backwards.
Routine HookSkill::Swing(float speed, float seconds) {
    chain->EndAt(hook->GetTransform());
    for (float time = 0; time < seconds; time += Clock::FrameTime()) {
        hook->GetTransform().Translate(hook->GetTransform().Right() * (speed * Clock::FrameTime()));
        co_await NextFrame();
    }
}

Routine HookSkill::DropModel(float dropSpeed, float backSpeed) {
    const float facing = Facing();
    // Time is way over speed, so the swing covers 4 units at any speed: 8 a second takes 0.5 s. A
    // speed of zero skips it, and with it the division.
    if (dropSpeed > 0) co_await Swing(facing * dropSpeed, kModelSwingWay / dropSpeed);
    hook->Open();
    if (const Ref<Ragdoll> model = std::exchange(_hookModel, nullptr)) Captive::DropCopy(Character(), *model);
    co_await Seconds(kModelDropPause);
    co_await Swing(facing * backSpeed, kModelSwingOnTime);
    // The swings have taken the hook off the curve; Lower has to begin from its top.
    chain->percent = 1;
    co_await Lower(1, facing);
}

Routine HookSkill::DropHero() {
    // At -4 a second for 2 s, the hook backs off 8 units before it lets him go.
    co_await Swing(kHeroSwingSpeed, kHeroSwingTime);
    hook->Open();
    if (const auto hero = Caught()) Captive::HandOver(*hero);
    hook->target = nullptr;
}

} // namespace game
