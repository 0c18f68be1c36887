#include "game/characters/input/TarvikKeyLogic.h"

#include <algorithm>
#include <span>

#include "engine/input/InputMapping.h"
#include "game/foundation/debugging/debug.h"

namespace game::InputModule {

namespace {

constexpr const char* kCategory = "Default";
constexpr int kFixedButtons[] = {5, 10, 11, 15, 16, 21}; // nobody chooses keys for these actions
constexpr int kAxes[] = {0, 1};                          // of the axes, for these alone

bool IsOneOf(std::span<const int> ids, int id) { return std::ranges::find(ids, id) != ids.end(); }

} // namespace

TarvikKeyLogic::TarvikKeyLogic() {
    inputMapper.ConflictFound().Add([this](KeyConflict& conflict) { OnConflict(conflict); });
    inputMapper.Stopped().Add([this] { Updata(); });
}

void TarvikKeyLogic::Initialize() {
    selectedPlayer = InputPlayer::Find("Player1");
    if (selectedPlayer) selectedPlayer->LoadMaps();
    Updata();
}

Ref<KeyMap> TarvikKeyLogic::Keyboard() const {
    return selectedPlayer ? selectedPlayer->Map(InputKind::Keyboard, kCategory) : Ref<KeyMap>();
}

// Stopping the listener reports back here.
void TarvikKeyLogic::Updata() {
    if (std::exchange(m_IsUpdating, true)) return;
    inputMapper.Stop();
    Mkdic.clear();
    for (const InputAction& action :
         selectedPlayer ? selectedPlayer->Actions(kCategory) : std::vector<InputAction>()) {
        if (action.Kind == InputAction::ActionKind::Axis && IsOneOf(kAxes, action.Id)) {
            AddEntry(action.NegativeName, action.Id, AxisSide::Negative);
            AddEntry(action.PositiveName, action.Id, AxisSide::Positive);
        }
        if (action.Kind == InputAction::ActionKind::Button && !IsOneOf(kFixedButtons, action.Id))
            AddEntry(action.DescriptiveName, action.Id, AxisSide::Positive);
    }
    m_IsUpdating = false;
    if (OnUpdate) OnUpdate();
}

void TarvikKeyLogic::AddEntry(const std::string& name, int action, AxisSide side) {
    KeyContext context{name, action, side, 0};
    if (const Ref<KeyMap> map = Keyboard())
        for (const Binding& binding : map->Bindings())
            if (binding.action == action && binding.side == side) context.binding = binding.id;
    const auto same = std::ranges::find(Mkdic, name, &KeyContext::name);
    if (same != Mkdic.end())
        *same = context;
    else
        Mkdic.push_back(context);
}

void TarvikKeyLogic::TarvikKey(const KeyContext& context) {
    if (!inputMapper.Start(context.action, context.side, Keyboard(), context.binding))
        debug::log("a key is waited for already");
}

// These two open and close menus, so they stay where they are.
void TarvikKeyLogic::OnConflict(KeyConflict& conflict) {
    if (conflict.keyName == "ESC" || conflict.keyName == "Q")
        conflict.Cancel();
    else
        conflict.Replace();
}

std::string TarvikKeyLogic::GetBunLabel(const KeyContext& context) const {
    const Ref<KeyMap> map = Keyboard();
    const Binding* binding = map ? map->Find(context.binding) : nullptr;
    if (!binding) return "-";
    return binding->KeyName() == "None" ? binding->ElementName() : binding->KeyName();
}

void TarvikKeyLogic::ResetData() {
    if (!selectedPlayer) return;
    selectedPlayer->LoadDefaults(InputKind::Keyboard);
    selectedPlayer->SaveMaps();
    Updata();
}

void TarvikKeyLogic::Disable() {
    OnUpdate = {};
    inputMapper.Stop();
    if (selectedPlayer) selectedPlayer->SaveMaps();
}

} // namespace game::InputModule
