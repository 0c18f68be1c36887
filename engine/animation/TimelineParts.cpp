/*
 * Names the content fields of clip and sound parts, and keeps a sound on the track's present
 * target.
 */
#include "engine/animation/TimelineParts.h"

#include "engine/type/Fields.h"

namespace engine {

TIMELINE_CLIP_FIELDS(ClipPart) { FIELD(m_Clip, "Clip"); }
TIMELINE_CLIP_FIELDS(SoundPart) { FIELD(m_Event, "Event"); }

void SoundPart::OnFrame() {
    const Ref<SceneObject> target = Target();
    if (target == m_PlaysOn) return;
    sound::Stop(m_Playing);
    m_PlaysOn = target;
    m_Playing = target ? sound::Post(target, m_Event) : 0;
}

void SoundPart::OnClipPause() {
    // A part without length is left in the frame that enters it, so stopping here would cut its
    // sound off.
    if (Length() > 0) sound::Stop(m_Playing);
    m_PlaysOn = nullptr;
}

} // namespace engine
