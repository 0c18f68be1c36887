/*
 * Adds the senses for pushing and pulling to those of a character. WantsToMove forgets the last
 * object and asks whether a pull or a push can begin; the answers rest on iInteract, through which
 * the object's own senses are reached. Two clocks hold back the next pull and push.
 */
#include "game/characters/senses/PushDetection.h"

#include <algorithm>

#include "engine/type/Fields.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/ModelController.h"
#include "game/frame/LayerMgr.h"

namespace game {

constexpr float kGateTime = 0.5f;                   // s from one push or pull to the next
constexpr float kWallRayRises[] = {0, 0.25f, 0.5f}; // above his body

COMPONENT_FIELDS(PushDetection) { FIELD(box, "box"); }

void PushDetection::GetModule() {
    tcPull();
    tcPush();
}

Timer::TimerClock& PushDetection::Gate(Timer::ClockHandle& clock) {
    // The handle is taken by reference, so a new clock replaces the old one in the member. That
    // way tcPull() and tcPush() have a clock to return whenever they are asked.
    if (!clock || clock->maxcd == 0) clock = Timer::AddClocks(kGateTime, 0);
    return *clock;
}

bool PushDetection::IsWall(Vector3 dir) {
    const Vector2 body(Model().Body1()->Position());
    return std::ranges::any_of(kWallRayRises, [&](float rise) {
        return bool(
            Physics::RayCast(body + Vector2(0, rise), Vector2(dir), kWallReach, LayerMgr::Ground2Mask()));
    });
}

bool PushDetection::AdsorptionGround() {
    // While hanging, it answers true without a cast or a move.
    if (Character().IsEnvironment(Environment::Hang)) return true;
    if (Actions().jumpAction || !Character().IsEnvironment(Environment::MovePlatform)) return false;
    if (IsLock(Locked::Interact)) return false;
    hit = Physics::BoxCast(Position(), box, GetTransform().EulerAngles().z, Vector2::Down, 0.4f,
                           LayerMgr::GroundMask());
    // The centroid is the middle of the cast box where it touched, so his position comes to rest
    // half a box above flat ground.
    if (hit) GetTransform().SetPosition(hit.centroid);
    return bool(hit);
}

bool PushDetection::IsNearEnough(IInteractive& found) const {
    const Ref<CharacterController> character = found.GetCharacterInfo();
    // A thing without a character has no distance of its own to keep and passes at once.
    return !character || Distance(Vector2(found.InteractPos(Interaction(), m_Character)), Position()) <=
                             character->PrepareInteract;
}

bool PushDetection::WantsToMove() {
    // Cleared so that an object from an earlier call cannot answer. FrontInteract, asked first
    // within SuitablePos, has to set it again, or mGround() finds no object and both plans fail.
    // The pull is tried before the push, each only if its clock allows.
    iInteract = nullptr;
    return (tcPull().isok && PlanPull()) || (tcPush().isok && GetPush());
}

Ref<CharacterController> PushDetection::item() const {
    return iInteract ? iInteract->GetCharacterInfo() : nullptr;
}

Ref<Transform> PushDetection::InteractTf() const {
    const Ref<CharacterController> object = item();
    return object ? &object->GetTransform() : nullptr;
}

Ref<Detection> PushDetection::ItemSenses() const {
    const Ref<CharacterController> object = item();
    return object ? object->m_Detection : nullptr;
}

// An object at exactly his x counts as being on the left.
bool PushDetection::ItemRight() const { return item() && item()->Position().x > Position().x; }
bool PushDetection::mGround() const { return ItemSenses() && ItemSenses()->IsGround(); }
bool PushDetection::ItemIsWall(Vector3 dir) const { return ItemSenses() && ItemSenses()->IsWall(dir); }

bool PushDetection::IsTrapped() {
    const bool isWallBeyond = ItemIsWall(ToItem()); // always asked: the object remembers the answer
    return IsWall(-ToItem()) && isWallBeyond;
}
// With a wall behind him the object is not asked, so what it remembers of its wall is from an
// earlier question.
bool PushDetection::PlanIsWall() { return PlanIsWalld() && !ItemIsWall(ToItem()); }

} // namespace game
