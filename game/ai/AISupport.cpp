/*
 * Carries events in a room to its enemies. Hiding goes through AIBlackBoard, which a HideArea
 * enters and leaves; crashes and entered areas go out as messages that carry an enemy's id, so the
 * senders need no reference to it. A detector on an enemy's body is more direct and kills its
 * controller. The remaining components serve scenes and scripts: they turn an object to the robot,
 * number way points, or pass commands on to a character.
 */
#include "game/ai/AISupport.h"

#include "engine/message/Messages.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/type/Fields.h"
#include "game/ai/AIBlackBoard.h"
#include "game/ai/CharacterAIController.h"
#include "game/characters/hero/Robot.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/areas/SimpleTriggerBase.h"
#include "game/skills/magnetic/MagneticSkill.h"

namespace game {

// Hiding

COMPONENT_FIELDS(HideArea) { FIELD(_magneticSkill, "_magneticSkill"); }

// Of his colliders only one counts, so that he comes and goes once.
static Ref<CharacterController> PlayerSeenBy(const Collider& other) {
    return other.Object().Layer() == LayerMgr::Detect() ? PlayerIn(other) : nullptr;
}

void HideArea::OnTriggerEnter(Collider& other) {
    const Ref<CharacterController> player = PlayerSeenBy(other);
    if (!player) return;
    _character = player;
    AIBlackBoard::Enter(*this);
}

void HideArea::OnTriggerExit(Collider& other) {
    // With nobody inside, a stranger gives null on both sides and Reveal does nothing; with the
    // robot inside, a stranger's null does not match.
    if (PlayerSeenBy(other) == _character) Reveal();
}

void HideArea::Reveal() {
    // Emptying _character in the same step as testing it keeps Leave from running twice when the
    // area is disabled after he has left.
    if (std::exchange(_character, nullptr)) AIBlackBoard::Leave(*this);
}

bool HideArea::IsUsingMagnetArm() const { return _magneticSkill && _magneticSkill->IsInUse(); }

// Crashes

COMPONENT_FIELDS(AIAttackDetector) { FIELD(aIController, "aIController"); }

void AIAttackDetector::OnTriggerEnter(Collider& other) {
    const Ref<RigidBody> body = other.Body();
    // What rests or rises does no harm: the vertical speed must be below 0. Things without a body
    // are passed over, as they have no speed to ask for.
    if (other.Object().Tag() != "Attackable" || !body || body->Velocity().y >= 0) return;
    // The thing must also be level with this area or higher. With the area at height 4, a box
    // falling at 5 kills, while one at 3.9 does not.
    if (other.GetTransform().Position().y >= GetTransform().Position().y) aIController->Die(DieType::Collide);
}

RECORD_FIELDS(CollideReceiver::DispatchAi) {
    FIELD(Id, "Id");
    FIELD(ActionStateId, "ActionStateId");
}
COMPONENT_FIELDS(CollideReceiver) {
    FIELD(AIs, "AIs");
    FIELD(DispatchDelay, "DispatchDelay");
}

void CollideReceiver::OnCreated() {
    // Either kind of crash will do, and both share one flag, so a platform that sends the two
    // messages is counted once.
    for (const char* crash : {"MSG_COLLIDE_KILL", "MSG_COLLIDE_GROUND"})
        Messages::Add(crash, Bind<&CollideReceiver::Dispatch>(*this));
}

void CollideReceiver::Dispatch() {
    // The flag is set when the delay starts, not when it ends, so a second crash meanwhile neither
    // restarts the delay nor adds another.
    if (!std::exchange(m_dispatched, true))
        m_Delay.Start(DispatchDelay, Bind<&CollideReceiver::TellEnemies>(*this));
}

void CollideReceiver::TellEnemies() const {
    for (const DispatchAi& ai : AIs) Messages::Send("MSG_AI_ACTION_EVENT", ai.Id, ai.ActionStateId);
}

void CollideReceiver::ResetState() {
    m_dispatched = false;
    // A delivery still waiting is dropped, or a crash from before the reset would change the
    // enemies after it.
    m_Delay.Cancel();
}

// Areas that tell an enemy of the player's coming

class SetAiActionStateTrigger final : public SimpleTriggerBase {
    COMPONENT(SetAiActionStateTrigger, SimpleTriggerBase)
    int AiId = 0, ActionStateId = 0;

    // When this runs is up to SimpleTriggerBase; the message reaches the enemy by id.
    void EnterTriggerAct(Collider&) override { Messages::Send("MSG_AI_ACTION_EVENT", AiId, ActionStateId); }
};
COMPONENT_FIELDS(SetAiActionStateTrigger) {
    FIELD(AiId, "AiId");
    FIELD(ActionStateId, "ActionStateId");
}

class SetAiPlayerSottedStateTrigger final : public SimpleTriggerBase {
    COMPONENT(SetAiPlayerSottedStateTrigger, SimpleTriggerBase)
    int AiId = 0;
    bool Spotted = false; // else only alerted

    void EnterTriggerAct(Collider&) override { Messages::Send("MSG_AI_PLAYERSPOTTED", AiId, Spotted); }
};
COMPONENT_FIELDS(SetAiPlayerSottedStateTrigger) {
    FIELD(AiId, "AiId");
    FIELD(Spotted, "Spotted");
}

// For scenes

COMPONENT_FIELDS(LookAtPlayerComponent) {}

void LookAtPlayerComponent::OnFrame() {
    // The up axis takes the way from here to him: if he stands 3 to the right at the same height,
    // up points right. Without a robot the last direction stays.
    if (const Ref<ZephrinCharacterController> hero = Robot())
        GetTransform().SetUp(hero->Position() - GetTransform().Position());
}

COMPONENT_FIELDS(GetAllWayPoints) { FIELD(wayPointTrans, "wayPointTrans"); }

void GetAllWayPoints::OnStart() {
    // The keys run from 0 in the order of the children. They are read once, so children added
    // later are missing, and without wayPointTrans the map stays empty.
    for (int i = 0; wayPointTrans && i < wayPointTrans->ChildCount(); ++i)
        wayPointsDic[i] = wayPointTrans->Child(i);
}

COMPONENT_FIELDS(CharacterBehaviourComp) {
    FIELD(Character, "Character");
    CALL(Shoot);
}

void CharacterBehaviourComp::OnCreated() {
    // A character set in the data wins over the one on this object. The commands below use it
    // unchecked, so one of the two must exist.
    if (!Character) Character = Get<CharacterController>();
}

void CharacterBehaviourComp::MoveTo(Vector2 target, float speed, float distSqr, Done callback) {
    Character->MoveTo(target, speed, distSqr, callback);
}

void CharacterBehaviourComp::FlyWithCurve(float duration, const std::vector<Vector3>& points, Done callback) {
    Character->FlyWithCurve(duration, points, callback);
}

void CharacterBehaviourComp::FlyToPoint(Vector3 target, float speed, float rotateSpeed, float distSqr,
                                        float startDelay, bool isSuspension, bool autoRotate,
                                        float rotationAngle, Done callback) {
    Character->FlyTo(target, speed, rotateSpeed, distSqr, startDelay, isSuspension, autoRotate, rotationAngle,
                     callback);
}

void CharacterBehaviourComp::Shoot(Ref<SceneObject> target, float time) {
    // The cast gives null for a character that is no enemy, and the command is then dropped.
    if (const auto enemy = Character.As<CharacterAIController>()) enemy->Shoot(target, time);
}

} // namespace game
