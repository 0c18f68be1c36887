#pragma once

#include "game/foundation/callbacks/SendEvent.h"

namespace game {
class CrossIndicatorInteract;
}

namespace game::Puzzle {

class Gear;
class GearAxisContainer;
class GearsContainer;

// Carries gears between the rack and the board. The robot stays free: he works two consoles.
class GearPuzzleController final : public Component {
    COMPONENT(GearPuzzleController, Component)
public:
    enum Code { kDone = 0, kEmptySlot = 2, kEmptyAxle = 4, kDoesNotFit = 5 };
    using Moved = Callback<void(bool success, int code)>;

    void ActiveHandle(bool isActive);
    void ActivateDevice() { ActiveHandle(true); }
    void InstallGear(const Moved& callback);   // from the selected slot to the selected axle
    void UnInstallGear(const Moved& callback); // from that axle to its own slot

protected:
    void OnCreated() override;
    void OnStart() override;

private:
    Routine Install(Moved callback);
    Routine UnInstall(Moved callback);
    Routine TakeHome(Ref<Gear> gear);
    Routine MoveGear(Ref<Gear> gear, Vector3 target);

    bool isAutoStart = false;
    Ref<GearsContainer> gears;
    Ref<GearAxisContainer> axisContainer;
    std::vector<Ref<CrossIndicatorInteract>> crossIndicators;
    float zScale = 0.2f;  // to which a gear shrinks on its way
    float scaleSpeed = 1; // a second
    Util::SendFSmEvent successFsmEvent;
};

} // namespace game::Puzzle
