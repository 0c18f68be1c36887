/*
 * Turns what is held into a short queue of presses: Read adds only what has changed, and Done
 * drops the front one once it has been carried out.
 */
#include "game/puzzles/WaitingPresses.h"

#include <utility>

#include "game/puzzles/PuzzleTools.h"

namespace game::Puzzle {

constexpr size_t kMostWaiting = 4;

void WaitingPresses::Read(Press held) {
    const Press before = std::exchange(m_Held, held);
    // An axis that stays the same gives 0: from right 1 to right 1 with up 1, only up is added.
    const Press fresh{held.right == before.right ? 0 : held.right, held.up == before.up ? 0 : held.up,
                      held.jump && !before.jump};
    if (fresh) Add(fresh);
}

void WaitingPresses::Add(const Press& press) {
    // With 1 2 3 4 waiting, a 5 leaves 1 2 3 5.
    if (m_Waiting.size() == kMostWaiting) m_Waiting.pop_back();
    m_Waiting.push_back(press);
}

void WaitingPresses::ReadMove(Vector2 stick, float threshold, bool withJumpKey) {
    Read({Beyond(stick.x, threshold), Beyond(stick.y, threshold),
          withJumpKey && InputMgr::Instance().GetButton(InputBtnType::Jump)});
}

void WaitingPresses::Done() {
    if (!m_Waiting.empty()) m_Waiting.pop_front();
}

} // namespace game::Puzzle
