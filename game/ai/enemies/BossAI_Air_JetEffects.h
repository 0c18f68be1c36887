#pragma once

#include "game/effects/decorations/ListParticleEffects.h"

namespace game {

// On the air boss's model: one set of jets while it hovers, another while it flies.
class BossAI_Air_JetEffects final : public Component {
    COMPONENT(BossAI_Air_JetEffects, Component)
public:
    void OnHoverings() const { Switch(Flight, Hovering); }
    void OnFlights() const { Switch(Hovering, Flight); }

private:
    using Jets = std::vector<Ref<ListParticleEffects>>;
    static void Switch(const Jets& off, const Jets& on);

    Jets Hovering, Flight;
};

} // namespace game
