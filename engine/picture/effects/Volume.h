#pragma once

#include <vector>

#include "engine/object/Component.h"
#include "engine/object/Listed.h"
#include "engine/picture/effects/VolumeProfile.h"

namespace engine {

// Lays a profile over the picture of all cameras that have effects. From the lowest priority up (equal: older
// first) each overridden parameter moves towards the volume's value by its weight; the rest has the class's
// defaults.
class Volume final : public Component {
    COMPONENT(Volume, Component)
public:
    // An object with a global volume and an empty profile; "Destroy(volume.Object())" ends all three.
    static Volume& Quick(int layer, float priority);

    Ref<VolumeProfile> Profile() const { return m_Profile; } // or empty
    void SetProfile(Ref<VolumeProfile> profile) { m_Profile = std::move(profile); }
    void SetGlobal(bool global) { m_Global = global; }
    float Weight() const { return m_Weight; }
    void SetWeight(float weight) { m_Weight = weight; }
    float Priority() const { return m_Priority; }
    void SetPriority(float priority) { m_Priority = priority; }

    // What all volumes give together, right now. Never empty; the defaults when no volume sets anything.
    template <class T>
    static const T& Blended() {
        return static_cast<const T&>(Blended(T::StaticType()));
    }
    static const EffectSettings& Blended(const TypeInfo& type);

private:
    static std::vector<const Volume*> InOrder(); // those that count

    Ref<VolumeProfile> m_Profile;
    bool m_Global = true; // a local one has no effect
    float m_Weight = 1, m_Priority = 0;

    Listed<Volume> m_Listed{*this};
};

} // namespace engine
