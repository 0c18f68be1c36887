#pragma once

#include "game/foundation/time/Cooldown.h"
#include "game/mechanisms/derricks/Derrick.h"
#include "game/puzzles/WaitingPresses.h"
#include "game/puzzles/gears/Gear.h"

namespace game::Puzzle {

class GearPuzzleController;

// What a stick chooses from. Its console is silent while the handle swings back.
class GearChoice : public Derrick {
    COMPONENT(GearChoice, Derrick)
public:
    void init() override { Rest(); }
    using Derrick::Change;
    void Change(float x, float y) override;

protected:
    void OnFrame() override; // does the presses that wait, also when he has left the console
    void Rest();
    virtual bool IsMoving() const { return false; }
    virtual void Take(const WaitingPresses::Press& press) = 0;

private:
    void TakeNext();

    Cooldown _timerClock;
    WaitingPresses m_Presses;
    int64_t m_HeardAt = 0; // step
};

// The rack. Left and right choose a slot.
class GearsContainer final : public GearChoice {
    COMPONENT(GearsContainer, GearChoice)
public:
    std::vector<Ref<GearSlot>> slots;

    void init() override;
    using GearChoice::Change;
    void Change(float x, float) override { GearChoice::Change(x, 0.0f); }

    GearSlot& Selected() const { return *slots.at(size_t(_selectIndex)); }
    bool CanUninstall() const { return bool(Selected().gear); }
    bool CanInstall() const { return !CanUninstall(); }
    Ref<Gear> UninstallGear();
    void InstallGear(Gear& gear); // into its own slot
    Vector3 GetSlotPos(int index) const { return slots.at(size_t(index))->GetTransform().Position(); }
    Vector3 GetSelectPos() const { return GetSlotPos(_selectIndex); }

private:
    void Take(const WaitingPresses::Press& press) override;

    int _selectIndex = 0;
};

// The board. Left and right choose an axle, up fetches the rack's gear to it, and down takes its gear back.
class GearAxisContainer final : public GearChoice {
    COMPONENT(GearAxisContainer, GearChoice)
public:
    std::vector<Ref<GearAxis>> axes; // the first is driven; neither it nor the last can be chosen

    void init() override;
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
    bool IsMoving() const override { return _isMovingGear; }
    void Take(const WaitingPresses::Press& press) override;
    void MovingCallback(bool success, int code);
    bool IsAxisOverlaped(float radius) const;
    void DriveGearAxisFromRoot();
    void DriveGearAxis(const GearAxis& axis);

    Ref<GearPuzzleController> puzzleController;

    int _selectIndex = 1;
    bool _isMovingGear = false;
};

} // namespace game::Puzzle
