#include "game/ui/hud/UseKeys.h"

#include "engine/type/Fields.h"
#include "game/characters/interact/InteractiveType.h"
#include "game/ui/hud/KeyCaption.h"

namespace game {

COMPONENT_FIELDS(UseKeys) {
    FIELD(Key, "Key");
    FIELD(Directions, "Directions");
}

void UseKeys::Show(Ways ways, bool putsDown) {
    m_Ways = ways;
    m_PutsDown = putsDown;
}

// Not at once: each step tells anew what is offered.
void UseKeys::OnFrame() {
    for (size_t i = 0; i < Directions.size(); ++i) Directions[i]->SetActive(int(m_Ways) & (1 << i));
    Key->SetAction(m_PutsDown ? "Hold" : "Interact", m_Ways != Ways::None);
}

} // namespace game
