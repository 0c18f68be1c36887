/*
 * Drives what sits on the walker's model: foot targets, arms, skin, footstep sounds and a slowdown
 * of time. The parts share no state with each other. The feet are placed every frame while their
 * component is active, and the arms with each Updata once GetModule has run. The sound methods and
 * SlowDownTime wait for a call by name.
 */
#include "game/vehicles/dize/DizeBodyParts.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

using Util::AiAudioType;
using Util::AudioTool;

constexpr std::string_view kFootWeights[] = {"weight_0", "weight_1", "weight_2", "weight_3"};
constexpr float kFootReach = 0.5f; // above and below the foot
constexpr float kSlowedTime = 0.3f;

COMPONENT_FIELDS(DizeFootIKCtr) {
    FIELD(landMask, "landMask");
    FIELD(animator, "animator");
    FIELD(footPonits, "footPonits");
    FIELD(footIKPoints, "footIKPoints");
    FIELD(isActive, "isActive");
}

void DizeFootIKCtr::OnFrame() {
    if (!isActive) return;
    // The shortest list decides: four points and three targets move three feet, and there is no
    // weight name for a fifth.
    const size_t feet = std::min({footIKPoints.size(), footPonits.size(), std::size(kFootWeights)});
    for (size_t i = 0; i < feet; ++i) {
        footIKPoints[i]->SetWeight(animator->GetFloat(kFootWeights[i]));
        // The ray starts above the foot so that it also finds ground that has risen over it. A
        // foot at height 2 is tested from 2.5 down to 1.5.
        const Vector2 above = Vector2(footPonits[i]->GetTransform().Position()) + Vector2(0, kFootReach);
        const CastHit ground = Physics::RayCast(above, Vector2::Down, 2 * kFootReach, landMask);
        Transform& target = footIKPoints[i]->GetTransform();
        // Without ground in reach the target stays where it was, though its weight is already set.
        // The hit is a 2D point, so the target keeps its own z.
        if (ground) target.SetPosition(Vector3(ground.point, target.Position().z));
    }
}

COMPONENT_FIELDS(DizeArmAppearanceCtr) {
    FIELD(rightArm, "rightArm");
    FIELD(rightWeapon, "rightWeapon");
    FIELD(rightStinger, "rightStinger");
    FIELD(leftArm, "leftArm");
    FIELD(leftWeapon, "leftWeapon");
    FIELD(leftStinger, "leftStinger");
}

void DizeArmAppearanceCtr::GetModule() {
    _isInited = true;
    _isFaceRight = Motor().IsFacingRight();
    ShowArms();
}

void DizeArmAppearanceCtr::Updata(float) {
    if (!_isInited) return;
    // The facing stored by the last call is shown before the new one is read; this order makes the
    // delay.
    ShowArms();
    _isFaceRight = Motor().IsFacingRight();
}

void DizeArmAppearanceCtr::ShowArms() const {
    for (const Ref<SceneObject>& part : {rightWeapon, rightStinger, leftArm}) part->SetActive(_isFaceRight);
    for (const Ref<SceneObject>& part : {leftWeapon, leftStinger, rightArm}) part->SetActive(!_isFaceRight);
}

COMPONENT_FIELDS(DizeSkin) {}

void DizeSkin::SwitchSkin(AnimaStateId state) {
    SwitchSkin(IsAlwaysFromTheSide(state) ? SkinType::Side : SkinType::Default);
}

COMPONENT_FIELDS(DizeAnimaSoundCtr) {
    CALL(PlayFootSound);
    CALL(PlayFootWeakSound);
    CALL(PlayFootFearSound);
}

void DizeAnimaSoundCtr::PlayFootSound() { AudioTool::Instance().PostSound(Object(), AiAudioType::dizeFoot); }
void DizeAnimaSoundCtr::PlayFootWeakSound() {
    AudioTool::Instance().PostSound(Object(), AiAudioType::dizeFootWeak);
}
void DizeAnimaSoundCtr::PlayFootFearSound() {
    AudioTool::Instance().PostSound(Object(), AiAudioType::dizeAfraidMove);
}

COMPONENT_FIELDS(DizeVehicleAnimatorEventHandler) { CALL(SlowDownTime); }

void DizeVehicleAnimatorEventHandler::SlowDownTime() { Clock::SetTimeScale(kSlowedTime); }

} // namespace game
