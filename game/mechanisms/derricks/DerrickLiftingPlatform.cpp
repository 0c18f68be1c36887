/*
 * Lowers and raises a platform and keeps its cables and axles in step with it. A command runs
 * through Drive, which asks CanTravel, moves by one step in Travel and then decides whether the
 * stop is heard. CurLength, the depth below the derrick, is shared by all of these. PutAt sets a
 * depth at once for the start, a reset or a restore; it needs the axle angles that init notes
 * first.
 */
#include "game/mechanisms/derricks/DerrickLiftingPlatform.h"

#include "engine/picture/lines/LineRenderer.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/objects/Physics2Dt.h"
#include "game/foundation/objects/UtilEngine.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

constexpr float kGroundClearance = 2.8f; // below the right cable's end
constexpr float kAxleEasing = 0.2f, kAxleEasingInterval = 0.1f;
constexpr int kAxleEasings = 10;

COMPONENT_FIELDS(DerrickLiftingPlatform) {
    FIELD(LengthenSpeed, "LengthenSpeed");
    FIELD(MaxLength, "MaxLength");
    FIELD(CurLength, "CurLength");
    FIELD(SoundThreshold, "SoundThreshold");
    FIELD(L, "L");
    FIELD(LEndPos, "LEndPos");
    FIELD(R, "R");
    FIELD(REndPos, "REndPos");
    FIELD(Terrace, "Terrace");
    FIELD(Axle, "Axle");
    FIELD(Axle2, "Axle2");
}

// The start is noted here, since a restore may come before the first frame.
void DerrickLiftingPlatform::init() {
    Derrick::init();
    if (!Terrace) return;
    baseLength = CurLength;
    baseRotateAxle = Axle->EulerAngles();
    baseRotateAxle2 = Axle2->EulerAngles();
    PutAt(CurLength);
}

void DerrickLiftingPlatform::PutAt(float depth) {
    CurLength = depth;
    const Vector3 place = Terrace->LocalPosition();
    Terrace->SetLocalPosition({place.x, -depth, place.z});
    UpdataLine();
    // An easing that is still under way would turn its axle away from the start angle again, so it
    // ends before the angles are put back.
    if (tp) Timer::Instance().Remove(tp);
    Axle->SetEulerAngles(baseRotateAxle);
    Axle2->SetEulerAngles(baseRotateAxle2);
}

void DerrickLiftingPlatform::UpdataLine() const {
    L->SetPoints({L->GetTransform().Position(), LEndPos->Position()});
    R->SetPoints({R->GetTransform().Position(), REndPos->Position()});
}

// Commands

void DerrickLiftingPlatform::Change(float v, int accurateValue) {
    if (const auto drive = DriveOf(v, DerrickState::L)) Drive(*drive, accurateValue);
}

void DerrickLiftingPlatform::BearingInteract(InteractiveType type, IInteractive::Sender) {
    if (type == InteractiveType::NoActivate) Drive(DerrickState::Stop, 0);
}

void DerrickLiftingPlatform::Drive(DerrickState drive, int strength) {
    // The old state is needed here: a stop command counts only if the platform was being driven.
    // If a step of travel follows, the test for the end of the way replaces this value.
    bool stops = std::exchange(state, drive) != DerrickState::Stop && drive == DerrickState::Stop;
    if (CanTravel()) {
        Travel();
        // One strong step sets the flag and weaker ones leave it set, until a command comes that
        // cannot travel. With a threshold of 5, a strength of 6 sets it and 5 does not.
        ishangerPlatformMove |= std::abs(strength) > SoundThreshold;
        stops = drive == DerrickState::R ? CurLength >= MaxLength : CurLength <= 0;
    } else {
        state = DerrickState::Stop;
        ishangerPlatformMove = false;
    }
    if (stops) Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::hangerPlatformStop);
}

bool DerrickLiftingPlatform::CanTravel() const {
    if (state != DerrickState::R) return state == DerrickState::L && CurLength > 0;
    return CurLength < MaxLength &&
           Util::Physics2Dt::RaycastAllExcludeChild(GetTransform(), Vector2(REndPos->Position()),
                                                    Vector2::Down, kGroundClearance, LayerMgr::GroundMask())
               .empty();
}

void DerrickLiftingPlatform::Travel() {
    const bool rises = state == DerrickState::L;
    UpdataLine();
    const float way = LengthenSpeed * (rises ? Clock::FrameTime() : -Clock::StepTime());
    Util::UtilEngine::SetY(*Terrace, Terrace->Position().y + way);
    // The step is made in world height but the depth is a local one, so it is read back from the
    // platform instead of being summed up.
    CurLength = -Terrace->LocalPosition().y;
    AxleRotate(Axle, rises ? 180 : 0);
    AxleRotate(Axle2, rises ? 0 : 180);
}

// Takes one step at once and leaves the rest to a timer. Each step covers a fifth of the angle
// that is left: from 0 towards 180 it reaches 36, then 64.8. Both axles share tp, so a new call
// ends the easing of the call before.
void DerrickLiftingPlatform::AxleRotate(const Ref<Transform>& axle, float angle) {
    // The axle is captured by value because the timer runs this after the call has returned.
    const auto ease = [axle, angle] {
        const Vector3 angles = axle->EulerAngles();
        axle->SetEulerAngles({angles.x, angles.y, Lerp(angles.z, angle, kAxleEasing)});
    };
    ease();
    if (tp) Timer::Instance().Remove(tp);
    tp = Timer::Adds(kAxleEasingInterval, kAxleEasings, {axle, ease});
}

} // namespace game
