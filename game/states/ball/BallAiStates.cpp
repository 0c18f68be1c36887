/*
 * Turns a ball enemy's eye, switches its hovering and lights, and posts its sounds, through two
 * controllers looked up from the character at each use. Idling alternates between turning the eye
 * at a steady speed and resting for a random time. Flying takes hovering away on entry and gives
 * it back at the end. Death puts on the broken look at once and adds a spark sound later, which
 * the end of the state stops.
 */
#include "game/states/ball/BallAiStates.h"

#include "engine/base/Random.h"
#include "engine/type/Fields.h"
#include "game/ai/enemies/BallAIController.h"
#include "game/ai/enemies/BallAIModelController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

using Util::AiAudioType;
using Util::AudioTool;

constexpr float kSparkDelay = 2; // s

static BallAIController& BallOf(const State& state) { return *state.m_Character.As<BallAIController>(); }
static BallAIModelController& BallModelOf(const State& state) {
    return *state.Character().m_ModelController.As<BallAIModelController>();
}

COMPONENT_FIELDS(BallAiCatchState) {}
COMPONENT_FIELDS(BallAiDisappearState) {}

// Idle

COMPONENT_FIELDS(BallAiIdleState) {
    FIELD(rotateSpeed, "rotateSpeed");
    FIELD(rotateRangeMax, "rotateRangeMax");
    FIELD(rotateRangeMin, "rotateRangeMin");
    FIELD(waitRange, "waitRange");
}

void BallAiIdleState::StartState() {
    // Starting from the eye's present angle keeps it from jumping when the state begins.
    _r = BallModelOf(*this).eye->GetTransform().LocalEulerAngles().z;
    _t = _waitTime = 0;
    rState = RotateState::Rotate;
    _rotateDir = -1;
    AudioTool::Instance().PostSound(Object(), AiAudioType::ballNoise);
}

void BallAiIdleState::Updata(float dt) {
    // During a gaze neither _r nor the rest advances, so both go on afterwards from where they
    // stood.
    if (BallOf(*this).eyeIsGaze) return;
    if (rState == RotateState::Rotate) return Sweep(dt);
    if (_waitTime > _t)
        _t += dt;
    else
        rState = RotateState::Rotate;
}

void BallAiIdleState::Sweep(float dt) {
    // The limit is tested before the step, so the last step may pass it: at 10 degrees a second
    // and a dt of 0.1, 186.5 becomes 185.5, and the next call begins the rest.
    if (_rotateDir < 1 ? _r > rotateRangeMin : _r < rotateRangeMax) {
        _r += float(_rotateDir) * rotateSpeed * dt;
        return BallModelOf(*this).eye->GetTransform().SetLocalEulerAngles({0, 0, _r});
    }
    rState = RotateState::Wait;
    _waitTime = Random::Float(0, waitRange);
    _t = 0;
    _rotateDir = -_rotateDir;
}

void BallAiIdleState::EndState() { AudioTool::Instance().PostSound(Object(), AiAudioType::ballNoise, false); }

// Flying

COMPONENT_FIELDS(BallAiFlyState) {}

void BallAiFlyState::SetFlying(bool isFlying) const {
    BallOf(*this).needHover = !isFlying;
    AudioTool::Instance().PostSound(Object(), AiAudioType::ballFly, isFlying);
}

// Dead

COMPONENT_FIELDS(BallAiDieState) {}

void BallAiDieState::StartState() {
    BallModelOf(*this).SetLightsEnable(false);
    Animat().SetAnimatorState(AnimaStateId::Die);
    AudioTool::Instance().PostSound(Object(), AiAudioType::ballDead);
    BallModelOf(*this).ShowBrokenAppreance();
    _takeTime = 0;
    _playingSparkSound = false;
}

void BallAiDieState::Updata(float dt) {
    // && comes first, so the flag is not set before the delay is over; the exchange then lets the
    // sound start once.
    if ((_takeTime += dt) >= kSparkDelay && !std::exchange(_playingSparkSound, true))
        AudioTool::Instance().PostSound(Model().Object(), AiAudioType::ballSpark);
}

void BallAiDieState::StopSparkSound() {
    // The flag stays set on purpose: Updata takes it for a sound already begun. StartState clears
    // it.
    if (std::exchange(_playingSparkSound, true))
        AudioTool::Instance().PostSound(Model().Object(), AiAudioType::ballSpark, false);
}

} // namespace game
