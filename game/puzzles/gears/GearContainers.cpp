#include "game/puzzles/gears/GearContainers.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/puzzles/PuzzleTools.h"
#include "game/puzzles/gears/GearPuzzleController.h"

namespace game::Puzzle {

constexpr float kGearInputPause = 1; // s
constexpr float kGearThreshold = 0.7f;
constexpr float kDeepestMesh = -0.2f; // gap between two rims

COMPONENT_FIELDS(GearChoice) {}

void GearChoice::Rest() { _timerClock.Start(kGearInputPause); }

void GearChoice::Change(float x, float y) {
    const int64_t before = std::exchange(m_HeardAt, Clock::StepNumber());
    if (m_HeardAt > before + 1) m_Presses.Read({}); // he has let go meanwhile
    m_Presses.ReadMove({x, y}, kGearThreshold);
    TakeNext();
}

void GearChoice::OnFrame() {
    if (m_Presses.AreWaiting()) TakeNext();
}

void GearChoice::TakeNext() {
    const WaitingPresses::Press press = m_Presses.Next();
    if (!press || !_timerClock.IsOver() || IsMoving()) return;
    m_Presses.Done();
    state = DerrickState::L;
    Rest();
    Take(press);
}

// The rack

COMPONENT_FIELDS(GearsContainer) { FIELD(slots, "slots"); }

void GearsContainer::init() {
    GearChoice::init();
    if (!slots.empty()) Selected().Select(true);
    for (size_t i = 0; i < slots.size(); ++i)
        if (slots[i]->gear) slots[i]->gear->slotIndex = int(i);
}

void GearsContainer::Take(const WaitingPresses::Press& press) {
    Selected().Select(false);
    _selectIndex = Wrapped(_selectIndex + press.right, int(slots.size()));
    Selected().Select(true);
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
    GearChoice::init();
    if (axes.size() > 1) Selected().Select(true);
}

void GearAxisContainer::Take(const WaitingPresses::Press& press) {
    Selected().Select(false);
    _selectIndex = 1 + Wrapped(_selectIndex - 1 + press.right, std::max(int(axes.size()) - 2, 1));
    Selected().Select(true);
    if (press.up == 0) return;
    _isMovingGear = true;
    const auto done = Bind<&GearAxisContainer::MovingCallback>(*this);
    press.up > 0 ? puzzleController->InstallGear(done) : puzzleController->UnInstallGear(done);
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
        return other.Get() != &Selected() && other->gear && Gap(Selected(), radius, *other) < kDeepestMesh;
    });
}

void GearAxisContainer::DriveGearAxisFromRoot() {
    for (const Ref<GearAxis>& axis : axes) axis->startRotate = false;
    ActivateRoot(true);
    DriveGearAxis(*axes[0]);
}

void GearAxisContainer::DriveGearAxis(const GearAxis& axis) {
    for (const Ref<GearAxis>& next : axes) {
        const float gap = Gap(axis, axis.radius, *next);
        if (!next->gear || next->startRotate || gap <= kDeepestMesh || gap >= 0) continue;
        next->rotateSpeed = axis.rotateSpeed;
        next->rotateDir = -axis.rotateDir;
        next->startRotate = true;
        DriveGearAxis(*next);
    }
}

bool GearAxisContainer::IsCompleted() const {
    return std::ranges::all_of(axes, [](const auto& axis) { return !axis->isReal || axis->IsCorrect(); });
}

} // namespace game::Puzzle
