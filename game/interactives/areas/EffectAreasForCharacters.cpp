/*
 * Changes a character's locks, flags, state or speed when he comes into an area, and in several
 * areas undoes that when he leaves. In the EffectArea classes VisitorOf picks the character a
 * collider stands for, and Enter and Leave act on him. The effects live on the character and not
 * in the area, so areas that write the same lock or flag meet there: UnShockArea clears what
 * ShockArea set. The two areas built on SimpleTriggerBase get the bare collider and look up the
 * character themselves.
 */
#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/CharacterPlayerBrain.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/human/HumanPlayerController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/objects/ObjectTool.h"
#include "game/foundation/time/PendingCall.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/areas/SimpleTriggerBase.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/interactives/areas/EffectArea.h"
#include "game/skills/SkillManager.h"

namespace game {

// Acts on the player's body.
class PlayerBodyArea : public EffectArea<CharacterController> {
protected:
    Ref<CharacterController> VisitorOf(Collider& other) const override { return PlayerByBody(other); }
};

// Acts on whoever has a detection collider.
class DetectedCharacterArea : public EffectArea<CharacterController> {
protected:
    Ref<CharacterController> VisitorOf(Collider& other) const override {
        return OwnerOn<CharacterController>(LayerMgr::Detect(), other);
    }
};

// Throws him down for a while, once.
class FallArea final : public PlayerBodyArea, public IResetable {
    COMPONENT(FallArea, Component)
public:
    void ResetState() override {
        // Frees whoever is still down and stops the timer before the area is armed again.
        Release();
        _isTriggered = false;
    }

protected:
    void Enter(CharacterController& player) override {
        // The exchange raises the flag and hands back its old value in one step: the first entry
        // reads false and goes on, later ones read true and stop here until ResetState.
        if (std::exchange(_isTriggered, true)) return;
        // Kept because the timer calls Release without an argument.
        _character = player;
        HoldDown(player, true);
        m_Release.Start(duration, Bind<&FallArea::Release>(*this));
    }
    // The pending call is bound to this object, and the player's lock would outlast it, so both
    // end here.
    void OnDestroyed() override { Release(); }

private:
    static void HoldDown(CharacterController& player, bool isDown) {
        // Locking takes place in any case, unlocking only for the living. The crawl flag below is
        // changed either way, also for a dead player.
        if (isDown || !player.IsDie())
            player.Lock(Locked::Input, isDown); // a death keeps that lock to its end
        if (player.m_Motor2D) player.m_Motor2D->isCrawling = isDown;
    }
    // Reached from the timer, a reset and destruction. The exchange empties _character, so a
    // second call finds nobody and changes nothing. With a duration of 2 and a reset after 1.2 s,
    // he gets up at 1.2 s and the timer's call is cancelled.
    void Release() {
        m_Release.Cancel();
        if (const Ref<CharacterController> player = std::exchange(_character, nullptr))
            HoldDown(*player, false);
    }

    // It runs from entry, wherever he goes meanwhile: this class has no Leave.
    float duration = 2; // s
    bool _isTriggered = false;
    Ref<CharacterController> _character;
    PendingCall m_Release;
};
COMPONENT_FIELDS(FallArea) { FIELD(duration, "duration"); }

// Lock and flag are changed together, so that neither area can leave one without the other.
static void SetShocked(CharacterController& player, bool isShocked) {
    player.Lock(Locked::Skill, isShocked);
    player.isShock = isShocked;
}

// In it his arms don't work.
class ShockArea final : public PlayerBodyArea {
    COMPONENT(ShockArea, Component)
protected:
    void Enter(CharacterController& player) override {
        // The lock is for skills to come; one already under way has to be broken off. A character
        // may have no skill manager.
        if (player.m_skill) player.m_skill->Interrupt();
        SetShocked(player, true);
    }
    void Leave(CharacterController& player) override { SetShocked(player, false); }
};
COMPONENT_FIELDS(ShockArea) {}

// Ends a shock on entry. Without a Leave, walking out does not bring the shock back.
class UnShockArea final : public PlayerBodyArea {
    COMPONENT(UnShockArea, Component)
protected:
    void Enter(CharacterController& player) override { SetShocked(player, false); }
};
COMPONENT_FIELDS(UnShockArea) {}

class ParalysisCrawlArea final : public DetectedCharacterArea {
    COMPONENT(ParalysisCrawlArea, Component)
protected:
    void Enter(CharacterController& character) override { Switch(character, StateType::ParalysisCrawl); }
    void Leave(CharacterController& character) override { Switch(character, StateType::Idle); }

private:
    // The guard holds both ways: a caught character is neither put into the crawl on entry nor set
    // to Idle when he is carried out.
    static void Switch(CharacterController& character, StateType type) {
        const Ref<StateManager> states = character.m_StateManager; // who is carried stays in the grip
        if (states && !states->IsIn(StateType::Catched)) states->SwitchState(type);
    }
};
COMPONENT_FIELDS(ParalysisCrawlArea) {}

// In it he runs, once he is alerted.
class PlayerEscapeArea final : public DetectedCharacterArea {
    COMPONENT(PlayerEscapeArea, Component)
protected:
    void Enter(CharacterController& character) override {
        // Detection can bring in characters that no player steers; they have no such brain and
        // pass unchanged.
        const Ref<CharacterPlayerBrain> brain = BrainOf(character);
        if (!brain) return;
        // Data and brain are changed as a pair, and Leave has to take back both.
        character.Data->SetEscapeAreaInfo(true, escapeSpeedFactor);
        brain->AddEscapeSpeedBuff();
    }
    void Leave(CharacterController& character) override {
        const Ref<CharacterPlayerBrain> brain = BrainOf(character);
        if (!brain) return;
        character.Data->SetEscapeAreaInfo(false, 0);
        brain->RemoveEscapeSpeedBuff();
    }

private:
    // A Mecha is ruled out by its type, before its input is even looked at. For the others the
    // result is null unless their input is a CharacterPlayerBrain.
    static Ref<CharacterPlayerBrain> BrainOf(const CharacterController& character) {
        return character.m_Type == CharacterType::Mecha ? nullptr
                                                        : character.m_Input.As<CharacterPlayerBrain>();
    }

    float escapeSpeedFactor = 1.5f;
};
COMPONENT_FIELDS(PlayerEscapeArea) { FIELD(escapeSpeedFactor, "escapeSpeedFactor"); }

// Locks him once. A script has to free him.
class LockPlayerArea final : public EffectArea<ZephrinCharacterController> {
    COMPONENT(LockPlayerArea, Component)
protected:
    void Enter(ZephrinCharacterController& robot) override {
        // The type is tested first: for another type the exchange is not reached, so he does not
        // use up the single time.
        if (robot.m_Type != CharacterType::Zephrin || std::exchange(interacted, true)) return;
        for (const Locked lock : m_Lockeds) robot.Lock(lock, true);
    }

private:
    std::vector<Locked> m_Lockeds;
    // It is also a field, so an area whose data says true here locks nobody.
    bool interacted = false;
};
COMPONENT_FIELDS(LockPlayerArea) {
    FIELD(m_Lockeds, "_Lockeds");
    FIELD(interacted, "interacted");
}

class HumanPlayerSlopeArea final : public EffectArea<HumanPlayerController> {
    COMPONENT(HumanPlayerSlopeArea, Component)
protected:
    // A plain flag and not a count of areas: the last Enter or Leave to run decides.
    void Enter(HumanPlayerController& human) override { human.IsOnSlope = true; }
    void Leave(HumanPlayerController& human) override { human.IsOnSlope = false; }
};
COMPONENT_FIELDS(HumanPlayerSlopeArea) {}

class HumanPlayerWalkArea final : public EffectArea<HumanPlayerController> {
    COMPONENT(HumanPlayerWalkArea, Component)
protected:
    void Enter(HumanPlayerController& human) override { human.IsWalk = true; }
    void Leave(HumanPlayerController& human) override { human.IsWalk = false; }
};
COMPONENT_FIELDS(HumanPlayerWalkArea) {}

class SetVelocityArea final : public SimpleTriggerBase {
    COMPONENT(SetVelocityArea, SimpleTriggerBase)
protected:
    void EnterTriggerAct(Collider& other) override {
        // The collider may sit on a child of the character. One without a character or without a
        // motor is passed over.
        const auto character = other.Object().GetOnParent<CharacterController>();
        if (!character || !character->m_Motor2D) return;
        character->m_Motor2D->SetVelocity(velocity);
        character->m_Motor2D->HangHighFallings();
    }

private:
    Vector2 velocity;
};
COMPONENT_FIELDS(SetVelocityArea) { FIELD(velocity, "velocity"); }

class ShakeCameraArea final : public SimpleTriggerBase {
    COMPONENT(ShakeCameraArea, SimpleTriggerBase)
protected:
    void EnterTriggerAct(Collider& other) override {
        // Only the presence of a character matters; he himself is left unchanged.
        if (other.Object().GetOnParent<CharacterController>())
            GameCameraManager::Instance().Shake(presetIndex);
    }

private:
    int presetIndex = 0;
};
COMPONENT_FIELDS(ShakeCameraArea) { FIELD(presetIndex, "presetIndex"); }

} // namespace game
