#pragma once

#include "game/foundation/IResetable.h"
#include "game/puzzles/PuzzlePlay.h"

namespace game::InteractiveModle {
class PushSwitchInteract;
}

namespace game::Puzzle {

class EnergyTube;

// Begins and ends play at the energy tubes. HUD and robot wait for the camera, both ways.
class EnergyTubePuzzleMgr final : public Component, public PuzzlePlay, public IResetable {
    COMPONENT(EnergyTubePuzzleMgr, Component)
public:
    EnergyTubePuzzleMgr() : PuzzlePlay(1.5f, Locked::Input) {}

    void CameraZoomOut(); // after the solve: the lights stay on
    using PuzzlePlay::SpendConsole;
    Vector2 ScreenStick();
    void ResetState() override { Abort(); }

protected:
    void OnCreated() override { Listen(*this); }
    void OnStart() override { Begin(*this, false); }
    void OnFrame() override;
    void OnDestroyed() override { GiveBack(); }

private:
    void OnPlay(bool isActive) override;
    Ref<SceneObject> Controls(GameUI& hud) const override;
    void Quit() override { ActiveHandle(false); }
    void OnGivenBack() override;
    void ZoomIn();
    void ZoomOut();

    Ref<EnergyTube> tube;
    Ref<InteractiveModle::PushSwitchInteract> pushSwitch; // in place of a trigger
    Ref<SceneObject> consoleLights, tubeLights;
};

} // namespace game::Puzzle
