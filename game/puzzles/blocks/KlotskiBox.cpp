/*
 * Moves one block over the grid and keeps the grid's marks in line with it. A step goes from
 * IsMoveDir through OverMove to a timed glide; a drag goes from CalculatePath through MoveBox to
 * StopMove, which picks the cell. Both end in Occupy, which marks the cells and asks the map
 * whether the puzzle is over. InitMap has to come first, since it sets the map and the offset that
 * the rest relies on.
 */
#include "game/puzzles/blocks/KlotskiBox.h"

#include <algorithm>

#include "engine/picture/SpriteRenderer.h"
#include "engine/type/Fields.h"
#include "game/foundation/time/TimedMoves.h"
#include "game/puzzles/PuzzleTools.h"
#include "game/puzzles/blocks/KlotskiMap.h"

namespace game::Puzzle {

constexpr float kStepPause = 0.6f, kRefusalPause = 0.5f; // s
constexpr Vector2 kShake{0.3f, 0.5f};                    // in its parent's space
constexpr float kShakeTime = 0.2f, kFlashTime = 0.1f;    // s, each way
constexpr Coxy kExit{0, 2};

COMPONENT_FIELDS(KlotskiBox) {
    FIELD(m_dir, "m_dir");
    FIELD(len, "len");
    FIELD(ligh, "ligh");
}

void KlotskiBox::OnCreated() {
    tc.Start(kStepPause);
    notc.Start(kRefusalPause);
}

void KlotskiBox::InitMap(KlotskiMap& grid, int index, Coxy cell) {
    map = grid;
    id = index;
    pos = cell;
    MoveStrPos = {};
    // The object's origin need not lie on its first cell; Settle adds this offset again and
    // NearestCell takes it off.
    _boxMapOffset = GetTransform().Position() - map->GetMapPosition(pos);
    Selected(false);
}

void KlotskiBox::Settle() {
    // Once it glides out it must not be put back into its cell. Otherwise the tweens are killed
    // first, or they would go on moving it.
    if (m_HasLeft) return;
    m_Move.Kill();
    m_Shake.Kill();
    SoundSliding(false);
    GetTransform().SetPosition(map->GetMapPosition(pos) + _boxMapOffset);
}

void KlotskiBox::Selected(bool isSelected) {
    ligh->SetActive(isSelected);
    Occupy(!isSelected);
    if (isSelected) PrepareMove();
}

// Cells

void KlotskiBox::Occupy(bool isOccupy) {
    // Cells outside the grid are skipped. The finish is tested after freeing cells as well as
    // after taking them.
    for (int i = 0; i < len; ++i)
        if (const Coxy cell = pos + m_dir * i; map->IsPos(cell)) map->At(cell).isOccupy = isOccupy;
    TestFinish();
}

bool KlotskiBox::IsRoute(Coxy cell) const {
    return map->IsPos(cell) && !map->At(cell).isOccupy && !map->At(cell).isFairway;
}

bool KlotskiBox::IsMove(Coxy cell) const {
    for (int i = 0; i < len; ++i)
        if (!IsRoute(cell + m_dir * i)) return false;
    return true;
}

// Marks all that the block sweeps. With len 2 along x, from (1, 2) to (3, 2), the way gives x 1
// and 2, the start 1 and 2, the end 3 and 4. The same call with reserve = false clears them.
void KlotskiBox::Fairways(Coxy start, Coxy end, bool reserve) {
    const auto mark = [&](Coxy from, Coxy step, int count) {
        for (int i = 0; i < count; ++i)
            if (map->IsPos(from + step * i)) map->At(from + step * i).isFairway = reserve;
    };
    mark(start, {std::clamp(end.x - start.x, -1, 1), std::clamp(end.y - start.y, -1, 1)}, start.Dis(end));
    mark(start, m_dir, len);
    mark(end, m_dir, len);
}

// Steps

void KlotskiBox::IsMoveDir(Coxy dir) {
    if (!IsAlong(dir) || !tc.IsOver()) return;
    // The pause starts before the fit is known, so a refused step uses it up too.
    tc.Start(kStepPause);
    MovePos = pos + dir;
    // Needs the box to be selected: with len 2 at x = 1, a step to the right covers 2 and 3, and 2
    // is still its own cell.
    if (IsMove(MovePos)) return OverMove();
    if (!notc.IsOver()) return;
    MoveEndWarning(dir);
    Occupy(false);
}

void KlotskiBox::OverMove() {
    // Tested again because this can also be called by itself, later than the step; if the box no
    // longer fits, pos stays.
    if (IsMove(MovePos)) pos = MovePos;
    OccupyMove();
    Occupy(true);
}

void KlotskiBox::OccupyMove() {
    if (MoveStrPos == pos) return;
    PlaySound(*this, PuzzleAudioType::puzzle4NodeMove);
    // The way is added to the present place, so the box must stand at MoveStrPos when this starts.
    // Speed is in cells per second: one cell at speed 2 takes 0.5 s.
    m_Move = Util::ExtendTool::toMoveDt(*this, GetTransform().Position() + map->Way(pos - MoveStrPos),
                                        float(MoveStrPos.Dis(pos)) / map->BoxMoveSpeed,
                                        Bind<&KlotskiBox::TestFinish>(*this));
}

// The grid hears of it at once; the glide waits for the end of the last step.
void KlotskiBox::TestFinish() {
    // The map has to come first in this condition, or && would not tell it while the box still
    // moves.
    if (map->OccupyMoveOver(*this) && IsInteraction() && !m_HasLeft) GlideOut();
}

void KlotskiBox::GlideOut() {
    // Set before the glide, as it keeps drags, Settle and a second glide away from the box.
    m_HasLeft = true;
    SoundSliding(true);
    m_Move = Util::ExtendTool::toMoveDtFx(*this, GetTransform().Position() + map->Way(kExit - map->OverPos),
                                          float(map->OverPos.Dis(kExit)) / map->BoxMoveSpeed,
                                          {*this, [this] { SoundSliding(false); }});
}

// Dragging

int KlotskiBox::FreeCells(Coxy from, Coxy dir) const {
    int count = 0;
    for (Coxy cell = from; map->IsPos(cell) && !map->At(cell).isOccupy; cell = cell + dir) ++count;
    return count;
}

// Limits for the object's own place, measured from where it stands, so call this before the drag
// moves it. With two free cells behind and one ahead, it may go two back and one on. For an
// upright box ahead is the smaller value, since grid y grows downwards and world y upwards; hence
// min and max.
void KlotskiBox::CalculatePath() {
    const Vector3 place = GetTransform().Position();
    const float back = Along(place - map->Way(m_dir * FreeCells(pos - m_dir, m_dir * -1)));
    const float ahead = Along(place + map->Way(m_dir * FreeCells(pos + m_dir * len, m_dir)));
    _min = std::min(back, ahead);
    _max = std::max(back, ahead);
}

void KlotskiBox::MoveBox(Coxy dir, float distance) {
    if (!IsAlong(dir) || IsShaking() || m_HasLeft) return;
    const Vector3 place = GetTransform().Position() + Vector3(float(dir.x), -float(dir.y)) * distance;
    MovePos = pos + dir;
    // A move that would pass a limit is dropped whole, not shortened.
    const bool isInRange = Along(place) >= _min && Along(place) <= _max;
    SoundSliding(isInRange);
    if (isInRange) return GetTransform().SetPosition(place);
    // Here the box that has to get out is put into its cell without a shake, and StopMove's Occupy
    // asks the map about the finish.
    const bool isAtExit = id == map->OverBoxId && IsHorizontal() && NearestCell().x <= map->OverPos.x;
    isAtExit ? StopMove() : MoveEndWarning(dir);
}

// Along its axis; of two that are equally near, the later.
Coxy KlotskiBox::NearestCell() const {
    // Without the offset this is the place of the first cell, which is compared with the whole row
    // or column from 0 on.
    const float place = Along(GetTransform().Position() - _boxMapOffset);
    const auto distance = [&](Coxy cell) { return std::abs(Along(map->GetMapPosition(cell)) - place); };
    Coxy nearest = IsHorizontal() ? Coxy(0, pos.y) : Coxy(pos.x, 0);
    for (Coxy cell = nearest; map->IsPos(cell); cell = cell + m_dir)
        if (distance(cell) <= distance(nearest)) nearest = cell;
    return nearest;
}

void KlotskiBox::StopMove() {
    if (IsShaking() || m_HasLeft) return;
    // The old cells are freed while pos still names them. The last cell must fit too: with len 3
    // in a row of 6, a first cell of 4 would reach 6, so pos stays.
    Occupy(false);
    if (const Coxy cell = NearestCell(); map->IsPos(cell + m_dir * (len - 1))) pos = cell;
    Settle();
    Occupy(true);
}

void KlotskiBox::SoundSliding(bool isSliding) {
    // Only a change is posted, so MoveBox can call this in each frame of a drag.
    if (std::exchange(_isPlayingMoveSound, isSliding) != isSliding)
        PlaySound(*this, PuzzleAudioType::puzzle4EndMove, isSliding);
}

// Refusing

void KlotskiBox::MoveEndWarning(Coxy dir) {
    // A drag against an obstacle comes here frame after frame; the pause of 0.5 s outlasts the
    // shake of 0.4 s.
    if (!notc.IsOver()) return;
    notc.Start(kRefusalPause);
    NoMoveShow(dir);
}

void KlotskiBox::NoMoveShow(Coxy dir) {
    if (IsShaking()) return;
    PlaySound(*this, PuzzleAudioType::puzzle4NodeNoMove);
    Transform& own = GetTransform();
    // After a drag home can lie between two cells, which is why StopMove follows the shake.
    const Vector3 home = own.LocalPosition(), way(kShake.x * float(dir.x), -kShake.y * float(dir.y));
    m_Shake = Tween::Sequence(
                  {Tween::MoveLocal(own, home + way, kShakeTime), Tween::MoveLocal(own, home, kShakeTime)})
                  .OnEnd(Bind<&KlotskiBox::StopMove>(*this));
    Flash();
}

void KlotskiBox::Flash() {
    for (const Ref<SpriteRenderer>& light : ligh->GetAllBelow<SpriteRenderer>(true)) {
        const auto fade = [&](Colour to) {
            return Tween::Value(
                light, [=] { return light->GetColour(); }, [=](Colour now) { light->SetColour(now); }, to,
                kFlashTime);
        };
        // One round takes 0.2 s, half as long as the shake.
        Tween::Sequence({fade(map->NoMove), fade(map->Prepare)}).Loop(2);
    }
}

} // namespace game::Puzzle
