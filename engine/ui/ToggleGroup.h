#pragma once

#include <vector>

#include "engine/object/Component.h"

namespace engine {

class Toggle;

// One of its toggles is on: the others go off first. A click does not switch the last one off, code may.
class ToggleGroup final : public Component {
    COMPONENT(ToggleGroup, Component)
public:
    std::vector<Ref<Toggle>> Toggles() const; // in the order in which they joined
    Ref<Toggle> On() const;                   // empty when none is on

private:
    friend class Toggle;
    std::vector<Ref<Toggle>> m_Toggles;
};

} // namespace engine
