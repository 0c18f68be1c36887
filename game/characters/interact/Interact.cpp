/*
 * Keeps account of what a character touches, in two lists that physics callbacks feed. Trigger
 * areas fill Interacts, from which Choose picks curInteractObj on request; body contacts fill
 * Collision2DAll, which answers the layer questions. Both paths also tell the object itself
 * through StartTrigger. Entries can become empty, so the lists are swept when something is added,
 * and choosing and layer questions skip empty ones. Without a character the callbacks do nothing.
 */
#include "game/characters/interact/Interact.h"

#include <algorithm>

#include "engine/physics/BoxCollider.h"
#include "engine/physics/Contact.h"
#include "engine/physics/Physics.h"
#include "engine/type/Fields.h"
#include "game/foundation/time/Timer.h"
#include "game/mechanisms/ropes/ChainObject.h"
#include "game/skills/SkillManager.h"
#include "game/skills/magnetic/MagneticSkill.h"

namespace game {

constexpr float kNameDisplayTime = 15; // s
constexpr float kTouchSlack = 0.04f;   // what overlaps by less may just have been left

COMPONENT_FIELDS(Interact) { CALL(ShowInteractName); }

// Areas

void Interact::OnTriggerEnter(Collider& other) {
    const Ref<IInteractive> entered = other.Get<IInteractive>();
    // An object with several colliders can enter more than once; while it is listed, it is not
    // told again.
    if (!m_Character || !entered || std::ranges::find(Interacts, entered) != Interacts.end()) return;
    std::erase(Interacts, nullptr);
    Interacts.push_back(entered);
    Event_Enter.Invoke(*entered);
    entered->StartTrigger(InteractiveType::TriggerStr, m_Character);
}

void Interact::OnTriggerExit(Collider& other) {
    const Ref<IInteractive> left = other.Get<IInteractive>();
    // IsOnlyUnsolid is asked before the erasure, so a supposed exit leaves the entry in place. An
    // object that was not listed is not told either.
    if (!m_Character || !left || IsOnlyUnsolid(other) || std::erase(Interacts, left) == 0) return;
    Event_Exit.Invoke(*left);
    left->StartTrigger(InteractiveType::TriggerEnd, m_Character);
    left->EndInteract();
    if (curInteractObj == left) curInteractObj = nullptr;
}

// A grip switches his solid collider off, which looks like leaving the plate that he stands on.
bool Interact::IsOnlyUnsolid(const Collider& area) const {
    if (!IsLock(Locked::Collide)) return false;
    const float lean = GetTransform().EulerAngles().z; // in a claw or a pod
    // The solid box is off, so the character's enabled trigger boxes stand for his reach. A cast
    // over distance 0 tests the place where he is; a box of 1 by 2 is tested as 0.96 by 1.96,
    // which leaves out 0.02 on each side.
    return std::ranges::any_of(GetAll<BoxCollider>(), [&](const Ref<BoxCollider>& reach) {
        if (!reach->Trigger() || !reach->Enabled()) return false;
        const auto hits =
            Physics::BoxCastAll(Vector2(GetTransform().ToWorld(Vector3(reach->Offset()))),
                                reach->Size() - Vector2::One * kTouchSlack, lean, {}, 0, {Layers::kAll});
        return std::ranges::any_of(hits, [&](const CastHit& hit) { return hit.collider.Get() == &area; });
    });
}

// Contacts

static Ref<SceneObject> TouchedObject(const Contact& contact) {
    // The body's object goes before the collider's, so a body made of several colliders counts as
    // one object.
    if (contact.otherBody) return contact.otherBody->Object();
    return contact.other ? &contact.other->Object() : nullptr;
}

void Interact::OnContactBegin(const Contact& contact) {
    const Ref<SceneObject> touched = TouchedObject(contact);
    if (!m_Character || !touched) return;
    std::erase(Collision2DAll, nullptr);
    Collision2DAll.push_back(touched);
    if (const Ref<IInteractive> interactive = touched->Get<IInteractive>())
        interactive->StartTrigger(InteractiveType::CollisionStr, m_Character);
    if (contact.other) NoticeChain(*contact.other);
}

void Interact::OnContactEnd(const Contact& contact) {
    const Ref<SceneObject> touched = TouchedObject(contact);
    if (!m_Character || !touched) return;
    // Takes out one entry, not all equal ones: with two contacts on the same floor, the end of one
    // leaves the other, and IsCollisionLayerMask still finds it.
    if (const auto entry = std::ranges::find(Collision2DAll, touched); entry != Collision2DAll.end())
        Collision2DAll.erase(entry);
    if (const Ref<IInteractive> interactive = touched->Get<IInteractive>())
        interactive->StartTrigger(InteractiveType::CollisionEnd, m_Character);
}

// Only who has a magnetic skill takes hold of chains, and not while he uses it.
void Interact::NoticeChain(const Collider& hit) {
    const Ref<ChainObject> link = hit.Get<ChainObject>();
    if (!link || !link->isInteraction() || !Character().m_skill) return;
    const Ref<MagneticSkill> magnet = Skills().FinAbility<MagneticSkill>(SkillType::Magnetic);
    if (!magnet || magnet->IsInUse()) return;
    // Set before the event, so that listeners can read which link was hit.
    interactChainObj = link;
    Event_OnChainCollision.Invoke();
}

bool Interact::IsCollisionLayerMask(LayerMask mask) const {
    return std::ranges::any_of(Collision2DAll, [&](const Ref<SceneObject>& touched) {
        return touched && mask.Has(touched->Layer());
    });
}
bool Interact::IsCollisionLayerMask(std::string_view layer) const {
    return IsCollisionLayerMask(Layers::Mask({layer}));
}

// Choosing

bool Interact::UpdateCurrentInteractObj() {
    return Choose([](IInteractive&) { return true; });
}

bool Interact::FindInteractType(InteractiveType type) {
    return Choose([&](IInteractive& candidate) { return candidate.GetInteractiveType() == type; });
}

bool Interact::FindInteractCharacter(CharacterType type) {
    return Choose([&](IInteractive& candidate) {
        const Ref<CharacterController> character = candidate.GetCharacterInfo();
        return character && character->m_Type == type;
    });
}

bool Interact::Choose(const std::function<bool(IInteractive&)>& fits) {
    curInteractObj = nullptr;
    // Loops over a copy, so that an object may change Interacts while it answers CanInteract.
    for (const Ref<IInteractive>& candidate : std::vector(Interacts)) {
        if (!candidate || !fits(*candidate) || !candidate->CanInteract(*this, Actions())) continue;
        // Strictly greater, so the earlier entry wins a tie: priorities 0, 2, 2 give the second.
        if (!curInteractObj || candidate->Priority() > curInteractObj->Priority()) curInteractObj = candidate;
    }
    return bool(curInteractObj);
}

void Interact::ShowInteractName() {
    InteractName.clear();
    // A snapshot: what is entered later is not added.
    for (const Ref<IInteractive>& touched : Interacts) InteractName.push_back(touched.As<Component>());
    isInteractName = true;
    Timer::Adds(kNameDisplayTime, {*this, [this] { isInteractName = false; }});
}

} // namespace game
