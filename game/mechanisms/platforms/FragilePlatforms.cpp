/*
 * Makes platforms, ground and walls give way. The basic platform waits for a while after a touch,
 * then turns its body dynamic and falls; ResetState puts it back where init found it. The variants
 * add following a point, animations on a strike, or tilting by load, and lean on the basic reset
 * for the rest. Drop and ResetState both make sure that the home place has been stored before they
 * move anything. The walls do not fall: they count strikes and then switch their colliders off.
 */
#include "game/mechanisms/platforms/FragilePlatforms.h"

#include "engine/animation/Animator.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/items/ItemController.h"
#include "game/foundation/maths/MathTool.h"
#include "game/frame/audio/AudioTool.h"
#include "game/mechanisms/ropes/RopeScript.h"

namespace game {

constexpr float kBearingFollowSpeed = 10;     // units a second
constexpr float kSecondRopeResetDelay = 0.3f; // s

COMPONENT_FIELDS(FragilePlatformInteractive) {
    FIELD(ControllerHangTime, "ControllerHangTime");
    FIELD(IsDestroy, "IsDestroy");
    FIELD(DestroyTime, "DestroyTime");
    CALL(Drop);
}

void FragilePlatformInteractive::GetModule() {
    ParTf = GetTransform().Parent();
    _rigidbody = Object().GetOrAdd<RigidBody>();
    col2d = GetBelow<Collider>();
    MakeSolid();
    pendant = GetBelow<IPendant>();
}

void FragilePlatformInteractive::OnStart() {
    // Runs init once, whichever of OnStart, Drop and ResetState comes first. A second run after a
    // fall would store the fallen place as home.
    if (!std::exchange(m_KnowsItsPlace, true)) init();
}

void FragilePlatformInteractive::init() {
    initpos = GetTransform().LocalPosition();
    initeulerAngles = GetTransform().LocalEulerAngles();
    // An object that is a character already keeps its own controller and gets no second one.
    if (!Get<CharacterController>())
        Object().Add<ItemController>([](ItemController& item) { item.IsAuto = true; });
    ParTf = GetTransform().Parent();
    _rigidbody = Object().GetOrAdd<RigidBody>();
}

void FragilePlatformInteractive::MakeSolid() const {
    if (!col2d) return;
    col2d->SetEnabled(true);
    col2d->SetTrigger(false);
}

// The first touch starts the wait. Further touches do not start it afresh, and stepping off does
// not end it.
void FragilePlatformInteractive::StartTrigger(InteractiveType contact, Sender) {
    if (contact != InteractiveType::TriggerStr || ControllerHangTime <= 0 || isDrop || m_Drop.IsPending())
        return;
    m_Drop.Start(ControllerHangTime, Bind<&FragilePlatformInteractive::Drop>(*this));
}

void FragilePlatformInteractive::Drop() {
    // A drop may be called for before the platform has started, and this is the last moment at
    // which it still hangs in its place.
    OnStart();
    // Drop can also be called directly during the wait, and the timer would then drop it a second
    // time.
    m_Drop.Cancel();
    isDrop = true;
    if (GetTransform().Parent())
        GetTransform().SetParent(GetTransform().Root()); // it still goes with its room
    _rigidbody->SetType(BodyType::Dynamic);
    if (pendant) pendant->PendantInteract(InteractiveType::OutHang, m_Character);
    if (IsDestroy) m_Vanish.Start(DestroyTime, {*this, [this] { Object().SetActive(false); }});
}

void FragilePlatformInteractive::ResetState() {
    OnStart();
    // A wait left running would drop or hide the platform again after it has been put back.
    m_Drop.Cancel();
    m_Vanish.Cancel();
    isDrop = false;
    // The parent comes before the place and the angles, which were stored relative to it.
    GetTransform().SetParent(ParTf);
    GetTransform().SetLocalPosition(initpos);
    GetTransform().SetLocalEulerAngles(initeulerAngles);
    _rigidbody->SetType(BodyType::Kinematic);
    _rigidbody->SetAngularVelocity(0);
    // A kinematic body still moves by the velocity it has, so what is left of the fall must go.
    _rigidbody->SetVelocity({});
    Object().SetActive(true);
    MakeSolid();
    if (pendant) pendant->PendantInteract(InteractiveType::ResetState, m_Character);
}

// On a bearing

COMPONENT_FIELDS(FragilePlatformBearingInteractive) {
    FIELD(Pos, "Pos");
    FIELD(StrDir, "StrDir");
    CALL(StopFollow);
}

void FragilePlatformBearingInteractive::GetModule() {
    FragilePlatformInteractive::GetModule();
    GetTransform().SetUp(StrDir);
    // It starts on the point, so that the following does not begin with a way to catch up.
    if (Pos) GetTransform().SetPosition(Pos->Position());
    _needStopFollow = false;
    _rigidbody->SetType(BodyType::Kinematic);
}

void FragilePlatformBearingInteractive::OnStep() {
    Transform& own = GetTransform();
    if (_needStopFollow || isDrop || !Pos || Pos.Get() == &own) return;
    // At most 0.2 units in a step of 0.02 s; when the point moves faster than that, the platform
    // lags behind.
    own.SetPosition(MoveTowards(own.Position(), Pos->Position(), kBearingFollowSpeed * Clock::StepTime()));
    // Set in each step, since a parent that turns would tilt it.
    own.SetUp(StrDir);
}

void FragilePlatformBearingInteractive::ResetState() {
    FragilePlatformInteractive::ResetState();
    _needStopFollow = false;
    // Comes after the basic reset, which has just put the stored angles back.
    GetTransform().SetUp(StrDir);
}

// Ground

COMPONENT_FIELDS(FragileGroundInteractive) {
    FIELD(animator, "animator");
    FIELD(AnimName, "AnimName");
    FIELD(ReAnimName, "ReAnimName");
}

// Answers a strike with the vibration and the animation only; it does not call Drop.
void FragileGroundInteractive::StartInteract(InteractiveType request, Sender) {
    if (request != InteractiveType::Strike) return;
    GameLogicFuncs::SetJoyStickVibration(1, 1);
    if (animator) animator->Play(AnimName);
}

void FragileGroundInteractive::ResetState() {
    if (animator) animator->Play(ReAnimName);
    FragilePlatformInteractive::ResetState();
}

// For ground that had crumbled before: there is no strike and no vibration, and the object is
// switched off at once. ResetState switches it on again.
void FragileGroundInteractive::RestoreToSavedStatus(int) {
    if (animator) animator->Play(AnimName, 1);
    Object().SetActive(false);
}

// On a spring

COMPONENT_FIELDS(SpringPlatformInteractive) {
    FIELD(basepressLv, "basepressLv");
    FIELD(Axis, "Axis");
    FIELD(Curve, "Curve");
    FIELD(upSpeed, "upSpeed");
    FIELD(dowSpeed, "dowSpeed");
}

// Does not call the basic GetModule. The body and the parent are therefore filled in by init, and
// col2d stays empty, so that MakeSolid returns at once.
void SpringPlatformInteractive::GetModule() {
    pressLv = int(basepressLv);
    pendant = GetBelow<IPendant>();
    _resetable = Axis->GetBelow<RopeScript>();
    curangle = Axis->Rotation();
}

void SpringPlatformInteractive::OnTriggerEnter(Collider& other) {
    const Ref<CharacterController> character = other.Get<CharacterController>();
    // m_Touching only decides whether this collider makes an arrival or a departure; the weight is
    // summed from TriggerList.
    if (character && m_Touching.Enter(character)) AddPressLv(*character, true);
}

void SpringPlatformInteractive::OnTriggerExit(Collider& other) {
    const Ref<CharacterController> character = other.Get<CharacterController>();
    if (character && m_Touching.Leave(character)) AddPressLv(*character, false);
}

// Contact through a bearing does both things: it can start the wait for the drop, and it changes
// the load. It goes past m_Touching straight to AddPressLv.
void SpringPlatformInteractive::BearingInteract(InteractiveType type, Sender sender) {
    StartTrigger(type, sender);
    if (sender && (type == InteractiveType::TriggerStr || type == InteractiveType::TriggerEnd))
        AddPressLv(*sender, type == InteractiveType::TriggerStr);
}

void SpringPlatformInteractive::AddPressLv(CharacterController& character, bool add) {
    character.SetEnvironment(Environment::MovePlatform, add);
    // Forgotten before it is entered, so that a character who comes by trigger and by bearing is
    // not listed twice.
    TriggerList.Forget(character);
    if (add) TriggerList.Enter(character);
    UpdatePressLv();
    using Sound = Util::ObjectAudioType;
    Util::AudioTool::Instance().PostSound(character.Object(),
                                          add ? Sound::springPlatformDown : Sound::springPlatformUp);
}

void SpringPlatformInteractive::UpdatePressLv() {
    // Summed from the start each time, so no error can build up: an own level of 1 with characters
    // of 1 and 2 gives 4.
    pressLv = int(basepressLv);
    for (const Ref<CharacterController>& character : TriggerList.All()) pressLv += int(character->pressLv);
}

void SpringPlatformInteractive::OnStep() {
    if (!Axis) return;
    UpdatePressLv();
    const float angle = Curve.At(float(pressLv));
    // The speed depends on the direction of the change: from 10 to 30 degrees it turns at upSpeed,
    // from 30 back to 10 at dowSpeed.
    curangle =
        Util::MathTool::toLine(curangle, angle, (angle > curangle ? upSpeed : dowSpeed) * Clock::StepTime());
    Axis->TurnTo(curangle);
}

void SpringPlatformInteractive::ResetState() {
    FragilePlatformInteractive::ResetState();
    ResetRope();
    // The rope is reset twice: at once, and again 0.3 s later.
    m_SecondRopeReset.Start(kSecondRopeResetDelay, Bind<&SpringPlatformInteractive::ResetRope>(*this));
}

void SpringPlatformInteractive::ResetRope() const {
    if (_resetable) _resetable->ResetState();
}

// Walls

COMPONENT_FIELDS(FragileWallsInteract) {
    FIELD(curHp, "curHp");
    FIELD(allCollider, "allCollider");
}

void FragileWallsInteract::StartInteract(InteractiveType request, Sender) {
    if (request != InteractiveType::Strike) return;
    GameLogicFuncs::SetJoyStickVibration(1, 1);
    // The strike is taken off before the test: with curHp at 3, two strikes bruise the wall and
    // the third breaks it, and with 1 the first one does.
    wallsState = --curHp > 0 ? WallsState::Bruise : WallsState::Damage;
    if (wallsState != WallsState::Damage) return;
    for (const Ref<Collider>& collider : allCollider)
        if (collider) collider->SetEnabled(false);
}

} // namespace game
