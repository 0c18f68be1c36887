#include "game/characters/model/Gait.h"

#include <cmath>
#include <utility>

#include "engine/animation/Animator.h"
#include "engine/base/Maths.h"
#include "engine/physics/Physics.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/LayerMgr.h"

namespace game {

constexpr float kFastestGait = 12;      // units a second; what moves him faster has put him somewhere else
constexpr float kFootingReach = 0.35f;  // above and below his soles
constexpr float kSteepestFooting = 50;  // degrees
constexpr float kFootingRate = 25;      // a second: how fast the bones settle
constexpr float kLeastTouchdown = 0.3f; // a lower drop is a step

COMPONENT_FIELDS(Gait) {
    FIELD(m_Bones, "Bones");
    FIELD(m_Feet, "Feet");
    FIELD(m_Accents, "Accents");
    FIELD(m_Lying, "Lying");
}

void Gait::GetModule() {
    m_LastPosition = Character().Position();
    m_FacesRight = Motor().IsFacingRight();
}

void Gait::Updata(float dt) {
    Animator& animator = Animat().GetAnimatorIfNeeds();
    animator.SetFloat("GroundSpeed", GroundSpeed(dt));
    animator.SetFloat("Rise", Motor().Velocity().y);
    m_LastPosition = Character().Position();
    m_Found = FindFooting();
    PlayAccents();
}

void Gait::PlayAccents() {
    const bool facesRight = Motor().IsFacingRight();
    if (std::exchange(m_FacesRight, facesRight) != facesRight) return m_Accents->Play("Turn", 0);
    if (Motor().IsGrounding() && Motor().airDropHeight > kLeastTouchdown) m_Accents->Play("Touchdown", 0);
}

// The motor knows the speed without that of moving ground. While it rests, what he holds moves him.
float Gait::GroundSpeed(float dt) const {
    if (!IsLock(Locked::Physics))
        return Motor().IsFacingRight() ? Motor().Velocity().x : -Motor().Velocity().x;
    if (dt <= 0) return 0;
    const float speed = Dot(Character().Position() - m_LastPosition, Character().Dir()) / dt;
    return std::abs(speed) > kFastestGait ? 0 : speed;
}

// His box rests on a slope with one corner, so the ground is lower under its middle.
Gait::Footing Gait::FindFooting() const {
    if (!Motor().IsGrounded()) return {};
    const Transform& model = GetTransform();
    const Vector2 start(model.ToWorld({0, kFootingReach})), down(-model.Up());
    const CastHit ground =
        Physics::RayCast(start, down, 2 * kFootingReach, {LayerMgr::Ground2Mask(), false, false});
    if (!ground) return {};
    const float slope = SignedAngle(Vector2::Up, Vector2(model.WorldToLocal().Direction(ground.normal)));
    if (std::abs(slope) > kSteepestFooting) return {};
    // No more than the slope explains: at the edge of a step the ray finds the floor below.
    const float most = Body().width / 2 * std::tan(std::abs(slope) * kDegToRad) + 0.03f;
    return {slope, Clamp(ground.distance - kFootingReach, 0, most)};
}

void Gait::OnLateFrame() {
    const float part = 1 - std::exp(-kFootingRate * Clock::FrameTime());
    m_Shown = {Lerp(m_Shown.slope, m_Found.slope, part), Lerp(m_Shown.gap, m_Found.gap, part)};
    m_Bones->SetLocalPosition({0, -m_Shown.gap});
    m_Bones->SetLocalEulerAngles({0, 0, m_Shown.slope * m_Lying});
    m_Feet->SetLocalEulerAngles({0, 0, m_Shown.slope * (1 - m_Lying)});
}

} // namespace game
