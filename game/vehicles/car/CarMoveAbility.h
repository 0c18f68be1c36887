#pragma once

#include <vector>

#include "engine/base/Colour.h"
#include "game/characters/Ability.h"
#include "game/foundation/callbacks/SendEvent.h"

namespace engine {
class SpriteRenderer;
class WheelJoint;
} // namespace engine

namespace game {

class CarController;
class CarSteerArea;
class ListParticleEffects;

// How the car drives forward, backward, or towards a leap.
struct MoveInfo {
    RECORD(MoveInfo)
    float m_AddSpeed = 1;        // degrees a second that the motors gain in a step, up to 300 times this
    float m_BrakeTorque = 0.4f;  // the share of its speed that is left after a step of braking
    float MaxSpeed = 20;         // above it the car is pushed back
    float Suspension = 1;        // a factor of the wheels' mass
    float m_offsetspeed = 1;     // below it the car is pushed on
    float m_offsetspeedv = 0.1f; // the force of both pushes
    float m_Downforce = 100;
};

// Drives the car by its wheels' motors and a few helping forces; it never sets its place.
class CarMoveAbility : public Ability {
    COMPONENT(CarMoveAbility, Ability)
public:
    CarMoveAbility() : Ability(AbilityType::Move) {}

    std::vector<Ref<WheelJoint>> m_WheelCollidersAll;
    std::vector<Ref<WheelJoint>> m_WheelColliders; // the driven ones: front, back, any others
    std::vector<Ref<SpriteRenderer>> m_light;      // the head lights
    float m_CurSpeed = 0;                          // along x, without its sign
    bool isGround = false;                         // a driven wheel is on the ground, and the car is upright
    bool isOverload = false;                       // it recovers from a crash
    bool isLeapDrive = false;

    void InitModule(CharacterController& character) override;
    void Process(float dt) override;

    void Overload(const Contact& col);
    void LeapDrives(bool isIn);
    void Trigger2DEnter(const CarSteerArea& area);
    void Trigger2DExit(const CarSteerArea& area);
    void Die() { LeapDrives(false); }

protected:
    void OnFrame() override { UpdataLight(); }

private:
    void UpdataSuspension() const;
    void Detection();
    void UpdateMovement();
    void DriveInfo();
    void ApplyDrive();
    void DriveWheel(WheelJoint& joint, bool isFirst) const;
    void Hang() const;
    void Braking() const;
    void AddDownForce() const;
    void CapSpeed();
    void Turnover();
    void UpdataLight() const;
    void StopDead() const;
    void EndOverload();

    Transform& Chassis() const { return Character().GetTransform(); }
    float RollSine() const { return -Chassis().Up().x; } // positive with the nose up
    Vector2 SidePush() const;

    MoveInfo Frward, Back, LeapMoveInfo;
    Vector2 centerOfMass;
    float OverloadSpeed = 4, OverloadCd = 2; // units a second; s
    Util::SendFSmEvent OverloadStr, OverloadEnd;
    Ref<ListParticleEffects> OverloadEffect;
    Colour DimBright, BaseBright, MaxBright; // of the head lights: parked, slow, at top speed
    Ref<SpriteRenderer> m_BackupLamp;
    Colour BackupLampColor, BackupLampColorBrake; // forward, backward

    Ref<CarController> car;
    MoveInfo curMoveInfo;
    float basemiss = 1;   // the body's mass at the start
    float BrakeInput = 0; // -1 to 1
    float m_dt = 0;
    float m_Angle = 0;    // degrees from upright
    float m_AddSpeed = 0; // eases towards that of the present set
    float UpHeight = 0;   // where it last left the ground
};

} // namespace game
