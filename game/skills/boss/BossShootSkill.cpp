#include "game/skills/boss/BossShootSkill.h"

#include "engine/animation/BoneIk.h"
#include "engine/base/Log.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/picture/scenery/ParticleSystem.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/ai/AIUtil.h"
#include "game/ai/enemies/BossLandAIController.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/objects/ObjectTool.h"
#include "game/foundation/playback/AnimationRelays.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/items/DestructableObj.h"

namespace game {

constexpr float kWindUpTime = 1, kReadyPause = 0.1f, kSettleRealTime = 0.5f, kBeamFadeTime = 1; // s
constexpr float kAimWeight = 0.8f;
constexpr float kBeamRadius = 0.5f, kSparksWidth = 0.2f, kBeamFeltWithin = 15;

COMPONENT_FIELDS(BossShootSkill) {
    FIELD(shootPos, "shootPos");
    FIELD(shootRenderStartPos, "shootRenderStartPos");
    FIELD(weaponRange, "weaponRange");
    FIELD(detectLayerMask, "detectLayerMask");
    FIELD(laserFlashEffect, "laserFlashEffect");
    FIELD(laserHitEffect, "laserHitEffect");
    FIELD(preShootEffect, "preShootEffect");
    FIELD(laserDisplayUpdateInterval, "laserDisplayUpdateInterval");
    FIELD(animationEvents, "animationEvents");
    FIELD(laserWidths, "laserWidths");
    FIELD(laserRenderers, "laserRenderers");
}

void BossShootSkill::InitModule(CharacterController& character) {
    EnemySkill::InitModule(character);
    _bossController = m_Character.As<BossLandAIController>();
    laserWidths.resize(laserRenderers.size());
    EnableLineRenderers(false);
    animationEvents->AddMonitorEvent("attack_ready_finish",
                                     Bind<&BossShootSkill::OnAttackReadyFinish>(*this));
}

void BossShootSkill::InitSkill() {
    EnemySkill::InitSkill();
    m_Fade.Stop();
    PutOut();
    SetLineRenderersPos(0, {});
    SetLineRenderersPos(1, {});
}

void BossShootSkill::OnDisabled() {
    EnemySkill::OnDisabled();
    m_Fade.Stop();
    Silence();
}

// Winding up

void BossShootSkill::FixDirShoot(float shootPosRotation, bool isTriggered) {
    if (!Accept(nullptr)) return;
    Prepare(shootPosRotation, isTriggered);
    Perform(ShootFixed());
}

void BossShootSkill::RotateDirShoot(float from, float to, float duration, float waitTime,
                                    bool isTriggerDestruct, Callback<void()> callback) {
    if (!Accept([callback](bool) { callback(); })) return;
    Prepare(from, isTriggerDestruct);
    Perform(ShootSweeping(from, to, duration, waitTime));
}

void BossShootSkill::Prepare(float rotation, bool isTriggerDestroy) {
    StopFade();
    _isTriggerDestroy = isTriggerDestroy;
    _attackReadyAnimaFinish = false;
    shootPos->SetLocalEulerAngles({0, 0, rotation});
    preShootEffect->GetTransform().SetPosition(shootRenderStartPos->Position());
    preShootEffect->SetActive(true);
}

Routine BossShootSkill::ShootFixed() {
    _bossController->Show(AnimaStateId::AttackReady_G);
    co_await AwaitReady();
    AimHead(kAimWeight);
    Fire();
    co_await RealSeconds(kSettleRealTime);
    _startRotate = false;
    Answer(true);
}

Routine BossShootSkill::ShootSweeping(float from, float to, float duration, float waitTime) {
    debug::log("Start Shoot");
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::bossPreLaser);
    for (float time = 0; time < kWindUpTime; time += Character().StepTime()) {
        _bossController->Show(AnimaStateId::AttackReady_G);
        AimHead(kAimWeight * time / kWindUpTime);
        preShootEffect->GetTransform().SetPosition(shootRenderStartPos->Position());
        co_await NextStep();
    }
    co_await AwaitReady();
    debug::log("Start Shoot ReadyFinish");
    Fire();
    for (float time = 0; time < duration;) {
        time += Character().StepTime();
        shootPos->SetLocalRotation(
            Lerp(Quaternion::Euler(0, 0, from), Quaternion::Euler(0, 0, to), time / duration));
        co_await NextStep();
    }
    _startRotate = false;
    for (float time = 0; time < waitTime; time += Character().StepTime()) co_await NextStep();
    StopShoot();
    Answer(true);
}

Routine BossShootSkill::AwaitReady() {
    while (!_attackReadyAnimaFinish) {
        preShootEffect->GetTransform().SetPosition(shootRenderStartPos->Position());
        co_await NextStep();
    }
    _bossController->Show(AnimaStateId::Attacking_G);
    PlayHitSound(true);
    co_await Seconds(kReadyPause);
}

void BossShootSkill::AimHead(float weight) {
    _bossController->StopGaze();
    BoneIk& aim = *_bossController->headIk;
    aim.SetEnabled(true);
    aim.SetWeight(weight);
    aim.GetTransform().SetLocalPosition({});
}

void BossShootSkill::Fire() {
    m_Fade.Stop(); // of a stop in the wind-up
    _isShootng = _startRotate = true;
    _updateIntevalTime = laserDisplayUpdateInterval;
}

// The beam

void BossShootSkill::Updata(float dt) {
    if (!_isShootng) return;
    SetLineWidths(1);
    EnableLineRenderers(true);
    if (_startRotate || _updateIntevalTime >= laserDisplayUpdateInterval) {
        _pos1 = shootRenderStartPos->Position();
        _updateIntevalTime = 0;
    } else {
        _updateIntevalTime += dt;
    }
    DrawStart();
    laserFlashEffect->SetActive(true);
    _pos2 = shootPos->Position() + shootPos->Up() * weaponRange;
    _bossController->headIk->GetTransform().SetPosition(_pos2);

    const CastHit hit = Physics::CircleCast(Vector2(shootPos->Position()), kBeamRadius,
                                            Vector2(shootPos->Up()), weaponRange, detectLayerMask);
    if (hit) _pos2 = hit.point;
    SetLineRenderersPos(1, _pos2);
    laserHitEffect->GetTransform().SetPosition(_pos2);
    laserHitEffect->GetTransform().SetLocalScale(Vector3::One);
    laserHitEffect->SetActive(bool(hit));
    if (hit) Strike(hit);
}

void BossShootSkill::DrawStart() {
    SetLineRenderersPos(0, _pos1);
    laserFlashEffect->GetTransform().SetPosition(_pos1);
}

void BossShootSkill::Strike(const CastHit& hit) {
    Vibration(hit.point);
    if (Util::ExtendTool::IsPlayer(*hit.collider)) {
        Log::Note("Dead");
        if (const auto hero = hit.collider->GetAbove<ZephrinCharacterController>())
            hero->Die(DieType::Punctured);
        return StopShoot();
    }
    if (!_isTriggerDestroy || hit.collider->Object().Tag() != "Attackable") return;
    if (const auto thing = hit.object->Get<DestructableObj>()) thing->Destruct(hit.point);
}

void BossShootSkill::Vibration(Vector3 hitPos) const {
    const Ref<ZephrinCharacterController> hero = AIUtil::FindHero();
    if (!hero) return;
    GameLogicFuncs::SetJoyStickVibration(
        std::max(0.0f, 1 - std::abs(hitPos.x - hero->Position().x) / kBeamFeltWithin));
}

// Stopping

void BossShootSkill::StopShoot() {
    debug::log("StopShoot");
    _isShootng = false;
    if (m_Fade.IsDone()) m_Fade = StartRoutine(Fade());
}

Routine BossShootSkill::Fade() {
    ScatterSparks();
    for (float time = 0; time < kBeamFadeTime;) {
        time += Clock::FrameTime();
        const float left = std::max(0.0f, 1 - time / kBeamFadeTime);
        _pos1 = shootRenderStartPos->Position();
        DrawStart();
        SetLineWidths(left);
        laserHitEffect->GetTransform().SetLocalScale(Vector3::One * left);
        co_await NextFrame();
    }
    PutOut();
}

// The template destroys itself once it is stopped and its last spark has gone.
void BossShootSkill::ScatterSparks() {
    if (_laserSparks) _laserSparks->Stop();
    SceneObject& sparks =
        Instantiate(*Resources::Load<Template>("Templates/Effect/BossLaserSparks"), (_pos1 + _pos2) / 2);
    sparks.GetTransform().SetRight(_pos2 - _pos1);
    _laserSparks = sparks.Get<ParticleSystem>();
    _laserSparks->SetShapeScale({Distance(_pos1, _pos2), kSparksWidth, kSparksWidth});
    _laserSparks->Play();
}

void BossShootSkill::StopFade() {
    if (m_Fade.IsDone()) return;
    m_Fade.Stop();
    PutOut();
}

void BossShootSkill::PutOut() {
    Silence();
    EnableLineRenderers(false);
    if (_bossController->Shows(AnimaStateId::AttackReady_G) ||
        _bossController->Shows(AnimaStateId::Attacking_G))
        _bossController->Show(AnimaStateId::Idle); // else a state has taken over meanwhile
    _bossController->StopGaze();
    _bossController->headIk->SetWeight(0);
    shootPos->SetLocalRotation({});
    for (const Ref<SceneObject>& effect : {laserFlashEffect, laserHitEffect, preShootEffect})
        effect->SetActive(false);
}

// All that would outlast the boss.
void BossShootSkill::Silence() {
    _isShootng = false;
    if (const Ref<ParticleSystem> sparks = std::exchange(_laserSparks, nullptr)) sparks->Stop();
    if (_isPlayingHitSound) GameLogicFuncs::SetJoyStickVibration(0);
    PlayHitSound(false);
}

void BossShootSkill::PlayHitSound(bool isPlay) {
    if (std::exchange(_isPlayingHitSound, isPlay) == isPlay) return;
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::bossLasering, isPlay);
}

// Its lines

void BossShootSkill::EnableLineRenderers(bool isEnable) {
    for (const Ref<LineRenderer>& line : laserRenderers) line->SetEnabled(isEnable);
}

void BossShootSkill::SetLineRenderersPos(int posIndex, Vector3 pos) {
    for (const Ref<LineRenderer>& line : laserRenderers) line->SetPoint(posIndex, pos);
}

void BossShootSkill::SetLineWidths(float part) {
    for (size_t i = 0; i < laserRenderers.size(); ++i) {
        laserRenderers[i]->SetStartWidth(laserWidths[i] * part);
        laserRenderers[i]->SetEndWidth(laserWidths[i] * part);
    }
}

} // namespace game
