#pragma once

#include <string>

#include "engine/animation/Animator.h"
#include "game/foundation/Names.h"

namespace game {

// Plays one state of its animator forwards or backwards, and turns round where it has got to. The state's
// speed follows the float parameter "PlaySpeed".
class AnimationPlayContoller final : public Component {
    COMPONENT(AnimationPlayContoller, Component)
public:
    void PlayForforward() { Play(1); }
    void PlayBackforward() { Play(-1); }

protected:
    void OnCreated() override { _animator = Get<Animator>(); }
    void OnFrame() override;

private:
    void Play(int factor);

    Ref<Animator> _animator;
    std::string stateName;
    float animationTime = 1; // length of the state, s
    int _factor = 1;
    float playedTime = 0, normalizedPalyedTime = 0; // s, 0 to 1
    bool _isPlaying = false;
};

} // namespace game
