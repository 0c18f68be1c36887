#pragma once

#include "game/ai/navigation/GroundNavActions.h"
#include "game/ai/navigation/NavCommands.h"

namespace game {

// A chase on foot that flies or jumps where an area has left a command with the brain, and walks on after the
// landing.
class PathPointNavAction final : public MoveToObjByXNavAction {
public:
    // distSqr has a radius for each axis; with isForceMove it walks over ledges.
    PathPointNavAction(Ref<SceneObject> target, float speed, Vector2 distSqr, ZephAIBrain& brain,
                       bool needYArrived, bool isForceMove, Done callback);

    void Execute(float dt) override;
    bool IsInJump() const override { return m_Mode == Mode::Jump; }

private:
    enum class Mode { Walk, Fly, Jump, Landing };

    bool CanReach(Vector2 targetPos, float dt) const override;
    bool IsArriaved(Vector2 offset) const override;

    void Walk(float dt);
    void TakeOff();
    void Fly(float dt);
    bool CheckJumpCommand(); // drops one that leads away from the target
    void Leap();
    void Jump(float dt);

    Mode m_Mode = Mode::Walk;
    float m_YDistSqr;
    bool _needYArrived, _isForceMove;
    float m_ModeTime = 0;     // s
    float _jumpStartTime = 0; // the clock of the curve
    Vector3 _lastPos;
};

} // namespace game
