/*
 * Sets up and measures the grid of the sliding blocks. InitMap clears the occupancy first, then
 * hands each box its index in allbox as id and the cell nearest to where it stands, so the order
 * of allbox decides which box OverBoxId means. A reset settles the boxes and then takes the same
 * path.
 */
#include "game/puzzles/blocks/KlotskiMap.h"

#include <fmt/format.h>

#include "engine/type/Fields.h"
#include "game/puzzles/blocks/KlotskiBox.h"

namespace game::Puzzle {

RECORD_FIELDS(Coxy) {
    FIELD(x, "x");
    FIELD(y, "y");
}

std::string Coxy::ToString() const { return fmt::format("{};{}", x, y); }

COMPONENT_FIELDS(KlotskiMap) {
    FIELD(allbox, "allbox");
    FIELD(maxNum, "maxNum");
    FIELD(offset, "offset");
    FIELD(OverPos, "OverPos");
    FIELD(OverBoxId, "OverBoxId");
    FIELD(Prepare, "Prepare");
    FIELD(NoMove, "NoMove");
    FIELD(BoxMoveSpeed, "BoxMoveSpeed");
}

void KlotskiMap::InitData() {
    allNode.clear();
    for (int y = 0; y < maxNum.y; ++y)
        for (int x = 0; x < maxNum.x; ++x) allNode.push_back({.isOccupy = x < kCorridor});
}

void KlotskiMap::InitMap() {
    InitData();
    for (int id = 0; const Ref<KlotskiBox>& box : allbox) {
        box->Object().SetActive(true);
        box->InitMap(*this, id++, NearestCell(box->GetTransform().Position()));
    }
}

void KlotskiMap::ResetState() {
    for (const Ref<KlotskiBox>& box : allbox) box->Settle();
    InitMap();
}

Vector3 KlotskiMap::GetMapPosition(Coxy cell) const {
    return Vector3(Vector2(GetTransform().Position())) + Way(cell);
}

// Of two that are equally near, the first.
Coxy KlotskiMap::NearestCell(Vector3 place) const {
    const auto distance = [&](Coxy cell) { return Vector2(GetMapPosition(cell) - place).LengthSquared(); };
    Coxy nearest;
    for (int y = 0; y < maxNum.y; ++y)
        for (int x = 0; x < maxNum.x; ++x)
            if (distance({x, y}) < distance(nearest)) nearest = {x, y};
    return nearest;
}

bool KlotskiMap::OccupyMoveOver(const KlotskiBox& box) {
    // Only the column counts; the row in OverPos is not compared.
    if (box.id != OverBoxId || box.pos.x > OverPos.x) return false;
    onOver.Call();
    return true;
}

} // namespace game::Puzzle
