#pragma once

#include "engine/run/Tween.h"
#include "game/foundation/time/Cooldown.h"
#include "game/puzzles/blocks/Coxy.h"

namespace game::Puzzle {

class KlotskiMap;

// A block that slides along its own axis. While it is selected its cells count as free, so that it is not in
// its own way.
class KlotskiBox final : public Component {
    COMPONENT(KlotskiBox, Component)
public:
    int id = 0;
    Coxy pos;         // its first cell
    Coxy m_dir{1, 0}; // towards the others: (1, 0) or (0, 1)
    int len = 1;

    void InitMap(KlotskiMap& grid, int index, Coxy cell);
    void Settle(); // ends moves, drags and shakes, in its cell
    void Selected(bool isSelected);
    bool IsInteraction() const { return !m_Move.IsPlaying(); }
    bool IsShaking() const { return m_Shake.IsPlaying(); }
    bool IsMove(Coxy cell) const; // it fits there

    // Steps
    void IsMoveDir(Coxy dir); // one, or a shake
    void OverMove();          // the last one that was asked for, if it fits now
    void Fairways(Coxy start, Coxy end, bool reserve);

    // Dragging
    void PrepareMove() { MoveStrPos = pos; }
    void CalculatePath();
    void MoveBox(Coxy dir, float distance);
    void StopMove(); // snaps it to the nearest cell

protected:
    void OnCreated() override;
    void OnDisabled() override { SoundSliding(false); }

private:
    bool IsHorizontal() const { return m_dir.x != 0; }
    bool IsAlong(Coxy dir) const {
        return std::abs(dir.x) == std::abs(m_dir.x) && std::abs(dir.y) == std::abs(m_dir.y);
    }
    float Along(Vector3 place) const { return IsHorizontal() ? place.x : place.y; }
    bool IsRoute(Coxy cell) const;
    int FreeCells(Coxy from, Coxy dir) const;
    Coxy NearestCell() const;
    void Occupy(bool isOccupy);
    void OccupyMove();
    void TestFinish();
    void GlideOut();
    void MoveEndWarning(Coxy dir);
    void NoMoveShow(Coxy dir);
    void Flash();
    void SoundSliding(bool isSliding);

    Ref<SceneObject> ligh; // shows that it is selected

    Ref<KlotskiMap> map;
    Coxy MoveStrPos, MovePos; // where the move began; where the last step was to lead
    Vector3 _boxMapOffset;    // from its first cell
    float _min = 0, _max = 0; // how far it can be dragged, in the world
    Cooldown tc, notc;        // of steps, of refusals
    Tween m_Move, m_Shake;
    bool _isPlayingMoveSound = false, m_HasLeft = false;
};

} // namespace game::Puzzle
