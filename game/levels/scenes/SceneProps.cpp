/*
 * Small components of a room that switch objects on and off, move them to another parent or reset
 * a script, when called by name, by code or by a message. They share nothing with each other. Only
 * ModelTurnPoint has a course in time: Turn puts the turning model in the robot's place, and a
 * timer brings EndTurn.
 */
#include "game/levels/scenes/SceneProps.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/foundation/objects/UtilEngine.h"
#include "game/foundation/playback/ScriptMachineTool.h"
#include "game/foundation/time/Timer.h"

namespace game {

using Util::UtilEngine::setActive;

COMPONENT_FIELDS(FsmResetComp) { FIELD(FsmName, "FsmName"); }

void FsmResetComp::ResetState() { Util::ExtendTool::toSendObjFsmEvent(Object(), "ResetSm", FsmName); }

COMPONENT_FIELDS(ScenarioArmController) {
    FIELD(initPos, "initPos");
    FIELD(transToFollow, "transToFollow");
    CALL(Show);
    CALL(Hide);
}

void ScenarioArmController::Show() {
    // The parent is set first, since initPos is a place in the parent's space.
    GetTransform().SetParent(transToFollow);
    GetTransform().SetLocalPosition(initPos);
}

// Nothing is switched off here: the arm just loses its parent, until Show ties it on again.
void ScenarioArmController::Hide() { GetTransform().SetParent({}); }

COMPONENT_FIELDS(ScenarioPostModelSkinCtr) {
    FIELD(leftOriginalArm, "leftOriginalArm");
    FIELD(magArm, "magArm");
    CALL(HideLeftOriginalArm);
    CALL(ShowMagArm);
}

void ScenarioPostModelSkinCtr::HideLeftOriginalArm() { setActive(leftOriginalArm, false); }
void ScenarioPostModelSkinCtr::ShowMagArm() { setActive(magArm, true); }

COMPONENT_FIELDS(ModelTurnPoint) {
    FIELD(turnAmin, "turnAmin");
    FIELD(frontModel, "frontModel");
    FIELD(gameLight, "gameLight");
    FIELD(turnAroundTime, "turnAroundTime");
}

void ModelTurnPoint::OnStart() {
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&ModelTurnPoint::DoActive>(*this));
}

void ModelTurnPoint::Turn() {
    const Ref<CharacterController> robot = Robot();
    if (!robot) return;
    setActive(robot->m_Animators(), false);
    setActive(turnAmin, true);
    setActive(gameLight, true);
    GetTransform().SetPosition(robot->Position());
    // The turning model stays for this long, so the time has to suit its animation.
    Timer::Adds(turnAroundTime, Bind<&ModelTurnPoint::EndTurn>(*this));
}

void ModelTurnPoint::EndTurn() {
    setActive(frontModel, true);
    setActive(turnAmin, false);
}

COMPONENT_FIELDS(TrainDisplayContrller) {
    FIELD(train, "train");
    FIELD(brokenTrain, "brokenTrain");
    CALL(BreakTrain);
}

void TrainDisplayContrller::OnCreated() {
    Messages::Add("MSG_BREAK_TRAIN", Bind<&TrainDisplayContrller::BreakTrain>(*this));
}

// Reached by the message or by name from a script; a second call changes nothing more.
void TrainDisplayContrller::BreakTrain() {
    setActive(train, false);
    setActive(brokenTrain, true);
}

} // namespace game
