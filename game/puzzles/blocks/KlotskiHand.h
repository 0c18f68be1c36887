#pragma once

#include "engine/object/Ref.h"
#include "game/foundation/time/Cooldown.h"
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

    bool SelectByButton(); // true when the jump button has just taken the next one
    void Step(Vector2 stick) const;
    void Drag();        // the box follows the pointer
    void DragInSteps(); // the box steps after the pointer
    void LetGo();

private:
    bool IsBusy() const;
    void Select(const Ref<KlotskiBox>& next);
    Vector3 OnGrid(Vector2 pixel) const;
    Ref<KlotskiBox> UnderPointer() const;

    Ref<KlotskiMap> m_Map;
    Ref<KlotskiBox> box;
    Cooldown m_Selecting;
    Vector2 m_mousePosition; // in the last frame of the drag
    bool isDrag = false;
};

} // namespace game::Puzzle
