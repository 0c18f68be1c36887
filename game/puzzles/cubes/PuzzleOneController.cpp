/*
 * Passes each frame of play on to the cube view, and switches the things that belong to play
 * together: the consoles, the HUD, the hold on the robot and the cubes.
 */
#include "game/puzzles/cubes/PuzzleOneController.h"

#include "engine/camera/Cinematic.h"
#include "engine/type/Fields.h"
#include "game/interactives/areas/EventTriggers.h"
#include "game/interactives/consoles/StickConsoles.h"
#include "game/puzzles/cubes/Puzzle1View.h"
#include "game/ui/hud/GameUI.h"

namespace game::Puzzle {

COMPONENT_FIELDS(PuzzleOneController) {
    PUZZLE_PLAY_FIELDS();
    FIELD(isAutoStart, "isAutoStart");
    FIELD(crossIndicators, "crossIndicators");
    FIELD(view, "view");
    FIELD(CD, "CD");
}

void PuzzleOneController::OnFrame() {
    if (!TakesInput()) return;
    view->UpdateInput(Clock::FrameTime());
    QuitOnInteract();
}

void PuzzleOneController::OnPlay(bool isActive) {
    for (const Ref<CrossIndicatorInteract>& console : crossIndicators) console->OnEventActivate(isActive);
    ShowHud(isActive);
    // HoldRobot stands first in the test so that it is called even after isEnd is set. With the
    // order swapped, the robot's hold would not follow the end of play once the finish has begun.
    if (HoldRobot(isActive) && !view->isEnd) view->SwitchNodesActive(isActive);
}

void PuzzleOneController::Finish() {
    SetPlay(false);
    Solve();
}

Ref<SceneObject> PuzzleOneController::Controls(GameUI& hud) const { return hud.nPuzzleUI; }

} // namespace game::Puzzle
