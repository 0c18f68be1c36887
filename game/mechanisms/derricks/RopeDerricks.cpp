/*
 * Lengthens and shortens crane ropes by changing their spacing between a least and a greatest
 * value. Rig prepares a rope, CanWind tells whether it has room left and Wind sets its motion. A
 * crank reaches Drive through Change, while DerrickDoor calls Drive itself in each step. A reset
 * runs init again and so rigs the ropes anew. IsRotate asks the ropes and not state, which Rig may
 * set before anything moves.
 */
#include "game/mechanisms/derricks/RopeDerricks.h"

#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/maths/MathTool.h"
#include "game/frame/PresentationTool.h"
#include "game/frame/audio/AudioTool.h"
#include "game/mechanisms/environment/HangContainer.h"
#include "game/mechanisms/ropes/CraneRope.h"

namespace game {

COMPONENT_FIELDS(WinchDerrick) {
    FIELD(LengthenSpeed, "LengthenSpeed");
    FIELD(MaxLength, "MaxLength");
    FIELD(LLength, "LLength");
    FIELD(Density, "Density");
}

// Lengths become spacings in proportion to MaxLength. With a Density of 0.3 for 12 units, a length
// of 10 starts at 0.25 and a shortest length of 1 gives a lower limit of 0.025. MaxLength is the
// divisor, hence the check before anything else.
void WinchDerrick::Rig(CraneRope& rope, float length, float shortest) {
    if (MaxLength <= 0) throw Error(Path() + ": MaxLength must be above 0");
    // A rope that starts at an end gets the drive that would have brought it there: R when wholly
    // wound up, L when wholly paid out. A start at 10 of 12 gives Stop.
    state = LLength == 0 ? DerrickState::R : LLength == MaxLength ? DerrickState::L : DerrickState::Stop;
    rope.ropeType = RopeType::Crane;
    rope.Init(MaxLength, Density, Density * length / MaxLength);
    rope.LengthenSpeed = LengthenSpeed;
    rope.DensityMini = shortest / MaxLength * Density;
}

void WinchDerrick::Wind(CraneRope& rope, DerrickState drive) {
    // The order has to follow DerrickState, whose value is the index: Stop is 0, L is 1 and R is
    // 2.
    constexpr LengthenStae kWindings[] = {LengthenStae::Static, LengthenStae::Lengthen,
                                          LengthenStae::Shorten};
    rope.SetLengthenStae(kWindings[int(drive)]);
}

// Any drive but L is judged as R. For Stop the answer makes no difference, since the callers put
// Stop in place of a drive that is refused.
bool WinchDerrick::CanWind(const CraneRope& rope, DerrickState drive) {
    return drive == DerrickState::L ? rope.Density < rope.DensityMax : rope.Density > rope.DensityMini;
}

void WinchDerrick::BearingInteract(InteractiveType type, IInteractive::Sender) {
    if (type == InteractiveType::NoActivate) Drive(DerrickState::Stop, 0);
}

// With a container

COMPONENT_FIELDS(DerrickSingle) {
    FIELD(Rope, "_Rope");
    FIELD(MiniLength, "MiniLength");
    FIELD(SoundThreshold, "SoundThreshold");
    FIELD(SoundPos, "SoundPos");
    FIELD(hangContainer, "hangContainer");
}

void DerrickSingle::init() {
    if (!Rope) return;
    // It hangs below the last link, which the rope may destroy.
    if (hangContainer) hangContainer->SuspensionPoint->GetTransform().SetParent(GetTransform());
    Rig(*Rope, LLength, MiniLength);
    if (hangContainer) hangContainer->Init();
}

// The sound ends first, then the rope is rigged again, and the container is reset last, on the new
// rope.
void DerrickSingle::ResetState() {
    SetLoadSound(false);
    init();
    if (hangContainer) hangContainer->ResetState();
}

void DerrickSingle::RestoreToSavedStatus(int lastStep) {
    if (hangContainer) hangContainer->RestoreToSavedStatus(lastStep);
}

void DerrickSingle::Change(float v, int accurateValue) {
    // A positive turn winds up. At the end of the rope the drive becomes Stop, which also silences
    // the load.
    if (const auto drive = DriveOf(v, DerrickState::R))
        Drive(CanWind(*Rope, *drive) ? *drive : DerrickState::Stop, accurateValue);
}

void DerrickSingle::Drive(DerrickState drive, int strength) {
    state = drive;
    // A strength that reaches the threshold starts the sound, and weaker turns then keep it going
    // until a stop. With a threshold of 5, a strength of 4 is heard only if the sound was already
    // on.
    SetLoadSound(drive != DerrickState::Stop && (isPlay || std::abs(strength) >= SoundThreshold));
    Wind(*Rope, drive);
}

bool DerrickSingle::IsRotate() { return Rope->stae != LengthenStae::Static; }

void DerrickSingle::SetLoadSound(bool on) {
    // Only a change is posted, so the commands of each step do not start the sound again.
    if (std::exchange(isPlay, on) == on) return;
    Util::AudioTool::Instance().PostSound(SoundPos ? *SoundPos : Object(), Util::ObjectAudioType::heavyObject,
                                          on);
}

// With two ropes

COMPONENT_FIELDS(DerrickRope) {
    FIELD(RopeL, "_RopeL");
    FIELD(RopeR, "_RopeR");
    FIELD(SoundThreshold, "SoundThreshold");
}

void DerrickRope::init() {
    if (!RopeL || !RopeR) return;
    Rig(*RopeL, LLength, 0);
    // The right rope gets what the left one leaves: 10 of 12 on the left makes 2 on the right.
    Rig(*RopeR, MaxLength - LLength, 0);
}

void DerrickRope::ResetState() {
    SetCableSound(false);
    init();
    RopeR->ResetState();
    RopeL->ResetState();
}

void DerrickRope::Change(float v, int accurateValue) {
    if (const auto drive = DriveOf(v, DerrickState::R)) Drive(*drive, accurateValue);
}

void DerrickRope::Drive(DerrickState drive, int strength) {
    state = drive;
    Wind(*RopeL, drive);
    // The opposite of Stop is Stop, so a stop halts both ropes.
    Wind(*RopeR, Opposite(drive));
    if (drive == DerrickState::Stop) return SetCableSound(false);
    // The ropes are set before this test because IsRotate reads their motion. A weak turn does not
    // start the sound, but it does not end one either.
    if (IsRotate() && std::abs(strength) > SoundThreshold) SetCableSound(true);
}

// One rope that stands still is enough to end the turn, even if the other could go on.
bool DerrickRope::IsRotate() {
    return RopeL->stae != LengthenStae::Static && RopeR->stae != LengthenStae::Static;
}

void DerrickRope::SetCableSound(bool on) {
    if (std::exchange(isCraneCableMove, on) != on)
        Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::craneCableMove, on);
}

// With a door

COMPONENT_FIELDS(DerrickDoor) {
    FIELD(Rope, "_Rope");
    FIELD(MiniLength, "MiniLength");
    FIELD(door, "door");
    FIELD(door_UpPos, "door_UpPos");
    FIELD(door_DowPos, "door_DowPos");
    FIELD(door_UpSpeed, "door_UpSpeed");
    FIELD(door_DowPSpeed, "door_DowPSpeed");
    FIELD(playerIn, "playerIn");
    FIELD(playerOut, "playerOut");
    FIELD(RopeState, "RopeState");
    FIELD(doorMoveSound, "doorMoveSound");
    FIELD(doorStopSound, "doorStopSound");
}

void DerrickDoor::init() {
    if (!Rope) return;
    Rope->isInteractionLayer = true;
    Rig(*Rope, LLength, MiniLength);
}

void DerrickDoor::ResetState() {
    init();
    Rope->ResetState();
}

void DerrickDoor::BearingInteract(InteractiveType type, IInteractive::Sender sender) {
    WinchDerrick::BearingInteract(type, sender);
    if (type != InteractiveType::TriggerStr && type != InteractiveType::TriggerEnd) return;
    // This is set before the lines below, which use it to pick the event and the door's goal.
    isPlayer = type == InteractiveType::TriggerStr;
    (isPlayer ? playerIn : playerOut).Send_Fsm();
    SetDoorSound(door && door->Position() != (isPlayer ? door_UpPos : door_DowPos)->Position());
}

bool DerrickDoor::IsRotate() { return Rope->stae != LengthenStae::Static; }

void DerrickDoor::OnStep() {
    if (!Rope) return;
    const DerrickState drive = isPlayer ? DerrickState::L : DerrickState::R;
    // The rope pays out while somebody hangs on it and winds up otherwise, until it reaches the
    // limit on that side.
    Drive(CanWind(*Rope, drive) ? drive : DerrickState::Stop, 0);
    if (door) MoveDoor();
}

void DerrickDoor::Drive(DerrickState drive, int) {
    // The event is sent only when the drive changes, with 0 for Stop, 1 for L and 2 for R.
    if (std::exchange(state, drive) != drive) RopeState.Send_FsmSetValue(int(drive));
    Wind(*Rope, drive);
}

void DerrickDoor::MoveDoor() {
    const Vector3 goal = (isPlayer ? door_UpPos : door_DowPos)->Position();
    // A door at its goal ends here, so the stop sound below plays once for each arrival.
    if (door->Position() == goal) return;
    const float step = (isPlayer ? door_UpSpeed : door_DowPSpeed) * Clock::StepTime();
    door->SetPosition(Util::MathTool::toLine(door->Position(), goal, step));
    // Arrival is an exact comparison, so it relies on toLine ending on the goal itself and not
    // just near it.
    if (door->Position() != goal) return;
    SetDoorSound(false);
    Util::ExtendTool::PostSound(doorStopSound, Object());
}

// Only an arrival ends it, so it never begins for a door that is there already.
void DerrickDoor::SetDoorSound(bool on) {
    // The running sound is stopped even when a new one begins, so a door that turns back midway
    // does not sound twice at once.
    Util::ExtendTool::StopSound(doorMoveSound, Object());
    if (on) Util::ExtendTool::PostSound(doorMoveSound, Object());
}

} // namespace game
