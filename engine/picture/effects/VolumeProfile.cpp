/*
 * Keeps a list of effect settings that is looked up by class, comparing the addresses of their
 * TypeInfo objects. Add goes through Find first, which keeps a class from appearing twice. Copy
 * builds a new profile through Make and Add and then fills in the values.
 */
#include "engine/picture/effects/VolumeProfile.h"

#include "engine/resource/MadeAssets.h"
#include "engine/type/Fields.h"
#include "engine/type/NoNulls.h"

namespace engine {

ASSET_FIELDS(VolumeProfile) { FIELD(m_Settings, "Settings"); }

void VolumeProfile::CheckFields(ContentReader& reader) const {
    ExpectNoNulls(m_Settings, "Settings", reader);
}

VolumeProfile& VolumeProfile::Make() { return MadeAssets::Keep(std::make_unique<VolumeProfile>()); }

VolumeProfile& VolumeProfile::Copy(const VolumeProfile& profile) {
    VolumeProfile& copy = Make();
    for (const auto& settings : profile.Settings()) {
        const auto& values = copy.Add(settings->DynamicType()).Parameters();
        // Pairs the parameters by position, which relies on settings of one class listing them in
        // the same order.
        for (size_t i = 0; i < values.size(); ++i) values[i]->CopyFrom(*settings->Parameters()[i]);
    }
    return copy;
}

EffectSettings* VolumeProfile::Find(const TypeInfo& type) const {
    for (const auto& settings : m_Settings)
        if (&settings->DynamicType() == &type) return settings.get();
    return nullptr;
}

EffectSettings& VolumeProfile::Add(const TypeInfo& type) {
    if (EffectSettings* existing = Find(type)) return *existing;
    m_Settings.emplace_back(static_cast<EffectSettings*>(type.Make().release()));
    return *m_Settings.back();
}

void VolumeProfile::Remove(const TypeInfo& type) {
    std::erase_if(m_Settings, [&](const auto& settings) { return &settings->DynamicType() == &type; });
}

void VolumeProfile::OnLoaded() {
    // An effect that was loaded without its own word on enabled is switched on; a value that is
    // overridden, even to off, stays.
    for (const auto& settings : m_Settings)
        if (!settings->enabled.overridden) settings->enabled.Override(true);
}

} // namespace engine
