#include "engine/input/InputMapping.h"

#include "engine/base/Log.h"
#include "engine/input/InputPlayer.h"
#include "engine/type/Fields.h"

ENUM_NAMES(engine::InputAction::ActionKind, 0, 1);
ENUM_NAMES(engine::AxisSide, 0, 2);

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
    FIELD(m_Categories, "Categories");
    FIELD(m_Keyboard, "Keyboard");
    FIELD(m_Pads, "Pads");
    FIELD(m_PadTypes, "PadTypes");
}

InputMapping::InputMapping() = default;
InputMapping::~InputMapping() = default;

const DefaultMaps& InputMapping::Pad(const std::string&) const {
    NotBuilt("InputMapping::Pad");
    static DefaultMaps none;
    return none;
}
void InputMapping::OnCreated() { NotBuilt("InputMapping::OnCreated"); }
void InputMapping::OnDestroyed() { NotBuilt("InputMapping::OnDestroyed"); }
void InputMapping::Check() const { NotBuilt("InputMapping::Check"); }

} // namespace engine
