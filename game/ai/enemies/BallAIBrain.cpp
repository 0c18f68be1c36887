/*
 * Passes the ball's commands on to its controller and carries out flights itself, as navigation
 * actions. A flight enters the Fly state before its action starts, and calling off goes through
 * the base brain before the ball.
 */
#include "game/ai/enemies/BallAIBrain.h"

#include "engine/type/Fields.h"
#include "game/ai/enemies/BallAIController.h"
#include "game/ai/navigation/AirNavActions.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/vehicles/dize/DizeVehicleController.h"

namespace game {

COMPONENT_FIELDS(BallAIBrain) {
    CALL(DropPlayer);
    CALL(AttackTest);
}

BallAIController& BallAIBrain::Ball() const { return *m_Character.As<BallAIController>(); }

// The unnamed parameters, for rotation speed, suspension and rotation angle, have no effect on
// this flight. Arrival is judged by distSqr, a squared distance, so 0.25 means half a unit.
void BallAIBrain::FlyTo(Vector3 target, float speed, float, float distSqr, float startDelay, bool,
                        bool isAutoRotate, float, Done callback) {
    States().SwitchState(StateType::Fly);
    StartNavAction(std::make_shared<SimpleFlyNavAction>(target, speed, distSqr, startDelay, isAutoRotate,
                                                        *this, std::move(callback)));
}

void BallAIBrain::CallOff() {
    ZephAIBrain::CallOff();
    Ball().CallOff();
}

void BallAIBrain::ActiveArm() { Ball().ActiveArm(); }
void BallAIBrain::CatchPlayer(Callback<void()> callback) { Ball().CatchPlayer(std::move(callback)); }
void BallAIBrain::DropPlayer() { Ball().DropPlayer(); }
void BallAIBrain::SetLightColor(AIUtil::AiLight lightState) { Ball().SetLigthColor(lightState); }

void BallAIBrain::ElectrocuteAttack() {
    // Without a walker in the scene this does nothing.
    if (const Ref<DizeVehicleController> walker = DizeVehicleController::Instance())
        walker->m_StateManager->SwitchState(StateType::BeElectrocuted);
}

} // namespace game
