/*
 * Registers a volume's settings and creates volumes from code: Quick makes a scene object on the
 * given layer and gives its volume a new profile.
 */
#include "engine/picture/Volume.h"

#include <map>

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(Volume) {
    PROPERTY(Profile);
    FIELD(m_Global, "Global");
    PROPERTY(Weight);
    PROPERTY(Priority);
}

Volume& Volume::Quick(int layer, float priority) {
    SceneObject& object = SceneObject::Create("QuickVolume");
    object.SetLayer(layer);
    return object.Add<Volume>([&](Volume& volume) {
        volume.m_Profile = VolumeProfile::Make();
        volume.m_Priority = priority;
    });
}

const EffectSettings& Volume::Blended(const TypeInfo& type) {
    NotBuilt("Volume::Blended");
    static std::map<const TypeInfo*, std::unique_ptr<Referable>> defaults;
    // One object per type is made at the first request and kept, so returned references stay
    // valid.
    auto& made = defaults[&type];
    if (!made) made = type.Make();
    return static_cast<const EffectSettings&>(*made);
}

} // namespace engine
