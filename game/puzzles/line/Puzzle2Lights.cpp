/*
 * Works out in each step which lights the line touches, and sounds a light as it comes on. The
 * good lights ask the manager whether a bad one is on, and the manager reads that from the isOn
 * that the bad ones set here.
 */
#include "game/puzzles/line/Puzzle2Lights.h"

#include "engine/physics/Physics.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/type/Fields.h"
#include "game/puzzles/PuzzleTools.h"
#include "game/puzzles/line/Puzzle2Mgr.h"

namespace game::Puzzle {

COMPONENT_FIELDS(Puzzle2Sensor) {
    FIELD(scanMask, "scanMask");
    FIELD(scanRadius, "scanRadius");
}
COMPONENT_FIELDS(Puzzle2Light) {
    FIELD(onColor, "onColor");
    FIELD(offColor, "offColor");
}
COMPONENT_FIELDS(Puzzle2LightBad) {}
COMPONENT_FIELDS(Puzzle2LightEnd) { FIELD(scanRadius, "scanRadius"); }

bool Puzzle2Sensor::IsInPlay() const { return manager && manager->IsInPlay(); }

bool Puzzle2Sensor::IsTouched() const {
    return !Physics::OverlapCircle(Vector2(GetTransform().Position()), scanRadius, scanMask).empty();
}

void Puzzle2Light::OnStep() {
    // The exchange yields the old state, so the sound comes on the change to on and not in each
    // step.
    const bool wasOn = std::exchange(isOn, IsInPlay() && IsTouched() && !manager->IsOnBadLight());
    Get<SpriteRenderer>()->SetColour(isOn ? onColor : offColor);
    if (isOn && !wasOn) PlaySound(*this, PuzzleAudioType::puzzle3Green);
}

void Puzzle2LightBad::OnStep() {
    // Out of play isOn keeps its last value, whereas a good light goes off.
    if (!IsInPlay()) return;
    const bool wasOn = std::exchange(isOn, IsTouched());
    if (isOn && !wasOn) PlaySound(*this, PuzzleAudioType::puzzle3Red);
}

} // namespace game::Puzzle
