/*
 * Names the content fields for a clip's start and length.
 */
#include "engine/animation/TimelineClip.h"

#include "engine/type/Fields.h"

namespace engine {

TIMELINE_CLIP_FIELDS(TimelineClip) {
    FIELD(m_At, "At");
    FIELD(m_Length, "Length");
}

} // namespace engine
