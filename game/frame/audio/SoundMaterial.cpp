/*
 * Makes the surface name of an object editable in content.
 */
#include "game/frame/audio/SoundMaterial.h"

#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(SoundMaterial) { FIELD(material, "material"); }

} // namespace game
