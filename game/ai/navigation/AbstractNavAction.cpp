/*
 * Holds what the navigation actions share: access to brain and character, the single report, and
 * ways to move or turn. Actions on foot press a direction, while those that write the transform
 * can use SettleMotor to bring the motor to the new place.
 */
#include "game/ai/navigation/AbstractNavAction.h"

#include "game/ai/ZephAIBrain.h"
#include "game/characters/motor/CharacterMotor2D.h"

namespace game {

AbstractNavAction::AbstractNavAction(ZephAIBrain& brain, Done callback)
    : AbstractNavAction(static_cast<CharacterBrain&>(brain), std::move(callback)) {}
AbstractNavAction::AbstractNavAction(CharacterBrain& brain, Done callback)
    : _aiBrain(brain), _callback(std::move(callback)) {}

ZephAIBrain& AbstractNavAction::Brain() const { return *_aiBrain.As<ZephAIBrain>(); }
CharacterController& AbstractNavAction::Character() const { return _aiBrain->Character(); }

void AbstractNavAction::Report(bool arrived) {
    _isFinished = true;
    // The callback is taken out before it runs, so it can be called only once.
    std::exchange(_callback, nullptr)(arrived);
}

void AbstractNavAction::ReportAndLetGo(bool arrived) {
    // Report may destroy this action and its _aiBrain with it, so a copy is kept, and tested in
    // case the brain is gone too.
    const Ref<CharacterBrain> brain = _aiBrain;
    Report(arrived);
    if (brain) brain->ResetActions();
}

void AbstractNavAction::SteerTowards(float x) const { Brain().SetUserAction(Position().x <= x); }

bool AbstractNavAction::IsWithin(Vector3 goal, float distSqr) const {
    return (goal - Position()).LengthSquared() <= distSqr || goal == Position();
}

// A step that is longer than the radius is wide would swing to and fro across it for ever.
void AbstractNavAction::FlyTowards(Vector3 goal, float way, float distSqr) const {
    const Vector3 offset = goal - Position();
    // For a radius of 0.2 and a goal 0.4 away, a step of 1 would end 0.6 beyond and is set on the
    // goal; one of 0.5 ends 0.1 beyond, still inside.
    const float beyond = way - offset.Length();
    if (beyond > 0 && beyond * beyond > distSqr) return Character().GetTransform().SetPosition(goal);
    Character().GetTransform().Translate(offset.Normalised() * way);
}

void AbstractNavAction::PlaceFacing(Vector3 point, Vector3& last) const {
    Character().GetTransform().SetPosition(point);
    const bool isRight = std::exchange(last, point).x <= point.x;
    _aiBrain->ResetActions();
    _aiBrain->SetDirAction(isRight, !isRight);
}

void AbstractNavAction::SettleMotor() const {
    if (Character().m_Motor2D) Character().m_Motor2D->Teleport(Position());
}

} // namespace game
