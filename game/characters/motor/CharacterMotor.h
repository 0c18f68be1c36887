#pragma once

#include <limits>

#include "engine/base/Maths.h"
#include "engine/message/Listeners.h"
#include "game/characters/motor/CharacterCollisions.h"
#include "game/characters/motor/MotionCustomBehaviour.h"
#include "game/characters/motor/MotorSettings.h"
#include "game/foundation/callbacks/ActionList.h"

namespace game {

using CharacterEvent = Listeners<>;

// Moves a character's box through the level by casts: along the ground and its slopes, through the air, with
// what carries it, and out of what presses in. Others write its velocity; its controller steps it.
// Velocities are along the body's axes, in units a second. Angles are degrees.
class CharacterMotor : public MotionCustomBehaviour {
    COMPONENT(CharacterMotor, MotionCustomBehaviour)
public:
    static constexpr float minimumMovement = 0.001f; // a shorter way along an axis, in one step, is none

    LayerMaskSettings layerMaskSettings;
    GroundSettings groundSettings;
    VerticalAlignmentSettings verticalAlignmentSettings;
    SlideSettings slideSettings;
    GroundAlignmentSettings groundAlignmentSettings;
    DynamicGroundSettings dynamicGroundSettings;
    VelocitySettings velocitySettings;
    DepenetrationSettings depenetrationSettings;

    CharacterEvent OnGroundCollision, OnHeadCollision, OnRightCollision, OnLeftCollision, OnCrushedCollision;
    CharacterEvent OnGroundedRightCollision, OnGroundedLeftCollision;
    CharacterEvent OnNotGroundedRightCollision, OnNotGroundedLeftCollision;
    ActionList<bool> onTurnBack; // hears every look, also one that changes nothing; true is to the right

    float airDropHeight = 0;     // the drop that the last step on the ground measured
    float dieDropHeight = 10;    // the deadly one at full gravity
    float curdieDropHeight = 10; // the deadly one at the last test
    bool isFarAwayGround = false;
    // Crawl zones write these for the crawl states.
    bool isCrawling = false, isRightEnterCrawling = false, isRightExitCrawling = false;

    virtual void Init(); // without a layers profile the motor switches itself off
    void UpdateBehaviour(float dt) override;
    virtual void Move(Vector3 deltaPosition, bool groundedMovement, bool updateData);

    // Velocity
    Vector2 Velocity() const { return m_Velocity; }
    Vector3 ActualVelocity() const { return m_ActualVelocity; } // the way of the step before the last
    void SetVelocity(Vector2 velocity, Space space = Space::Own) { m_Velocity = ToOwn(velocity, space); }
    void AddVelocity(Vector2 velocity, Space space = Space::Own) { m_Velocity += ToOwn(velocity, space); }
    void SetVelocityX(float x) { m_Velocity.x = x; }
    void SetVelocityY(float y) { m_Velocity.y = y; }
    void AddVelocityX(float x) { m_Velocity.x += x; }
    void AddVelocityY(float y) { m_Velocity.y += y; }
    void ResetVelocity() { m_Velocity = {}; }

    // Place. After a teleport the object follows with the next step.
    Vector3 Position() const { return Place().Position(); }
    Quaternion Rotation() const { return Place().Rotation(); }
    Vector2 Right() const { return Place().Right(); }
    Vector2 Up() const { return Place().Up(); }
    Vector3 Forward() const { return Place().Forward(); }
    void Teleport(Vector3 position);
    void Teleport(Vector3 position, Quaternion rotation); // its up becomes the vertical direction
    void ResetDynamicGroundInfo(Vector3 position);        // teleports, stops, and steps at once
    Vector2 CurrentVerticalDirection() const { return m_Vertical; }
    void SetVerticalDirection(Vector2 direction) { m_Vertical = direction; }

    // Facing
    bool IsFacingRight() const { return m_IsFacingRight; }
    void LookToTheRight() { Look(true); }
    void LookToTheLeft() { Look(false); }
    void LookToTheOppositeSide() { Look(!m_IsFacingRight); }
    void Look(bool right);

    // Ground. Signed angles are positive where it rises to the right.
    bool IsGrounded() const { return m_Info.bottom; }
    bool IsOnStableGround() const { return m_Info.onStableGround; }
    bool IsSliding() const { return IsGrounded() && !IsOnStableGround(); }
    float VerticalSlopeSignedAngle() const { return m_Info.verticalSlopeSignedAngle; }
    float VerticalSlopeAngle() const { return std::abs(VerticalSlopeSignedAngle()); }
    float VerticalSlopeAngleSign() const { return Sign(VerticalSlopeSignedAngle()); }
    bool IsOnRightVerticalSlope() const { return VerticalSlopeSignedAngle() > 0; }
    bool IsOnLeftVerticalSlope() const { return VerticalSlopeSignedAngle() < 0; }
    Vector2 GroundMovementDirection() const { return m_Info.groundMovementDirection; }
    Vector2 GroundContactPoint() const { return m_Info.groundContactPoint; }
    Vector2 GroundNormal() const { return m_Info.groundNormal; }
    int GroundLayer() const { return m_Info.groundLayer; }
    Ref<SceneObject> GroundObject() const { return m_Info.groundObject; }
    void ForceNotGroundedState() { m_LeavesGround = true; } // in the next step, before it moves
    void ResetGroundedState();                              // at once

    // Ground that moves
    bool IsOnDynamicGround() const { return bool(m_Carrier.target); }
    Ref<Transform> DynamicGroundTransform() const { return m_Carrier.target; }
    Vector3 DynamicGroundDisplacement() const; // since the motor last followed it
    Vector3 DynamicGroundVelocity() const;
    void UpdateDynamicGround(); // follows it now in place of in the next step

    // Walls, ceilings and triggers
    bool IsHead() const { return m_Info.top; }
    bool IsAgainstLeftWall() const { return m_Info.left; }
    bool IsAgainstRightWall() const { return m_Info.right; }
    bool IsCrushed() const { return m_Info.crushed; }
    Ref<SceneObject> WallObject() const { return m_Info.wallObject; }
    float WallSignedAngle() const { return m_Info.wallSignedAngle; }
    float WallAngle() const { return std::abs(WallSignedAngle()); }
    float WallAngleSign() const { return Sign(WallSignedAngle()); }
    Ref<SceneObject> CollidedTrigger() const { return m_Trigger; } // the last entered, until any is left
    std::string collidedTriggerTag() const { return m_Trigger ? m_Trigger->Tag() : ""; }
    const CharacterCollisions& Collisions() const { return *m_Collisions; }

    // Falls are measured from their highest point.
    bool IsGrounding() const { return m_IsAirToLand; } // the last step was the first on the ground
    bool IsHighFalling() const;                        // it was, and ended a high fall
    bool IsDieHighFalling();                           // it was, and ended a deadly one
    float GetCurDropHeight() const;
    void HangHighFallings(); // the measuring starts again here
    void ResetHighFalling(); // the same, and the character stops
    void SetMaxAirHeght(float height) { m_MaxAirHeight = height; }

protected:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    // What carries the character, and where that was when the motor last followed it.
    struct DynamicGroundInfo {
        Ref<Transform> target;
        Vector3 position;
        float angle = 0;
    };

    BodyTransform& Place() const { return Body().bodyTransform; }
    Vector2 ToOwn(Vector2 vector, Space space) const;
    void CalculateVerticalDirection();
    void AlignCharacterTowardsUp();
    void ProccessAirDropDistance();
    float AtPresentGravity(float dropHeight) const;

    // CharacterMotorAir.cpp
    void NotGroundedMovement(Vector2 delta, bool updateData);
    CollisionHitInfo MoveInAir(Vector2 axis, float way, LayerMask mask);
    void Land(const CollisionHitInfo& ground, bool updateData);
    void FillHorizontalCollisionData(const CollisionHitInfo& wall, bool grounded);
    void Depenetrate(Vector2& delta);
    void DepenetrateOnGround(Vector2& delta);
    void DepenetrateInAir();
    void SetCrushed(bool crushed);

    // CharacterMotorGround.cpp
    void GroundMovement(Vector2 delta);
    void StableGroundMovement(float way);
    bool HasRoomToStand() const;
    void UnstableGroundMovement();
    float SlideWay();
    bool MoveHorizontallyOnGround(float way);
    CollisionHitInfo CastGroundProbe() const;
    void StableGroundProbing(const CollisionHitInfo& ground, bool depenetrateFromSlope);
    void DepenetrateFromSteepSlope(float penetration, Vector2 normal);
    float GapTo(const CollisionHitInfo& ground) const { return ground.distance - Body().stepOffset; }
    float SlopeOf(Vector2 normal) const { return SignedAngle(m_Vertical, normal); }
    bool IsWalkable(Vector2 normal) const;
    void SnapTo(const CollisionHitInfo& ground);
    void FillGroundData(const CollisionHitInfo& ground);
    void SetSlope(Vector2 normal);
    void LoseGround();
    void CalculatePostVelocity(bool wasStable);
    void CheckDynamicGround();
    void FollowDynamicGround();

    // CharacterMotorAlignment.cpp
    void StableGroundAlignmentMovement(float way);
    void UnstableGroundAlignmentMovement();
    void UnstableGroundProbing(const CollisionHitInfo& ground);
    GroundAlignmentResult CastGroundRays() const;
    void AlignToTheGround(const GroundAlignmentResult& rays);
    void SlopeAlignReverse();

    Ref<CharacterCollisions> m_Collisions;
    CollisionInfo m_Info;
    Vector2 m_Vertical = Vector2::Up; // slopes are measured against it
    Vector2 m_Velocity;
    Vector2 m_LastGroundedVelocity, m_LastSlidingVelocity; // in the world
    Vector3 m_StepStart, m_ActualVelocity;
    float m_StepTime = 0;
    float m_GroundPush = 0; // out of walls, in this step
    bool m_IsFacingRight = true;
    bool m_LeavesGround = false;
    bool m_IsPlaced = false; // by others, since the last step: what it stood on may be elsewhere

    DynamicGroundInfo m_Carrier;
    bool m_HasFollowedCarrier = false;
    Ref<SceneObject> m_Trigger;

    float m_MaxAirHeight = std::numeric_limits<float>::lowest();
    bool m_WasGrounded = false, m_IsAirToLand = false;
};

} // namespace game
