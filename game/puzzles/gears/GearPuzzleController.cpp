/*
 * Carries a gear between rack and board in routines that last several frames, and reports the
 * result through the board's callback. A request with an empty source is refused at once.
 * Otherwise the gear leaves its holder first, travels by MoveGear and is then put into the next
 * holder; on the way no holder has it, and only the routine's reference leads to it.
 */
#include "game/puzzles/gears/GearPuzzleController.h"

#include "engine/message/Messages.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/foundation/time/Timer.h"
#include "game/interactives/consoles/StickConsoles.h"
#include "game/puzzles/gears/GearContainers.h"

namespace game::Puzzle {

constexpr float kGearsStartDelay = 2; // s

COMPONENT_FIELDS(GearPuzzleController) {
    FIELD(isAutoStart, "isAutoStart");
    FIELD(gears, "gears");
    FIELD(axisContainer, "axisContainer");
    FIELD(crossIndicators, "crossIndicators");
    FIELD(zScale, "zScale");
    FIELD(scaleSpeed, "scaleSpeed");
    FIELD(successFsmEvent, "successFsmEvent");
    CALL(ActivateDevice);
}

void GearPuzzleController::OnCreated() {
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&GearPuzzleController::ActiveHandle>(*this));
}

void GearPuzzleController::OnStart() {
    if (isAutoStart) Timer::Adds(*this, kGearsStartDelay, [this] { ActivateDevice(); });
}

void GearPuzzleController::ActiveHandle(bool isActive) {
    for (const Ref<CrossIndicatorInteract>& console : crossIndicators) console->OnEventActivate(isActive);
    axisContainer->ActivateRoot(isActive);
}

void GearPuzzleController::InstallGear(const Moved& callback) {
    if (!gears->CanUninstall()) return callback(false, kEmptySlot);
    StartRoutine(Install(callback));
}

void GearPuzzleController::UnInstallGear(const Moved& callback) {
    if (!axisContainer->CanUninstall()) return callback(false, kEmptyAxle);
    StartRoutine(UnInstall(callback));
}

Routine GearPuzzleController::Install(Moved callback) {
    const Ref<Gear> gear = gears->UninstallGear();
    co_await MoveGear(gear, axisContainer->GetSelectPos());
    // The fit is tested on arrival, so a gear that does not fit makes the trip and comes home
    // again. The callback waits for both trips, which keeps the board locked and its selected axle
    // the same throughout.
    if (!axisContainer->CanInstall(gear->raduis)) {
        co_await TakeHome(gear);
        co_return callback(false, kDoesNotFit);
    }
    axisContainer->InstallGear(*gear);
    // Unlocks the board before the success event goes out. The test for completion follows only a
    // gear put in, so taking one off cannot send the event.
    callback(true, kDone);
    if (axisContainer->IsCompleted()) successFsmEvent.Send_Fsm();
}

Routine GearPuzzleController::UnInstall(Moved callback) {
    const Ref<Gear> gear = axisContainer->UninsallGear();
    co_await TakeHome(gear);
    callback(true, kDone);
}

Routine GearPuzzleController::TakeHome(Ref<Gear> gear) {
    // The rack's selection may have moved during the trip, so the target comes from the gear's own
    // slotIndex.
    co_await MoveGear(gear, gears->GetSlotPos(gear->slotIndex));
    gears->InstallGear(*gear);
}

// It shrinks away, and grows again at the target.
Routine GearPuzzleController::MoveGear(Ref<Gear> gear, Vector3 target) {
    const Ref<Transform> view = gear->view;
    const auto grow = [&](float sign) {
        view->SetLocalScale(view->LocalScale() + Vector3::One * (sign * scaleSpeed * Clock::FrameTime()));
    };
    // With zScale 0.2 and scaleSpeed 1, shrinking from 1 takes about 0.8 s, and growing as long
    // again.
    for (; view->LocalScale().x > zScale; grow(-1)) co_await NextFrame();
    gear->GetTransform().SetPosition(target);
    for (; view->LocalScale().x < 1; grow(1)) co_await NextFrame();
    // The last frame of growth can overshoot 1, so the scale is set exactly.
    view->SetLocalScale(Vector3::One);
}

} // namespace game::Puzzle
