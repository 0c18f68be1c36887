/*
 * Shows either the intact model or a ragdoll in its place, and lets the whole ride a conveyor.
 * Dismember swaps the first for the second, and ResetState swaps them back. OnFrame looks for a
 * conveyor below until it has one, then keeps a fixed distance to it.
 */
#include "game/interactives/powered/DamageZeph.h"

#include "engine/message/Messages.h"
#include "engine/physics/Physics.h"
#include "engine/type/Fields.h"
#include "game/characters/model/Ragdoll.h"
#include "game/frame/LayerMgr.h"
#include "game/mechanisms/factory/PlatformConveyor.h"

namespace game {

constexpr float kDollReach = 0.4f;     // down to a conveyor
constexpr Vector2 kDollSeat{0, 0.25f}; // above it

COMPONENT_FIELDS(DamageZeph) {
    FIELD(model, "model");
    FIELD(isDismember, "isDismember");
    FIELD(isExchangeLock, "isExchangeLock");
}

void DamageZeph::GetModule() {
    ragdoll = Ragdoll::Create(Ragdoll::RagdollType::Simplify_3);
    // ResetState clears isDismember, so the value from content has to be saved before it runs.
    baseisDismember = isDismember;
    ResetState();
    Messages::Add("MSG_PLAYER_DIE", Bind<&DamageZeph::OnPlayerDie>(*this));
}

void DamageZeph::Dismember(Vector2 direction) {
    // A second call before the next reset does nothing.
    if (std::exchange(isDismember, true)) return;
    // The doll is placed by the model before the two are swapped.
    ragdoll->InitPos(*model);
    ragdoll->Object().SetActive(true);
    model->Object().SetActive(false);
    ragdoll->Explode(Ragdoll::ExplodeType::Relieve, direction);
}

void DamageZeph::ResetState() {
    isDismember = false;
    ragdoll->ResetState();
    ragdoll->Object().SetActive(false);
    ragdoll->GetTransform().SetParent(GetTransform(), KeepPlace::Reset);
    model->Object().SetActive(true);
    if (baseisDismember) Dismember({});
}

void DamageZeph::OnEnterPool() {
    ResetState();
    ground = nullptr; // else it would jump back to its old segment when it comes out
}

void DamageZeph::OnPlayerDie(bool isDead) {
    // The message also comes with false, and that is when the copy is restored.
    if (!isDead) ResetState();
}

void DamageZeph::OnFrame() {
    if (isExchangeLock) return;
    if (!ground) return FindConveyor();
    GetTransform().SetPosition(Vector3(Vector2(ground->Position()) - xpos));
}

void DamageZeph::FindConveyor() {
    const QueryFilter solids(LayerMgr::SceneObjectMask(), false);
    const Vector2 place(GetTransform().Position());
    for (const CastHit& hit : Physics::RayCastAll(place, {0, -1}, kDollReach, solids)) {
        const Ref<PlatformConveyorComp> segment = hit.object->Get<PlatformConveyorComp>();
        if (!segment) continue;
        const Ref<StepSmoothing> looks = segment->GetBelow<StepSmoothing>();
        ground = looks ? looks->GetTransform() : segment->GetTransform();
        // With the segment at (5, 1) and the hit at (3, 1) the seat is (3, 1.25) and xpos (2,
        // -0.25). OnFrame subtracts it from the segment's place and gets the seat back, wherever
        // the segment has moved.
        xpos = Vector2(segment->GetTransform().Position()) - (hit.point + kDollSeat);
        return;
    }
}

} // namespace game
