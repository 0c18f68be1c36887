/*
 * Moves scroll areas by code and reads sticks and focus direction for the menus. Positions are
 * parts of the whole way, with 1 at the top. Sticks count as centred while touch was the last
 * device used.
 */
#include "game/ui/lists/Scrolling.h"

#include "engine/base/Maths.h"
#include "engine/input/Input.h"
#include "engine/run/Clock.h"
#include "engine/ui/Focus.h"
#include "game/characters/input/InputMgr.h"

namespace game {

using InputModule::InputAxisType;
using InputModule::InputMgr;

void ScrollToTop(ScrollArea& area) {
    area.StopMovement();
    area.SetPosition({area.Position().x, 1});
}

void ScrollUpBy(ScrollArea& area, float part) {
    const Vector2 now = area.Position();
    area.SetPosition({now.x, Clamp01(now.y + part)});
}

// Beyond the threshold only the sign counts: speed 0.5 in a frame of 0.02 s moves 0.01 of the way,
// however far the stick is pushed.
void ScrollByStick(ScrollArea& area, float deflection, float threshold, float speed) {
    if (std::abs(deflection) >= threshold)
        ScrollUpBy(area, Clock::RealFrameTime() * speed * Sign(deflection));
}

// A finger drags the lists themselves; that it would steer the robot, too, must not move them again.
static bool HasSticks() { return input::LastUsed() != InputDevice::Touch; }

float SecondStickY() { return HasSticks() ? InputMgr::Instance().GetAxis(InputAxisType::Secondary).y : 0; }

// The sum may exceed 1; SideSteps uses only its sign and whether it passes the threshold.
static float GetX() {
    if (!HasSticks()) return Focus::Direction().x;
    InputMgr& input = InputMgr::Instance();
    return input.GetAxisRaw(InputAxisType::Move).x + input.GetAxisRaw(InputAxisType::Secondary).x +
           Focus::Direction().x;
}

int SideSteps::Next(float threshold, float interval) {
    const float x = GetX();
    // Letting go clears m_IsHeld, so the next push steps at once. A flip from left to right
    // between two calls still counts as held and waits for the interval.
    const bool wasHeld = std::exchange(m_IsHeld, std::abs(x) > threshold);
    if (!m_IsHeld || (wasHeld && Clock::RealTime() - m_LastStep < interval)) return 0;
    m_LastStep = Clock::RealTime();
    return x > 0 ? 1 : -1;
}

} // namespace game
