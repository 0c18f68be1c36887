/*
 * Moves the aim point by the stick or towards targets, and makes arm and head follow.
 * GetScreenShowPos runs the free mode, in which targets near the point draw it, or the snapping
 * mode, in which it jumps between targets and adsorbdir remembers the current one. SetAim keeps
 * m_SelectsPos and joystickRelativePos in agreement, so the stick goes on from where a target has
 * drawn the point. OnLateFrame then applies m_IkSceePos, which the choice of a target sets, for as
 * long as m_SelectsIk is on.
 */
#include <algorithm>

#include "engine/base/Maths.h"
#include "engine/run/Clock.h"
#include "game/characters/CharacterBrain.h"
#include "game/foundation/maths/MathTool.h"
#include "game/skills/aiming/Selects.h"

// The aim point, what draws it to a target, and the arm and head that follow it.
namespace game {

constexpr float kFarAway = 999;
constexpr float kWidestSnap = 60; // degrees from the stick's direction
constexpr float kStickAtRest = 0.01f;
constexpr float kAlreadyOnIt = 0.3f;
constexpr float kAimAfterLoss = 1.2f, kAimWithoutSnap = 2; // units in front of the head
constexpr float kDriftCast = 0.1f, kSnapCast = 0.05f;      // lengths

void Selects::InputSecondaryReset() {
    // With m_ChooseMaxFrom 8 the point starts 4 units ahead of him and 1 up.
    joystickRelativePos = Vector2(Dir() * (m_ChooseMaxFrom / 2) + Vector3::Up);
    m_SelectsPos =
        Util::MathTool::toWorlPosToScreenInToWorldPos(Character().Position() + Vector3(joystickRelativePos));
}

void Selects::GetScreenShowPos() {
    if (AdsorbdirType == kFreeAim) Rocker();
    if (AdsorbdirType == kSnappingAim) Rocker2();
}

void Selects::SetAim(Vector3 point) {
    m_SelectsPos = {point.x, point.y, ArmPos().z};
    joystickRelativePos = Vector2(m_SelectsPos - Character().Position());
}

// In real time, so that slow motion does not slow the aim.
void Selects::MoveAim(Vector2 way) {
    joystickRelativePos += way * (JoystickMoveMultiplier * Clock::RealFrameTime());
    // SetAim works the offset out again from the converted point, so anything the conversion
    // changes doesn't pile up in joystickRelativePos.
    SetAim(
        Util::MathTool::toWorlPosToScreenInToWorldPos(Character().Position() + Vector3(joystickRelativePos)));
}

// Free aim

void Selects::Rocker() {
    const Vector2 stick = Character().m_Input->GetInputSecondary();
    const bool isDrawn = stick == Vector2::Zero ? DriftToNearest() : BendTowardsTarget(stick.Normalised());
    // Needed with the stick at rest too: the offset counts from his feet, so the point moves along
    // when he does.
    if (!isDrawn) MoveAim(stick);
}

bool Selects::DriftToNearest() {
    Ref<CharacterController> nearest;
    float least = kFarAway;
    for (const Ref<CharacterController>& one : Suitable(Around(m_SelectsPos, adsorbRs, kDriftCast))) {
        const float distance = Distance(Vector2(one->Position()), Vector2(m_SelectsPos));
        if (distance >= least || !Detection(one->GetTransform())) continue;
        nearest = one;
        least = distance;
    }
    if (!nearest) return false;
    // Covers a share of the remaining way in each frame: a curve value of 3 and a frame of 0.02 s
    // close 6 percent of the gap.
    SetAim(Lerp(m_SelectsPos, nearest->Position(), m_Curve.At(least) * Clock::RealFrameTime()));
    return true;
}

bool Selects::BendTowardsTarget(Vector2 direction) {
    Vector2 pull;
    float least = kWidestSnap;
    for (const Ref<CharacterController>& one : Suitable(Around(m_SelectsPos, adsorbRs, kSnapCast))) {
        const Vector2 way = Vector2(one->Position() - m_SelectsPos).Normalised();
        if (Angle(way, direction) >= least || !Detection(one->GetTransform())) continue;
        pull = way;
        least = Angle(way, direction);
    }
    if (least == kWidestSnap) return false;
    // Normalised, so a target bends the direction without adding speed; the point then moves as
    // with a full stick, however slightly it is pushed.
    MoveAim((direction + pull * m_Curve.At(least)).Normalised());
    return true;
}

// Snapping aim

void Selects::Rocker2() {
    if (adsorbdir) KeepSnap();
    const Vector2 stick = Character().m_Input->GetInputSecondary();
    const bool isDeflected = std::abs(stick.x) > kStickAtRest && std::abs(stick.y) > kStickAtRest;
    // A snap is reconsidered only when the stick is out on both axes. Without a snap the search
    // runs even with the stick at rest, though no sooner than movertc2 allows.
    if ((adsorbdir && !isDeflected) || !movertc2->isok) return;
    movertc2->Reset();
    MouseAdsorb2(stick);
}

void Selects::KeepSnap() {
    const bool isInRange =
        std::ranges::any_of(Around(Head(), m_ChooseMaxFrom, kSnapCast), [this](const CastHit& hit) {
            return hit.object == &adsorbdir->Object() || &hit.collider->Object() == &adsorbdir->Object();
        });
    if (isInRange && Detection(*adsorbdir) && !IsNoObjBlocked(*adsorbdir))
        return SetAim(adsorbdir->Position());
    adsorbdir = nullptr;
    m_SelectsPos = Head() + Dir() * kAimAfterLoss;
}

void Selects::MouseAdsorb2(Vector2 inptAx) {
    const Characters candidates = Suitable(Around(Head(), m_ChooseMaxFrom, kSnapCast));
    if (candidates.empty()) return;
    adsorbdir = NextSnap(candidates, inptAx.Normalised());
    if (adsorbdir && !IsNoObjBlocked(*adsorbdir)) return SetAim(adsorbdir->Position());
    adsorbdir = nullptr;
    const Transform& first = candidates.front()->GetTransform();
    // Goes to the first candidate without snapping to it, so adsorbdir stays empty and a later
    // pass searches again.
    SetAim(IsNoObjBlocked(first) ? Head() + Dir() * kAimWithoutSnap : first.Position());
}

Ref<Transform> Selects::NextSnap(const Characters& candidates, Vector2 direction) const {
    Ref<Transform> best = adsorbdir;
    float bestDx = kFarAway, bestAngle = kFarAway;
    for (const Ref<CharacterController>& one : candidates) {
        const Vector2 way(one->Position() - m_SelectsPos);
        const float dx = std::abs(way.x), angle = Angle(way, direction);
        // With several candidates, the one the aim point is already on is passed over, so that the
        // stick can move on to another.
        if (best && candidates.size() > 1 && dx < kAlreadyOnIt && std::abs(way.y) < kAlreadyOnIt) continue;
        // The least distance along x wins. Once there is a best, its angle limits the next: a
        // current snap yields only to one within 60 degrees, and after a hit at 40 degrees the
        // limit is 40. With no best yet, the angle doesn't matter. If nobody qualifies, the
        // current snap is returned.
        if (dx >= bestDx || (best && angle > std::min(bestAngle, kWidestSnap))) continue;
        if (!Detection(one->GetTransform())) continue;
        best = one->GetTransform();
        bestDx = dx;
        bestAngle = angle;
    }
    return best;
}

// Arm and head

void Selects::OnLateFrame() {
    // Zero stands for no point set so far.
    if (!m_SelectsIk || m_IkSceePos == Vector3::Zero) return;
    IKManager& ik = Ikm();
    // The same m_Ikt can give another hand after a turn. The former one has to be released, or
    // both would reach; while he hangs it is left on.
    if (const Ref<BoneIk> before = std::exchange(m_Hand, ik.GetIk(m_Ikt)); before != m_Hand && !IsHanging())
        ik.SetIkAct(before, false);
    ik.SetIkAct(m_Ikt, true);
    ik.SetIkPos(m_Ikt, m_IkSceePos, IkSpeed);
    ik.HeadSee(m_IkSceePos, IsIkHeadSee, IkHeadWeight, IkHeadSpeed);
}

void Selects::StopLooking() const { Ikm().HeadSee(m_IkSceePos, false); }

void Selects::InactviateIk() {
    // Both sides, since the hand that pointed may have changed since.
    Ikm().SetIkAct(IKType::Left, false);
    Ikm().SetIkAct(IKType::Right, false);
    StopLooking();
}

} // namespace game
