#pragma once

#include "engine/object/SceneObject.h"
#include "game/foundation/Names.h"

namespace game::QvTool {

namespace QvTools {

// At the parent's origin. "isChangeLayer": in its layer; "isPreSize": as large as the original.
SceneObject& AddGameObj(SceneObject* parent, const SceneObject& original, bool isChangeLayer, bool isPreSize);
void SetLayer(SceneObject& object, int layer); // of all below it too

} // namespace QvTools

namespace QvExtension {

SceneObject& Clone(const SceneObject& object, bool isChangeLayer, bool isPreSize); // beside it, in its place
template <std::derived_from<Component> T>
Ref<T> Clone(const T& original, bool isChangeLayer, bool keepSize) {
    return Clone(original.Object(), isChangeLayer, keepSize).template Get<T>();
}

} // namespace QvExtension
} // namespace game::QvTool
