// Three small hazards. Only content refers to them.
#include "engine/base/Layers.h"
#include "engine/physics/Collider.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/time/TimedMoves.h"
#include "game/frame/audio/AudioTool.h"
#include "game/mechanisms/environment/Knockback.h"

namespace game {

// A panel in the floor that turns over. Up is its safe side; what kills is among the items that down shows.
class ElectricGround final : public Component, public IResetable {
    // GoUp and GoDown share one turn, and the later call replaces the earlier. The live parts
    // change at once, before the panel has moved, while the buzz waits for the end of the turn
    // down.
    COMPONENT(ElectricGround, Component)
public:
    void GoUp() {
        debug::log("Go_Up");
        ShowLiveParts(false);
        Buzz(false);
        // No callback is needed, and cancelling the old turn also drops the buzz that a GoDown
        // under way had waiting for its arrival.
        TurnTo(UpRota, {});
    }

    void GoDown() {
        debug::log("Go_Down");
        ShowLiveParts(true);
        TurnTo(DownRota, {*this, [this] { Buzz(true); }});
    }

    void DoDispose() { m_rotaDispose.Cancel(); }
    // It turns back at RotaSpd like any GoUp, and doesn't jump.
    void ResetState() override { GoUp(); }

protected:
    void OnDisabled() override { Buzz(false); }

private:
    void ShowLiveParts(bool show) const {
        for (const Ref<SceneObject>& item : HideItems) item->SetActive(show);
    }

    void TurnTo(Quaternion pose, Callback<void()> arrived) {
        constexpr float kPrecision = 0.1f; // degrees
        // Two turns at once would pull the same transform to different poses.
        DoDispose();
        m_rotaDispose = Util::ExtendTool::SmoothRotate(GetTransform(), pose, RotaSpd, std::move(arrived),
                                                       kPrecision, false);
        Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::rotationElecGround);
        Util::AudioTool::Instance().PostSound(RubSoundPos, Util::ObjectAudioType::rotationGroundRub);
    }

    void Buzz(bool isPlay) {
        // Posts only on a change, so a second GoUp doesn't stop a sound that isn't playing. The
        // flag changes even without an ElecSoundPos.
        if (std::exchange(m_IsBuzzing, isPlay) != isPlay && ElecSoundPos)
            Util::AudioTool::Instance().PostSound(ElecSoundPos, Util::ObjectAudioType::rotationElectring,
                                                  isPlay);
    }

    std::vector<Ref<SceneObject>> HideItems;
    Quaternion UpRota, DownRota; // in the world
    float RotaSpd = 0;
    Ref<SceneObject> ElecSoundPos, RubSoundPos;
    SubscriptionGroup m_rotaDispose;
    bool m_IsBuzzing = false;
};
COMPONENT_FIELDS(ElectricGround) {
    FIELD(HideItems, "HideItems");
    FIELD(UpRota, "UpRota");
    FIELD(DownRota, "DownRota");
    FIELD(RotaSpd, "RotaSpd");
    FIELD(ElecSoundPos, "ElecSoundPos");
    FIELD(RubSoundPos, "RubSoundPos");
    CALL(GoUp);
    CALL(GoDown);
    CALL(DoDispose);
}

// Waits and blows in turn, for ever. It tells its script 1 when it begins to blow, and 0 when it ends.
class SteamEmitter final : public Component {
    // It begins with a wait. Whoever stands in it is remembered during the wait as well, so steam
    // can reach him in two ways: by starting while he is inside, or by his coming in while it
    // blows.
    COMPONENT(SteamEmitter, Component)
protected:
    void OnFrame() override {
        // The limit belongs to the current phase: with the defaults it waits 2 s, blows for 1 s,
        // and so repeats every 3 s.
        if ((_takeTime += Clock::FrameTime()) < (_isEmission ? emissionTime : interval)) return;
        _takeTime = 0;
        _isEmission = !_isEmission;
        debug::log(_isEmission ? "Emission" : "Wait");
        // Catches the one who came in during the wait, for whom no new enter event would come. At
        // the end of a blow it does nothing.
        Scald();
        fsmEvent.Send_FsmSetValue(_isEmission ? 1 : 0);
    }

    void OnTriggerEnter(Collider& other) override {
        const auto robot = RobotIn(other);
        // The layer is asked only on entering; leaving forgets him whatever his layer.
        if (!robot || !emissionMask.Has(other.Object().Layer())) return;
        _character = robot;
        Scald();
    }

    void OnTriggerExit(Collider& other) override {
        if (RobotIn(other)) _character = nullptr;
    }

private:
    void Scald() {
        // He is forgotten before he dies, so one entry kills him once at most; he must come in
        // again to be hurt again.
        if (_isEmission && _character) std::exchange(_character, nullptr)->Die(DieType::Steamed);
    }

    LayerMask emissionMask;
    float emissionTime = 1, interval = 2; // s
    Util::SendFSmEvent fsmEvent;
    bool _isEmission = false;
    float _takeTime = 0;
    Ref<ZephrinCharacterController> _character; // who stands in it
};
COMPONENT_FIELDS(SteamEmitter) {
    FIELD(emissionMask, "emissionMask");
    FIELD(emissionTime, "emissionTime");
    FIELD(interval, "interval");
    FIELD(fsmEvent, "fsmEvent");
}

// Throws the player back to the side that he came from.
class ReboundObstacle final : public Component {
    COMPONENT(ReboundObstacle, Component)
protected:
    void OnTriggerEnter(Collider& other) override {
        const Ref<CharacterController> character = PlayerIn(other);
        if (!character || !character->m_Motor2D) return;
        const bool isLeft = character->Position().x < GetTransform().Position().x;
        // effectVelocity is written for the right side, and only x is mirrored: (5, 3) becomes
        // (-5, 3) for someone on the left. With equal x he counts as on the right.
        const Vector2 velocity(isLeft ? -effectVelocity.x : effectVelocity.x, effectVelocity.y);
        debug::log("add v", velocity);
        // Before the throw, so that he no longer counts as standing when he gets the velocity.
        character->m_Motor2D->ForceNotGroundedState();
        m_Knockback.Throw(*character, velocity);
    }

    // The knockback outlasts the trigger event, so it is watched in each step, and freed when this
    // is disabled.
    void OnStep() override { m_Knockback.Watch(); }
    void OnDisabled() override { m_Knockback.Free(); }

private:
    Vector2 effectVelocity; // for who is on its right
    Knockback m_Knockback;
};
COMPONENT_FIELDS(ReboundObstacle) { FIELD(effectVelocity, "effectVelocity"); }

} // namespace game
