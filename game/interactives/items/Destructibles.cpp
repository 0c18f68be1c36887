/*
 * Shows destructible scenery whole, breaking or already broken. The flower bed swaps its parts for
 * fragments and burns its plants in a routine, the pillar hands its broken look to a debris group,
 * and the windmill only changes animator states. ResetState makes each whole again;
 * RestoreToSavedStatus, where there is one, goes to the broken look without the shake, vibration
 * or sound of the event.
 */
#include "game/interactives/items/Destructibles.h"

#include "engine/animation/Animator.h"
#include "engine/message/Messages.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Material.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/input/InputMgr.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/interactives/items/ExplodableCombine.h"

namespace game {

constexpr int kBurstShake = 2;                              // preset of the camera
constexpr float kPlantBurnTime = 0.3f, kPlantsApart = 0.1f; // s

COMPONENT_FIELDS(FlowerBedDestructComp) {
    FIELD(detectCollider, "detectCollider");
    FIELD(explodableObj, "explodableObj");
    FIELD(explosionForce, "explosionForce");
    FIELD(originalObjs, "originalObjs");
    FIELD(effect, "effect");
    FIELD(burnPlants, "burnPlants");
}

void FlowerBedDestructComp::OnStart() {
    Messages::Add("MSG_DESTRUCT_FLOWER_BED", Bind<&FlowerBedDestructComp::DestructMsgHandle>(*this));
}

void FlowerBedDestructComp::Destruct(Vector3) {
    const Ref<CharacterController> hero = Robot();
    // A dead hero prevents the burst, but a missing one does not.
    if (hero && hero->IsDie()) return;
    GameCameraManager::Instance().Shake(kBurstShake);
    GameLogicFuncs::SetJoyStickVibration(1, 1);
    // Must come before explode and Burn: it switches the fragments' object on, and it stops all
    // routines, which would include a Burn started earlier.
    ShowBroken(true);
    explodableObj->explode();
    explosionForce->doExplosion();
    StartRoutine(Burn());
}

void FlowerBedDestructComp::ResetState() {
    explodableObj->deleteFragments();
    ShowBroken(false);
}

void FlowerBedDestructComp::RestoreToSavedStatus(int) {
    // Only the whole parts are hidden and the fragments shown; the effect and the burning plants
    // are left as they are.
    ShowWhole(false);
    explodableObj->Object().SetActive(true);
    explodableObj->explode();
}

void FlowerBedDestructComp::ShowWhole(bool isWhole) {
    detectCollider->SetEnabled(isWhole);
    for (const Ref<SceneObject>& part : originalObjs) part->SetActive(isWhole);
}

void FlowerBedDestructComp::ShowBroken(bool isBroken) {
    StopAllRoutines();
    ShowWhole(!isBroken);
    explodableObj->Object().SetActive(isBroken);
    effect->SetActive(isBroken);
    for (const Ref<SpriteRenderer>& plant : burnPlants) plant->Object().SetActive(isBroken);
}

Routine FlowerBedDestructComp::Burn() {
    const auto show = [this](float time) {
        for (const Ref<SpriteRenderer>& plant : burnPlants) {
            // Each plant starts 0.1 s after the one before. At 0.25 s the first is at 0.83, the
            // second at 0.5, the third at 0.17, and a fourth is still held at 0 by the clamp.
            plant->OwnMaterial().SetFloat("_Destroyer_Value_1",
                                          std::clamp(time / kPlantBurnTime, 0.0f, 1.0f));
            time -= kPlantsApart;
        }
    };
    const float total = kPlantBurnTime + kPlantsApart * float(burnPlants.size());
    for (float time = 0; time < total;) {
        // Time advances before it is shown, so the last pass has reached the total and leaves
        // every plant at 1. Three plants give a total of 0.6 s, and the third is done at 0.5 s.
        time += Clock::FrameTime();
        show(time);
        co_await NextFrame();
    }
}

COMPONENT_FIELDS(PillarDestruct) { FIELD(explodable, "explodable"); }

void PillarDestruct::OnCreated() {
    DestructableObj::OnCreated();
    save.Save(GetTransform());
    if (explodable) ExplodableMgr::Instance().Enroll(*explodable).Init(Object());
}

void PillarDestruct::Destruct() { Destruct(GetTransform().Position()); }

void PillarDestruct::Destruct(Vector3 pos) {
    // Further hits do nothing until ResetState clears the flag, so DestructEv fires once for each
    // break.
    if (isDestruct) return;
    GameLogicFuncs::SetJoyStickVibration(1, 1);
    m_Debris = ExplodableMgr::Instance().Enroll(*explodable);
    m_Debris->Init(Object());
    m_Debris->Destruction(pos);
    isDestruct = true;
    Object().SetActive(false);
    // Called last, so a listener finds the flag set and the pillar switched off.
    if (DestructEv) DestructEv();
}

void PillarDestruct::ResetState() {
    save.Restore();
    // The reference is emptied as it is taken, so a second reset leaves that group alone; it is
    // null if the pillar was never broken.
    if (const Ref<ExplodableCombine> debris = std::exchange(m_Debris, {})) debris->ResetState();
    isDestruct = false;
    Object().SetActive(true);
}

COMPONENT_FIELDS(WindmillDestruct) {
    FIELD(animator, "animator");
    FIELD(DestructName, "DestructName");
    FIELD(InitName, "InitName");
    FIELD(SavedName, "SavedName");
}

void WindmillDestruct::OnCreated() {
    // Set before the base call, which reads it to decide on registering, so the content's value
    // does not matter here.
    AutoRegist = true;
    DestructableObj::OnCreated();
}

void WindmillDestruct::Destruct() {
    // Sets the flag and tests its old value in one step, so the sound and the fade start only on
    // the first call.
    if (std::exchange(isDestruct, true)) return;
    Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::windMillBreak);
    animator->CrossFade(DestructName, 0.3f);
}

void WindmillDestruct::ResetState() {
    isDestruct = false;
    Timer::Instance().NextFrame(Bind<&WindmillDestruct::ShowWhole>(*this));
}

void WindmillDestruct::ShowWhole() {
    // A frame has passed since the reset; if the windmill was destroyed or restored as broken
    // meanwhile, the flag is up again and that animation is left to play.
    if (!isDestruct) animator->Play(InitName, 0);
}

void WindmillDestruct::RestoreToSavedStatus(int) {
    isDestruct = true;
    animator->Play(SavedName);
}

} // namespace game
