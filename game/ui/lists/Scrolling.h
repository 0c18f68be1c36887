#pragma once

#include "engine/ui/ScrollArea.h"
#include "game/foundation/Names.h"

namespace game {

void ScrollToTop(ScrollArea& area);
void ScrollUpBy(ScrollArea& area, float part); // of the whole way; it stops at the ends
// A stick that is pushed as far as the threshold scrolls at this speed: whole ways a second of real time.
void ScrollByStick(ScrollArea& area, float deflection, float threshold, float speed);
float SecondStickY();

// Turns a held left or right into steps: one at once, then one after each interval of real time.
class SideSteps {
public:
    int Next(float threshold, float interval); // in each frame: -1, 0 or 1

private:
    bool m_IsHeld = false;
    double m_LastStep = 0;
};

} // namespace game
