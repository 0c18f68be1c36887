#pragma once

#include "engine/base/Colour.h"
#include "engine/message/Listeners.h"
#include "engine/object/Component.h"
#include "game/foundation/IResetable.h"
#include "game/puzzles/blocks/Coxy.h"

namespace game::Puzzle {

class KlotskiBox;

struct KlotskiMapNode {
    bool isOccupy = false;  // by a box, or as part of the corridor
    bool isFairway = false; // reserved as a route
};

// The grid of the sliding blocks; its place is the middle of the top left cell. The first four columns are a
// corridor, through which only the target box leaves.
class KlotskiMap final : public Component, public IResetable {
    COMPONENT(KlotskiMap, Component)
public:
    static constexpr int kCorridor = 4; // columns

    std::vector<Ref<KlotskiBox>> allbox;
    Coxy maxNum{10, 7};
    Vector2 offset{3.5f, 3}; // from one cell to the next
    Coxy OverPos{0, 2};      // it is solved when the target box is in this column
    int OverBoxId = 4;
    Colour Prepare, NoMove; // of a box's light, and of its flash when it cannot move
    float BoxMoveSpeed = 1; // cells a second
    Listeners<> onOver;     // may be called more than once

    void InitMap();
    void ResetState() override; // the boxes stay in their cells

    bool IsPos(Coxy cell) const {
        return cell.x >= 0 && cell.x < maxNum.x && cell.y >= 0 && cell.y < maxNum.y;
    }
    KlotskiMapNode& At(Coxy cell) { return allNode.at(size_t(cell.y * maxNum.x + cell.x)); }
    Vector3 Way(Coxy steps) const { return {offset.x * float(steps.x), -offset.y * float(steps.y)}; }
    Vector3 GetMapPosition(Coxy cell) const;
    bool OccupyMoveOver(const KlotskiBox& box); // the finish test

protected:
    void OnCreated() override { InitMap(); }

private:
    void InitData();
    Coxy NearestCell(Vector3 place) const;

    std::vector<KlotskiMapNode> allNode; // row by row
};

} // namespace game::Puzzle
