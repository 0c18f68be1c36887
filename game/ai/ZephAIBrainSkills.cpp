// The commands that a brain hands to its skills.
#include "engine/base/Log.h"
#include "engine/type/TypeInfo.h"
#include "game/ai/ZephAIBrain.h"
#include "game/skills/SkillManager.h"
#include "game/skills/attacks/CloseAttackSkill.h"
#include "game/skills/attacks/HookSkill.h"
#include "game/skills/attacks/ShootSkill.h"
#include "game/skills/attacks/ShootStingerSkill.h"
#include "game/skills/attacks/UltrasonicWeaponSkill.h"
#include "game/skills/scans/AlertCheckSkill.h"
#include "game/skills/scans/PatrolScanSkill.h"
#include "game/skills/scans/ScanSkill.h"

namespace game {

// For commands that have no way to report a failure.
template <class T>
static Ref<T> NeededSkill(const ZephAIBrain& brain, SkillType type) {
    // A missing skill is logged but still returned as null, so the caller has to test the result.
    const Ref<T> skill = brain.Skills().FinAbility<T>(type);
    if (!skill) Log::Error(brain.Object(), "has no " + T::StaticType().Name());
    return skill;
}

// Watching

void ZephAIBrain::Scan(Vector3 direction, Target target, float duration, Done callback) {
    // The request is kept in the members even when there is no skill to carry it out.
    scanDir = direction;
    scanTarget = target;
    scanDuration = duration;
    const auto skill = Skills().FinAbility<ScanSkill>(SkillType::Scan);
    // Without the skill the callback gets false before Scan returns, so whoever waits for the end
    // can go on.
    skill ? skill->Scan(direction, target, duration, callback) : callback(false);
}

void ZephAIBrain::StopScan() {
    if (const auto skill = Skills().FinAbility<ScanSkill>(SkillType::Scan)) skill->Stop();
}

bool ZephAIBrain::IsInScanZone(const Target& target) const {
    const auto skill = Skills().FinAbility<ScanSkill>(SkillType::Scan);
    // A brain without the skill counts every target as outside the zone.
    return skill && skill->IsInScanZone(target);
}

void ZephAIBrain::PatrolScan(Target target, float checkTime, float resumeTime, Callback<void()> callback) {
    // This callback has no argument that could say false, so without the skill it is not called,
    // and the log entry is the only sign.
    if (const auto skill = NeededSkill<PatrolScanSkill>(*this, SkillType::PatrolScan))
        skill->Scan(target, checkTime, resumeTime, callback);
}

void ZephAIBrain::StartAlertCheck(float checkTime, float checkRange, std::vector<int> targetIds,
                                  Callback<void()> callback) {
    if (const auto skill = NeededSkill<AlertCheckSkill>(*this, SkillType::AlertCheck))
        skill->StartCheck(checkTime, checkRange, std::move(targetIds), callback);
}

// Attacking

void ZephAIBrain::LaunchHook(Target target, bool needKillPlayer, Done callback) {
    // The reset comes before the lookup, so it happens even when the launch then fails for want of
    // a skill.
    ResetActions();
    const auto skill = Skills().FinAbility<HookSkill>(SkillType::Hook);
    skill ? skill->Launch(target, needKillPlayer, callback) : callback(false);
}

void ZephAIBrain::ShootStinger(Target target, Done callback) {
    ResetActions();
    const auto skill = Skills().FinAbility<ShootStingerSkill>(SkillType::ShootStinger);
    skill ? skill->Shoot(target, callback) : callback(false);
}

void ZephAIBrain::Shoot(Target target, float time) {
    // Shoot and ShootFixation share the one skill in the Shoot slot. Neither takes a callback,
    // hence the logged error.
    if (const auto skill = NeededSkill<ShootSkill>(*this, SkillType::Shoot)) skill->Shoot(target, time);
}

void ZephAIBrain::ShootFixation(float angle, float time, float distance, bool isTriggerDestroy,
                                int destroyId) {
    if (const auto skill = NeededSkill<ShootSkill>(*this, SkillType::Shoot))
        skill->ShootFixation(angle, time, distance, isTriggerDestroy, destroyId);
}

void ZephAIBrain::UseUltrasonicWeapon(Target target, bool isForce, Done callback) {
    // There is no reset here, unlike in LaunchHook: RoarAfterLanding calls this in the middle of a
    // landing, and DoLandCallback does the reset when that is over. Without the skill, the roar's
    // finish lets the victim up at once, while its routine still waits out the last second.
    const auto skill = Skills().FinAbility<UltrasonicWeaponSkill>(SkillType::UltrasonicWeapon);
    skill ? skill->UseWeapon(target, isForce, callback) : callback(false);
}

void ZephAIBrain::CloseAttack(Ref<ZephrinCharacterController> hero, Done callback) {
    const auto skill = Skills().FinAbility<CloseAttackSkill>(SkillType::CloseAttack);
    skill ? skill->Attack(hero, callback) : callback(false);
}

void ZephAIBrain::PunctureAttack(Ref<ZephrinCharacterController> hero, Done callback) {
    // For a spear landing, false means that the victim is let up and the landing reported straight
    // after the 1 s delay.
    const auto skill = Skills().FinAbility<PunctureSkill>(SkillType::PunctureAttack);
    skill ? skill->Attack(hero, callback) : callback(false);
}

} // namespace game
