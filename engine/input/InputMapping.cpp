/*
 * Holds the actions and default bindings of one player, as data that is checked when it is set.
 * Bindings name their actions and elements as text; CheckActions and CheckElements refuse names
 * that don't exist, and InputPlayer later turns them into ids and enum values. Between OnCreated
 * and OnDestroyed the mapping owns such a player.
 */
#include "engine/input/InputMapping.h"

#include <algorithm>
#include <set>

#include "engine/base/Error.h"
#include "engine/input/InputPlayer.h"
#include "engine/type/Fields.h"

ENUM_NAMES(engine::InputAction::ActionKind, 0, 1);

namespace engine {

RECORD_FIELDS(InputAction) {
    FIELD(Id, "Id");
    FIELD(Name, "Name");
    FIELD(Kind, "Kind");
    FIELD(DescriptiveName, "DescriptiveName");
    FIELD(PositiveName, "PositiveName");
    FIELD(NegativeName, "NegativeName");
}

RECORD_FIELDS(ActionCategory) {
    FIELD(Name, "Name");
    FIELD(Actions, "Actions");
}

RECORD_FIELDS(DefaultBinding) {
    FIELD(Action, "Action");
    FIELD(Side, "Side");
    FIELD(Element, "Element");
}

COMPONENT_FIELDS(InputMapping) {
    FIELD(m_Player, "Player");
    PROPERTY(Categories);
    PROPERTY(Keyboard);
    PROPERTY(Pads);
    PROPERTY(PadTypes);
}

// Defined here, where InputPlayer is complete: the unique_ptr can't destroy it from the header's
// forward declaration.
InputMapping::InputMapping() = default;
InputMapping::~InputMapping() = default;

// "Names" is the enum, Key or PadElement, in which each element must have a value.
template <class Names>
static void CheckElements(const DefaultMaps& maps) {
    for (const auto& [category, bindings] : maps)
        for (const DefaultBinding& binding : bindings)
            if (!ValueOf<Names>(binding.Element))
                throw Error(category + ", " + binding.Action + ": there is no \"" + binding.Element + "\"");
}

// Both may come first in the file: whatever comes second finds the mistake.
void InputMapping::CheckActions(const DefaultMaps& maps) const {
    // Nothing to compare with yet: SetCategories checks the stored maps when the actions come.
    if (m_Categories.empty()) return;
    for (const auto& [category, bindings] : maps)
        for (const DefaultBinding& binding : bindings) {
            // The action must stand in the same category: "Jump" bound under "Menu" fails when
            // only "Game" has it.
            const auto fits = [&](const ActionCategory& c) {
                return c.Name == category &&
                       std::ranges::count(c.Actions, binding.Action, &InputAction::Name);
            };
            if (std::ranges::none_of(m_Categories, fits))
                throw Error("there is no action \"" + binding.Action + "\" in \"" + category + "\"");
        }
}

void InputMapping::SetCategories(std::vector<ActionCategory> categories) {
    // One set for all categories, as InputPlayer looks an action up by id or name alone. Two
    // actions that leave Id at 0 already clash.
    std::set<int> ids;
    std::set<std::string> names;
    for (const ActionCategory& category : categories)
        for (const InputAction& action : category.Actions)
            if (action.Id < 0 || !ids.insert(action.Id).second || !names.insert(action.Name).second)
                throw Error("the action \"" + action.Name + "\" (" + std::to_string(action.Id) +
                            ") shares its id or name with another, or its id is below 0");
    m_Categories = std::move(categories);
    // CheckActions reads m_Categories, so the new ones must be in place before.
    CheckActions(m_Keyboard);
    CheckActions(m_Pads);
    for (const auto& [type, maps] : m_PadTypes) CheckActions(maps);
}

void InputMapping::SetKeyboard(DefaultMaps maps) {
    // Both checks come before the move: maps that fail leave the old ones standing.
    CheckElements<Key>(maps);
    CheckActions(maps);
    m_Keyboard = std::move(maps);
}

void InputMapping::SetPads(DefaultMaps maps) {
    CheckElements<PadElement>(maps);
    CheckActions(maps);
    m_Pads = std::move(maps);
}

void InputMapping::SetPadTypes(std::map<std::string, DefaultMaps> types) {
    for (const auto& [type, maps] : types) {
        CheckElements<PadElement>(maps);
        CheckActions(maps);
    }
    m_PadTypes = std::move(types);
}

// The player builds its key maps in its constructor, so the bindings must be set by now; setting
// them later doesn't rebuild those maps.
void InputMapping::OnCreated() { m_Living = std::make_unique<InputPlayer>(*this); }
void InputMapping::OnDestroyed() { m_Living.reset(); }

} // namespace engine
