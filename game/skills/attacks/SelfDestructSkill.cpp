/*
 * Counts down to an explosion and then answers. StartDestruct starts the routine, which plays the
 * warning sound, brings up the glow and ends in Explode; m_IsCounting tells CleanUp whether that
 * sound still has to be stopped. Without a BallAIModelController the sounds and the timing stay
 * the same and only the visuals are left out.
 */
#include "game/skills/attacks/SelfDestructSkill.h"

#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/ai/enemies/BallAIModelController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/states/StateManager.h"
#include "game/frame/audio/AudioTool.h"
#include "game/states/ball/BallAiStates.h"

namespace game {

COMPONENT_FIELDS(SelfDestructSkill) {
    FIELD(preWarningTime, "preWarningTime");
    FIELD(startWarnigTime, "startWarnigTime");
}

void SelfDestructSkill::GetModule() {
    EnemySkill::GetModule();
    _aiModel = Character().m_ModelController.As<BallAIModelController>();
}

void SelfDestructSkill::StartDestruct(Callback<void()> callback) {
    if (const auto death = States().CurState.As<BallAiDieState>()) death->StopSparkSound();
    _callback = std::move(callback);
    // The lambda looks up _callback when the answer comes, not now, so a callback replaced during
    // the count is the one that gets called.
    if (IsBusy() || !Accept([this](bool) { std::exchange(_callback, nullptr)(); })) return;
    Animat().SetAnimatorState(AnimaStateId::SelfDestruct);
    Perform(CountDown());
}

Routine SelfDestructSkill::CountDown() {
    m_IsCounting = true;
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::BallLastAttack);
    if (_aiModel) {
        _aiModel->HideArms();
        _aiModel->ShowPreWaringObj(true);
    }
    for (float t = 0; t < preWarningTime;) {
        t += Clock::FrameTime();
        // With the default times, the glow is at 0.5 after 2.75 s and full at 3 s.
        if (_aiModel) _aiModel->SetPreWarningEffectFade(InverseLerp(startWarnigTime, preWarningTime, t));
        co_await NextFrame();
    }
    Explode();
    Answer(true);
}

void SelfDestructSkill::Explode() {
    // Cleared before the answer, so that CleanUp stops the warning sound only for a count that was
    // broken off.
    m_IsCounting = false;
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::ballExplode);
    if (!_aiModel) return;
    _aiModel->ShowPreWaringObj(false);
    _aiModel->brokenAppearance->SetActive(false);
    _aiModel->ShowExplodeEffect(true);
    _aiModel->HideBody();
}

void SelfDestructSkill::CleanUp() {
    if (std::exchange(m_IsCounting, false))
        Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::BallLastAttack, false);
}

} // namespace game
