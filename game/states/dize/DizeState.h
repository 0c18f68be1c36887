#pragma once

#include "game/states/vehicles/VehicleStates.h"

namespace game {

class CharacterAIController;
class ZephAIBrain;

// The base of the states of the Dize, and of the walker that is the same machine.
class DizeState : public MechaState {
    COMPONENT(DizeState, MechaState)
public:
    using MechaState::MechaState;

protected:
    // Both are empty on the walker.
    Ref<CharacterAIController> Enemy() const;
    Ref<ZephAIBrain> AIBrain() const;

    bool WantsToJump() const { return Actions().jumpPressed && !Character().isInjured; }
    bool RayGroundCast(float dis, float off) const; // boxes count
    bool IsAboutToLandLow(float highGrounding) const;
    bool IsInStrongWind() const;
    void ShowInWindOr(AnimaStateId animation) const;
    void ShowByFacing(AnimaStateId right, AnimaStateId left) const { Show(IsFacingRight() ? right : left); }
    void Silence(Util::AiAudioType sound) const;
    static void ShowEffects(std::initializer_list<Ref<SceneObject>> effects, bool show); // they may be unset
};

} // namespace game
