#pragma once

#include "engine/base/Colour.h"
#include "engine/base/Layers.h"
#include "engine/object/Transform.h"
#include "game/mechanisms/derricks/Derrick.h"

namespace engine {
class LineRenderer;
class RigidBody;
class SpriteRenderer;
} // namespace engine

namespace game::Puzzle {

class Puzzle2Mgr;

// A taut line from its start to a head that the player steers. It bends where it meets a peg.
class Puzzle2Line final : public Derrick {
    COMPONENT(Puzzle2Line, Derrick)
public:
    void SetActive(bool isActive);
    void GoBack(); // winds it back to its start
    bool IsGoingBack() const { return _isGoingBack; }
    void RemoveAllCollider();
    using Derrick::Change;
    void Change(float x, float y) override { _moveVec = {x, y}; } // until the next step
    void PlayLineMoveSound() { SoundMoving(true); }
    void StopLineMoveSound() { SoundMoving(false); }

    Transform& Head() const { return movePoint->GetTransform(); }
    void PutHead(Vector3 place);
    int BendCount() const { return std::max(int(_poses.size()) - 2, 0); }

protected:
    void OnStart() override { SetActive(_isActive); }
    void OnStep() override;
    void OnFrame() override;

private:
    Ref<RigidBody> Body() const;
    Vector2 ReadInput() const;
    void KeepInRange();
    void CheckObtacles();
    void AddBend();
    bool IsBendSlack() const;
    void AddCollider(Vector3 from, Vector3 to);
    void RemoveCollider();
    void WindBack();
    void SoundMoving(bool isMoving);
    Vector3 Before(size_t entries) const { return _poses[_poses.size() - 1 - entries]; } // the head

    Ref<Puzzle2Mgr> manager;
    Ref<LineRenderer> lineRenderer;
    Ref<SceneObject> startPoint, movePoint;
    Ref<SpriteRenderer> movePointSprite;
    Ref<Transform> movePointTrans;          // points the way
    LayerMask checkMask;                    // of the pegs
    float moveSpeed = 1, backMoveSpeed = 2; // units a second
    Colour activeColor = Colour::Green, inactiveColor;
    Ref<Transform> minMoveRange, maxMoveRange;

    std::vector<Vector3> _poses;                  // start, bends, head
    std::vector<Ref<SceneObject>> _colliderStack; // of the piece before each bend
    Vector2 _moveVec;
    bool _isActive = false, _isGoingBack = false, m_IsSounding = false;
};

} // namespace game::Puzzle
