#pragma once

#include "engine/object/Component.h"
#include "game/frame/audio/AudioNames.h"

namespace engine {
class ParticleSystem;
}

namespace game {

// Dust, sparks and bubbles of the hero's model; each may be missing. The particle systems loop.
class ZephEffectsController final : public Component {
    COMPONENT(ZephEffectsController, Component)
public:
    void PlayMoveEffect(bool isPlay, Util::GroundType groundType);
    void PlaySlidingEffect(bool isPlay, Util::GroundType groundType);
    void PlayBubbleEffect(bool isPlay);
    void PlayInjuredEffect(bool isInjured);

private:
    Ref<ParticleSystem> moveEffect, moveEffectSand, slidingEffect1, slidingEffect2;
    Ref<SceneObject> bubbleEffect, inguredEffect;
    bool _isInjured = false;
};

} // namespace game
