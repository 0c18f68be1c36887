/*
 * Moves a derrick's own object while progress counts how far it is within its range. A command to
 * most of these derricks only sets a speed, which OnFrame applies until a command of 0 or a bound.
 * DerrickHook moves within the command itself and leaves that speed at 0, so OnFrame does nothing
 * for it.
 */
#include "game/mechanisms/derricks/RangeDerricks.h"

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(RangeDerrick) {}

// The frame that reaches a bound does not move the object.
void RangeDerrick::OnFrame() {
    if (_curSpeed == 0) return;
    const float way = _curSpeed * Clock::FrameTime(), wanted = progress + way;
    // At 9.8 of 10, a way of 0.5 makes progress 10 and not 10.3, so the two differ and MoveBy is
    // skipped.
    progress = wanted < Range().x ? Range().x : std::min(wanted, Range().y);
    if (progress == wanted) MoveBy(way);
}

void RangeDerrick::MoveBy(float way) { GetTransform().Rotate({0, 0, way}); }

COMPONENT_FIELDS(DerrickRotate) {
    FIELD(m_Speed, "selfRotateSpeed");
    FIELD(angleRange, "angleRange");
}

COMPONENT_FIELDS(DerrickRangeRotate) {
    FIELD(m_Speed, "selfRotateSpeed");
    FIELD(from, "from");
    FIELD(to, "to");
}

void DerrickRangeRotate::ResetState() {
    progress = 0;
    GetTransform().SetEulerAngles({0, 0, from});
}

COMPONENT_FIELDS(DerrickElevator) {
    FIELD(m_Speed, "selfSpeed");
    FIELD(from, "from");
    FIELD(to, "to");
}

void DerrickElevator::ResetState() {
    // Here progress is the local height itself, so both have to start at the same value.
    progress = from;
    const Vector3 place = GetTransform().LocalPosition();
    GetTransform().SetLocalPosition({place.x, from, place.z});
}

void DerrickElevator::MoveBy(float way) {
    GetTransform().SetLocalPosition(GetTransform().LocalPosition() + Vector3::Up * way);
}

COMPONENT_FIELDS(DerrickHook) {
    FIELD(initLocalPos, "initLocalPos");
    FIELD(endLocalPos, "endLocalPos");
    FIELD(m_Speed, "moveSpeed");
}

void DerrickHook::Change(float v, int) {
    // At a speed of 0.5, two seconds of commands with v at 1 cover the whole way.
    progress += m_Speed * Clock::StepTime() * v;
    GetTransform().SetLocalPosition(Lerp(initLocalPos, endLocalPos, Clamp(progress, 0.0f, 1.0f)));
}

} // namespace game
