/*
 * Runs the line puzzle: it links the lights to itself, switches the line with play and looks for
 * the win in each frame. The win needs the good lights on, the bad ones off and the head at the
 * end light, and Finish then closes the puzzle.
 */
#include "game/puzzles/line/Puzzle2Mgr.h"

#include <algorithm>

#include "engine/camera/Cinematic.h"
#include "engine/type/Fields.h"
#include "engine/ui/OnScreenStick.h"
#include "game/interactives/areas/EventTriggers.h"
#include "game/puzzles/PuzzleTools.h"
#include "game/puzzles/line/Puzzle2Lights.h"
#include "game/puzzles/line/Puzzle2Line.h"
#include "game/ui/hud/GameUI.h"

namespace game::Puzzle {

COMPONENT_FIELDS(Puzzle2Mgr) {
    PUZZLE_PLAY_FIELDS();
    FIELD(puzzleLine, "puzzleLine");
    FIELD(lights, "lights");
    FIELD(badLights, "badLights");
    FIELD(endLight, "endLight");
    FIELD(successFsmEvent, "successFsmEvent");
    FIELD(autoActivate, "autoActivate");
}

void Puzzle2Mgr::OnStart() {
    // A light without a manager counts itself out of play, so both lists are linked before Begin.
    for (const Ref<Puzzle2Light>& light : lights) light->manager = *this;
    for (const Ref<Puzzle2LightBad>& light : badLights) light->manager = *this;
    Begin(*this, autoActivate);
}

void Puzzle2Mgr::OnFrame() {
    // IsAllLigthOn also moves the head when it succeeds, so the solved test comes first and stops
    // it from running after the win.
    if (!IsSolved() && IsAllLigthOn()) Finish();
    if (TakesInput()) QuitOnInteract();
}

void Puzzle2Mgr::OnPlay(bool isActive) {
    puzzleLine->SetActive(isActive);
    ShowHud(isActive);
    // If play begins again before the line is wound in, steering waits until WindBack is done.
    if (!isActive) puzzleLine->GoBack();
    HoldRobot(isActive);
}

bool Puzzle2Mgr::IsOnBadLight() const {
    return std::ranges::any_of(badLights, [](const auto& light) { return light->isOn; });
}

bool Puzzle2Mgr::IsAllLigthOn() {
    // An empty list counts as lit.
    const bool areLit = std::ranges::all_of(lights, [](const auto& light) { return light->isOn; });
    if (IsOnBadLight() || !areLit || !endLight->Check(puzzleLine->Head())) return false;
    // Check accepts a head anywhere within its radius, so the head is put exactly on the end.
    puzzleLine->PutHead(endLight->GetTransform().Position());
    return true;
}

void Puzzle2Mgr::Finish() {
    Solve(); // first: what the event begins may take him from the board
    successFsmEvent.Send_Fsm();
    SpendConsole();
    GiveBack();
    PlaySound(*this, PuzzleAudioType::puzzle3Succeed);
    puzzleLine->RemoveAllCollider();
    puzzleLine->SetActive(false);
}

// Without a HUD the result is zero, so the line can add it to the other sticks untested.
Vector2 Puzzle2Mgr::ScreenStick() { return Hud() ? Hud()->variableJoystick->Direction() : Vector2(); }
Ref<SceneObject> Puzzle2Mgr::Controls(GameUI& hud) const { return hud.variableJoystick->Object(); }

} // namespace game::Puzzle
