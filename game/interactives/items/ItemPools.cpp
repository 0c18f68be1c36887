/*
 * Pools that produce objects from one template, on a timer or on demand, and take them back when
 * they enter a catching area. ProduceOn tries ReuseOldestOn and falls back to MakeOn; Recycle asks
 * TakesBack and then parks the object, switched off, at the end of pooledItemList. A managed pool
 * also lists what is out, so that RecycleAll can fetch it back, and registers under its id,
 * through which RecycleComp reaches it from another area. ItemRecyclingSystem keeps no record of
 * what it hands out.
 */
#include "game/interactives/items/ItemPools.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/message/Messages.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/items/ItemController.h"
#include "game/foundation/text/StringTool.h"
#include "game/frame/resources/ReuseableObjectPool.h"

namespace game {

// ItemPool

COMPONENT_FIELDS(ItemPool) {
    FIELD(itemTemplate, "itemTemplate");
    FIELD(producePos, "producePos");
    FIELD(produceInterval, "produceInterval");
    FIELD(recyckeLayerMask, "recyckeLayerMask");
}

// Produces at most one thing a frame, and drops the time beyond the interval: with an interval of
// 2 s, a single frame of 5 s yields one thing, not two.
void ItemPool::OnFrame() {
    if (produceInterval <= 0) return;
    _startTime += Clock::FrameTime();
    if (_startTime < produceInterval) return;
    _startTime = 0;
    Produce();
}

// An object already waiting is refused, since a second entry would hand the same one out twice.
// The name decides whether it is of this pool's kind, so another pool with an equally named
// template would take it too.
bool ItemPool::TakesBack(SceneObject& object) const {
    return recyckeLayerMask.Has(object.Layer()) &&
           std::ranges::count(pooledItemList, Ref<SceneObject>(object)) == 0 &&
           Util::StringTool::RemoveCloneString(object.Name()) == itemTemplate->Name();
}

SceneObject& ItemPool::MakeOn(const Transform& trans) const {
    SceneObject& made = Instantiate(*itemTemplate, trans.Position(), trans.Rotation());
    made.SetName(itemTemplate->Name() + "(Clone)"); // it is known by the file's name, whatever stands inside
    return made;
}

// The entry leaves the list before it is checked, so destroyed ones are cleared away by the
// attempt. The object is placed while still inactive, and so never appears where it was parked.
Ref<SceneObject> ItemPool::ReuseOldestOn(const Transform& trans) {
    const Ref<SceneObject> oldest = pooledItemList.front();
    pooledItemList.erase(pooledItemList.begin());
    if (!oldest || oldest->IsDestroyed()) return {};
    oldest->GetTransform().SetPosition(trans.Position());
    oldest->GetTransform().SetRotation(trans.Rotation());
    oldest->SetActive(true);
    return oldest;
}

void ItemPool::Park(SceneObject& object, Quaternion rotation) {
    object.SetActive(false);
    object.GetTransform().SetPosition(producePos->Position());
    object.GetTransform().SetRotation(rotation);
    if (const Ref<RigidBody> body = object.Get<RigidBody>()) { // else it would come out as fast as it fell in
        body->SetVelocity({});
        body->SetAngularVelocity(0);
    }
    pooledItemList.push_back(object);
}

// ManagedRecyclingSys

COMPONENT_FIELDS(ManagedRecyclingSys) {
    FIELD(id, "id");
    CALL(RecycleAll);
    CALL(DestoryAllItems);
}

// The lookup has to come before Add, which overwrites the entry: afterwards it would find this
// pool itself.
void ManagedRecyclingSys::OnCreated() {
    ManagedRecyclingSysMgr& pools = ManagedRecyclingSysMgr::Instance();
    if (const auto other = pools.Get(id)) // which nobody finds from now on
        Log::Warning(Object().Path() + ": " + other->Object().Path() + " has the same id, " +
                     std::to_string(id));
    pools.Add(*this);
}

// Its things are kept across scenes and would not go with the room, so they are destroyed here.
void ManagedRecyclingSys::OnDestroyed() {
    DestoryAllItems();
    ManagedRecyclingSysMgr::Instance().Remove(*this);
}

// Never returns empty, and callers dereference the result unchecked. With two waiting, the older
// is reused; with one, or when the oldest was destroyed, a new one is made.
Ref<SceneObject> ManagedRecyclingSys::ProduceOn(const Transform& trans) {
    Ref<SceneObject> item = pooledItemList.size() >= 2 ? ReuseOldestOn(trans) : nullptr; // the last one stays
    if (!item) {
        item = MakeOn(trans);
        KeepAcrossScenes(*item);
    }
    if (const Ref<IReuseable> reuseable = item->Get<IReuseable>()) reuseable->OnOutPool();
    usedItemList.push_back(item);
    return item;
}

void ManagedRecyclingSys::Recycle(Collider& other) {
    SceneObject& item = other.Object();
    if (!TakesBack(item)) return;
    if (const Ref<IReuseable> reuseable = item.Get<IReuseable>()) reuseable->OnEnterPool();
    Park(item, {});
    std::erase(usedItemList, Ref<SceneObject>(item));
}

// Works from the list of what is out and does not ask TakesBack. It goes backwards, so what was
// handed out last is reused first among these.
void ManagedRecyclingSys::RecycleAll() {
    const std::vector<Ref<SceneObject>> used = std::exchange(usedItemList, {});
    for (auto item = used.rbegin(); item != used.rend(); ++item) {
        if (!*item) continue;
        if (const Ref<IReuseable> reuseable = (*item)->Get<IReuseable>()) reuseable->OnEnterPool();
        Park(**item, producePos->Rotation());
        if (const Ref<ItemController> controller = (*item)->Get<ItemController>()) controller->ResetState();
    }
    // The next automatic production is a full interval away.
    _startTime = 0;
}

void ManagedRecyclingSys::DestoryAllItems() {
    for (const auto* list : {&usedItemList, &pooledItemList})
        for (auto item = list->rbegin(); item != list->rend(); ++item)
            if (*item) Destroy(**item);
}

Ref<ManagedRecyclingSys> ManagedRecyclingSysMgr::Get(int id) const {
    const auto found = dic.find(id);
    return found == dic.end() ? nullptr : found->second;
}

COMPONENT_FIELDS(RecycleComp) { FIELD(master, "master"); }

void RecycleComp::OnTriggerEnter(Collider& other) {
    if (const auto pool = ManagedRecyclingSysMgr::Instance().Get(master)) pool->Recycle(other);
}

// ItemRecyclingSystem

COMPONENT_FIELDS(ItemRecyclingSystem) {}

Ref<SceneObject> ItemRecyclingSystem::ProduceOn(const Transform& trans) {
    // Each try removes one entry, so the loop ends even if all of them were destroyed.
    while (!pooledItemList.empty())
        if (const Ref<SceneObject> item = ReuseOldestOn(trans)) return item;
    SceneObject& made = MakeOn(trans);
    World::Current().SetScene(made, World::Current().SceneOf(Object()));
    return made;
}

void ItemRecyclingSystem::Recycle(Collider& other) {
    SceneObject& item = other.Object();
    if (!TakesBack(item)) return;
    Park(item, {});
    const Ref<ItemController> controller = item.Get<ItemController>();
    if (!controller) return;
    controller->ResetState();
    Log::Note("Reset item");
}

COMPONENT_FIELDS(ItemProduceByEventSys) {}

void ItemProduceByEventSys::OnCreated() {
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&ItemProduceByEventSys::MsgHandles>(*this));
}

void ItemProduceByEventSys::MsgHandles(bool isActive) {
    if (!isActive) Produce();
}

} // namespace game
