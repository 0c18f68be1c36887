/*
 * Lists the functions of the game whose keyboard keys can be chosen, and has the listener wait for
 * a new key for one of them. Initialize finds the player, Updata builds the rows from his actions
 * and keyboard map, and TarvikKey hands a row to the listener. The listener's events lead back
 * here: a conflict is decided, a mapped key is saved, and a stop reads the rows again. While
 * selectedPlayer is empty, Save and ResetData do nothing.
 */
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
    // The handlers keep this object's address, so it must stay where it was built.
    inputMapper.ConflictFound().Add([this](KeyConflict& conflict) { OnConflict(conflict); });
    inputMapper.Mapped().Add([this] { Save(); }); // the game may end while the list is open
    inputMapper.Stopped().Add([this] { Updata(); });
}

void TarvikKeyLogic::Initialize() {
    selectedPlayer = InputPlayer::Find("Player1");
    if (selectedPlayer) selectedPlayer->LoadMaps();
    // Initialize has to run again after Disable; a second set of handlers would load and save the
    // pads' maps twice.
    if (!std::exchange(m_HearsPads, true)) ListenToPads();
    Updata();
}

void TarvikKeyLogic::ListenToPads() {
    const Ref<Referable> owner = inputMapper; // ends with this
    Pads::Connected().Add({owner, [this](const PadInfo& pad) {
                               if (selectedPlayer) selectedPlayer->LoadMaps(pad.id);
                           }});
    Pads::Leaving().Add({owner, [this](const PadInfo& pad) {
                             if (selectedPlayer) selectedPlayer->SaveMaps(pad.id);
                         }});
    Pads::Disconnected().Add({owner, [this](const PadInfo&) { StopListening(); }});
}

void TarvikKeyLogic::Save() const {
    if (selectedPlayer) selectedPlayer->SaveMaps();
}

Ref<KeyMap> TarvikKeyLogic::Keyboard() const {
    return selectedPlayer ? selectedPlayer->Map(InputKind::Keyboard, kCategory) : Ref<KeyMap>();
}

// Stopping the listener reports back here.
void TarvikKeyLogic::Updata() {
    // The handler of Stopped calls this again; that inner call finds the flag set and returns, so
    // the rows are not rebuilt and announced twice.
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
    // binding stays 0 when the map has no key for this side. With several the last counts:
    // bindings 7 and 9 leave 9.
    if (const Ref<KeyMap> map = Keyboard())
        for (const Binding& binding : map->Bindings())
            if (binding.action == action && binding.side == side) context.binding = binding.id;
    // A repeated name keeps its first place in the list but takes the later action.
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

// An action without a row, such as leaving a menu, keeps its key: the player could not give it another one.
void TarvikKeyLogic::OnConflict(KeyConflict& conflict) {
    const auto hasRow = [this](const Binding& binding) {
        return std::ranges::count(Mkdic, binding.action, &KeyContext::action) > 0;
    };
    // One binding without a row is enough to refuse the key: Updata makes no row for action 10, so
    // a conflict that involves it is cancelled.
    std::ranges::all_of(conflict.bindings, hasRow) ? conflict.Replace() : conflict.Cancel();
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
    Save();
    Updata();
}

void TarvikKeyLogic::Disable() {
    // Cleared first, because stopping leads through Updata to OnUpdate, which would call a panel
    // that is closing. The player goes last, since Save needs him.
    OnUpdate = {};
    inputMapper.Stop();
    Save();
    selectedPlayer = nullptr;
}

} // namespace game::InputModule
