#pragma once

#include <vector>

#include "engine/base/Colour.h"
#include "game/ai/AIState.h"
#include "game/ai/enemies/dize/PilotSlide.h"
#include "game/vehicles/VehiclesController.h"

namespace game {

class DizeVehicleAIComponent;
class DizeVehicleBrain;
class IKManager;
class PlayerModelController;
class WalkAbility;
class ZephAIConfig;
enum class AnimaStateId;
enum class ExpressionId;

// The walker that the robot drives in the base. Its brain reads the input itself, or follows a tree; he only
// sits in it. It belongs to no room.
class DizeVehicleController final : public VehiclesController {
    COMPONENT(DizeVehicleController, VehiclesController)
public:
    static Ref<DizeVehicleController> Instance() { return _instance; } // the one that started last
    static DizeVehicleController& SeatHeroAt(Vector3 position);        // makes one when the level has none

    Ref<IKManager> ikManager;
    Ref<DizeVehicleAIComponent> aIComponent;
    Ref<ZephAIConfig> aiConfig;
    bool needSendAIEvent = false; // injured, it goes over to its last tree after the next fall

    void UpdateBehaviour(float dt) override;
    DizeVehicleBrain& Brain() const;

    // Getting in and out: DizeVehiclePilot.cpp
    void Drive(bool isActivate, Ref<CharacterController> character) override; // he is thrown out, injured
    void Test();                                                              // the robot gets in
    void UnDrive();                                                           // and out, for good
    void DriveLock(bool isActivate) const;

    // The pilot's looks
    void SetPolitAnimation(AnimaStateId id) const;
    void SetPolitExpression(ExpressionId id) const;
    void SetPolitColor(Colour colour) const; // these two only while he drives
    void EnablePolitLight(bool isEnable) const;
    void HidePolit() { PilotSlide::Hide(*politModel); }
    void ShowPolit(float showTime, Callback<void()> callback);

    void SetAIState(AIState state);
    AIState GetAIState() const { return _aiState; }
    bool IsAlarmed() const { return _aiState == AIState::Alerted || _aiState == AIState::Spotted; }
    float GetExamTime() const;
    void SetInjuredState(bool injured);

    void SetInitPos(Vector3 position) { StandOnGround(position); } // on the ground below it
    using VehiclesController::MoveTo;
    void MoveTo(Vector2 targetPos, float distSqr, Done callback);
    void JumpToPoint(std::vector<Vector3> points, float duration, Done callback);

    void Break();
    void ShowExplodedEffects(bool isShow);
    void StateTest();

protected:
    void ModuleAddInit() override;
    void OnStart() override;
    void OnLateFrame() override;
    void LoseRider() override;

private:
    void UpdateWalkSpeed();

    PlayerModelController& PilotModel() const;
    void TakeSeat();
    void PutInSeat();
    void HoldPilot() const;
    void TendPilot();
    void OnPlayerDie(bool isDead);
    void EnablePilotColliders(bool enable) const;
    void DrawPilotInside(bool isInside) const;
    void BreakOff() const;
    void EndDriving();
    Routine GetOut();
    void ThrowPilot() const;
    void FreePilot() const;
    void LeaveToPilot() const;

    static inline Ref<DizeVehicleController> _instance;

    Ref<SceneObject> politModel;
    Ref<Transform> seat;
    float injuredMoveSpeed = 1, fearMoveSpeed = 4;

    Ref<DizeVehicleBrain> _vehicleBrain;
    Ref<WalkAbility> _horizontalMove;
    AIState _aiState = AIState::Idle;
    PilotSlide m_Slide;
    Vector3 m_PilotPlace; // on the seat
    RoutineHandle m_GettingOut;
    bool m_IsPilotDown = false; // he has died in the seat
    bool m_IsForsaken = false;  // he was taken out of it
};

} // namespace game
