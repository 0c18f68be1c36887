/*
 * Works out the present settings of an effect from the volumes that count. Each call starts again
 * from the defaults, then lets the volumes move the parameters in order of priority, so later ones
 * act on what earlier ones left.
 */
#include "engine/picture/effects/Volume.h"

#include <algorithm>
#include <map>

#include "engine/base/Maths.h"
#include "engine/run/Run.h"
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

namespace {

struct Blend {
    std::unique_ptr<Referable> defaults, result;
};
struct VolumesState {
    std::map<const TypeInfo*, Blend> blends;
};

EffectSettings& AsSettings(const std::unique_ptr<Referable>& made) {
    return static_cast<EffectSettings&>(*made);
}

void Reset(Blend& blend, const TypeInfo& type) {
    // Both objects are made once for each type and then reused, so a result that Blended returned
    // is overwritten by its next call for that type.
    if (!blend.result) blend = {type.Make(), type.Make()};
    const auto& from = AsSettings(blend.defaults).Parameters();
    const auto& to = AsSettings(blend.result).Parameters();
    for (size_t i = 0; i < to.size(); ++i) to[i]->CopyFrom(*from[i]);
}

} // namespace

std::vector<const Volume*> Volume::InOrder() {
    std::vector<const Volume*> volumes;
    for (const Volume* volume : Listed<Volume>::All())
        if (volume->IsActive() && volume->m_Global && volume->m_Profile && volume->m_Weight > 0)
            volumes.push_back(volume);
    std::ranges::stable_sort(volumes, {}, &Volume::m_Priority);
    return volumes;
}

const EffectSettings& Volume::Blended(const TypeInfo& type) {
    Blend& blend = OfRun<VolumesState>().blends[&type];
    Reset(blend, type);
    const auto& result = AsSettings(blend.result).Parameters();
    for (const Volume* volume : InOrder()) {
        const EffectSettings* settings = volume->m_Profile->Find(type);
        // Both lists come from the same class, so equal indexes mean the same parameter.
        for (size_t i = 0; settings && i < result.size(); ++i) {
            const ParameterBase& wanted = *settings->Parameters()[i];
            // From 0, two volumes that want 1 at weight 0.5 give 0.5 and then 0.75.
            if (wanted.overridden) result[i]->BlendTo(wanted, Clamp01(volume->m_Weight));
            result[i]->overridden |= wanted.overridden;
        }
    }
    return AsSettings(blend.result);
}

} // namespace engine
