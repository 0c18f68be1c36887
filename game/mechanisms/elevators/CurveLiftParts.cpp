// What sits around a lift that a MovePlatformCurveMotor moves. Only content refers to these.
#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/message/Messages.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/lights/Light2D.h"
#include "engine/run/Clock.h"
#include "engine/run/Tween.h"
#include "engine/type/CallList.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/hero/Buffs.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioTool.h"
#include "game/levels/checkpoints/CharacterInitPosComp.h"
#include "game/mechanisms/elevators/Detectors.h"
#include "game/mechanisms/elevators/WeightObjEventTrigger.h"
#include "game/mechanisms/platforms/MovePlatformCurveMotor.h"

namespace game {

// One lamp of the row: it fades up to full, and back to how it began.
class ElevatorSencerLight final : public Component {
    COMPONENT(ElevatorSencerLight, Component)
public:
    void TurnOn() {
        // Either call may come first, so each makes sure that the tweens exist.
        CreateTweenrs();
        _spriteTweenr.Play();
        _lightTweenr.Play();
    }

    void TurnOff() {
        CreateTweenrs();
        _spriteTweenr.PlayBackward();
        _lightTweenr.PlayBackward();
    }

    void CreateTweenrs() {
        // The flag is set as it is read, so the first caller builds both tweens and later calls
        // return here. Building them again would take a half-faded lamp for the one it began with.
        if (std::exchange(m_HasTweens, true)) return;
        _spriteTweenr = Fade([this] { return lightSprite->GetColour().a; }, [this](float a) { SetAlpha(a); });
        _lightTweenr =
            Fade([this] { return light2D->Intensity(); }, [this](float i) { light2D->SetIntensity(i); });
    }

private:
    // Makes a tween from what get returns up to 1, in duration seconds. It is handed out paused,
    // so nothing moves until TurnOn or TurnOff plays it.
    Tween Fade(std::function<float()> get, std::function<void(float)> set) {
        const Tween fade = Tween::Value(*this, std::move(get), std::move(set), 1, duration).Keep();
        fade.Pause();
        return fade;
    }

    // Reads the colour afresh for every value of the fade and changes alpha alone, so the sprite
    // keeps its tint.
    void SetAlpha(float alpha) const {
        Colour colour = lightSprite->GetColour();
        colour.a = alpha;
        lightSprite->SetColour(colour);
    }

    Ref<SpriteRenderer> lightSprite;
    Ref<Light2D> light2D;
    float duration = 0.5f; // s
    Tween _spriteTweenr, _lightTweenr;
    bool m_HasTweens = false;
};
COMPONENT_FIELDS(ElevatorSencerLight) {
    FIELD(lightSprite, "lightSprite");
    FIELD(light2D, "light2D");
    FIELD(duration, "duration");
    CALL(TurnOn);
    CALL(TurnOff);
}

// Counts down to the lift's start on five lamps: two, the next two, then the last, which stays on.
class ElevatorSencerLigthCtr final : public Component {
    COMPONENT(ElevatorSencerLigthCtr, Component)
public:
    // A false cancels the countdown only before startDelay has passed. After that the sequence
    // runs to its end by itself. A second true while it counts does not start the time again.
    void EventHandler(bool isActive) {
        if (isActive)
            _hasTriggered = true;
        else if (_takedTime < startDelay)
            EndSequence();
    }

    void UnactiveAllLights() {
        for (const Ref<ElevatorSencerLight>& light : lightObjects) light->TurnOff();
    }
    void ResetStageFlags() { m_StagesDone = 0; }

    // ShowStage indexes lamps 0 to 4 without a check, so a shorter list has to be reported here.
    // Lamps beyond the fifth are never turned on.
    void CheckFields(ContentReader& reader) const {
        if (lightObjects.size() < kLamps) reader.Error("needs five lightObjects");
    }

protected:
    void OnStart() override {
        Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&ElevatorSencerLigthCtr::EventHandler>(*this));
    }

    void OnFrame() override {
        if (!_hasTriggered) return;
        _takedTime += Clock::FrameTime();
        const float r = _takedTime / startDelay;
        // With a startDelay of 3 the stages fall due just after 0.99 s, just after 1.98 s and at 3
        // s. The closing false stops the loop below once all three are shown. As it is a loop, a
        // long frame catches up: a jump from 0.5 s to 2.5 s shows stages 0 and 1 at once, in
        // order.
        const bool isDue[] = {r > 0.33f, r > 0.66f, _takedTime >= startDelay, false};
        while (isDue[m_StagesDone]) ShowStage(m_StagesDone++);
        // With the defaults the last lamp goes out after 10 s: 3 of countdown and 7 more.
        if (_takedTime > startDelay + duration) EndSequence();
    }

private:
    static constexpr size_t kLamps = 5;

    // Whole-number division pairs the lamps: 0 and 1 give stage 0, 2 and 3 give stage 1, and 4
    // gives stage 2. Each stage puts out the pair before it. At stage 0 that would be pair -1,
    // which no lamp has.
    void ShowStage(int stage) {
        for (int lamp = 0; lamp < int(kLamps); ++lamp) {
            if (lamp / 2 == stage) lightObjects[lamp]->TurnOn();
            if (lamp / 2 == stage - 1) lightObjects[lamp]->TurnOff();
        }
        Util::AudioTool::Instance().PlayLiftLightSound(Object(), stage);
    }

    // Serves both the cancelled countdown and the finished one. Time and stages go back to zero
    // together, so that the next trigger begins with the first pair.
    void EndSequence() {
        _hasTriggered = false;
        _takedTime = 0;
        UnactiveAllLights();
        ResetStageFlags();
    }

    std::vector<Ref<ElevatorSencerLight>> lightObjects;
    float startDelay = 3, duration = 7; // s until the last stage; of that
    bool _hasTriggered = false;
    float _takedTime = 0;
    int m_StagesDone = 0;
};
COMPONENT_FIELDS(ElevatorSencerLigthCtr) {
    FIELD(lightObjects, "lightObjects");
    FIELD(startDelay, "startDelay");
    FIELD(duration, "duration");
}

// Resets all of the lift together.
class MoveElevatorController final : public Component, public IResetable {
    COMPONENT(MoveElevatorController, Component)
public:
    void ResetState() override {
        // Only this reference may be empty; the motor and the lamp controller are used unchecked
        // and have to be set.
        if (characterInitPos) characterInitPos->ResetState();
        motor->ResetState();
        ligthCtr->UnactiveAllLights();
        // The avoider is looked up on the lamp controller's object, so the two have to sit
        // together. Its reset forgets its own pause, or it would later tell the freshly reset
        // motor to continue.
        ligthCtr->Get<CollisionAvoidComp>()->ResetState();
    }

private:
    Ref<CharacterInitPosComp> characterInitPos; // of a lift that can be pulled about
    Ref<MovePlatformCurveMotor> motor;
    Ref<ElevatorSencerLigthCtr> ligthCtr;
};
COMPONENT_FIELDS(MoveElevatorController) {
    FIELD(characterInitPos, "characterInitPos");
    FIELD(motor, "motor");
    FIELD(ligthCtr, "ligthCtr");
}

// While the lift is on top, bridges the gaps to the ledges that are near.
class ElevatorCompensationComp final : public Component {
    COMPONENT(ElevatorCompensationComp, Component)
public:
    void OnTop(bool isOnTop) {
        // Acts only when the state changes, so repeated messages cost no new ray casts. As
        // _isOnTop begins false, a first false does nothing, and the bridges have to be inactive
        // from the start.
        if (std::exchange(_isOnTop, isOnTop) != isOnTop) isOnTop ? Compensate() : ResetCollider();
    }

    // The ledges are looked for once, on arrival. A side without one keeps its bridge as it was,
    // which is inactive after ResetCollider.
    void Compensate() {
        if (HasLedge(-1)) leftCompensate->SetActive(true);
        if (HasLedge(1)) rightCompensate->SetActive(true);
    }

    void ResetCollider() {
        leftCompensate->SetActive(false);
        rightCompensate->SetActive(false);
    }

protected:
    void OnCreated() override {
        Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&ElevatorCompensationComp::OnTop>(*this));
    }

private:
    // The side is -1 for left and 1 for right, along the world's x axis. With the defaults the ray
    // starts 0.05 + 2.75 / 2 = 1.425 from the middle, just outside the deck, and ends at 1.925.
    bool HasLedge(float side) const {
        constexpr float kBesideDeck = 0.05f;
        const Vector2 outward(side, 0), middle(GetTransform().Position());
        return bool(Physics::RayCast(middle + outward * (kBesideDeck + originalBoxSizeX / 2), outward,
                                     compensateValue, detectLayerMask));
    }

    LayerMask detectLayerMask;
    float compensateValue = 0.5f, originalBoxSizeX = 2.75f; // how far it looks; the deck's width
    Ref<SceneObject> leftCompensate, rightCompensate;
    bool _isOnTop = false;
};
COMPONENT_FIELDS(ElevatorCompensationComp) {
    FIELD(detectLayerMask, "detectLayerMask");
    FIELD(compensateValue, "compensateValue");
    FIELD(originalBoxSizeX, "originalBoxSizeX");
    FIELD(leftCompensate, "leftCompensate");
    FIELD(rightCompensate, "rightCompensate");
}

// Makes its calls when anything comes into its trigger.
class ElevatorCollisionComp final : public Component {
    COMPONENT(ElevatorCollisionComp, Component)
protected:
    void OnTriggerEnter(Collider& other) override {
        Log::Note(fmt::format("Elevator collision on {} : {} : {}", other.Object().Name(), Object().Name(),
                              Clock::GameTime()));
        // Nothing is filtered here: each collider that enters makes the calls once more.
        onCollisionOnObtacles.Invoke();
    }

private:
    CallList onCollisionOnObtacles;
};
COMPONENT_FIELDS(ElevatorCollisionComp) { FIELD(onCollisionOnObtacles, "onCollisionOnObtacles"); }

// Without gravity it strengthens its riders' jumps and throws them off, each once in its part of the ride.
class ElevatorObjLauncher final : public Component {
    COMPONENT(ElevatorObjLauncher, Component)
protected:
    // The two windows are tested separately and may overlap. If both fall due in one step, the
    // buff is given before the launch.
    void OnStep() override {
        if (!movePlatformCurveMotor) return;
        if (IsDue(addJumpBuffProgressPercent, _hasAddBuff)) Boost();
        if (IsDue(launchProgressPercent, _hasLaunched)) Launch();
    }

private:
    // True once for each pass through the window, whose two ends belong to it. With a window from
    // 20 to 40, a step at 20 fires, those up to 40 do not, and one at 41 clears isDone for the
    // next pass.
    bool IsDue(Vector2 window, bool& isDone) const {
        const float progress = movePlatformCurveMotor->GetProgressPercent();
        if (progress < window.x || progress > window.y) return isDone = false;
        // Gravity is tested first, so isDone stays false while there is any. If gravity goes off
        // halfway through the window, the effect still comes.
        return Util::GlobalData().GravityPercent() <= 0 && !std::exchange(isDone, true);
    }

    void Boost() const {
        debug::log("add buff");
        // Only those on the trigger at this moment get a buff; who steps on later in the same
        // window gets none.
        for (const Ref<CharacterController>& rider :
             weightTrigger->GetCharacters()) // a buff counts its own time
            rider->Data->AddBuff(std::make_shared<JumpForceBuff>(buffForce, buffDuration));
    }

    // The push follows the launcher's own up axis, so a tilted one throws at a slant. It is added
    // once, not in every step.
    void Launch() const {
        const Vector2 velocity = Vector2(GetTransform().Up()) * launcherSpeed;
        for (const Ref<CharacterController>& rider : weightTrigger->GetCharacters())
            rider->AddExternalVelocity(velocity);
    }

    float launcherSpeed = 0;
    Vector2 launchProgressPercent, addJumpBuffProgressPercent; // from, to
    Ref<MovePlatformCurveMotor> movePlatformCurveMotor;
    Ref<WeightObjEventTrigger> weightTrigger;
    float buffForce = 5, buffDuration = 0.5f;
    bool _hasLaunched = false, _hasAddBuff = false;
};
COMPONENT_FIELDS(ElevatorObjLauncher) {
    FIELD(launcherSpeed, "launcherSpeed");
    FIELD(launchProgressPercent, "launchProgressPercent");
    FIELD(movePlatformCurveMotor, "movePlatformCurveMotor");
    FIELD(weightTrigger, "weightTrigger");
    FIELD(addJumpBuffProgressPercent, "addJumpBuffProgressPercent");
    FIELD(buffForce, "buffForce");
    FIELD(buffDuration, "buffDuration");
}

} // namespace game
