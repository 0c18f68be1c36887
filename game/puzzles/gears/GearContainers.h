#pragma once

#include "game/foundation/time/Cooldown.h"
#include "game/mechanisms/derricks/Derrick.h"
#include "game/puzzles/gears/Gear.h"

namespace game::Puzzle {

class GearPuzzleController;

// The rack. Left and right choose a slot.
class GearsContainer final : public Derrick {
    COMPONENT(GearsContainer, Derrick)
public:
    std::vector<Ref<GearSlot>> slots;

    void init() override;
    using Derrick::Change;
    void Change(float x, float y) override;

    GearSlot& Selected() const { return *slots.at(size_t(_selectIndex)); }
    bool CanUninstall() const { return bool(Selected().gear); }
    bool CanInstall() const { return !CanUninstall(); }
    Ref<Gear> UninstallGear();
    void InstallGear(Gear& gear); // into its own slot
    Vector3 GetSlotPos(int index) const { return slots.at(size_t(index))->GetTransform().Position(); }
    Vector3 GetSelectPos() const { return GetSlotPos(_selectIndex); }

private:
    Cooldown _timerClock;
    int _selectIndex = 0;
};

// The board. Left and right choose an axle, up fetches the rack's gear to it, and down takes its gear back.
class GearAxisContainer final : public Derrick {
    COMPONENT(GearAxisContainer, Derrick)
public:
    std::vector<Ref<GearAxis>> axes; // the first is driven; neither it nor the last can be chosen

    void init() override;
    using Derrick::Change;
    void Change(float x, float y) override;
    bool IsMovingGear() const { return _isMovingGear; }

    GearAxis& Selected() const { return *axes.at(size_t(_selectIndex)); }
    Vector3 GetSelectPos() const { return Selected().GetTransform().Position(); }
    bool CanUninstall() const { return bool(Selected().gear); }
    bool CanInstall(float radius) const { return !Selected().gear && !IsAxisOverlaped(radius); }
    void InstallGear(Gear& gear);
    Ref<Gear> UninsallGear();
    void ActivateRoot(bool isActive) { axes.at(0)->startRotate = isActive; }
    bool IsCompleted() const;

private:
    void MovingCallback(bool success, int code);
    bool IsAxisOverlaped(float radius) const;
    void DriveGearAxisFromRoot();
    void DriveGearAxis(const GearAxis& axis);

    Ref<GearPuzzleController> puzzleController;

    Cooldown _timerClock;
    int _selectIndex = 1;
    bool _isMovingGear = false;
};

} // namespace game::Puzzle
