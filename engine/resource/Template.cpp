#include "engine/resource/Template.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/SceneObject.h"
#include "engine/type/Fields.h"

namespace engine {

ASSET_FIELDS(Template) {}

void Template::OnLoaded() {}

SceneObject& Instantiate(const Template& original, SceneObject* parent) {
    NotBuilt("Instantiate(Template)");
    return SceneObject::Create(original.Name() + "(Clone)", parent);
}

SceneObject& Instantiate(const Template& original, Vector3, Quaternion, SceneObject* parent) {
    return Instantiate(original, parent);
}

} // namespace engine
