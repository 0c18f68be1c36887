/*
 * Copies scene objects and settles the copy's place, size and layer. Clone builds on AddGameObj,
 * which first puts the copy at the parent's origin.
 */
#include "game/ui/lists/QvClone.h"

#include "engine/object/Transform.h"

namespace game::QvTool {

SceneObject& QvTools::AddGameObj(SceneObject* parent, const SceneObject& original, bool isChangeLayer,
                                 bool isPreSize) {
    SceneObject& copy = Instantiate(original, parent);
    // Without a parent the copy stays as Instantiate made it, and both flags have no effect.
    if (!parent) return copy;
    copy.GetTransform().SetLocalPosition({});
    copy.GetTransform().SetLocalRotation({});
    if (!isPreSize) copy.GetTransform().SetLocalScale(Vector3::One);
    if (isChangeLayer) SetLayer(copy, parent->Layer());
    return copy;
}

SceneObject& QvExtension::Clone(const SceneObject& object, bool isChangeLayer, bool isPreSize) {
    SceneObject& copy = QvTools::AddGameObj(object.Parent(), object, isChangeLayer, isPreSize);
    // Undoes the reset to the origin; the scale is left as isPreSize decided, so without it the
    // copy has scale one.
    copy.GetTransform().SetLocalPosition(object.GetTransform().LocalPosition());
    copy.GetTransform().SetLocalRotation(object.GetTransform().LocalRotation());
    return copy;
}

void QvTools::SetLayer(SceneObject& object, int layer) {
    object.SetLayer(layer);
    Transform& transform = object.GetTransform();
    for (int i = 0; i < transform.ChildCount(); ++i) SetLayer(transform.Child(i).Object(), layer);
}

} // namespace game::QvTool
