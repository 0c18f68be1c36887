/*
 * Runs the camera, lights and controls around play at the tubes. OnPlay starts the zoom for either
 * direction, and both zooms use m_Later for what has to follow kZoomTime afterwards; on the way
 * out that is GiveBack. A solved puzzle leaves through CameraZoomOut instead.
 */
#include "game/puzzles/tubes/EnergyTubePuzzleMgr.h"

#include "engine/camera/Cinematic.h"
#include "engine/type/Fields.h"
#include "engine/ui/OnScreenStick.h"
#include "game/interactives/areas/EventRelays.h"
#include "game/interactives/areas/EventTriggers.h"
#include "game/interactives/powered/PushSwitchInteract.h"
#include "game/puzzles/tubes/EnergyTube.h"
#include "game/ui/hud/GameUI.h"

namespace game::Puzzle {

constexpr float kZoomTime = 2; // s

COMPONENT_FIELDS(EnergyTubePuzzleMgr) {
    PUZZLE_PLAY_FIELDS();
    FIELD(tube, "tube");
    FIELD(pushSwitch, "pushSwitch");
    FIELD(consoleLights, "consoleLights");
    FIELD(tubeLights, "tubeLights");
}

void EnergyTubePuzzleMgr::OnFrame() {
    if (TakesInput()) QuitOnInteract(!m_Later.IsPending());
}

void EnergyTubePuzzleMgr::OnPlay(bool isActive) {
    isActive ? ZoomIn() : ZoomOut();
    SetEachActive({consoleLights, tubeLights}, isActive);
    tube->OnEventActivate(false);
}

void EnergyTubePuzzleMgr::ZoomIn() {
    Film(true);
    ShowHud(true);
    HideControls();
    LockRobot(true);
    m_Later.Start(kZoomTime, {*this, [this] { ShowHud(true); }});
}

void EnergyTubePuzzleMgr::ZoomOut() {
    Film(false);
    HideControls();
    m_Later.Start(kZoomTime, {*this, [this] { GiveBack(); }});
}

void EnergyTubePuzzleMgr::OnGivenBack() {
    if (pushSwitch) pushSwitch->ResetBack();
}

// Zooms out without OnPlay, which would switch both groups of lights off. Outside play it does
// nothing.
void EnergyTubePuzzleMgr::CameraZoomOut() {
    if (!IsInPlay()) return;
    ForgetPlay();
    SpendConsole();
    ZoomOut();
}

Vector2 EnergyTubePuzzleMgr::ScreenStick() {
    // Without a HUD the stick reads as zero, just like one at rest.
    return Hud() ? Hud()->tubePuzzeJoystick->Direction() : Vector2();
}
Ref<SceneObject> EnergyTubePuzzleMgr::Controls(GameUI& hud) const { return hud.energyTubeButtons; }

} // namespace game::Puzzle
