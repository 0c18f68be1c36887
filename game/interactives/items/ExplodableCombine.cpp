/*
 * Breaks grouped parts as one and lets destructible objects share such groups. A caller gets a
 * group from Enroll, ties it to its object with Init and later calls Destruction, which places the
 * group and queues it with the manager. OnLateFrame takes the next group only when the running
 * routine is done. Reset clears the fragments and makes the group free for Enroll again.
 */
#include "game/interactives/items/ExplodableCombine.h"

#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/effects/decorations/ListParticleEffects.h"

namespace game {

constexpr float kDebrisTime = 2; // s from a checkpoint's reset until the fragments go

COMPONENT_FIELDS(ExplodableCombine) {
    FIELD(root, "root");
    FIELD(m_type, "m_type");
    FIELD(explosionForce, "explosionForce");
    FIELD(explodableObj, "explodableObj");
    FIELD(eff, "eff");
    FIELD(fragmentLayer, "fragmentLayer");
    FIELD(sortingLayer, "sortingLayer");
    FIELD(orderInLayer, "orderInLayer");
    FIELD(shatterType, "shatterType");
}

void ExplodableCombine::Init(SceneObject& destructible) {
    root = destructible;
    FindParts();
    SetPartsActive(false);
}

// Called again before each use: a list that has become empty is searched anew, and parts that have
// been destroyed are dropped, so the loops elsewhere need no checks.
void ExplodableCombine::FindParts() {
    if (explodableObj.empty()) explodableObj = GetAllBelow<Explodable>(true);
    if (explosionForce.empty()) explosionForce = GetAllBelow<ExplosionForce>(true);
    std::erase_if(explodableObj, [](const auto& part) { return !part; });
    std::erase_if(explosionForce, [](const auto& part) { return !part; });
}

void ExplodableCombine::SetPartsActive(bool isActive) {
    for (const Ref<Explodable>& part : explodableObj) part->Object().SetActive(isActive);
    for (const Ref<ExplosionForce>& force : explosionForce) force->Object().SetActive(isActive);
}

void ExplodableCombine::Destruction(Vector3 pos) {
    FindParts();
    // The group moves before its forces are placed, because those below it would be carried along.
    // isEffpos then tells the other overload to leave the effect at the given point.
    GetTransform().SetPosition(root->GetTransform().Position());
    if (eff) eff->GetTransform().SetPosition(pos);
    for (const Ref<ExplosionForce>& force : explosionForce) force->GetTransform().SetPosition(pos);
    isEffpos = true;
    Destruction();
}

void ExplodableCombine::Destruction() {
    if (std::exchange(_isDestructed, true)) return;
    FindParts();
    GetTransform().SetPosition(root->GetTransform().Position());
    if (eff && !isEffpos) eff->GetTransform().SetPosition(GetTransform().Position());
    // Handed on before the parts are switched on, since a part may cut itself on its start and
    // reads these settings then.
    for (const Ref<Explodable>& part : explodableObj) {
        part->fragmentLayer = fragmentLayer;
        part->sortingLayerName = sortingLayer;
        part->orderInLayer = orderInLayer;
        part->shatterType = shatterType;
    }
    SetPartsActive(true);
    ExplodableMgr::Instance().Destruction(*this);
}

void ExplodableCombine::EffecPlays() {
    if (!eff) return;
    eff->Object().SetActive(true);
    eff->play();
}

void ExplodableCombine::ResetState() { m_Reset.Start(kDebrisTime, Bind<&ExplodableCombine::Reset>(*this)); }

void ExplodableCombine::Reset() {
    // Drops a delayed call that is still pending, so that it cannot clear a later destruction.
    m_Reset.Cancel();
    _isDestructed = false;
    FindParts();
    for (const Ref<Explodable>& part : explodableObj) part->deleteFragments();
    SetPartsActive(false);
}

COMPONENT_FIELDS(ExplodableMgr) {}

ExplodableCombine& ExplodableMgr::Enroll(const ExplodableCombine& exp) {
    for (const Ref<ExplodableCombine>& group : enroll)
        if (group && group->m_type == exp.m_type && !group->_isDestructed) return *group;
    SceneObject& object = Instantiate(exp.Object(), &Object());
    ExplodableCombine& group = *object.Get<ExplodableCombine>();
    // An effect outside the template is not copied with it, and the groups would all move and play
    // the same one. Such an effect gets a copy of its own.
    if (group.eff && !group.eff->GetTransform().IsBelow(object.GetTransform()))
        group.eff = Instantiate(group.eff->Object(), &object).Get<ListParticleEffects>();
    group.FindParts();
    // The parts go off before the group goes on, so that none of them starts before its
    // destruction.
    group.SetPartsActive(false);
    object.SetActive(true);
    enroll.push_back(group);
    return group;
}

void ExplodableMgr::OnLateFrame() {
    DropOrphans();
    if (!m_Playing.IsDone() || combines.empty()) return;
    const Ref<ExplodableCombine> next = combines.front();
    combines.pop_front();
    if (next) m_Playing = StartRoutine(InDestruction(next));
}

void ExplodableMgr::DropOrphans() {
    std::erase_if(enroll, [](const Ref<ExplodableCombine>& group) {
        if (!group) return true;
        if (group->root) return false;
        // Released fragments do not lie below the group, so destroying it alone would leave them
        // in the room.
        group->Reset();
        Destroy(group->Object());
        return true;
    });
}

// A group that is reset or dropped meanwhile stops where it is.
Routine ExplodableMgr::InDestruction(Ref<ExplodableCombine> com) {
    // Copies, because Reset and FindParts can change the group's lists while this routine waits.
    const auto parts = com->explodableObj;
    const auto forces = com->explosionForce;
    com->EffecPlays();
    for (const Ref<Explodable>& part : parts) {
        if (!part || !part->Object().IsActive()) co_return;
        part->explode();
        // Spreads the cutting, so that many parts do not load a single frame.
        co_await Seconds(2 * Clock::FrameTime());
    }
    for (const Ref<ExplosionForce>& force : forces) {
        if (!force || !force->Object().IsActive()) co_return;
        force->doExplosion();
        co_await NextFrame();
    }
}

} // namespace game
