#pragma once

#include <array>
#include <vector>

#include "engine/object/Callback.h"
#include "game/foundation/Names.h"

namespace game::Puzzle {

class Puzzle1Node;

// One cube. Directions are those of Puzzle1Mgr::Dir, other cubes are named by their index.
struct Puzzle1Data {
    static constexpr int kNone = -1;

    int Index = 0;
    std::vector<int> Lines;                                      // its openings
    bool DoubleLine = false;                                     // a corner
    bool Connected = false;                                      // it has power
    int HeadNode = kNone;                                        // from this cube; the source names itself
    std::array<int, 5> Nodes{kNone, kNone, kNone, kNone, kNone}; // its neighbours, by direction

    bool IsOpen(int dir) const;
    void DirChange(); // a quarter turn, clockwise
};

// The board of the rotating cubes: power comes in at the left of the lowest row and has to reach them all.
class Puzzle1Mgr {
public:
    enum Dir { Up = 1, Right, Down, Left };
    static constexpr int NumLimit = 5; // columns
    static constexpr int kSource = 20, kCubes = 25;

    explicit Puzzle1Mgr(Callback<void()> finish);

    std::vector<Puzzle1Data> cubeData; // row by row, from the top
    std::vector<Ref<Puzzle1Node>> cubes;

    void SingleRotate(int index);       // after that cube has turned
    int CalTotalConnectNum();           // of those with power; when that is all, it calls the finish first
    void SwitchNodeActive(bool active); // not active: all look dark

private:
    void InitCubes();
    void Flood(const Puzzle1Data& from);

    Callback<void()> m_finishCb;
    bool m_ShowsPower = true;
};

} // namespace game::Puzzle
