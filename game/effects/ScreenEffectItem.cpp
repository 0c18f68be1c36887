/*
 * Gives the listed renderers copies of their materials, so that fading leaves the source materials
 * as they are.
 */
#include "game/effects/ScreenEffectItem.h"

#include "engine/type/Fields.h"

namespace game {

RECORD_FIELDS(ScreenEffectItem::MaR) {
    FIELD(SourceMat, "SourceMat");
    FIELD(Rens, "Rens");
}

COMPONENT_FIELDS(ScreenEffectItem) { FIELD(Mars, "Mars"); }

void ScreenEffectItem::DoInit() {
    for (const MaR& source : Mars) {
        // One copy serves all renderers of an entry, so changing it in CurMats changes them
        // together.
        const Ref<Material> own = Material::Copy(*source.SourceMat);
        for (const Ref<Renderer>& renderer : source.Rens) renderer->SetMaterial(own);
        CurMats.push_back(own);
    }
}

} // namespace game
