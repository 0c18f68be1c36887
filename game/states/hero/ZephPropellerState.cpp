/*
 * Runs the swim as a small phase machine: each update goes to the handler for pstate, and that
 * handler picks the next phase. The hero first sinks by himself; from Board on he is a child of
 * the submarine object, so moving or tilting that object carries him along. EndState undoes this
 * parenting and hands his final place to the motor. The pool found in StartState is the reference
 * for all depths, so the handlers run only while it is there.
 */
#include "game/states/hero/ZephPropellerState.h"

#include "engine/type/Fields.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/IKManager.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterGraphics.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/maths/MathTool.h"
#include "game/interactives/areas/Water2DInteractive.h"

namespace game {

constexpr Locked kSwimmingLocks = Locked::Physics | Locked::Gravity;
constexpr float kSunkInAt = 0.05f; // of his entry speed
// Compared with the squared length of the stick, so a push counts from about 0.71 of full tilt.
constexpr float kSwimStickSquared = 0.5f;
constexpr float kSurfaceBand = 0.2f, kLeastSprintDepth = 1;

COMPONENT_FIELDS(ZephPropellerState) {
    FIELD(InWaterDepth, "InWaterDepth");
    FIELD(_submarineSpeed, "_submarineSpeed");
    FIELD(SprintTime, "SprintTime");
    FIELD(m_SprintSpeed, "_SprintSpeed");
}

void ZephPropellerState::InitModule(CharacterController& character) {
    State::InitModule(character);
    _submarine = SceneObject::Create("submarine", &Object()).GetTransform();
}

void ZephPropellerState::StartState() {
    Lock(kSwimmingLocks);
    pstate = PropellerState::StrInWater;
    Animat().SetAnimatorState(AnimaStateId::Idle);
    InWaterSpeed = Motor().Velocity();
    Water = nullptr;
    // The first pool among the touched objects is taken. With none, Water stays empty and the
    // first update goes back to Idle.
    for (const Ref<IInteractive>& touched : Interaction().Interacts)
        if (!Water) Water = touched.As<Water2DInteractive>();
    Character().GetTransform().SetLocalRotation({});
}

void ZephPropellerState::StateUpdate(float dt) {
    if (!Water) return SwitchState(StateType::Idle);
    switch (pstate) {
        case PropellerState::StrInWater:
            return SinkIn(dt);
        case PropellerState::Idle:
            return Float();
        case PropellerState::Move:
            return Swim(dt);
        case PropellerState::SprintStr:
            return Charge(dt);
        case PropellerState::SprintIn:
            return Sprint(dt);
        case PropellerState::SprintEnd:
            return EndSprint();
    }
}

void ZephPropellerState::EndState() {
    Unlock(kSwimmingLocks);
    StopLooking();
    Character().SetParent(nullptr); // first: the state's object lies below him
    _submarine->SetParent(GetTransform());
    // The submarine carried his transform along, so the motor has to be told where he ended up.
    Motor().Teleport(Character().Position());
    Motor().HangHighFallings();
}

void ZephPropellerState::SinkIn(float dt) {
    Transform& hero = Character().GetTransform();
    // At the surface the share is 1 and he keeps his entry speed; with a depth of 3 it is 0.5 at
    // 1.5 down. The steps shrink as he nears the full depth, so the threshold ends the sinking
    // shortly before, at 2.85.
    const float share = 1 - DepthOf(hero) / InWaterDepth;
    hero.Translate(InWaterSpeed * (share * dt), Space::World);
    hero.SetLocalRotation({});
    if (share < kSunkInAt) Board();
}

void ZephPropellerState::Board() {
    pstate = PropellerState::Idle;
    // Taken out from under him first, or he would become the child of his own descendant.
    _submarine->SetParent(nullptr);
    KeepAcrossScenes(_submarine->Object()); // as he is
    _submarine->SetUp(Vector3::Up);
    _submarine->SetPosition(Character().Position() + Vector3::Up * 0.5f);
    Graphics().EnableRoll(true);
    Character().SetParent(_submarine);
    Character().GetTransform().SetLocalRotation({});
}

void ZephPropellerState::Float() {
    Animat().SetAnimatorState(AnimaStateId::Idle);
    if (Actions().AxisMove.LengthSquared() > kSwimStickSquared) pstate = PropellerState::Move;
    // Tested after the stick, so the button wins when both are pressed in one update.
    if (Actions().Interact) pstate = PropellerState::SprintStr;
    Tilt(Vector2::Up, 0.1f);
}

void ZephPropellerState::Swim(float dt) {
    Vector2 stick = Actions().AxisMove;
    // A sideways push gets a slight drift down, and other pushes lose their upward part: (0.8,
    // 0.5) becomes (0.8, -0.1), and (0, 1) becomes (0, 0).
    if (DepthOf(*_submarine) < kSurfaceBand) // he stays just below it
        stick.y = std::abs(stick.x) > 0.1f ? -0.1f : std::min(stick.y, 0.0f);
    Animat().SetAnimatorState(AnimaStateId::Walk);
    _submarine->Translate(stick * _submarineSpeed * dt, Space::World);
    LookAhead(stick, dt);
    Tilt(stick, 0.1f);
    if (stick.LengthSquared() >= kSwimStickSquared) return;
    pstate = PropellerState::Idle;
    StopLooking();
}

void ZephPropellerState::LookAhead(Vector2 stick, float dt) {
    Vector2 ahead = stick * 3;
    // Keeps the point he looks at at least 0.5 to one side, the way he faces if the stick gives
    // none, and raises it when the stick is nearly level: (1, 0) gives (3, 1.5), and (0, 1) gives
    // (0.5, 3) when he faces right.
    if (std::abs(ahead.x) < 0.5f) ahead.x = 0.5f * (ahead.x != 0 ? Sign(ahead.x) : IsFacingRight() ? 1 : -1);
    if (std::abs(ahead.y) < 0.5f) ahead.y += 1.5f;
    seePos = Lerp(seePos, _submarine->Position() + Vector3(ahead), dt);
    if (Model().m_ikMgr) Model().m_ikMgr->HeadSee(seePos, true);
}

void ZephPropellerState::StopLooking() const {
    if (Model().m_ikMgr) Model().m_ikMgr->HeadSee(seePos, false);
}

void ZephPropellerState::Charge(float dt) {
    if (!Actions().Interact) {
        pstate = PropellerState::Idle;
        curSprintTime = 0;
    } else if ((curSprintTime += dt) >= SprintTime) {
        // The stick counts at this moment; later pushes do not change the direction of the sprint.
        SprintDir = Actions().AxisMove;
        _curSprintSpeed = m_SprintSpeed;
        pstate = PropellerState::SprintIn;
    }
    // Near the surface he goes down while charging: from 0.2 deep, at 1 unit a second, he gets to
    // a depth of 1 in 0.8 s.
    if (DepthOf(*_submarine) < kLeastSprintDepth) {
        Animat().SetAnimatorState(AnimaStateId::Walk);
        _submarine->Translate(Vector3::Down * (_submarineSpeed.y * dt), Space::World);
    }
    Tilt(Actions().AxisMove, 0.5f);
}

void ZephPropellerState::Sprint(float dt) {
    _submarine->Translate(SprintDir * (_curSprintSpeed * dt), Space::World);
    // Gravity is locked, so out of the water the direction itself bends down by 1 a second:
    // straight up has turned level after one second.
    if (!Character().IsEnvironment(Environment::Water)) SprintDir.y = MoveTowards(SprintDir.y, -1, dt);
    if (SprintDir.y >= 0)
        _submarine->SetUp(SprintDir);
    else
        Tilt(Actions().AxisMove, 0.3f);
    // Loses a share of its present size each time, from 8 to 1 in about 2.1 s. It only creeps
    // towards zero, hence the limit of 1 below.
    _curSprintSpeed = Lerp(_curSprintSpeed, 0, dt);
    if (_curSprintSpeed < 1) pstate = PropellerState::SprintEnd;
}

void ZephPropellerState::EndSprint() {
    pstate = PropellerState::Idle;
    // In water he just swims on, upright again; outside he leaves the state with some of the
    // sprint's direction as his speed.
    if (Character().IsEnvironment(Environment::Water)) return Character().GetTransform().SetLocalRotation({});
    Motor().SetVelocity(SprintDir * 2);
    SwitchState(StateType::Idle);
}

void ZephPropellerState::Tilt(Vector2 up, float step) const {
    _submarine->SetUp(Util::MathTool::toLine(Vector2(_submarine->Up()), up, step));
}

// Positive below the surface, negative above it. Water must be set, which StateUpdate checks
// before any phase runs.
float ZephPropellerState::DepthOf(const Transform& swimmer) const {
    return Water->Top->Position().y - swimmer.Position().y;
}

} // namespace game
