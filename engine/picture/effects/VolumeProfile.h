#pragma once

#include <memory>
#include <vector>

#include "engine/picture/effects/EffectSettings.h"
#include "engine/type/Asset.h"

namespace engine {

// Settings of screen effects, at most one of each class. Loaded profiles are shared and get written to;
// nobody restores them but the game.
//     { "type": "VolumeProfile", "Settings": [ { "type": "Vignette", "intensity": 0.4 } ] }
class VolumeProfile final : public Asset {
    ASSET(VolumeProfile, Asset)
public:
    static VolumeProfile& Make();
    static VolumeProfile& Copy(const VolumeProfile& profile);

    template <class T>
    Ref<T> Find() const {
        return dynamic_cast<T*>(Find(T::StaticType()));
    }
    template <class T>
    T& Add() { // or the existing one
        return static_cast<T&>(Add(T::StaticType()));
    }
    template <class T>
    void Remove() {
        Remove(T::StaticType());
    }

    EffectSettings* Find(const TypeInfo& type) const; // null when there is none
    EffectSettings& Add(const TypeInfo& type);
    void Remove(const TypeInfo& type);
    const std::vector<std::unique_ptr<EffectSettings>>& Settings() const { return m_Settings; }
    void CheckFields(ContentReader& reader) const;

protected:
    void OnLoaded() override;

private:
    std::vector<std::unique_ptr<EffectSettings>> m_Settings;
};

} // namespace engine
