/*
 * Places enemies, starts their trees and destroys them as the player moves through a room or a
 * checkpoint resets it. Init gives a part its enemy and, unless noReset is set, enters it with a
 * checkpoint, which later calls ResetState. A state point then moves the enemy to itself, while a
 * trigger arms itself again for the next entry. Both reach the enemy through the shared aiComp and
 * ask HasEnemy first, because the part can outlive it.
 */
#include "game/ai/AIScenePoints.h"

#include <fmt/format.h>

#include "engine/message/Messages.h"
#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"
#include "game/ai/AIComponent.h"
#include "game/characters/hero/Robot.h"
#include "game/foundation/text/StringTool.h"
#include "game/foundation/time/TimedMoves.h"
#include "game/frame/LayerMgr.h"
#include "game/levels/checkpoints/CheckPoint.h"
#include "game/levels/flow/LevelManager.h"

namespace game {

using Util::StringTool::RemoveCloneString;

COMPONENT_FIELDS(AIRoomPart) {
    FIELD(aiComp, "aiComp");
    FIELD(aiIndex, "aiIndex");
    FIELD(noReset, "noReset");
    FIELD(resetCkpId, "resetCkpId");
}

bool AIRoomPart::HasEnemy() const { return aiComp && !aiComp->Object().IsDestroyed(); }

// It joins again at its start: an enemy whose template was at hand is there before its room's checkpoints.
void AIRoomPart::BelongTo(int checkPointId) {
    m_CheckPointId = checkPointId;
    Join();
}

// Bosses are back at their places before the robot is.
void AIRoomPart::Join() {
    const Ref<CheckPoint> checkPoint = LevelManager::Instance().GetCheckPoint(m_CheckPointId);
    // A checkpoint that is not found is no error: the id is kept, and OnStart tries once more.
    if (!checkPoint || !aiComp) return;
    const bool isBoss = aiComp->aiType == Util::AIType::Boss_Land || aiComp->aiType == Util::AIType::Boss_Air;
    isBoss ? checkPoint->AddObjectIntoPreManage(Object()) : checkPoint->AddObjectIntoManage(Object());
}

// State points

COMPONENT_FIELDS(AIStatePoint) {
    FIELD(autoStart, "autoStart");
    FIELD(isReset, "isReset");
    FIELD(baseStateType, "baseStateType");
    CALL(ResetState);
}

void AIStatePoint::Init(const AIStatePointInfo& info, AIComponent& ai, bool cpManage) {
    aiComp = ai;
    GetTransform().SetLocalPosition(info.Pos);
    isReset = info.IsReset;
    autoStart = info.AutoStart;
    noReset = info.NoReset;
    resetCkpId = info.ResetCkpId;
    aiIndex = info.AiIndex;
    baseStateType = info.BaseStateType;
    // For enemy 12, a point called X becomes X_12, or X_12_Reset if it is a reset point.
    Object().SetName(
        fmt::format("{}_{}{}", RemoveCloneString(Object().Name()), ai.aiId, isReset ? "_Reset" : ""));
    // A reset point with resetCkpId 7 joins checkpoint 7; with 0 it falls back on the enemy's own,
    // as plain points do.
    if (cpManage && !noReset) BelongTo(isReset && resetCkpId != 0 ? resetCkpId : ai.ckpId);
}

AIStatePointInfo AIStatePoint::Info() const {
    // The values go by position, so their order must follow the fields of AIStatePointInfo. A
    // plain point gives 0 for tree and reset checkpoint.
    return {aiComp->ckpId, GetTransform().LocalPosition(), isReset ? aiIndex : 0, autoStart, isReset,
            noReset,       isReset ? resetCkpId : 0,       baseStateType};
}

void AIStatePoint::ResetState() {
    if (!HasEnemy()) return;
    aiComp->SetAIState(GetTransform().Position(), baseStateType, aiIndex, autoStart);
    aiComp->ResetState();
    // An enemy that is not started here waits with its physics locked.
    if (!autoStart) aiComp->LockPhysics(true);
}

// Triggers

COMPONENT_FIELDS(AIEventTrigger) { FIELD(isStop, "isStop"); }

void AIEventTrigger::Init(const AITriggerInfo& info, AIComponent& ai, bool cpManage) {
    aiComp = ai;
    Object().SetName(fmt::format("{}_{}_{}", RemoveCloneString(Object().Name()), ai.aiId,
                                 info.IsStop ? "stop" : std::to_string(info.AiIndex)));
    GetTransform().SetLocalPosition(info.Pos);
    // The area is flat: x and y are scaled, z stays 1.
    GetTransform().SetLocalScale({info.Scale.x, info.Scale.y, 1});
    aiIndex = info.AiIndex;
    isStop = info.IsStop;
    noReset = info.NoReset;
    resetCkpId = info.ResetCkpId;
    // Unlike a state point it joins the enemy's own checkpoint whatever resetCkpId says; that id
    // is for OnCheckPointReset.
    if (cpManage && !noReset) BelongTo(ai.ckpId);
}

AITriggerInfo AIEventTrigger::Info() const {
    return {
        GetTransform().LocalPosition(), GetTransform().LocalScale(), aiIndex, isStop, noReset, resetCkpId};
}

void AIEventTrigger::OnStart() {
    // The base must run too, or the second try at joining is lost.
    AIRoomPart::OnStart();
    Messages::Add("MSG_CHECK_POINT_RESET", Bind<&AIEventTrigger::OnCheckPointReset>(*this));
}

void AIEventTrigger::OnTriggerEnter(Collider& other) {
    const Ref<CharacterController> player = Player();
    if (player && player->IsDie()) return;
    if (!_hasTriggered && other.Object().Layer() == LayerMgr::Detect()) Fire();
}

void AIEventTrigger::OnCheckPointReset(int id) {
    // This way in does not ask _hasTriggered, so the reset fires it even after the player has been
    // through.
    if (id == resetCkpId) Fire();
}

void AIEventTrigger::Fire() {
    if (!HasEnemy()) return;
    // Set after the test for an enemy, and before the call that may destroy it.
    _hasTriggered = true;
    aiComp->SetAiActiveState(!isStop, aiIndex);
}

// Off for a frame, so that a robot who is revived inside comes in anew.
void AIEventTrigger::ResetState() {
    _hasTriggered = false;
    Object().SetActive(false);
    Util::ExtendTool::NextFrameAction({*this, [this] { Object().SetActive(true); }});
}

} // namespace game
