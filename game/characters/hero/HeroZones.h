#pragma once

#include "game/characters/CharacterPlayerBrain.h"
#include "game/frame/areas/SimpleTriggerBase.h"

namespace game {

class ZephEnvEffect;

// In this area the wind does not reach the hero.
class Shelter final : public Component {
    COMPONENT(Shelter, Component)
protected:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnDisabled() override { Leave(); }

private:
    void Leave();

    Ref<ZephEnvEffect> _zephEnvEffect;
    int m_Inside = 0; // of his colliders
};

// Alerts or calms the hero, and keeps him so while he is in it. Leaving changes nothing.
class PlayerAlertStateTrigger final : public SimpleTriggerBase {
    COMPONENT(PlayerAlertStateTrigger, SimpleTriggerBase)
protected:
    void EnterTriggerAct(Collider& other) override;
    void ExitTriggerAct(Collider& other) override;
    void OnFrame() override;

private:
    void Delayed(Callback<void()> call);

    PlayerAlertState alertState = PlayerAlertState::Normal;
    float Delay = 0; // s, of coming and of leaving
    Ref<CharacterPlayerBrain> _brain;
};

} // namespace game
