/*
 * Finds a character's states, files them by type and runs one at a time. InitModule has to come
 * first: it fills StateSlots and StateAll and picks Idle, which GetModule starts once the states
 * are ready. Updata then drives the current state, and SwitchState replaces it, often from inside
 * that state's own hooks. StateAll answers searches by type, while StateSlots also holds states
 * that lost their type to another.
 */
#include "game/characters/states/StateManager.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/System.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/objects/UtilEngine.h"

namespace game {

COMPONENT_FIELDS(StateManager) {
    FIELD(StateRoot, "StateRoot");
    FIELD(isDebug, "isDebug");
    CALL(SwitchState);
}

void StateManager::InitModule(CharacterController& character) {
    ModelClueInfo::InitModule(character);
    if (!StateRoot) StateRoot = GetTransform();
    StateSlots = StateRoot->GetAllBelow<State>();
    for (const Ref<State>& state : StateSlots) File(*state);
    // Idle is only chosen here; its StartState waits for GetModule, when the other states have
    // been set up.
    UpState = CurState = Find(StateType::Idle);
    if (!CurState) Log::Error(Object().Name() + "状态机没有默认节点!!!");
}

// Of two with one type the first stays.
void StateManager::File(State& state) {
    // InitModule runs before the type is read, so a state may still set its type there.
    if (!state.IsInit) state.InitModule(Character());
    if (StateAll.emplace(state.stateType, state).second) return;
    const State& first = *Find(state.stateType);
    Log::Error("状态:" + state.Object().Name() + " 类型:" + NameOf(state.stateType) +
               "设置错误!!! 状态初始化需要在 InitModule() 完成 (" + first.DynamicType().Name() + " and " +
               state.DynamicType().Name() +
               " have one type: a state names its own to its base's constructor)");
}

void StateManager::GetModule() {
    // The loop goes over a copy, because a state may call FinOrAddState here, and Create appends
    // to StateSlots.
    for (const Ref<State>& state : std::vector(StateSlots)) state->GetModule();
    // If a state has switched during the loop, the current one is running already and must not
    // start twice.
    if (CurState && !CurState->IsCurrent()) CurState->Starts();
}

void StateManager::Updata(float dt) {
    if (!CurState) return;
    CurState->Reason(dt);
    CurState->Updata(dt); // by now it may be another one
}

// "6.30 Zephrin OnChain to JumpFromRope, by game::ZephOnChainState::StateUpdate"
void StateManager::TellOfSwitch(StateType next) const {
    // The frames of the switch itself and of callbacks are skipped; the first one left is taken as
    // the asker.
    const std::vector<std::string> calls = CallPath();
    const auto isAsking = [](const std::string& call) {
        return !call.starts_with("engine::Callback<") && !call.ends_with("::TellOfSwitch") &&
               !call.ends_with("::SwitchState");
    };
    const auto who = std::ranges::find_if(calls, isAsking);
    Log::Note(fmt::format("{:.2f} {} {} to {}, by {}", Clock::GameTime(), NameOf(Character().m_Type),
                          NameOf(CurType()), NameOf(next), who == calls.end() ? "?" : *who));
}

// The next state is looked up before anything ends, so a refused switch leaves the present state
// untouched. If the EndState of Idle asks for a third state during a switch to Jump, that one
// starts, the loop ends it too, and Jump follows with the third state in UpState. CurState is
// replaced before Starts, so that StartState may switch again.
void StateManager::SwitchState(StateType type) {
    if (IsLock(Locked::State) || IsIn(type) || (CurState && !CurState->GivesWayTo(type))) return;
    const Ref<State> next = Find(type);
    if (!next) return Log::Once(LogKind::Warning, Object().Name() + " has no state " + NameOf(type));
    if (isDebug && CurState) TellOfSwitch(type);
    while (CurState && CurState->IsCurrent()) CurState->Ends(); // one that its end switched to ends as well
    UpState = std::exchange(CurState, next);
    next->Starts();
}

Ref<State> StateManager::Find(StateType type) const {
    // A search with find adds no empty entry for a missing type, which Has relies on.
    const auto found = StateAll.find(type);
    return found == StateAll.end() ? nullptr : found->second;
}

void StateManager::Create(StateType type, const TypeInfo& kind) {
    Transform& place = Util::UtilEngine::FindOrNew(*StateRoot, kind.Name());
    State& state = dynamic_cast<State&>(Util::UtilEngine::GetOrAddComponent(place.Object(), kind));
    state.InitModule(Character());
    // Set after InitModule, so that the type asked for wins over the one the state gave itself.
    state.stateType = type;
    StateAll[type] = state;
    StateSlots.push_back(state);
    // When the character is set up already, the new state gets its GetModule at once.
    if (Character().isInit) state.GetModule();
}

} // namespace game
