#pragma once

#include <limits>

#include "engine/base/Layers.h"
#include "game/characters/CharacterController.h"

namespace engine {
class Animator;
}

namespace game {

enum class AnimaStateId;

// The human of the last scene. She has no motor: she is a body that is given a speed. She initialises
// herself.
class HumanPlayerController final : public CharacterController {
    COMPONENT(HumanPlayerController, CharacterController)
public:
    bool IsWalk = false, IsOnSlope = false; // set by areas; elsewhere she runs

    void UpdateBehaviour(float dt) override;

    void CheckGround();
    bool IsGounded() const { return m_IsGrounded; }
    float GetMaxInAirHeight() const { return _maxInAirHeight; }
    void ResetMaxInAirHeight() { _maxInAirHeight = kNeverInAir; }

    void FaceRight() { Face(true); }
    void FaceLeft() { Face(false); }
    void Face(bool isRight);
    bool IsFaceRight() const { return _isFaceRight; }

    void SetVelocityX(float vx, bool needDamp); // the way she faces
    void AddForce(Vector2 force);
    void Show(AnimaStateId id) const;
    void Sit();
    Ref<IInteractive> GetInteractiveObj() const;

protected:
    void ModuleAddInit() override;

private:
    static constexpr float kNeverInAir = std::numeric_limits<float>::lowest();

    Ref<Animator> animator;
    LayerMask groundMask;
    float GroundCheckRadius = 0.2f;
    bool m_IsGrounded = false, _isFaceRight = true;
    float _maxInAirHeight = kNeverInAir;
    Vector2 _velocity; // of the damping
};

// Knows the usable thing that she stands at, and shows the button for it.
class HumanInteractComp final : public Component {
    COMPONENT(HumanInteractComp, Component)
public:
    Ref<IInteractive> GetInteractiveObj() const { return _interactiveObj; }

protected:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    Ref<IInteractive> _interactiveObj;
};

} // namespace game
