#pragma once

#include <vector>

#include "engine/base/Vector.h"
#include "engine/object/Component.h"

namespace engine {

// Ears. Of all active default listeners the one that hears a sound best counts for it; while there is none,
// the place where the last one was.
class SoundListener : public Component {
    COMPONENT(SoundListener, Component)
public:
    bool Default() const { return m_Default; }
    void SetDefault(bool isDefault) { m_Default = isDefault; }

    static std::vector<Vector2> Places(); // of those that count now

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    bool m_Default = true;
};

} // namespace engine
