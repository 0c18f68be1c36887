/*
 * Keeps a list of the enabled listeners, which their own callbacks extend and shorten, and gives
 * the positions of those that are default at the moment of the call. The result is empty when
 * there are none.
 */
#include "engine/sound/SoundListener.h"

#include "engine/object/Transform.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(SoundListener) { PROPERTY(Default); }

static std::vector<SoundListener*>& Active() {
    static std::vector<SoundListener*> active; // between OnEnabled and OnDisabled
    return active;
}

void SoundListener::OnEnabled() { Active().push_back(this); }
void SoundListener::OnDisabled() { std::erase(Active(), this); }

std::vector<Vector2> SoundListener::Places() {
    std::vector<Vector2> places;
    for (const SoundListener* listener : Active())
        if (listener->m_Default) places.emplace_back(listener->GetTransform().Position());
    return places;
}

} // namespace engine
