/*
 * Drives an animator in two ways. SetAnimatorState hands over a state's number and switches the
 * skin with it, while UpdateAnimations plays animations by name, chosen from pose, movement state
 * and motor, and feeds two blend parameters. Both reach the animator through GetAnimatorIfNeeds,
 * which finds or adds it at first use, so the plain setters work even before InitModule.
 */
#include "game/characters/model/SpriteAnimators.h"

#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/base/Maths.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/model/Skin.h"
#include "game/characters/motor/CharacterMotor2D.h"

ENUM_NAMES(game::AnimaStateId, 0, 244);

namespace game {

COMPONENT_FIELDS(SpriteAnimators) {
    FIELD(slopeSlideName, "slopeSlideName");
    FIELD(groundName, "groundName");
    FIELD(airName, "airName");
    FIELD(dashName, "dashName");
    FIELD(wallSlideName, "wallSlideName");
    FIELD(jetPackName, "jetPackName");
    FIELD(crouchName, "crouchName");
    FIELD(airBlendName, "airBlendName");
    FIELD(groundBlendName, "groundBlendName");
    FIELD(airBlendSensitivity, "airBlendSensitivity");
    FIELD(groundBlendLerpFactor, "groundBlendLerpFactor");
}

void SpriteAnimators::InitModule(CharacterController& character) {
    ModelClueInfo::InitModule(character);
    GetAnimatorIfNeeds();
}

Animator& SpriteAnimators::GetAnimatorIfNeeds() {
    if (m_animator) return *m_animator;
    m_animator = Object().GetOrAdd<Animator>();
    // Reported once, since later calls return at the test above. The animator is handed out all
    // the same.
    if (!m_animator->Controller()) Log::Error(Object(), "The Runtime animator controller is Missing");
    return *m_animator;
}

void SpriteAnimators::SetAnimatorState(AnimaStateId stateId, bool isCoerce) {
    // A dropped call changes neither the skin nor curStateId, so CurStateId goes on naming the
    // last state that was accepted.
    if (IsLock(Locked::Animat) && !isCoerce) return;
    if (const Ref<Skin> skin = Model().m_skin) skin->SwitchSkin(stateId);
    curStateId = stateId;
    // The animator gets the bare number, so renumbering AnimaStateId would change what existing
    // controllers play.
    GetAnimatorIfNeeds().SetInt("StateId", int(stateId));
}

void SpriteAnimators::SetSpeedValue(float v) { GetAnimatorIfNeeds().SetFloat("PlaySpeed", v); }
void SpriteAnimators::SetBlendValue(float v) { GetAnimatorIfNeeds().SetFloat("Blend", v); }
void SpriteAnimators::PlayAnimation(std::string_view animationName) {
    GetAnimatorIfNeeds().Play(animationName);
}

void SpriteAnimators::UpdateAnimatorValue(std::string_view keyName, bool val) {
    GetAnimatorIfNeeds().SetBool(keyName, val);
}

void SpriteAnimators::UpdateBlendTreeValues(std::string_view airName, std::string_view groundName,
                                            float airValue, float groundValue) {
    GetAnimatorIfNeeds().SetFloat(airName, airValue);
    GetAnimatorIfNeeds().SetFloat(groundName, groundValue);
}

bool SpriteAnimators::isCurrentlyOnState(std::string_view stateName) {
    return GetAnimatorIfNeeds().State().name == stateName;
}

void SpriteAnimators::PlayUnlessCurrent(std::string_view name) {
    // UpdateAnimations comes here again and again with the same name. Play is asked for only when
    // the animator is in another state.
    if (!isCurrentlyOnState(name)) PlayAnimation(name);
}

void SpriteAnimators::UpdateAnimations(float dt) {
    // Crouching goes before any movement state. Here, and in the states other than Normal, the
    // blend parameters are not updated and keep their last values.
    if (Character().poseController.isCurrentlyOnState(PoseState::Crouch))
        return PlayUnlessCurrent(crouchName);
    switch (Character().movementController.CurrentState()) {
        case MovementState::Normal:
            return UpdateNormalMovement(dt);
        case MovementState::WallSlide:
            return PlayUnlessCurrent(wallSlideName);
        case MovementState::Dash:
            return PlayUnlessCurrent(dashName);
        case MovementState::JetPack:
            return PlayUnlessCurrent(jetPackName);
    }
}

void SpriteAnimators::UpdateNormalMovement(float dt) {
    const CharacterMotor2D& motor = Motor();
    // The order decides: without ground it is the air animation, even for a motor that slides. On
    // the ground a slide shows only where the footing is unstable, and everything else is the
    // ground animation.
    if (!motor.IsGrounded()) {
        PlayUnlessCurrent(airName);
    } else if (motor.IsSliding() && !motor.IsOnStableGround()) {
        PlayUnlessCurrent(slopeSlideName);
    } else if (!isCurrentlyOnState(groundName)) {
        // Starts from standing, so that the blend from before a jump or a slide doesn't show on
        // landing.
        groundBlendValue = 0;
        PlayAnimation(groundName);
    }
    // Tells whether he walks, not which way, so both keys together count as walking too.
    const float wanted = Actions().left || Actions().right ? 1 : 0;
    // Covers a share of what is left: with the factor 10 and a dt of 0.02 that is 0.2, so from
    // standing the value goes to 0.2, then to 0.36. A longer dt takes a larger share. Without an
    // input it drops to 0 at once.
    groundBlendValue = Character().m_Input ? Lerp(groundBlendValue, wanted, groundBlendLerpFactor * dt) : 0;
    // Both parameters are sent whichever animation plays. A fall at speed 5 gives -2 with the
    // default sensitivity of 0.4.
    UpdateBlendTreeValues(airBlendName, groundBlendName, airBlendSensitivity * motor.Velocity().y,
                          groundBlendValue);
}

AnimaStateId SpriteAnimators::GetWindAreaMoveAnimaId(const CharacterMotor2D& motor2D,
                                                     const CharacterData& data) {
    // Two yes-or-no answers are compared: facing left with a WindDir of -1 is false on both sides,
    // hence equal, and gives WalkBigWindA.
    const bool withTheWind = motor2D.IsFacingRight() == (data.WindDir > 0);
    return withTheWind ? AnimaStateId::WalkBigWindA : AnimaStateId::WalkBigWindC;
}

} // namespace game
