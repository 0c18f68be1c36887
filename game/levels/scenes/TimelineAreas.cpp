/*
 * Starts scenes when something enters an area, and changes the speed of the game. Two kinds of
 * area play their timeline from its start, and the timeline then calls back the steps listed with
 * CALL, such as the mask or the teleport. The third kind has no timeline: it changes the time
 * scale in GlobalData and notes the scales to go back to in one SlowMotion that all such areas
 * share, so that overlapping timed changes end together.
 */
#include "game/levels/scenes/TimelineAreas.h"

#include "engine/animation/Timeline.h"
#include "engine/message/Messages.h"
#include "engine/physics/Collider.h"
#include "engine/run/Clock.h"
#include "engine/run/Run.h"
#include "engine/type/Fields.h"
#include "game/ai/LocationPointManager.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/hero/Robot.h"
#include "game/foundation/playback/ScriptMachineTool.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/levels/flow/LevelManager.h"
#include "game/ui/windows/UIManager.h"

namespace game {

// SceneSteps

void SceneSteps::ActivatePlyerAI() const { Messages::Send("MSG_Player_AI_ACTIVATE", playerAiId); }
void SceneSteps::ActivateMask() const { UIManager::Instance().ShowMask(true); }

// While the level is being left the mask stays as it is, so a timeline that still runs cannot lift
// it in the middle of the change.
void SceneSteps::DeactivateMask() const {
    if (!LevelManager::Instance().IsLeaving()) UIManager::Instance().ShowMask(false);
}

void SceneSteps::Rewind() const {
    if (playable) playable->SetTime(0);
}

void SceneSteps::PlayFromStart() const {
    Rewind();
    if (playable) playable->Play();
}

// Moves nobody when who is empty or the id is 0 or less, so an area without a location point may
// still have this step on its timeline.
void SceneSteps::Teleport(const Ref<CharacterController>& who) const {
    if (who && playerTeleportId > 0)
        who->m_Input->TeleportTo(LocationPointManager::Instance().FindPosById(playerTeleportId));
}

// Area has to bring its own TeleportPlayer, because SceneSteps leaves open who is moved.
template <class Area>
static void DescribeSteps(TypeBuilder<Area>& type) {
    using Self = Area;
    CALL(ActivatePlyerAI);
    CALL(ActivateMask);
    CALL(DeactivateMask);
    CALL(TeleportPlayer);
}

// TimelinePlayArea

COMPONENT_FIELDS(TimelinePlayArea) {
    FIELD(playable, "playable");
    FIELD(playerAiId, "playerAiId");
    FIELD(playerTeleportId, "playerTeleportId");
    DescribeSteps(type);
    CALL(SetNormalGlitchEffect);
    CALL(ChangeAudio);
}

void TimelinePlayArea::EnterTriggerAct(Collider&) {
    PlayFromStart();
    Util::ExtendTool::toSendObjFsmEvent(Object(), "TriggerActive", "main");
}

void TimelinePlayArea::ResetState() {
    SimpleTriggerBase::ResetState();
    Rewind();
}

void TimelinePlayArea::TeleportPlayer() { Teleport(Player()); }

void TimelinePlayArea::SetNormalGlitchEffect() {
    GameCameraManager::Instance().SetScreenEffect(Util::ScreenEffect::NormalGlitch, true);
}

void TimelinePlayArea::ChangeAudio(int toAudio) {
    Util::AudioTool::Instance().AssignAmientSound(Util::AmbientType(toAudio));
}

// TumblePlayArea

COMPONENT_FIELDS(TumblePlayArea) {
    FIELD(playable, "playable");
    FIELD(playerAiId, "playerAiId");
    FIELD(playerTeleportId, "playerTeleportId");
    DescribeSteps(type);
}

void TumblePlayArea::OnTriggerEnter(Collider& other) {
    const Ref<ZephrinCharacterController> robot = RobotIn(other);
    if (!robot || robot->m_Type != CharacterType::Zephrin || !Object().ActiveSelf()) return;
    // Noted before the timeline starts, because TeleportPlayer moves this player and the timeline
    // may call it.
    player = robot;
    PlayFromStart();
    // An inactive object fails the ActiveSelf test above, so the scene cannot start again until
    // ResetState switches the object on.
    Object().SetActive(false);
    ActivatePlyerAI();
}

void TumblePlayArea::ResetState() {
    player = nullptr;
    Rewind();
    Object().SetActive(true);
}

// TimeScalseTrigger

COMPONENT_FIELDS(TimeScalseTrigger) {
    FIELD(TargetTimeScale, "TargetTimeScale");
    FIELD(NeedReset, "NeedReset");
    FIELD(ResetTime, "ResetTime");
}

namespace {

// One for all areas: one that came second would else go back to the slow scale of the first.
struct SlowMotion {
    std::optional<float> ofLevel; // before any area fired
    float beforeTimed = 1;
    int timedAreas = 0; // whose time is running
};

// While he aims time is slower still; letting go takes the scale over.
void TakeTimeScale(float scale) {
    // A clock that runs below the noted scale counts as aiming. With 1 noted and the clock at 0.3,
    // a new scale of 0.5 is only noted; with both at 1, the clock goes to 0.5 too.
    const bool isAiming = Clock::TimeScale() < Util::GlobalData().TimeScale;
    Util::GlobalData().TimeScale = scale;
    if (!isAiming) Timer::SetTimeScale(scale);
}

void EndTimedArea() {
    SlowMotion& slow = OfRun<SlowMotion>();
    // Two overlapping timed areas, from 1 to 0.5 and then to 0.2, give a count of 2 and keep 1 in
    // beforeTimed. The first end changes nothing, the second goes back to 1. At a count of 0 a
    // late timer does nothing.
    if (slow.timedAreas > 0 && --slow.timedAreas == 0) TakeTimeScale(slow.beforeTimed);
}

} // namespace

void TimeScalseTrigger::EnterTriggerAct(Collider&) {
    if (LevelManager::Instance().IsLeaving()) return;
    SlowMotion& slow = OfRun<SlowMotion>();
    // Read before TakeTimeScale overwrites it, since both notes below need the old scale.
    const float found = Util::GlobalData().TimeScale;
    if (!slow.ofLevel) slow.ofLevel = found;
    TakeTimeScale(TargetTimeScale);
    if (!NeedReset) return;
    if (slow.timedAreas++ == 0) slow.beforeTimed = found;
    Timer::Adds(
        ResetTime, [] { EndTimedArea(); }, false); // also when the area's room is gone by then
}

void TimeScalseTrigger::ForgetSlowMotion() {
    // The exchange clears the count together with the scales. If no area has fired, ofLevel is
    // empty and the time scale is left alone.
    if (const std::optional<float> normal = std::exchange(OfRun<SlowMotion>(), {}).ofLevel)
        TakeTimeScale(*normal);
}

} // namespace game
