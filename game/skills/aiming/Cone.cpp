/*
 * Switches off the object's own sprite on creation; without one it does nothing.
 */
#include "game/skills/aiming/Cone.h"

#include "engine/picture/SpriteRenderer.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(Cone) {}

void Cone::OnCreated() {
    if (const Ref<SpriteRenderer> sprite = Get<SpriteRenderer>()) sprite->SetEnabled(false);
}

} // namespace game
