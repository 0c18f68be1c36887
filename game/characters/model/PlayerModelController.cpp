/*
 * Serves a rig that is driven by IKs: its body points are the bones that the IKs target, not the
 * fields of the base class, and showing or hiding covers the bones as well as the meshes.
 * InitModule fetches the IK manager and the bones, which the other methods use without a test, so
 * it has to run first.
 */
#include "game/characters/model/PlayerModelController.h"

#include "engine/base/Maths.h"
#include "engine/picture/SortingGroup.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/ZephEffectsController.h"
#include "game/characters/model/ArmAppearanceCtr.h"
#include "game/characters/model/ExpressionController.h"
#include "game/characters/model/IKManager.h"
#include "game/characters/motor/CharacterGraphics.h"
#include "game/characters/motor/CharacterMotor2D.h"

namespace game {

constexpr float kSmallRoll = 10; // degrees

// The bone that an IK turns. The IK's own object is no point of the body: it rests at the feet while it is
// off.
static Ref<Transform> BoneOf(const IKManager& iks, IKType type) {
    // Neither the IK nor its target is tested, so the manager must have both for each type asked
    // for.
    return iks.GetIk(type)->Target()->GetTransform();
}

COMPONENT_FIELDS(PlayerModelController) {
    FIELD(setSprite, "setSprite");
    FIELD(disableSortingGroupOnInit, "disableSortingGroupOnInit");
    FIELD(spriteLights, "spriteLights");
    FIELD(rspeed, "rspeed");
}

void PlayerModelController::InitModule(CharacterController& character) {
    ModelController::InitModule(character);
    m_skin = Get<Skin>();
    m_ikMgr = Get<IKManager>();
    appearanceCtr = Get<ArmAppearanceCtr>();
    ModelEffects = Get<ZephEffectsController>();
    expressionCtr = Get<ExpressionController>();
    // The base class takes child 0 as the model if none is set. The object needs a second child
    // for this line.
    Bone = GetTransform().Child(1);
    if (setSprite && disableSortingGroupOnInit) setSprite->SetEnabled(false);
}

void PlayerModelController::OnFrame() {
    // Told every frame, injured or not, so that the effect also learns when the injury is over.
    if (m_Character && ModelEffects) ModelEffects->PlayInjuredEffect(Character().isInjured);
}

Ref<Transform> PlayerModelController::Body1() const { return BoneOf(*m_ikMgr, IKType::Body1); }
Ref<Transform> PlayerModelController::head() const { return BoneOf(*m_ikMgr, IKType::head); }
Ref<Transform> PlayerModelController::Left() const { return BoneOf(*m_ikMgr, IKType::Left); }

void PlayerModelController::ModelSetActive(bool Active) {
    model->SetActive(Active);
    // The bones are no part of the model object, so switching that alone would leave them active.
    Bone->Object().SetActive(Active);
}

void PlayerModelController::SetPosAndRotate(Vector3 pos, float r) {
    Transform& graphics = Graphics().GetTransform();
    // DeltaAngle makes the present angle a signed one: 350 becomes -10, so the way to an r of 5 is
    // 15 degrees and not 345 back. With rspeed 4 and a step of 0.02 s the share is 0.08, which
    // gives -8.8.
    if (std::abs(r) < kSmallRoll)
        r = Lerp(DeltaAngle(0, graphics.EulerAngles().z), r, Clock::StepTime() * rspeed);
    graphics.SetEulerAngles({0, 0, r});
    Character().GetTransform().SetPosition(pos);
    Motor().Teleport(pos);
    // Placed last, so that the model ends at pos even if moving the character carried it along.
    GetTransform().SetPosition(pos);
}

void PlayerModelController::SetLightColor(Colour colour) {
    for (const Ref<SpriteRenderer>& light : spriteLights) light->SetColour(colour);
}

void PlayerModelController::EnableLight(bool isEnable) {
    for (const Ref<SpriteRenderer>& light : spriteLights) light->SetEnabled(isEnable);
}

} // namespace game
