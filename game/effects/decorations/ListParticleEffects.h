#pragma once

#include <vector>

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace engine {
class ParticleSystem;
}

namespace game {

// Plays several particle systems as one effect.
class ListParticleEffects final : public Component {
    COMPONENT(ListParticleEffects, Component)
public:
    float cur = 1;   // 0 to 1, faded by lucency for its users to read
    float tiems = 0; // s of a fade

    void play();  // from the start
    void plays(); // goes on where it plays already
    void stop();
    void lucency(bool isMax); // false fades out; after that, true jumps to 1 and fades out again

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    std::vector<Ref<ParticleSystem>> m_Particles; // unset: those on and below its object
    bool isTransf = false;
};

} // namespace game
