/*
 * Slides a platform between two local places with a tween, and ties the car to it or frees it when
 * content calls for that.
 */
#include "game/mechanisms/carline/ObjectMoveComp.h"

#include "engine/message/Messages.h"
#include "engine/run/Tween.h"
#include "engine/type/Fields.h"
#include "game/vehicles/car/CarController.h"

namespace game {

COMPONENT_FIELDS(ObjectMoveComp) {
    FIELD(movePoints, "movePoints");
    FIELD(moveDuration, "moveDuration");
    CALL(MoveUp);
    CALL(MoveDown);
    CALL(LockCar);
    CALL(UnlockCar);
}

void ObjectMoveComp::OnCreated() {
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&ObjectMoveComp::Toggle>(*this));
}

// The message's value is ignored and only _move decides. It starts false, so the first message
// sends the platform down. Direct calls of MoveUp and MoveDown leave _move as it is.
void ObjectMoveComp::Toggle(bool) {
    _move = !_move;
    _move ? MoveDown() : MoveUp();
}

void ObjectMoveComp::MoveTo(size_t point) {
    if (point < movePoints.size())
        Tween::MoveLocal(GetTransform(), movePoints[point], moveDuration).SetEase(Ease::OutQuad);
}

void ObjectMoveComp::LockCar() { CarController::Ins()->PlatformLock(GetTransform(), true, false); }
void ObjectMoveComp::UnlockCar() { CarController::Ins()->PlatformLock(nullptr, false, false); }

} // namespace game
