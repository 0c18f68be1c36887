/*
 * Keeps the openings, neighbours and power of the cubes. The constructor fills cubeData from the
 * table, and after each turn SingleRotate clears all power and spreads it again from the source.
 * CalTotalConnectNum only counts that result, so it has to come after SingleRotate.
 */
#include "game/puzzles/cubes/Puzzle1Mgr.h"

#include <algorithm>

#include "game/frame/tables/CSVReader.h"
#include "game/frame/tables/DataTables.h"
#include "game/puzzles/cubes/Puzzle1Node.h"

namespace game::Puzzle {

// Up (1) and Down (3) swap, as do Right (2) and Left (4).
static int Opposite(int dir) { return dir > 2 ? dir - 2 : dir + 2; }

bool Puzzle1Data::IsOpen(int dir) const { return std::ranges::count(Lines, dir) > 0; }

void Puzzle1Data::DirChange() {
    for (int& dir : Lines) dir = dir % 4 + 1;
}

Puzzle1Mgr::Puzzle1Mgr(Callback<void()> finish) : m_finishCb(std::move(finish)) { InitCubes(); }

void Puzzle1Mgr::InitCubes() {
    const int count = int(CSV::DRPuzzle1::Instance().DataList().size());
    for (int i = 0; i < count; ++i) {
        const auto row = CSV::DRPuzzle1::getline(i);
        Puzzle1Data cube{i, row->Lines.toList(), row->DoubleLine};
        // Neighbours exist only inside the board: cube 7 has 2, 8, 12 and 6, while cube 20 in the
        // left column has no left one.
        if (i >= NumLimit) cube.Nodes[Up] = i - NumLimit;
        if ((i + 1) % NumLimit != 0 && i + 1 < count) cube.Nodes[Right] = i + 1;
        if (i + NumLimit < count) cube.Nodes[Down] = i + NumLimit;
        if (i % NumLimit != 0) cube.Nodes[Left] = i - 1;
        cubeData.push_back(std::move(cube));
    }
}

// All power is found anew, so that a ring that is cut off cannot feed itself.
void Puzzle1Mgr::SingleRotate(int index) {
    Puzzle1Data& source = cubeData.at(kSource);
    // Only a turn of the source can change whether its left side is open; for other cubes the old
    // answer is kept before the loop wipes it.
    const bool isFed = index == kSource ? source.IsOpen(Left) : source.Connected;
    for (Puzzle1Data& cube : cubeData) {
        cube.Connected = false;
        cube.HeadNode = Puzzle1Data::kNone;
    }
    source.HeadNode = kSource;
    source.Connected = isFed;
    if (isFed) Flood(source);
    SwitchNodeActive(m_ShowsPower);
}

void Puzzle1Mgr::Flood(const Puzzle1Data& from) {
    for (const int dir : {Up, Right, Down, Left}) {
        if (from.Nodes[dir] == Puzzle1Data::kNone || !from.IsOpen(dir)) continue;
        Puzzle1Data& next = cubeData[from.Nodes[dir]];
        // Both sides of a joint must be open. Skipping cubes that already have power also ends the
        // recursion in a ring.
        if (next.Connected || !next.IsOpen(Opposite(dir))) continue;
        next.Connected = true;
        next.HeadNode = from.Index;
        Flood(next);
    }
}

int Puzzle1Mgr::CalTotalConnectNum() {
    const int count = int(std::ranges::count(cubeData, true, &Puzzle1Data::Connected));
    if (count >= kCubes && m_finishCb) m_finishCb();
    return count;
}

void Puzzle1Mgr::SwitchNodeActive(bool active) {
    // Remembered, so that a turn which ends while the power is hidden does not light the cubes
    // again.
    m_ShowsPower = active;
    for (const Ref<Puzzle1Node>& cube : cubes) cube->SwitchConnectStatus(active);
}

} // namespace game::Puzzle
