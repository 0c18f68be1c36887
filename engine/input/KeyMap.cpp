/*
 * Keeps the bindings of a map in the order in which they were added, and finds, changes or removes
 * them by id. An id that is gone is no error: the call does nothing or gives null.
 */
#include "engine/input/KeyMap.h"

#include <algorithm>

#include "engine/type/Enum.h"

ENUM_NAMES(engine::AxisSide, 0, 2);

namespace engine {

std::string Binding::KeyName() const { return engine::KeyName(key); }
std::string Binding::ElementName() const { return key != Key::None ? NameOf(key) : NameOf(element); }

const Binding* KeyMap::Find(int bindingId) const {
    const auto found = std::ranges::find(m_Bindings, bindingId, &Binding::id);
    // Points into the vector, so Add(), Remove() or Clear() can make it invalid.
    return found == m_Bindings.end() ? nullptr : &*found;
}

std::vector<Binding> KeyMap::Using(Key key) const {
    std::vector<Binding> all;
    std::ranges::copy_if(m_Bindings, std::back_inserter(all), [&](const Binding& b) { return b.key == key; });
    return all;
}

void KeyMap::Add(Binding binding) {
    // Shared by all maps, so an id is unique across them. The first is 1, which leaves 0 for "no
    // binding".
    static int last = 0;
    binding.id = ++last;
    m_Bindings.push_back(binding);
}

void KeyMap::Remove(int bindingId) {
    std::erase_if(m_Bindings, [&](const Binding& binding) { return binding.id == bindingId; });
}

void KeyMap::Change(int bindingId, Key key) {
    for (Binding& binding : m_Bindings)
        if (binding.id == bindingId) binding.key = key;
}

} // namespace engine
