#include "game/ai/enemies/BallAIController.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(BallAIController) {}

void BallAIController::Die() { NotBuilt("BallAIController::Die"); }
void BallAIController::FaceRight() { NotBuilt("BallAIController::FaceRight"); }
void BallAIController::FaceLeft() { NotBuilt("BallAIController::FaceLeft"); }

} // namespace game
