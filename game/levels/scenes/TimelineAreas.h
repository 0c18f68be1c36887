#pragma once

#include "game/frame/areas/SimpleTriggerBase.h"

namespace engine {
class Timeline;
}

namespace game {

class CharacterController;

// What the areas that start a scene have in common: its timeline, and the steps that this calls back.
class SceneSteps {
public:
    void ActivatePlyerAI() const;
    void ActivateMask() const;
    void DeactivateMask() const;

protected:
    void Rewind() const; // one that plays goes on from its start
    void PlayFromStart() const;
    void Teleport(const Ref<CharacterController>& who) const;

    Ref<Timeline> playable;
    int playerAiId = 0;
    int playerTeleportId = 0; // a location point; below 1: none
};

// Also sends "TriggerActive" to the script "main" on its object.
class TimelinePlayArea final : public SimpleTriggerBase, public SceneSteps {
    COMPONENT(TimelinePlayArea, SimpleTriggerBase)
public:
    void ResetState() override;

    void TeleportPlayer();
    void SetNormalGlitchEffect();
    void ChangeAudio(int toAudio); // an AmbientType

protected:
    void EnterTriggerAct(Collider&) override;
};

// Hands the robot to a tree as well, and switches its own object off until a reset: keep the timeline on
// another one.
class TumblePlayArea final : public Component, public IResetable, public SceneSteps {
    COMPONENT(TumblePlayArea, Component)
public:
    void ResetState() override;
    void TeleportPlayer() { Teleport(player); }

protected:
    void OnTriggerEnter(Collider& other) override;

private:
    Ref<CharacterController> player; // who came in
};

// Changes the speed of the whole game, for a while or until another one does.
class TimeScalseTrigger final : public SimpleTriggerBase {
    COMPONENT(TimeScalseTrigger, SimpleTriggerBase)
public:
    static void ForgetSlowMotion(); // of all areas, when the level is left

protected:
    void EnterTriggerAct(Collider&) override;

private:
    float TargetTimeScale = 0;
    bool NeedReset = false;
    float ResetTime = 0; // s of real time
};

} // namespace game
