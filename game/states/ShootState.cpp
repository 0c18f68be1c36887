/*
 * Fires a single shot as soon as the state begins, then goes to Idle within the same call. The
 * line that shows the shot outlasts the state, so a delayed callback switches it off.
 */
#include "game/states/ShootState.h"

#include "engine/base/Log.h"
#include "engine/physics/Physics.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/type/Fields.h"
#include "game/ai/ZephAIBrain.h"
#include "game/characters/hero/Robot.h"

namespace game {

constexpr float kShotDuration = 0.1f; // s

COMPONENT_FIELDS(ShootState) {
    FIELD(weaponRange, "weaponRange");
    FIELD(shootOffset, "shootOffset");
}

void ShootState::StartState() {
    const Ref<ZephAIBrain> brain = Character().m_Input.As<ZephAIBrain>();
    // Without a ZephAIBrain or a target there is no shot.
    if (!brain || !brain->shootTarget) return SwitchState(StateType::Idle);
    Shoot(brain->shootTarget->GetTransform());
}

void ShootState::Shoot(const Transform& target) {
    const Vector3 way = target.Position() - Character().Position();
    const Vector3 origin = Character().Position() + shootOffset;
    // Only the first thing hit counts, so whatever stands in between shields the hero. The
    // direction is measured from the character, not from the offset origin, so the ray runs
    // parallel to the line between the two.
    const CastHit hit = Physics::RayCast(Vector2(origin), Vector2(way), weaponRange);
    ShootEffect(origin, hit ? Vector3(hit.point) : origin + way.Normalised() * weaponRange);
    if (hit && hit.collider->Object().Tag() == "Player") {
        Log::Note("Dead");
        if (const auto hero = RobotIn(*hit.collider)) hero->Die(DieType::Shot);
    }
    SwitchState(StateType::Idle);
}

void ShootState::ShootEffect(Vector3 from, Vector3 to) {
    const Ref<LineRenderer> beam = Get<LineRenderer>();
    beam->SetPoints({from, to});
    beam->SetEnabled(true);
    // The callback holds the line itself and needs nothing from the state, which has been left by
    // then.
    m_Afterglow.Start(kShotDuration, {beam, [beam] { beam->SetEnabled(false); }});
}

} // namespace game
