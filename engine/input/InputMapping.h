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
    std::string Name = {};
    ActionKind Kind = ActionKind::Button;
    std::string DescriptiveName = {};                 // of a button
    std::string PositiveName = {}, NegativeName = {}; // descriptive names of an axis's sides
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
    std::string Element; // a Key or a PadElement
};
using DefaultMaps = std::map<std::string, std::vector<DefaultBinding>>; // by category

// Brings the player to life. Stands on a template of its own that survives scene loads.
class InputMapping final : public Component {
    COMPONENT(InputMapping, Component)
public:
    InputMapping();
    ~InputMapping() override;

    const std::string& Player() const { return m_Player; }

    // The setters throw Error for actions that share an id or a name, and for bindings to unknown actions,
    // keys or parts of a pad.
    const std::vector<ActionCategory>& Categories() const { return m_Categories; }
    void SetCategories(std::vector<ActionCategory> categories);
    const DefaultMaps& Keyboard() const { return m_Keyboard; }
    void SetKeyboard(DefaultMaps maps);
    const DefaultMaps& Pads() const { return m_Pads; }
    void SetPads(DefaultMaps maps);
    const std::map<std::string, DefaultMaps>& PadTypes() const { return m_PadTypes; } // "PS4", ...
    void SetPadTypes(std::map<std::string, DefaultMaps> types);

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    void CheckActions(const DefaultMaps& maps) const;

    std::string m_Player = "Player1";
    std::vector<ActionCategory> m_Categories;
    DefaultMaps m_Keyboard, m_Pads;
    std::map<std::string, DefaultMaps> m_PadTypes;
    std::unique_ptr<InputPlayer> m_Living;
};

} // namespace engine
