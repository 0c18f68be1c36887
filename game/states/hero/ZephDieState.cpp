/*
 * Plays the death of the hero, or of his hostile copy, and brings the hero back. StartState marks
 * him dead, and Collapse ends what he was doing and chooses his locks; then one routine, held in
 * m_Death, shows the death according to dieType. For the hero it goes on behind the mask: he is
 * put at the checkpoint, the objects there are reset, and Over lifts the mask. The copy's routine
 * ends after the show. While Data().IsDies is set, GivesWayTo keeps other states out, save a scene
 * during the hero's return.
 */
#include "game/states/hero/ZephDieState.h"

#include "engine/camera/CameraRig.h"
#include "engine/message/Messages.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/ai/AIBlackBoard.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/CharacterPlayerBrain.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/hero/ZephEffectsController.h"
#include "game/characters/hero/ZephEnvEffect.h"
#include "game/characters/hero/ZephHorizontalMove.h"
#include "game/characters/hero/ZephrinCharacterData.h"
#include "game/characters/hero/ZephrinEnemyController.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/model/IKManager.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/senses/Detection.h"
#include "game/characters/states/StateManager.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/frame/configs/GlobalConfig.h"
#include "game/frame/saves/StatisticsManager.h"
#include "game/frame/store/SdkManager.h"
#include "game/levels/checkpoints/CheckPoint.h"
#include "game/levels/flow/LevelManager.h"
#include "game/skills/SkillManager.h"
#include "game/ui/windows/UIManager.h"

namespace game {

using Util::AudioTool;
using ExplodeType = Ragdoll::ExplodeType;

// The three sets build on one another. Move and Gravity stay free in the first two, because a
// drowning body is still given a speed each frame and a burning one has to fall on; kDeathLocks
// adds both to hold him where he lies.
constexpr Locked kDrowningLocks = Locked::Animat | Locked::Input | Locked::Collide;
constexpr Locked kBurningFallLocks = kDrowningLocks | Locked::Ability;
constexpr Locked kDeathLocks = kBurningFallLocks | Locked::Move | Locked::Gravity;
constexpr Locked kLocksEndingWithDeath = Locked::Input | Locked::Collide | Locked::State;

constexpr float kBurningFallSpeed = 10;
constexpr float kBurnTimeOnGround = 1, kBurnTimeInAir = 2, kBurntTime = 0.5f; // s
constexpr float kDrowningSpeedShare = 0.35f, kDrowningTime = 2;               // of the speed at death; s
constexpr Vector2 kUltrasonicForce{5, 5};
constexpr float kDeadFilterTime = 1;                        // s
constexpr float kRevivedTime = 2, kObjectsResetTime = 0.5f; // s behind the mask, after each

COMPONENT_FIELDS(ZephDieState) {
    FIELD(explosionEffect, "explosionEffect");
    FIELD(electrifiedEffect, "electrifiedEffect");
    FIELD(fireEffect, "fireEffect");
    FIELD(playAudio, "playAudio");
}

static void ShowDeathEffect(const Ref<SceneObject>& effect, bool show) {
    if (effect) effect->SetActive(show);
}

// Only for the player's own death: no revival would end it for a copy.
void ZephDieState::ShowDeadFilter() const {
    if (Player() != m_Character) return;
    debug::tryCatch(
        [] { GameCameraManager::Instance().LerpToFilter(Util::GlobalFilter::Dead, kDeadFilterTime); });
}

// Leads the camera to the place it already has, which holds it there; PutAtCheckPoint ends this
// with an empty lead.
static void HoldCamera() {
    if (const Ref<CameraRig> rig = GameCameraManager::Instance().Rig()) rig->Lead(rig->Place());
}

// A level that is being left keeps its mask, and revives nobody.
void ZephDieState::GetModule() {
    ZephState::GetModule();
    Messages::Add("MSG_ENT_ERLEVEL", Bind<&ZephDieState::StopPerforming>(*this));
}

// What was pending when he died must not raise him. A scene may show his return.
bool ZephDieState::GivesWayTo(StateType type) const {
    return !Data().IsDies || (m_IsComingBack && type == StateType::Scenario);
}

// Dying

void ZephDieState::StartState() {
    Data().IsDies = true;
    m_IsComingBack = false;
    AchievementUtil::SetRoriVedAchievementFail();
    GameLogicFuncs::SetJoyStickVibration(1, 1);
    zephdata->HangIn = false;
    Messages::Send("MSG_PLAYER_DIE", true);
    Statistics::StatisticsManager::Instance().UploadDieCount();
    AIBlackBoard::Clear();
    Lock(Locked::Input);
    Collapse();
    Messages::Send("MSG_STOP_SCENARIO_MUSIC");
    AudioTool::Instance().StopMusic();
    AudioTool::Instance().StopMusicEvent();
    if (!LevelManager::Instance().IsLeaving()) Perform(DieAndComeBack());
}

// Has to come before Perform: StopMoving settles the velocity here, and the drowning routine reads
// it as its starting speed.
void ZephDieState::Collapse() {
    zephDetection->HideButtons();
    Data().RemoveAllBuffs();
    Motor().isCrawling = false;
    Brain().ResetActions();
    Skills().Interrupt();
    if (const auto brain = Character().m_Input.As<CharacterPlayerBrain>())
        brain->SetPlayerAlertState(PlayerAlertState::Normal);
    StopMoving();
}

// The locks come a frame later, when the step in which he died is over.
void ZephDieState::StopMoving() {
    Locked locks = kDeathLocks;
    // The velocity is left alone here, since DrowningDieHandle takes its share from it; after a
    // reset he would not sink at all.
    if (Data().dieType == DieType::Drowning) {
        locks = kDrowningLocks;
    } else if (Data().dieType == DieType::DirArea && !Motor().IsGrounded()) {
        if (Player() == m_Character) HoldCamera(); // he falls on, out of sight
        Motor().SetVelocityX(0);
        locks = kBurningFallLocks;
    } else if (Data().dieType == DieType::Burning && !Senses().IsGround()) {
        locks = kBurningFallLocks;
        Motor().SetVelocityY(-kBurningFallSpeed);
    } else {
        Motor().ResetVelocity();
    }
    Timer::Instance().NextFrame({*this, [this, locks] {
                                     if (!IsCurrent()) return; // a copy that was revived at once
                                     // The rest of the step may have set him moving again, and a
                                     // body in kDeathLocks has to lie still. The falling and
                                     // drowning kinds keep their speed.
                                     if (locks == kDeathLocks) Motor().ResetVelocity();
                                     Lock(locks);
                                 }});
}

// One performance at a time: an older routine is stopped before the new one takes its handle, or
// both could run on to Over.
void ZephDieState::Perform(Routine death) {
    StopPerforming();
    m_Death = StartFreeRoutine(std::move(death)); // a vehicle may have switched his object off
}

// Whatever fails on the way is logged: the mask has to lift in the end.
Routine ZephDieState::DieAndComeBack() {
    const LevelManager& level = LevelManager::Instance();
    co_await DieEffect();
    UIManager::Instance().ShowMask(true);
    co_await Seconds(Util::GlobalConfig::Load()->UI_CONFIG.MaskFadeInTimer);

    // From here GivesWayTo lets a scene in. It is set before Revive, so that a scene started by
    // the revival message is not turned away.
    m_IsComingBack = true;
    if (const Ref<CheckPoint> checkPoint = level.RevivalCheckPoint()) checkPoint->ResetPreObjectsState();
    debug::tryCatch([this] { Revive(); });
    co_await Seconds(kRevivedTime);
    if (const Ref<CheckPoint> checkPoint = level.RevivalCheckPoint())
        debug::tryCatch([&] { checkPoint->ResetObjectsState(); });
    co_await Seconds(kObjectsResetTime);
    Over();
}

// How each kind looks

Routine ZephDieState::DieEffect() {
    // Exceptions from the awaited routines surface here too, so a failed effect only shortens the
    // show, and the caller goes on to its next step.
    try {
        const Ref<CharacterController> player = Player();
        if (playAudio && player)
            AudioTool::Instance().PostSound(player->Object(), Util::UiAudioType::uiDeath);
        // Drowning and burning run over many frames and time themselves; the other kinds start at
        // once and merely say how long to wait, where 0 means no wait.
        if (Data().dieType == DieType::Drowning) co_return co_await DrowningDieHandle();
        if (Data().dieType == DieType::Burning) co_return co_await BurningDieHandle();
        if (const float time = StartDieEffect(); time > 0) co_await Seconds(time);
    } catch (const std::exception&) {
        debug::logCaught(*this);
    }
}

// Gives the seconds for which it is shown.
float ZephDieState::StartDieEffect() {
    switch (Data().dieType) {
        case DieType::Tumble:
        case DieType::DirArea:
        case DieType::Collide:
            ShowDeadFilter();
            Animat().SetAnimatorState(AnimaStateId::Die, true);
            return 2;
        case DieType::ElectricShock:
            ShowDeadFilter();
            ShowDeathEffect(electrifiedEffect, true);
            Animat().SetAnimatorState(AnimaStateId::ElectricDie, true);
            return 2;
        case DieType::Punctured:
            Burst(ExplodeType::Rand, {2, 1});
            ShowDeathEffect(explosionEffect, true);
            AudioTool::Instance().PostSound(Character().Object(), Util::CharacterAudioType::zephLaserHit);
            return 1;
        case DieType::Press:
            Burst(ExplodeType::Rand, {0, -1});
            return 0;
        case DieType::Dismember:
            Burst(ExplodeType::Fixation, Data().DieForce);
            return 0.5f;
        case DieType::Steamed:
            ShowDeadFilter();
            return 0.5f;
        case DieType::Ultrasonic:
            UltrasonicDieHandler();
            return 1;
        default:
            return 0; // who has seized or shot him shows it
    }
}

void ZephDieState::UltrasonicDieHandler() { Burst(ExplodeType::Rand, kUltrasonicForce); }

void ZephDieState::Burst(ExplodeType how, Vector2 force) {
    ShowDeadFilter();
    FallApart(MakeRagdoll(), how, force);
}

// Sets off the ragdoll in the model's stead. ClearRagdoll has to run before the model is hidden:
// it shows the model, and the other way round the whole body would stand among its pieces.
void ZephDieState::FallApart(Ref<Ragdoll> ragdoll, ExplodeType how, Vector2 force) {
    ClearRagdoll();
    Model().ModelSetActive(false);
    _ragdoll = std::move(ragdoll);
    _ragdoll->Explode(how, force);
}

// The pieces are no children of his, and would stay behind.
void ZephDieState::OnDestroyed() {
    if (_ragdoll) Destroy(_ragdoll->Object());
}

// Works without a ragdoll too, and then only shows the model. The reference is emptied so that a
// later call does not destroy the same pieces again.
void ZephDieState::ClearRagdoll() {
    if (_ragdoll) Destroy(_ragdoll->Object());
    _ragdoll = nullptr;
    Model().ModelSetActive(true);
}

// He sinks with 35 % of his speed at death, which fades evenly to nothing in two seconds: from a
// speed of 10 he starts at 3.5 and has 1.75 after one second. The filter comes only when he is
// still.
Routine ZephDieState::DrowningDieHandle() {
    const Vector2 sinking = Motor().Velocity() * kDrowningSpeedShare;
    Animat().SetAnimatorState(AnimaStateId::Struggle, true);
    for (float time = 0; time < kDrowningTime; time += Clock::FrameTime()) {
        Motor().SetVelocity(sinking * (1 - time / kDrowningTime));
        co_await NextFrame();
    }
    Motor().ResetVelocity();
    ShowDeadFilter();
}

// On the ground he struggles for 1 s; in the air until he lands, but for 2 s at the longest, so
// that a fall without a bottom still ends. With the 0.5 s after it, the whole takes 1.5 s on the
// ground and about 2.5 s at most in the air.
Routine ZephDieState::BurningDieHandle() {
    ShowDeathEffect(fireEffect, true);
    Animat().SetAnimatorState(AnimaStateId::Struggle, true);
    AudioTool::Instance().PostSound(Character().Object(), Util::CharacterAudioType::zephFlame);
    if (Senses().IsGround())
        co_await Seconds(kBurnTimeOnGround);
    else
        for (float time = 0; time < kBurnTimeInAir && !Senses().IsGround(); time += Clock::FrameTime())
            co_await NextFrame();
    Animat().SetAnimatorState(AnimaStateId::Die, true);
    ShowDeadFilter();
    co_await Seconds(kBurntTime);
}

// Coming back

void ZephDieState::Revive() {
    Clock::SetTimeScale(Util::GlobalData().TimeScale);
    AIBlackBoard::Remember();
    AudioTool::Instance().ResumeGlobalVolume();
    if (Model().ModelEffects) Model().ModelEffects->PlayBubbleEffect(false);
    Character().SetParent(nullptr);
    if (Model().m_ikMgr) Model().m_ikMgr->ResetAllIks();
    zeph->_horizontalMove->LockMoveLeft(false);
    zeph->_horizontalMove->LockMoveRight(false);
    ClearRagdoll();
    Model().Object().SetActive(true); // a scene may have hidden him
    // All locks go before the two that are to last until Over; the other way round, these would be
    // lost as well.
    Character().LockNoAll();
    Lock(Locked::Input | Locked::Collide);
    Character().SetAttackable(true);
    PutAtCheckPoint();
    debug::tryCatch([] { GameCameraManager::Instance().InstantRestoreGlobalFilter(); });
    ClearWind();
    HideEffects();
    // Sent last, so that listeners find him in his place and rid of the death's effects.
    Messages::Send("MSG_PLAYER_DIE", false);
}

// Without a checkpoint he returns to InitPos. The mask is still up, and hides the jump of hero and
// camera.
void ZephDieState::PutAtCheckPoint() {
    const Ref<CheckPoint> checkPoint = LevelManager::Instance().RevivalCheckPoint();
    const Vector3 place = checkPoint ? checkPoint->GetTransform().Position() : Data().InitPos;
    Motor().Teleport(place);
    Motor().ResetHighFalling(); // here, or the way down from where he died would count as a fall
    Motor().ResetDynamicGroundInfo(place);
    Animat().SetAnimatorState(AnimaStateId::Idle);
    if (checkPoint && checkPoint->isFaceToLeft) Motor().LookToTheLeft();
    if (const Ref<CameraRig> rig = GameCameraManager::Instance().Rig()) {
        rig->Lead({});
        rig->MoveTo(place.x, place.y);
    }
}

void ZephDieState::ClearWind() const {
    if (const Ref<ZephEnvEffect> wind = zephdata->GetEnvEffectRef()) wind->SetWindAreaInfo(false, 0, 0, 0);
}

void ZephDieState::HideEffects() const {
    for (const Ref<SceneObject>& effect : {explosionEffect, electrifiedEffect, fireEffect})
        ShowDeathEffect(effect, false);
}

// IsDies must be cleared before the switch, because GivesWayTo refuses Idle as long as it is set.
// If a scene has taken him over meanwhile, it keeps him.
void ZephDieState::Over() {
    UIManager::Instance().ShowMask(false);
    Unlock(kLocksEndingWithDeath | Locked::Skill);
    Data().IsDies = false;
    if (!States().IsIn(StateType::Scenario)) SwitchState(StateType::Idle);
}

// The hostile copy

COMPONENT_FIELDS(ZephEnemyDieState) { FIELD(rogdollType, "rogdollType"); }

// Replaces the hero's StartState without calling it: no mask, no stopped music, no statistics. The
// message carries the copy's id.
void ZephEnemyDieState::StartState() {
    Data().IsDies = true;
    zephdata->HangIn = false;
    Messages::Send("MSG_PLAYER_AI_DIE", true, zeph.As<ZephrinEnemyController>()->GetAiId());
    if (!IsCurrent()) return; // who heard it has revived it
    Collapse();
    if (const auto brain = Character().m_Input.As<CharacterPlayerBrain>()) brain->StopAIMove();
    ClearWind();
    Perform(DieForGood());
}

Routine ZephEnemyDieState::DieForGood() {
    co_await DieEffect();
    Over();
}

Ref<Ragdoll> ZephEnemyDieState::MakeRagdoll() const {
    return Ragdoll::ZephCreate(Character().GetTransform(), Ragdoll::RagdollType::Player);
}

void ZephEnemyDieState::UltrasonicDieHandler() {
    FallApart(Ragdoll::ZephCreate(Character().GetTransform(), rogdollType), ExplodeType::Rand,
              kUltrasonicForce);
}

// Switches to no other state: the copy stays in this one, but with IsDies cleared GivesWayTo now
// admits any. Animat and Ability are not unlocked here, nor Move and Gravity where kDeathLocks
// held them.
void ZephEnemyDieState::Over() {
    Skills().Interrupt();
    Unlock(kLocksEndingWithDeath);
    Data().IsDies = false;
}

// Its revival may come in the middle of the death.
void ZephEnemyDieState::EndState() {
    // Without this the routine would go on, and reach Over after the copy is up again.
    StopPerforming();
    ClearRagdoll();
    HideEffects();
}

} // namespace game
