/*
 * Plays one roar as a timed routine: the wind-up, the wave, its travel, the strike and the echo,
 * with the answer 1.6 s after the start. Whether the robot can be attacked is asked twice, before
 * the roar and again when the wave arrives, so he can still get away in between. While the skill
 * is busy, each frame turns the owner towards the target.
 */
#include "game/skills/attacks/UltrasonicWeaponSkill.h"

#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/ai/AIBlackBoard.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/interactives/areas/HideZone.h"

namespace game {

constexpr float kRoarTime = 1, kWaveTravelTime = 0.3f, kWaveEchoTime = 0.3f; // s

COMPONENT_FIELDS(UltrasonicWeaponSkill) {
    FIELD(sonicPos, "sonicPos");
    FIELD(maxRange, "maxRange");
    FIELD(waveEffect, "waveEffect");
}

void UltrasonicWeaponSkill::UseWeapon(Ref<SceneObject> target, bool isForce, Done callback) {
    const auto robot = target ? target->Get<ZephrinCharacterController>() : nullptr;
    // A refusal is answered at once with false, before anything is held or shown. An unforced shot
    // without a robot as its target ends here too.
    if (!isForce && !(robot && robot->beAttackable())) return callback(false);
    if (Accept(std::move(callback), target)) Perform(Roar(isForce));
}

void UltrasonicWeaponSkill::OnFrame() {
    EnemySkill::OnFrame();
    if (IsBusy()) Motor().Look(Target().GetTransform().Position().x >= GetTransform().Position().x);
}

Routine UltrasonicWeaponSkill::Roar(bool isForce) {
    Hold(Locked::State);
    Animat().SetAnimatorState(AnimaStateId::Roar);
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::dizePreRoar);
    Character().SetAttackable(false);
    co_await Seconds(kRoarTime);
    SendWave();
    co_await Seconds(kWaveTravelTime);
    const bool hasKilled = Strike(isForce);
    co_await Seconds(kWaveEchoTime);
    Answer(hasKilled);
}

void UltrasonicWeaponSkill::SendWave() const {
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::dizeRoar);
    waveEffect->GetTransform().SetPosition(sonicPos->Position());
    waveEffect->SetActive(true);
    InitEffects = false;
    GameCameraManager::Instance().Shake(0);
    // The cover breaks as the wave leaves, 0.3 s before Strike measures how far away he is.
    if (const Ref<HideZone> cover = AIBlackBoard::PlayerHideZone) cover->Destruction();
}

bool UltrasonicWeaponSkill::Strike(bool isForce) const {
    const auto robot = HasTarget() ? Target().Get<ZephrinCharacterController>() : nullptr;
    if (!robot || !(isForce || robot->beAttackable())) return false;
    // Flat distance, compared as squares. With a maxRange of 10, a robot 9.9 away gives 98.01
    // against 100 and dies, while one at exactly 10 is spared.
    if (Vector2(robot->Position() - GetTransform().Position()).LengthSquared() >= maxRange * maxRange)
        return false;
    robot->Die(DieType::Ultrasonic);
    return true;
}

void UltrasonicWeaponSkill::CleanUp() {
    if (waveEffect) waveEffect->SetActive(false);
}

} // namespace game
