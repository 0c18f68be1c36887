/*
 * Turns the stick of two consoles into a choice of slot or axle, and works out which gears on the
 * board turn. A container takes a step only when its timer has run out, and the board also waits
 * while a gear is on its way. Up or down on the board goes to puzzleController, which calls the
 * install and uninstall methods of both containers and reports to MovingCallback. A change of
 * gears on the board works out the drive again from the first axle.
 */
#include "game/puzzles/gears/GearContainers.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/type/Fields.h"
#include "game/puzzles/PuzzleTools.h"
#include "game/puzzles/gears/GearPuzzleController.h"

namespace game::Puzzle {

constexpr float kGearInputPause = 1; // s
constexpr float kGearThreshold = 0.7f;
constexpr float kDeepestMesh = -0.2f; // gap between two rims

// The rack

COMPONENT_FIELDS(GearsContainer) { FIELD(slots, "slots"); }

void GearsContainer::init() {
    _timerClock.Start(kGearInputPause);
    if (!slots.empty()) Selected().Select(true);
    // The slot a gear starts in becomes its home. InstallGear goes by slotIndex, so the gear
    // returns there whatever slot is selected by then.
    for (size_t i = 0; i < slots.size(); ++i)
        if (slots[i]->gear) slots[i]->gear->slotIndex = int(i);
}

void GearsContainer::Change(float x, float) {
    const int step = Beyond(x, kGearThreshold);
    if (step == 0 || !_timerClock.IsOver()) return;
    state = DerrickState::L;
    Selected().Select(false);
    _selectIndex = Wrapped(_selectIndex + step, int(slots.size()));
    Selected().Select(true);
    _timerClock.Start(kGearInputPause);
}

Ref<Gear> GearsContainer::UninstallGear() {
    Selected().gear->Uninstall();
    return std::exchange(Selected().gear, nullptr);
}

void GearsContainer::InstallGear(Gear& gear) {
    slots.at(size_t(gear.slotIndex))->gear = gear;
    gear.Install();
    gear.GetTransform().SetParent(GetTransform());
}

// The board

COMPONENT_FIELDS(GearAxisContainer) {
    FIELD(puzzleController, "puzzleController");
    FIELD(axes, "axes");
}

void GearAxisContainer::init() {
    _timerClock.Start(kGearInputPause);
    // The choice starts at index 1, so with fewer than two axles Selected would throw.
    if (axes.size() > 1) Selected().Select(true);
}

void GearAxisContainer::Change(float x, float y) {
    const int step = Beyond(x, kGearThreshold), up = Beyond(y, kGearThreshold);
    if ((step == 0 && up == 0) || !_timerClock.IsOver() || _isMovingGear) return;
    state = DerrickState::L;
    _timerClock.Start(kGearInputPause);
    Selected().Select(false);
    // The choice runs from 1 to size - 2 and wraps. With 6 axles the count is 4: a step right from
    // 4 gives 1 + Wrapped(4, 4) = 1. The max keeps the count from falling below 1.
    _selectIndex = 1 + Wrapped(_selectIndex - 1 + step, std::max(int(axes.size()) - 2, 1));
    Selected().Select(true);
    if (up == 0) return;
    // Set before the call, because a refusal calls back at once. Set afterwards, the flag would
    // stay on and lock the board.
    _isMovingGear = true;
    const auto done = Bind<&GearAxisContainer::MovingCallback>(*this);
    up > 0 ? puzzleController->InstallGear(done) : puzzleController->UnInstallGear(done);
}

void GearAxisContainer::MovingCallback(bool success, int code) {
    Log::Note(fmt::format("Move Success {} Code {}", success, code));
    _isMovingGear = false;
}

void GearAxisContainer::InstallGear(Gear& gear) {
    Selected().InstallGear(gear);
    DriveGearAxisFromRoot();
}

Ref<Gear> GearAxisContainer::UninsallGear() {
    const Ref<Gear> gear = Selected().UnintallGear();
    DriveGearAxisFromRoot();
    return gear;
}

// Between a gear of that radius on one axle and the gear of another.
static float Gap(const GearAxis& from, float radius, const GearAxis& to) {
    return Distance(from.GetTransform().Position(), to.GetTransform().Position()) - radius - to.radius;
}

bool GearAxisContainer::IsAxisOverlaped(float radius) const {
    return std::ranges::any_of(axes, [&](const Ref<GearAxis>& other) {
        // Centres 3 apart with radii 1.5 and 1.8 leave a gap of -0.3, which is too deep; 1.5 and
        // 1.6 leave -0.1, which fits and meshes.
        return other.Get() != &Selected() && other->gear && Gap(Selected(), radius, *other) < kDeepestMesh;
    });
}

void GearAxisContainer::DriveGearAxisFromRoot() {
    // The walk takes a turning axle as already visited, so old marks must go first. The root is
    // marked before the walk, which keeps its neighbours from driving it back.
    for (const Ref<GearAxis>& axis : axes) axis->startRotate = false;
    ActivateRoot(true);
    DriveGearAxis(*axes[0]);
}

void GearAxisContainer::DriveGearAxis(const GearAxis& axis) {
    for (const Ref<GearAxis>& next : axes) {
        const float gap = Gap(axis, axis.radius, *next);
        // Passes over empty axles, those already reached, and gears that do not mesh. The mark
        // ends the recursion in a ring of gears, where a gear keeps the direction of whichever
        // neighbour reached it first.
        if (!next->gear || next->startRotate || gap <= kDeepestMesh || gap >= 0) continue;
        next->rotateSpeed = axis.rotateSpeed;
        next->rotateDir = -axis.rotateDir;
        next->startRotate = true;
        DriveGearAxis(*next);
    }
}

bool GearAxisContainer::IsCompleted() const {
    // An axle that is not real may hold a wrong gear or none.
    return std::ranges::all_of(axes, [](const auto& axis) { return !axis->isReal || axis->IsCorrect(); });
}

} // namespace game::Puzzle
