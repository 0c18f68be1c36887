/*
 * Runs gusts of wind over a zone. An arrival leads through WindStart, StartGust, TryStartWind and
 * DoStart to Blow, after which OnStep samples the curves and hands the speed to listeners,
 * windmills, the character's effect and the carrier. WindTrigger overrides parts of this path to
 * vary the gusts and to bring them back from the other side. _windStarted says that it blows now,
 * and _windStopped that WindStop has already done its work. WindStop leaves the character held,
 * while DirectStop also forgets him and drops what is pending.
 */
#include "game/mechanisms/environment/WindArea.h"

#include "engine/base/Random.h"
#include "engine/message/Messages.h"
#include "engine/resource/Template.h"
#include "engine/type/Fields.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/hero/ZephEnvEffect.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/maths/MathTool.h"
#include "game/foundation/time/SlowMotion.h"
#include "game/frame/GlobalData.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/resources/ResourceManager.h"
#include "game/interactives/areas/EffectArea.h"
#include "game/mechanisms/environment/WindVfx.h"
#include "game/mechanisms/environment/Windmill.h"
#include "game/mechanisms/platforms/MovePlatformSpeedMotor.h"

namespace game {

constexpr float kGustDelay = 0.5f; // s from his coming to the gust, and from his going to its end
constexpr float kCalm = 0.001f;    // a curve below this is no wind
constexpr float kGrowthDelay = 2;  // s after a reset
constexpr float kGrownScale = 30;
constexpr char kWindVisual[] = "Blueprints/Effect/Wind";

static void TellOfWind(WindPhase phase, float velocity = 0) {
    Messages::Send("MSG_WIND_AREA", int(phase), velocity);
}

COMPONENT_FIELDS(WindArea) {
    FIELD(windDir, "windDir");
    FIELD(windSpeed, "windSpeed");
    FIELD(airWindSpeed, "airWindSpeed");
    FIELD(duration, "duration");
    FIELD(windCurve, "windCurve");
    FIELD(airWindCurve, "airWindCurve");
    FIELD(isLoop, "isLoop");
    FIELD(isLong, "isLong");
    FIELD(wind, "wind");
    FIELD(windmills, "windmills");
    CALL(DirectStop);
}

void WindArea::GetSpecialComp() { Messages::Add("MSG_MASK_SHOWN", Bind<&WindArea::DirectStop>(*this)); }

// Coming and going

void WindArea::OnTriggerEnter(Collider& other) {
    if (Util::GlobalData().ShowingMask) return OnTriggerStay(other); // perhaps its last step
    if (const auto character = OwnerOn<CharacterController>(LayerMgr::Detect(), other)) {
        m_Unseen = nullptr;
        // He was held as a rider and has now come in himself, so getting off no longer releases
        // him.
        if (character == _character) m_IsHeldAboard = false;
        // LetGo also clears _character, so the lines below hold him anew and start a fresh gust.
        if (m_Stop.IsPending()) LetGo(); // he is back before the last gust has ended
        if (_character) return;
        Hold(character);
        return WindStart();
    }
    const auto motor = OwnerOn<MovePlatformSpeedMotor>(LayerMgr::SceneObject(), other);
    if (!motor || _speedMotor) return;
    _speedMotor = motor;
    const Ref<CharacterController> player = Player();
    // A rider is held along with his carrier, before his own collider has touched the zone.
    if (!_character && player && motor->IsAboard(*player)) {
        Hold(player);
        m_IsHeldAboard = true;
    }
    WindStart();
}

// Who is in the zone before the picture is clear, as after a death in it or close by, comes in then.
void WindArea::OnTriggerStay(Collider& other) {
    if (!Util::GlobalData().ShowingMask) {
        // For a character, OnTriggerEnter clears m_Unseen, so this late arrival happens once.
        if (m_Unseen == &other) OnTriggerEnter(other);
    } else if (OwnerOn<CharacterController>(LayerMgr::Detect(), other)) {
        m_Unseen = other;
    }
}

void WindArea::OnTriggerExit(Collider& other) {
    if (_windStopped) return;
    if (OwnerOn<MovePlatformSpeedMotor>(LayerMgr::SceneObject(), other)) return ReleaseMotor();
    if (!OwnerOn<CharacterController>(LayerMgr::Detect(), other) || !_character || m_Stop.IsPending()) return;
    // The visual sweeps out at once, while the wind itself lasts until LetGo, kGustDelay later.
    if (wind) wind->DoStop();
    m_Stop.Start(kGustDelay, Bind<&WindArea::LetGo>(*this));
}

void WindArea::LetGo() {
    m_Stop.Cancel();
    // Must come before Hold, since CalmDown needs the character and his effect to tell them that
    // the wind is over.
    WindStop();
    Hold(nullptr);
}

// Who stays behind when the carrier goes into the wind is out of it.
void WindArea::ReleaseWhoGotOff() {
    // Without a carrier nobody can be aboard, so a rider is also released in the step after
    // ReleaseMotor.
    if (!m_IsHeldAboard || !_character || (_speedMotor && _speedMotor->IsAboard(*_character))) return;
    CalmDown();
    Hold(nullptr);
}

void WindArea::CalmDown() const {
    if (_zephEnvEffect) _zephEnvEffect->OutWindArea();
    if (_character) _character->SetEnvironment(Environment::Wind, false);
}

void WindArea::Hold(const Ref<CharacterController>& character) {
    // Hold only swaps the references; whoever calls it calms the former character first if the
    // wind is still on him.
    m_IsHeldAboard = false;
    _character = character;
    _zephEnvEffect = nullptr;
    if (character && character->m_AbilityManager)
        _zephEnvEffect = character->m_AbilityManager->Find(AbilityType::EnviromentEffect).As<ZephEnvEffect>();
}

void WindArea::ReleaseMotor() {
    // Cleared first, so that a second call does not send the stop again.
    const Ref<MovePlatformSpeedMotor> motor = std::exchange(_speedMotor, nullptr);
    if (motor) motor->SetWindAreaInfo(false, 0, 0);
    if (motor.WasSet()) TellOfWind(kWindStops);
}

// A gust

void WindArea::WindStart() {
    // TryStartWind sets _triggered, so with TriggerOnce later arrivals start nothing.
    if (!TriggerOnce || !_triggered) StartGust();
}

void WindArea::StartGust() {
    // One who is dying gets no wind, but the gust starts all the same.
    if (_character && !(_character->m_StateManager && _character->m_StateManager->IsIn(StateType::Die))) {
        _character->SetEnvironment(Environment::Wind, true);
        if (_zephEnvEffect) _zephEnvEffect->EnterWindArea();
    }
    if (_speedMotor) TellOfWind(kWindStarts);
    TryStartWind();
}

void WindArea::TryStartWind() {
    _windStopped = false;
    _windTime = 0;
    _triggered = true;
    DoStart();
    ShowVisual(); // of a gust that has begun, or one that comes at once would show none
    PlayGale(true);
}

void WindArea::ShowVisual() {
    if (wind) return wind->DoShow(windDir, duration);
    const auto show = [this](Ref<Template> visual) {
        // The picture may arrive late: by then another load may have made one, or the gust may be
        // over, in which case it is made but not shown.
        if (!visual || wind) return;
        wind = Instantiate(*visual, &Object()).Get<WindVfx>();
        wind->GetTransform().SetLocalPosition(_centerPos);
        if (_windStarted || m_Start.IsPending()) wind->DoShow(windDir, duration);
    };
    ResourceManager::Instance().Load(kWindVisual, {*this, show});
}

void WindArea::PlayGale(bool isPlay) {
    const Ref<CharacterController> player = Player();
    // The object is kept so that the stop goes to the same one that plays the sound, even if the
    // player has changed since.
    if (isPlay && player) m_Hearer = player->Object();
    using Sound = Util::ObjectAudioType;
    if (m_Hearer)
        Util::AudioTool::Instance().PostSound(m_Hearer, isLong ? Sound::galeLong : Sound::gale, isPlay);
    if (!isPlay) m_Hearer = nullptr;
}

void WindArea::DoStart() { m_Start.Start(kGustDelay, Bind<&WindArea::Blow>(*this)); }

void WindArea::Blow() {
    _windTime = 0;
    _windStarted = true;
}

void WindArea::OnStep() {
    ReleaseWhoGotOff();
    if (!_windStarted) return;
    _windTime += SlowedStepTime();
    // 2.5 s into a gust of 10 s gives 0.25. Without a positive duration it is 1, and the gust ends
    // in its first step.
    const float progress = duration > 0 ? _windTime / duration : 1;
    const auto strength = [&](const Curve& curve) {
        return Util::MathTool::toRemoveAccuracy(curve.At(progress), kCalm);
    };
    // Where the curve is 0.5, a windSpeed of 10 gives 5.
    _curWindSpeed = strength(windCurve) * windSpeed;

    WindSpeedAction.Call(_curWindSpeed);
    // The mills get the full windSpeed, not the curve's share of it.
    for (const Ref<Windmill>& windmill : windmills)
        if (windmill) windmill->OnAddSpeed(windSpeed);
    if (_zephEnvEffect)
        _zephEnvEffect->SetWindAreaInfo(true, _curWindSpeed, strength(airWindCurve) * airWindSpeed, windDir);
    if (_speedMotor) {
        _speedMotor->SetWindAreaInfo(true, _curWindSpeed, windDir);
        TellOfWind(kWindBlows, windSpeed * float(windDir));
    }
    // Last, as ending the gust calms the character and lets go of the carrier, which must not be
    // given wind after that.
    if (progress >= 1) StopAction();
}

// Its end

void WindArea::WindStop() {
    // _character is kept, so that the next round of a WindTrigger can blow on him again.
    if (std::exchange(_windStopped, true)) return;
    _windStarted = false;
    m_Start.Cancel(); // or it would blow on with nothing to stop it
    CalmDown();
    ReleaseMotor();
}

void WindArea::DirectStop() {
    // CalmDown, which WindStop calls, would otherwise turn to a character whose object is gone.
    if (_character && _character->Object().IsDestroyed()) Hold(nullptr);
    WindStop();
    // Makes the area ready again, so that OnTriggerExit and a later WindStop do their work.
    _windStopped = false;
    Hold(nullptr);
    _speedMotor = nullptr;
    if (wind) wind->DoStop();
    m_Stop.Cancel();
}

void WindArea::ResetState() {
    SimpleTriggerBase::ResetState();
    DirectStop();
    PlayGale(false);
    // DirectStop has only begun the sweep out; this hides the visual at once, unless its normal
    // run was already sweeping out.
    if (wind) wind->StopAct();
}

void WindArea::OnDisabled() {
    DirectStop();
    PlayGale(false);
}

// Gusts that vary

RECORD_FIELDS(RandomRange) {
    FIELD(useRandom, "useRandom");
    FIELD(min, "min");
    FIELD(max, "max");
    FIELD(defaultValue, "defaultValue");
}

float RandomRange::Draw() const { return useRandom ? Random::Float(min, max) : defaultValue; }

COMPONENT_FIELDS(WindTrigger) {
    FIELD(CenterPoint, "CenterPoint");
    FIELD(speedRange, "speedRange");
    FIELD(durationRange, "durationRange");
    FIELD(waitRange, "waitRange");
    FIELD(airSpeedMultiplier, "airSpeedMultiplier");
    FIELD(specialReset, "specialReset");
}

void WindTrigger::GetSpecialComp() {
    WindArea::GetSpecialComp();
    // NextRound turns windDir round, so the reset needs the first value.
    initWindDir = windDir;
    if (CenterPoint) _centerPos = CenterPoint->LocalPosition();
}

void WindTrigger::WindStart() {
    srTP.Cancel(); // it has found him
    if (specialReset) GetTransform().SetLocalScale(Vector3::One);
    // Goes past the TriggerOnce test of the base, which would hold back every round after the
    // first.
    StartGust();
}

void WindTrigger::TryStartWind() {
    // Drawn before the base runs, because it hands the duration to the visual. A speed of 12 with
    // a multiplier of 0.5 gives 6 in the air.
    windSpeed = speedRange.Draw();
    airWindSpeed = windSpeed * airSpeedMultiplier;
    duration = durationRange.Draw();
    WindArea::TryStartWind();
}

// Wind to the left blows at once; wind to the right waits kGustDelay.
void WindTrigger::DoStart() { windDir < 0 ? Blow() : WindArea::DoStart(); }

void WindTrigger::StopAction() {
    WindStop();
    if (isLoop) NextRound();
}

void WindTrigger::NextRound() {
    windDir = -windDir;
    // WindStart leads back to StopAction when the next gust is over, and so the rounds go on until
    // DirectStop cancels the wait.
    waitTP.Start(waitRange.Draw(), Bind<&WindTrigger::WindStart>(*this));
}

void WindTrigger::DirectStop() {
    waitTP.Cancel();
    WindArea::DirectStop();
}

void WindTrigger::ResetState() {
    WindArea::ResetState();
    // Comes after the base's reset. With specialReset the first gust blows against the direction
    // that was set.
    windDir = specialReset ? -initWindDir : initWindDir;
    if (specialReset)
        srTP.Start(kGrowthDelay,
                   {*this, [this] { GetTransform().SetLocalScale(Vector3::One * kGrownScale); }});
}

// Ends a gust when the player comes in.
class WindStop final : public SimpleTriggerBase {
    COMPONENT(WindStop, SimpleTriggerBase)
protected:
    void EnterTriggerAct(Collider&) override {
        // The call is virtual, so a looping WindTrigger also drops its next round.
        if (windArea) windArea->DirectStop();
    }

private:
    Ref<WindArea> windArea;
};
COMPONENT_FIELDS(WindStop) { FIELD(windArea, "windArea"); }

} // namespace game
