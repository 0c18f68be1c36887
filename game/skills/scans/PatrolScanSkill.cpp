/*
 * Watches for one target from a patrolling enemy, and answers when it has stayed in view long
 * enough. While a scan is busy, Updata sends each step through DoScan, which counts time in view
 * or passes to OutRangeAction to count time out of it. _isInRange remembers the last step's
 * result, so that stopping and moving the hook happen only when the view changes.
 */
#include "game/skills/scans/PatrolScanSkill.h"

#include "engine/physics/Physics.h"
#include "engine/picture/lights/LightBeam.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/ai/ScanTool.h"
#include "game/ai/ZephAIBrain.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/skills/SkillManager.h"
#include "game/skills/attacks/HookSkill.h"

namespace game {

constexpr float kHookRaiseSpeed = 2, kHookLowerSpeed = 4;

COMPONENT_FIELDS(PatrolScanSkill) {
    FIELD(weaponRange, "weaponRange");
    FIELD(weaponAngle, "weaponAngle");
    FIELD(scanColor, "scanColor");
    FIELD(scanOriginPosOffset, "scanOriginPosOffset");
    FIELD(scanLayerMask, "scanLayerMask");
    FIELD(obstacleMask, "obstacleMask");
    FIELD(scanLight1, "scanLight1");
    FIELD(beam, "beam");
}

void PatrolScanSkill::Scan(Ref<SceneObject> target, float checkTime, float resumeTime,
                           Callback<void()> callback) {
    Abandon();
    if (!Accept(OnSuccess(std::move(callback)), target)) return;
    _checkTime = checkTime;
    _resumeTime = resumeTime;
    _isInRange = false;
    _inRangeTime = 0;
    if (scanLight1) scanLight1->SetActive(true);
    if (beam) beam->SetColour(scanColor);
}

void PatrolScanSkill::Updata(float) {
    // Has its turn first, since SeesTarget uses Target() without a check.
    WatchTarget();
    if (IsBusy()) DoScan();
}

void PatrolScanSkill::DoScan() {
    if (!SeesTarget()) return OutRangeAction();
    // The first step in view only stops the enemy and raises the hook; time counts from the
    // second. With steps of 0.25 s and a checkTime of 0.5 s, the answer comes at the third.
    if (std::exchange(_isInRange, true)) {
        _inRangeTime += Clock::StepTime();
        if (_inRangeTime >= _checkTime) Answer(true);
        return;
    }
    AIBrain().StopMove();
    _outRangeTime = 0;
    if (const Ref<HookSkill> hook = FindHook()) hook->ActiveHook(nullptr, kHookRaiseSpeed);
}

void PatrolScanSkill::OutRangeAction() {
    // The hook goes down as soon as the target is lost, but walking waits for resumeTime. A new
    // sighting sets that wait back to zero.
    if (std::exchange(_isInRange, false)) {
        _inRangeTime = 0;
        if (const Ref<HookSkill> hook = FindHook()) hook->InActiveHook(nullptr, kHookLowerSpeed);
    }
    _outRangeTime += Clock::StepTime();
    if (_outRangeTime >= _resumeTime) AIBrain().ResumeMove();
}

// Unlike the other lights it aims at the feet, and an obstacle behind the target hides that too.
bool PatrolScanSkill::SeesTarget() const {
    const float side = Motor().IsFacingRight() ? 1.0f : -1.0f;
    Vector3 offset = scanOriginPosOffset;
    // Mirrors the eye with the enemy: an offset of (1, 2) becomes (-1, 2) when it faces left. The
    // axis of the cone turns by the same sign.
    offset.x *= side;
    const Vector3 eye = GetTransform().Position() + offset;
    const Vector3 direction = (Target().GetTransform().Position() - eye).Normalised();
    if (!Util::ScanTool::MeetsPlayer(eye, direction, weaponRange, scanLayerMask)) return false;
    const CastHit first = Physics::RayCast(Vector2(eye), Vector2(direction), weaponRange, obstacleMask);
    if (first && first.collider->Object().Tag() == "Obstacle") return false;
    return Util::ScanTool::IsInCone(direction, GetTransform().Right() * side, weaponAngle);
}

// Needs a ZephAIBrain as the character's input, as the result is dereferenced unchecked.
ZephAIBrain& PatrolScanSkill::AIBrain() const { return *Character().m_Input.As<ZephAIBrain>(); }
Ref<HookSkill> PatrolScanSkill::FindHook() const { return Skills().FinAbility<HookSkill>(SkillType::Hook); }

} // namespace game
