/*
 * Runs a loop of hooks that lift cabins out of a slot and drop them further on. A pick chains its
 * stages through callbacks and a routine: the hook moves to its goal, grips, waits, moves back,
 * and its last callback makes the loop advance all hooks by one point. A move itself only stores a
 * goal, a speed and a callback, and OnStep does the travelling.
 */
#include "game/mechanisms/factory/HookConveyor.h"

#include "engine/animation/Animator.h"
#include "engine/picture/SortingGroup.h"
#include "engine/picture/SortingLayers.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/effects/colours/SetColorEffects.h"

namespace game {

// A move counts as done when the hook is nearer than this. It is not snapped onto the goal, so it
// may rest slightly beside it.
constexpr float kHookArrival = 0.2f; // units
constexpr float kGripTime = 1;       // s

// A hook

COMPONENT_FIELDS(PhysicalBirthCabinHook) {
    FIELD(hook, "hook");
    FIELD(colorSetter, "colorSetter");
    FIELD(hookSorting1, "hookSorting1");
    FIELD(hookSorting2, "hookSorting2");
}

void PhysicalBirthCabinHook::OnCreated() {
    if (hook) _animator = hook->Get<Animator>();
    _movePos = GetTransform().Position(); // before its first move it picks where it stands
}

void PhysicalBirthCabinHook::Move(Vector3 pos, float speed, Done callback) {
    _startMove = true;
    _movePos = pos;
    _moveSpeed = speed;
    _callback = std::move(callback);
}

void PhysicalBirthCabinHook::OnStep() {
    if (!_startMove) return;
    Transform& own = GetTransform();
    if (Distance(own.Position(), _movePos) >= kHookArrival)
        return own.SetPosition(MoveTowards(own.Position(), _movePos, _moveSpeed * Clock::StepTime()));
    // The flag and the callback are both cleared before the call. The callback may be MoveNext,
    // which starts a new move on this same hook, and clearing them afterwards would wipe that move
    // out.
    _startMove = false;
    if (const Done arrived = std::exchange(_callback, {}); arrived.IsAlive()) arrived();
}

void PhysicalBirthCabinHook::MoveAndPick(BirthCabinSlot& slot, float speed, Done pickAtion) {
    _slot = slot;
    _backPos = Vector2(GetTransform().Position());
    _pickMoveFinishCallback = std::move(pickAtion);
    // The goal stays the one of the last move; just the speed and the callback are new.
    Move(_movePos, speed, Bind<&PhysicalBirthCabinHook::Pick>(*this));
}

// With an empty slot the claw closes on nothing, and the loop goes on.
void PhysicalBirthCabinHook::Pick() {
    birthCabin = _slot->birthCabin;
    if (birthCabin) {
        birthCabin->BePicked();
        // The cabin is kinematic by now, so its own step no longer drives it and it can travel as
        // a child of the claw.
        birthCabin->GetTransform().SetParent(hook->GetTransform());
        birthCabin->GetTransform().SetLocalRotation({});
    }
    _animator->Play("rbClose");
    StartRoutine(MoveBack());
}

Routine PhysicalBirthCabinHook::MoveBack() {
    co_await Seconds(kGripTime);
    // The speed is still that of the pick move, so the way back is as fast as the way there.
    Move(Vector3(_backPos), _moveSpeed, _pickMoveFinishCallback);
}

void PhysicalBirthCabinHook::Drop() {
    _animator->Play("rbOpen");
    // Taken out of the member first, so a further Drop opens the claw and finds no cabin to let
    // go.
    const Ref<PhysicalBirthCabin> cabin = std::exchange(birthCabin, nullptr);
    if (!cabin) return;
    cabin->GetTransform().SetParent({});
    KeepAcrossScenes(cabin->Object()); // as its pool made it
    cabin->BeDroped();
}

void PhysicalBirthCabinHook::GoBehind(int sortingLayer) {
    colorSetter->SetEndColor();
    Sort(sortingLayer);
}

void PhysicalBirthCabinHook::ComeToFront(int sortingLayer) {
    colorSetter->SetStrColor();
    Sort(sortingLayer);
}

void PhysicalBirthCabinHook::Sort(int sortingLayer) {
    // SetLayer takes no argument, so the layer must be in the setter before the call.
    colorSetter->m_SortingLayerID = sortingLayer;
    colorSetter->SetLayer();
    SetHookSortingLayer(sortingLayer);
}

void PhysicalBirthCabinHook::SetHookSortingLayer(int id) {
    hookSorting1->SetSortingLayer(id);
    hookSorting2->SetSortingLayer(id);
}

// The loop

COMPONENT_FIELDS(PhysicalHookConveyor) {
    FIELD(pickIndex, "pickIndex");
    FIELD(dropIndex, "dropIndex");
    FIELD(hooks, "hooks");
    FIELD(movePoints, "movePoints");
    FIELD(slot, "slot");
    FIELD(pickMoveSpeed, "pickMoveSpeed");
    FIELD(moveSpeed, "moveSpeed");
    CALL(Pick);
}

void PhysicalHookConveyor::OnStart() {
    frontId = SortingLayers::Number("InteractFront");
    backId = SortingLayers::Number("InteractBack");
    // The hooks start at the points of their list positions. Later only indexId goes on, while the
    // order of the list stays.
    for (size_t i = 0; i < hooks.size(); ++i) hooks[i]->indexId = int(i);
}

void PhysicalHookConveyor::Pick() {
    // Searches by present point and not by list position: with three hooks and a pickIndex of 0,
    // the one found after a single advance is hooks[2], as (2 + 1) % 3 is 0.
    const auto hook = std::ranges::find(hooks, pickIndex, [](const auto& each) { return each->indexId; });
    if (hook != hooks.end())
        (*hook)->MoveAndPick(*slot, pickMoveSpeed, Bind<&PhysicalHookConveyor::MoveNext>(*this));
}

void PhysicalHookConveyor::MoveNext() {
    for (const Ref<PhysicalBirthCabinHook>& hook : hooks) Advance(*hook);
}

void PhysicalHookConveyor::Advance(PhysicalBirthCabinHook& hook) {
    // Tested before the index goes on, so a cabin falls when its hook is about to leave the drop
    // point. With the default indices, one picked at 0 rides to 1 on this advance and is dropped
    // at the start of the next.
    if (hook.indexId == dropIndex) hook.Drop();
    const int count = int(hooks.size());
    hook.indexId = (hook.indexId + 1) % count;
    const Vector3 point = movePoints.at(hook.indexId)->Position();
    // A hook that wraps round to 0 comes to the front only on arrival, so it stays behind for the
    // whole way back. One bound for the last point goes behind as soon as it sets off.
    if (hook.indexId == 0)
        return hook.Move(point, moveSpeed, {hook, [&hook, layer = frontId] { hook.ComeToFront(layer); }});
    hook.Move(point, moveSpeed, {});
    if (hook.indexId == count - 1) hook.GoBehind(backId);
}

} // namespace game
