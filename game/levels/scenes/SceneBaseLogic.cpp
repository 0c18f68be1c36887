/*
 * Leads the arena from phase to phase by messages and two routines. A death runs m_Ending, which
 * tells the phase's script, revives the copy and holds the walker still; "MSG_NEXT_PHASE" runs
 * m_Starting, which puts the enemies back, frees the walker, shows the next phase and lifts the
 * mask. Both share curPhaseIndex, which moves on before the second routine starts, so that routine
 * already sees the new phase.
 */
#include "game/levels/scenes/SceneBaseLogic.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/message/Messages.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/ai/AIComponent.h"
#include "game/ai/enemies/BallAIController.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/CharacterMgr.h"
#include "game/characters/hero/ZephrinEnemyController.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/playback/ScriptMachineTool.h"
#include "game/frame/DataDefine.h"
#include "game/frame/audio/AudioTool.h"
#include "game/ui/windows/UIManager.h"
#include "game/vehicles/dize/DizeVehicleController.h"

namespace game {

constexpr int kArenaBall = 700201, kArenaAlertBot = 700202;
constexpr int kBattlePhase = 1;                                              // its music plays from there on
constexpr float kPhaseEndDelay = 1, kPhaseGap = 1, kPhaseRevealDelay = 0.5f; // s

COMPONENT_FIELDS(SceneBaseLogic) {
    FIELD(vehicleResetPos, "vehicleResetPos");
    FIELD(ballAIResetPos, "ballAIResetPos");
    FIELD(alertBotResetPos, "alertBotResetPos");
    FIELD(aiHidePos, "aiHidePos");
    FIELD(phases, "phases");
    FIELD(curPhaseIndex, "curPhaseIndex");
}

// Looks a character up by id as the type wanted. He may be absent, so the callers test the result
// before they use it.
template <class T>
static Ref<T> InArena(int id) {
    return CharacterMgr::Instance().Find(id).As<T>();
}

void SceneBaseLogic::OnStart() {
    Messages::Add("MSG_PLAYER_AI_DIE", Bind<&SceneBaseLogic::PlayerAIDieHandler>(*this));
    Messages::Add("MSG_NEXT_PHASE", Bind<&SceneBaseLogic::GoToNextPhase>(*this));
    Messages::Add("MSG_ENT_ERLEVEL", Bind<&SceneBaseLogic::BreakOff>(*this));
    // A phase that is active in the room wins over the index from content; when none is active
    // that index stands.
    const auto active = std::ranges::find_if(phases, [](const auto& phase) { return phase->ActiveSelf(); });
    if (active == phases.end()) return;
    curPhaseIndex = int(active - phases.begin());
    debug::log(fmt::format("[SceneBaseLogic]当前默认阶段为: {}", curPhaseIndex));
}

// A level that is being left keeps its mask.
void SceneBaseLogic::BreakOff() {
    m_Ending.Stop();
    m_Starting.Stop();
    // A late message would start a new routine after both were stopped, so its handler has to go
    // too.
    Messages::Remove("MSG_NEXT_PHASE", Bind<&SceneBaseLogic::GoToNextPhase>(*this));
}

// The end of a phase

void SceneBaseLogic::LogEnd(int aiId) const {
    debug::log(fmt::format("[SceneBaseLogic]AI{}死亡，进行当前阶段{}的终结演出", aiId, curPhaseIndex));
}

void SceneBaseLogic::PlayerAIDieHandler(bool isDie, int aiId) {
    // A further death while the ending still runs is passed over, so the phase's script is not
    // told twice.
    if (!isDie || !m_Ending.IsDone()) return;
    LogEnd(aiId);
    UIManager::Instance().ShowMask(true);
    m_Ending = StartRoutine(EndPhaseShow(aiId));
}

Routine SceneBaseLogic::EndPhaseShow(int aiId) {
    LogEnd(aiId);
    co_await Seconds(kPhaseEndDelay);
    Util::ExtendTool::toSendObjFsmEvent(phases.at(curPhaseIndex), "TriggerActive", "main");
    if (const auto copy = InArena<ZephrinEnemyController>(aiId)) copy->Revive(aiHidePos->Position());
    const auto walker = InArena<DizeVehicleController>(Util::DataDefine::DizeVichle);
    if (!walker) co_return;
    walker->SetInitPos(vehicleResetPos->Position());
    walker->SetAIState(AIState::Idle);
    walker->m_Input->ResetActions();
    // The lock holds until StartNextPhase takes it off again.
    walker->Lock(Locked::Input, true);
}

// The next one

void SceneBaseLogic::GoToNextPhase() {
    // With three phases, index 2 stops here and nothing changes. An empty list stops here too, as
    // 1 >= 0.
    if (curPhaseIndex + 1 >= int(phases.size()))
        return Log::Warning(Object().Path() + " has no further phase");
    debug::log("[SceneBaseLogic]进入下一阶段");
    // The old index picks the phase to switch off and only then moves on: from 0, phase 0 goes
    // dark and the index becomes 1.
    phases.at(curPhaseIndex++)->SetActive(false);
    // A start that is still under way is stopped, or two routines would both reveal the phase.
    m_Starting.Stop();
    m_Starting = StartRoutine(StartNextPhase());
}

// Under the mask the enemies move at once, the walker is freed and the phase switched on after 1
// s, and the mask lifts after 1.5 s. GoToNextPhase has already checked the index.
Routine SceneBaseLogic::StartNextPhase() {
    PutEnemiesBack();
    co_await Seconds(kPhaseGap);
    if (const auto walker = InArena<DizeVehicleController>(Util::DataDefine::DizeVichle))
        walker->Lock(Locked::Input, false);
    phases[curPhaseIndex]->SetActive(true);
    co_await Seconds(kPhaseRevealDelay);
    if (curPhaseIndex == kBattlePhase) Util::AudioTool::Instance().PlayMusic(Util::MusicType::Music_7_5);
    UIManager::Instance().ShowMask(false);
}

void SceneBaseLogic::PutEnemiesBack() const {
    if (const auto ball = InArena<BallAIController>(kArenaBall)) ball->TeleportTo(ballAIResetPos->Position());
    const auto bot = InArena<CharacterAIController>(kArenaAlertBot);
    if (!bot) return;
    bot->m_aiComp->SetAIState(alertBotResetPos->Position(), StateType::Idle, 0, true);
    bot->m_aiComp->ResetState();
}

} // namespace game
