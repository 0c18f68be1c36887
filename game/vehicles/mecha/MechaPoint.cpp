#include "game/vehicles/mecha/MechaPoint.h"

#include <algorithm>

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/characters/senses/Detection.h"
#include "game/levels/checkpoints/CheckPoint.h"
#include "game/levels/flow/LevelManager.h"
#include "game/vehicles/mecha/MechaController.h"

namespace game {

constexpr Vector3 kAboveTheFloor{0, 0.5f};

COMPONENT_FIELDS(MechaPoint) {
    FIELD(CheckPoints, "CheckPoints");
    FIELD(isFirst, "isFirst");
    FIELD(isFaceToLeft, "isFaceToLeft");
    FIELD(isUnderArm, "isUnderArm");
}

void MechaPoint::OnCreated() {
    Messages::Add("MSG_SCENE_INIT", Bind<&MechaPoint::OnSceneInit>(*this));
    Messages::Add("MSG_CHECK_POINT_RESET", Bind<&MechaPoint::OnReset>(*this));
}

// Once in the room's life: the message comes again with each room that streams in.
void MechaPoint::OnSceneInit() {
    Messages::Remove("MSG_SCENE_INIT", Bind<&MechaPoint::OnSceneInit>(*this));
    const Ref<MechaController> mech = MechaController::ins;
    if (mech && mech->Rider()) return;
    const Ref<CheckPoint> current = LevelManager::Instance().CurrentCheckPoint;
    const bool isLost = !mech || !mech->m_Detection->IsGround(); // the floor has gone with its room
    // Taken out of this room and left behind, it is under its arm again.
    if ((current && Serves(current->Id)) || (isFirst && isLost) || isUnderArm) Park();
}

void MechaPoint::OnReset(int checkPoint) {
    if (Serves(checkPoint)) Park();
}

bool MechaPoint::Serves(int checkPoint) const { return std::ranges::count(CheckPoints, checkPoint) > 0; }

void MechaPoint::Park() const {
    if (isUnderArm && !(MechaController::isExist() && MechaController::ins->IsActivate())) return;
    MechaController::Ins()->Park(GetTransform().Position() + kAboveTheFloor, !isFaceToLeft);
}

} // namespace game
