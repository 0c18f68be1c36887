/*
 * Writes a key map into the preferences as text and reads it back. Each action has one line: its
 * name, then for each binding a tab and two words, such as "Positive Space". Load() groups the
 * bindings by action name; their id and action number keep the defaults, 0 and -1.
 */
#include "engine/input/StoredMap.h"

#include <sstream>

#include "engine/base/Log.h"
#include "engine/store/Preferences.h"
#include "engine/type/Enum.h"

namespace engine {

static std::vector<std::string> Split(const std::string& text, char at) {
    std::vector<std::string> parts;
    std::istringstream stream(text);
    for (std::string part; std::getline(stream, part, at);) parts.push_back(part);
    return parts;
}

static std::optional<Binding> ToBinding(const std::string& text) {
    const std::vector<std::string> words = Split(text, ' ');
    if (words.size() != 2) return {};
    const auto side = ValueOf<AxisSide>(words[0]);
    const auto key = ValueOf<Key>(words[1]);
    const auto element = ValueOf<PadElement>(words[1]);
    // The second word may come from either enum: "Space" is a key, "LeftX" a part of a pad.
    if (!side || (!key && !element)) return {};
    return Binding{
        .side = *side, .key = key.value_or(Key::None), .element = element.value_or(PadElement::None)};
}

std::optional<StoredMap> StoredMap::Load(const std::string& key) {
    StoredMap stored;
    const std::string text = Preferences::Get(key, "");
    for (const std::string& line : Split(text, '\n')) {
        const std::vector<std::string> parts = Split(line, '\t');
        for (size_t i = 1; i < parts.size(); ++i) {
            const std::optional<Binding> binding = ToBinding(parts[i]);
            if (!binding) {
                Log::Warning("the stored keys \"" + key + "\" are damaged: the defaults hold");
                // One bad binding discards the whole text. This empty result differs from nullopt,
                // which means that nothing was stored.
                return StoredMap();
            }
            stored.actions[parts[0]].push_back(*binding);
        }
        // Makes an entry even without bindings, so an action stored with no keys can be told from
        // one that was not stored.
        if (!parts.empty()) stored.actions[parts[0]];
    }
    return text.empty() ? std::nullopt : std::optional(stored);
}

void StoredMap::Save(const std::string& key, const KeyMap& map, const std::vector<InputAction>& actions) {
    std::string text;
    // Bindings whose action is not in this list are not written.
    for (const InputAction& action : actions) {
        text += action.Name;
        for (const Binding& binding : map.Bindings())
            if (binding.action == action.Id)
                text += "\t" + NameOf(binding.side) + " " + binding.ElementName();
        text += "\n";
    }
    Preferences::Set(key, text);
}

} // namespace engine
