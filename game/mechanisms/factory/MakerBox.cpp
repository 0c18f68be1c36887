/*
 * Drives a carousel of press heads that swallows platforms and gives out cabins. A platform near
 * the robot starts the machine, and from then on those that enter its trigger are drawn in while
 * the first head strokes down. When that head has made its strokes and risen, its callback rotates
 * the list of heads and sends them to their new places. After the turn the third head goes down
 * and releases a cabin. Heads and manager run as parallel routines that are kept in step by the
 * manager's three times.
 */
#include "game/mechanisms/factory/MakerBox.h"

#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/base/ScopeGuard.h"
#include "engine/message/Messages.h"
#include "engine/physics/Collider.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/input/InputMgr.h"
#include "game/effects/colours/SetColorEffects.h"
#include "game/foundation/UtilSys.h"
#include "game/foundation/maths/MathTool.h"
#include "game/foundation/objects/ObjectTool.h"
#include "game/foundation/time/RxUtil.h"
#include "game/frame/PresentationTool.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/items/ItemPools.h"
#include "game/mechanisms/factory/BirthCabins.h"
#include "game/mechanisms/factory/PhysicalPlatform.h"

namespace game::MakerBox {

using Sound = Util::ObjectAudioType;

constexpr float kNearRobot = 3;                       // units: such a platform carries him
constexpr float kChimeDelay = 1, kTumbleDelay = 0.5f; // s
constexpr size_t kProducingHead = 2;

static void Post(const Ref<SceneObject>& emitter, Sound sound, bool isPlay = true) {
    if (emitter) Util::AudioTool::Instance().PostSound(emitter, sound, isPlay);
}

// The tween ends with the routine that waits for it, so a reset only has to stop routines.
static Routine PlayThrough(Tween tween) {
    const ScopeGuard end([&] { tween.Kill(); });
    co_await tween;
}

static Routine PostLater(Ref<SceneObject> emitter, Sound sound, float seconds) {
    co_await Seconds(seconds);
    Post(emitter, sound);
}

static Ref<PhysicalPlatform> PlatformOf(Collider& collider) {
    return Util::ExtendTool::IsPower(collider) ? collider.Get<PhysicalPlatform>() : nullptr;
}

static bool CarriesRobot(const PhysicalPlatform& platform) {
    const Ref<CharacterController> robot = Player();
    // Only x counts, at whatever height: 2.9 to either side passes, exactly 3 does not. SeeAtStart
    // measures the full distance instead.
    return robot && std::abs(platform.GetTransform().Position().x - robot->Position().x) < kNearRobot;
}

COMPONENT_FIELDS(MakerBoxPos) {
    FIELD(color, "color");
    FIELD(SortingLayer, "SortingLayer");
    FIELD(SortingOrder, "SortingOrder");
}

// A head

COMPONENT_FIELDS(MakerBox) {
    FIELD(Dow, "Dow");
    FIELD(displayAnimator, "displayAnimator");
    FIELD(maxNum, "maxNum");
}

void MakerBox::Init(MakerBoxMgr& mgr, MakerBoxPos& pos) {
    m_mgr = mgr;
    // Fetched before anything else, since SetInfo and the colour lines below work on it.
    setColor = GetBelow<SetGradualColor>();
    GetTransform().SetPosition(pos.GetTransform().Position());
    setColor->m_curColor = pos.color;
    setColor->m_ImagType = SetColorEffects::ImagType::SpriteRenderer;
    SetInfo(pos);
    setColor->SetColor(pos.color);
    Num = 0;
}

void MakerBox::SetInfo(MakerBoxPos& pos) {
    m_pos = pos;
    setColor->Init();
    setColor->m_SortingLayerID = pos.SortingLayer;
    // The sorting order is set just for a head whose colour setter has a group.
    setColor->m_SetSortingOrder = bool(setColor->Group);
    setColor->m_SortingOrder = pos.SortingOrder;
    setColor->SetLayer();
}

void MakerBox::Move(MakerBoxPos& pos) {
    Post(Object(), Sound::cabinMakerHoriMove);
    // The new place is stored before the tween starts, so a reset in the middle of a turn puts the
    // head at the place it was bound for.
    SetInfo(pos);
    StartRoutine(PlayThrough(Tween::Move(GetTransform(), pos.GetTransform().Position(), m_mgr->MoveTime)));
    setColor->m_EndColor = pos.color;
    // The colour gets the same time as the way. Its end and its timer must be in place before
    // SetEndColor is called.
    setColor->timer = m_mgr->MoveTime;
    setColor->SetEndColor();
}

void MakerBox::Move(const Transform& pos, Action action) {
    // Counted before the routine starts, so Swallow already sees this stroke when it compares.
    // With a maxNum of 2 the first stroke makes 1 and the press stays down; the second makes 2 and
    // it rises.
    ++Num;
    StartRoutine(Swallow(pos.Position(), std::move(action)));
}

Routine MakerBox::Swallow(Vector3 place, Action action) {
    Post(Object(), Sound::cabinMakerVertMove);
    co_await PlayThrough(Tween::Move(*Dow, place, m_mgr->DowTime));
    Post(Object(), Sound::cabinMakerVertMove, false);
    // Too few strokes yet: the press stays down and the action is not called, so the carousel does
    // not turn.
    if (Num < maxNum) {
        if (Num == 1) displayAnimator->Play("BoxMaker_UpState1");
        co_return;
    }
    Num = 0;
    // DrawIn also waits DowTime and then tweens for AwaitTime, so the press begins to rise at
    // about the time the platform has reached its goal.
    co_await Seconds(m_mgr->AwaitTime);
    Post(Object(), Sound::cabinMakerVertMove);
    displayAnimator->Play("BoxMaker_UpState2");
    // A routine of its own, so that the chime can wait while the press is already rising.
    StartRoutine(PostLater(Object(), Sound::cabinMakerProduce, kChimeDelay));
    co_await PlayThrough(Tween::MoveLocal(*Dow, {}, m_mgr->DowTime));
    Util::UtilSys::toInvoke(action);
    Post(Object(), Sound::cabinMakerVertMove, false);
}

void MakerBox::Move2(const Transform& pos, Action action) {
    StartRoutine(Produce(pos.Position(), std::move(action)));
}

Routine MakerBox::Produce(Vector3 place, Action action) {
    Post(Object(), Sound::cabinMakerVertMove);
    displayAnimator->Play("BoxMaker_DownState1");
    co_await PlayThrough(Tween::Move(*Dow, place, m_mgr->DowTime));
    // Called at the lowest point and before the way up, so the cabin is released while the press
    // is down.
    Util::UtilSys::toInvoke(action);
    displayAnimator->Play("BoxMaker_WaitState1");
    co_await PlayThrough(Tween::MoveLocal(*Dow, {}, m_mgr->DowTime));
    Post(Object(), Sound::cabinMakerVertMove, false);
}

void MakerBox::ResetState() {
    StopAllRoutines();
    // A stopped routine does not reach its own closing call with false, so that call is made here.
    Post(Object(), Sound::cabinMakerVertMove, false);
    Dow->SetLocalPosition({});
    Num = 0;
    // Without a place Init has not run, and there is nowhere to return to. Otherwise m_pos is the
    // latest place and not the first one. The manager keeps its rotated list over a reset, so
    // heads and indices still agree.
    if (!m_pos) return;
    SetInfo(*m_pos);
    GetTransform().SetPosition(m_pos->GetTransform().Position());
}

// The machine

COMPONENT_FIELDS(MakerBoxMgr) {
    FIELD(movePos, "movePos");
    FIELD(makers, "makers");
    FIELD(dowPos, "dowPos");
    FIELD(dowPos2, "dowPos2");
    FIELD(box, "box");
    FIELD(MoveTime, "MoveTime");
    FIELD(DowTime, "DowTime");
    FIELD(AwaitTime, "AwaitTime");
    FIELD(needMarkPlayerBox, "needMarkPlayerBox");
    FIELD(markIndex, "markIndex");
    FIELD(absorbVfx, "absorbVfx");
    FIELD(releaseVfx, "releaseVfx");
    FIELD(InitTrigger, "InitTrigger");
}

void MakerBoxMgr::OnCreated() {
    // As a sibling of the machine it no longer follows the machine's own transform.
    if (InitTrigger) InitTrigger->SetParent(GetTransform().Parent());
    Messages::Add("MSG_SCENE_INIT", Bind<&MakerBoxMgr::DoObserve>(*this));
}

void MakerBoxMgr::DoObserve() {
    // The scene message may come more than once, but the trigger is to be bound a single time. The
    // flag outlasts a reset, and so does the binding.
    if (!std::exchange(m_IsObserving, true))
        Util::RxUtil::OnTrigger2DEnter(*InitTrigger, Bind<&MakerBoxMgr::SeeAtStart>(*this));
}

void MakerBoxMgr::Init() {
    if (movePos.empty() || makers.empty()) {
        movePos = GetAllBelow<MakerBoxPos>();
        makers = GetAllBelow<MakerBox>();
    }
    if (movePos.size() <= kProducingHead || makers.size() != movePos.size())
        throw Error("a box maker needs three places or more, and a head for each");
    for (size_t i = 0; i < movePos.size(); ++i) makers[i]->Init(*this, *movePos[i]);
}

void MakerBoxMgr::SeeAtStart(Collider& other) {
    const Ref<PhysicalPlatform> platform = PlatformOf(other);
    const Ref<CharacterController> robot = Player();
    // The trigger reports other colliders too, so anything but a platform is passed over, as is
    // all that comes after the start or without a robot.
    if (init || !platform || !robot) return;
    if (Distance(platform->GetTransform().Position(), robot->Position()) >= kNearRobot) return;
    initPP = platform;
    Activate();
}

void MakerBoxMgr::Activate() {
    init = true;
    InitTrigger->Object().SetActive(false);
    MakerBox& head = *makers.at(0);
    const auto xOf = [](const Component& part) { return part.GetTransform().Position().x; };
    const auto isAhead = [&](const Ref<PhysicalPlatform>& platform) {
        return platform && platform->IsActive() &&
               Util::MathTool::toIsIn(xOf(*platform), xOf(*initPP), xOf(head));
    };
    // With exactly two such platforms on the way, one stroke counts as made. At a maxNum of 2 the
    // next stroke then makes 2, and the head rises after it.
    if (std::ranges::count_if(PhysicalPlatformMgr::Instance().list, isAhead) == 2) head.Num = 1;
}

void MakerBoxMgr::OnTriggerEnter(Collider& other) {
    if (const Ref<PhysicalPlatform> platform = PlatformOf(other); platform && init) Execute(*platform);
}

void MakerBoxMgr::Execute(PhysicalPlatform& platform) {
    // Runs beside the head's stroke. Its first wait is as long as that stroke, so the platform is
    // seized when the press is down.
    StartRoutine(DrawIn(platform));
    MakerBox& head = *makers.at(0);
    if (CarriesRobot(platform)) {
        // The stroke below raises this to 2, so with the default maxNum the head rises with the
        // robot's platform, whatever was counted before.
        head.Num = 1;
        Log::Note("当前是吸角色的那个");
        LendEars(head.Object());
    }
    head.Move(*dowPos, Bind<&MakerBoxMgr::Move>(*this));
}

Routine MakerBoxMgr::DrawIn(Ref<PhysicalPlatform> platform) {
    co_await Seconds(DowTime);
    // The platform may have been destroyed or switched off during the wait.
    if (!platform || !platform->IsActive()) co_return;
    ShowAnew(absorbVfx);
    Post(absorbVfx, Sound::cabinMakerSuckPuke);
    // Makes the body kinematic and ends the push from its belt, which would otherwise work against
    // the tween below.
    platform->SetIsActivate(false);
    if (CarriesRobot(*platform)) GameLogicFuncs::SetJoyStickVibration(0.1f, 3);
    co_await PlayThrough(Tween::Move(platform->GetTransform(), dowPos->Position(), AwaitTime));
}

void MakerBoxMgr::Move() {
    // The last head comes to the front: A, B, C become C, A, B. The head that has just swallowed
    // stands at 1, and a head's index again names its place.
    std::ranges::rotate(makers, makers.end() - 1);
    for (size_t i = 0; i < movePos.size(); ++i) makers[i]->Move(*movePos[i]);
    StartRoutine(ProduceAfterTurn());
}

Routine MakerBoxMgr::ProduceAfterTurn() {
    co_await Seconds(MoveTime);
    // Looked up after the rotation. A head that swallows at 0 goes to 1 with this turn and to 2
    // with the next, and it produces there.
    makers.at(kProducingHead)->Move2(*dowPos2, Bind<&MakerBoxMgr::Produce>(*this));
}

void MakerBoxMgr::Produce() {
    ShowAnew(releaseVfx);
    Post(releaseVfx, Sound::cabinMakerSuckPuke);
    const Ref<SceneObject> made = box->Produce();
    StartRoutine(PostLater(made, Sound::cabinRotate, kTumbleDelay));
    if (needMarkPlayerBox) Mark(*made);
    // Raised after Mark, so the first cabin since a reset is compared as number 0.
    ++_produceIndex;
}

void MakerBoxMgr::Mark(SceneObject& made) {
    const Ref<PhysicalBirthCabin> cabin = made.Get<PhysicalBirthCabin>();
    if (!cabin) return;
    const bool isPlayers = markIndex == _produceIndex;
    // Written for the other cabins as well, so one that comes back from the pool does not keep an
    // earlier setting.
    cabin->vibrationOnGrouding = isPlayers;
    cabin->ShowRobotModel(isPlayers);
    if (isPlayers) LendEars(made); // the slot gives them back
}

void MakerBoxMgr::LendEars(SceneObject& object) {
    // At most one object holds the ears for this machine, so the former one is released before the
    // new one is noted.
    GiveEarsBack();
    playerBox = object;
    Util::ExtendTool::SetDefaultListener(object, true, true);
}

void MakerBoxMgr::GiveEarsBack() {
    // The member is emptied in the same step, so a second call, such as one at the end after a
    // reset, does nothing.
    if (const Ref<SceneObject> hearer = std::exchange(playerBox, nullptr))
        Util::ExtendTool::SetDefaultListener(*hearer, false, true);
}

void MakerBoxMgr::ResetState() {
    StopAllRoutines();
    init = false;
    _produceIndex = 0;
    GiveEarsBack();
    // Activate switched the trigger off. With init false again, the next platform that enters it
    // near the robot starts the machine anew.
    InitTrigger->Object().SetActive(true);
    for (const Ref<MakerBox>& head : makers) head->ResetState();
}

} // namespace game::MakerBox
