/*
 * Turns keys and pads into the actions of a player. The constructor fills one KeyMap for each
 * category of the mapping's defaults and enters the player in the run's list, through which the
 * static methods reach all players. OnInput latches the actions' buttons after each event, and
 * BeginFrame moves the smoothed key axes once a frame. Axis and AxisRaw read the devices when they
 * are asked. Load and SaveMaps exchange the maps with StoredMap, under names from StoreKey.
 */
#include "engine/input/InputPlayer.h"

#include <algorithm>

#include "engine/base/Maths.h"
#include "engine/input/InputState.h"
#include "engine/input/StoredMap.h"
#include "engine/run/Clock.h"
#include "engine/run/Run.h"
#include "engine/type/Enum.h"

namespace engine {

static constexpr float kStickRest = 0.1f; // deflection up to which a stick counts as let go
static constexpr float kStickFull = 0.6f; // from which it counts as leaned all the way
static constexpr float kKeyTime = 0.1f;   // s that a key takes to full deflection
static constexpr float kPressed = 0.5f;   // deflection from which a part of a pad counts as held

namespace {
struct Players {
    std::vector<InputPlayer*> all;
};
} // namespace

InputPlayer::InputPlayer(const InputMapping& mapping) : m_Mapping(mapping), m_Since(Clock::FrameNumber()) {
    AddMaps(InputKind::Keyboard, mapping.Keyboard());
    AddMaps(InputKind::Pad, mapping.Pads());
    for (const auto& [type, maps] : mapping.PadTypes()) AddMaps(InputKind::Pad, maps, type);
    // The list holds bare pointers, so the destructor must take this one out again.
    OfRun<Players>().all.push_back(this);
}

InputPlayer::~InputPlayer() { std::erase(OfRun<Players>().all, this); }

Ref<InputPlayer> InputPlayer::Find(std::string_view name) {
    for (InputPlayer* player : OfRun<Players>().all)
        if (player->m_Mapping.Player() == name) return player;
    return {};
}

bool InputPlayer::IsBound(Key key) {
    return std::ranges::any_of(OfRun<Players>().all, [key](const InputPlayer* player) {
        return std::ranges::any_of(player->m_Maps, [key](const auto& map) {
            return std::ranges::count(map->Bindings(), key, &Binding::key) > 0;
        });
    });
}

// Actions

const InputAction* InputPlayer::Action(int id) const {
    for (const ActionCategory& category : m_Mapping.Categories())
        for (const InputAction& action : category.Actions)
            if (action.Id == id) return &action;
    return nullptr;
}

int InputPlayer::ActionId(std::string_view name) const {
    for (const ActionCategory& category : m_Mapping.Categories())
        for (const InputAction& action : category.Actions)
            if (action.Name == name) return action.Id;
    // No action has this id: InputMapping refuses ids below 0.
    return -1;
}

std::vector<InputAction> InputPlayer::Actions(std::string_view category) const {
    const auto& all = m_Mapping.Categories();
    const auto found = std::ranges::find(all, category, &ActionCategory::Name);
    return found == all.end() ? std::vector<InputAction>() : found->Actions;
}

// Buttons

const PressLatch* InputPlayer::Latch(int id) const {
    // Latches are made by the first OnInput; until then an action counts as neither held nor
    // pressed nor let go.
    const auto found = m_Buttons.find(id);
    return found == m_Buttons.end() ? nullptr : &found->second;
}
bool InputPlayer::Held(int id) const { return Latch(id) && Latch(id)->Held(); }
bool InputPlayer::WentDown(int id) const { return Latch(id) && Latch(id)->WentDown(); }
bool InputPlayer::WentUp(int id) const { return Latch(id) && Latch(id)->WentUp(); }

// How far a binding is moved on its own side, 0 to 1; on a stick's whole axis -1 to 1.
static float Deflection(const Binding& binding, const PadList::Pad& pad) {
    return pad.elements[size_t(binding.element)];
}
static float Deflection(const Binding& binding) {
    return InputState::Current().keys[binding.key].IsDownNow() ? 1 : 0;
}

// The type whose maps such a pad uses.
const std::string& InputPlayer::TypeOfMaps(const std::string& padType) const {
    // Static because a reference to it is returned. A pad whose type has maps of its own uses
    // those alone; the others share the maps without a type.
    static const std::string all;
    return m_Mapping.PadTypes().contains(padType) ? padType : all;
}

// One binding that is down is enough, so letting go of one of two keys keeps the action held. Pads
// must pass kPressed: a trigger at 0.4 is up, one at 0.6 down.
bool InputPlayer::IsDown(int action) const {
    const auto isDown = [&](const KeyMap& map, const Binding& binding) {
        if (binding.action != action) return false;
        if (map.Kind() == InputKind::Keyboard) return Deflection(binding) > 0;
        return std::ranges::any_of(InputState::Current().pads.All(), [&](const PadList::Pad& pad) {
            return TypeOfMaps(pad.info.type) == map.PadType() && Deflection(binding, pad) > kPressed;
        });
    };
    return std::ranges::any_of(m_Maps, [&](const auto& map) {
        return std::ranges::any_of(map->Bindings(), [&](const Binding& b) { return isDown(*map, b); });
    });
}

void InputPlayer::OnInput() {
    // Each action is worked out anew from the whole device state, whichever event came, and its
    // latch is made on first use.
    for (InputPlayer* player : OfRun<Players>().all)
        for (const ActionCategory& category : player->m_Mapping.Categories())
            for (const InputAction& action : category.Actions)
                player->m_Buttons[action.Id].Set(player->IsDown(action.Id));
}

// Axes

// The sum of both sides of an axis; what "deflection" gives is moved.
template <class Deflections>
static float Sum(const KeyMap& map, int action, bool full, const Deflections& deflection) {
    // Each side takes its strongest binding, so two keys for the same side still give 1, and a key
    // on the other side brings that to 0. Whole axes are kept apart, by the larger amount with its
    // sign; "full" picks which of the two results is returned.
    float positive = 0, negative = 0, whole = 0;
    for (const Binding& binding : map.Bindings()) {
        if (binding.action != action) continue;
        const float moved = deflection(binding);
        if (binding.side == AxisSide::Full) whole = std::abs(moved) > std::abs(whole) ? moved : whole;
        if (binding.side == AxisSide::Positive) positive = std::max(positive, moved);
        if (binding.side == AxisSide::Negative) negative = std::max(negative, moved);
    }
    return full ? whole : positive - negative;
}

static Vector2 Larger(Vector2 a, Vector2 b) { return b.LengthSquared() > a.LengthSquared() ? b : a; }

// Its way stays; leaned towards a corner it moves both axes fully, as two keys do.
static Vector2 OfStick(Vector2 stick) {
    // A stick at (0.35, 0) leans (0.35 - 0.1) / 0.5 = 0.5 and gives (0.5, 0); one at (0.5, 0.5) is
    // 0.71 long, leans fully and gives (1, 1). At rest the lean is 0, which returns before the
    // division by a zero length.
    const float lean = Clamp01((stick.Length() - kStickRest) / (kStickFull - kStickRest));
    return lean == 0 ? Vector2() : stick / std::max(std::abs(stick.x), std::abs(stick.y)) * lean;
}

Vector2 InputPlayer::Keys(int xId, int yId) const {
    Vector2 keys;
    const auto down = [](const Binding& binding) { return Deflection(binding); };
    for (const auto& map : m_Maps)
        if (map->Kind() == InputKind::Keyboard)
            keys += {Sum(*map, xId, false, down), Sum(*map, yId, false, down)};
    // Several keyboard maps may move the same axis, and their sum can pass 1.
    return {Clamp(keys.x, -1, 1), Clamp(keys.y, -1, 1)};
}

// The furthest moved source wins and nothing is added up: the keys, then for each pad its stick
// and its single parts. Larger wants strictly more, so on a tie the keys stay.
Vector2 InputPlayer::OfDevices(int xId, int yId, Vector2 keys) const {
    Vector2 largest = keys;
    for (const PadList::Pad& pad : InputState::Current().pads.All())
        for (const auto& map : m_Maps) {
            if (map->Kind() != InputKind::Pad || map->PadType() != TypeOfMaps(pad.info.type)) continue;
            const auto moved = [&](const Binding& binding) { return Deflection(binding, pad); };
            const auto both = [&](bool full) {
                // Whole axes go through OfStick as a pair, since rest and lean depend on both;
                // buttons and half axes count as they are.
                return Vector2(Sum(*map, xId, full, moved), Sum(*map, yId, full, moved));
            };
            largest = Larger(Larger(largest, OfStick(both(true))), both(false));
        }
    return largest;
}

Vector2 InputPlayer::AxisRaw(int xId, int yId) const { return OfDevices(xId, yId, Keys(xId, yId)); }

Vector2 InputPlayer::Axis(int xId, int yId) const {
    // Only keys are smoothed, as pads deflect by degrees anyway. An axis that BeginFrame hasn't
    // met yet gives 0.
    const auto smooth = [&](int id) { return m_SmoothKeys.contains(id) ? m_SmoothKeys.at(id) : 0; };
    return OfDevices(xId, yId, {smooth(xId), smooth(yId)});
}

void InputPlayer::BeginFrame() {
    for (InputPlayer* player : OfRun<Players>().all) {
        for (const ActionCategory& category : player->m_Mapping.Categories())
            for (const InputAction& action : category.Actions) {
                if (action.Kind != InputAction::ActionKind::Axis) continue;
                float& smooth = player->m_SmoothKeys[action.Id];
                // With frames of 0.02 s a step is 0.02 / 0.1 = 0.2: five frames from rest to full,
                // ten from one side to the other. Keys is asked for a pair, but only x is used
                // here, so -1 fills the place of the second axis.
                smooth =
                    MoveTowards(smooth, player->Keys(action.Id, -1).x, Clock::RealFrameTime() / kKeyTime);
            }
    }
    const auto& all = OfRun<Players>().all;
    // New pads are held back until a frame after the one in which the first player of the list was
    // made.
    if (!all.empty() && all.front()->m_Since < Clock::FrameNumber()) InputState::Current().pads.ReportNew();
}

// Maps

void InputPlayer::AddMaps(InputKind kind, const DefaultMaps& defaults, const std::string& padType) {
    for (const auto& [category, bindings] : defaults) {
        // The map must be in the list before it is filled, as AddDefaults works on the last one.
        m_Maps.push_back(std::make_unique<KeyMap>(kind, category, padType));
        AddDefaults(*m_Maps.back());
    }
}

// Those of one action, or of all.
void InputPlayer::AddDefaults(KeyMap& map, const std::string& action) const {
    const bool isPad = map.Kind() == InputKind::Pad;
    const DefaultMaps& defaults = !isPad                  ? m_Mapping.Keyboard()
                                  : map.PadType().empty() ? m_Mapping.Pads()
                                                          : m_Mapping.PadTypes().at(map.PadType());
    // at() throws when the mapping no longer has the category or pad type that this map was made
    // for.
    for (const DefaultBinding& from : defaults.at(map.Category())) {
        if (!action.empty() && from.Action != action) continue;
        // Names become ids and enum values here, so later lookups compare numbers only.
        Binding binding{.action = ActionId(from.Action), .side = from.Side};
        if (isPad)
            binding.element = ValueOf<PadElement>(from.Element).value_or(PadElement::None);
        else
            binding.key = ValueOf<Key>(from.Element).value_or(Key::None);
        map.Add(binding);
    }
}

Ref<KeyMap> InputPlayer::Map(InputKind kind, std::string_view category) const {
    // Maps for a single pad type are passed over: only the general one is handed out, and it stays
    // owned by the player.
    for (const auto& map : m_Maps)
        if (map->Kind() == kind && map->Category() == category && map->PadType().empty()) return map.get();
    return {};
}

// For pads this covers the general maps and those of each type. Bindings changed since are lost
// unless SaveMaps stored them.
void InputPlayer::LoadDefaults(InputKind kind) {
    for (const auto& map : m_Maps) {
        if (map->Kind() != kind) continue;
        map->Clear();
        AddDefaults(*map);
    }
}

// For "Player1", a "PS4" pad and the category "Game" this gives "KeyMaps/Player1/PadPS4/Game";
// general pad maps have plain "Pad" there.
std::string InputPlayer::StoreKey(const KeyMap& map) const {
    const std::string device = map.Kind() == InputKind::Keyboard ? "Keyboard" : "Pad" + map.PadType();
    return "KeyMaps/" + m_Mapping.Player() + "/" + device + "/" + map.Category();
}

void InputPlayer::Load(KeyMap& map) {
    const std::optional<StoredMap> stored = StoredMap::Load(StoreKey(map));
    // Nothing stored: the map keeps the bindings it has.
    if (!stored) return;
    map.Clear();
    for (const InputAction& action : Actions(map.Category())) {
        const auto bindings = stored->actions.find(action.Name);
        // An action that the store doesn't know, such as one added after saving, gets its
        // defaults; one stored with an empty list stays unbound.
        if (bindings == stored->actions.end()) {
            AddDefaults(map, action.Name);
            continue;
        }
        for (Binding binding : bindings->second) {
            // Stored bindings are found by the action's name and take its present id, so they
            // survive a change of ids.
            binding.action = action.Id;
            map.Add(binding);
        }
    }
}

void InputPlayer::LoadMaps() {
    for (const auto& map : m_Maps) Load(*map);
}

void InputPlayer::SaveMaps() const {
    for (const auto& map : m_Maps) StoredMap::Save(StoreKey(*map), *map, Actions(map->Category()));
}

// Loads just the maps that this pad uses, its type's or the general ones. They are shared, so
// other pads with the same maps change too; an unknown pad changes nothing.
void InputPlayer::LoadMaps(int padId) {
    const PadList::Pad* pad = InputState::Current().pads.Find(padId);
    for (const auto& map : m_Maps)
        if (pad && map->Kind() == InputKind::Pad && map->PadType() == TypeOfMaps(pad->info.type)) Load(*map);
}

// Pads that use the same maps also share the store key: whichever is saved, the same entry is
// written.
void InputPlayer::SaveMaps(int padId) const {
    const PadList::Pad* pad = InputState::Current().pads.Find(padId);
    for (const auto& map : m_Maps)
        if (pad && map->Kind() == InputKind::Pad && map->PadType() == TypeOfMaps(pad->info.type))
            StoredMap::Save(StoreKey(*map), *map, Actions(map->Category()));
}

} // namespace engine
