#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/input/KeyMap.h"
#include "engine/object/Component.h"

namespace engine {

class InputPlayer;

// Something that a player does, whatever key or stick is used for it.
struct InputAction {
    RECORD(InputAction)
    enum class ActionKind { Button, Axis };

    int Id = 0;
    std::string Name;
    ActionKind Kind = ActionKind::Button;
    std::string DescriptiveName;
    std::string PositiveName, NegativeName; // descriptive names of an axis's sides
};

struct ActionCategory {
    RECORD(ActionCategory)
    std::string Name;
    std::vector<InputAction> Actions;
};

struct DefaultBinding {
    RECORD(DefaultBinding)
    std::string Action;
    AxisSide Side = AxisSide::Positive;
    std::string Element; // a Key or PadElement
};
using DefaultMaps = std::map<std::string, std::vector<DefaultBinding>>; // by category

// Brings the player to life. Stands on a template of its own that survives scene loads.
class InputMapping final : public Component {
    COMPONENT(InputMapping, Component)
public:
    InputMapping();
    ~InputMapping() override;

    const std::string& Player() const { return m_Player; }
    const std::vector<ActionCategory>& Categories() const { return m_Categories; }
    const DefaultMaps& Keyboard() const { return m_Keyboard; }
    const DefaultMaps& Pad(const std::string& type) const; // those of all pads unless the type has its own

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    void Check() const; // throws Error for doubles and unknown names

    std::string m_Player = "Player1";
    std::vector<ActionCategory> m_Categories;
    DefaultMaps m_Keyboard, m_Pads;
    std::map<std::string, DefaultMaps> m_PadTypes; // "PS4", ...
    std::unique_ptr<InputPlayer> m_Living;
};

} // namespace engine
