#include "engine/animation/Clip.h"

#include "engine/type/Fields.h"

namespace engine {

ASSET_FIELDS(Clip) {
    FIELD(m_Length, "Length");
    FIELD(m_Loop, "Loop");
}

} // namespace engine
