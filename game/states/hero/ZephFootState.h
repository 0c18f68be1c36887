#pragma once

#include "game/characters/model/AnimaStateId.h"
#include "game/frame/audio/AudioNames.h"
#include "game/states/hero/ZephState.h"

namespace game {

enum class ExpressionId;

// What the states share in which the hero gets about on his own feet.
class ZephFootState : public ZephState {
    COMPONENT(ZephFootState, ZephState)
public:
    using ZephState::ZephState;

protected:
    Util::GroundType GroundUnderfoot() const;
    bool FindsZipLine() const;

    void ShowFace(ExpressionId expression) const; // nothing on a model without a face
};

} // namespace game
