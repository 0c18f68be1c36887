#pragma once

#include <string>
#include <string_view>

#include "game/characters/ModelClueInfo.h"
#include "game/characters/model/AnimaStateId.h"

namespace engine {
class Animator;
}

namespace game {

class CharacterData;
class CharacterMotor2D;

// How code animates a character: it names a state by its id, and the animator's asset chooses the clip.
class SpriteAnimators : public ModelClueInfo {
    COMPONENT(SpriteAnimators, ModelClueInfo)
public:
    using AnimaStateId = game::AnimaStateId;

    void InitModule(CharacterController& character) override;

    // Dropped while the character holds Locked::Animat, unless it is coerced.
    void SetAnimatorState(AnimaStateId stateId, bool isCoerce = false);
    AnimaStateId CurStateId() const { return curStateId; }
    void SetSpeedValue(float v);
    void SetBlendValue(float v);
    Animator& GetAnimatorIfNeeds(); // found on this object, or added

    virtual void UpdateAnimatorValue(std::string_view keyName, bool val);
    virtual void UpdateBlendTreeValues(std::string_view airName, std::string_view groundName, float airValue,
                                       float groundValue);
    virtual bool isCurrentlyOnState(std::string_view stateName);
    virtual void PlayAnimation(std::string_view animationName);
    bool IsPlay(std::string_view animationName) { return isCurrentlyOnState(animationName); }

    // For characters without states: chooses among the named animations by how the motor moves.
    void UpdateAnimations(float dt);

    // With the wind or against it; a direction of 0 blows to the left.
    static AnimaStateId GetWindAreaMoveAnimaId(const CharacterMotor2D& motor2D, const CharacterData& data);

private:
    void UpdateNormalMovement(float dt);
    void PlayUnlessCurrent(std::string_view name);

    Ref<Animator> m_animator;
    AnimaStateId curStateId = AnimaStateId::Idle;

    std::string slopeSlideName = "SlopeSlide", groundName = "Ground", airName = "Air", dashName = "Dash";
    std::string wallSlideName = "WallSlide", jetPackName = "JetPack", crouchName = "Crouch";
    std::string airBlendName = "AirBlend", groundBlendName = "GroundBlend";
    float airBlendSensitivity = 0.4f;
    float groundBlendLerpFactor = 10;
    float groundBlendValue = 0;
};

} // namespace game
