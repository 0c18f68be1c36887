/*
 * Moves a camera smoothly after the weighted mean of its targets. Each Move first continues a
 * resize, then sends the mean through Follow, LookAhead and Ease and closes part of the gap to the
 * result; a leading place overrides that. The shake is added last and kept in m_ShakeOffset,
 * because Place subtracts it again to find the unshaken position. Code that sets x and y must
 * therefore keep that offset in step, or the camera drifts.
 */
#include "engine/camera/CameraRig.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/picture/Camera.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"

ENUM_NAMES(engine::CameraRig::UpdateMode, 0, 2);

namespace engine {

RECORD_FIELDS(CameraRig::ShakePreset) {
    FIELD(m_Name, "Name");
    FIELD(m_Strength, "Strength");
    FIELD(m_Time, "Time");
    FIELD(m_Frequency, "Frequency");
}

RECORD_FIELDS(CameraRig::Target) {
    FIELD(m_Transform, "Transform");
    FIELD(m_Influence, "Influence");
    FIELD(m_Offset, "Offset");
    FIELD(m_Transition, "Transition");
}

COMPONENT_FIELDS(CameraRig) {
    FIELD(m_Targets, "Targets");
    FIELD(m_Mode, "Mode");
    FIELD(m_Smoothness, "Smoothness");
    PROPERTY(Window);
    PROPERTY(LeftFocus);
    PROPERTY(RightFocus);
    FIELD(m_Shakes, "Shakes");
}

namespace {

constexpr float kFocusTime = 0.5f;     // s in which the view turns ahead of the movement
constexpr float kStandingSpeed = 0.1f; // units per second; slower targets keep the view as it is

// Closes the same part of a gap in the same time, however many frames that takes.
float PartOf(float seconds, float smoothness) {
    // With smoothness 0.2, one step of 0.1 s closes 1 - e^-0.5 = 0.39 of the gap; two steps of
    // 0.05 s leave 0.78 * 0.78 = 0.61, which is the same. Zero closes it at once.
    return smoothness > 0 ? 1 - std::exp(-seconds / smoothness) : 1;
}

float Focus(float units) { return units > 0.001f ? units : 0; } // 0.001 stands for off

float Excess(float way, float room) { return way > room ? way - room : way < -room ? way + room : 0; }

} // namespace

Ref<CameraRig> CameraRig::Current() {
    for (CameraRig* rig : Listed<CameraRig>::All())
        if (rig->IsActive()) return rig;
    return {};
}

// Targets

void CameraRig::AddTarget(Transform& target, Vector2 influence, Vector2 offset, float seconds) {
    m_Targets.push_back({target, influence, offset, seconds});
}

void CameraRig::RemoveAllTargets() { m_Targets.clear(); }

void CameraRig::ReplaceFirstTarget(Transform& target) {
    if (m_Targets.empty()) return AddTarget(target);
    // Influence, offset and age stay, so the new one does not fade in again.
    m_Targets[0].m_Transform = target;
}

void CameraRig::SetFirstTargetHeight(float offset) {
    if (!m_Targets.empty()) m_Targets[0].m_Offset.y = offset;
}

// Only notes the wish; Ease measures the gap at the next Move, when the new goal is known.
void CameraRig::EaseOver(float seconds) {
    m_EasesOver = true;
    m_EaseTime = seconds;
}

std::optional<Vector2> CameraRig::MeanOfTargets(float seconds) {
    std::erase_if(m_Targets, [](const Target& target) { return !target.m_Transform; });
    if (m_Targets.empty()) return {};
    Vector2 sum, weights;
    for (Target& target : m_Targets) {
        target.m_Age += seconds;
        // Half a second into a transition of 2 s a target counts a quarter. If it is at x = 10 and
        // a full one at 0, the mean is 2.5 / 1.25 = 2.
        const float grown = target.m_Transition > 0 ? Clamp01(target.m_Age / target.m_Transition) : 1;
        const Vector2 weight = target.m_Influence * grown;
        sum += (Vector2(target.m_Transform->Position()) + target.m_Offset) * weight;
        weights += weight;
    }
    const Vector2 place = Place(); // nobody influences an axis: it stays
    return Vector2(weights.x > 0 ? sum.x / weights.x : place.x, weights.y > 0 ? sum.y / weights.y : place.y);
}

// Moving

void CameraRig::OnEnabled() {
    // A second routine beside a running one would move the camera twice in each step.
    if (m_Steps.IsDone()) m_Steps = StartRoutine(FollowSteps());
}

// A camera that stands must not stay where a shake had moved it.
void CameraRig::OnDisabled() {
    GetTransform().SetPosition(GetTransform().Position() - Vector3(m_ShakeOffset));
    m_ShakeOffset = {};
    m_ShakeTime = 0;
}

Routine CameraRig::FollowSteps() {
    while (true) {
        co_await NextStep();
        // The mode is read anew at each step, so SetMode needs no restart of the routine.
        if (m_Mode == UpdateMode::Step && IsActive()) Move(Clock::StepTime());
    }
}

void CameraRig::OnLateFrame() {
    if (m_Mode == UpdateMode::LateFrame) Move(Clock::FrameTime());
}

Vector2 CameraRig::Place() const { return Vector2(GetTransform().Position()) - m_ShakeOffset; }

// Forgets the followed way as well, so that the jump does not count as movement of the targets.
void CameraRig::MoveTo(float x, float y) {
    GetTransform().SetPosition({x, y, GetTransform().Position().z});
    m_ShakeOffset = {};
    m_Followed.reset();
    m_LastMean.reset();
    m_Goal.reset();
}

void CameraRig::Lead(std::optional<Vector2> place) {
    m_Lead = place;
    m_Behind = {};
    // The goal outlasts the lead, so an EaseOver at its end starts from the last leading place.
    if (place) m_Goal = place; // from where it may ease over to its targets
}

void CameraRig::Move(float seconds) {
    // LookAhead divides by this time.
    if (seconds <= 0) return;
    // Comes first because it may change z, which is read back when the position is set below.
    GoOnResizing(seconds);
    Vector2 place = Place();
    // The mean is also taken while somebody leads, so targets go on ageing and empty ones are
    // removed.
    if (const std::optional<Vector2> mean = MeanOfTargets(seconds); mean && !m_Lead)
        place = Lerp(place, Ease(Follow(*mean, seconds), seconds), PartOf(seconds, m_Smoothness));
    if (m_Lead) place = *m_Lead;
    m_ShakeOffset = ShakeOffset(seconds);
    GetTransform().SetPosition(Vector3(place + m_ShakeOffset, GetTransform().Position().z));
}

Vector2 CameraRig::Follow(Vector2 mean, float seconds) {
    // In a window 4 wide, with m_Followed at 0 and the mean at 3, only 3 - 2 = 1 gets through.
    // Without a window or an earlier place the mean passes unchanged.
    if (!m_Followed || m_Window.y <= 0)
        m_Followed = mean;
    else
        *m_Followed += Vector2(Excess(mean.x - m_Followed->x, m_Window.x / 2),
                               Excess(mean.y - m_Followed->y, m_Window.y / 2));
    return *m_Followed + LookAhead(mean, seconds);
}

Vector2 CameraRig::LookAhead(Vector2 mean, float seconds) {
    // Without an earlier mean the speed is 0, so the first call does not turn the view.
    const float speed = m_LastMean ? (mean.x - m_LastMean->x) / seconds : 0;
    m_LastMean = mean;
    if (std::abs(speed) > kStandingSpeed) m_AheadGoal = speed > 0 ? Focus(m_RightFocus) : -Focus(m_LeftFocus);
    // It may have been switched off while he stands.
    m_AheadGoal = Clamp(m_AheadGoal, -Focus(m_LeftFocus), Focus(m_RightFocus));
    m_Ahead = Lerp(m_Ahead, m_Aside + Vector2(m_AheadGoal, 0), PartOf(seconds, kFocusTime));
    return m_Ahead;
}

Vector2 CameraRig::Ease(Vector2 goal, float seconds) {
    // The gap is old goal minus new goal, so the sum below starts exactly at the old one. The
    // exchange has to stand first: behind a true !m_Goal it would be skipped and the flag would
    // stay set.
    if (std::exchange(m_EasesOver, false) || !m_Goal) m_Behind = m_Goal.value_or(goal) - goal;
    // Shrinking by the share of the time left gives a straight line: with 1 s left and steps of
    // 0.25 s the factors 3/4, 2/3 and 1/2 leave 0.75, 0.5 and 0.25 of the gap, then nothing.
    m_Behind = seconds < m_EaseTime ? m_Behind * (1 - seconds / m_EaseTime) : Vector2();
    m_EaseTime -= seconds;
    m_Goal = goal + m_Behind;
    return *m_Goal;
}

// The size of the view

float CameraRig::ScreenHeight() const {
    const Ref<Camera> camera = Get<Camera>();
    if (!camera) return 0;
    // From z = -10 the plane at depth 0 is 10 units ahead.
    const float depth = -GetTransform().Position().z;
    return (camera->ViewportToWorld({0, 1, depth}) - camera->ViewportToWorld({0, 0, depth})).Length();
}

float CameraRig::HalfHeightAfterResize() const { return m_Resizing ? m_Resizing->to : ScreenHeight() / 2; }

// A perspective camera keeps its field of view and moves, so that what hangs before it still fills the
// screen.
void CameraRig::SetHalfHeight(float units) {
    const Ref<Camera> camera = Get<Camera>();
    if (!camera) return;
    if (camera->GetLens() == Camera::Lens::Orthographic) return camera->SetHalfHeight(units);
    const Vector3 position = GetTransform().Position();
    // Half the height is distance times the tangent of half the angle: 5 units at 60 degrees need
    // 5 / 0.577 = 8.66 units of distance.
    const float distance = units / std::tan(camera->FieldOfView() / 2 * kDegToRad);
    GetTransform().SetPosition({position.x, position.y, -distance});
}

void CameraRig::Resize(float halfHeight, float seconds, std::function<float(float)> easing) {
    // Written as a negation so that NaN is refused too.
    if (!(halfHeight > 0) || !std::isfinite(halfHeight))
        throw Error(Path() + ": the view cannot be " + std::to_string(halfHeight * 2) + " units high");
    m_Resizing = Resizing{ScreenHeight() / 2, halfHeight, seconds, 0, std::move(easing)};
    // Without a duration the size changes now, not at the next Move.
    if (seconds <= 0) GoOnResizing(0);
}

void CameraRig::GoOnResizing(float seconds) {
    if (!m_Resizing) return;
    Resizing& resizing = *m_Resizing;
    resizing.passed += seconds;
    // Sets the end value exactly, whatever the easing returns for 1, and keeps a duration of 0 out
    // of the division below.
    if (resizing.passed >= resizing.seconds) {
        SetHalfHeight(resizing.to);
        return m_Resizing.reset();
    }
    const float part = resizing.passed / resizing.seconds;
    // Unclamped, so an easing may overshoot the end for a while.
    SetHalfHeight(LerpUnclamped(resizing.from, resizing.to, resizing.easing ? resizing.easing(part) : part));
}

// Shaking

void CameraRig::Shake(const std::string& preset) {
    const auto found = std::ranges::find(m_Shakes, preset, &ShakePreset::m_Name);
    if (found == m_Shakes.end())
        return Log::Once(LogKind::Warning, Path() + ": no shake is called " + preset);
    Shake(int(found - m_Shakes.begin()));
}

void CameraRig::Shake(int preset) {
    if (preset < 0 || preset >= int(m_Shakes.size()))
        return Log::Once(LogKind::Warning, Path() + ": there is no shake " + std::to_string(preset));
    // A copy, so later changes to the list leave the running shake alone; a new shake replaces the
    // old one.
    m_Shaking = m_Shakes[preset];
    m_ShakeTime = m_Shaking.m_Time;
}

// Two waves that do not meet, dying away.
Vector2 CameraRig::ShakeOffset(float seconds) {
    m_ShakeTime -= seconds;
    // Also catches a preset whose time is 0, before the division by it.
    if (m_ShakeTime <= 0) return {};
    const float angle = m_ShakeTime * m_Shaking.m_Frequency * 2 * kPi;
    // The strength falls in a straight line: 0.2 units are 0.1 at half time.
    return Vector2(std::sin(angle), std::cos(angle * 1.3f)) *
           (m_Shaking.m_Strength * m_ShakeTime / m_Shaking.m_Time);
}

} // namespace engine
