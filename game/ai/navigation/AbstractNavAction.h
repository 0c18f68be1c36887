#pragma once

#include "game/characters/CharacterController.h"

namespace game {

class ZephAIBrain;

// Moves an enemy towards one goal, a step at a time, and reports once whether it got there. Its brain runs
// it; one that is replaced or dropped never reports.
class AbstractNavAction : public Referable {
public:
    using Done = CharacterController::Done;

    virtual void Execute(float dt) = 0;
    virtual void Stop() {} // another one takes its place
    bool IsFinished() const { return _isFinished; }
    virtual bool IsInJump() const { return false; } // it carries the character along a curve

protected:
    AbstractNavAction(ZephAIBrain& brain, Done callback);
    AbstractNavAction(CharacterBrain& brain, Done callback); // for one that needs no Brain()

    ZephAIBrain& Brain() const;
    CharacterController& Character() const;
    Vector3 Position() const { return Character().Position(); }

    void Report(bool arrived);         // the last thing that it does: the callback may drop this action
    void ReportAndLetGo(bool arrived); // and presses no direction any more
    void SteerTowards(float x) const;

    // For those that move the transform while the motor rests.
    bool IsWithin(Vector3 goal, float distSqr) const;
    void FlyTowards(Vector3 goal, float way, float distSqr) const; // never through the radius around the goal
    void PlaceFacing(Vector3 point, Vector3& last) const;          // faces the way from the last point
    void SettleMotor() const;                                      // it goes on from here

private:
    Ref<CharacterBrain> _aiBrain;
    Done _callback;
    bool _isFinished = false;
};

} // namespace game
