#include "game/interactives/areas/LostThings.h"

#include "engine/object/Transform.h"
#include "engine/type/Fields.h"
#include "game/levels/checkpoints/ResetableList.h"

namespace game {

COMPONENT_FIELDS(LostThings) {
    FIELD(Things, "Things");
    FIELD(Place, "Place");
    FIELD(Depth, "Depth");
}

// Once for each time that it is lost: what can't be reset stays where it is.
void LostThings::OnStep() {
    if (Things.empty() || !Things.front()) return;
    const bool isLost = Things.front()->GetTransform().Position().y < GetTransform().Position().y - Depth;
    if (!isLost) m_IsFetched = false;
    if (!isLost || !m_IsNeeded || std::exchange(m_IsFetched, true)) return;
    for (const Ref<SceneObject>& thing : Things)
        if (thing) Util::ResetComponentsOf(*thing);
    if (Place) Things.front()->GetTransform().SetPosition(Place->Position());
}

} // namespace game
