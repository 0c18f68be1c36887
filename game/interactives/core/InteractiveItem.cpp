/*
 * Subscribes a character-based interactive to "MSG_ACTIVATE" once its base is set up; a subclass
 * that wants the message sets isActivateEvent before it calls this InitModule.
 */
#include "game/interactives/core/InteractiveItem.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"

ENUM_NAMES(game::InteractiveType, 0, 37);
ENUM_NAMES(game::InteractiveObjState, 0, 4);

namespace game {

COMPONENT_FIELDS(InteractiveItem) { FIELD(isActivateEvent, "isActivateEvent"); }

void InteractiveItem::InitModule(CharacterController& character) {
    ModelClueInfo::InitModule(character);
    if (isActivateEvent)
        Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&InteractiveItem::OnEventActivate>(*this));
}

} // namespace game
