#pragma once

#include <deque>

#include "engine/base/Vector.h"
#include "game/foundation/Names.h"

namespace game::Puzzle {

// The presses at a puzzle. One that comes while something moves waits for its turn, and what is held repeats.
// Of a flurry only the first ones wait, and the last: the board doesn't go on moving by itself.
class WaitingPresses {
public:
    struct Press {
        int right = 0, up = 0; // -1 to 1
        bool jump = false;
        int part = -1; // of the board: the one that was tapped

        bool HasStick() const { return right != 0 || up != 0; }
        explicit operator bool() const { return HasStick() || jump; }
    };

    void Read(Press held);                                                   // in each frame
    void ReadMove(Vector2 stick, float threshold, bool withJumpKey = false); // the same
    void Add(const Press& press);                                            // of a button on the screen
    Press Next() const { return m_Waiting.empty() ? m_Held : m_Waiting.front(); }
    void Done(); // Next has been done
    bool AreWaiting() const { return !m_Waiting.empty(); }
    void Forget() { *this = {}; }

private:
    Press m_Held;
    std::deque<Press> m_Waiting;
};

} // namespace game::Puzzle
