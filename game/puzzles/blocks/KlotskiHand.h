#pragma once

#include "engine/object/Ref.h"
#include "game/foundation/time/Cooldown.h"
#include "game/puzzles/WaitingPresses.h"
#include "game/puzzles/blocks/Coxy.h"

namespace game::Puzzle {

class KlotskiBox;
class KlotskiMap;

// Selects and moves the blocks of a grid, for the screen and for the console.
class KlotskiHand {
public:
    void Begin(Ref<KlotskiMap> map);
    const Ref<KlotskiBox>& Box() const { return box; } // the selected one
    bool IsDragging() const { return isDrag; }

    // The jump button takes the next one, the stick moves it. True when another is selected.
    bool UseKeys(Vector2 stick);
    void Drag();        // the box follows the pointer
    void DragInSteps(); // the box steps after the pointer
    void LetGo();

private:
    bool IsBusy() const;
    void Select(const Ref<KlotskiBox>& next);
    void SelectNext();
    void Step(const WaitingPresses::Press& press) const;
    Vector3 OnGrid(Vector2 pixel) const;
    Ref<KlotskiBox> UnderPointer() const;

    Ref<KlotskiMap> m_Map;
    Ref<KlotskiBox> box;
    Cooldown m_Selecting;
    WaitingPresses m_Presses;
    Vector2 m_mousePosition; // in the last frame of the drag
    bool isDrag = false;
};

} // namespace game::Puzzle
