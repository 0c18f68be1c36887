/*
 * Gathers the sound sources of the direct children at creation and stops them at destruction.
 */
#include "game/frame/audio/StopEventsOnSceneDestroy.h"

#include "engine/object/Transform.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(StopEventsOnSceneDestroy) {}

void StopEventsOnSceneDestroy::OnCreated() {
    for (int i = 0; i < GetTransform().ChildCount(); ++i)
        if (const Ref<SoundSource> source = GetTransform().Child(i).Get<SoundSource>())
            sceneEvents.push_back(source);
}

// A child may have gone before its parent, so each reference is checked; children added after
// creation are not in the list.
void StopEventsOnSceneDestroy::OnDestroyed() {
    for (const Ref<SoundSource>& source : sceneEvents)
        if (source) source->Stop();
}

} // namespace game
