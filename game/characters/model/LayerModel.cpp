/*
 * Shifts a whole model in the drawing order by adding one offset to the sorting order that each
 * picture had when it was collected. The list of pictures is built once, by InitModule or by the
 * first SetLayer, whichever comes first. Each shift starts from those stored orders, so a new one
 * replaces the last instead of adding to it.
 */
#include "game/characters/model/LayerModel.h"

#include <utility>

#include "engine/animation/SpriteMeshInstance.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/type/Fields.h"

// Too far apart for ENUM_NAMES, which tries every number.
template <>
const engine::EnumNames& engine::NamesOf<game::LayerModel::ExtentLayer>() {
    // Step -3 gives the value -600 and the name DL3, step 0 gives L0.
    static const EnumNames names = [] {
        EnumNames all;
        for (int step = -10; step <= 10; ++step)
            all.values.emplace_back(200 * step, (step < 0   ? "DL"
                                                 : step > 0 ? "UL"
                                                            : "L") +
                                                    std::to_string(std::abs(step)));
        return all;
    }();
    return names;
}

namespace game {

COMPONENT_FIELDS(LayerModel) {
    FIELD(extentLayer, "extentLayer");
    CALL(UpdataLayer);
    CALL(UpdataBaseLayer);
}

void LayerModel::InitModule(CharacterController& character) {
    ModelClueInfo::InitModule(character);
    Collect();
}

void LayerModel::Collect() {
    // The flag is set before the search, so a later call can't list an image twice or store an
    // order that is already shifted.
    if (std::exchange(m_Collected, true)) return;
    for (const Ref<Renderer>& image : GetAllBelow<Renderer>(true))
        if (image.As<SpriteRenderer>() || image.As<SpriteMeshInstance>())
            imageInfos.push_back({image, image->SortingOrder()});
}

void LayerModel::SetLayer(int sortingLayer, int layer) {
    Collect();
    for (const auto& [image, baseLayer] : imageInfos) {
        if (!image) continue;
        // An image stored with 5 is drawn at 405 under UL2 and at 5 again under L0.
        image->SetSortingOrder(baseLayer + layer);
        if (sortingLayer >= 0) image->SetSortingLayer(sortingLayer);
    }
}

} // namespace game
