/*
 * Fires a laser at an object, or at a marker placed by angle and distance. Both ways in go through
 * Begin, which clears away an earlier shot, and then run Fire: it charges, switches the beam on
 * and waits. While isShoot is set, Updata redraws the beam towards the target and strikes what
 * lies between. ShootOver, called when the time is up or the wanted object is destroyed, starts
 * the fade, and PutOut gives the answer.
 */
#include "game/skills/attacks/ShootSkill.h"

#include <ranges>

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/model/IKManager.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/items/DestructableObj.h"

namespace game {

COMPONENT_FIELDS(ShootSkill) { FIELD(r, "r"); }

void ShootSkill::InitModule(CharacterController& character) {
    LaserSkill::InitModule(character);
    baseTag = SceneObject::Create(std::string(Object().Tag()), &Object());
}

void ShootSkill::InitSkill() {
    LaserSkill::InitSkill();
    IsTriggerDestroy = false;
}

IKManager& ShootSkill::Iks() const { return *Model().m_ikMgr; }

// Charging

void ShootSkill::Shoot(Ref<SceneObject> target, float timer) {
    if (!target || !Begin()) return;
    _target = target;
    Motor().Look(GetTransform().Position().x <= target->GetTransform().Position().x);
    Perform(Fire(timer, {}));
}

// The settings are stored after Begin, because Begin may put out an earlier shot, and PutOut
// resets _DestroyId to -1.
void ShootSkill::ShootFixation(float Angle, float timer, float dis, bool isTriggerDestroy, int DestroyId) {
    if (!Begin()) return;
    _target = baseTag;
    IsTriggerDestroy = isTriggerDestroy;
    _DestroyId = DestroyId;
    Perform(Fire(timer, Vector2(Angle, dis)));
}

// Ends whatever is left of an earlier shot: StopFade deals with a fading one, the second line with
// one that is charging or firing. PutOut answers the old shot before Accept is asked for the new
// one.
bool ShootSkill::Begin() {
    StopFade();
    if (IsBusy()) PutOut();
    if (!Accept(nullptr)) return false;
    Hold(Locked::State);
    preShootEffect->GetTransform().SetParent(shootPos, KeepPlace::Reset);
    preShootEffect->SetActive(true);
    Animat().SetAnimatorState(AnimaStateId::AttackReady_F);
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::bossPreLaser);
    return true;
}

Routine ShootSkill::Fire(float timer, std::optional<Vector2> angleAndDistance) {
    co_await Seconds(kChargeTime);
    // Placed after the charge, so the angle is measured from where the beam starts now, not from
    // where it was a second ago.
    if (angleAndDistance) PlaceMarker(angleAndDistance->x, angleAndDistance->y);
    Animat().SetAnimatorState(AnimaStateId::Attacking_F);
    PlayHitSound(true);
    DrawStart(BeamStart()); // the first step draws the rest
    DrawEnd(BeamStart(), false);
    ShowBeam();
    // From here on Updata draws and strikes; until now the beam has no length.
    isShoot = true;
    Iks().SetIkAct(IKType::head, true);
    co_await Seconds(timer);
    ShootOver();
}

// From then on it goes with the character, so a flyer sweeps the ground.
void ShootSkill::PlaceMarker(float angle, float distance) {
    // The head's IK target serves as a ruler: put at the beam's start and turned, it converts a
    // distance along its own x axis into a world position. An angle of -90 gives a local rotation
    // of 0, and an angle of 0 gives 90.
    Transform& aim = Iks().GetIk(IKType::head)->GetTransform();
    aim.SetPosition(BeamStart());
    aim.SetLocalEulerAngles({0, 0, angle + 90});
    baseTag->GetTransform().SetParent(Character().GetTransform());
    baseTag->GetTransform().SetPosition(aim.ToWorld({distance, 0, 0}));
}

// The beam

void ShootSkill::Updata(float) {
    if (!isShoot || !_target) return;
    const Vector3 goal = _target->GetTransform().Position();
    Iks().SetIkPos(IKType::head, goal, -1);
    DrawStart(BeamStart());
    const Vector2 from(_pos1), dir(goal - _pos1);
    // Overwritten in each step with the distance to the target, so the cast ends there, whatever
    // range was set.
    weaponRange = dir.Length();

    const std::vector<CastHit> hits = Physics::CircleCastAll(from, r, dir, weaponRange, detectLayerMask);
    // The beam is drawn only as far as the nearest hit, yet each valid hit is struck, also those
    // behind it. With no hits this is the end iterator, which the next line doesn't touch.
    const auto nearest =
        std::ranges::min_element(hits, {}, [&](const CastHit& hit) { return (hit.point - from).Length(); });
    DrawEnd(hits.empty() ? goal : Vector3(nearest->point), !hits.empty());
    for (const CastHit& hit : hits | std::views::reverse)
        if (hit) Strike(hit);
}

void ShootSkill::Strike(const CastHit& hit) {
    const Ref<CharacterController> player = Player();
    if (hit.collider->Object().Tag() == "Player" && player && !player->IsDie())
        player->Die(DieType::Punctured);

    const Ref<DestructableObj> thing = IsTriggerDestroy ? hit.object->Get<DestructableObj>() : nullptr;
    if (!thing || (_DestroyId >= 1 && thing->Id != _DestroyId)) return;
    thing->Destruct();
    ShootOver();
}

// Its end

void ShootSkill::ShootOver() {
    if (isShoot) return StartFade();
    // The hit sound runs from the end of the charge until PutOut, so a busy skill without it is
    // still charging. During a fade neither line applies, which makes a second call harmless, such
    // as the one from Fire after Strike has already ended the beam.
    if (IsBusy() && !_isPlayingHitSound) PutOut(); // it was still charging
}

void ShootSkill::PutOut() {
    LaserSkill::PutOut();
    Iks().SetIkAct(IKType::head, false);
    Animat().SetAnimatorState(AnimaStateId::Supspension);
    _DestroyId = -1;
    // The answer comes last, when the beam, the head and the animation are already back at rest.
    Answer(true);
}

} // namespace game
