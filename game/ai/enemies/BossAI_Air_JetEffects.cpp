/*
 * Turns one list of jets off before it activates and plays the other, so that a jet in both lists
 * ends up on.
 */
#include "game/ai/enemies/BossAI_Air_JetEffects.h"

#include "engine/object/SceneObject.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(BossAI_Air_JetEffects) {
    FIELD(Hovering, "Hovering");
    FIELD(Flight, "Flight");
}

void BossAI_Air_JetEffects::Switch(const Jets& off, const Jets& on) {
    for (const Ref<ListParticleEffects>& jet : off) jet->Object().SetActive(false);
    for (const Ref<ListParticleEffects>& jet : on) {
        jet->Object().SetActive(true);
        jet->plays();
    }
}

} // namespace game
