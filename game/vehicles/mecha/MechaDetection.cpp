/*
 * Finds what the walking machine can push or use ahead of it, and keeps it from walking on when
 * the box it carries meets a wall. Its forward rays start at several heights, and the first height
 * with a fitting hit decides. The hit goes into the reference the caller passes in:
 * IsInPrepareInteractState passes the current interaction slot, and copies it to iInteract once
 * there is both a hit and ground.
 */
#include "game/vehicles/mecha/MechaDetection.h"

#include <algorithm>

#include "engine/physics/BoxCollider.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/LayerMgr.h"

namespace game {

constexpr float kMechUseReach = 2, kMechMoveReach = 1.4f;
constexpr float kLowRayDrops[] = {0.6f, 0.9f}; // below its body
constexpr float kAnkleHeight = 0.1f;
constexpr float kLoadCore = 0.8f; // of the load's size

COMPONENT_FIELDS(MechaDetection) { FIELD(HoldMoveWallSpeed, "HoldMoveWallSpeed"); }

void MechaDetection::GetModule() {
    PushDetection::GetModule();
    FinType = {CharacterType::MaxBox};
}

bool MechaDetection::IsGround() { return RayGroundCast(0.2f, 0.2f); }

// What is in front

Vector2 MechaDetection::BelowBody(float drop) const {
    return Vector2(Model().Body1()->Position()) - Vector2(0, drop);
}

Detection::Hits MechaDetection::Ahead(Vector2 origin, float dis, LayerMask layerMask) const {
    return Physics::RayCastAll(origin, Vector2(Character().Dir()), dis, layerMask);
}

bool MechaDetection::FrontInteract() {
    return FrontCircleCast(kMechMoveReach, LayerMgr::InterMask(), iInteract, FinType);
}

bool MechaDetection::FrontRayCast(float dis, LayerMask layerMask, Ref<IInteractive>& current) {
    // The inherited search comes first. The two lower rays, 0.6 and then 0.9 below the body, are
    // tried when it finds nothing.
    if (PushDetection::FrontRayCast(dis, layerMask, current)) return true;
    return std::ranges::any_of(
        kLowRayDrops, [&](float drop) { return FinHit(Ahead(BelowBody(drop), dis, layerMask), current); });
}

bool MechaDetection::FrontRayCast(float dis, LayerMask layerMask, Ref<IInteractive>& current,
                                  const CharacterTypes& plug) {
    const Vector2 origins[] = {BelowBody(0), Position() + Vector2(0, kAnkleHeight),
                               BelowBody(kLowRayDrops[0]), BelowBody(kLowRayDrops[1])};
    return std::ranges::any_of(
        origins, [&](Vector2 origin) { return FinHit(Ahead(origin, dis, layerMask), current, plug); });
}

bool MechaDetection::IsInPrepareInteractState(bool needCheckGround) {
    if (IsLock(Locked::Interact)) return false;
    const bool stands = needCheckGround ? IsGround() : isGround;
    Ref<IInteractive>& slot = Interaction().curInteractObj;
    slot = nullptr;
    // The search runs even when the machine does not stand, so the slot may name what is ahead
    // although the answer is no. iInteract keeps its old value then.
    if (!FrontRayCast(kMechUseReach, LayerMgr::InterMask(), slot, std::nullopt) || !stands) return false;
    iInteract = slot;
    return IsNearEnough(*iInteract);
}

// Its load

CastHit MechaDetection::WallAtLoad(float share) const {
    const Ref<CharacterController> load =
        Data().iHoldObject ? Data().iHoldObject->GetCharacterInfo() : nullptr;
    const Ref<BoxCollider> shape = load ? load->Get<BoxCollider>() : nullptr;
    if (!shape) return {};
    return Physics::BoxCast(Vector2(load->Position()), shape->Size() * share, 0, {}, 0.01f,
                            LayerMgr::GroundMask());
}

bool MechaDetection::IsHoldMoveWall() {
    const CastHit wall = WallAtLoad(1);
    // This also gives the lock back: without a wall, or without a load, the hit is empty.
    Character().Lock(Locked::Move, bool(wall));
    if (!wall) return false;
    Motor().SetVelocityX(0);
    // For a load 2 wide the core is 1.6 wide: a wall 0.1 deep in its side just stops the machine,
    // one 0.3 deep also drives it back. At speed 1 and a step of 0.02 s that is 0.02 per step.
    if (WallAtLoad(kLoadCore)) {
        const Vector3 place =
            Character().Position() - Character().Dir() * HoldMoveWallSpeed * Clock::StepTime();
        // Transform and motor get the same place, so that they agree about where the machine is.
        Character().GetTransform().SetPosition(place);
        Motor().Teleport(place);
    }
    return true;
}

} // namespace game
